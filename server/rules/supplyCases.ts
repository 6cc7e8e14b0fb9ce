// After-sales cases of supply orders. The server plays the shop and the platform, who decide after a few seconds.
import { CaseState, CaseType, GoodsState, isRefundedAtOnce, ReceivedGoods, RefundState, steppedIn } from '../../src/domain/afterSales'
import { addUp } from '../../src/domain/money'
import { OrderKind } from '../../src/domain/orderKind'
import { notReceivedReasons, receivedReasons } from '../../src/domain/refundReason'
import { type RefundRequest, SupplyOrderState } from '../../src/domain/supplyOrder'
import { after, newId, stamp, type Database } from '../core/database'
import type { Received } from '../core/data'
import { refuse } from '../core/on'
import type { StoredCase } from '../seed/afterSales'
import type { StoredSupplyOrder } from '../seed/supplyOrders'
import type { User } from '../seed/users'
import { caseOf, isCaseOpen } from './afterSales'
import { payBack, releaseMoney } from './ledger'
import { updateCase } from './notices'
import { cancelSupplyOrder } from './supplyOrders'
import { restoreOrder } from './workCases'

const { shipped, received, refundAsked } = SupplyOrderState
const { asked, approved, rejected, sentBack, refunded, refundFailed, atPlatform, platformApproved, platformRejected, refundedAfterShipping, closed } = CaseState

export const caseChanged = '售后刚有变动，请返回重新打开'

/** How long the shop and the platform take to decide, in milliseconds. */
const decisionTime = 8_000

/** Runs the next step of a case after a while, unless the case has left `state` by then. */
function later(one: StoredCase, state: CaseState, act: (db: Database) => void) {
  after(decisionTime, db => {
    if (one.afterSalesStatus === state) act(db)
  })
}

export const orderOfCase = (db: Database, { orderId }: StoredCase) => db.supplyOrders.find(one => one.id === orderId)!

/** Refunds the buyer and ends the case. The refund fails if the shop has already withdrawn the money. */
export function refundCase(db: Database, one: StoredCase, state: CaseState, by?: string) {
  const order = orderOfCase(db, one)
  if (!payBack(db, order.id, Number(one.refundAmount))) {
    updateCase(db, one, { afterSalesStatus: refundFailed, refundStatus: RefundState.failed })
    order.agriculturalOrderStatus = one.stateBefore
    return
  }
  updateCase(db, one, { afterSalesStatus: state, refundStatus: RefundState.refunded }, by)
  const end = [received, refundAsked].includes(order.agriculturalOrderStatus) ? SupplyOrderState.refunded : SupplyOrderState.closed
  if (isRefundedAtOnce({ ...order, agriculturalOrderStatus: one.stateBefore })) cancelSupplyOrder(db, order, end)
  // An order that is on its way stays in the state "shipped"
  else if (order.agriculturalOrderStatus !== shipped) order.agriculturalOrderStatus = end
}

/** The shop accepts every case, except a return without a reason for a product that doesn't allow this. */
function shopDecides(db: Database, one: StoredCase) {
  const needsReason = one.exchangeReasonText?.startsWith('七天无理由') && orderOfCase(db, one).product.noReason !== 'true'
  const isReturn = one.afterSalesType !== CaseType.refund
  updateCase(db, one, needsReason ? { afterSalesStatus: rejected } : { afterSalesStatus: approved, ...isReturn && { platformIntervention: steppedIn } })
  if (!needsReason && !isReturn) later(one, approved, db => refundCase(db, one, refundedAfterShipping))
}

/** The platform decides for the buyer if the case has a picture, else for the shop. */
function platformDecides(db: Database, one: StoredCase) {
  if (!one.exchangePicture) {
    updateCase(db, one, { afterSalesStatus: platformRejected })
    // The buyer can't confirm the order any more, so the shop gets its money now
    releaseMoney(db, one.orderId)
  } else if (one.afterSalesType === CaseType.returnAndRefund && !one.returnTrackingNumber) {
    updateCase(db, one, { afterSalesStatus: approved, platformIntervention: steppedIn })
  } else {
    updateCase(db, one, { afterSalesStatus: platformApproved })
    later(one, platformApproved, db => refundCase(db, one, refunded))
  }
}

/** Opens a case on an order, or returns the one that is already open. One that the shop has rejected makes way for the new one. */
export function openSupplyCase(db: Database, user: User, order: StoredSupplyOrder, form: Partial<StoredCase>): StoredCase {
  if (order.createBy !== user.id) refuse('没有找到这个订单')
  const known = caseOf(db, order.id)
  if (known?.afterSalesStatus === rejected) known.afterSalesStatus = closed
  else if (known) return isCaseOpen(known) ? known : refuse('这个订单已经处理过售后')
  const one: StoredCase = {
    id: newId(), orderId: order.id, orderType: OrderKind.supply, createBy: user.id, seller: order.product.createBy,
    stateBefore: known?.stateBefore ?? order.agriculturalOrderStatus,
    afterSalesType: CaseType.refund, afterSalesStatus: asked, refundStatus: RefundState.pending, cargoSituation: '',
    exchangeReason: '', exchangeInstructions: '', exchangePicture: '',
    // The postage is not refunded
    refundAmount: addUp(order.totalOrderPrice, -order.freight), applyTime: stamp(), ...form,
  }
  db.afterSales.unshift(one)
  if (one.afterSalesStatus === asked) {
    updateCase(db, one, {})
    later(one, asked, db => shopDecides(db, one))
  }
  return one
}

/** Opens a case for a buyer who requests a refund on the order's page. */
export function askRefund(db: Database, user: User, order: StoredSupplyOrder, data: Received<RefundRequest>) {
  const isHere = Number(data.receivedGoods) === ReceivedGoods.yes
  const exchangeReason = String((isHere ? data.receivedReasonRefund : data.reasonRefund) ?? '')
  const exchangeReasonText = (isHere ? receivedReasons : notReceivedReasons)[Number(exchangeReason) - 1] ?? refuse('请选择退款原因')
  openSupplyCase(db, user, order, {
    exchangeReason, exchangeReasonText, cargoSituation: isHere ? GoodsState.received : GoodsState.notReceived, exchangeInstructions: String(data.refundReasonExplain ?? ''),
  })
  order.agriculturalOrderStatus = refundAsked
}

/** Saves the tracking number of the products that the buyer has sent back. */
export function sendBack(db: Database, one: StoredCase, number: string) {
  if (!number) refuse('请输入快递单号')
  if (one.afterSalesStatus === sentBack && one.returnTrackingNumber === number) return
  if (one.afterSalesStatus !== approved || one.afterSalesType === CaseType.refund) refuse(caseChanged)
  updateCase(db, one, { afterSalesStatus: sentBack, returnTrackingNumber: number, platformIntervention: undefined })
  later(one, sentBack, db => refundCase(db, one, refunded))
}

export function callPlatform(db: Database, one: StoredCase) {
  if (one.afterSalesStatus === atPlatform) return
  if (one.afterSalesStatus !== rejected || !isCaseOpen(one)) refuse(caseChanged)
  updateCase(db, one, { afterSalesStatus: atPlatform })
  later(one, atPlatform, db => platformDecides(db, one))
}

/** Withdraws a case. The order returns to the state that it had before. */
export function withdraw(db: Database, one: StoredCase) {
  if (one.afterSalesStatus === closed) return
  if (!isCaseOpen(one)) refuse(one.refundStatus !== RefundState.refunded ? caseChanged : one.claimsPay ? '工钱已到账，不能取消售后' : '已经退款，不能取消售后')
  updateCase(db, one, { afterSalesStatus: closed })
  if (one.orderType === OrderKind.supply) orderOfCase(db, one).agriculturalOrderStatus = one.stateBefore
  else restoreOrder(db, one)
}
