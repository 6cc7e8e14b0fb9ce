import { type Enrolment, EnrolmentState } from '../../src/domain/enrolment'
import { blocksClosing, onClosing } from '../core/closing'
import { daysAgo, seed } from '../core/village'
import { people, type User } from './users'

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
      evaluationStateLive: 1,
      evaluationStatePeople: 1,
      confirmTime: workingCondition === confirmed ? daysAgo(days) : undefined,
    }
  })
})

const own = (user: User, { createBy, workerNumber }: Enrolment) => [createBy, workerNumber].includes(user.id)

blocksClosing(({ user, db }) => db.enrolments.some(one =>
  own(user, one) && [EnrolmentState.paid, working, finished, EnrolmentState.afterSales].includes(one.workingCondition)))

// What was not paid for yet comes to nothing
onClosing(({ user, db }) => {
  for (const one of db.enrolments) if (own(user, one) && one.workingCondition < EnrolmentState.paid) one.workingCondition = EnrolmentState.cancelled
})
