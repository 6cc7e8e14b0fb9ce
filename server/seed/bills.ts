import { RefundState } from '../../src/domain/afterSales'
import type { Bill } from '../../src/domain/bill'
import { HireState, hireSum } from '../../src/domain/hireOrder'
import { channelPaidBy, channels } from '../../src/domain/payChannel'
import { newId, seed, stamp } from '../core/database'
import { unrefundableOrder } from './hireOrders'
import { isCompany } from './settleIns'
import { isPaid } from './waterCards'

/** An entry in a user's bills. Each payment has two, one for either side. */
export interface StoredBill extends Bill {
  /** user ids of the user whose bill this is, and of the other side */
  owner: string
  other: string
  /** sales of a shop are listed apart from the owner's private bills */
  role: 'person' | 'company'
  /** withdrawals have none */
  orderId?: string
  payWay: string
  transactionNo: string
  /** can't be withdrawn until the buyer has confirmed the order */
  isPending?: boolean
}

export interface Payment {
  orderId: string
  /** user ids */
  payer: string
  payee: string
  /** yuan */
  amount: number
  payWay: string
  ofShop?: boolean
  /** the money can be withdrawn at once */
  isOver?: boolean
  time?: string
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    bills: StoredBill[]
    /** order id → error message with which the bank refuses the refund */
    keptByBank: Map<string, string>
  }
}

/** The bills of a payment, one for each side. */
export function paymentBills({ orderId, payer, payee, amount, payWay, ofShop, isOver, time = stamp() }: Payment): StoredBill[] {
  const both = { payerId: payer, payAmount: amount, collectAmount: amount, orderId, payWay, transactionNo: newId(), createTime: time }
  return [
    { ...both, id: newId(), billStatus: 'paid', owner: payer, other: payee, role: 'person' },
    { ...both, id: newId(), billStatus: 'revenue', owner: payee, other: payer, role: ofShop ? 'company' : 'person', isPending: !isOver },
  ]
}

/** The bills of a refund, one for each side. */
export function refundBills(paid: StoredBill[], amount: number, time = stamp()): StoredBill[] {
  const isRefundMerchant = paid.some(one => one.role === 'company') ? 'Y' : 'N'
  const transactionNo = newId()
  return paid.map(({ owner, other, role, payWay, orderId, billStatus }) => ({
    id: newId(), owner, other, role, payWay, orderId, isRefundMerchant, transactionNo,
    billStatus: 'refund', payerId: billStatus === 'revenue' ? owner : other, collectAmount: amount, refundAmount: amount, createTime: time,
  }))
}

seed('bills', db => {
  const { supplyOrders, hireOrders, enrolments, afterSales, recharges, irrigationAreas } = db
  const history = ({ back, backTime, ...paid }: Payment & { back?: number; backTime?: string }) => {
    const bills = paymentBills({ ...paid, isOver: paid.isOver || Boolean(back) })
    return back ? [...bills, ...refundBills(bills, back, backTime)] : bills
  }
  return [
    ...supplyOrders.filter(one => one.timePayment).flatMap(order => {
      const refunded = afterSales.find(one => one.orderId === order.id && one.refundStatus === RefundState.refunded)
      return history({
        orderId: order.id, payer: order.createBy, payee: order.product.createBy, ofShop: Boolean(order.product.affiliatedCompany),
        amount: Number(order.totalOrderPrice), payWay: order.payWay!, time: order.timePayment,
        isOver: Boolean(order.transactionTime), back: refunded && Number(refunded.refundAmount), backTime: refunded?.applyTime,
      })
    }),
    ...hireOrders.filter(one => one.paymentTime).flatMap(order => history({
      orderId: order.id, payer: order.createBy, payee: order.sellerId, ofShop: isCompany(db, order.sellerId),
      amount: Number(hireSum(order)), payWay: channels.wx.text, time: order.paymentTime,
      isOver: Boolean(order.finishTime), back: order.orderStatus === HireState.closed ? Number(hireSum(order)) : undefined, backTime: order.paymentTime,
    })),
    ...enrolments.filter(one => one.payTime).flatMap(order => history({
      orderId: order.id, payer: order.createBy, payee: order.workerNumber, amount: Number(order.payAmount), payWay: channels.wx.text, time: order.payTime,
      isOver: Boolean(order.confirmTime),
    })),
    ...recharges.filter(isPaid).flatMap(({ id, createBy, money, payWay, createTime, adminCard }) => {
      const channel = channelPaidBy(payWay)
      return channel ? paymentBills({
        orderId: id, payer: createBy, payee: irrigationAreas.find(one => one.areaKey === adminCard)!.admin, amount: money,
        payWay: channel.text, time: createTime, isOver: true,
      }) : []
    }),
  ].sort((a, b) => b.createTime.localeCompare(a.createTime))
})

export const noMoney = '商户账户余额不足，暂时无法退款，请联系对方或稍后再试'
seed('keptByBank', () => new Map([[unrefundableOrder, noMoney]]))
