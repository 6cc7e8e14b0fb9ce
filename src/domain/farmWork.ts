import { EnrolmentState } from './enrolment'
import { type Amount, multiply, withUnit } from './money'
import type { RatingState } from './rating'

/** `workloadUnit`: unit of the price and of the workload. */
export enum WorkUnit {
  day = 1,
  mu = 2,
}

/** `settlementMethod`: when the workers are paid. */
export enum Settlement {
  daily = 1,
  whenDone = 2,
}

/** Fields with several codes hold them as text, joined by ",". */
export interface WorkTerms {
  chineseAddress: string
  mapLatitude: number | ''
  mapLongitude: number | ''
  contactName: string
  contactPhone: string
  peopleNumber: string
  /** days or mu for each worker */
  workloadMu: Amount
  /** yuan per unit */
  workQuotation: Amount
  /** empty means mu */
  workloadUnit: WorkUnit | ''
  startTime: string
  settlementMethod: string
  provideTransportation: string
  /** 1: provided */
  provideMeals: number
  industryRequired: string
  industryProfession: string
  jobRequirement: string
}

/** A job that a publisher posts. The short form asks for a title and a text only, so every term may be missing. */
export interface FarmWork extends Partial<WorkTerms> {
  id: string
  /** user id of the publisher */
  createBy: string
  workTitle: string
  workDetails: string
  /** stored paths joined by "," */
  workplacePhoto: string
  endTime?: string
  farmState: WorkState
  approvalComments?: string
  createTime: string
  releaseTime: string
}

/** Request that publishes a farm work: the whole form, or only a title and a text. What the server sets is sent empty. */
export type WorkPost = Pick<FarmWork, 'createBy' | 'workTitle' | 'workDetails'>
  & { [Term in keyof WorkTerms]?: WorkTerms[Term] | number | '' | null }
  & Partial<Pick<FarmWork, 'workplacePhoto' | 'farmState'> & Record<'userName' | 'workloadTime', string> & Record<'evaluationStateLive' | 'evaluation_state_people', RatingState>>
  & Partial<Record<'id' | 'createTime' | 'updateTime' | 'updateBy' | 'sysOrgCode', ''>>

/** A farm work with what the server adds for the current user. */
export interface FarmWorkForUser extends FarmWork {
  /** 1: the user is the publisher; 2: not */
  isPublisher: number
  /** 2: the user has signed up. It says nothing about invitations */
  isSignUp: number
}

/** Publisher of a farm work, and number of its enrolments. */
export interface Publisher {
  PublisherInfo?: { avatar?: string; realName?: string; avgScore?: number }
  /** number of farm works that the publisher has posted */
  TaskNumberAvgScore?: { taskNumber?: number }
  PeopleNumber?: { registeredPeople?: number }
}

/** A farm work in the publisher's own list. */
export type OwnWork = Pick<FarmWork, 'workTitle' | 'createTime' | 'workDetails'> & Partial<Pick<FarmWork, 'farmState'> & WorkTerms> & { workId: string }

export enum WorkState {
  inReview = 0,
  published = 1,
  ended = 2,
  cancelled = 3,
  rejected = 4,
}

/** `receiveOrderStatus` of a worker's profile: whether publishers can find it. */
export enum WorkerProfileState {
  shown = 1,
  hidden = 2,
}

/** Profile with which a worker looks for farm work. */
export interface WorkerProfileRecord {
  id: string
  /** user id of the worker */
  createBy: string
  /** age in years */
  ageRange: string
  /** codes of `industries`, and of `jobs` */
  industry: string
  masterWorkType: string
  /** yuan per day */
  receiveOrderPrice: Amount
  receiveOrderRequirement: string
  receiveOrderStatus: WorkerProfileState | ''
  receiveOrderRange: string
  peopleLongitude: number
  peopleLatitude: number
  /** province, city and district joined by "-" */
  workAddress: string
}

export type WorkerProfileForm = Omit<WorkerProfileRecord, 'id' | 'createBy' | 'receiveOrderRange'> & { id?: string }

type Codes = number | string | null | undefined

/* The choices of the forms. The code of a choice is its position, counted from 1. */
export const industries = ['种植业', '林业', '渔业', '畜牧业', '设施', '加工业']
export const jobs = ['杂工', '植保', '栽培', '种植', '造林', '园艺', '检疫', '采伐', '收割', '饲养', '加工', '土肥', '育苗', '绿化', '建筑']
export const settlementMethods = ['日结', '完工结']
/** Whether the publisher brings the workers to the field and back home. */
export const transportOptions = ['只接不送', '只送不接', '有接有送', '不接不送']
export const jobRequirements = ['年龄不限', '男女不限']

/** Turns codes into names. An unknown code becomes an empty text, so that the other names keep their positions. */
const namesFrom = (names: string[]) => (codes: Codes) =>
  codes === undefined || codes === null || codes === '' ? [] : String(codes).split(',').map(code => names[Number(code) - 1] ?? '')

/** Codes of job types have four digits, such as "0009". */
export const jobCode = (name: string) => String(jobs.indexOf(name) + 1).padStart(4, '0')

export const industryNames = namesFrom(industries)
export const jobNames = namesFrom(jobs)
export const requirementNames = namesFrom(jobRequirements)

export const settlementNames = namesFrom(settlementMethods)
export const transportNames = namesFrom(transportOptions)
export const workUnit = (code?: Codes) => (Number(code) === WorkUnit.day ? '天' : '亩')
/** The workload as text, such as "3天" or "2.5亩", with at most two decimals. */
export const workload = ({ workloadMu, workloadUnit }: { workloadMu?: Amount; workloadUnit?: WorkUnit | '' }) =>
  withUnit(Number(workloadMu) ? Number(Number(workloadMu).toFixed(2)) : workloadMu, workUnit(workloadUnit))

/** What the tags of a farm work can say. */
const tagTexts = {
  industry: work => industryNames(work.industryRequired),
  job: work => jobNames(work.industryProfession),
  transport: work => transportNames(work.provideTransportation),
  settlement: work => settlementNames(work.settlementMethod),
  settlementInFull: work => namesFrom(['日结', '完工结算'])(work.settlementMethod),
  requirement: work => requirementNames(work.jobRequirement),
  people: work => (work.peopleNumber ? `${work.peopleNumber}人` : ''),
  provided: work => (work.provideMeals ? '提供餐食' : ''),
  providedOrNot: work => (work.provideMeals ? '提供餐食' : '无餐食'),
} satisfies Record<string, (work: Partial<WorkTerms>) => string | string[]>

/** Tags of a farm work, in the order in which its card names them. Terms that are missing or unknown get no tag. */
export const workTags = (work: Partial<WorkTerms>, ...shown: (keyof typeof tagTexts)[]) => shown.flatMap(one => tagTexts[one](work)).filter(Boolean)

/** Mu for each worker when several share a field. Six decimals, so that the workers' pay adds up to the price of the whole field. */
export const shareOf = (mu?: Amount, people?: Amount) => Number((Number(mu) / (Number(people) || 1)).toFixed(6)) || 0

/**
 * Pay of each worker, in yuan: `payAmount` is what an enrolment has agreed on; without one it is what the farm work offers, which is the price
 * of one unit if its workload isn't known.
 */
export const payOf = ({ payAmount, workQuotation, workloadMu }: { payAmount?: Amount; workQuotation?: Amount; workloadMu?: Amount }) =>
  Number(payAmount) || multiply(workQuotation, Number(workloadMu) || 1)

export const hasPlace = (work: { chineseAddress?: string | null }) => Boolean(work.chineseAddress) && work.chineseAddress !== 'null'

/** Whether a map can show the way. An address that was typed by hand has no position. */
export const hasPosition = (work: Partial<Pick<WorkTerms, 'mapLatitude' | 'mapLongitude'>>) => Boolean(Number(work.mapLatitude) && Number(work.mapLongitude))

/** Texts of the states in which nobody can sign up. */
export const workStateText: Record<number, string> = {
  [WorkState.inReview]: '待审核', [WorkState.ended]: '已结束', [WorkState.cancelled]: '已取消', [WorkState.rejected]: '已驳回',
}

/**
 * Buttons at the bottom of a farm work's page. `registered` is the number of enrolments, `own` the state of the user's own one, unless it was cancelled.
 * "取消发布", "电话联系", "在线沟通", "立即报名", "查看邀请" and "查看已报名" do something on a tap; any other text only shows the state.
 */
export function workButtons(
  work: Pick<FarmWorkForUser, 'farmState' | 'isPublisher' | 'isSignUp' | 'workQuotation' | 'workloadMu' | 'contactPhone'>, registered: number, own?: EnrolmentState,
) {
  const over = workStateText[work.farmState] ?? ''
  const isOpen = work.farmState === WorkState.published
  if (work.isPublisher === 1) {
    return { left: isOpen && !registered ? '取消发布' : '', right: isOpen || registered ? '查看已报名' : over }
  }
  if (!isOpen) return { left: '', right: over }
  const left = work.contactPhone ? '电话联系' : '在线沟通'
  if (own === EnrolmentState.invited) return { left, right: '查看邀请' }
  if (own || work.isSignUp === 2) return { left, right: '已报名' }
  // Without a known pay, worker and publisher have to agree on it first
  return { left, right: Number(work.workQuotation) > 0 && Number(work.workloadMu) > 0 ? '立即报名' : '' }
}
