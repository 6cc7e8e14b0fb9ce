import { ref } from 'vue'
import type { WechatParameters } from '@/api/payment'
import { config } from '@/config'
import { fromShell } from '@/device/shell'
import type { Channel } from '@/domain/payChannel'
import { showModal, showToast, usePage } from '@/kit'
import { keepPayment, openPayment, openPaymentKeys, type PayableOrder, readOrder, readTrade, settle } from '@/openPayments'
import { untilAnswered } from '@/utils/untilAnswered'

const tradeTexts: Record<string, string> = {
  TRADE_SUCCESS: '支付成功',
  WAIT_BUYER_PAY: '等待买家付款',
  TRADE_CLOSED: '未付款交易超时关闭，或支付完成后全额退款',
  TRADE_FINISHED: '交易结束，不可退款',
}

/** Pays an order or a recharge. `key` identifies it on this phone; `openPayments` says how nobody pays twice. */
export function usePayment(key: string) {
  const page = usePage()
  const isQuerying = ref(false)

  async function query<T>(ask: () => Promise<T>) {
    isQuerying.value = true
    try {
      return await ask()
    } finally {
      isQuerying.value = false
    }
  }

  /** Finds out whether there is still something to pay. If that is unclear, the user decides. A new recharge has no `order` yet. */
  async function check(order?: PayableOrder) {
    for (const earlier of openPaymentKeys(key)) {
      const outcome = await query(() => settle(earlier))
      // Never resolves on a closed page, so nothing is shown on another page
      await page.wait(0)
      if (outcome === 'paid') return outcome
      if (outcome === 'unclear') {
        const isUnpaid = await showModal({
          title: '您可能已经付过款',
          message: '微信或支付宝有一笔付款，但订单还没有更新。请先核对账单，不要重复付款。',
          confirmText: '没付过，继续',
          cancelText: '先不付款',
        })
        if (!isUnpaid) return outcome
        keepPayment(earlier)
      }
    }
    return order ? readOrder(order) : 'unpaid'
  }

  /** Keeps the payment while WeChat or Alipay is open. Returns whether the user has paid, or undefined if that is unknown. */
  async function openWallet(channel: Channel, order: PayableOrder, pay: () => Promise<boolean | undefined>) {
    const earlier = openPayment(key)
    keepPayment(key, { ...order, channel })
    const sent = await pay()
    if (sent === false) keepPayment(key, earlier)
    return sent
  }

  /** Pays with the parameters from the server and shows the result. Returns whether the user has paid. */
  async function payAtWechat({ appId, nonceStr, prepay_id, timestamp, signature }: WechatParameters, order: PayableOrder) {
    const pay = fromShell('payByWechat')
    const sent = await openWallet('wx', order, () => pay({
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
    const hasPaid = await query(async () => {
      if (await untilAnswered(() => readTrade(key)) !== 'SUCCESS') return false
      return await settle(key) !== 'unclear' || sent === true
    })
    if (hasPaid) showToast('支付成功', { icon: 'success' })
    else showToast('还没有收到付款')
    return hasPaid
  }

  /** Pays with the order text that the server has signed for Alipay, and shows the result. Returns whether the user has paid. */
  async function payAtAlipay(text: string, order: PayableOrder) {
    const pay = fromShell('payByAlipay')
    if (await openWallet('zfb', order, () => pay(text)) === false) {
      void showModal({ title: '支付失败', cancelText: '' })
      return false
    }
    return query(async () => {
      const trade = await untilAnswered(() => readTrade(key))
      if (tradeTexts[trade]) showToast(tradeTexts[trade])
      if (trade !== 'TRADE_SUCCESS') return false
      await settle(key)
      return true
    })
  }

  return { isQuerying, check, payAtWechat, payAtAlipay }
}
