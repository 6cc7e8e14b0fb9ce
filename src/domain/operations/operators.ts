/*
 * Types behaviour statistics over a range, user numbers and the paged to-do messages.
 */
import type { Range, ToDoMessage } from '../statistics'

/**
 * The two behaviour queries need state 2 beside the range; selectUserGroupByDate takes the bare
 * Range.
 */
type Behaviour = Range & { state: 2 }

declare module '../operation' {
  // Behaviour values arrive as strings, so convert them before adding: '2' + '3' gives '23', not
  // 5. The user numbers are real numbers.
  interface Operations {
    'GET sys/userBehaviorMonitoring/getDataByAWeek': { takes: Behaviour; answers: { date: string[]; value: string[] } }
    'GET sys/sysToDoMessage/list': { takes: PageAsked; answers: PageResult<ToDoMessage> }
    'GET sys/user/queryUserNumber': { answers: { todayNewUsers: number; totalUsers: number } }
    'GET sys/userBehaviorMonitoring/selectPie': { takes: Behaviour; answers: { name: string; value: string }[] }
    'GET sys/user/selectUserGroupByDate': { takes: Range; answers: { date: string; number: number }[] }
  }
}
