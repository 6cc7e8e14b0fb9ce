import type { Amount } from './money'
import type { RatingState } from './rating'

/** The order of one worker on one farm work. */
export interface Enrolment extends WorkRating, WorkerRating {
  id: string
  /** id of the farm work */
  farmWorkNumber: string
  /** user id of the worker */
  workerNumber: string
  /** user id of the publisher, even if the worker created the order by signing up */
  createBy: string
  workingCondition: EnrolmentState
  workerLatitude: number | ''
  workerLongitude: number | ''
  chineseAddress: string
  /** yuan for this worker; missing if the sign-up didn't name it, see `payOf` */
  payAmount?: Amount
  /** yuan; price of the farm work when the publisher invited the worker */
  originalPrice?: Amount
  /** id of the invited worker's profile */
  farmPeopleId?: string
  createTime: string
  acceptTime?: string
  arriveTime?: string
  completeTime?: string
  confirmTime?: string
}

/** The worker's rating of the work. Two points of the score are one star. */
interface WorkRating {
  evaluationStateLive: RatingState
  evaluationContentLive?: string
  evaluationScoreLive?: number
}

/** The publisher's rating of the worker. */
interface WorkerRating {
  evaluationStatePeople: RatingState
  evaluationContentPeople?: string
  evaluationScorePeople?: number
}

/** Request with a rating of either side. */
export type EnrolmentRating = { id: string; reviewerId: string } & Partial<WorkRating & WorkerRating>
  & Partial<Record<'evaluationLabelLive' | 'evaluationPictorialViewLive' | 'evaluationLabelPeople' | 'evaluationPictorialViewPeople', string>>
  & Partial<Record<'evaluationTimeWork' | 'evaluationTimePeople', number>>

/** Data for the page on which the publisher rates the worker. */
export interface WorkerToRate {
  avatar?: string
  realName?: string
  /** user id of the worker, and id of the worker's profile if there is one */
  userId: string
  introductionId?: string
  chineseAddressForWorker?: string
  farmWorkId: string
  workTitle: string
  chineseAddress: string
  industryProfession?: string
}

/** An enrolment as the server sends it to pages. */
export interface ShownEnrolment extends Enrolment {
  // The worker's data
  userId: string
  realname?: string
  avatar?: string
  phone?: string
  username?: string
}

/** The enrolment that a page was opened for. A worker who was refused and signed up again has several on the same farm work. */
export const enrolmentAmong = (all: ShownEnrolment[], id?: string) => all.find(one => one.id === id) ?? all[0]

/** Request that creates an enrolment: a sign-up by the worker, or an invitation by the publisher. */
export type NewEnrolment = Pick<Enrolment, 'evaluationStateLive' | 'evaluationStatePeople'>
  & Record<'farmWorkNumber' | 'workerNumber' | 'createBy' | 'chineseAddress', string | undefined> & {
  workerLatitude: number | ''
  workerLongitude: number | ''
  workingCondition: EnrolmentState.signedUp | EnrolmentState.invited
  payAmount?: Amount
  originalPrice?: Amount
  farmPeopleId?: string
  userId?: string
  startTime?: string
}

export enum EnrolmentState {
  signedUp = 1,
  invited = 2,
  accepted = 3,
  paid = 4,
  working = 5,
  finished = 6,
  confirmed = 7,
  cancelled = 8,
  afterSales = 9,
  closed = 10,
}

const { signedUp, invited, accepted, paid, working, finished, confirmed, cancelled, afterSales, closed } = EnrolmentState

/** States in which the publisher can pay. Paying also accepts a worker who has signed up. */
export const unpaidEnrolment = [signedUp, accepted]

/** Whether the platform holds the money: the publisher has paid, but not yet confirmed the finished work. Then both sides can open an after-sales case. */
export const isHeld = (state: EnrolmentState) => [paid, working, finished].includes(state)

/** States that each side can set directly. Payments and after-sales cases have requests of their own. */
export const enrolmentSteps: Record<'worker' | 'publisher', { [from in EnrolmentState]?: EnrolmentState[] }> = {
  worker: { [invited]: [accepted, cancelled], [paid]: [working], [working]: [finished] },
  publisher: { [signedUp]: [cancelled], [finished]: [confirmed] },
}

/** States in which the order waits for this side. */
export const enrolmentDue: Record<'worker' | 'publisher', EnrolmentState[]> = {
  worker: [invited, paid, working],
  publisher: [signedUp, accepted, finished],
}

/** State texts for the worker, on the page of the enrolment. */
export const workerStateText: Record<number, string> = {
  [signedUp]: '等待发布者同意',
  [invited]: '对方已邀请，待您同意',
  [accepted]: '等待支付',
  [paid]: '等待您赶往目的地',
  [working]: '正在工作中',
  [finished]: '工作完成 等待对方确认',
  [confirmed]: '工作完成',
  [cancelled]: '订单已取消',
  [afterSales]: '售后中',
  [closed]: '交易完成',
}

/** State texts for the worker, on cards of farm works. Some are also the label of the button for the next step. */
export const jobStateText: Record<number, string> = {
  [signedUp]: '等待对方同意',
  [invited]: '对方邀请，等您同意',
  [accepted]: '等待对方付款',
  [paid]: '是否到达',
  [working]: '正在工作中',
  [finished]: '等待对方确认',
  [confirmed]: '已完成',
  [cancelled]: '已取消',
  [afterSales]: '售后中',
  [closed]: '交易完成',
}

/** State texts for the publisher, on the card and the page of the enrolment. */
export const publisherStateText: Record<number, string> = {
  [signedUp]: '对方已报名，待同意',
  [invited]: '已邀请，等待对方同意',
  [accepted]: '已同意，等待您的付款',
  [paid]: '等待对方到达',
  [working]: '正在工作中',
  [finished]: '对方已完成，等待您的确认',
  [confirmed]: '已完成工作',
  [cancelled]: '已取消',
  [afterSales]: '售后中',
  [closed]: '交易完成',
}

/** State texts for the publisher, in the list of a farm work's enrolments. */
export const listStateText: Record<number, string> = {
  [signedUp]: '等待您的同意',
  [invited]: '等待对方同意',
  [accepted]: '需要您支付',
  [paid]: '等待对方到达',
  [working]: '已到达 工作中',
  [finished]: '已完成 等待确认',
  [confirmed]: '已完成',
  [cancelled]: '已取消',
  [afterSales]: '售后中',
  [closed]: '交易完成',
}

/** The server's answer when it has stored a new enrolment or farm work. */
export const addedAnswer = '添加成功！'

/** The server's answer when the worker is already enrolled on this farm work, or on another one on the same days. */
export const clashAnswer = 1

/** Turns the server's answer to a new enrolment into an error text; empty if it is no known error code. */
export const enrolmentRefusal = (answer: string, clash = '您报名的农活与您已报名的农活冲突') =>
  ({ [clashAnswer]: clash, 1000: '报名人数已满' })[Number(answer)] ?? ''

/** The server's answer when the bank can't pay out yet. The enrolment isn't confirmed then. */
export const bankIsSettling = '银行清算中，请明天再确认'
