import type { Feedback } from '../../src/domain/feedback'
import { changedOnClosing } from '../core/closing'
import { on, refuse } from '../core/on'
import { seed, stamp } from '../core/village'

declare module '../core/village' {
  interface Village {
    feedback: (Feedback & { createBy: string; createTime: string })[]
  }
}

seed('feedback', () => [])
changedOnClosing('feedback', { createBy: '' })

on<Partial<Feedback>>('POST feedback/helpAndFeedback/add', ({ data, user, db }) => {
  const { questionType, problem, contactInformation = '', filePath = '' } = data
  if (!questionType || !problem) refuse('请填写具体问题')
  db.feedback.push({ questionType, problem, contactInformation, filePath, createBy: user.id, createTime: stamp() })
})
