import dayjs from 'dayjs'
import { EnrolmentState, jobStateText } from '../../src/domain/enrolment'
import { type FarmWork, payOf, WorkState, WorkUnit } from '../../src/domain/farmWork'
import { isPrice } from '../../src/domain/money'
import { RatingState } from '../../src/domain/review'
import { onClosing } from '../core/closing'
import { refuse } from '../core/on'
import { asTimePasses, stamp, type Village } from '../core/village'
import type { KeptEnrolment } from '../seed/enrolments'
import type { User } from '../seed/users'
import type { KeptWork } from '../seed/works'
import { isRefunded, release } from './ledger'
import { onPayment } from './payments'
import { starsOf } from './reviews'

const { signedUp, invited, accepted, paid, working, finished, confirmed, cancelled, afterSales, closed } = EnrolmentState

/** What a person has enrolled for, with the farm work. */
export const jobsOf = (db: Village, user?: User) =>
  db.enrolments.filter(one => one.workerNumber === user?.id).flatMap(enrolment => {
    const work = db.works.find(one => one.id === enrolment.farmWorkNumber)
    return work ? [{ ...work, orderId: enrolment.id, workingCondition: jobStateText[enrolment.workingCondition] }] : []
  })

/** The order of a worker on a work that has not come to nothing. */
export const orderOn = (db: Village, workId: string, workerId?: string) =>
  db.enrolments.find(one => one.farmWorkNumber === workId && one.workerNumber === workerId && one.workingCondition !== cancelled)

/** How many work there, or will if the publisher agrees. Who is only invited takes no place yet, and who never came leaves theirs. */
export const registeredPeople = (db: Village, workId: string) =>
  db.enrolments.filter(one => one.farmWorkNumber === workId && ![invited, cancelled].includes(one.workingCondition) && !isRefunded(db, one.id)).length

/** Somebody has been paid for it, and it is not settled yet. */
export const isUnderWay = (db: Village, workId: string) =>
  db.enrolments.some(one => one.farmWorkNumber === workId && [paid, working, finished, afterSales].includes(one.workingCondition))

/** A work that does not say how many people it needs takes everybody. */
export const isFull = (db: Village, work: FarmWork) => Boolean(Number(work.peopleNumber)) && registeredPeople(db, work.id) >= Number(work.peopleNumber)

/** Work can only be taken over the app where its price is known. */
export const hasPrice = (work: FarmWork) => isPrice(payOf(work))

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
  const weekAgo = stamp(dayjs().subtract(7, 'day'))
  const isOver = ({ startTime, endTime }: FarmWork) => (endTime ? endTime < now : startTime < weekAgo)
  for (const work of db.works) if (work.farmState === WorkState.published && isOver(work)) endWork(db, work, WorkState.ended)
  for (const order of db.enrolments) if (order.workingCondition === confirmed && (order.confirmTime ?? '') < weekAgo) moveEnrolment(db, order, closed)
})

onPayment('work', {
  // Of several workers on one work the ids name the one who is paid
  due({ db, user, ids }) {
    const own = db.enrolments.filter(one => one.createBy === user.id && (ids.includes(one.id) || ids.includes(one.farmWorkNumber)))
    const order = own.find(one => [signedUp, accepted].includes(one.workingCondition))
    if (!order) return refuse(own.some(one => one.workingCondition === invited) ? '对方还没有同意，不能付款' : '订单已付款或已取消')
    return [{ orderId: order.id, amount: Number(order.payAmount), payee: order.workerNumber }]
  },
  settle(db, { orderId }, payWay) {
    const order = db.enrolments.find(one => one.id === orderId)
    if (!order || ![signedUp, accepted].includes(order.workingCondition)) return false
    order.payWay = payWay
    moveEnrolment(db, order, paid)
    return true
  },
})

/** The first and last day of a work. What is paid by the mu is over when it is done, and takes the first. */
function daysOf({ startTime, workloadUnit, workloadMu }: FarmWork) {
  const days = workloadUnit === WorkUnit.day ? Math.ceil(Number(workloadMu)) || 1 : 1
  return [startTime.slice(0, 10), stamp(dayjs(startTime).add(days - 1, 'day')).slice(0, 10)] as const
}

/** Nobody works in two fields on one day. */
export function isBusy(db: Village, workerId: string, work: FarmWork) {
  const [first, last] = daysOf(work)
  return db.enrolments.some(one => {
    if (one.workerNumber !== workerId || ![signedUp, accepted, paid, working].includes(one.workingCondition)) return false
    const other = db.works.find(other => other.id === one.farmWorkNumber)
    if (!other) return false
    const [from, to] = daysOf(other)
    return from <= last && first <= to
  })
}

/** Nor twice in one. */
export const isTaken = (db: Village, workerId: string, work: FarmWork) => Boolean(orderOn(db, work.id, workerId)) || isBusy(db, workerId, work)

/** Only its two parties know of an order. */
export function enrolmentOf(db: Village, user: User, id: unknown) {
  const order = db.enrolments.find(one => one.id === String(id))
  return order && [order.createBy, order.workerNumber].includes(user.id) ? order : refuse('没有找到这个订单')
}

/** What one side says of the other when the work is done: its first word counts. */
export function reviewWork(order: KeptEnrolment, side: 'Live' | 'People', stars: unknown, words: unknown, pictures: unknown) {
  if (order.workingCondition !== confirmed) refuse('订单完成后才能评价')
  order[`evaluationState${side}`] = RatingState.given
  order[`evaluationScore${side}`] ??= starsOf(stars) * 2
  order[`evaluationContent${side}`] ??= String(words ?? '')
  if (side === 'People') return
  order.evaluationTime ??= stamp()
  order.evaluationPictorialViewLive ??= String(pictures ?? '')
}

// What was not paid for yet comes to nothing
onClosing(({ user, db }) => {
  for (const one of db.enrolments) if ([one.createBy, one.workerNumber].includes(user.id) && one.workingCondition < paid) one.workingCondition = cancelled
})
