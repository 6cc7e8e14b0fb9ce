import type { AssistantHistoryRecord } from '../../src/domain/assistant'
import { removedOnClosing } from '../core/closing'
import { seed } from '../core/village'

/** A question to the assistant with its answer and the user's feedback. */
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
