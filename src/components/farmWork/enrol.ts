import { evaluationAdd } from '@/api/farmWork'
import { enrolmentRefusal, EnrolmentState, type NewEnrolment } from '@/domain/enrolment'
import type { WorkerItem, WorkItem } from '@/domain/feedItem'
import { RatingState } from '@/domain/review'
import { showToast } from '@/kit'
import { me } from '@/store/me'

type Place = 'mapLatitude' | 'mapLongitude' | 'chineseAddress'
type Parties = Pick<NewEnrolment, 'farmWorkNumber' | 'workerNumber' | 'createBy' | 'workingCondition'>

/** Makes an order, which lies where the work or the worker is. */
const enrol = (place: Pick<WorkItem, Place>, parties: Parties, more: Partial<NewEnrolment>) => evaluationAdd({
  workerLatitude: place.mapLatitude || '',
  workerLongitude: place.mapLongitude || '',
  chineseAddress: place.chineseAddress,
  evaluationStateLive: RatingState.open,
  evaluationStatePeople: RatingState.open,
  ...parties,
  ...more,
})

/** Signs the person up for a farm work. False: the server says no, and the person has read why. */
export async function signUpFor(farmWorkNumber: string | undefined, work: Pick<WorkItem, Place | 'createBy'>, more: Partial<NewEnrolment> = {}): Promise<boolean> {
  const parties = { farmWorkNumber, workerNumber: me.id, createBy: work.createBy, workingCondition: EnrolmentState.signedUp } as const
  const refusal = enrolmentRefusal(await enrol(work, parties, more))
  showToast(refusal || '报名成功')
  return !refusal
}

/** Invites a worker to a work of the person's own. Only the answer `added` means that it has come to that. */
export const inviteTo = (farmWorkNumber: string, worker: Pick<WorkerItem, Place | 'createBy' | 'lookFarmPeopleId'>, more: Partial<NewEnrolment> = {}) =>
  enrol(worker, { farmWorkNumber, workerNumber: worker.createBy, createBy: me.id, workingCondition: EnrolmentState.invited },
    { farmPeopleId: worker.lookFarmPeopleId, ...more })
