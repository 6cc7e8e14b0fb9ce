import type { Amount } from './money'
import type { RatingState } from './review'

/** One worker on one farm work, paid by its publisher. */
export interface Enrolment extends WorkReview, WorkerReview {
  id: string
  /** id of the farm work */
  farmWorkNumber: string
  /** user id of the worker */
  workerNumber: string
  /** user id of the publisher, whoever took the first step */
  createBy: string
  workingCondition: EnrolmentState
  workerLatitude: number | ''
  workerLongitude: number | ''
  chineseAddress: string
  /** yuan for this worker */
  payAmount: Amount
  /** such as "微信支付", once it is paid */
  payWay?: string
  /** yuan, the price of the farm work when its publisher invited the worker */
  originalPrice?: Amount
  /** id of the invited worker's CV */
  farmPeopleId?: string
  createTime: string
  acceptTime?: string
  arriveTime?: string
  completeTime?: string
  confirmTime?: string
}

/** What the worker says of the work. A score counts two for each star. */
interface WorkReview {
  evaluationStateLive: RatingState
  evaluationContentLive?: string
  evaluationScoreLive?: number
}

/** What the publisher says of the worker. */
interface WorkerReview {
  evaluationStatePeople: RatingState
  evaluationContentPeople?: string
  evaluationScorePeople?: number
}

/** What one side says of the other when the work is done. */
export type SpokenEnrolment = { id: string; reviewerId: string } & Partial<WorkReview & WorkerReview>
  & Partial<Record<'evaluationLabelLive' | 'evaluationPictorialViewLive' | 'evaluationLabelPeople' | 'evaluationPictorialViewPeople', string>>
  & Partial<Record<'evaluationTimeWork' | 'evaluationTimePeople', number>>

/** An order for the page on which its publisher rates the worker. */
export interface ApplicantInfo {
  avatar?: string
  realName?: string
  /** user id of the worker, and id of their CV if they have one */
  userId: string
  introductionId?: string
  chineseAddressForWorker?: string
  farmWorkId: string
  workTitle: string
  chineseAddress: string
  industryProfession?: string
}

/** An order as pages get it, with the worker's name and number. */
export interface ShownEnrolment extends Enrolment {
  /** user id of who wants after-sales, or has wanted it */
  caseBy?: string
  /** user id of whom the last case was decided against */
  lostBy?: string
  /** yuan that went back to the publisher */
  refundAmount?: Amount
  /** the worker's, too */
  userId: string
  realname?: string
  avatar?: string
  phone?: string
  username?: string
}

/** What makes an order: a sign-up by the worker, or an invitation by the publisher. People and place come as lists hold them. */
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

/** The publisher has paid, and the money waits until they agree that the work is done. */
export const isHeld = (state: EnrolmentState) => [paid, working, finished].includes(state)

/** Either side can complain while the money is held, and afterwards whoever has lost a case. */
export const canComplain = ({ workingCondition, lostBy }: Pick<ShownEnrolment, 'workingCondition' | 'lostBy'>, userId: string) =>
  isHeld(workingCondition) || ([confirmed, cancelled].includes(workingCondition) && lostBy === userId)

/** What each side takes an order to by itself. Paying goes through the bank, after-sales through a request of their own. */
export const enrolmentSteps: Record<'worker' | 'publisher', { [from in EnrolmentState]?: EnrolmentState[] }> = {
  worker: { [invited]: [accepted, cancelled], [paid]: [working], [working]: [finished] },
  publisher: { [signedUp]: [cancelled], [finished]: [confirmed] },
}

/** An order's state as the worker reads it on its page. */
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

/** The same on cards of farm work, which offer the next step by these words. */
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

/** The same as the publisher reads it. */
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

/** The same in the publisher's list of all who are on one farm work. */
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

/** What the server answers to a new order or a new farm work that it has stored. */
export const added = '添加成功！'

/** Why the server has not made an order, by its answer; an empty text for any other answer. */
export const enrolmentRefusal = (answer: string, clash = '您报名的农活与您已报名的农活冲突') =>
  ({ 1: clash, 1000: '报名人数已满' })[Number(answer)] ?? ''

/** The bank's answer to a confirmation that has to wait: the order has not moved. */
export const bankIsSettling = '银行清算中，请明天再确认'
