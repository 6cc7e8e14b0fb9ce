import type { AssistantHistoryRecord } from '../../src/domain/assistant'
import { deletedWithAccount } from '../core/closing'
import { seed } from '../core/database'

/** A question to the assistant with its answer and the user's feedback. */
export interface AssistantExchange extends AssistantHistoryRecord {
  createBy: string
  isDelete: 'Y' | 'N'
  feedbackContent?: string
  goodWords?: string
  badWords?: string
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    conversations: AssistantExchange[]
  }
}

seed('conversations', () => [])
deletedWithAccount('conversations')
