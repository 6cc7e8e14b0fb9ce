/*
 * Works out what the page of one supply order offers: the buyer's buttons, at most one button for
 * the seller, whether there is a parcel, and the query for its route. `buyerActions` chooses by
 * the order's state and hands shipped deliveries on to `shippedActions`, which goes by the
 * after-sales case and needs the viewer's id. The functions share no state and leave the order
 * unchanged.
 */
import { CaseState, steppedIn } from './afterSales'
import { leadingArea, type ParcelQuery } from './parcel'
import { maskPhone } from './phoneNumber'
import { RatingState } from './rating'
import { DeliveryType, type Receiver, type SupplyOrderInfo, SupplyOrderState } from './supplyOrder'

/* A supply order on its own page. Its card in a list has other buttons, see purchaseCard.ts. */

const { unpaid, paid, shipped, received, refundAsked, cancelled, closed, pickedUp } = SupplyOrderState

export const isPickup = (order: SupplyOrderInfo) => order.deliveryType === DeliveryType.pickup
const isRated = (order: SupplyOrderInfo) => order.evaluationStatus === RatingState.given

export type BuyerAction =
  | '联系商家' | '取消订单' | '去付款' | '申请售后' | '申请退款' | '确认收货' | '查看物流' | '去使用' | '立即评价' | '售后详情' | '钱款去向' | '再来一单' | '删除'

/** `viewer` is the id of the current user. */
function shippedActions(order: SupplyOrderInfo, viewer: string): BuyerAction[] {
  switch (order.afterSalesStatus) {
    case null:
    // The receipt can be confirmed only while there is no after-sales case, and not by the user in
    // `createBy`: if both ids are '4', the last button is left out.
    case undefined: return viewer === order.createBy ? ['申请退款', '联系商家'] : ['申请退款', '联系商家', '确认收货']
    case CaseState.asked:
    case CaseState.refundedAfterShipping: return ['联系商家']
    case CaseState.approved:
    case CaseState.platformApproved: return order.platformIntervention === steppedIn ? ['联系商家'] : ['联系商家', '钱款去向']
    case CaseState.rejected:
    case CaseState.atPlatform: return ['联系商家', '售后详情']
    case CaseState.sentBack: return ['联系商家', '申请售后', '立即评价']
    case CaseState.refunded: return ['联系商家', '钱款去向']
    case CaseState.platformRejected: return ['联系商家', '再来一单', '删除']
    default: return []
  }
}

/** The buyer's buttons, in the order shown. */
export function buyerActions(order: SupplyOrderInfo, viewer: string): BuyerAction[] {
  switch (order.agriculturalOrderStatus) {
    case unpaid: return ['联系商家', '取消订单', '去付款']
    case paid: return ['联系商家', '申请售后']
    // Pickup is decided first, so the after-sales status has no effect on the buttons of a shipped
    // pickup order.
    case shipped: return isPickup(order) ? ['再来一单', '申请退款', '去使用'] : shippedActions(order, viewer)
    case received:
      // The case goes before the rating, the reverse of `purchaseButtons`. A rated order with a
      // rejected case has two buttons here but four on its card.
      if (order.afterId) return order.afterSalesStatus === CaseState.rejected ? ['联系商家', '售后详情'] : ['联系商家']
      return isRated(order) ? ['查看物流', '再来一单', '申请退款', '联系商家'] : ['查看物流', '申请退款', '立即评价']
    // Deliveries pass the pickup check and share the buttons of `refundAsked`, so that case has to
    // follow directly. A closed delivery has '钱款去向' only if its case is `asked`.
    case closed:
      if (isPickup(order)) return ['再来一单', '删除']
    // falls through
    case refundAsked: return order.afterSalesStatus === CaseState.asked ? ['联系商家', '钱款去向', '删除'] : ['联系商家', '删除']
    case cancelled: return ['联系商家', '再来一单', '删除']
    case pickedUp:
      if (!isPickup(order)) return []
      return isRated(order) ? ['再来一单'] : ['再来一单', '立即评价']
    // Refunded and settled orders end here, too, and have no buttons.
    default: return []
  }
}

/** The seller's button, if there is one. */
export function shopAction(order: SupplyOrderInfo): '发货' | '修改包裹' | undefined {
  // The way of delivery isn't checked for paid orders, so one for pickup gets '发货', too. '修改包裹'
  // needs a shipped delivery, whatever its after-sales case.
  if (order.agriculturalOrderStatus === paid) return '发货'
  return order.agriculturalOrderStatus === shipped && !isPickup(order) ? '修改包裹' : undefined
}

/** Whether the page shows a parcel. Orders that were cancelled or refunded before they were shipped have none. */
export const hasParcel = ({ agriculturalOrderStatus: state, cancelAfterOrderStatus }: SupplyOrderInfo) =>
  state >= paid && state !== cancelled && cancelAfterOrderStatus !== paid

/** Query for the page with the parcel's route. */
export const parcelOf = (id: string, order: SupplyOrderInfo, receiver: Partial<Receiver> = {}): ParcelQuery => ({
  orderId: order.trackingNumber,
  comCode: order.logisticsCompany,
  area: receiver.area,
  detailedAddress: receiver.detailedAddress,
  contactInformation: receiver.contactInformation,
  id,
  toUser: order.createBy,
  busname: order.businessLicenseName,
  orderStatus: order.agriculturalOrderStatus,
  merAddress: leadingArea(order.merAddress),
  merLat: order.merLat,
  merLng: order.merLng,
  specificationImage: order.specificationImage,
})

/**
 * Goes by length alone, not by digits. The range of 11 to 13 admits mobile numbers as well as
 * landline numbers with area code and hyphen: '0530-1234567' has 12 characters and becomes
 * '053****4567'. Null, empty and other lengths give the fixed text.
 */
export const hiddenPhone = (phone?: string | null) =>
  (phone && phone.length >= 11 && phone.length <= 13 ? maskPhone(phone) : '无效的手机号码')
