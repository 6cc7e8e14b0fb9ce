import { type Enrolment, EnrolmentState } from '../../src/domain/enrolment'
import { onOpen } from '../core/on'
import type { Village } from '../core/village'
import { wantedIds } from '../lists/filter'
import type { User } from '../seed/users'

/** The states in the words that a worker reads; the invitation's words make the app offer consent. */
const workerTexts: Record<EnrolmentState, string> = {
  [EnrolmentState.signedUp]: '等待对方同意',
  [EnrolmentState.invited]: '对方邀请，等您同意',
  [EnrolmentState.accepted]: '等待对方付款',
  [EnrolmentState.paid]: '是否到达',
  [EnrolmentState.working]: '正在工作中',
  [EnrolmentState.finished]: '等待对方确认',
  [EnrolmentState.confirmed]: '已完成',
  [EnrolmentState.cancelled]: '已取消',
  [EnrolmentState.afterSales]: '售后中',
  [EnrolmentState.closed]: '交易完成',
}

/** What a person has enrolled for, with the farm work. */
export const jobsOf = (db: Village, user?: User) =>
  db.enrolments.filter(one => one.workerNumber === user?.id).flatMap((enrolment: Enrolment) => {
    const work = db.works.find(one => one.id === enrolment.farmWorkNumber)
    return work ? [{ ...work, workingCondition: workerTexts[enrolment.workingCondition] }] : []
  })

// Whose jobs they are is known by the login, whatever number comes with the call
onOpen('GET nmhzfarmwork/zidiFarmWork/getFindAgriculturalWorkList', ({ data, user, db }) => {
  const wanted = wantedIds(data.ids)
  return jobsOf(db, user).filter(one => !wanted || wanted.includes(one.id))
})
