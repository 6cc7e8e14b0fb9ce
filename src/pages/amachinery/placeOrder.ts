import { getOrderForGoods } from '@/api/interaction'
import { orderAdd } from '@/api/order'
import { OrderItemKind } from '@/domain/orderKind'
import type { OrderItem, PurchaseItem } from '@/domain/orderItem'
import type { CreatedOrders, SupplyOrderBody } from '@/domain/supplyOrder'
import { type IsNew, sendOnce } from '@/utils/sendOnce'

/** `state` of unpaid orders in the order centre. */
const unpaid = 1

const isOrderOf = (body: SupplyOrderBody) => (order: PurchaseItem) =>
  order.agriculturalMaterialId === body.agriculturalMaterialNumber && order.formName === body.formName && order.orderQuantity === body.orderQuantity

/** The new orders with just these lines, if there are any. */
function findCreated(items: OrderItem[], bodies: SupplyOrderBody[], isNew: IsNew): CreatedOrders | undefined {
  const orders = items.filter(one => one.type === OrderItemKind.purchase).filter(one => one.createBy === bodies[0]!.createBy && isNew(one))
  const checkouts = [...new Set(orders.map(one => one.mainOrderId))].map(id => orders.filter(one => one.mainOrderId === id))
  const created = checkouts.find(those => those.length === bodies.length && bodies.every(body => those.some(isOrderOf(body))))
  return created && { MainOrderId: created[0]!.mainOrderId, OrderId: created.map(one => one.orderId) }
}

/** Places the orders of a checkout. After a lost answer they may be among the user's unpaid ones already. */
export const placeOrders = (bodies: SupplyOrderBody[]) => sendOnce(`supplies ${JSON.stringify(bodies)}`, () => orderAdd(bodies), async isNew =>
  findCreated(await getOrderForGoods({ state: unpaid, queryType: '', pageNo: 1, pageSize: 50 }), bodies, isNew))
