import { refuse } from '../core/on'
import type { Village } from '../core/village'
import { noMoney } from '../seed/bills'
import type { User } from '../seed/users'
import { isRefunded, payBack } from './ledger'

/** What an order gives back: its own sum, and what becomes of it afterwards. It refuses who or what has no claim. */
type Claim = (call: { db: Village; user: User; orderNo: string }) => { amount: number; settle: () => void }
const claims = new Map<string, Claim>()

/** Lets orders of one kind be refunded. */
export const onRefund = (refundType: string, claim: Claim) => void claims.set(refundType, claim)

/** Gives the money of an order back, once, however often somebody asks; answers what the bank has against it. */
export function refund(db: Village, user: User, refundType: string, orderNo: string): string {
  const claim = claims.get(refundType) ?? refuse('这类订单不能退款')
  if (isRefunded(db, orderNo)) return ''
  const { amount, settle } = claim({ db, user, orderNo })
  const refusal = db.keptByBank.get(orderNo)
  if (refusal) return refusal
  if (!payBack(db, orderNo, amount)) return noMoney
  settle()
  return ''
}
