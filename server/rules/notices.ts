import type { HireState } from '../../src/domain/hireOrder'
import type { SupplyOrderState } from '../../src/domain/supplyOrder'
import { send } from '../core/sockets'
import { stamp, type Village } from '../core/village'
import type { KeptCase } from '../seed/afterSales'
import type { KeptHire } from '../seed/hireOrders'
import { type KeptNotice, newsOfCase, newsOfOrder, noticeListFor, noticesOf, orderOfCase } from '../seed/notices'
import type { KeptPurchase } from '../seed/supplyOrders'

export function tell(db: Village, notices: KeptNotice[]) {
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
