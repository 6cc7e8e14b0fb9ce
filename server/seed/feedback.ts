/*
 * Declares two tables that start empty, one for feedback and one for reasons for closing an
 * account; for both, closing an account concerns the author's id, not the text.
 */
import type { Feedback } from '../../src/domain/feedback'
import { changedOnClosing } from '../core/closing'
import { seed } from '../core/database'

declare module '../core/database' {
  interface Database {
    feedback: (Feedback & { createBy: string; createTime: string })[]
    /** reasons that users gave for closing their account */
    cancellationFeedback: { id: string; reason: string; createBy: string; createTime: string }[]
  }
}

seed('feedback', () => [])
changedOnClosing('feedback', { createBy: '' })

seed('cancellationFeedback', () => [])
changedOnClosing('cancellationFeedback', { createBy: '' })
