import { config } from '@/config'
import { fetchJson } from '@/utils/request'
import { Missing, simulate } from './phone'

/** An order for WeChat Pay, signed by the app server. */
export interface WechatOrder {
  appid: string
  noncestr: string
  package: 'Sign=WXPay'
  partnerid: string
  prepayid: string
  timestamp: string
  sign: string
}

/**
 * Opens the payment service. Returns true if the user has paid, false if not, and undefined if the service's answer was lost: only the
 * app server knows the result then.
 */
async function pay(service: 'wxpay' | 'alipay', title: string, order: WechatOrder | string): Promise<boolean | undefined> {
  try {
    const outcome = await simulate(service, [order], title, { 支付成功: 'success', 支付失败: 'fail', 取消支付: 'cancel' })
    if (outcome !== 'success') return false
  } catch (error) {
    if (error instanceof Missing) return false
    throw error
  }
  return fetchJson<{ paid: boolean }>(config.cashierURL + service, { order }).then(({ paid }) => paid, () => undefined)
}

export const payByWechat = (order: WechatOrder) => pay('wxpay', '微信支付：请确认付款', order)
/** `order` is a text that the app server has signed. */
export const payByAlipay = (order: string) => pay('alipay', '支付宝：请确认付款', order)
