import { addUp } from '../../src/domain/money'
import type { Village } from '../core/village'
import { type KeptBill, type Payment, payment, repayment } from '../seed/bills'

/** Writes a payment down for both sides. */
export const bookPayment = (db: Village, paid: Payment) => void db.bills.unshift(...payment(paid))

const billsOn = (db: Village, orderId: string) => db.bills.filter(one => one.orderId === orderId)

/** The buyer agrees, or nothing can come back any more: whoever was paid may take the money out. */
export function release(db: Village, orderId: string) {
  for (const one of billsOn(db, orderId)) if (one.isPending) one.isPending = false
}

/** What has gone back to the buyer, in yuan. */
export const refundOf = (db: Village, orderId: string) => billsOn(db, orderId).find(one => one.billStatus === 'refund')?.refundAmount

export const isRefunded = (db: Village, orderId: string) => refundOf(db, orderId) !== undefined

/** What a bill brings its owner, in yuan. */
const gain = ({ billStatus, payerId, owner, collectAmount, refundAmount, drawalPrice }: KeptBill) => {
  if (billStatus === 'revenue') return Number(collectAmount)
  if (billStatus === 'withdrawal') return -Number(drawalPrice)
  return billStatus === 'refund' && payerId === owner ? -Number(refundAmount) : 0
}

/** What people have earned and not taken out, in yuan. What they pay goes past it. */
export function balanceOf(db: Village, userId: string) {
  const own = db.bills.filter(one => one.owner === userId)
  const sum = (pending: boolean) => addUp(...own.filter(one => Boolean(one.isPending) === pending).map(gain))
  return { available: sum(false), pending: sum(true) }
}

/**
 * Gives an order's money back, or a part of it, once, however often somebody asks. The rest stays with whoever was paid.
 * False when they have taken it out already, or the bank keeps it.
 */
export function payBack(db: Village, orderId: string, amount: number): boolean {
  if (isRefunded(db, orderId)) return true
  if (db.keptByBank.has(orderId)) return false
  const bills = billsOn(db, orderId)
  const income = bills.find(one => one.billStatus === 'revenue')
  if (!income?.isPending && (!income || balanceOf(db, income.owner).available < amount)) return false
  release(db, orderId)
  db.bills.unshift(...repayment(bills, amount))
  return true
}
