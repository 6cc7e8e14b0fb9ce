/*
 * Turns a change in an order's state, or a report by a user, into a notice for one person. Every
 * path ends in `tell`, which stores the notice in front of the others, updates the list it belongs
 * to and then signals its owner. Order notices go out at once, while the answer to a report waits
 * in `after`.
 */
import type { HireState } from '../../src/domain/hireOrder'
import type { SupplyOrderState } from '../../src/domain/supplyOrder'
import { send } from '../core/sockets'
import { after, stamp, type Village } from '../core/village'
import type { KeptHire } from '../seed/hireOrders'
import { hireNotice, type KeptNotice, NoticeKind, noticeListFor, purchaseNotice } from '../seed/notices'
import type { KeptPurchase } from '../seed/supplyOrders'

function tell(db: Village, notice: KeptNotice) {
  db.notices.unshift(notice)
  const list = noticeListFor(db, notice.owner, notice.kind)
  // A new notice brings a hidden list back into view.
  list.isHidden = false
  list.unread++
  for (const channel of ['chatWebSocket', 'websocket'] as const) send(channel, notice.owner, '通知')
}

/** Tells the other side what has become of an order. */
export function tellOfPurchase(db: Village, order: KeptPurchase, state: SupplyOrderState) {
  const notice = purchaseNotice(order, state, stamp())
  // Without a notice for this state, neither the lists nor the sockets are touched.
  if (notice) tell(db, notice)
}
export function tellOfHire(db: Village, order: KeptHire, state: HireState) {
  const notice = hireNotice(order, state, stamp())
  if (notice) tell(db, notice)
}

/** Somebody looks into every report after a while, and says what has become of it. A visitor hears nothing. */
export function handleReport(kind: NoticeKind, report: { id: string; createBy: string }, orderType: number, about: string) {
  after(10_000, db => {
    // Looked up when the delay is over, in the data as it is then.
    if (!db.users.some(one => one.id === report.createBy)) return
    const content = { 举报内容: about, 处理结果: '已处理', 致谢: '感谢您的监督' }
    tell(db, { kind, owner: report.createBy, title: '举报处理结果', content: JSON.stringify(content), dateTime: stamp(), orderType, dataId: report.id })
  })
}
