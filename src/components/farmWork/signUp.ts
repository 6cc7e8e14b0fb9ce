import { evaluationAdd } from '@/api/farmWork'
import { enrolmentRefusal, EnrolmentState, type NewEnrolment } from '@/domain/enrolment'
import type { WorkItem } from '@/domain/feedItem'
import { showToast, storage } from '@/kit'

type Place = Pick<WorkItem, 'createBy' | 'mapLatitude' | 'mapLongitude' | 'chineseAddress'>

/** Signs the person up for a farm work. False: the server says no, and the person has read why. */
export async function signUpFor(farmWorkNumber: string | undefined, work: Place, more: Partial<NewEnrolment> = {}): Promise<boolean> {
  const refusal = enrolmentRefusal(await evaluationAdd({
    farmWorkNumber,
    workerNumber: storage.get('userid'),
    workerLatitude: work.mapLatitude || '',
    workerLongitude: work.mapLongitude || '',
    chineseAddress: work.chineseAddress,
    workingCondition: EnrolmentState.signedUp,
    evaluationStateLive: 1,
    evaluationStatePeople: 1,
    createBy: work.createBy,
    ...more,
  }))
  if (refusal) showToast(refusal)
  else showToast('报名成功')
  return !refusal
}
