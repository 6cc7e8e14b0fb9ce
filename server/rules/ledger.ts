import { RefundState } from '../../src/domain/afterSales'
import { type Bill, PaidBy } from '../../src/domain/bill'
import { HireState } from '../../src/domain/hireOrder'
import { addUp } from '../../src/domain/money'
import { blocksClosing } from '../core/closing'
import { newId, seed, stamp, type Village } from '../core/village'
import { isPaid } from '../seed/waterCards'

export type PayWay = '微信支付' | '支付宝支付'

/** A movement of money as one of its two sides sees it. */
export interface KeptBill extends Bill {
  /** user ids of whose account it is on, and of the other side */
  owner: string
  other: string
  /** what a shop sells stands apart from what its owner does */
  role: 'person' | 'company'
  /** what was taken out has none */
  orderId?: string
  payWay: string
  transactionNo: string
  /** cannot be taken out before the buyer has agreed that all is well */
  isPending?: boolean
}

declare module '../core/village' {
  interface Village {
    /** the newest first */
    bills: KeptBill[]
  }
}

interface Payment {
  orderId: string
  /** user ids */
  payer: string
  payee: string
  /** yuan */
  amount: number
  payWay: PayWay
  ofShop?: boolean
  /** the buyer has agreed that all is well, or there is nothing to agree on */
  isOver?: boolean
  time?: string
}

/** Both sides of a payment. */
function payment({ orderId, payer, payee, amount, payWay, ofShop, isOver, time = stamp() }: Payment): KeptBill[] {
  const both = { payerId: payer, payAmount: amount, collectAmount: amount, orderId, payWay, transactionNo: newId(), createTime: time }
  return [
    { ...both, id: newId(), billStatus: 'paid', owner: payer, other: payee, role: 'person' },
    { ...both, id: newId(), billStatus: 'revenue', owner: payee, other: payer, role: ofShop ? 'company' : 'person', isPending: !isOver },
  ]
}

/** Both sides of what goes back of a payment. */
function repayment(paid: KeptBill[], amount: number, time = stamp()): KeptBill[] {
  const isRefundMerchant = paid.some(one => one.role === 'company') ? 'Y' : 'N'
  const transactionNo = newId()
  return paid.map(({ owner, other, role, payWay, orderId, billStatus }) => ({
    id: newId(), owner, other, role, payWay, orderId, isRefundMerchant, transactionNo,
    billStatus: 'refund', payerId: billStatus === 'revenue' ? owner : other, collectAmount: amount, refundAmount: amount, createTime: time,
  }))
}

seed('bills', ({ supplyOrders, hireOrders, enrolments, afterSales, recharges, irrigationAreas }) => {
  const history = ({ back, backTime, ...paid }: Payment & { back?: number; backTime?: string }) => {
    const bills = payment({ ...paid, isOver: paid.isOver || Boolean(back) })
    return back ? [...bills, ...repayment(bills, back, backTime)] : bills
  }
  return [
    ...supplyOrders.filter(one => one.timePayment).flatMap(order => {
      const refunded = afterSales.find(one => one.orderId === order.id && one.refundStatus === RefundState.refunded)
      return history({
        orderId: order.id, payer: order.createBy, payee: order.product.createBy, ofShop: Boolean(order.product.affiliatedCompany),
        amount: order.totalOrderPrice, payWay: order.payWay as PayWay, time: order.timePayment,
        isOver: Boolean(order.transactionTime), back: refunded && Number(refunded.refundAmount), backTime: refunded?.applyTime,
      })
    }),
    ...hireOrders.filter(one => one.paymentTime).flatMap(order => history({
      orderId: order.id, payer: order.createBy, payee: order.sellerId,
      amount: order.totalOrderPrice, payWay: order.payWay === PaidBy.alipay ? '支付宝支付' : '微信支付', time: order.paymentTime,
      isOver: Boolean(order.finishTime), back: order.orderStatus === HireState.closed ? order.totalOrderPrice : undefined, backTime: order.paymentTime,
    })),
    ...enrolments.filter(one => one.payTime).flatMap(order => history({
      orderId: order.id, payer: order.createBy, payee: order.workerNumber, amount: Number(order.payAmount), payWay: '微信支付', time: order.payTime,
      isOver: Boolean(order.confirmTime),
    })),
    ...recharges.filter(one => isPaid(one) && (one.payWay === PaidBy.wechat || one.payWay === PaidBy.alipay)).flatMap(({ id, createBy, money, payWay, createTime, adminCard }) => payment({
      orderId: id, payer: createBy, payee: irrigationAreas.find(one => one.areaKey === adminCard)!.admin, amount: money,
      payWay: payWay === PaidBy.wechat ? '微信支付' : '支付宝支付', time: createTime, isOver: true,
    })),
  ].sort((a, b) => b.createTime.localeCompare(a.createTime))
})

/** Writes a payment down for both sides. */
export const bookPayment = (db: Village, paid: Payment) => void db.bills.unshift(...payment(paid))

const billsOn = (db: Village, orderId: string) => db.bills.filter(one => one.orderId === orderId)

/** The buyer agrees, or nothing can come back any more: whoever was paid may take the money out. */
export function release(db: Village, orderId: string) {
  for (const one of billsOn(db, orderId)) one.isPending = false
}

export const isRefunded = (db: Village, orderId: string) => billsOn(db, orderId).some(one => one.billStatus === 'refund')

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
 * False when they have taken it out already.
 */
export function payBack(db: Village, orderId: string, amount: number): boolean {
  if (isRefunded(db, orderId)) return true
  const bills = billsOn(db, orderId)
  const income = bills.find(one => one.billStatus === 'revenue')
  if (!income?.isPending && (!income || balanceOf(db, income.owner).available < amount)) return false
  release(db, orderId)
  db.bills.unshift(...repayment(bills, amount))
  return true
}

blocksClosing(({ user, db }) => balanceOf(db, user.id).available > 0, '您的账户还有余额，提现后才能注销账号')
