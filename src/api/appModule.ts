import { get } from '@/utils/operation'

export const appFunctionalModuleList = get('system/appFunctionalModule/getListByState')
export const getAppPackageByType = get('merchant/appVersionRecord/getAppPackageByType')
/** What waits for the operator's review. */
export const UnprocessedTasks = get<{ nongYouCircleNumber?: number }>('system/reviewRecordNongyouCircle/unprocessedTasks')
