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

const cancelNews = (isPaid: boolean): News => ['buyer', '订单已取消', isPaid ? '钱款已原路退回。' : '订单没有付款。']
const pickupNews: News = ['buyer', '商品已备好', '请凭券码到店取货。']
const purchaseNews: Partial<Record<SupplyOrderState, News>> = {
  [SupplyOrderState.paid]: ['seller', '订单已付款', '买家已付款，请尽快发货。'],
  [SupplyOrderState.shipped]: ['buyer', '订单已发货', '您的商品已发出，请注意查收。'],
  [SupplyOrderState.received]: ['seller', '订单已完成', '买家已确认收货。'],
  [SupplyOrderState.pickedUp]: ['seller', '订单已完成', '买家已到店取货。'],
}
const hireNews: Partial<Record<HireState, News>> = {
  [HireState.paid]: ['seller', '订单已付款', '对方已付款，请按约定时间到达地块。'],
  [HireState.arrived]: ['buyer', '农机已到达', '农机已到达地块，开始作业。'],
  [HireState.done]: ['buyer', '作业已完成', '请到地块查看，确认后完成订单。'],
  [HireState.confirmed]: ['seller', '订单已完成', '对方已确认作业完成。'],
}

type Order = KeptPurchase | KeptHire
const isHire = (order: Order): order is KeptHire => 'machine' in order

function newsOfOrder(order: Order, state: SupplyOrderState | HireState) {
  if (isHire(order)) return state === HireState.cancelled ? cancelNews(Boolean(order.paymentTime)) : hireNews[state as HireState]
  if (state === SupplyOrderState.cancelled) return cancelNews(Boolean(order.timePayment))
  return order.deliveryType === DeliveryType.pickup && state === SupplyOrderState.shipped ? pickupNews : purchaseNews[state as SupplyOrderState]
}

/** What a notice shows of an order, and how it opens it. */
type Head = Pick<KeptNotice, 'picture' | 'dataId' | 'orderType' | 'placeOrderId' | 'mainOrderId'> & { name: string }

const headOf = (order: Order): Head => (isHire(order)
  ? { name: `${order.machine.machineryName}，共${hireSum(order)}元`, picture: order.machine.hostPicture.split(',')[0], dataId: order.id, orderType: OrderKind.hire, placeOrderId: order.createBy }
  : {
      name: `${order.agriculturalMaterialName}，共${order.totalOrderPrice}元`, picture: order.specificationImage, dataId: order.id, orderType: OrderKind.supply,
      mainOrderId: order.mainOrderId,
    })

const notice = (owner: string, { name, ...head }: Head, title: string, words: string, dateTime: string): KeptNotice =>
  ({ kind: NoticeKind.order, owner, title, content: `${name}。${words}`, dateTime, ...head })

/** One or no notice of an order; `by` is the user id of who has done it, where that may be either side. */
export function noticesOfOrder(order: Order, state: SupplyOrderState | HireState, dateTime: string, by?: string): KeptNotice[] {
  const news = newsOfOrder(order, state)
  if (!news) return []
  const [to, title, words] = news
  const [buyer, seller] = [order.createBy, isHire(order) ? order.sellerId : order.product.createBy]
  const [first, other] = to === 'buyer' ? [buyer, seller] : [seller, buyer]
  return [notice(first === by ? other : first, headOf(order), title, words, dateTime)]
}

type Words = [title: string, words: string]
/** What whoever has opened a case hears of it, and what the other side hears. */
type CaseNews = { own?: Words; other?: Words }

/** The pages of an order do not offer everything that a case asks for. */
const caseList = '“我的”里的“退款/售后”'
const withdrawn: CaseNews = { other: ['售后已取消', '对方已取消售后申请。'] }

function newsOfPurchaseCase({ afterSalesStatus, afterSalesType, refundStatus, refundAmount }: KeptCase): CaseNews | undefined {
  // The postage does not come back
  const sum = `${Number(refundAmount)}元`
  if (refundStatus === RefundState.refunded) return { own: ['订单已退款', `${sum}已原路退回。`], other: ['订单已退款', `${sum}已退给买家。`] }
  const isReturn = afterSalesType !== CaseType.refund
  const news: Partial<Record<CaseState, CaseNews>> = {
    [CaseState.asked]: { other: ['对方申请售后', '有了结果会再通知您。'] },
    [CaseState.approved]: isReturn
      ? { own: ['售后申请已通过', `请把商品寄回，并在${caseList}填写快递单号。`], other: ['售后申请已通过', '买家会把商品寄回，收到后退款。'] }
      : { own: ['售后申请已通过', '钱款将原路退回。'] },
    [CaseState.rejected]: { own: ['售后申请被驳回', `您可以联系商家，或在${caseList}申请平台介入。`], other: ['售后申请被驳回', '买家还可以申请平台介入。'] },
    [CaseState.sentBack]: { other: ['商品已寄回', '对方已寄回商品，请注意查收。'] },
    [CaseState.refundFailed]: { own: ['退款失败', '商家账户余额不足，您可以再次申请退款。'], other: ['退款失败', '您的账户余额不足，没有退成。'] },
    [CaseState.atPlatform]: { other: ['平台已介入', '对方申请平台介入，请等待处理结果。'] },
    [CaseState.platformApproved]: { own: ['平台已通过售后申请', '钱款将原路退回。'] },
    [CaseState.platformRejected]: { own: ['平台已驳回售后申请', '售后已结束。'], other: ['平台已驳回售后申请', '售后已结束，不用退款。'] },
    [CaseState.closed]: withdrawn,
  }
  return news[afterSalesStatus]
}

function newsOfWorkCase({ orderType, afterSalesStatus, refundStatus, refundAmount, claimsPay, objection }: KeptCase): CaseNews | undefined {
  const sum = `${Number(refundAmount)}元`
  // The page of a hire has no way to complain
  const appeal = orderType === OrderKind.work ? '如有异议，可以在订单里申请售后。' : ''
  if (refundStatus === RefundState.refunded) {
    return claimsPay
      ? { own: ['工钱已到账', `${sum}已到您的账户。`], other: ['工钱已付给对方', `售后申请已通过，${sum}已付给对方。${appeal}`] }
      : { own: ['订单已退款', `${sum}已原路退回。`], other: ['订单已退款', `售后申请已通过，${sum}已退给对方。${appeal}`] }
  }
  const news: Partial<Record<CaseState, CaseNews>> = {
    [CaseState.asked]: { other: ['对方申请售后', `对方要求${claimsPay ? '支付工钱' : '退款'}，有了结果会再通知您。`] },
    [CaseState.approved]: { own: ['售后申请已通过', claimsPay ? '工钱即将到账。' : '钱款将原路退回。'] },
    [CaseState.rejected]: { own: ['售后申请没有通过', `${objection}，订单照旧。`], other: ['对方的售后申请没有通过', `${objection}，订单照旧。`] },
    [CaseState.refundFailed]: { own: ['退款失败', '请与对方联系。'] },
    [CaseState.closed]: withdrawn,
  }
  return news[afterSalesStatus]
}

type Orders = Pick<Village, 'supplyOrders' | 'hireOrders' | 'enrolments' | 'works'>

/** The app has no way from a notice to a farm work. */
function headOfCase({ supplyOrders, hireOrders, enrolments, works }: Orders, { orderId }: KeptCase): Head {
  const order = [...supplyOrders, ...hireOrders].find(one => one.id === orderId)
  if (order) return headOf(order)
  const { farmWorkNumber, payAmount } = enrolments.find(one => one.id === orderId)!
  const { workTitle, workplacePhoto } = works.find(one => one.id === farmWorkNumber)!
  return { name: `${workTitle}，共${Number(payAmount)}元`, picture: workplacePhoto.split(',')[0] }
}

/** What the two sides hear of a case; `by` is the user id of who has moved it, and knows. */
export function noticesOfCase(orders: Orders, one: KeptCase, dateTime: string, by?: string): KeptNotice[] {
  const { own, other } = (one.orderType === OrderKind.supply ? newsOfPurchaseCase : newsOfWorkCase)(one) ?? {}
  return ([[one.createBy, own], [one.seller, other]] as const).flatMap(([owner, words]) =>
    (words && owner !== by ? [notice(owner, headOfCase(orders, one), ...words, dateTime)] : []))
}

// What the orders of the first day have told already
seed('notices', village => {
  const { supplyOrders, hireOrders, afterSales } = village
  return [
    ...supplyOrders.flatMap(one => noticesOfOrder(one, one.agriculturalOrderStatus, one.transactionTime ?? one.deliveryTime ?? one.timePayment ?? one.createTime)),
    ...hireOrders.flatMap(one => noticesOfOrder(one, one.orderStatus, one.finishTime ?? one.workTime ?? one.paymentTime ?? one.createTime)),
    ...afterSales.flatMap(one => noticesOfCase(village, one, one.applyTime)),
  ].sort((a, b) => b.dateTime.localeCompare(a.dateTime))
})

seed('noticeLists', ({ notices }) => [...new Set(notices.map(one => one.owner))].map(owner => ({
  id: newId(), kind: NoticeKind.order, owner, unread: owner === people.farmer.id ? 1 : 0,
})))

removedOnClosing('noticeLists', 'owner')
removedOnClosing('notices', 'owner')
