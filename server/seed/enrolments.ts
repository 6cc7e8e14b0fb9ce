import { type Enrolment, EnrolmentState } from '../../src/domain/enrolment'
import { payOf, WorkState, WorkUnit } from '../../src/domain/farmWork'
import type { Amount } from '../../src/domain/money'
import { RatingState } from '../../src/domain/rating'
import { daysAgo, seed } from '../core/database'
import { people } from './users'
import { type StoredWork, sharedWork } from './works'

export interface StoredEnrolment extends Enrolment {
  payAmount: Amount
  payTime?: string
  /** time of the worker's rating, and the paths of its pictures */
  evaluationTime?: string
  evaluationPictorialViewLive?: string
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    enrolments: StoredEnrolment[]
    /** ids of enrolments for which the bank isn't ready yet: the publisher has to confirm them twice */
    settling: Set<string>
  }
}

const { signedUp, invited, accepted, paid, working, finished, confirmed, cancelled, afterSales, closed } = EnrolmentState

/** The neighbour's finished work for the farmer, who has to confirm it twice. */
export const settlingOrder = '1860000000000000011'
seed('settling', () => new Set([settlingOrder]))

seed('enrolments', ({ works }) => {
  const { farmer, worker, neighbour } = people
  // First one enrolment in each state between the farmer and the worker, then others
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
  return rows.map(([workerNumber, workingCondition, workId], index): StoredEnrolment => {
    const createdAgo = 40 + index
    // A farm work of another publisher that was posted before the enrolment, and is over or begins within two weeks
    const isFitting = (one: StoredWork) => one.workloadUnit === WorkUnit.day && one.createBy !== farmer.id && !taken.has(one.startTime)
      && (workingCondition === confirmed ? one.farmState === WorkState.ended
        : one.farmState === WorkState.published && one.createTime < daysAgo(0, createdAgo) && one.startTime < daysAgo(-14))
    const work = works.find(one => (workId ? one.id === workId : isFitting(one)))!
    taken.add(work.startTime)
    // The last regular state before the enrolment was cancelled, disputed or closed
    const lastStep = { [cancelled]: signedUp, [afterSales]: working, [closed]: confirmed }[workingCondition as number] ?? workingCondition
    const days = { [confirmed]: 4, [cancelled]: 10, [afterSales]: 11, [closed]: 28 }[workingCondition as number] ?? 0
    const time = (reached: EnrolmentState, hours: number) => (lastStep >= reached ? daysAgo(days, hours) : undefined)
    return {
      id: `186000000000000${String(index + 1).padStart(4, '0')}`,
      farmWorkNumber: work.id,
      workerNumber,
      createBy: work.createBy,
      workingCondition,
      workerLatitude: work.mapLatitude,
      workerLongitude: work.mapLongitude,
      chineseAddress: work.chineseAddress,
      payAmount: payOf(work).toFixed(2),
      evaluationStateLive: RatingState.open,
      evaluationStatePeople: RatingState.open,
      createTime: daysAgo(days, createdAgo),
      acceptTime: time(accepted, 34),
      payTime: time(paid, 32),
      arriveTime: time(working, 28),
      completeTime: time(finished, 20),
      confirmTime: time(confirmed, 2),
    }
  }).sort((a, b) => b.createTime.localeCompare(a.createTime))
})
