import { CaseState, CaseType, RefundState } from '../../src/domain/afterSales'
import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { OrderKind } from '../../src/domain/orderKind'
import { type Fields, refuse } from '../core/on'
import { after, newId, stamp, type Village } from '../core/village'
import type { KeptCase } from '../seed/afterSales'
import type { User } from '../seed/users'
import { moveEnrolment } from './enrolments'
import { moveHire } from './hireOrders'
import { payBack } from './ledger'
import { moveCase } from './notices'

const { asked, approved, rejected, refundFailed } = CaseState

/** How long the other side thinks about it, and the bank. */
const thinkingTime = 10_000

/** A value of the dictionary `work_status`. */
const notBegun = '1'

/** Takes the order of a case to a state. */
function move(db: Village, { orderId, orderType }: KeptCase, hire: HireState, work: EnrolmentState) {
  if (orderType === OrderKind.hire) moveHire(db, db.hireOrders.find(one => one.id === orderId)!, hire)
  else moveEnrolment(db, db.enrolments.find(one => one.id === orderId)!, work)
}

/** The order goes on where it stood. */
export const resume = (db: Village, one: KeptCase) => move(db, one, one.stateBefore, one.stateBefore)

/** A worker does not want money back, but what they have earned. */
export const claimsPay = (db: Village, one: KeptCase) =>
  one.orderType === OrderKind.work && db.enrolments.some(order => order.id === one.orderId && order.workerNumber === one.createBy)

/** Nobody pays for work that the worker has not begun, by their own words. */
const isGroundless = (db: Village, one: KeptCase) => claimsPay(db, one) && one.exchangeReason === notBegun

function settle(db: Village, one: KeptCase) {
  if (one.afterSalesStatus !== approved) return
  if (claimsPay(db, one)) {
    moveCase(db, one, { refundStatus: RefundState.refunded })
    return move(db, one, HireState.closed, EnrolmentState.confirmed)
  }
  if (payBack(db, one.orderId, Number(one.refundAmount))) {
    moveCase(db, one, { refundStatus: RefundState.refunded })
    move(db, one, HireState.closed, EnrolmentState.closed)
  } else {
    moveCase(db, one, { afterSalesStatus: refundFailed, refundStatus: RefundState.failed })
    resume(db, one)
  }
}

/** Somebody is not content with the work. The whole sum is at stake, whatever the phone says. */
export function openCase(db: Village, user: User, data: Fields, order: Pick<KeptCase, 'orderId' | 'orderType' | 'seller' | 'refundAmount' | 'stateBefore'>) {
  const text = (field: string) => String(data[field] ?? '')
  if (!text('description').trim()) refuse('请输入售后原因')
  const one: KeptCase = {
    ...order, id: newId(), createBy: user.id, afterSalesType: CaseType.refund, afterSalesStatus: asked, refundStatus: RefundState.pending,
    cargoSituation: '', exchangeReason: text('workStatus'), exchangeReasonText: text('description'), exchangeInstructions: text('description'),
    exchangePicture: text('images'), phone: text('phone'), applyTime: stamp(),
  }
  db.afterSales.unshift(one)
  moveCase(db, one, {})
  move(db, one, HireState.afterSales, EnrolmentState.afterSales)
  after(thinkingTime, db => {
    if (one.afterSalesStatus !== asked) return
    if (isGroundless(db, one)) {
      moveCase(db, one, { afterSalesStatus: rejected })
      return resume(db, one)
    }
    moveCase(db, one, { afterSalesStatus: approved })
    after(thinkingTime, db => settle(db, one))
  })
}
