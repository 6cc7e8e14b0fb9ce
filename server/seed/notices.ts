import type { NoticeListEntry, NotificationMessage } from '../../src/domain/notice'
import { HireState } from '../../src/domain/hireOrder'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { removedOnClosing } from '../core/closing'
import { newId, seed, type Village } from '../core/village'
import type { KeptHire } from './hireOrders'
import type { KeptPurchase } from './supplyOrders'
import { people } from './users'

/** Which list a notice stands in. */
export enum NoticeKind {
  order = 1,
  report = 3,
  answerReport = 4,
}

export interface KeptNotice extends NotificationMessage {
  kind: NoticeKind
  /** user id of whom it tells */
  owner: string
}

declare module '../core/village' {
  interface Village {
    /** the newest first */
    notices: KeptNotice[]
    /** a person's lists; one that was deleted comes back with the next notice */
    noticeLists: (Pick<NoticeListEntry, 'id' | 'unread'> & { kind: NoticeKind; owner: string; isHidden?: boolean })[]
  }
}

const { paid, shipped, received, refundAsked, refunded, cancelled, closed, pickedUp } = SupplyOrderState

/** What each new state tells, and whom: the buyer or the shop. */
const purchaseNews: Partial<Record<SupplyOrderState, ['buyer' | 'seller', title: string, content: string]>> = {
  [paid]: ['seller', '订单已付款', '买家已付款，请尽快发货。'],
  [shipped]: ['buyer', '订单已发货', '您的商品已发出，请注意查收。'],
  [received]: ['seller', '订单已完成', '买家已确认收货。'],
  [pickedUp]: ['seller', '订单已完成', '买家已到店取货。'],
  [refundAsked]: ['seller', '买家申请退款', '请尽快处理买家的退款申请。'],
  [refunded]: ['buyer', '退款成功', '钱款已原路退回。'],
  [closed]: ['buyer', '退款成功', '订单已关闭，钱款已原路退回。'],
  [cancelled]: ['seller', '订单已取消', '订单未付款，已经取消。'],
}
const hireNews: Partial<Record<HireState, ['buyer' | 'seller', title: string, content: string]>> = {
  [HireState.paid]: ['seller', '订单已付款', '对方已付款，请按约定时间到达地块。'],
  [HireState.arrived]: ['buyer', '农机已到达', '农机已到达地块，开始作业。'],
  [HireState.done]: ['buyer', '作业已完成', '请到地块查看，确认后完成订单。'],
  [HireState.confirmed]: ['seller', '订单已完成', '对方已确认作业完成。'],
  [HireState.cancelled]: ['seller', '订单已取消', '订单未付款，已经取消。'],
  [HireState.refundAsked]: ['seller', '对方申请退款', '请尽快处理退款申请。'],
  [HireState.closed]: ['buyer', '退款成功', '订单已关闭，钱款已原路退回。'],
}

export function purchaseNotice(order: KeptPurchase, state: SupplyOrderState, time: string): KeptNotice | undefined {
  const [side, title, words] = purchaseNews[state] ?? []
  return side && title ? {
    kind: NoticeKind.order, owner: side === 'buyer' ? order.createBy : order.product.createBy, title, content: `${order.agriculturalMaterialName}，共${order.totalOrderPrice}元。${words}`,
    picture: order.specificationImage, dateTime: time, orderType: 1, dataId: order.id, mainOrderId: order.mainOrderId,
  } : undefined
}

export function hireNotice(order: KeptHire, state: HireState, time: string): KeptNotice | undefined {
  const [side, title, words] = hireNews[state] ?? []
  return side && title ? {
    kind: NoticeKind.order, owner: side === 'buyer' ? order.createBy : order.sellerId, title, content: `${order.machine.machineryName}，共${order.totalOrderPrice}元。${words}`,
    picture: order.machine.hostPicture.split(',')[0], dateTime: time, orderType: 2, dataId: order.id, placeOrderId: order.createBy,
  } : undefined
}

// What the orders of the first day have told already
seed('notices', ({ supplyOrders, hireOrders }) => [
  ...supplyOrders.map(one => purchaseNotice(one, one.agriculturalOrderStatus, one.transactionTime ?? one.deliveryTime ?? one.timePayment ?? one.createTime)),
  ...hireOrders.map(one => hireNotice(one, one.orderStatus, one.finishTime ?? one.workTime ?? one.paymentTime ?? one.createTime)),
].filter(one => one !== undefined).sort((a, b) => b.dateTime.localeCompare(a.dateTime)))

seed('noticeLists', ({ notices }) => [...new Set(notices.map(one => one.owner))].map(owner => ({
  id: newId(), kind: NoticeKind.order, owner, unread: owner === people.farmer.id ? 1 : 0,
})))

removedOnClosing('noticeLists', 'owner')
removedOnClosing('notices', 'owner')

/** A person's list of one kind of notices; it begins with the first. */
export function noticeListFor(db: Village, owner: string, kind: NoticeKind) {
  const known = db.noticeLists.find(one => one.owner === owner && one.kind === kind)
  if (known) return known
  const list: Village['noticeLists'][number] = { id: newId(), owner, kind, unread: 0 }
  db.noticeLists.push(list)
  return list
}
