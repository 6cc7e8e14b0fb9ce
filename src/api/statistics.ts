import { get, getMany } from '@/utils/operation'

/** Usage of the app: days, and a value for each. */
export const getDataByAWeek = get('sys/userBehaviorMonitoring/getDataByAWeek')
export const getList = get('sys/sysToDoMessage/list')
export const queryUserNumber = get('sys/user/queryUserNumber')
/** Share of each function of the app. */
export const selectPie = getMany('sys/userBehaviorMonitoring/selectPie')
export const selectUserGroupByDate = getMany('sys/user/selectUserGroupByDate')
