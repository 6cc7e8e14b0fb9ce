import { ApprovalState } from '../../src/domain/circle'
import { WorkState } from '../../src/domain/farmWork'
import { MachineState } from '../../src/domain/machine'
import { SettleInState } from '../../src/domain/merchant'
import type { ToDoMessage } from '../../src/domain/statistics'
import { SupplyState } from '../../src/domain/supply'
import { paged } from '../core/on'
import type { Database } from '../core/database'
import { onOperator } from '../rules/operators'
import type { Submission } from '../seed/submissions'

/** Text for the state of a record in review. All states except `waiting` and `refused` mean accepted, unless the author has withdrawn the record. */
const stateText = <S>(state: S, waiting: S, refused: S, isTakenBack = false) =>
  (state === waiting ? '待审核' : state === refused ? '已拒绝' : isTakenBack ? '已撤回' : '已通过')

type Subject = { title: string; what: string; by: string; state: string }

const subjects: { [K in Submission['name']]?: (record: Database[K][number]) => Subject } = {
  postApprovals: one => ({ title: '农友圈审核', what: one.content, by: one.createBy, state: stateText(one.state, ApprovalState.waiting, ApprovalState.rejected) }),
  works: one => ({
    title: '农活需求审核', what: one.workTitle, by: one.createBy, state: stateText(one.farmState, WorkState.inReview, WorkState.rejected, !one.releaseTime),
  }),
  machines: one => ({
    title: '农机审核', what: one.machineryName, by: one.createBy, state: stateText(one.stateBefore ?? one.onState, MachineState.inReview, MachineState.rejected),
  }),
  supplies: one => ({
    title: '农资审核', what: one.agriculturalMaterialName, by: one.createBy, state: stateText(one.productStatus, SupplyState.inReview, SupplyState.rejected),
  }),
  settleIns: one => ({
    title: '商家入驻审核', what: one.subMerName, by: one.createBy,
    state: stateText(one.examineStatus, SettleInState.inReview, SettleInState.rejected, one.examineStatus === SettleInState.unconfirmed),
  }),
}

function messageOf(db: Database, { name, id, createTime }: Submission): ToDoMessage[] {
  const record = (db[name] as { id: string }[]).find(one => one.id === id)
  if (!record) return []
  const { title, what, by, state } = (subjects[name] as (one: typeof record) => Subject)(record)
  const author = db.users.find(one => one.id === by)?.realname ?? '已注销用户'
  return [{ type_dictText: '审核', state_dictText: state, title, content: `${author}：${what}`, createTime }]
}

onOperator('GET sys/sysToDoMessage/list', ({ data, db }) => paged(
  [...db.submissions.flatMap(one => messageOf(db, one)), ...db.operatorNotices].sort((a, b) => b.createTime.localeCompare(a.createTime)), data))
