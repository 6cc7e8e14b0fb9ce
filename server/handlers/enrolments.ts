/*
 * Handles an enrolment from sign-up or invitation through its later states to the rating by both
 * sides. The add operation stores a record in db.enrolments, and edit either rates it or moves it
 * one step, as far as enrolmentSteps allows that side. The queries add the worker's name and phone
 * number, so each of them first checks that the user takes part in the enrolment.
 */
import dayjs from 'dayjs'
import { addedAnswer, type WorkerToRate, bankIsSettling, EnrolmentState, enrolmentSteps, type ShownEnrolment } from '../../src/domain/enrolment'
import { payOf, WorkState } from '../../src/domain/farmWork'
import { RatingState } from '../../src/domain/rating'
import { on, onPublic, refuse, refuseOutdated } from '../core/on'
import { newId, stamp, type Database } from '../core/database'
import { enrolmentOf, hasPay, isBusy, isFull, cannotEnrol, enrolledWorksOf, moveEnrolment, enrolmentOn, rateWork } from '../rules/enrolments'
import { withIds } from '../rules/listFilter'
import { isVisible } from '../rules/workers'
import type { StoredEnrolment } from '../seed/enrolments'

const { signedUp, invited, accepted, confirmed } = EnrolmentState
const orders = 'nmhzorderevaluation/zidiOrderEvaluation'

// The jobs of the logged-in user; the number in the data is ignored
onPublic('GET nmhzfarmwork/zidiFarmWork/getFindAgriculturalWorkList', ({ data, user, db }) => withIds(enrolledWorksOf(db, user), data.ids))

/** Whether the request comes from the second tap of a double tap. It gets the same answer as the first. */
const isRepeated = (order: StoredEnrolment | undefined, state: EnrolmentState) =>
  order?.workingCondition === state && order.createTime >= stamp(dayjs().subtract(10, 'second'))

// Workers can sign up only themselves, publishers can invite only to their own farm work
on(`POST ${orders}/add`, ({ data, user, db }) => {
  const work = db.works.find(one => one.id === String(data.farmWorkNumber))
  // Covers both a missing and a closed farm work. The return also tells the compiler that work
  // exists from here on.
  if (work?.farmState !== WorkState.published) return refuse('这条农活已经结束了')
  const isInvitation = data.workingCondition === invited
  if (isInvitation && work.createBy !== user.id) refuse('只能邀请别人来干自己发布的农活')
  if (!isInvitation && work.createBy === user.id) refuse('不可报名本人发布的活')
  // A sign-up takes the worker from the login and ignores the workerNumber in the request. Only an
  // invitation may name somebody else.
  const worker = isInvitation ? db.users.find(one => one.id === String(data.workerNumber)) : user
  if (!worker || worker.id === work.createBy) return refuse('没有找到这位农人')
  // An invitation shows the publisher the worker's phone number, so the worker's profile must be public
  if (isInvitation && !db.workers.some(one => one.createBy === worker.id && isVisible(one))) refuse('这位农人没有公开简历，不能邀请')
  if (!hasPay(work)) refuse('这条农活没有写工钱，请电话联系对方')

  const workingCondition = isInvitation ? invited : signedUp
  // Comes before the next two checks, so a double tap is answered as a success, not with their
  // codes 1 or 1000, and stores no second record.
  if (isRepeated(enrolmentOn(db, work.id, worker.id), workingCondition)) return addedAnswer
  if (cannotEnrol(db, worker.id, work)) return 1
  if (isFull(db, work)) return 1000
  // createBy is the publisher of the farm work, even when the worker sends the request;
  // workerNumber is the worker. The other handlers tell the two sides apart by these fields, so
  // they must not be swapped. The pay is stored as text with two decimals, such as '200.00'.
  db.enrolments.unshift({
    id: newId(),
    farmWorkNumber: work.id,
    workerNumber: worker.id,
    createBy: work.createBy,
    workingCondition,
    workerLatitude: data.workerLatitude ?? '',
    workerLongitude: data.workerLongitude ?? '',
    chineseAddress: String(data.chineseAddress ?? ''),
    payAmount: payOf(work).toFixed(2),
    ...isInvitation && { originalPrice: work.workQuotation, farmPeopleId: String(data.farmPeopleId ?? '') },
    evaluationStateLive: RatingState.open,
    evaluationStatePeople: RatingState.open,
    createTime: stamp(),
  })
  return addedAnswer
})

on(`POST ${orders}/edit`, ({ data, user, db }) => {
  const order = enrolmentOf(db, user, data.id)
  const state: EnrolmentState = Number(data.workingCondition)
  const done = '编辑成功!'
  // The suffix selects the fields of the user's own side: a worker rates through
  // evaluationStateLive, a publisher through evaluationStatePeople.
  const side = order.workerNumber === user.id ? 'Live' : 'People'
  // A rating ends the request here, so a workingCondition sent along with it has no effect. The
  // score is halved before it is stored: 9 becomes 4.5.
  if (data[`evaluationState${side}`] === RatingState.given) {
    rateWork(order, side, Number(data[`evaluationScore${side}`]) / 2, data[`evaluationContent${side}`], data[`evaluationPictorialView${side}`])
    return done
  }
  // Asking for the current state again succeeds without any change, before the allowed steps are
  // looked up.
  if (state === order.workingCondition) return done
  const steps = enrolmentSteps[order.workerNumber === user.id ? 'worker' : 'publisher'][order.workingCondition]
  // Each side has its own steps from a given state. A state without steps, or a missing
  // workingCondition, which becomes NaN, is refused too.
  if (!steps?.includes(state)) refuseOutdated('订单')
  const work = db.works.find(one => one.id === order.farmWorkNumber)
  // Places may have filled up and the worker may have taken other work since the enrolment was
  // made, so both are checked again on acceptance.
  if (state === accepted && work) {
    if (isFull(db, work)) refuse('报名人数已满')
    if (isBusy(db, order.workerNumber, work)) refuse('您那几天已有别的农活，不能再同意')
  }
  // The bank isn't ready for the first confirmation of some enrolments; the next one works
  if (state === confirmed && db.settling.delete(order.id)) return bankIsSettling
  // A confirmation whose id was in db.settling has returned above, and its id was removed there,
  // so the next attempt gets this far.
  moveEnrolment(db, order, state)
  return done
})

/** An enrolment with its worker's name and phone number. */
function toShownEnrolment(db: Database, order: StoredEnrolment): ShownEnrolment {
  const worker = db.users.find(one => one.id === order.workerNumber)
  // username holds the phone number as well. If the worker isn't found, these fields are undefined
  // but the enrolment is still shown.
  return { ...order, userId: order.workerNumber, realname: worker?.realname, avatar: worker?.avatar, phone: worker?.phone, username: worker?.phone }
}

/**
 * mayRead is the only access check here, and the result contains phone numbers, so each caller
 * must pass a condition that involves the user.
 */
const ordersOn = (db: Database, workId: unknown, mayRead: (order: StoredEnrolment) => boolean) =>
  db.enrolments.filter(one => one.farmWorkNumber === String(workId) && mayRead(one)).map(one => toShownEnrolment(db, one))

// Both the publisher and the worker may read this enrolment; anyone else gets an empty list, not a
// refusal.
on(`GET ${orders}/queryWorkerNumber`, ({ data, user, db }) =>
  ordersOn(db, data.farmWorkNumber, one => one.workerNumber === String(data.workerNumber) && [one.createBy, one.workerNumber].includes(user.id)))

// Only the publisher sees all enrolments on the farm work.
on(`GET ${orders}/queryfarmWorkerNumber`, ({ data, user, db }) => ordersOn(db, data.farmWorkNumber, one => one.createBy === user.id))

// Here chineseAddressForWorker is the address given with the enrolment, and chineseAddress is that
// of the farm work. introductionId stays undefined for a worker without a profile.
on(`GET ${orders}/getPublisherForApplicantInfo`, ({ data, user, db }): WorkerToRate => {
  const order = enrolmentOf(db, user, data.orderId)
  const work = db.works.find(one => one.id === order.farmWorkNumber) ?? refuse('这条农活已不存在')
  const { userId, avatar, realname } = toShownEnrolment(db, order)
  return {
    avatar, userId, realName: realname,
    introductionId: db.workers.find(one => one.createBy === userId)?.id,
    chineseAddressForWorker: order.chineseAddress,
    farmWorkId: work.id,
    workTitle: work.workTitle,
    chineseAddress: work.chineseAddress,
    industryProfession: work.industryProfession,
  }
})
