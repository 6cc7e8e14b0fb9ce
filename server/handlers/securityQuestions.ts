import type { SecurityQuestion } from '../../src/domain/security'
import { on, onPublic, refuse } from '../core/on'
import { hashPassword, passwordMatches } from '../core/secret'
import { newId, type Database } from '../core/database'
import { checkTicket, giveTicket } from '../rules/accounts'

const questionsOf = (db: Database, userId?: string) => db.securityQuestions.filter(one => one.userId === userId)

/** The questions without their answers. */
const publicQuestions = (db: Database, userId?: string): SecurityQuestion[] => questionsOf(db, userId).map(({ id, problem }) => ({ id, problem }))

on('GET SecurityManagement/userSecurity/getSystemIssues', () => [
  '您小学班主任的名字是？',
  '您最好的朋友叫什么名字？',
  '您家种的第一种作物是什么？',
  '您出生在哪个村？',
  '您的第一台农机是什么牌子？',
  '您母亲的生日是哪一天？',
])

on('GET SecurityManagement/userSecurity/getSecurityDetails', ({ user, db }) => publicQuestions(db, user.id))

onPublic('GET SecurityManagement/userSecurity/selectSecurityIssues', ({ data, db }) =>
  publicQuestions(db, db.users.find(one => one.phone === data.phone)?.id))

const textOf = (answer: unknown) => String(answer ?? '').trim()

on('POST SecurityManagement/userSecurity/addSecurity', ({ data, user, db, client }) => {
  if (!Array.isArray(data) || data.length !== 3 || !data.every(one => textOf(one?.answer))) refuse('请填写三个密保问题的答案')
  checkTicket(client, user)
  const own = questionsOf(db, user.id).map(one => one.id)
  db.securityQuestions = [
    ...db.securityQuestions.filter(one => one.userId !== user.id),
    ...data.map(({ id = '', problem, answer }) => ({
      id: own.includes(id) ? id : newId(), userId: user.id, problem: textOf(problem), answer: hashPassword(textOf(answer)),
    })),
  ]
})

const anHour = 3_600_000

// The request has no phone number, so the user is found by the ids of the questions
onPublic('POST SecurityManagement/userSecurity/SecurityVerification', ({ data, db, client }) => {
  const answers = Array.isArray(data) ? data : []
  const userId = db.securityQuestions.find(one => one.id === answers[0]?.id)?.userId
  const user = db.users.find(one => one.id === userId) ?? refuse('密保问题已更改，请重新验证')
  const wrong = (db.wrongAnswers.get(user.id) ?? []).filter(time => time > Date.now() - anHour)
  if (wrong.length >= 5) refuse('错误次数太多，请稍后再试，或使用手机号验证')

  const isRight = questionsOf(db, userId).every(one => passwordMatches(textOf(answers.find(({ id }) => id === one.id)?.answer), one.answer))
  if (!isRight) {
    db.wrongAnswers.set(user.id, [...wrong, Date.now()])
    refuse('密保答案不正确')
  }
  giveTicket(client, user, true)
  return 'ok'
})
