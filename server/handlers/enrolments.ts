import dayjs from 'dayjs'
import { added, type ApplicantInfo, bankIsSettling, enrolmentSteps, EnrolmentState, jobStateText, type ShownEnrolment } from '../../src/domain/enrolment'
import { type FarmWork, WorkState } from '../../src/domain/farmWork'
import { multiply } from '../../src/domain/money'
import { RatingState } from '../../src/domain/review'
import { on, onOpen, refuse } from '../core/on'
import { asTimePasses, newId, stamp, type Village } from '../core/village'
import { wantedIds } from '../rules/filter'
import { release } from '../rules/ledger'
import { onPayment } from '../rules/payables'
import { starsOf } from '../rules/ratings'
import type { KeptEnrolment } from '../seed/enrolments'
import type { User } from '../seed/users'
import type { KeptWork } from '../seed/works'

const { signedUp, invited, accepted, paid, working, finished, confirmed, cancelled, afterSales, closed } = EnrolmentState
const orders = 'nmhzorderevaluation/zidiOrderEvaluation'
const changed = '订单状态已变化，请刷新后再试'

/** What a person has enrolled for, with the farm work. */
export const jobsOf = (db: Village, user?: User) =>
  db.enrolments.filter(one => one.workerNumber === user?.id).flatMap(enrolment => {
    const work = db.works.find(one => one.id === enrolment.farmWorkNumber)
    return work ? [{ ...work, workingCondition: jobStateText[enrolment.workingCondition] }] : []
  })

// Whose jobs they are is known by the login, whatever number comes with the call
onOpen('GET nmhzfarmwork/zidiFarmWork/getFindAgriculturalWorkList', ({ data, user, db }) => {
  const wanted = wantedIds(data.ids)
  return jobsOf(db, user).filter(one => !wanted || wanted.includes(one.id))
})

/** The order of a worker on a work that has not come to nothing. */
export const orderOn = (db: Village, workId: string, workerId?: string) =>
  db.enrolments.find(one => one.farmWorkNumber === workId && one.workerNumber === workerId && one.workingCondition !== cancelled)

/** How many work there, or will if the publisher agrees. Who is only invited takes no place yet. */
export const registeredPeople = (db: Village, workId: string) =>
  db.enrolments.filter(one => one.farmWorkNumber === workId && ![invited, cancelled].includes(one.workingCondition)).length

/** Somebody has been paid for it, and it is not settled yet. */
export const isUnderWay = (db: Village, workId: string) =>
  db.enrolments.some(one => one.farmWorkNumber === workId && [paid, working, finished, afterSales].includes(one.workingCondition))

/** A work that does not say how many people it needs takes everybody. */
export const isFull = (db: Village, work: FarmWork) => Boolean(Number(work.peopleNumber)) && registeredPeople(db, work.id) >= Number(work.peopleNumber)

/** Work can only be taken over the app where its price is known. */
export const hasPrice = (work: FarmWork) => Number(work.workQuotation) > 0

/** Every change of an order's state goes through here. */
export function moveEnrolment(db: Village, order: KeptEnrolment, state: EnrolmentState) {
  order.workingCondition = state
  const times = { [accepted]: 'acceptTime', [paid]: 'acceptTime', [working]: 'arriveTime', [finished]: 'completeTime', [confirmed]: 'confirmTime' } as const
  if (state in times) order[times[state as keyof typeof times]] ??= stamp()
  if (state === paid) order.payTime ??= stamp()
  if (state === confirmed) release(db, order.id)
}

/** A work is over, or off the lists: what nobody has paid for comes to nothing, the rest goes on. */
export function endWork(db: Village, work: KeptWork, state: WorkState) {
  work.farmState = state
  for (const order of db.enrolments) {
    if (order.farmWorkNumber === work.id && [signedUp, invited, accepted].includes(order.workingCondition)) moveEnrolment(db, order, cancelled)
  }
}

asTimePasses(db => {
  const now = stamp()
  for (const work of db.works) if (work.farmState === WorkState.published && work.endTime && work.endTime < now) endWork(db, work, WorkState.ended)
  const weekAgo = stamp(dayjs().subtract(7, 'day'))
  for (const order of db.enrolments) if (order.workingCondition === confirmed && (order.confirmTime ?? '') < weekAgo) moveEnrolment(db, order, closed)
})

onPayment('work', {
  // Of several workers on one work the ids name the one who is paid
  due({ db, user, ids }) {
    const own = db.enrolments.filter(one => one.createBy === user.id && (ids.includes(one.id) || ids.includes(one.farmWorkNumber)))
    const order = own.find(one => [signedUp, accepted].includes(one.workingCondition))
    if (!order) return refuse(own.some(one => one.workingCondition === invited) ? '对方还没有同意，不能付款' : '订单已付款或已取消')
    const amount = Number(db.works.find(one => one.id === order.farmWorkNumber)?.workQuotation ?? order.payAmount)
    return [{ orderId: order.id, amount, payee: order.workerNumber }]
  },
  settle(db, { orderId, amount }) {
    const order = db.enrolments.find(one => one.id === orderId)
    if (!order || ![signedUp, accepted].includes(order.workingCondition)) return false
    order.payAmount = amount.toFixed(2)
    moveEnrolment(db, order, paid)
    return true
  },
})

const dayOf = (work?: FarmWork) => work?.startTime.slice(0, 10)

/** Nobody works in two fields on one day, or twice in one. */
const isTaken = (db: Village, workerId: string, work: FarmWork) =>
  Boolean(orderOn(db, work.id, workerId)) || db.enrolments.some(one =>
    one.workerNumber === workerId && [signedUp, accepted, paid, working].includes(one.workingCondition)
    && dayOf(db.works.find(other => other.id === one.farmWorkNumber)) === dayOf(work))

/** A second tap gets the same answer as the first. */
const isRepeated = (order: KeptEnrolment | undefined, state: EnrolmentState) =>
  order?.workingCondition === state && order.createTime >= stamp(dayjs().subtract(10, 'second'))

// Who signs up does so for themselves, and who invites does so to their own work, whatever ids come with the call
on(`POST ${orders}/add`, ({ data, user, db }) => {
  const work = db.works.find(one => one.id === String(data.farmWorkNumber))
  if (work?.farmState !== WorkState.published) return refuse('这条农活已经结束了')
  const isInvitation = Number(data.workingCondition) === invited
  if (isInvitation && work.createBy !== user.id) refuse('只能邀请别人来干自己发布的农活')
  if (!isInvitation && work.createBy === user.id) refuse('不可报名本人发布的活')
  const worker = isInvitation ? db.users.find(one => one.id === String(data.workerNumber)) : user
  if (!worker || worker.id === work.createBy) return refuse('没有找到这位农人')
  if (!hasPrice(work)) refuse('这条农活没有写工钱，请电话联系对方')

  const workingCondition = isInvitation ? invited : signedUp
  if (isRepeated(orderOn(db, work.id, worker.id), workingCondition)) return added
  if (isTaken(db, worker.id, work)) return 1
  if (isFull(db, work)) return 1000
  db.enrolments.unshift({
    id: newId(),
    farmWorkNumber: work.id,
    workerNumber: worker.id,
    createBy: work.createBy,
    workingCondition,
    workerLatitude: data.workerLatitude ?? '',
    workerLongitude: data.workerLongitude ?? '',
    chineseAddress: String(data.chineseAddress ?? ''),
    // The invited work for what was offered to them, whatever the size
    payAmount: isInvitation ? work.workQuotation : multiply(work.workloadMu, work.workQuotation).toFixed(2),
    ...isInvitation && { originalPrice: work.workQuotation, farmPeopleId: String(data.farmPeopleId ?? '') },
    evaluationStateLive: RatingState.open,
    evaluationStatePeople: RatingState.open,
    createTime: stamp(),
  })
  return added
})

/** Only its two parties know of an order. */
export function enrolmentOf(db: Village, user: User, id: unknown) {
  const order = db.enrolments.find(one => one.id === String(id))
  return order && [order.createBy, order.workerNumber].includes(user.id) ? order : refuse('没有找到这个订单')
}

/** What one side says of the other when the work is done: its first word counts. The publisher's also ends the worker's turn. */
export function reviewWork(order: KeptEnrolment, side: 'Live' | 'People', stars: unknown, words: unknown, pictures: unknown) {
  if (order.workingCondition !== confirmed) refuse('订单完成后才能评价')
  order.evaluationStateLive = order[`evaluationState${side}`] = RatingState.given
  order[`evaluationScore${side}`] ??= starsOf(stars) * 2
  order[`evaluationContent${side}`] ??= String(words ?? '')
  if (side === 'People') return
  order.evaluationTime ??= stamp()
  order.evaluationPictorialViewLive ??= String(pictures ?? '')
}

on(`POST ${orders}/edit`, ({ data, user, db }) => {
  const order = enrolmentOf(db, user, data.id)
  const state: EnrolmentState = Number(data.workingCondition)
  const done = '编辑成功!'
  const side = order.workerNumber === user.id ? 'Live' : 'People'
  if (Number(data[`evaluationState${side}`]) === RatingState.given) {
    reviewWork(order, side, data[`evaluationScore${side}`] / 2, data[`evaluationContent${side}`], data[`evaluationPictorialView${side}`])
    return done
  }
  if (state === order.workingCondition) return done
  const steps = enrolmentSteps[order.workerNumber === user.id ? 'worker' : 'publisher'][order.workingCondition]
  if (!steps?.includes(state)) refuse(changed)
  const work = db.works.find(one => one.id === order.farmWorkNumber)
  if (state === accepted && work && isFull(db, work)) refuse('报名人数已满')
  // The bank is ready by the next time
  if (state === confirmed && db.settling.delete(order.id)) return bankIsSettling
  moveEnrolment(db, order, state)
  return done
})

/** An order with its worker's name and number. */
function shown(db: Village, order: KeptEnrolment): ShownEnrolment {
  const worker = db.users.find(one => one.id === order.workerNumber)
  return {
    ...order, userId: order.workerNumber,
    realname: worker?.realname, avatar: worker?.avatar, phone: worker?.phone, username: worker?.phone,
  }
}

const ordersOn = (db: Village, workId: unknown, mayRead: (order: KeptEnrolment) => boolean) =>
  db.enrolments.filter(one => one.farmWorkNumber === String(workId) && mayRead(one)).map(one => shown(db, one))

on(`GET ${orders}/queryWorkerNumber`, ({ data, user, db }) =>
  ordersOn(db, data.farmWorkNumber, one => one.workerNumber === String(data.workerNumber) && [one.createBy, one.workerNumber].includes(user.id)))

on(`GET ${orders}/queryfarmWorkerNumber`, ({ data, user, db }) => ordersOn(db, data.farmWorkNumber, one => one.createBy === user.id))

on(`GET ${orders}/getPublisherForApplicantInfo`, ({ data, user, db }): ApplicantInfo => {
  const order = enrolmentOf(db, user, data.orderId)
  const work = db.works.find(one => one.id === order.farmWorkNumber) ?? refuse('这条农活已不存在')
  const { userId, avatar, realname } = shown(db, order)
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
