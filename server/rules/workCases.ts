// After-sales cases of farm work and hire orders. The server decides them by how far the work had come.
import { CaseState, CaseType, objectionTo, Progress, RefundState, type WorkCaseForm } from '../../src/domain/afterSales'
import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { OrderKind } from '../../src/domain/orderKind'
import { after, everyMinute, newId, stamp, type Database } from '../core/database'
import type { Received } from '../core/data'
import { refuse } from '../core/on'
import type { StoredCase } from '../seed/afterSales'
import type { User } from '../seed/users'
import { moveEnrolment } from './enrolments'
import { moveHire } from './hireOrders'
import { payBack } from './ledger'
import { updateCase } from './notices'

const { asked, approved, rejected, refundFailed } = CaseState

/** How long a decision takes, and then the refund, in milliseconds. */
const decisionTime = 10_000

/** Changes the state of a case's order, which is a hire order or an enrolment. */
function moveOrder(db: Database, { orderId, orderType }: StoredCase, hire: HireState, work: EnrolmentState) {
  if (orderType === OrderKind.hire) moveHire(db, db.hireOrders.find(one => one.id === orderId)!, hire)
  else moveEnrolment(db, db.enrolments.find(one => one.id === orderId)!, work)
}

/** Puts the order back into the state that it had before the case. */
export const restoreOrder = (db: Database, one: StoredCase) => moveOrder(db, one, one.stateBefore, one.stateBefore)

const hireProgress: Record<number, Progress> = { [HireState.arrived]: Progress.arrived, [HireState.done]: Progress.done, [HireState.confirmed]: Progress.confirmed }
const workProgress: Record<number, Progress> = {
  [EnrolmentState.working]: Progress.arrived, [EnrolmentState.finished]: Progress.done, [EnrolmentState.confirmed]: Progress.confirmed,
}
/** How far the work had come. An order that ended without any work counts as just paid. */
const progressOf = ({ orderType, stateBefore }: StoredCase) => (orderType === OrderKind.hire ? hireProgress : workProgress)[stateBefore] ?? Progress.paid

function settle(db: Database, one: StoredCase) {
  if (one.afterSalesStatus !== approved) return
  if (one.claimsPay) {
    updateCase(db, one, { refundStatus: RefundState.refunded })
    moveOrder(db, one, HireState.confirmed, EnrolmentState.confirmed)
  } else if (payBack(db, one.orderId, Number(one.refundAmount))) {
    updateCase(db, one, { refundStatus: RefundState.refunded })
    moveOrder(db, one, HireState.closed, EnrolmentState.cancelled)
  } else {
    updateCase(db, one, { afterSalesStatus: refundFailed, refundStatus: RefundState.failed })
    restoreOrder(db, one)
  }
}

/** Cases whose decision is planned already. */
const scheduled = new WeakSet<StoredCase>()

/** Approves or rejects a case after a while. */
function scheduleDecision(one: StoredCase, time = decisionTime) {
  scheduled.add(one)
  after(time, db => {
    if (one.afterSalesStatus !== asked) return
    const objection = objectionTo(Boolean(one.claimsPay), progressOf(one), Number(one.exchangeReason))
    if (objection) {
      updateCase(db, one, { afterSalesStatus: rejected, objection })
      return restoreOrder(db, one)
    }
    updateCase(db, one, { afterSalesStatus: approved })
    after(decisionTime, db => settle(db, one))
  })
}

// The open cases of the demo data are decided after a minute, so that they can be seen open
everyMinute(db => {
  for (const one of db.afterSales) if (one.afterSalesStatus === asked && one.orderType !== OrderKind.supply && !scheduled.has(one)) scheduleDecision(one, 60_000)
})

/** Opens a case about a farm work or a hire order. It is always about the whole amount, whatever the request says. */
export function openWorkCase(
  db: Database, user: User, data: Received<WorkCaseForm>,
  order: Pick<StoredCase, 'orderId' | 'orderType' | 'seller' | 'claimsPay' | 'refundAmount' | 'stateBefore'>,
) {
  const text = (field: keyof WorkCaseForm) => String(data[field] ?? '')
  if (!text('description').trim()) refuse('请输入售后原因')
  const one: StoredCase = {
    ...order, id: newId(), createBy: user.id, afterSalesType: CaseType.refund, afterSalesStatus: asked, refundStatus: RefundState.pending,
    cargoSituation: '', exchangeReason: text('workStatus'), exchangeReasonText: text('description'), exchangeInstructions: text('description'),
    exchangePicture: text('images'), phone: text('phone'), applyTime: stamp(),
  }
  db.afterSales.unshift(one)
  updateCase(db, one, {})
  moveOrder(db, one, HireState.afterSales, EnrolmentState.afterSales)
  scheduleDecision(one)
}
