import type { FarmWork } from '../../src/domain/farmWork'
import type { HireState } from '../../src/domain/hireOrder'
import { NoticeKind } from '../../src/domain/notice'
import type { SupplyOrderState } from '../../src/domain/supplyOrder'
import { send } from '../core/sockets'
import { newId, stamp, type Village } from '../core/village'
import type { KeptCase } from '../seed/afterSales'
import type { KeptHire } from '../seed/hireOrders'
import { type KeptNotice, noticesOfCase, noticesOfOrder } from '../seed/notices'
import type { KeptPurchase } from '../seed/supplyOrders'

/** A person's list of one kind of notices; it begins with the first. */
export function noticeListFor(db: Village, owner: string, kind: NoticeKind) {
  const known = db.noticeLists.find(one => one.owner === owner && one.kind === kind)
  if (known) return known
  const list: Village['noticeLists'][number] = { id: newId(), owner, kind, unread: 0 }
  db.noticeLists.push(list)
  return list
}

export const unreadNotices = (db: Village, userId?: string) =>
  db.noticeLists.filter(one => one.owner === userId).reduce((sum, one) => sum + one.unread, 0)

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
  tell(db, noticesOfOrder(order, state, stamp(), by))

/** Tells whoever has posted a farm work why it does not appear. */
export const tellOfRejection = (db: Village, { createBy, workTitle, approvalComments = '', workplacePhoto }: FarmWork) => tell(db, [{
  kind: NoticeKind.order, owner: createBy, title: '农活需求未通过审核', dateTime: stamp(), picture: workplacePhoto.split(',')[0],
  content: [workTitle, approvalComments.trim() && `审核意见：${approvalComments.trim()}`].filter(Boolean).join('。'),
}])

/** Takes an after-sales case on, and tells both sides; `by` is the user id of who has done it. */
export function moveCase(db: Village, one: KeptCase, changes: Partial<KeptCase>, by?: string) {
  Object.assign(one, changes)
  tell(db, noticesOfCase(db, one, stamp(), by))
}
