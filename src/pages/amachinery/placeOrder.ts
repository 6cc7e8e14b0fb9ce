import { getOrderForGoods } from '@/api/interaction'
import { orderAdd } from '@/api/order'
import { OrderItemKind } from '@/domain/orderKind'
import type { OrderItem, PurchaseItem } from '@/domain/orderItem'
import type { CreatedOrders, SupplyOrderBody } from '@/domain/supplyOrder'
import { chinaTime } from '@/domain/time'
import { Failed } from '@/utils/outcome'

/** `state` of unpaid orders in the order centre. */
const unpaid = 1

const isOrderOf = (body: SupplyOrderBody) => (order: PurchaseItem) =>
  order.agriculturalMaterialId === body.agriculturalMaterialNumber && order.formName === body.formName && order.orderQuantity === body.orderQuantity

/** The unpaid orders with just these lines that were created since this time, if there are any. */
function findCreated(items: OrderItem[], bodies: SupplyOrderBody[], since: string): CreatedOrders | undefined {
  const orders = items.filter(one => one.type === OrderItemKind.purchase).filter(one => one.createBy === bodies[0]!.createBy && one.createTime >= since)
  const purchases = [...new Set(orders.map(one => one.mainOrderId))].map(id => orders.filter(one => one.mainOrderId === id))
  const created = purchases.find(those => those.length === bodies.length && bodies.every(body => those.some(isOrderOf(body))))
  return created && { MainOrderId: created[0]!.mainOrderId, OrderId: created.map(one => one.orderId) }
}

/**
 * Returns the function with which a checkout places its orders. If their answer gets lost, the server may have created them all the same.
 * So before the same orders are sent again, they are looked for among the user's unpaid ones.
 */
export function useOrderPlacing() {
  let unanswered: { sent: string; since: string } | undefined

  return async function placeOrders(bodies: SupplyOrderBody[]): Promise<CreatedOrders> {
    const sent = JSON.stringify(bodies)
    if (unanswered?.sent === sent) {
      const created = findCreated(await getOrderForGoods({ state: unpaid, queryType: '', pageNo: 1, pageSize: 50 }), bodies, unanswered.since)
      if (created) return created
    }
    // The phone's clock may be a little ahead of the server's
    const since = chinaTime().subtract(1, 'minute').format('YYYY-MM-DD HH:mm:ss')
    try {
      return await orderAdd(bodies)
    } catch (error) {
      if (error instanceof Failed && unanswered?.sent !== sent) unanswered = { sent, since }
      throw error
    }
  }
}
