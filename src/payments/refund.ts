import { appTradeQuery, merchantRefundAmount, queryByOrderId as queryWechatTrade } from '@/api/payment'
import { bankAgrees, bankMessage, type BankRefund } from '@/domain/merchant'
import type { Amount } from '@/domain/money'
import { PaidBy } from '@/domain/payChannel'
import { chinaTime } from '@/domain/time'
import { showLoading, showToast, storage } from '@/kit'
import { Failed, ignoreRefusal, LoginRequired, Refused } from '@/kit/outcome'
import { me } from '@/store/me'
import { offerServiceCall } from '@/utils/offerServiceCall'

/** the current time in the bank's format */
const currentTime = () => chinaTime().format('YYYY/MM/DD HH:mm:ss')

/**
 * What this phone knows of refunds, by the order's id. It's stored, because the app may close before the order is cancelled: the next try must
 * then only cancel it, as the bank refuses a second refund. "asked": no answer has come, so the money may be back or not.
 */
const refunds = () => storage.get('refunds') || {}
const note = (id: string, state?: 'asked' | 'done') => storage.set('refunds', { ...refunds(), [id]: state })

const unknownRefusal = '退款失败，请稍后再试'

/** Returns the bank's error message, or an empty text if it has accepted. */
function readRefusal(reply: string): string {
  const answer = bankMessage(reply)?.TrxResponse
  if (!answer) throw new Failed('Not a reply of the bank')
  return bankAgrees(answer) ? '' : answer.ErrorMessage || unknownRefusal
}

interface RefundedOrder {
  id: string
  totalOrderPrice: Amount
  /** only the payer's view of an order says so */
  payWay?: PaidBy
}

/** Whether the payment service says that the money is back. Alipay also closes payments that were never made, so the order has to say how it was paid. */
const isReturned = async ({ id, payWay }: RefundedOrder) => (Number(payWay) === PaidBy.alipay
  ? await appTradeQuery({ outTradeNo: id }).catch(ignoreRefusal) === 'TRADE_CLOSED'
  : await queryWechatTrade({ id }).catch(ignoreRefusal) === 'REFUND')

async function askBank(refundType: BankRefund['refundType'], { id, totalOrderPrice }: RefundedOrder, more: Partial<BankRefund>) {
  const [orderDate = '', orderTime = ''] = currentTime().split(' ')
  const endLoading = showLoading('退款中')
  return merchantRefundAmount({
    orderDate, orderTime, orderNo: id, currencyCode: '156', trxAmount: totalOrderPrice, refundType, createBy: me.id, ...more,
  }).then(readRefusal).finally(endLoading)
}

/**
 * Refunds a paid order. Returns false if the bank refuses, and the user knows why. If it is called again for a refunded order, because a later
 * step has failed, it returns true at once. `more` are additional fields that some pages send.
 */
export async function refundOrder(refundType: BankRefund['refundType'], order: RefundedOrder, more: Partial<BankRefund> = {}): Promise<boolean> {
  const { id } = order
  const earlier = refunds()[id]
  if (earlier === 'done') return true
  if (!earlier || !await isReturned(order)) {
    note(id, 'asked')
    const refusal = await askBank(refundType, order, more).catch(error => {
      if (!(error instanceof Refused)) throw error
      note(id, earlier)
      if (!earlier || error instanceof LoginRequired) throw error
      return error.message || unknownRefusal
    })
    if (refusal) {
      note(id, earlier)
      // The bank also refuses what it has refunded before
      if (earlier) void offerServiceCall('不清楚钱是否已经退回', '上次申请退款时没有收到结果，这次没有再退。请核对账单；如果钱已退回，订单还没有取消，')
      else showToast(refusal, { duration: 2000 })
      return false
    }
  }
  note(id, 'done')
  return true
}
