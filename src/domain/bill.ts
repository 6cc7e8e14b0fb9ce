import type { Amount } from './money'

/** How something was paid, where the server says it as a number; the `payWay` of supplies orders and of bills is a text. */
export enum PaidBy {
  wechat = 1,
  alipay = 2,
  bankCard = 3,
  cash = 4,
}

/** A movement of money on somebody's account. All sums are yuan. */
export interface Bill {
  id: string
  /** "paid", "revenue", "withdrawal" or "refund" */
  billStatus: string
  /** user id of who paid */
  payerId: string
  payAmount?: Amount
  collectAmount?: Amount
  refundAmount?: Amount
  drawalPrice?: Amount
  createTime: string
  /** the goods, the machine or the work that the money was for */
  subject?: string
  /** "Y": a shop gave the money back */
  isRefundMerchant?: string
}

/** What one sees of a month, or of all time. */
export interface BillList {
  records: Bill[]
  /** yuan */
  Income?: Amount
  Expenditure?: Amount
}

export interface BillDetail {
  /** stored path */
  avatar?: string
  PayeeName?: string
  PayWay?: string
  PayeeFullName?: string
  TransactionNo?: string
}

/** What somebody has at WeChat, in fen. */
export interface WalletBalance {
  available_amount?: number
  pending_amount?: number
}

/** Where it goes when they take it out. */
export interface SettlementAccount {
  subMerId?: string
  bankName?: string
  account?: string
}

/** The sum that counts for this kind of movement. */
export function billAmount(bill: Bill, userId: string): Amount | undefined {
  if (bill.billStatus === 'paid') return bill.payAmount
  if (bill.billStatus === 'withdrawal') return bill.drawalPrice
  return bill.billStatus === 'refund' && bill.payerId === userId ? bill.refundAmount : bill.collectAmount
}

type Movement = Pick<Bill, 'billStatus' | 'payerId'>
const hasArrived = ({ billStatus }: Movement) => billStatus === 'revenue' || billStatus === 'withdrawal'
const hasPaid = (bill: Movement, userId: string) => bill.billStatus === 'paid' || (!hasArrived(bill) && bill.payerId === userId)

/** Which way the money went, and how that ended, on a line of the list. */
export const billWay = (bill: Movement, userId: string) => (hasArrived(bill) ? '入账' : hasPaid(bill, userId) ? '支出' : '收入')
export const billTag = (bill: Movement, userId: string) => (hasPaid(bill, userId) ? '支付成功' : '已到账')

/** How it ended, on a page of its own. */
export const billState = (bill: Movement & Pick<Bill, 'isRefundMerchant'>, userId: string) =>
  (bill.billStatus === 'paid' || (hasPaid(bill, userId) && bill.isRefundMerchant === 'Y') ? '支付成功' : '已到账')

/** What stands before its sum; nothing for a kind of movement that the app does not know. */
export function billSign({ billStatus, payerId }: Movement, userId: string): '+' | '-' | undefined {
  if (billStatus === 'revenue') return '+'
  if (billStatus === 'refund') return payerId === userId ? '-' : '+'
  return billStatus === 'paid' || billStatus === 'withdrawal' ? '-' : undefined
}

/** Fen, added up, as yuan in as few digits as it takes; "--" for nothing. */
export const yuanText = (...fen: unknown[]) => String(fen.reduce<number>((sum, one) => sum + Number(one), 0) / 100 || '--')
