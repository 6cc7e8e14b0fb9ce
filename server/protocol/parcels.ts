import { protocol } from '../core/protocol'

// Answers a text
protocol('GET merchant/kuaidi100/findOrder', { takes: 'orderId comCode' })
protocol('GET logistics/sysLogisticsServices/list', { answers: 'problemName problemAnswer' })
protocol('POST logistics/logisticsReporting/add', { takes: 'reportingType' })
protocol('GET logistics/logisticsReporting/list', { takes: 'createBy', answers: 'reportingType_dictText dateTime' })
