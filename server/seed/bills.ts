import { RefundState } from '../../src/domain/afterSales'
import { type Bill, PaidBy } from '../../src/domain/bill'
import { HireState, hireSum } from '../../src/domain/hireOrder'
import { newId, seed, stamp } from '../core/village'
import { keptOrder } from './hireOrders'
import { isPaid } from './waterCards'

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

export interface Payment {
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

declare module '../core/village' {
  interface Village {
    /** the newest first */
    bills: KeptBill[]
    /** ids of orders whose money the bank keeps, and what it says then */
    keptByBank: Map<string, string>
  }
}

/** Both sides of a payment. */
export function payment({ orderId, payer, payee, amount, payWay, ofShop, isOver, time = stamp() }: Payment): KeptBill[] {
  const both = { payerId: payer, payAmount: amount, collectAmount: amount, orderId, payWay, transactionNo: newId(), createTime: time }
  return [
    { ...both, id: newId(), billStatus: 'paid', owner: payer, other: payee, role: 'person' },
    { ...both, id: newId(), billStatus: 'revenue', owner: payee, other: payer, role: ofShop ? 'company' : 'person', isPending: !isOver },
  ]
}

/** Both sides of what goes back of a payment. */
export function repayment(paid: KeptBill[], amount: number, time = stamp()): KeptBill[] {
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
        amount: Number(order.totalOrderPrice), payWay: order.payWay as PayWay, time: order.timePayment,
        isOver: Boolean(order.transactionTime), back: refunded && Number(refunded.refundAmount), backTime: refunded?.applyTime,
      })
    }),
    ...hireOrders.filter(one => one.paymentTime).flatMap(order => history({
      orderId: order.id, payer: order.createBy, payee: order.sellerId,
      amount: Number(hireSum(order)), payWay: order.payWay === PaidBy.alipay ? '支付宝支付' : '微信支付', time: order.paymentTime,
      isOver: Boolean(order.finishTime), back: order.orderStatus === HireState.closed ? Number(hireSum(order)) : undefined, backTime: order.paymentTime,
    })),
    ...enrolments.filter(one => one.payTime).flatMap(order => history({
      orderId: order.id, payer: order.createBy, payee: order.workerNumber, amount: Number(order.payAmount), payWay: order.payWay as PayWay, time: order.payTime,
      isOver: Boolean(order.confirmTime),
    })),
    ...recharges.filter(one => isPaid(one) && (one.payWay === PaidBy.wechat || one.payWay === PaidBy.alipay)).flatMap(({ id, createBy, money, payWay, createTime, adminCard }) => payment({
      orderId: id, payer: createBy, payee: irrigationAreas.find(one => one.areaKey === adminCard)!.admin, amount: money,
      payWay: payWay === PaidBy.wechat ? '微信支付' : '支付宝支付', time: createTime, isOver: true,
    })),
  ].sort((a, b) => b.createTime.localeCompare(a.createTime))
})

export const noMoney = '商户账户余额不足，暂时无法退款，请联系对方或稍后再试'
seed('keptByBank', () => new Map([[keptOrder, noMoney]]))
