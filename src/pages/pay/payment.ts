import { ref } from 'vue'
import { appTradeQuery, queryByOrderId as queryWechatTrade, type WechatParameters } from '@/api/payment'
import { config } from '@/config'
import { fromShell } from '@/device/shell'
import { showModal, showToast, storage, usePage } from '@/kit'
import { Refused, LoginRequired } from '@/utils/outcome'
import { useUntilAnswered } from '@/utils/untilAnswered'

/** WeChat Pay or Alipay, as the server names them. */
export type Channel = 'wx' | 'zfb'
/** The channels that the payee accepts. */
export type OpenChannels = { [K in Channel]?: unknown }

/** A payment that the user has started. `id` identifies it at the payment channel. */
interface Payment { channel: Channel; id: string }

const tradeTexts: Record<string, string> = {
  TRADE_SUCCESS: '支付成功',
  WAIT_BUYER_PAY: '等待买家付款',
  TRADE_CLOSED: '未付款交易超时关闭，或支付完成后全额退款',
  TRADE_FINISHED: '交易结束，不可退款',
}
const isPaid = (state: string) => state === 'SUCCESS' || state === 'TRADE_SUCCESS'
const isFinal = (state: string) => isPaid(state) || state === 'TRADE_CLOSED' || state === 'TRADE_FINISHED'

const allPending = (): Record<string, Payment | undefined> => storage.get('unsettledPayments') || {}

/**
 * Pays the order or recharge that `key` identifies. A payment is stored on the phone until its result is known, also when the user
 * leaves the page or closes the app. The next visit asks for that result first, so that nobody pays twice.
 */
export function usePayment(key: string) {
  const page = usePage()
  const untilAnswered = useUntilAnswered(3000)
  const isQuerying = ref(false)
  const pendingPayment = () => allPending()[key]
  const setPending = (payment?: Payment) => storage.set('unsettledPayments', { ...allPending(), [key]: payment })

  /** Asks the server for the state of a payment, again after every network error. */
  async function queryState({ channel, id }: Payment) {
    isQuerying.value = true
    try {
      const state = await untilAnswered(() => (channel === 'wx' ? queryWechatTrade({ id }) : appTradeQuery({ outTradeNo: id })))
      // A user who has left the page would miss the result. The payment stays pending, so that the next visit shows it
      if (isFinal(state) && page.isVisible()) setPending()
      return state
    } catch (error) {
      // The server refuses a payment that can't succeed any more. A lost login says nothing about the payment
      if (error instanceof Refused && !(error instanceof LoginRequired)) setPending()
      throw error
    } finally {
      isQuerying.value = false
    }
  }

  /** Returns the pending payment of an earlier visit, if it has been paid. */
  async function findPaid() {
    const earlier = pendingPayment()
    if (!earlier || !isPaid(await queryState(earlier))) return
    // Never resolves on a closed page, so the caller shows nothing on another page
    await page.wait(0)
    return earlier
  }

  /** Opens WeChat Pay with the parameters from the server and shows the result. Returns whether the user has paid. */
  async function payAtWechat({ appId, nonceStr, prepay_id, timestamp, signature }: WechatParameters, id: string) {
    const pay = fromShell('payByWechat')
    const payment: Payment = { channel: 'wx', id }
    const earlier = pendingPayment()
    setPending(payment)
    const sent = await pay({
      appid: appId,
      noncestr: nonceStr,
      package: 'Sign=WXPay',
      partnerid: config.weChatMerchantId,
      prepayid: prepay_id,
      timestamp,
      sign: signature,
    })
    if (sent === false) {
      setPending(earlier)
      showToast('支付失败')
      return false
    }
    const hasPaid = isPaid(await queryState(payment))
    if (hasPaid) showToast('支付成功', { icon: 'success' })
    else showToast('还没有收到付款')
    return hasPaid
  }

  /** Opens Alipay with the order text that the server has signed, and shows the result. Returns whether the user has paid. */
  async function payAtAlipay(order: string, id: string) {
    const pay = fromShell('payByAlipay')
    const payment: Payment = { channel: 'zfb', id }
    const earlier = pendingPayment()
    setPending(payment)
    if (await pay(order) === false) {
      setPending(earlier)
      void showModal({ title: '支付失败', cancelText: '' })
      return false
    }
    const state = await queryState(payment)
    if (tradeTexts[state]) showToast(tradeTexts[state])
    return isPaid(state)
  }

  return { isQuerying, pendingPayment, findPaid, payAtWechat, payAtAlipay }
}
