import { protocol } from '../core/protocol'

const answerReport = 'reportContentType reportInfo reportPic contactInfo slrRecId'
const filedAnswerReport = `id ${answerReport} createBy dateTime`

protocol({
  'GET report/userReporting/dictionaryValues': { answers: 'report_reason value text' },
  'POST report/userReporting/add': { takes: 'orderId reason particulars contactInformation fileAddress reportContent type' },

  'POST kbot/slrAnswerReporting/add': { takes: answerReport },
  'GET kbot/slrAnswerReporting/list': { takes: 'createBy', answers: filedAnswerReport },
  'GET kbot/slrAnswerReporting/queryById': { takes: 'id', answers: filedAnswerReport },
  'POST chatBot/report': { takes: 'itemType cont' },
})
