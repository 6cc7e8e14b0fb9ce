import { CaseState, RefundState } from '../../src/domain/afterSales'
import { OrderKind } from '../../src/domain/orderKind'
import type { Village } from '../core/village'
import type { KeptCase } from '../seed/afterSales'

const { asked, refundFailed, failed, closed } = CaseState

/** The case by which an order is marked. One that came to nothing marks it no longer. */
export const caseOf = (db: Village, orderId: string) =>
  db.afterSales.find(one => one.orderId === orderId && ![refundFailed, failed, closed].includes(one.afterSalesStatus))

/** Whom the last case on an order was decided against, if it was: they can still have their say. */
export function lostBy(db: Village, orderId: string) {
  const last = caseOf(db, orderId)
  return last?.refundStatus === RefundState.refunded ? last.seller : undefined
}

/** Somebody still has to do something. A hire or a farm work stays approved once its money is back, and goes on once the case is turned down. */
export const isOpen = ({ orderType, afterSalesStatus, refundStatus }: KeptCase) => refundStatus !== RefundState.refunded
  && !(afterSalesStatus === CaseState.rejected && orderType !== OrderKind.supply)
  && [asked, CaseState.approved, CaseState.rejected, CaseState.sentBack, CaseState.atPlatform, CaseState.platformApproved].includes(afterSalesStatus)

/** An order is over because its case is: nobody waits for the parcel any more. */
export function isSettled(db: Village, orderId: string) {
  const one = caseOf(db, orderId)
  return Boolean(one) && !isOpen(one!)
}
