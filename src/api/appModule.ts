import type { AppPackage, FunctionModule } from '@/domain/home'
import { get, getMany } from '@/utils/operation'

export const appFunctionalModuleList = getMany<FunctionModule>('system/appFunctionalModule/getListByState')
export const getAppPackageByType = get<AppPackage | undefined, { type: number }>('merchant/appVersionRecord/getAppPackageByType')
/** What waits for the operator's review. */
export const UnprocessedTasks = get<{ nongYouCircleNumber?: number }>('system/reviewRecordNongyouCircle/unprocessedTasks')
