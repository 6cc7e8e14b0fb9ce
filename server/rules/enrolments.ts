// Enrolments: a worker's order on a farm work, from the sign-up or invitation to payment and rating.
import dayjs from 'dayjs'
import { EnrolmentState, jobStateText, unpaidEnrolment } from '../../src/domain/enrolment'
import { payOf, WorkState, WorkUnit } from '../../src/domain/farmWork'
import { isPrice } from '../../src/domain/money'
import { RatingState } from '../../src/domain/rating'
import { onClosing } from '../core/closing'
import { refuse } from '../core/on'
import { everyMinute, stamp, type Database } from '../core/database'
import { namesLaterDay } from '../reading/when'
import type { StoredEnrolment } from '../seed/enrolments'
import type { User } from '../seed/users'
import type { StoredWork } from '../seed/works'
import { isRefunded, releaseMoney } from './ledger'
import { onPayment } from './payments'
import { starsOf } from './ratings'

const { signedUp, invited, accepted, paid, working, finished, confirmed, cancelled, afterSales, closed } = EnrolmentState

/** The farm works on which a user has an enrolment, with its state. */
export const enrolledWorksOf = (db: Database, user?: User) =>
  db.enrolments.filter(one => one.workerNumber === user?.id).flatMap(enrolment => {
    const work = db.works.find(one => one.id === enrolment.farmWorkNumber)
    return work ? [{ ...work, orderId: enrolment.id, payAmount: enrolment.payAmount, workingCondition: jobStateText[enrolment.workingCondition] }] : []
  })

/** The worker's enrolment on a farm work, unless it was cancelled. */
export const enrolmentOn = (db: Database, workId: string, workerId?: string) =>
  db.enrolments.find(one => one.farmWorkNumber === workId && one.workerNumber === workerId && one.workingCondition !== cancelled)

/** How many places of a farm work are taken. Open invitations and refunded workers don't count. */
export const registeredPeople = (db: Database, workId: string) =>
  db.enrolments.filter(one => one.farmWorkNumber === workId && ![invited, cancelled].includes(one.workingCondition) && !isRefunded(db, one.id)).length

/** Whether a farm work has a paid enrolment that the publisher hasn't confirmed yet. */
export const isUnderWay = (db: Database, workId: string) =>
  db.enrolments.some(one => one.farmWorkNumber === workId && [paid, working, finished, afterSales].includes(one.workingCondition))

/** A farm work without a number of people is never full. */
export const isFull = (db: Database, work: StoredWork) => Boolean(Number(work.peopleNumber)) && registeredPeople(db, work.id) >= Number(work.peopleNumber)

/** Nobody can enrol if the pay isn't known, because the app couldn't handle the payment. */
export const hasPay = (work: StoredWork) => Number(work.workloadMu) > 0 && isPrice(payOf(work))

/** Changes an enrolment's state. All changes go through here, because it also sets the times and releases the worker's pay. */
export function moveEnrolment(db: Database, order: StoredEnrolment, state: EnrolmentState) {
  order.workingCondition = state
  const times = { [accepted]: 'acceptTime', [paid]: 'acceptTime', [working]: 'arriveTime', [finished]: 'completeTime', [confirmed]: 'confirmTime' } as const
  if (state in times) order[times[state as keyof typeof times]] ??= stamp()
  if (state === paid) order.payTime ??= stamp()
  if (state === confirmed) releaseMoney(db, order.id)
}

/** Ends a farm work. Its unpaid enrolments are cancelled, the paid ones go on. */
export function endWork(db: Database, work: StoredWork, state: WorkState) {
  work.farmState = state
  for (const order of db.enrolments) {
    if (order.farmWorkNumber === work.id && [signedUp, invited, accepted].includes(order.workingCondition)) moveEnrolment(db, order, cancelled)
  }
}

/** Midnight after the last day of a farm work. Without a known end it may take a week, or 90 days if its text names a later day that the server can't read. */
function lastMidnight({ startTime, endTime, releaseTime, workTitle, workDetails }: StoredWork) {
  const days = !startTime && namesLaterDay(`${workTitle}，${workDetails}`) ? 90 : 7
  return stamp((endTime ? dayjs(endTime) : dayjs(startTime || releaseTime).add(days, 'day')).endOf('day'))
}

/** Until when workers can sign up: the last hour of the work. Without an hour, or if it was published after it, until midnight. */
const signUpEnd = (work: StoredWork) => (work.endTime?.includes(' ') && work.endTime > work.releaseTime ? work.endTime : lastMidnight(work))

everyMinute(db => {
  const now = stamp()
  const weekAgo = stamp(dayjs().subtract(7, 'day'))
  for (const work of db.works) {
    if (work.farmState === WorkState.published && signUpEnd(work) < now) work.farmState = WorkState.ended
    // Publisher and worker who have agreed may still settle the payment after work
    if (work.farmState === WorkState.ended && lastMidnight(work) < now) endWork(db, work, WorkState.ended)
  }
  for (const order of db.enrolments) if (order.workingCondition === confirmed && (order.confirmTime ?? '') < weekAgo) moveEnrolment(db, order, closed)
})

onPayment('work', {
  // The app sends the id of the enrolment or of its farm work
  due({ db, user, ids }) {
    const own = db.enrolments.filter(one => one.createBy === user.id && (ids.includes(one.id) || ids.includes(one.farmWorkNumber)))
    const order = own.find(one => unpaidEnrolment.includes(one.workingCondition))
    if (!order) return refuse(own.some(one => one.workingCondition === invited) ? '对方还没有同意，不能付款' : '订单已付款或已取消，请到“订单”里查看')
    return [{ orderId: order.id, amount: Number(order.payAmount), payee: order.workerNumber }]
  },
  isOpen: (db, { orderId }) => db.enrolments.some(one => one.id === orderId && unpaidEnrolment.includes(one.workingCondition)),
  settle: (db, { orderId }) => moveEnrolment(db, db.enrolments.find(one => one.id === orderId)!, paid),
})

/** First and last day of a farm work; without a start both are empty. One that is paid by the mu has no duration and counts as one day. */
function daysOf({ startTime, workloadUnit, workloadMu }: StoredWork) {
  if (!startTime) return ['', ''] as const
  const days = workloadUnit === WorkUnit.day ? Math.ceil(Number(workloadMu)) || 1 : 1
  return [startTime.slice(0, 10), stamp(dayjs(startTime).add(days - 1, 'day')).slice(0, 10)] as const
}

/** Whether the worker has another farm work on one of these days that isn't over yet. */
export function isBusy(db: Database, workerId: string, work: StoredWork) {
  const [first, last] = daysOf(work)
  return db.enrolments.some(one => {
    if (one.workerNumber !== workerId || ![signedUp, accepted, paid, working].includes(one.workingCondition)) return false
    const other = db.works.find(other => other.id === one.farmWorkNumber)
    if (!other || other.farmState === WorkState.ended) return false
    const [from, to] = daysOf(other)
    return Boolean(first && from) && from <= last && first <= to
  })
}

/** Whether the worker can't enrol, because of another enrolment on this farm work or on the same days. */
export const cannotEnrol = (db: Database, workerId: string, work: StoredWork) => Boolean(enrolmentOn(db, work.id, workerId)) || isBusy(db, workerId, work)

/** Only the publisher and the worker can read an enrolment. */
export function enrolmentOf(db: Database, user: User, id: unknown) {
  const order = db.enrolments.find(one => one.id === String(id))
  return order && [order.createBy, order.workerNumber].includes(user.id) ? order : refuse('没有找到这个订单')
}

/** Saves a rating by the worker ("Live") or by the publisher ("People"). Only the first one counts. */
export function rateWork(order: StoredEnrolment, side: 'Live' | 'People', stars: unknown, words: unknown, pictures: unknown) {
  if (order.workingCondition !== confirmed) refuse('订单完成后才能评价')
  order[`evaluationState${side}`] = RatingState.given
  order[`evaluationScore${side}`] ??= starsOf(stars) * 2
  order[`evaluationContent${side}`] ??= String(words ?? '')
  if (side === 'People') return
  order.evaluationTime ??= stamp()
  order.evaluationPictorialViewLive ??= String(pictures ?? '')
}

// Unpaid enrolments are cancelled when the publisher or the worker closes the account
onClosing(({ user, db }) => {
  for (const one of db.enrolments) if ([one.createBy, one.workerNumber].includes(user.id) && one.workingCondition < paid) one.workingCondition = cancelled
})
