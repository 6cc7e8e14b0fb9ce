import type { AssistantAnswer, Question as Asked } from '../../src/domain/assistant'
import { cutText } from '../reading/cutText'
import type { Received } from '../core/data'
import { onPublic } from '../core/on'
import { answerQuestion } from '../assistant/answerQuestion'
import { describePhoto } from '../assistant/photo'
import type { Question, Reply } from '../assistant/question'
import { withAnsweredFields } from '../core/protocol'
import { newId, stamp, type Database } from '../core/database'
import type { User } from '../seed/users'

const operation = 'GET chatBot/askAQuestion'

/** Saves an answer in the user's history, except for further results of "再次寻找". */
function saveAnswer(db: Database, user: User | undefined, reply: Reply, data: Received<Asked>): AssistantAnswer {
  const problem = String(data.problem ?? '')
  const isFree = /^[\w-]{1,64}$/.test(data.id ?? '') && !db.conversations.some(one => one.id === data.id)
  const id = isFree ? String(data.id) : newId()
  const answer: AssistantAnswer = { id, slrSesRecId: id, problem, ...reply }
  if (!user || Number(data.isSearchAgain) === 1) return answer

  db.conversations.unshift({
    id,
    problem,
    answer: JSON.stringify(withAnsweredFields(operation, answer)),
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

onPublic(operation, ({ data, user, db }) => {
  const { mapLongitudePerson: longitude, mapLatitudePerson: latitude } = data
  const question: Question = {
    text: cutText((data.problem ?? '').trim(), 300),
    db,
    user,
    point: Number(longitude) && Number(latitude) ? [Number(longitude), Number(latitude)] : undefined,
    page: Number(data.isSearchAgain) === 1 ? Math.max(1, Number(data.pageNo) || 1) : 1,
  }
  return saveAnswer(db, user, data.type === 3 ? describePhoto(question.text) : answerQuestion(question), data)
})
