import { HireState } from './hireOrder'
import { DeliveryType, type SupplyOrder, SupplyOrderState } from './supplyOrder'

const supplyStates: Record<SupplyOrderState, string> = {
  [SupplyOrderState.unpaid]: '未付款',
  [SupplyOrderState.paid]: '待发货',
  [SupplyOrderState.shipped]: '已发货',
  [SupplyOrderState.received]: '已完成',
  [SupplyOrderState.refundAsked]: '退款/售后',
  [SupplyOrderState.cancelled]: '已取消',
  [SupplyOrderState.refunded]: '已退款',
  [SupplyOrderState.settled]: '已完成',
  [SupplyOrderState.closed]: '交易关闭',
  [SupplyOrderState.pickedUp]: '已完成',
}
/** State of a supply order in the assistant and in chats. Where the way of delivery is known, orders for pickup are "待使用" instead of "待发货" or "已发货". */
export const supplyOrderText = ({ agriculturalOrderStatus: state, deliveryType }: Pick<SupplyOrder, 'agriculturalOrderStatus'> & Partial<Pick<SupplyOrder, 'deliveryType'>>) =>
  (deliveryType === DeliveryType.pickup && [SupplyOrderState.paid, SupplyOrderState.shipped].includes(state) ? '待使用' : supplyStates[state])

const hireStates: Record<HireState, string> = {
  [HireState.unpaid]: '未付款',
  [HireState.paid]: '待到达',
  [HireState.arrived]: '工作中',
  [HireState.done]: '待确认',
  [HireState.confirmed]: '已完成',
  [HireState.cancelled]: '已取消',
  [HireState.refundAsked]: '退款/售后',
  [HireState.afterSales]: '售后中',
  [HireState.closed]: '交易关闭',
}
export const hireOrderText = (state: HireState) => hireStates[state]
