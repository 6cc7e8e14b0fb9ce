import { CaseState, CaseType, objectionTo, Progress, RefundState } from '../../src/domain/afterSales'
import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { OrderKind } from '../../src/domain/orderKind'
import { type Fields, refuse } from '../core/on'
import { after, asTimePasses, newId, stamp, type Village } from '../core/village'
import type { KeptCase } from '../seed/afterSales'
import type { User } from '../seed/users'
import { moveEnrolment } from './enrolments'
import { moveHire } from './hireOrders'
import { payBack } from './ledger'
import { moveCase } from './notices'

const { asked, approved, rejected, refundFailed } = CaseState

/** How long a decision takes, and the bank. */
const thinkingTime = 10_000

/** Takes the order of a case to a state. */
function move(db: Village, { orderId, orderType }: KeptCase, hire: HireState, work: EnrolmentState) {
  if (orderType === OrderKind.hire) moveHire(db, db.hireOrders.find(one => one.id === orderId)!, hire)
  else moveEnrolment(db, db.enrolments.find(one => one.id === orderId)!, work)
}

/** The order goes on where it stood. */
export const resume = (db: Village, one: KeptCase) => move(db, one, one.stateBefore, one.stateBefore)

const hireProgress: Record<number, Progress> = { [HireState.arrived]: Progress.arrived, [HireState.done]: Progress.done, [HireState.confirmed]: Progress.confirmed }
const workProgress: Record<number, Progress> = {
  [EnrolmentState.working]: Progress.arrived, [EnrolmentState.finished]: Progress.done, [EnrolmentState.confirmed]: Progress.confirmed,
}
/** An order that had ended before without any work counts as one to which nobody has come. */
const progressOf = ({ orderType, stateBefore }: KeptCase) => (orderType === OrderKind.hire ? hireProgress : workProgress)[stateBefore] ?? Progress.paid

function settle(db: Village, one: KeptCase) {
  if (one.afterSalesStatus !== approved) return
  if (one.claimsPay) {
    moveCase(db, one, { refundStatus: RefundState.refunded })
    move(db, one, HireState.confirmed, EnrolmentState.confirmed)
  } else if (payBack(db, one.orderId, Number(one.refundAmount))) {
    moveCase(db, one, { refundStatus: RefundState.refunded })
    move(db, one, HireState.closed, EnrolmentState.cancelled)
  } else {
    moveCase(db, one, { afterSalesStatus: refundFailed, refundStatus: RefundState.failed })
    resume(db, one)
  }
}

const underWay = new WeakSet<KeptCase>()

/** The order's own record decides, whoever complains. */
function decide(one: KeptCase, time = thinkingTime) {
  underWay.add(one)
  after(time, db => {
    if (one.afterSalesStatus !== asked) return
    const objection = objectionTo(Boolean(one.claimsPay), progressOf(one), Number(one.exchangeReason))
    if (objection) {
      moveCase(db, one, { afterSalesStatus: rejected, objection })
      return resume(db, one)
    }
    moveCase(db, one, { afterSalesStatus: approved })
    after(thinkingTime, db => settle(db, one))
  })
}

// Some are open on the first day, and stay so for a minute, for whoever wants to see them
asTimePasses(db => {
  for (const one of db.afterSales) if (one.afterSalesStatus === asked && one.orderType !== OrderKind.supply && !underWay.has(one)) decide(one, 60_000)
})

/** Somebody is not content with the work. The whole sum is at stake, whatever the phone says. */
export function openCase(db: Village, user: User, data: Fields, order: Pick<KeptCase, 'orderId' | 'orderType' | 'seller' | 'claimsPay' | 'refundAmount' | 'stateBefore'>) {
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
  decide(one)
}
