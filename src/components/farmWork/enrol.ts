import { evaluationAdd, queryWorkerNumber } from '@/api/farmWork'
import { addedAnswer, clashAnswer, enrolmentRefusal, EnrolmentState, type NewEnrolment } from '@/domain/enrolment'
import type { WorkerItem, WorkItem } from '@/domain/feedItem'
import { RatingState } from '@/domain/rating'
import { showToast } from '@/kit'
import { me } from '@/store/me'

type Place = 'mapLatitude' | 'mapLongitude' | 'chineseAddress'
type Parties = Pick<NewEnrolment, 'farmWorkNumber' | 'workerNumber' | 'createBy' | 'workingCondition'>

/** Creates an enrolment. `place` is the farm work for a sign-up, and the worker for an invitation. */
async function enrol(place: Pick<WorkItem, Place>, parties: Parties, more: Partial<NewEnrolment>) {
  const answer = await evaluationAdd({
    workerLatitude: place.mapLatitude || '',
    workerLongitude: place.mapLongitude || '',
    chineseAddress: place.chineseAddress,
    evaluationStateLive: RatingState.open,
    evaluationStatePeople: RatingState.open,
    ...parties,
    ...more,
  })
  if (Number(answer) !== clashAnswer) return answer
  // If the answer to an earlier try got lost, the clash is with the very enrolment that this try wanted to create
  const { farmWorkNumber = '', workerNumber = '', workingCondition } = parties
  const orders = await queryWorkerNumber({ farmWorkNumber, workerNumber })
  return orders.some(one => one.workingCondition === workingCondition) ? addedAnswer : answer
}

/** Signs the user up for a farm work. Returns false if the server refuses; a toast has then shown the reason. */
export async function signUpFor(farmWorkNumber: string | undefined, work: Pick<WorkItem, Place | 'createBy'>, more: Partial<NewEnrolment> = {}): Promise<boolean> {
  const parties = { farmWorkNumber, workerNumber: me.id, createBy: work.createBy, workingCondition: EnrolmentState.signedUp } as const
  const refusal = enrolmentRefusal(await enrol(work, parties, more))
  showToast(refusal || '报名成功', { duration: 2000 })
  return !refusal
}

/** Invites a worker to one of the user's own farm works. The invitation exists only if the result is `added`; other results name the reason. */
export const inviteTo = (farmWorkNumber: string, worker: Pick<WorkerItem, Place | 'createBy' | 'lookFarmPeopleId'>, more: Partial<NewEnrolment> = {}) =>
  enrol(worker, { farmWorkNumber, workerNumber: worker.createBy, createBy: me.id, workingCondition: EnrolmentState.invited },
    { farmPeopleId: worker.lookFarmPeopleId, ...more })
