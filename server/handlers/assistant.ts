import type { AssistantAnswer } from '../../src/domain/assistant'
import { answerQuestion } from '../assistant/answerQuestion'
import { describePhoto } from '../assistant/photo'
import type { Question, Reply } from '../assistant/question'
import { type Fields, onPublic } from '../core/on'
import { newId, stamp, type Database } from '../core/database'
import type { AssistantExchange } from '../seed/conversations'
import type { User } from '../seed/users'

/** Saves an answer in the user's history. With "再次寻找" the next page of results replaces the previous answer. */
function saveAnswer(db: Database, user: User | undefined, reply: Reply, data: Fields): AssistantAnswer {
  const problem = String(data.problem ?? '')
  const isFree = /^[\w-]{1,64}$/.test(data.id ?? '') && !db.conversations.some(one => one.id === data.id)
  const id = isFree ? String(data.id) : newId()
  const answer: AssistantAnswer = { id, slrSesRecId: id, problem, ...reply }
  if (!user) return answer

  const isSame = (one: AssistantExchange) => (data.slrSesRecId ? one.id === data.slrSesRecId : one.problem === problem)
  const previous = Number(data.isSearchAgain) === 1
    && db.conversations.find(one => one.createBy === user.id && one.isDelete === 'N' && isSame(one))
  if (previous) {
    previous.answer = JSON.stringify({ ...answer, id: previous.id, slrSesRecId: previous.id, pageNo: Number(data.pageNo) })
    return answer
  }
  db.conversations.unshift({
    id,
    problem,
    answer: JSON.stringify(answer),
    isVoice: data.voicePath ? '1' : '0',
    voicePath: String(data.voicePath ?? ''),
    goodStatus: 0,
    badStatus: 0,
    dateTime: stamp(),
    problemType: reply.itemType === 'yjsw' ? 'yjsw' : '',
    createBy: user.id,
    isDelete: 'N',
  })
  return answer
}

interface QuestionData {
  problem?: string
  voicePath?: string
  id?: string
  mapLatitudePerson?: string
  mapLongitudePerson?: string
  pageNo?: string
  isSearchAgain?: string
  /** the saved answer that "再次寻找" replaces */
  slrSesRecId?: string
  /** 1 supplies, 2 machines, 3 a photo (its path is in `problem`) */
  type?: string
}

onPublic<QuestionData>('GET chatBot/askAQuestion', ({ data, user, db }) => {
  const { mapLongitudePerson: longitude, mapLatitudePerson: latitude } = data
  const question: Question = {
    text: (data.problem ?? '').trim().slice(0, 300),
    db,
    user,
    point: Number(longitude) && Number(latitude) ? [Number(longitude), Number(latitude)] : undefined,
    page: Number(data.isSearchAgain) === 1 ? Math.max(1, Number(data.pageNo) || 1) : 1,
  }
  return saveAnswer(db, user, Number(data.type) === 3 ? describePhoto(question.text) : answerQuestion(question), data)
})
