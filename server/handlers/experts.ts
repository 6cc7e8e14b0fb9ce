/*
 * Lists experts and lets logged-in users put questions to them. A question is stored as a
 * consultation, sent on as a chat message and counted in the expert's popularity.
 */
import { ChatKind, randomId } from '../../src/domain/chat'
import { on, onPublic, paged, refuse } from '../core/on'
import { newId, stamp } from '../core/database'
import { receiveMessage } from '../rules/chats'
import { checkWords } from '../rules/forbiddenWords'
import { fits } from '../rules/listFilter'

onPublic('GET expert/expertCertification/list', ({ data, db }) => paged(db.experts, data))

// Without an id the first expert is returned
onPublic('GET expert/expertCertification/queryByUserId', ({ data, db }) =>
  db.experts.find(one => fits(one.createBy, data.userId)) ?? refuse('没有找到这位专家'))

// Returns only the user's own questions to this expert, newest first, as new ones are stored at
// the front.
on('GET expert/expertConsultationSession/queryByIdAndExpertId', ({ data, user, db }) =>
  db.consultations.filter(one => one.createBy === user.id && one.expertId === data.expertId))

on('POST expert/expertConsultationSession/add', ({ data, user, db }) => {
  const expert = db.experts.find(one => one.createBy === data.expertId) ?? refuse('没有找到这位专家')
  if (expert.createBy === user.id) refuse('不能咨询自己')
  // All refusals come before the first write, so a refused question leaves no consultation,
  // message or count behind. The assertion on the next line also relies on this check.
  checkWords(data.problem)
  const problem = data.problem!
  db.consultations.unshift({ id: newId(), expertId: expert.createBy, problem, createBy: user.id, createTime: stamp() })
  // The question also reaches the expert as a chat message
  receiveMessage(db, user, { id: randomId(), toUser: expert.createBy, type: ChatKind.text, content: problem })
  expert.popularity++
})
