import { type Enrolment, EnrolmentState } from '../../src/domain/enrolment'
import { WorkUnit } from '../../src/domain/farmWork'
import { multiply } from '../../src/domain/money'
import { RatingState } from '../../src/domain/review'
import { daysAgo, seed } from '../core/village'
import { people } from './users'
import { sharedWork } from './works'

export interface KeptEnrolment extends Enrolment {
  payTime?: string
  /** when the worker had their say, and the stored paths of the pictures with it */
  evaluationTime?: string
  evaluationPictorialViewLive?: string
}

declare module '../core/village' {
  interface Village {
    /** the newest first */
    enrolments: KeptEnrolment[]
    /** ids of orders whose payment the bank is not ready for: the next confirmation has to be repeated */
    settling: Set<string>
  }
}

const { signedUp, invited, accepted, paid, working, finished, confirmed, cancelled, afterSales, closed } = EnrolmentState

/** The neighbour has finished here, and the bank makes the farmer ask twice. */
export const settlingOrder = '1860000000000000011'
seed('settling', () => new Set([settlingOrder]))

seed('enrolments', ({ works }) => {
  const { farmer, worker, neighbour } = people
  // Between the farmer and the worker one in each state, then those of the neighbours
  const shared = [signedUp, invited, accepted, paid, working, finished, confirmed, cancelled, afterSales, closed]
  const rows: [worker: string, EnrolmentState, workId?: string][] = [
    ...shared.map((state): [string, EnrolmentState, string] => [worker.id, state, sharedWork(state)]),
    [neighbour.id, finished, sharedWork(finished)],
    [neighbour.id, signedUp, sharedWork(signedUp)],
    [farmer.id, invited],
    [farmer.id, signedUp],
    [farmer.id, confirmed],
  ]
  const taken = new Set<string>()
  return rows.map(([workerNumber, workingCondition, workId], index): KeptEnrolment => {
    const isFree = (id: string, publisher: string) => publisher !== workerNumber && publisher !== farmer.id && !taken.has(id)
    const work = works.find(one => (workId ? one.id === workId : one.workloadUnit === WorkUnit.day && isFree(one.id, one.createBy)))!
    taken.add(work.id)
    // How far the order had come when it left its way
    const way = { [cancelled]: signedUp, [afterSales]: working, [closed]: confirmed }[workingCondition as number] ?? workingCondition
    const days = { [confirmed]: 4, [cancelled]: 10, [afterSales]: 11, [closed]: 28 }[workingCondition as number] ?? 0
    const time = (reached: EnrolmentState, hours: number) => (way >= reached ? daysAgo(days, hours) : undefined)
    return {
      id: `186000000000000${String(index + 1).padStart(4, '0')}`,
      farmWorkNumber: work.id,
      workerNumber,
      createBy: work.createBy,
      workingCondition,
      workerLatitude: work.mapLatitude,
      workerLongitude: work.mapLongitude,
      chineseAddress: work.chineseAddress,
      // The pay page takes the price, whatever there is to do
      payAmount: (way >= paid ? Number(work.workQuotation) : multiply(work.workloadMu, work.workQuotation)).toFixed(2),
      evaluationStateLive: RatingState.open,
      evaluationStatePeople: RatingState.open,
      createTime: daysAgo(days, 40 + index),
      acceptTime: time(accepted, 34),
      payTime: time(paid, 32),
      arriveTime: time(working, 28),
      completeTime: time(finished, 20),
      confirmTime: time(confirmed, 2),
    }
  }).sort((a, b) => b.createTime.localeCompare(a.createTime))
})
