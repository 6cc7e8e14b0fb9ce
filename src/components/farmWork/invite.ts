/*
 * Sends an invitation as an enrolment in which the worker's `createBy` becomes `workerNumber` and
 * the stored user id becomes `createBy`. Fields in `more` are spread last and override the
 * defaults. The answer decides both toast and result, while a rejected request passes to the
 * caller.
 */
import { evaluationAdd } from '@/api/farmWork'
import { added, enrolmentRefusal, EnrolmentState, type NewEnrolment } from '@/domain/enrolment'
import type { WorkerItem } from '@/domain/feedItem'
import { showToast, storage } from '@/kit'

/** Invites a worker to a work of the person's own. False: the server says no, and the person has read why. */
export async function inviteTo(farmWorkNumber: string, worker: Pick<WorkerItem, 'createBy' | 'lookFarmPeopleId' | 'mapLatitude' | 'mapLongitude' | 'chineseAddress'>, invitation: string, more: Partial<NewEnrolment> = {}): Promise<boolean> {
  const answer = await evaluationAdd({
    farmWorkNumber,
    workerNumber: worker.createBy!,
    farmPeopleId: worker.lookFarmPeopleId,
    workingCondition: EnrolmentState.invited,
    workerLatitude: Number(worker.mapLatitude) || '',
    workerLongitude: Number(worker.mapLongitude) || '',
    chineseAddress: worker.chineseAddress ?? '',
    evaluationStateLive: 1,
    evaluationStatePeople: 1,
    createBy: storage.get('userid'),
    ...more,
  })
  const isInvited = answer === added
  // An answer without a refusal text is shown as it came, or as 邀请失败 if it is empty.
  if (isInvited) showToast(invitation, { icon: 'success' })
  else showToast(enrolmentRefusal(answer, '对方已有冲突的农活') || String(answer || '邀请失败'))
  return isInvited
}
