import { CommentedKind } from '../../src/domain/orderKind'
import type { OrderComment } from '../../src/domain/review'
import { on, refuse } from '../core/on'
import { reviewWork } from '../rules/enrolments'
import { reviewHire } from '../rules/hireOrders'
import { reviewSupplyOrder } from '../rules/supplyOrders'

on<OrderComment>('POST orderComment/add', ({ data, user, db }) => {
  const { orderId, describeScore: stars, images } = data
  const evaluationContent = String(data.commentContent ?? '').slice(0, 300) || refuse('请写下您的评价')
  const review = { stars, evaluationContent, images }
  switch (Number(data.orderType)) {
    case CommentedKind.supply: return reviewSupplyOrder(db, user, orderId, review)
    case CommentedKind.work: {
      const order = db.enrolments.find(one => one.id === orderId && one.workerNumber === user.id) ?? refuse('没有找到这个订单')
      return reviewWork(order, 'Live', stars, evaluationContent, images)
    }
    case CommentedKind.hire: return reviewHire(db, user, orderId, review)
    default: refuse('没有找到这个订单')
  }
})
