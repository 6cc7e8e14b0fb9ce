import { appTradeQuery, queryByOrderId as queryWechatTrade, type WechatParameters } from '@/api/payment'
import { config } from '@/config'
import { payByAlipay, payByWechat } from '@/device/payment'
import { showModal, showToast } from '@/kit'

/** As the server names them where it says which are open. */
export type Channel = 'wx' | 'zfb'
export type OpenChannels = { [K in Channel]?: unknown }

/** Lets the person pay what the app server has prepared at WeChat, and says how it went; true once it is paid. */
export async function payAtWechat({ appId, nonceStr, prepay_id, timestamp, signature }: WechatParameters, id: string) {
  const sent = await payByWechat({
    appid: appId,
    noncestr: nonceStr,
    package: 'Sign=WXPay',
    partnerid: config.weChatMerchantId,
    prepayid: prepay_id,
    timestamp,
    sign: signature,
  })
  if (!sent) showToast('支付失败')
  const isPaid = sent && await queryWechatTrade({ id }) === 'SUCCESS'
  if (isPaid) showToast('支付成功', { icon: 'success' })
  return isPaid
}

const tradeTexts: Record<string, string> = {
  TRADE_SUCCESS: '支付成功',
  WAIT_BUYER_PAY: '等待买家付款',
  TRADE_CLOSED: '未付款交易超时关闭，或支付完成后全额退款',
  TRADE_FINISHED: '交易结束，不可退款',
}

/** The same at Alipay, with the text that the app server has signed. */
export async function payAtAlipay(order: string, outTradeNo: string) {
  if (!await payByAlipay(order)) {
    void showModal({ title: '支付失败', cancelText: '' })
    return false
  }
  const state = await appTradeQuery({ outTradeNo })
  if (tradeTexts[state]) showToast(tradeTexts[state])
  return state === 'TRADE_SUCCESS'
}
