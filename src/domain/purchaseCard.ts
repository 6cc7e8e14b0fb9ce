/*
 * Decides which buttons a buyer sees on the card of a supply order, and whether the order waits
 * for the user. The buttons follow from the order's state and then, depending on that state, from
 * the after-sales case, the rating or the way of delivery. `isDue` takes another path: except for
 * unpaid orders it looks up the words that `purchaseText` returns, so the wording there is part of
 * the logic here.
 */
import { CaseState, steppedIn } from './afterSales'
import type { PurchaseItem } from './orderItem'
import { purchaseText } from './purchaseTexts'
import { RatingState } from './rating'
import { DeliveryType, SupplyOrderState } from './supplyOrder'

/** Taps on a supply order's card that the page has to handle. */
export enum PurchaseCardAction {
  pay = 1,
  receive = 3,
  cancel = 6,
  chat = 10,
  refund = 11,
  remove = 14,
  /** the time to pay has run out */
  timeOver = 15,
}

export type PurchaseButton =
  | '立即付款' | '确认收货' | '取消订单' | '联系商家' | '申请退款' | '删除' | '去使用' | '售后详情' | '钱款去向' | '评价' | '再来一单' | '物流详情'

const { unpaid, paid, shipped, received, refundAsked, cancelled, refunded, closed, pickedUp } = SupplyOrderState
const { asked, approved, rejected, sentBack, atPlatform, platformApproved, platformRejected, refundedAfterShipping } = CaseState

/**
 * Both lists must equal results of `purchaseText` character for character, including the
 * half-width comma in '已发货,售后中'. The compiler doesn't check this: after a change of wording there,
 * `isDue` would silently return false.
 */
const dueForBuyer = ['待使用', '待上传物流单号']
const dueForShop = ['待发货', '已发货,售后中', '待商家处理']
/** Whether the order waits for the user, who is its buyer or its shop. */
export const isDue = (order: Partial<PurchaseItem>, isBuyer: boolean) =>
  (order.agriculturalOrderStatus === unpaid ? isBuyer : (isBuyer ? dueForBuyer : dueForShop).includes(purchaseText(order)))

/** Buttons on the buyer's card, in the order shown. */
export function purchaseButtons(order: Partial<PurchaseItem>): PurchaseButton[] {
  const { afterSalesStatus, evaluationStatus } = order
  const isPickup = order.deliveryType === DeliveryType.pickup
  switch (order.agriculturalOrderStatus) {
    case unpaid: return ['联系商家', '取消订单', '立即付款']
    case paid: return isPickup ? ['联系商家', '申请退款', '去使用'] : ['联系商家', '申请退款']
    case shipped:
      // A null or missing status becomes 0, the branch for no after-sales case. Without this, such
      // an order would reach the default and have no buttons.
      switch (afterSalesStatus ?? 0) {
        case 0: return isPickup ? ['申请退款', '再来一单', '去使用'] : ['联系商家', '申请退款', '确认收货']
        case asked: case sentBack: case platformRejected: case refundedAfterShipping: return ['联系商家']
        case approved: case platformApproved: return order.platformIntervention === steppedIn ? ['联系商家'] : ['联系商家', '钱款去向']
        case rejected: case atPlatform: return ['联系商家', '售后详情']
        case CaseState.refunded: return ['联系商家', '钱款去向']
        default: return []
      }
    case received:
      // A given rating is tested before `afterId`, so a rated order keeps these four buttons even
      // if it has an after-sales case.
      if (evaluationStatus === RatingState.given) return ['物流详情', '申请退款', '联系商家', '再来一单']
      if (evaluationStatus !== RatingState.open) return []
      if (!order.afterId) return ['物流详情', '申请退款', '评价']
      return afterSalesStatus === rejected ? ['联系商家', '售后详情'] : ['联系商家']
    case refundAsked: return isPickup ? ['钱款去向'] : ['联系商家', '钱款去向']
    case cancelled: return ['联系商家', '再来一单', '删除']
    case refunded: return ['联系商家', '再来一单']
    case closed: return isPickup ? ['删除', '再来一单'] : ['联系商家', '删除']
    case pickedUp: return evaluationStatus === RatingState.open ? ['再来一单', '评价', '删除'] : ['再来一单', '删除']
    default: return []
  }
}
