import { EnrolmentState } from './enrolment'
import { type Amount, multiply, withUnit } from './money'

/** What the price of a farm work is for; its `workloadUnit`. */
export enum WorkUnit {
  day = 1,
  mu = 2,
}

/** When it is paid; its `settlementMethod`. */
export enum Settlement {
  daily = 1,
  whenDone = 2,
}

/** A posted demand for farm labour. Codes are texts, several joined by ",". */
export interface FarmWork {
  id: string
  /** user id of the publisher */
  createBy: string
  workTitle: string
  workDetails: string
  /** stored paths joined by "," */
  workplacePhoto: string
  chineseAddress: string
  mapLatitude: number | ''
  mapLongitude: number | ''
  contactName: string
  contactPhone: string
  peopleNumber: string
  /** days or mu; each worker does as much */
  workloadMu: Amount
  /** yuan per unit, and the lower end where the price is a range */
  workQuotation: Amount
  lowestPrice?: Amount
  /** nothing counts as mu */
  workloadUnit: WorkUnit | ''
  startTime: string
  endTime?: string
  settlementMethod: string
  provideTransportation: string
  /** 1 provided */
  provideMeals: number
  industryRequired: string
  industryProfession: string
  jobRequirement: string
  farmState: WorkState
  approvalComments?: string
  createTime: string
  releaseTime: string
}

/** A farm work as one person sees it. */
export interface SeenWork extends FarmWork {
  /** 1 theirs, 2 somebody else's */
  isPublisher: number
  /** 2 they have signed up, or are invited */
  isSignUp: number
  /** of their order on it; empty without one */
  workingCondition?: EnrolmentState | ''
}

/** Who has posted a farm work, and how many have signed up for it. */
export interface Publisher {
  PublisherInfo?: { avatar?: string; realName?: string; avgScore?: number }
  /** farm works that they have posted */
  TaskNumberAvgScore?: { taskNumber?: number }
  PeopleNumber?: { registeredPeople?: number }
}

/** A farm work in its publisher's own list. */
export type OwnWork = Pick<FarmWork,
  'workTitle' | 'createTime' | 'workQuotation' | 'workloadUnit' | 'workloadMu' | 'industryProfession' | 'provideTransportation' | 'settlementMethod' | 'workDetails' | 'farmState'>
  & { workId: string }

export enum WorkState {
  inReview = 0,
  published = 1,
  ended = 2,
  cancelled = 3,
  rejected = 4,
}

/** Whether publishers find a worker; the CV's `receiveOrderStatus`. */
export enum CvState {
  shown = 1,
  hidden = 2,
}

/** What a worker says of themselves so that publishers find them. */
export interface WorkerCv {
  id: string
  /** user id of the worker */
  createBy: string
  /** age in years */
  ageRange: string
  /** codes of `industryNames` and of `jobNames` */
  industry: string
  masterWorkType: string
  /** yuan a day */
  receiveOrderPrice: Amount
  receiveOrderRequirement: string
  receiveOrderStatus: CvState | ''
  receiveOrderRange: string
  peopleLongitude: number
  peopleLatitude: number
  /** province, city and district joined by "-" */
  workAddress: string
}

/** What a worker writes into their CV. */
export type CvForm = Omit<WorkerCv, 'id' | 'createBy' | 'receiveOrderRange'> & { id?: string }

type Codes = number | string | null | undefined

export const industries = ['种植业', '林业', '渔业', '畜牧业', '设施', '加工业']
export const jobs = ['杂工', '植保', '栽培', '种植', '造林', '园艺', '检疫', '采伐', '收割', '饲养', '加工', '土肥', '育苗', '绿化', '建筑']

/** Every code gives a name; one that the list lacks gives an empty text, so that places stay. */
const named = (names: string[]) => (codes: Codes) =>
  codes === undefined || codes === null || codes === '' ? [] : String(codes).split(',').map(code => names[Number(code) - 1] ?? '')

/** The code of a job type, which counts in four digits. */
export const jobCode = (name: string) => String(jobs.indexOf(name) + 1).padStart(4, '0')

export const industryNames = named(industries)
export const jobNames = named(jobs)

export const settlement = (code: Codes) => ({ [Settlement.daily]: '日结', [Settlement.whenDone]: '完工结' })[Number(code)] ?? ''
/** The publisher brings people to the field, or home, or both. */
export const transport = (code: Codes) => ['只接不送', '只送不接', '有接有送', '不接不送'][Number(code) - 1] ?? ''
export const requirementNames = named(['年龄不限', '男女不限'])
/** What a price is for. */
export const workUnit = (code: Codes) => (Number(code) === WorkUnit.day ? '天' : '亩')
/** How much each worker does, such as "3天"; of a shared field two decimals are enough to read. */
export const workload = ({ workloadMu, workloadUnit }: { workloadMu?: Amount; workloadUnit?: WorkUnit | '' }) =>
  withUnit(Number(workloadMu) ? Number(Number(workloadMu).toFixed(2)) : workloadMu, workUnit(workloadUnit))

/** What each of several workers does of a field, in mu: so exactly that together they are paid for all of it. */
export const shareOf = (mu?: Amount, people?: Amount) => Number((Number(mu) / (Number(people) || 1)).toFixed(6)) || 0

/** What the publisher owes each worker, in yuan. */
export const payOf = ({ workQuotation, workloadMu = 1 }: { workQuotation?: Amount; workloadMu?: Amount }) => multiply(workQuotation, workloadMu)

export const hasPlace = (work: { chineseAddress?: string | null }) => Boolean(work.chineseAddress) && work.chineseAddress !== 'null'

/** How a work stands that nobody can sign up for. */
export const workStateText: Record<number, string> = {
  [WorkState.inReview]: '待审核', [WorkState.ended]: '已结束', [WorkState.cancelled]: '已取消', [WorkState.rejected]: '已驳回',
}

/**
 * What the bar below a work offers to whoever looks at it, by how many have signed up.
 * `left` may be "取消发布" or "电话联系", `right` "立即报名", "查看邀请" or "查看已报名"; every other text only tells how it stands.
 */
export function workButtons(
  work: Pick<SeenWork, 'farmState' | 'isPublisher' | 'isSignUp' | 'workQuotation' | 'workingCondition'> & { workloadMu?: Amount }, registered: number,
) {
  const over = workStateText[work.farmState] ?? ''
  const isOpen = work.farmState === WorkState.published
  if (work.isPublisher === 1) {
    return { left: isOpen && !registered ? '取消发布' : '', right: isOpen || registered ? '查看已报名' : over }
  }
  if (!isOpen) return { left: '', right: over }
  // While nobody knows what it brings there is nothing to agree to but by phone
  const signUp = payOf(work) > 0 ? '立即报名' : ''
  const own = work.workingCondition === EnrolmentState.invited ? '查看邀请' : '已报名'
  return { left: '电话联系', right: work.isSignUp === 2 ? own : signUp }
}
