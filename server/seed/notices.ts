import { CaseState, CaseType, RefundState } from '../../src/domain/afterSales'
import { agreedTime, HireState, hireSum } from '../../src/domain/hireOrder'
import { NoticeKind, type NoticeListEntry, type NotificationMessage } from '../../src/domain/notice'
import { OrderKind } from '../../src/domain/orderKind'
import { DeliveryType, SupplyOrderState } from '../../src/domain/supplyOrder'
import { deletedWithAccount } from '../core/closing'
import { newId, seed, type Database } from '../core/database'
import type { StoredCase } from './afterSales'
import type { StoredHireOrder } from './hireOrders'
import type { StoredSupplyOrder } from './supplyOrders'
import { people } from './users'

export interface StoredNotice extends NotificationMessage {
  kind: NoticeKind
  /** user id of the recipient */
  owner: string
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    notices: StoredNotice[]
    /** one for each user and kind; a deleted list is hidden until the next notice */
    noticeLists: (Pick<NoticeListEntry, 'id' | 'unread'> & { kind: NoticeKind; owner: string; isHidden?: boolean })[]
  }
}

type OrderMessage = [to: 'buyer' | 'seller', title: string, text: string]

const cancelMessage = (isPaid: boolean): OrderMessage => ['buyer', '订单已取消', isPaid ? '钱款已原路退回。' : '订单没有付款。']
const pickupMessage: OrderMessage = ['buyer', '商品已备好', '请凭券码到店取货。']
const supplyOrderMessages: Partial<Record<SupplyOrderState, OrderMessage>> = {
  [SupplyOrderState.paid]: ['seller', '订单已付款', '买家已付款，请尽快发货。'],
  [SupplyOrderState.shipped]: ['buyer', '订单已发货', '您的商品已发出，请注意查收。'],
  [SupplyOrderState.received]: ['seller', '订单已完成', '买家已确认收货。'],
  [SupplyOrderState.pickedUp]: ['seller', '订单已完成', '买家已到店取货。'],
}
const hireOrderMessages: Partial<Record<HireState, OrderMessage>> = {
  [HireState.arrived]: ['buyer', '农机已到达', '农机已到达地块，开始作业。'],
  [HireState.done]: ['buyer', '作业已完成', '请到地块查看，确认后完成订单。'],
  [HireState.confirmed]: ['seller', '订单已完成', '对方已确认作业完成。'],
}

/** Tells the owner of a hired machine when and where to come, and what to bring. */
function paidHireMessage(order: StoredHireOrder): OrderMessage {
  const goods = order.machineryCarryingAgriculturalOrders.map(one => `${one.tradeName}（${one.formName}）`).join('、')
  return ['seller', '订单已付款', `对方已付款。工作时间：${agreedTime(order)}。工作地址：${order.chineseAddress}。${goods && `请带上${goods}。`}`]
}

type Order = StoredSupplyOrder | StoredHireOrder
const isHire = (order: Order): order is StoredHireOrder => 'machine' in order

function messageOfOrder(order: Order, state: SupplyOrderState | HireState) {
  if (isHire(order)) {
    if (state === HireState.cancelled) return cancelMessage(Boolean(order.paymentTime))
    return state === HireState.paid ? paidHireMessage(order) : hireOrderMessages[state as HireState]
  }
  if (state === SupplyOrderState.cancelled) return cancelMessage(Boolean(order.timePayment))
  return order.deliveryType === DeliveryType.pickup && state === SupplyOrderState.shipped ? pickupMessage : supplyOrderMessages[state as SupplyOrderState]
}

/** What a notice shows of its order, and the ids with which the app opens the order's page. */
type Head = Pick<StoredNotice, 'picture' | 'dataId' | 'orderType' | 'placeOrderId' | 'mainOrderId'> & { name: string }

const headOf = (order: Order): Head => (isHire(order)
  ? {
      name: `${order.machine.machineryName}，共${hireSum(order)}元`, picture: order.machine.hostPicture.split(',')[0], dataId: order.id, orderType: OrderKind.hire,
      placeOrderId: order.createBy,
    }
  : {
      name: `${order.agriculturalMaterialName}，共${order.totalOrderPrice}元`, picture: order.specificationImage, dataId: order.id, orderType: OrderKind.supply,
      mainOrderId: order.mainOrderId,
    })

const notice = (owner: string, { name, ...head }: Head, title: string, text: string, dateTime: string): StoredNotice =>
  ({ kind: NoticeKind.order, owner, title, content: `${name}。${text}`, dateTime, ...head })

/** The notice about an order's new state, if there is one. It never goes to the user with the id `by`, who changed the state, but to the other side. */
export function noticesOfOrder(order: Order, state: SupplyOrderState | HireState, dateTime: string, by?: string): StoredNotice[] {
  const message = messageOfOrder(order, state)
  if (!message) return []
  const [to, title, text] = message
  const [buyer, seller] = [order.createBy, isHire(order) ? order.sellerId : order.product.createBy]
  const [recipient, other] = to === 'buyer' ? [buyer, seller] : [seller, buyer]
  return [notice(recipient === by ? other : recipient, headOf(order), title, text, dateTime)]
}

type Message = [title: string, text: string]
/** `own` goes to the user who opened the case, `other` to the other side. */
type CaseMessages = { own?: Message; other?: Message }

/** Only this page has the buttons for all steps of a case. An order's own page lacks some. */
const caseList = '“我的”里的“退款/售后”'
const withdrawn: CaseMessages = { other: ['售后已取消', '对方已取消售后申请。'] }

function messagesOfSupplyCase({ afterSalesStatus, afterSalesType, refundStatus, refundAmount, orderId }: StoredCase, { supplyOrders }: Orders): CaseMessages | undefined {
  const sum = `${Number(refundAmount)}元`
  if (refundStatus === RefundState.refunded) return { own: ['订单已退款', `${sum}已原路退回。`], other: ['订单已退款', `${sum}已退给买家。`] }
  const isReturn = afterSalesType !== CaseType.refund
  const shopAddress = supplyOrders.find(one => one.id === orderId)?.product.registeredAddress
  const messages: Partial<Record<CaseState, CaseMessages>> = {
    [CaseState.asked]: { other: ['对方申请售后', '有了结果会再通知您。'] },
    [CaseState.approved]: isReturn
      ? { own: ['售后申请已通过', `请把商品寄到${shopAddress}，并在${caseList}填写快递单号。`], other: ['售后申请已通过', '买家会把商品寄回，收到后退款。'] }
      : { own: ['售后申请已通过', '钱款将原路退回。'] },
    [CaseState.rejected]: { own: ['售后申请被驳回', `您可以联系商家，或在${caseList}申请平台介入。`], other: ['售后申请被驳回', '买家还可以申请平台介入。'] },
    [CaseState.sentBack]: { other: ['商品已寄回', '对方已寄回商品，请注意查收。'] },
    [CaseState.refundFailed]: { own: ['退款失败', '商家账户余额不足，您可以再次申请退款。'], other: ['退款失败', '您的账户余额不足，没有退成。'] },
    [CaseState.atPlatform]: { other: ['平台已介入', '对方申请平台介入，请等待处理结果。'] },
    [CaseState.platformApproved]: { own: ['平台已通过售后申请', '钱款将原路退回。'] },
    [CaseState.platformRejected]: { own: ['平台已驳回售后申请', '售后已结束。'], other: ['平台已驳回售后申请', '售后已结束，不用退款。'] },
    [CaseState.closed]: withdrawn,
  }
  return messages[afterSalesStatus]
}

function messagesOfWorkCase({ afterSalesStatus, refundStatus, refundAmount, claimsPay, objection }: StoredCase): CaseMessages | undefined {
  const sum = `${Number(refundAmount)}元`
  const appeal = '如有异议，请联系官方客服。'
  if (refundStatus === RefundState.refunded) {
    return claimsPay
      ? { own: ['工钱已到账', `${sum}已到您的账户。`], other: ['工钱已付给对方', `售后申请已通过，${sum}已付给对方。${appeal}`] }
      : { own: ['订单已退款', `${sum}已原路退回。`], other: ['订单已退款', `售后申请已通过，${sum}已退给对方。${appeal}`] }
  }
  const messages: Partial<Record<CaseState, CaseMessages>> = {
    [CaseState.asked]: { other: ['对方申请售后', `对方要求${claimsPay ? '支付工钱' : '退款'}，有了结果会再通知您。`] },
    [CaseState.approved]: { own: ['售后申请已通过', claimsPay ? '工钱即将到账。' : '钱款将原路退回。'] },
    [CaseState.rejected]: { own: ['售后申请没有通过', `${objection}，订单照旧。${appeal}`], other: ['对方的售后申请没有通过', `${objection}，订单照旧。`] },
    [CaseState.refundFailed]: { own: ['退款失败', '请与对方联系。'] },
    [CaseState.closed]: withdrawn,
  }
  return messages[afterSalesStatus]
}

type Orders = Pick<Database, 'supplyOrders' | 'hireOrders' | 'enrolments' | 'works'>

/** Notices about farm work carry no ids, because the app can't open a farm work from a notice. */
function headOfCase({ supplyOrders, hireOrders, enrolments, works }: Orders, { orderId }: StoredCase): Head {
  const order = [...supplyOrders, ...hireOrders].find(one => one.id === orderId)
  if (order) return headOf(order)
  const { farmWorkNumber, payAmount } = enrolments.find(one => one.id === orderId)!
  const { workTitle, workplacePhoto } = works.find(one => one.id === farmWorkNumber)!
  return { name: `${workTitle}，共${Number(payAmount)}元`, picture: workplacePhoto.split(',')[0] }
}

/** The notices to both sides of a case, but not to the user with the id `by`, who changed it. */
export function noticesOfCase(orders: Orders, one: StoredCase, dateTime: string, by?: string): StoredNotice[] {
  const { own, other } = (one.orderType === OrderKind.supply ? messagesOfSupplyCase : messagesOfWorkCase)(one, orders) ?? {}
  return ([[one.createBy, own], [one.seller, other]] as const).flatMap(([owner, message]) =>
    (message && owner !== by ? [notice(owner, headOfCase(orders, one), ...message, dateTime)] : []))
}

// The notices that belong to the demo orders and their cases
seed('notices', db => {
  const { supplyOrders, hireOrders, afterSales } = db
  return [
    ...supplyOrders.flatMap(one => noticesOfOrder(one, one.agriculturalOrderStatus, one.transactionTime ?? one.deliveryTime ?? one.timePayment ?? one.createTime)),
    ...hireOrders.flatMap(one => noticesOfOrder(one, one.orderStatus, one.finishTime ?? one.workTime ?? one.paymentTime ?? one.createTime)),
    ...afterSales.flatMap(one => noticesOfCase(db, one, one.applyTime)),
  ].sort((a, b) => b.dateTime.localeCompare(a.dateTime))
})

seed('noticeLists', ({ notices }) => [...new Set(notices.map(one => one.owner))].map(owner => ({
  id: newId(), kind: NoticeKind.order, owner, unread: owner === people.farmer.id ? 1 : 0,
})))

deletedWithAccount('noticeLists', 'owner')
deletedWithAccount('notices', 'owner')
