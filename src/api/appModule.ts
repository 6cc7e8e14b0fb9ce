import { ApprovalState } from '@/domain/circle'
import { get, getMany } from '@/utils/operation'
import { nongyouCircleList } from './circle'

export const appFunctionalModuleList = getMany('system/appFunctionalModule/getListByState')
export const getAppPackageByType = get('merchant/appVersionRecord/getAppPackageByType')
/** The number of posts that wait for approval. */
export const UnprocessedTasks = async () => (await nongyouCircleList({ state: ApprovalState.waiting, pageNo: 1, pageSize: 1 })).total
