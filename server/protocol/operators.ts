import { protocol } from '../core/protocol'

const range = 'startTime endTime groupByDimension'

protocol('GET sys/sysToDoMessage/list', { answers: 'type_dictText state_dictText title content createTime' })
protocol('GET sys/user/queryUserNumber', { answers: 'todayNewUsers totalUsers' })
protocol('GET sys/user/selectUserGroupByDate', { takes: range, answers: 'date number' })
protocol('GET sys/userBehaviorMonitoring/getDataByAWeek', { takes: `${range} state`, answers: 'date value' })
protocol('GET sys/userBehaviorMonitoring/selectPie', { takes: `${range} state`, answers: 'name value' })
