import { type Enrolment, EnrolmentState } from '../../src/domain/enrolment'
import { daysAgo, seed } from '../core/village'
import { people } from './users'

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
