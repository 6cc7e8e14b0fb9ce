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

/** The sum that counts for this kind of movement. */
export function billAmount(bill: Bill, userId: string): Figure | undefined {
  if (bill.billStatus === 'paid') return bill.payAmount
  if (bill.billStatus === 'withdrawal') return bill.drawalPrice
  return bill.billStatus === 'refund' && bill.payerId === userId ? bill.refundAmount : bill.collectAmount
}
