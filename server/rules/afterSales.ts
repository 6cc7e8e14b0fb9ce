// After-sales cases of all kinds of orders. What happens in a case: `supplyCases.ts` for supply orders, `workCases.ts` for farm work and hire orders.
import { CaseState, RefundState } from '../../src/domain/afterSales'
import { OrderKind } from '../../src/domain/orderKind'
import type { Database } from '../core/database'
import type { StoredCase } from '../seed/afterSales'

const { asked, refundFailed, failed, closed } = CaseState

/** The case that an order shows. Failed and withdrawn cases don't count. */
export const caseOf = (db: Database, orderId: string) =>
  db.afterSales.find(one => one.orderId === orderId && ![refundFailed, failed, closed].includes(one.afterSalesStatus))

/** The user who had to pay in the order's last case, if there is one. This user may open another case. */
export function lostBy(db: Database, orderId: string) {
  const last = caseOf(db, orderId)
  return last?.refundStatus === RefundState.refunded ? last.seller : undefined
}

/** Whether a case still waits for somebody. A rejection ends it, but a buyer of supplies can still call in the platform. */
export const isCaseOpen = ({ orderType, afterSalesStatus, refundStatus }: StoredCase) => refundStatus !== RefundState.refunded
  && !(afterSalesStatus === CaseState.rejected && orderType !== OrderKind.supply)
  && [asked, CaseState.approved, CaseState.rejected, CaseState.sentBack, CaseState.atPlatform, CaseState.platformApproved].includes(afterSalesStatus)

/** Whether an order's case is finished. Then nobody waits for the parcel any more. */
export function isSettled(db: Database, orderId: string) {
  const one = caseOf(db, orderId)
  return Boolean(one) && !isCaseOpen(one!)
}
