import type { Feedback } from '../../src/domain/feedback'
import { changedOnClosing } from '../core/closing'
import { seed } from '../core/village'

declare module '../core/village' {
  interface Village {
    feedback: (Feedback & { createBy: string; createTime: string })[]
    /** reasons that users gave for closing their account */
    cancellationFeedback: { id: string; reason: string; createBy: string; createTime: string }[]
  }
}

seed('feedback', () => [])
changedOnClosing('feedback', { createBy: '' })

seed('cancellationFeedback', () => [])
changedOnClosing('cancellationFeedback', { createBy: '' })
