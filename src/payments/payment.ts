import { ref } from 'vue'
import { config } from '@/config'
import { fromShell, onAnswer } from '@/device/shell'
import type { PayableOrder, Payment, WechatParameters } from '@/domain/payChannel'
import { emitAppEvent, showModal, showToast, usePage } from '@/kit'
import { Refused } from '@/kit/outcome'
import { newestOnly } from '@/utils/newest'
import { untilAnswered } from '@/utils/untilAnswered'
import { endRecharge, newPayment, openWallet, settle } from './openPayments'
import { readTrade } from './payableOrders'

const tradeTexts: Record<string, string> = {
  TRADE_SUCCESS: '支付成功',
  WAIT_BUYER_PAY: '等待买家付款',
  TRADE_CLOSED: '未付款交易超时关闭，或支付完成后全额退款',
  TRADE_FINISHED: '交易结束，不可退款',
}

/** Pays an order or a recharge. `openPayments` says how nobody pays twice. */
export function usePayment() {
  const page = usePage()
  const isQuerying = ref(false)

  async function query<T>(ask: () => Promise<T>) {
    isQuerying.value = true
    try {
      return await untilAnswered(ask)
    } finally {
      isQuerying.value = false
    }
  }

  const findOut = (payment: Payment, trade?: string) => query(() => settle(payment, trade))

  /** the payment that was opened last on this page */
  let opened: Payment | undefined
  /**
   * Returns a function that asks the server for the state of a payment which the user makes now. It gets the answer of WeChat or Alipay. If there is
   * none, and the user has left the page or opened another payment, it returns undefined: the orders will show what has become of this one.
   */
  function tradeReader(payment: Payment) {
    opened = payment
    const newest = newestOnly()
    return async (sent?: boolean) => {
      if (sent === undefined && (!page.isOnTop() || payment !== opened)) return
      try {
        return await newest(query(() => readTrade(payment)))
      } catch (error) {
        if (error instanceof Refused && error.message) showToast(error.message)
        throw error
      }
    }
  }

  async function end(payment: Payment, next?: () => void) {
    // Users who have left the page may miss the toast. They are told before their next recharge
    if (!page.isOnTop()) emitAppEvent('refreshData')
    else if (payment.type === 'WaterCard') endRecharge(payment)
    if (!next) return
    await page.wait(1000)
    next()
  }

  /**
   * Pays with the parameters from the server and shows the result. Who has paid goes on to `next`. Returns false if the user has left the page by
   * now: they would take a late wallet for that of their next payment.
   */
  async function payAtWechat({ appId, nonceStr, prepay_id, timestamp, signature }: WechatParameters, order: PayableOrder, next?: () => void) {
    if (!page.isVisible()) return false
    const pay = fromShell('payByWechat')
    const payment = newPayment(order, 'wx')
    const readOwnTrade = tradeReader(payment)
    const answer = openWallet(payment, () => pay({
      appid: appId,
      noncestr: nonceStr,
      package: 'Sign=WXPay',
      partnerid: config.weChatMerchantId,
      prepayid: prepay_id,
      timestamp,
      sign: signature,
    }))
    await onAnswer(answer, async sent => {
      if (sent === false) return showToast('支付失败')
      const trade = await readOwnTrade(sent)
      if (trade === undefined) return false
      const isPaid = trade === 'SUCCESS' && (await findOut(payment, trade) !== 'unclear' || sent === true)
      if (!isPaid) {
        showToast('还没有收到付款')
        return false
      }
      showToast('支付成功', { icon: 'success' })
      await end(payment, next)
    })
    return true
  }

  /** The same with the order text that the server has signed for Alipay. */
  async function payAtAlipay(text: string, order: PayableOrder, next: () => void) {
    if (!page.isVisible()) return false
    const pay = fromShell('payByAlipay')
    const payment = newPayment(order, 'zfb')
    const readOwnTrade = tradeReader(payment)
    await onAnswer(openWallet(payment, () => pay(text)), async sent => {
      if (sent === false) return void showModal({ title: '支付失败', cancelText: '' })
      const trade = await readOwnTrade(sent)
      if (trade && tradeTexts[trade]) showToast(tradeTexts[trade])
      if (trade !== 'TRADE_SUCCESS') return false
      await findOut(payment, trade)
      await end(payment, next)
    })
    return true
  }

  return { isQuerying, findOut, payAtWechat, payAtAlipay }
}
