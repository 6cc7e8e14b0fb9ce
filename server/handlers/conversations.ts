/*
 * Lets users list, rate and delete their own assistant conversations, and lets others read those
 * that were shared. The private operations find records through ownRecords, which leaves out
 * deleted ones, while shared reading goes through isPublic. Both lists pass withAnswerAsGiven
 * before they are paged.
 */
import { onPublic, paged, refuse } from '../core/on'
import type { Database } from '../core/database'
import { withAnsweredFields } from '../core/protocol'
import type { AssistantExchange } from '../seed/conversations'
import type { User } from '../seed/users'

/**
 * Without a user the condition fails for each record, so a visitor gets an empty list instead of
 * an error.
 */
const ownRecords = (db: Database, user?: User) => db.conversations.filter(one => user && one.createBy === user.id && one.isDelete === 'N')

const ownRecord = (db: Database, user: User | undefined, id: unknown) =>
  ownRecords(db, user).find(one => one.id === id) ?? refuse('没有找到这条对话')

/** The answer is a JSON text, which holds only the fields that it had when it was given. */
const withAnswerAsGiven = (one: AssistantExchange) => ({ ...one, answer: JSON.stringify(withAnsweredFields('GET chatBot/askAQuestion', JSON.parse(one.answer))) })

onPublic('GET chatBot/recordList', ({ data, user, db }) => paged(ownRecords(db, user).map(withAnswerAsGiven), data))

/**
 * Only 1 stays 1. Any other status, also a missing one, is stored as 2.
 */
const toOpinion = (status: unknown) => (Number(status) === 1 ? 1 : 2)

onPublic('GET chatBot/goodStatus', ({ data, user, db }) => {
  const { recordId, status, feedbackContent, goodWords } = data
  Object.assign(ownRecord(db, user, recordId), { goodStatus: toOpinion(status), feedbackContent, goodWords })
})

onPublic('GET chatBot/badStatus', ({ data, user, db }) => {
  const { recordId, status, feedbackContent, badWords } = data
  Object.assign(ownRecord(db, user, recordId), { badStatus: toOpinion(status), feedbackContent, badWords })
})

// Deleting only sets a mark on the record. A second delete is refused, because ownRecord no longer
// finds a marked one.
onPublic('POST chatBot/edit', ({ data, user, db }) => {
  if (data.isDelete === 'Y') ownRecord(db, user, data.id).isDelete = 'Y'
})

/** Others may read a record that its owner has shared and not deleted. */
const isPublic = (db: Database, { id, createBy, isDelete }: AssistantExchange) =>
  isDelete === 'N' && db.shares.some(one =>
    one.resourceType === 'slr_chat' && one.createBy === createBy && one.infoNo.split(',').includes(id))

onPublic('GET wxshare/WxShareController/slrSessionRecordList', ({ data, db }) => {
  // A missing idList becomes a list with one empty id, so the page size below is at least 1. For
  // 'a1,a2,a3' it is 3.
  const ids = (data.idList ?? '').split(',')
  const shared = db.conversations.filter(one => ids.includes(one.id) && isPublic(db, one))
  return paged(shared.map(withAnswerAsGiven), { pageSize: ids.length })
})
