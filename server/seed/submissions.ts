import { WorkState } from '../../src/domain/farmWork'
import { MachineState } from '../../src/domain/machine'
import type { ToDoMessage } from '../../src/domain/statistics'
import { SupplyState } from '../../src/domain/supply'
import { daysAgo, type Lists, seed } from '../core/database'

/** A record that a user has submitted for approval. The decision is stored in the record itself. */
export interface Submission {
  name: Lists<'id'>
  id: string
  createTime: string
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    submissions: Submission[]
    /** other messages for operators */
    operatorNotices: ToDoMessage[]
  }
}

seed('submissions', ({ postApprovals, works, machines, supplies, settleIns }) => {
  const from = (name: Submission['name'], records: { id: string; createTime: string }[]) => records.slice(0, 10).map(({ id, createTime }) => ({ name, id, createTime }))
  return [
    ...from('postApprovals', postApprovals),
    ...from('works', works.filter(one => [WorkState.inReview, WorkState.rejected].includes(one.farmState))),
    ...from('machines', machines.filter(one => [MachineState.inReview, MachineState.rejected].includes(one.onState))),
    ...from('supplies', supplies.filter(one => [SupplyState.inReview, SupplyState.rejected].includes(one.productStatus))),
    ...from('settleIns', settleIns.slice(0, 3).map(({ id }, index) => ({ id, createTime: daysAgo(12 + 9 * index, 5) }))),
  ].sort((a, b) => b.createTime.localeCompare(a.createTime))
})

const notices: [days: number, type: string, state: string, title: string, content: string][] = [
  [0.1, '提醒', '紧急', '3号机井水泵停转', '控制箱报过流，已通知管井人。井房周围的地今晚浇不了水，请留意咨询。'],
  [1, '通知', '已发布', '年货节明天开始', '首页会多出“年货节”入口，订单会比平时多，客服已加派人手。'],
  [3, '提醒', '待处理', '客服消息较多', '昨天晚上有多位用户等待人工回复超过十分钟。'],
  [6, '公告', '已发布', '新版本1.5.3上线', '修复了一些问题。旧版本的用户打开应用时会收到更新提示。'],
  [10, '通知', '已发布', '农忙期间审核安排', '早上六点到晚上九点都有人值班，农活需求请在两小时内审核完。'],
  [16, '公告', '紧急', '警惕假冒客服', '有人冒充青垄禾客服索要验证码。遇到用户反映，请提醒他们不要把验证码告诉任何人。'],
]

seed('operatorNotices', () => notices.map(([days, type, state, title, content]) => ({
  type_dictText: type, state_dictText: state, title, content, createTime: daysAgo(0, Math.round(days * 24)),
})))
