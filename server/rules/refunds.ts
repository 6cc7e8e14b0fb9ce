// How orders of all kinds are refunded. Each kind registers its own part with `onRefund`, next to its other rules.
import { refuse } from '../core/on'
import type { Database } from '../core/database'
import { noMoney } from '../seed/bills'
import type { User } from '../seed/users'
import { isRefunded, payBack } from './ledger'

/** Returns the amount of an order, and `settle`, which runs after the refund. Refuses orders that can't be refunded. */
type Claim = (call: { db: Database; user: User; orderNo: string }) => { amount: number; settle: () => void }
const claims = new Map<string, Claim>()

export const onRefund = (refundType: string, claim: Claim) => void claims.set(refundType, claim)

/** Refunds an order; a repeated request changes nothing. Returns the bank's error message, or an empty text. */
export function refund(db: Database, user: User, refundType: string, orderNo: string): string {
  const claim = claims.get(refundType) ?? refuse('这类订单不能退款')
  if (isRefunded(db, orderNo)) return ''
  const { amount, settle } = claim({ db, user, orderNo })
  const refusal = db.keptByBank.get(orderNo)
  if (refusal) return refusal
  if (!payBack(db, orderNo, amount)) return noMoney
  settle()
  return ''
}
