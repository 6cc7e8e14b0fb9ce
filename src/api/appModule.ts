import { ApprovalState } from '@/domain/circle'
import type { AppPackage, FunctionModule } from '@/domain/home'
import { get, getMany } from '@/utils/operation'
import { nongyouCircleList } from './circle'

export const appFunctionalModuleList = getMany<FunctionModule>('system/appFunctionalModule/getListByState')
export const getAppPackageByType = get<AppPackage | undefined, { type: number }>('merchant/appVersionRecord/getAppPackageByType')
/** The number of posts that wait for approval. */
export const UnprocessedTasks = async () => (await nongyouCircleList({ state: ApprovalState.waiting, pageNo: 1, pageSize: 1 })).total
