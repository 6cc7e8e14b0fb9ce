// Users' bills and balances. Money that a user earns is pending until the order is confirmed.
import { addUp } from '../../src/domain/money'
import type { Database } from '../core/database'
import { type StoredBill, type Payment, paymentBills, refundBills } from '../seed/bills'

/** Adds a payment to the bills of both users. */
export const bookPayment = (db: Database, paid: Payment) => void db.bills.unshift(...paymentBills(paid))

const billsOn = (db: Database, orderId: string) => db.bills.filter(one => one.orderId === orderId)

/** Lets the seller or worker withdraw an order's money, because the buyer has confirmed the order or can't get a refund any more. */
export function releaseMoney(db: Database, orderId: string) {
  for (const one of billsOn(db, orderId)) if (one.isPending) one.isPending = false
}

/** What the buyer got back, in yuan. Undefined without a refund. */
export const refundOf = (db: Database, orderId: string) => billsOn(db, orderId).find(one => one.billStatus === 'refund')?.refundAmount

export const isRefunded = (db: Database, orderId: string) => refundOf(db, orderId) !== undefined

/** How much a bill adds to its owner's balance, in yuan. */
const balanceChange = ({ billStatus, payerId, owner, collectAmount, refundAmount, drawalPrice }: StoredBill) => {
  if (billStatus === 'revenue') return Number(collectAmount)
  if (billStatus === 'withdrawal') return -Number(drawalPrice)
  return billStatus === 'refund' && payerId === owner ? -Number(refundAmount) : 0
}

/** What a user has earned and not withdrawn, in yuan, in all or in one `role`. The user's own payments don't come from this balance. */
export function balanceOf(db: Database, userId: string, role?: StoredBill['role']) {
  const own = db.bills.filter(one => one.owner === userId && (!role || one.role === role))
  const sum = (pending: boolean) => addUp(...own.filter(one => Boolean(one.isPending) === pending).map(balanceChange))
  return { available: sum(false), pending: sum(true) }
}

/** Refunds an order or a part of it; a repeated call changes nothing. Returns false if the seller has withdrawn the money or the bank keeps it. */
export function payBack(db: Database, orderId: string, amount: number): boolean {
  if (isRefunded(db, orderId)) return true
  if (db.keptByBank.has(orderId)) return false
  const bills = billsOn(db, orderId)
  const income = bills.find(one => one.billStatus === 'revenue')
  if (!income?.isPending && (!income || balanceOf(db, income.owner).available < amount)) return false
  releaseMoney(db, orderId)
  db.bills.unshift(...refundBills(bills, amount))
  return true
}
