import { merchantRefundAmount } from '@/api/payment'
import { bankAgrees, bankMessage } from '@/domain/merchant'
import type { Amount } from '@/domain/money'
import { chinaTime } from '@/domain/time'
import { showLoading, showToast } from '@/kit'
import { me } from '@/store/me'
import { Failed } from './outcome'

/** The time as the bank writes it. */
const currentTime = () => chinaTime().format('YYYY/MM/DD HH:mm:ss')

/** ids of orders whose money has gone back */
const refunded = new Set<string>()

/** What the bank has against it, or an empty text. */
function readRefusal(reply: string): string {
  const answer = bankMessage(reply)?.TrxResponse
  if (!answer) throw new Failed('Not a reply of the bank')
  return bankAgrees(answer) ? '' : answer.ErrorMessage || '退款失败，请稍后再试'
}

/**
 * Gives the money of a paid order back. It does so once: when what follows has failed, whoever asks again goes straight on.
 * False when the bank keeps the money; then the person has read why. `more` are fields that some pages add.
 */
export async function refundOrder(
  refundType: 'AgrMachine' | 'AgrMaterial',
  order: { id: string; totalOrderPrice: Amount },
  more: object = {},
): Promise<boolean> {
  if (refunded.has(order.id)) return true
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
    else refunded.add(order.id)
    return !refusal
  } finally {
    done()
  }
}
