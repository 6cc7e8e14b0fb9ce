import type { Range, ToDoMessage } from '@/domain/statistics'
import { get, getMany } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

type Behaviour = Range & { state: 2 }

/** Usage of the app: days, and a value for each. */
export const getDataByAWeek = get<{ date: string[]; value: string[] }, Behaviour>('sys/userBehaviorMonitoring/getDataByAWeek')
export const getList = get<PageResult<ToDoMessage>, { pageNo: number; pageSize: number }>('sys/sysToDoMessage/list')
export const queryUserNumber = get<{ todayNewUsers: number; totalUsers: number }>('sys/user/queryUserNumber')
/** Share of each function of the app. */
export const selectPie = getMany<{ name: string; value: string }, Behaviour>('sys/userBehaviorMonitoring/selectPie')
export const selectUserGroupByDate = getMany<{ date: string; number: number }, Range>('sys/user/selectUserGroupByDate')
