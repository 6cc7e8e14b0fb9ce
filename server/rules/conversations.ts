import type { AssistantAnswer } from '../../src/domain/assistant'
import type { Reply } from '../assistant/question'
import type { Fields } from '../core/on'
import { newId, stamp, type Village } from '../core/village'
import type { User } from '../seed/users'

/** Keeps an answer for the person who asked. Another page of the same finds takes the place of the one before, as on the screen. */
export function keep(db: Village, user: User | undefined, reply: Reply, asked: Fields): AssistantAnswer {
  const problem = String(asked.problem ?? '')
  const isFree = /^[\w-]{1,64}$/.test(asked.id) && !db.conversations.some(one => one.id === asked.id)
  const id = isFree ? String(asked.id) : newId()
  const answer: AssistantAnswer = { id, slrSesRecId: id, problem, ...reply }
  if (!user) return answer

  const before = Number(asked.isSearchAgain) === 1
    && db.conversations.find(one => one.createBy === user.id && one.isDelete === 'N' && one.problem === problem)
  if (before) {
    before.answer = JSON.stringify({ ...answer, id: before.id, slrSesRecId: before.id })
    return answer
  }
  db.conversations.unshift({
    id,
    problem,
    answer: JSON.stringify(answer),
    isVoice: asked.voicePath ? '1' : '0',
    voicePath: String(asked.voicePath ?? ''),
    goodStatus: 0,
    badStatus: 0,
    dateTime: stamp(),
    problemType: reply.itemType === 'yjsw' ? 'yjsw' : '',
    createBy: user.id,
    isDelete: 'N',
  })
  return answer
}
