import { ref } from 'vue'
import { config } from '@/config'
import { fromShell } from '@/device/shell'
import type { PayableOrder, Payment, WechatParameters } from '@/domain/payChannel'
import { showModal, showToast, usePage } from '@/kit'
import { Refused } from '@/kit/outcome'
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

  /** Asks the server for the state of a payment that the user has just made. */
  const readOwnTrade = (payment: Payment) => query(() => readTrade(payment)).catch(error => {
    if (error instanceof Refused && error.message) showToast(error.message)
    throw error
  })

  /** Users who have left the page may miss the toast. They are told before their next recharge. */
  const end = (payment: Payment) => payment.type === 'WaterCard' && page.isVisible() && endRecharge(payment)

  /**
   * Pays with the parameters from the server and shows the result. Returns whether the user has paid, or undefined if they have left the page
   * by now: they would take a late wallet for that of their next payment.
   */
  async function payAtWechat({ appId, nonceStr, prepay_id, timestamp, signature }: WechatParameters, order: PayableOrder) {
    if (!page.isVisible()) return
    const pay = fromShell('payByWechat')
    const payment = newPayment(order, 'wx')
    const sent = await openWallet(payment, () => pay({
      appid: appId,
      noncestr: nonceStr,
      package: 'Sign=WXPay',
      partnerid: config.weChatMerchantId,
      prepayid: prepay_id,
      timestamp,
      sign: signature,
    }))
    if (sent === false) {
      showToast('支付失败')
      return false
    }
    const trade = await readOwnTrade(payment)
    const isPaid = trade === 'SUCCESS' && (await findOut(payment, trade) !== 'unclear' || sent === true)
    if (isPaid) {
      showToast('支付成功', { icon: 'success' })
      end(payment)
    } else showToast('还没有收到付款')
    return isPaid
  }

  /** The same with the order text that the server has signed for Alipay. */
  async function payAtAlipay(text: string, order: PayableOrder) {
    if (!page.isVisible()) return
    const pay = fromShell('payByAlipay')
    const payment = newPayment(order, 'zfb')
    if (await openWallet(payment, () => pay(text)) === false) {
      void showModal({ title: '支付失败', cancelText: '' })
      return false
    }
    const trade = await readOwnTrade(payment)
    if (tradeTexts[trade]) showToast(tradeTexts[trade])
    if (trade !== 'TRADE_SUCCESS') return false
    await findOut(payment, trade)
    end(payment)
    return true
  }

  return { isQuerying, findOut, payAtWechat, payAtAlipay }
}
