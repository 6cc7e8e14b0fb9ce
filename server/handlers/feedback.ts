/*
 * Stores a user's problem report with its writer and time, and refuses one without question type
 * or problem text.
 */
import { on, refuse } from '../core/on'
import { stamp } from '../core/database'

on('POST feedback/helpAndFeedback/add', ({ data, user, db }) => {
  const { questionType, problem, contactInformation = '', filePath = '' } = data
  if (!questionType || !problem) refuse('请填写具体问题')
  db.feedback.push({ questionType, problem, contactInformation, filePath, createBy: user.id, createTime: stamp() })
})
