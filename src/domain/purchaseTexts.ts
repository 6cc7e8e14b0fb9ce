import { CaseState, steppedIn } from './afterSales'
import type { PurchaseItem } from './orderItem'
import { RatingState } from './rating'
import { DeliveryType, type SupplyOrder, type SupplyOrderInfo, SupplyOrderState } from './supplyOrder'

/* The state of a supply order in words, which differ by the place where they stand. */

const { unpaid, paid, shipped, received, refundAsked, cancelled, refunded, settled, closed, pickedUp } = SupplyOrderState
const { asked, approved, rejected, sentBack, atPlatform, platformApproved, platformRejected, refundedAfterShipping } = CaseState

const pickupTexts: Record<number, string> = { [shipped]: '待使用', [cancelled]: '已取消', [closed]: '退款成功' }
/** State texts of a shipped order, by the state of its after-sales case. */
const textsOnTheWay: Record<number, string> = {
  [asked]: '已发货,售后中',
  [approved]: '待退款',
  [rejected]: '商家驳回退款',
  [sentBack]: '待商家处理',
  [CaseState.refunded]: '退款成功',
  [atPlatform]: '已发货，平台处理中',
  [platformApproved]: '平台通过,待退款',
  [platformRejected]: '已完结',
  [refundedAfterShipping]: '退款成功',
}
/** State texts of a received order, by the state of its after-sales case. */
const textsAfterReceipt: Record<number, string> = {
  [asked]: '待商家处理',
  [approved]: '待上传物流单号',
  [rejected]: '商家驳回退款',
  [sentBack]: '待商家处理',
  [platformRejected]: '已完结',
}

/** State of an order on the buyer's card. Empty for an unpaid order, whose card shows the time left to pay instead. */
export function purchaseText(order: Partial<PurchaseItem>): string {
  const { agriculturalOrderStatus: state = 0, evaluationStatus } = order
  if (order.deliveryType === DeliveryType.pickup) {
    if (state === pickedUp) return evaluationStatus === RatingState.open ? '待评价' : '已完成'
    return pickupTexts[state] ?? ''
  }
  const caseState = order.afterSalesStatus ?? 0
  switch (state) {
    case paid: return '待发货'
    case shipped:
      if (caseState === approved && order.platformIntervention === steppedIn) return '待上传物流单号'
      return textsOnTheWay[caseState] ?? '待收货'
    case received:
      if (order.afterId) return textsAfterReceipt[caseState] ?? ''
      return { [RatingState.open]: '待评价', [RatingState.given]: '已评价' }[evaluationStatus!] ?? '已完成'
    case refundAsked: return caseState === asked ? '待商家处理' : ''
    case cancelled: return '已取消'
    case refunded: return '退款成功'
    case closed: return order.trackingNumber ? '交易关闭' : '未发货，退款成功'
    default: return ''
  }
}

const receivedTexts: Record<number, string> = { ...textsAfterReceipt, [rejected]: '商家驳回退货' }
const refundAskedTexts: Record<number, string> = {
  [asked]: '已发货,售后中',
  [approved]: '待上传物流单号',
}

/** State of an order on its own page, for buyer and seller. Some states have no text. */
export function purchaseDetailText(order: SupplyOrderInfo): string {
  const caseState = order.afterSalesStatus ?? 0
  switch (order.agriculturalOrderStatus) {
    case unpaid: return '待付款'
    case paid: return '待发货'
    case shipped:
      if (caseState === approved && order.platformIntervention === steppedIn) return '待上传物流单号'
      return textsOnTheWay[caseState] ?? (order.deliveryType === DeliveryType.pickup ? '待到店使用' : '待收货')
    case received:
      if (order.afterId) return receivedTexts[caseState] ?? ''
      return { [RatingState.open]: '待评价', [RatingState.given]: '已评价' }[order.evaluationStatus] ?? '已完成'
    case refundAsked: return refundAskedTexts[caseState] ?? ''
    case cancelled: return '已取消'
    case refunded:
    case closed: return '退款成功'
    case pickedUp: return order.evaluationStatus === RatingState.open ? '待评价' : '已完成'
    default: return ''
  }
}

const briefTexts: Record<SupplyOrderState, string> = {
  [unpaid]: '未付款',
  [paid]: '待发货',
  [shipped]: '已发货',
  [received]: '已完成',
  [refundAsked]: '退款/售后',
  [cancelled]: '已取消',
  [refunded]: '已退款',
  [settled]: '已完成',
  [closed]: '交易关闭',
  [pickedUp]: '已完成',
}
/** State of a supply order in the assistant and in chats. Where the way of delivery is known, orders for pickup are "待使用" instead of "待发货" or "已发货". */
export const supplyOrderText = ({ agriculturalOrderStatus: state, deliveryType }: Pick<SupplyOrder, 'agriculturalOrderStatus'> & Partial<Pick<SupplyOrder, 'deliveryType'>>) =>
  (deliveryType === DeliveryType.pickup && [paid, shipped].includes(state) ? '待使用' : briefTexts[state])
