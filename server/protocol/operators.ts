import { protocol } from '../core/protocol'

const range = 'startTime endTime groupByDimension'

protocol({
  'GET sys/sysToDoMessage/list': { answers: 'type_dictText state_dictText title content createTime' },
  'GET sys/user/queryUserNumber': { answers: 'todayNewUsers totalUsers' },
  'GET sys/user/selectUserGroupByDate': { takes: range, answers: 'date number' },
  'GET sys/userBehaviorMonitoring/getDataByAWeek': { takes: `${range} state`, answers: 'date value' },
  'GET sys/userBehaviorMonitoring/selectPie': { takes: `${range} state`, answers: 'name value' },
})
