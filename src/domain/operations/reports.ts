/*
 * Types reports about users and about assistant answers, and the reading back of filed answer
 * reports.
 */
import type { AnswerReport, FiledReport } from '../answerReport'
import type { DictionaryItem } from '../dictionary'
import type { UserReport } from '../report'

declare module '../operation' {
  // FiledReport comes as an array when asked for by creator and singly when asked for by id.
  // report_reason may be absent, so a form has to cope without reasons.
  interface Operations {
    'POST report/userReporting/add': { takes: UserReport }
    'POST kbot/slrAnswerReporting/add': { takes: AnswerReport }
    'GET kbot/slrAnswerReporting/list': { takes: { createBy: string }; answers: FiledReport[] }
    'POST chatBot/report': { takes: { itemType: string; cont: string } }
    'GET kbot/slrAnswerReporting/queryById': { takes: { id: string }; answers: FiledReport }
    'GET report/userReporting/dictionaryValues': { answers: { report_reason?: DictionaryItem[] } }
  }
}
