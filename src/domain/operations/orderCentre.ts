/*
 * Types the paged order list, the order counts and the removal of an order.
 */
import type { OrderCounts, OrderItem } from '../orderItem'
import type { RemovedKind } from '../orderKind'

declare module '../operation' {
  // Removal needs a kind beside the id, and RemovedKind limits which kinds are accepted.
  interface Operations {
    'GET sys/orderForGoods/getOrderForGoods': { takes: { state: number; queryType: '' } & PageAsked; answers: OrderItem[] }
    'DELETE sys/orderForGoods/remover': { takes: { id: string; type: RemovedKind } }
    'GET sys/orderForGoods/getOrderForGoodsNumber': { answers: OrderCounts }
  }
}
