import type { Amount } from './money'

/** An incoming or outgoing payment of a user. All sums are in yuan. */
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
  /** "Y": a shop gave the money back */
  isRefundMerchant?: string
}

/** The bills of one month, or of all time, with their totals. */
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

/** Balance of a merchant at WeChat Pay, in fen. */
export interface WalletBalance {
  available_amount?: number
  pending_amount?: number
}

/** Bank account to which the balance is paid out. */
export interface SettlementAccount {
  subMerId?: string
  bankName?: string
  account?: string
}

export function billAmount(bill: Bill, userId: string): Amount | undefined {
  if (bill.billStatus === 'paid') return bill.payAmount
  if (bill.billStatus === 'withdrawal') return bill.drawalPrice
  return bill.billStatus === 'refund' && bill.payerId === userId ? bill.refundAmount : bill.collectAmount
}

type Movement = Pick<Bill, 'billStatus' | 'payerId'>
const hasArrived = ({ billStatus }: Movement) => billStatus === 'revenue' || billStatus === 'withdrawal'
const hasPaid = (bill: Movement, userId: string) => bill.billStatus === 'paid' || (!hasArrived(bill) && bill.payerId === userId)

/** Direction and result of a payment in the list of bills. */
export const billWay = (bill: Movement, userId: string) => (hasArrived(bill) ? '余额变动' : hasPaid(bill, userId) ? '支出' : '收入')
export const billTag = (bill: Movement, userId: string) => (hasPaid(bill, userId) ? '支付成功' : '已到账')

/** Result of a payment on the page of one bill. */
export const billState = (bill: Movement & Pick<Bill, 'isRefundMerchant'>, userId: string) =>
  (bill.billStatus === 'paid' || (hasPaid(bill, userId) && bill.isRefundMerchant === 'Y') ? '支付成功' : '已到账')

/** Sign before the sum; undefined for an unknown `billStatus`. */
export function billSign({ billStatus, payerId }: Movement, userId: string): '+' | '-' | undefined {
  if (billStatus === 'revenue') return '+'
  if (billStatus === 'refund') return payerId === userId ? '-' : '+'
  return billStatus === 'paid' || billStatus === 'withdrawal' ? '-' : undefined
}

/** The same for the list of bills, which has a sum for every `billStatus`. */
export const billListSign = (bill: Movement, userId: string) => billSign(bill, userId) ?? (hasPaid(bill, userId) ? '-' : '+')

/** Adds sums in fen and writes the total in yuan, such as "0.1"; "--" if the total is 0 or a sum is missing. */
export const yuanText = (...fen: unknown[]) => String(fen.reduce<number>((sum, one) => sum + Number(one), 0) / 100 || '--')
