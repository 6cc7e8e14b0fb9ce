/*
 * Types the assistant's history records, the marking of a record as deleted, and good or bad
 * opinions on answers.
 */
import type { AssistantHistoryRecord } from '../assistant'

interface Opinion {
  recordId?: string
  /** 1: set, 2: removed */
  status: number
  feedbackContent: string
}

declare module '../operation' {
  // Both opinion entries extend Opinion with a words field of their own, badWords or goodWords, so
  // the two bodies are not interchangeable. Deletion is an edit with the literal 'Y'.
  interface Operations {
    'GET chatBot/badStatus': { takes: Opinion & { badWords: string } }
    'POST chatBot/edit': { takes: { id: string; isDelete: 'Y' } }
    'GET chatBot/goodStatus': { takes: Opinion & { goodWords: string } }
    'GET chatBot/recordList': { takes: { createBy: string } & PageAsked; answers: AssistantHistoryRecord[] }
    'GET wxshare/WxShareController/slrSessionRecordList': { takes: { idList: string }; answers: AssistantHistoryRecord[] }
  }
}
