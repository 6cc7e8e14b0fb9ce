import type { HireState } from '../../src/domain/hireOrder'
import type { SupplyOrderState } from '../../src/domain/supplyOrder'
import { send } from '../core/sockets'
import { after, newId, stamp, type Village } from '../core/village'
import type { KeptCase } from '../seed/afterSales'
import type { KeptHire } from '../seed/hireOrders'
import { type KeptNotice, newsOfCase, newsOfOrder, type NoticeKind, noticesOf, orderOfCase } from '../seed/notices'
import type { KeptPurchase } from '../seed/supplyOrders'

/** A person's list of one kind of notices; it begins with the first. */
export function noticeListFor(db: Village, owner: string, kind: NoticeKind) {
  const known = db.noticeLists.find(one => one.owner === owner && one.kind === kind)
  if (known) return known
  const list: Village['noticeLists'][number] = { id: newId(), owner, kind, unread: 0 }
  db.noticeLists.push(list)
  return list
}

function tell(db: Village, notices: KeptNotice[]) {
  for (const notice of notices) {
    db.notices.unshift(notice)
    const list = noticeListFor(db, notice.owner, notice.kind)
    list.isHidden = false
    list.unread++
    for (const channel of ['chatWebSocket', 'websocket'] as const) send(channel, notice.owner, '通知')
  }
}

/** Tells the other side what has become of an order; `by` is the user id of who has done it, where either side may. */
export const tellOfOrder = (db: Village, order: KeptPurchase | KeptHire, state: SupplyOrderState | HireState, by?: string) =>
  tell(db, noticesOf(order, newsOfOrder(order, state), stamp(), by))

/** Takes an after-sales case on, and tells the other side. */
export function moveCase(db: Village, one: KeptCase, changes: Partial<KeptCase>, by?: string) {
  Object.assign(one, changes)
  tell(db, noticesOf(orderOfCase(db, one), newsOfCase(one), stamp(), by))
}

/** Somebody looks into every report after a while, and says what has become of it. A visitor hears nothing. */
export function handleReport(kind: NoticeKind, report: { id: string; createBy: string }, orderType: number, about: string) {
  after(10_000, db => {
    if (!db.users.some(one => one.id === report.createBy)) return
    const content = { 举报内容: about, 处理结果: '已处理', 致谢: '感谢您的监督' }
    tell(db, [{ kind, owner: report.createBy, title: '举报处理结果', content: JSON.stringify(content), dateTime: stamp(), orderType, dataId: report.id }])
  })
}
