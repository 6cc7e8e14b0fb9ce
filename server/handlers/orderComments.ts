import { CommentedKind } from '../../src/domain/orderKind'
import { type OrderComment, RatingState } from '../../src/domain/review'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { on, refuse } from '../core/on'
import { stamp, type Village } from '../core/village'
import { addReview } from '../rules/ratings'
import type { Said } from '../seed/reviews'
import type { KeptPurchase } from '../seed/supplyOrders'
import type { User } from '../seed/users'
import { reviewWork } from './enrolments'
import { reviewHire } from './hireOrders'

export const isReceived = ({ agriculturalOrderStatus }: KeptPurchase) =>
  [SupplyOrderState.received, SupplyOrderState.pickedUp].includes(agriculturalOrderStatus)

export function reviewPurchase(db: Village, user: User, id: unknown, said: Said) {
  const order = db.supplyOrders.find(one => one.id === id && one.createBy === user.id) ?? refuse('没有找到这个订单')
  if (!isReceived(order)) refuse('确认收货后才能评价')
  order.evaluationStatus = RatingState.given
  addReview(db, { ...said, orderId: order.id, itemId: order.amId, createBy: user.id, evaluationTime: stamp() })
}

// Whoever says it twice has said it once
on<OrderComment>('POST orderComment/add', ({ data, user, db }) => {
  const { orderId, describeScore: stars, images } = data
  const evaluationContent = String(data.commentContent ?? '').slice(0, 300) || refuse('请写下您的评价')
  const said = { stars, evaluationContent, images }
  switch (Number(data.orderType)) {
    case CommentedKind.supply: return reviewPurchase(db, user, orderId, said)
    case CommentedKind.work: {
      const order = db.enrolments.find(one => one.id === orderId && one.workerNumber === user.id) ?? refuse('没有找到这个订单')
      return reviewWork(order, 'Live', stars, evaluationContent, images)
    }
    case CommentedKind.hire: return reviewHire(db, user, orderId, said)
    default: refuse('没有找到这个订单')
  }
})
