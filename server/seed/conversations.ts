import type { AssistantHistoryRecord } from '../../src/domain/assistant'
import { removedOnClosing } from '../core/closing'
import { seed } from '../core/village'

/** A question with its answer, and what became of it. */
export interface Conversation extends AssistantHistoryRecord {
  createBy: string
  isDelete: 'Y' | 'N'
  feedbackContent?: string
  goodWords?: string
  badWords?: string
}

declare module '../core/village' {
  interface Village {
    /** the newest first */
    conversations: Conversation[]
  }
}

seed('conversations', () => [])
removedOnClosing('conversations')
