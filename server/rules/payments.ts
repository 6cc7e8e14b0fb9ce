import { refuse } from '../core/on'
import type { Village } from '../core/village'
import type { PayWay } from '../seed/bills'
import type { Due } from '../seed/payments'
import type { User } from '../seed/users'

interface Payable {
  /** What the person still has to pay for these ids: of orders, or of what they were placed under. Refuses what they cannot pay. */
  due: (call: { db: Village; user: User; ids: string[] }) => Due[]
  /** The money has come in. False when nothing waits for it any more. */
  settle: (db: Village, due: Due, payWay: PayWay) => boolean
}

const payables = new Map<string, Payable>()

/** Lets orders of one kind be paid. */
export const onPayment = (type: string, payable: Payable) => void payables.set(type, payable)

export const payableOf = (type: unknown) => payables.get(String(type)) ?? refuse('这类订单不能付款')
