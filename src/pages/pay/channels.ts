import { ref } from 'vue'
import { appTradeQuery, queryByOrderId as queryWechatTrade, type WechatParameters } from '@/api/payment'
import { config } from '@/config'
import { payByAlipay, payByWechat } from '@/device/payment'
import { showModal, showToast, storage, usePage } from '@/kit'
import { Refused, SignedOut } from '@/utils/outcome'
import { useUntilAnswered } from '@/utils/untilAnswered'

/** As the server names them where it says which are open. */
export type Channel = 'wx' | 'zfb'
export type OpenChannels = { [K in Channel]?: unknown }

/** A payment that was begun: where, and the id under which it is known there. */
interface Payment { channel: Channel; id: string }

const tradeTexts: Record<string, string> = {
  TRADE_SUCCESS: '支付成功',
  WAIT_BUYER_PAY: '等待买家付款',
  TRADE_CLOSED: '未付款交易超时关闭，或支付完成后全额退款',
  TRADE_FINISHED: '交易结束，不可退款',
}
const isPaid = (state: string) => state === 'SUCCESS' || state === 'TRADE_SUCCESS'
const isOver = (state: string) => isPaid(state) || state === 'TRADE_CLOSED' || state === 'TRADE_FINISHED'

const readUnsettled = (): Record<string, Payment | undefined> => storage.get('unsettledPayments') || {}

/**
 * Lets the person pay for something, `what` names it. Until the end of a payment is known the phone remembers it, also when
 * the page is left or the app is closed: whoever comes back asks how it ended, instead of paying twice.
 */
export function usePayment(what: string) {
  const page = usePage()
  const untilAnswered = useUntilAnswered(3000)
  const asking = ref(false)
  const unsettled = () => readUnsettled()[what]
  const remember = (payment?: Payment) => storage.set('unsettledPayments', { ...readUnsettled(), [what]: payment })
  /** Answers how to take it back, when it is certain that nothing was paid this time. */
  function begin(payment: Payment) {
    const earlier = unsettled()
    remember(payment)
    return () => remember(earlier)
  }

  /** Without an answer nobody knows whether the money has gone, so this asks until one comes. */
  const ask = ({ channel, id }: Payment) =>
    untilAnswered(() => (channel === 'wx' ? queryWechatTrade({ id }) : appTradeQuery({ outTradeNo: id })))

  async function findState(payment: Payment) {
    asking.value = true
    try {
      const state = await ask(payment)
      // Whoever has left the page by now hears of it when they come back
      if (isOver(state) && page.inSight()) remember()
      return state
    } catch (error) {
      // The server knows of no money that could still come, unless it only asks for a new login
      if (error instanceof Refused && !(error instanceof SignedOut)) remember()
      throw error
    } finally {
      asking.value = false
    }
  }

  /** An earlier payment of which nobody had heard the end, if the money has come. */
  async function findPaid() {
    const earlier = unsettled()
    if (!earlier || !isPaid(await findState(earlier))) return
    // Nobody is told on another page
    await page.wait(0)
    return earlier
  }

  /** Lets the person pay what the app server has prepared at WeChat, and says how it went; true once it is paid. */
  async function payAtWechat({ appId, nonceStr, prepay_id, timestamp, signature }: WechatParameters, id: string) {
    const payment: Payment = { channel: 'wx', id }
    const takeBack = begin(payment)
    const sent = await payByWechat({
      appid: appId,
      noncestr: nonceStr,
      package: 'Sign=WXPay',
      partnerid: config.weChatMerchantId,
      prepayid: prepay_id,
      timestamp,
      sign: signature,
    })
    if (sent === false) {
      takeBack()
      showToast('支付失败')
      return false
    }
    const hasCome = isPaid(await findState(payment))
    if (hasCome) showToast('支付成功', { icon: 'success' })
    else showToast('还没有收到付款')
    return hasCome
  }

  /** The same at Alipay, with the text that the app server has signed. */
  async function payAtAlipay(order: string, id: string) {
    const payment: Payment = { channel: 'zfb', id }
    const takeBack = begin(payment)
    if (await payByAlipay(order) === false) {
      takeBack()
      void showModal({ title: '支付失败', cancelText: '' })
      return false
    }
    const state = await findState(payment)
    if (tradeTexts[state]) showToast(tradeTexts[state])
    return isPaid(state)
  }

  return { asking, unsettled, findPaid, payAtWechat, payAtAlipay }
}
