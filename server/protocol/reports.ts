import { protocol } from '../core/protocol'

const answerReport = 'reportContentType reportInfo reportPic contactInfo slrRecId'
const filedAnswerReport = `id ${answerReport} dateTime` as const

protocol('GET report/userReporting/dictionaryValues', { answers: 'report_reason value text' })
protocol('POST report/userReporting/add', { takes: 'orderId reason particulars contactInformation fileAddress reportContent type' })

protocol('POST kbot/slrAnswerReporting/add', { takes: answerReport })
protocol('GET kbot/slrAnswerReporting/list', { takes: 'createBy', answers: filedAnswerReport })
protocol('GET kbot/slrAnswerReporting/queryById', { takes: 'id', answers: filedAnswerReport })
protocol('POST chatBot/report', { takes: 'itemType cont' })
