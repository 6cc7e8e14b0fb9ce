import type { AppPackage, FunctionModule } from '@/domain/home'
import { get, getMany } from '@/utils/operation'

export const appFunctionalModuleList = getMany<FunctionModule>('system/appFunctionalModule/getListByState')
export const getAppPackageByType = get<AppPackage | undefined, { type: number }>('merchant/appVersionRecord/getAppPackageByType')
/** The number of posts that an operator has to review. */
export const UnprocessedTasks = get<{ nongYouCircleNumber?: number }>('system/reviewRecordNongyouCircle/unprocessedTasks')
