import { evaluationAdd } from '@/api/farmWork'
import { EnrolmentState, type NewEnrolment } from '@/domain/enrolment'
import type { WorkerItem } from '@/domain/feedItem'
import { storage } from '@/kit'

type Invited = Pick<WorkerItem, 'createBy' | 'lookFarmPeopleId' | 'mapLatitude' | 'mapLongitude' | 'chineseAddress'>

/** Invites a worker to a work of the person's own. Only the answer `added` means that it has come to that. */
export const inviteTo = (farmWorkNumber: string, worker: Invited, more: Partial<NewEnrolment> = {}) => evaluationAdd({
  farmWorkNumber,
  workerNumber: worker.createBy,
  farmPeopleId: worker.lookFarmPeopleId,
  workingCondition: EnrolmentState.invited,
  workerLatitude: worker.mapLatitude || '',
  workerLongitude: worker.mapLongitude || '',
  chineseAddress: worker.chineseAddress,
  evaluationStateLive: 1,
  evaluationStatePeople: 1,
  createBy: storage.get('userid'),
  ...more,
})
