import { type AfterSalesCase, CaseState, CaseType, RefundState } from '../../src/domain/afterSales'
import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { addUp } from '../../src/domain/money'
import { OrderKind } from '../../src/domain/orderKind'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { daysAgo, seed } from '../core/database'
import { people } from './users'

/** An after-sales case as the server stores it. The fields about its order are added when it is read. */
export interface StoredCase extends Pick<AfterSalesCase, 'id' | 'orderId' | 'orderType' | 'afterSalesType' | 'afterSalesStatus' | 'refundStatus' | 'platformIntervention'
  | 'cargoSituation' | 'exchangeReason' | 'exchangeReasonText' | 'exchangeInstructions' | 'exchangePicture' | 'refundAmount' | 'returnTrackingNumber' | 'applyTime'
  | 'afterEvaluationScore' | 'afterEvaluationStatus'> {
  /** user ids of the user who opened the case, and of the other side */
  createBy: string
  seller: string
  /** the order's state before the case */
  stateBefore: number
  /** true: the claimant has done the work and wants the pay; otherwise the payer wants a refund */
  claimsPay?: boolean
  /** why a case on a hire or a farm work was rejected; both sides read it in their notices */
  objection?: string
  /** only for hire orders and enrolments */
  phone?: string
  /** "Y" if the user who opened the case has deleted it from the list */
  uDelete?: string
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    afterSales: StoredCase[]
  }
}

const { asked, refunded, refundFailed, failed } = CaseState

seed('afterSales', ({ supplyOrders, hireOrders, enrolments }) => {
  const blank = {
    afterSalesType: CaseType.refund, refundStatus: RefundState.pending, cargoSituation: '' as const, exchangeReason: '2', exchangeReasonText: '商品质量问题',
    exchangeInstructions: '', exchangePicture: '',
  }
  const goods = supplyOrders.filter(one => one.createBy === people.farmer.id)
  const bought = (state: SupplyOrderState, changes: Partial<StoredCase> & Pick<StoredCase, 'afterSalesStatus'>) =>
    goods.filter(one => one.agriculturalOrderStatus === state).slice(-1).map(order => ({
      ...blank, orderId: order.id, orderType: OrderKind.supply, createBy: order.createBy, seller: order.product.createBy,
      refundAmount: addUp(order.totalOrderPrice, -order.freight), stateBefore: order.agriculturalOrderStatus, applyTime: daysAgo(2, 3), ...changes,
    }))
  const cases = [
    // Cases in states that can't be reached by using the app
    ...bought(SupplyOrderState.received, { afterSalesStatus: refundFailed, refundStatus: RefundState.failed, applyTime: daysAgo(4) }),
    ...bought(SupplyOrderState.pickedUp, { afterSalesStatus: failed, afterSalesType: CaseType.exchange, applyTime: daysAgo(5) }),
    ...bought(SupplyOrderState.closed, { afterSalesStatus: refunded, refundStatus: RefundState.refunded, stateBefore: SupplyOrderState.shipped }),
    ...hireOrders.filter(one => one.orderStatus === HireState.afterSales).map(order => ({
      ...blank, orderId: order.id, orderType: OrderKind.hire, createBy: order.createBy, seller: order.sellerId, afterSalesStatus: asked,
      refundAmount: order.totalOrderPrice, stateBefore: HireState.confirmed, exchangeReasonText: '地头没有收干净，有一亩多漏收。', applyTime: daysAgo(1, 2),
    })),
    ...enrolments.filter(one => one.workingCondition === EnrolmentState.afterSales).map(order => ({
      ...blank, orderId: order.id, orderType: OrderKind.work, createBy: order.workerNumber, seller: order.createBy, afterSalesStatus: asked, claimsPay: true,
      refundAmount: order.payAmount, stateBefore: EnrolmentState.working, exchangeReasonText: '地块比说好的大，一天干不完。', applyTime: daysAgo(1, 5),
    })),
  ]
  return cases.map((one, index): StoredCase => ({ ...one, id: `193000000000000${String(index + 1).padStart(4, '0')}` }))
    .sort((a, b) => b.applyTime.localeCompare(a.applyTime))
})
