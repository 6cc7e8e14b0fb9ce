import { on } from '../core/on'
import { refund } from '../rules/refunds'

/** The result is the bank's own reply, as a JSON text. */
on('POST nongBankPay/merchantRefundAmount', ({ data, user, db }) => {
  const ErrorMessage = refund(db, user, String(data.refundType), String(data.orderNo))
  return JSON.stringify({ MSG: { Message: { TrxResponse: { ReturnCode: ErrorMessage ? '9999' : '0000', ErrorMessage } } } })
})
