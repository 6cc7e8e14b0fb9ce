import type { FarmWork } from '../../src/domain/farmWork'
import type { HireState } from '../../src/domain/hireOrder'
import { NoticeKind } from '../../src/domain/notice'
import type { SupplyOrderState } from '../../src/domain/supplyOrder'
import { send } from '../core/sockets'
import { newId, stamp, type Database } from '../core/database'
import type { StoredCase } from '../seed/afterSales'
import type { StoredHireOrder } from '../seed/hireOrders'
import { type StoredNotice, noticesOfCase, noticesOfOrder } from '../seed/notices'
import type { StoredSupplyOrder } from '../seed/supplyOrders'

/** Finds a user's list for one kind of notices, or creates it. */
function noticeListFor(db: Database, owner: string, kind: NoticeKind) {
  const known = db.noticeLists.find(one => one.owner === owner && one.kind === kind)
  if (known) return known
  const list: Database['noticeLists'][number] = { id: newId(), owner, kind, unread: 0 }
  db.noticeLists.push(list)
  return list
}

export const unreadNotices = (db: Database, userId?: string) =>
  db.noticeLists.filter(one => one.owner === userId).reduce((sum, one) => sum + one.unread, 0)

export function sendNotices(db: Database, notices: StoredNotice[]) {
  for (const notice of notices) {
    db.notices.unshift(notice)
    const list = noticeListFor(db, notice.owner, notice.kind)
    list.isHidden = false
    list.unread++
    for (const channel of ['chatWebSocket', 'websocket'] as const) send(channel, notice.owner, '通知')
  }
}

/** Notifies the other side of an order's new state. `by` is the id of the user who has changed it, which is only needed for states that both sides can set. */
export const notifyOfOrder = (db: Database, order: StoredSupplyOrder | StoredHireOrder, state: SupplyOrderState | HireState, by?: string) =>
  sendNotices(db, noticesOfOrder(order, state, stamp(), by))

/** Tells the publisher why a farm work was rejected. */
export const notifyOfRejection = (db: Database, { createBy, workTitle, approvalComments = '', workplacePhoto }: FarmWork) => sendNotices(db, [{
  kind: NoticeKind.order, owner: createBy, title: '农活需求未通过审核', dateTime: stamp(), picture: workplacePhoto.split(',')[0],
  content: [workTitle, approvalComments.trim() && `审核意见：${approvalComments.trim()}`].filter(Boolean).join('。'),
}])

/** Changes an after-sales case and notifies both sides, but not the user with the id `by`, who changed it. */
export function updateCase(db: Database, one: StoredCase, changes: Partial<StoredCase>, by?: string) {
  Object.assign(one, changes)
  sendNotices(db, noticesOfCase(db, one, stamp(), by))
}
