import { daysAgo, seed } from '../core/village'
import { people } from './users'

/** One worker on one farm work, paid by its publisher. */
export interface Enrolment {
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
  /** yuan */
  payAmount: string
  createTime: string
  acceptTime?: string
  arriveTime?: string
  completeTime?: string
  confirmTime?: string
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

declare module '../core/village' {
  interface Village {
    /** the newest first */
    enrolments: Enrolment[]
  }
}

const { invited, signedUp, working, confirmed, finished } = EnrolmentState

seed('enrolments', ({ works }) => {
  const rows: [worker: string, EnrolmentState, days: number][] = [
    [people.farmer.id, invited, 0],
    [people.farmer.id, signedUp, 1],
    [people.farmer.id, confirmed, 12],
    [people.worker.id, working, 1],
    [people.worker.id, finished, 2],
    [people.worker.id, invited, 0],
    [people.neighbour.id, signedUp, 1],
  ]
  const taken = new Set<string>()
  return rows.map(([workerNumber, workingCondition, days], index) => {
    const work = works.find(one => one.createBy !== workerNumber && one.workloadUnit === 1 && !taken.has(one.id))!
    taken.add(work.id)
    const created = daysAgo(days, index + 1)
    const started = workingCondition >= working
    return {
      id: `186000000000000${String(index + 1).padStart(4, '0')}`,
      farmWorkNumber: work.id,
      workerNumber,
      createBy: work.createBy,
      workingCondition,
      workerLatitude: work.mapLatitude,
      workerLongitude: work.mapLongitude,
      chineseAddress: work.chineseAddress,
      payAmount: work.workQuotation,
      createTime: created,
      acceptTime: started ? created : undefined,
      arriveTime: started ? created : undefined,
      completeTime: workingCondition >= finished ? daysAgo(days) : undefined,
      confirmTime: workingCondition === confirmed ? daysAgo(days) : undefined,
    }
  })
})
