import { merchantRefundAmount } from '@/api/payment'
import { bankAgrees, bankMessage } from '@/domain/merchant'
import type { Amount } from '@/domain/money'
import { chinaTime } from '@/domain/time'
import { showLoading, showToast, storage } from '@/kit'
import { me } from '@/store/me'
import { Failed } from './outcome'

/** the current time in the bank's format */
const currentTime = () => chinaTime().format('YYYY/MM/DD HH:mm:ss')

/**
 * Ids of refunded orders. They are stored, because the app may close before the order is cancelled: the next try must then only cancel it,
 * as the bank refuses a second refund.
 */
const refundedOrders = () => storage.get<string[]>('refundedOrders') || []

/** Returns the bank's error message, or an empty text if it has accepted. */
function readRefusal(reply: string): string {
  const answer = bankMessage(reply)?.TrxResponse
  if (!answer) throw new Failed('Not a reply of the bank')
  return bankAgrees(answer) ? '' : answer.ErrorMessage || '退款失败，请稍后再试'
}

/**
 * Refunds a paid order. Returns false and shows a toast if the bank refuses. If it is called again for a refunded order, because a later
 * step has failed, it returns true at once. `more` are additional fields that some pages send.
 */
export async function refundOrder(
  refundType: 'AgrMachine' | 'AgrMaterial',
  order: { id: string; totalOrderPrice: Amount },
  more: object = {},
): Promise<boolean> {
  if (refundedOrders().includes(order.id)) return true
  const [orderDate, orderTime] = currentTime().split(' ')
  const done = showLoading('退款中')
  try {
    const refusal = readRefusal(await merchantRefundAmount({
      orderDate,
      orderTime,
      orderNo: order.id,
      currencyCode: '156',
      trxAmount: order.totalOrderPrice,
      refundType,
      createBy: me.id,
      ...more,
    }))
    if (refusal) showToast(refusal)
    else storage.set('refundedOrders', [...refundedOrders(), order.id])
    return !refusal
  } finally {
    done()
  }
}
