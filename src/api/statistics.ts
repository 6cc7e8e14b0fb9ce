import { get } from '@/utils/operation'

export const getDataByAWeek = get('sys/userBehaviorMonitoring/getDataByAWeek')
export const getList = get('sys/sysToDoMessage/list')
export const queryUserNumber = get('sys/user/queryUserNumber')
export const selectPie = get('sys/userBehaviorMonitoring/selectPie')
export const selectUserGroupByDate = get('sys/user/selectUserGroupByDate')
