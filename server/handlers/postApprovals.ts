import { type ApprovalRecord, ApprovalState } from '../../src/domain/circle'
import { paged, refuse } from '../core/on'
import type { Database } from '../core/database'
import { onOperator } from '../rules/operators'
import { decide, matchesFilter } from '../rules/postApprovals'
import type { StoredPostApproval } from '../seed/postApprovals'

const approvals = 'system/reviewRecordNongyouCircle'
const { waiting, passed, rejected } = ApprovalState

function toApprovalRecord(db: Database, approval: StoredPostApproval): ApprovalRecord {
  const author = db.users.find(one => one.id === approval.createBy)
  return { ...approval, realname: author?.realname ?? '', phone: author?.phone ?? '' }
}

const approvalOf = (db: Database, id: unknown) => db.postApprovals.find(one => one.id === id) ?? refuse('该审核记录已被删除')

onOperator(`GET ${approvals}/list`, ({ data, db }) => {
  const page = paged(db.postApprovals.filter(one => matchesFilter(db, one, data)), data)
  return { ...page, records: page.records.map(one => toApprovalRecord(db, one)) }
})

onOperator(`GET ${approvals}/queryById`, ({ data, db }) => toApprovalRecord(db, approvalOf(db, data.id)))

onOperator(`PUT ${approvals}/edit`, ({ data, user, db }) => {
  const approval = approvalOf(db, data.id)
  const { state } = data
  if (state !== passed && state !== rejected) return refuse('请选择是否通过审核')
  if (state === rejected && !data.approvalOpinion) return refuse('请输入审批意见')
  decide(db, approval, state, data.approvalOpinion ?? '', user.realname)
})

onOperator(`DELETE ${approvals}/delete`, ({ data, db }) => {
  const approval = db.postApprovals.find(one => one.id === data.id)
  if (approval?.state === waiting) refuse('还没有审核，不能删除')
  db.postApprovals = db.postApprovals.filter(one => one !== approval)
  return '删除成功'
})
