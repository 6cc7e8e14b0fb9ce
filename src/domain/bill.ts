type Figure = number | string

/** A movement of money on somebody's account. All sums are yuan. */
export interface Bill {
  id: string
  billStatus: 'paid' | 'revenue' | 'withdrawal' | 'refund'
  /** user id of who paid */
  payerId: string
  payAmount?: Figure
  collectAmount?: Figure
  refundAmount?: Figure
  drawalPrice?: Figure
  createTime: string
  /** "Y": a shop gave the money back */
  isRefundMerchant?: string
}

/** What one sees of a month, or of all time. */
export interface BillList {
  records: Bill[]
  /** yuan */
  Income?: Figure | null
  Expenditure?: Figure | null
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
export function billAmount(bill: Bill, userId: string): Figure | undefined {
  if (bill.billStatus === 'paid') return bill.payAmount
  if (bill.billStatus === 'withdrawal') return bill.drawalPrice
  return bill.billStatus === 'refund' && bill.payerId === userId ? bill.refundAmount : bill.collectAmount
}
