import { CaseState, CaseType, RefundState } from '../../src/domain/afterSales'
import { HireState, hireSum } from '../../src/domain/hireOrder'
import { NoticeKind, type NoticeListEntry, type NotificationMessage } from '../../src/domain/notice'
import { OrderKind } from '../../src/domain/orderKind'
import { DeliveryType, SupplyOrderState } from '../../src/domain/supplyOrder'
import { removedOnClosing } from '../core/closing'
import { newId, seed, type Village } from '../core/village'
import type { KeptCase } from './afterSales'
import type { KeptHire } from './hireOrders'
import type { KeptPurchase } from './supplyOrders'
import { people } from './users'

export interface KeptNotice extends NotificationMessage {
  /** of the list in which it stands */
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

/** Whom it tells: of what they have done themselves the other side hears, in the same words. */
type News = [to: 'buyer' | 'seller', title: string, words: string]

const cancelNews: News = ['buyer', '订单已取消', '如已付款，钱款会原路退回。']
const pickupNews: News = ['buyer', '商品已备好', '请凭券码到店取货。']
const purchaseNews: Partial<Record<SupplyOrderState, News>> = {
  [SupplyOrderState.paid]: ['seller', '订单已付款', '买家已付款，请尽快发货。'],
  [SupplyOrderState.shipped]: ['buyer', '订单已发货', '您的商品已发出，请注意查收。'],
  [SupplyOrderState.received]: ['seller', '订单已完成', '买家已确认收货。'],
  [SupplyOrderState.pickedUp]: ['seller', '订单已完成', '买家已到店取货。'],
  [SupplyOrderState.cancelled]: cancelNews,
}
const hireNews: Partial<Record<HireState, News>> = {
  [HireState.paid]: ['seller', '订单已付款', '对方已付款，请按约定时间到达地块。'],
  [HireState.arrived]: ['buyer', '农机已到达', '农机已到达地块，开始作业。'],
  [HireState.done]: ['buyer', '作业已完成', '请到地块查看，确认后完成订单。'],
  [HireState.confirmed]: ['seller', '订单已完成', '对方已确认作业完成。'],
  [HireState.cancelled]: cancelNews,
}
const caseNews: Partial<Record<CaseState, News>> = {
  [CaseState.asked]: ['seller', '对方申请售后', '您可以先与对方联系。'],
  [CaseState.approved]: ['buyer', '售后申请已通过', '请把商品寄回，并填写快递单号。'],
  [CaseState.rejected]: ['buyer', '售后申请被驳回', '您可以联系对方，或申请平台介入。'],
  [CaseState.sentBack]: ['seller', '商品已寄回', '对方已寄回商品，请注意查收。'],
  [CaseState.refundFailed]: ['buyer', '退款失败', '请与对方联系。'],
  [CaseState.atPlatform]: ['seller', '平台已介入', '对方申请平台介入，请等待处理结果。'],
  [CaseState.platformApproved]: ['buyer', '平台已通过售后申请', '钱款将原路退回。'],
  [CaseState.platformRejected]: ['buyer', '平台已驳回售后申请', '售后已结束。'],
  [CaseState.closed]: ['seller', '售后已撤销', '对方已撤销售后申请。'],
}

type Order = KeptPurchase | KeptHire
const isHire = (order: Order): order is KeptHire => 'machine' in order

export function newsOfOrder(order: Order, state: SupplyOrderState | HireState) {
  if (isHire(order)) return hireNews[state as HireState]
  return order.deliveryType === DeliveryType.pickup && state === SupplyOrderState.shipped ? pickupNews : purchaseNews[state as SupplyOrderState]
}
/** Only goods have to go back before the money does. */
const refundNews: News = ['buyer', '售后申请已通过', '钱款将原路退回。']

export function newsOfCase({ afterSalesStatus, afterSalesType, refundStatus, refundAmount }: KeptCase): News | undefined {
  // The postage does not come back
  if (refundStatus === RefundState.refunded) return ['buyer', '订单已退款', `${refundAmount}元已原路退回。`]
  return afterSalesStatus === CaseState.approved && afterSalesType === CaseType.refund ? refundNews : caseNews[afterSalesStatus]
}

/** One or no notice of an order; `by` is the user id of who has done it, where that may be either side. */
export function noticesOf(order: Order | undefined, news: News | undefined, dateTime: string, by?: string): KeptNotice[] {
  if (!order || !news) return []
  const [to, title, words] = news
  const [buyer, seller] = [order.createBy, isHire(order) ? order.sellerId : order.product.createBy]
  const [first, other] = to === 'buyer' ? [buyer, seller] : [seller, buyer]
  const name = isHire(order) ? order.machine.machineryName : order.agriculturalMaterialName
  return [{
    kind: NoticeKind.order, owner: first === by ? other : first, title, content: `${name}，共${isHire(order) ? hireSum(order) : order.totalOrderPrice}元。${words}`, dateTime, dataId: order.id,
    ...isHire(order)
      ? { orderType: OrderKind.hire, picture: order.machine.hostPicture.split(',')[0], placeOrderId: buyer }
      : { orderType: OrderKind.supply, picture: order.specificationImage, mainOrderId: order.mainOrderId },
  }]
}

export const orderOfCase = (db: Pick<Village, 'supplyOrders' | 'hireOrders'>, { orderId }: KeptCase) =>
  [...db.supplyOrders, ...db.hireOrders].find(one => one.id === orderId)

// What the orders of the first day have told already
seed('notices', ({ supplyOrders, hireOrders, afterSales }) => [
  ...supplyOrders.flatMap(one => noticesOf(one, newsOfOrder(one, one.agriculturalOrderStatus), one.transactionTime ?? one.deliveryTime ?? one.timePayment ?? one.createTime)),
  ...hireOrders.flatMap(one => noticesOf(one, newsOfOrder(one, one.orderStatus), one.finishTime ?? one.workTime ?? one.paymentTime ?? one.createTime)),
  ...afterSales.flatMap(one => noticesOf(orderOfCase({ supplyOrders, hireOrders }, one), newsOfCase(one), one.applyTime)),
].sort((a, b) => b.dateTime.localeCompare(a.dateTime)))

seed('noticeLists', ({ notices }) => [...new Set(notices.map(one => one.owner))].map(owner => ({
  id: newId(), kind: NoticeKind.order, owner, unread: owner === people.farmer.id ? 1 : 0,
})))

removedOnClosing('noticeLists', 'owner')
removedOnClosing('notices', 'owner')
