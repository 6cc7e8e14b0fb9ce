import { protocol } from '../core/protocol'

protocol({
  // Answers a text
  'GET merchant/kuaidi100/findOrder': { takes: 'orderId comCode' },
  'GET logistics/sysLogisticsServices/list': { answers: 'problemName problemAnswer' },
  'POST logistics/logisticsReporting/add': { takes: 'reportingType' },
  'GET logistics/logisticsReporting/list': { takes: 'createBy', answers: 'reportingType_dictText dateTime' },
})
