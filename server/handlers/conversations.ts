import type { AssistantAnswer, AssistantHistoryRecord } from '../../src/domain/assistant'
import type { Reply } from '../assistant/question'
import { removedOnClosing } from '../core/closing'
import { type Fields, onOpen, paged, refuse } from '../core/on'
import { newId, seed, stamp, type Village } from '../core/village'
import type { User } from '../seed/users'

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

function toHistory(one: Conversation): AssistantHistoryRecord {
  const { id, problem, answer, isVoice, voicePath, goodStatus, badStatus, dateTime, problemType } = one
  return { id, problem, answer, isVoice, voicePath, goodStatus, badStatus, dateTime, problemType }
}

const ownRecords = (db: Village, user?: User) => db.conversations.filter(one => user && one.createBy === user.id && one.isDelete === 'N')

const own = (db: Village, user: User | undefined, id: unknown) =>
  ownRecords(db, user).find(one => one.id === id) ?? refuse('没有找到这条对话')

onOpen('GET chatBot/recordList', ({ data, user, db }) => paged(ownRecords(db, user).map(toHistory), data))

const opinion = (status: unknown) => (Number(status) === 1 ? 1 : 2)

onOpen('GET chatBot/goodStatus', ({ data, user, db }) => {
  const { recordId, status, feedbackContent, goodWords } = data
  Object.assign(own(db, user, recordId), { goodStatus: opinion(status), feedbackContent, goodWords })
})

onOpen('GET chatBot/badStatus', ({ data, user, db }) => {
  const { recordId, status, feedbackContent, badWords } = data
  Object.assign(own(db, user, recordId), { badStatus: opinion(status), feedbackContent, badWords })
})

onOpen('POST chatBot/edit', ({ data, user, db }) => {
  if (data.isDelete === 'Y') own(db, user, data.id).isDelete = 'Y'
})

/** Others read a record once its owner has shared it, and only until it is deleted. */
const isPublic = (db: Village, { id, createBy, isDelete }: Conversation) =>
  isDelete === 'N' && db.shares.some(one =>
    one.resourceType === 'slr_chat' && one.createBy === createBy && one.infoNo.split(',').includes(id))

onOpen<{ idList?: string }>('GET wxshare/WxShareController/slrSessionRecordList', ({ data, db }) => {
  const ids = (data.idList ?? '').split(',')
  const shared = db.conversations.filter(one => ids.includes(one.id) && isPublic(db, one))
  return paged(shared.map(toHistory), { pageSize: ids.length })
})
