import { getOrderForGoods } from '@/api/interaction'
import { orderAdd, orderEdit } from '@/api/order'
import { addUp } from '@/domain/money'
import type { OrderItem, PurchaseItem } from '@/domain/orderItem'
import { OrderItemKind } from '@/domain/orderKind'
import { notReceivedReasons } from '@/domain/refundReason'
import { type CreatedOrders, type SupplyOrderBody, SupplyOrderState } from '@/domain/supplyOrder'
import type { usePage } from '@/kit'
import { Refused } from '@/kit/outcome'
import { canCancel } from '@/payments/openPayments'
import { type IsNew, sendOnce } from '@/utils/sendOnce'

/** `state` of unpaid orders in the order centre. */
const unpaid = 1

const isOrderOf = (body: SupplyOrderBody) => (order: PurchaseItem) =>
  order.agriculturalMaterialId === body.agriculturalMaterialNumber && order.formName === body.formName && order.orderQuantity === body.orderQuantity

/** The new orders with just these lines, if there are any. */
function findCreated(items: OrderItem[], bodies: SupplyOrderBody[], isNew: IsNew) {
  const orders = items.filter(one => one.type === OrderItemKind.purchase).filter(one => one.createBy === bodies[0]!.createBy && isNew(one))
  const checkouts = [...new Set(orders.map(one => one.mainOrderId))].map(id => orders.filter(one => one.mainOrderId === id))
  return checkouts.find(those => those.length === bodies.length && bodies.every(body => those.some(isOrderOf(body))))
}

function inWords(orders: PurchaseItem[], { cargoReceiver, contactInformation, area, detailedAddress, orderNotes }: SupplyOrderBody) {
  const lines = orders.map(({ agriculturalMaterialName, formName, orderQuantity }) => `${agriculturalMaterialName} ${formName} x${orderQuantity}`)
  const sum = addUp(...orders.map(one => one.totalOrderPrice))
  return [...lines, `￥${sum}`, `${cargoReceiver} ${contactInformation}`, area + detailedAddress, orderNotes].filter(Boolean).join('\n')
}

type Page = ReturnType<typeof usePage>

/** ids of the cart's lines that were ordered, until they have left the cart. */
export const orderedLines = new Set<string>()

async function cancel({ MainOrderId, OrderId }: CreatedOrders, page: Page) {
  if (!await canCancel({ type: 'goods', id: MainOrderId, orderId: OrderId.join(',') }, page, () => {})) throw new Refused('Not unpaid')
  const reasonRefund = String(notReceivedReasons.indexOf('商品错选/多选') + 1)
  for (const id of OrderId) await orderEdit({ id, reasonRefund, agriculturalOrderStatus: SupplyOrderState.cancelled })
}

/**
 * Places the orders of a checkout. After a lost answer they may be among the user's unpaid ones already. Otherwise `ensureWanted` is called
 * before they are created, unless the user has just decided what to do with an earlier version.
 */
export function placeOrders(bodies: SupplyOrderBody[], cartIds: string[], page: Page, ensureWanted: () => Promise<void>) {
  let isDecided = false
  async function send() {
    if (!isDecided) await ensureWanted()
    cartIds.forEach(id => orderedLines.add(id))
    return orderAdd(bodies).catch(error => {
      cartIds.forEach(id => orderedLines.delete(id))
      throw error
    })
  }
  return sendOnce('supplies', bodies, send, async (sent, isNew) => {
    const found = findCreated(await getOrderForGoods({ state: unpaid, queryType: '', pageNo: 1, pageSize: 50 }), sent, isNew)
    if (!found) return
    isDecided = true
    const answer = { MainOrderId: found[0]!.mainOrderId, OrderId: found.map(one => one.orderId) }
    return { answer, terms: inWords(found, sent[0]!), withdraw: () => cancel(answer, page) }
  })
}
