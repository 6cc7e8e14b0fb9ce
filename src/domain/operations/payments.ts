/*
 * Types the payment requests: getting what a channel needs in order to pay, querying an order
 * afterwards, reading entry status and refunding through the bank. WeChat answers with a parameter
 * object, while appPay for Alipay answers with a string, so the two cannot share handling.
 */
import type { BankRefund } from '../merchant'
import type { Channel, WechatParameters } from '../payChannel'

/**
 * What can be paid for; the irrigation key accepts only 'WaterCard' of these four.
 */
type Paid = 'goods' | 'machine' | 'work' | 'WaterCard'

declare module '../operation' {
  // getEntryStatus maps each Channel to an optional value of type unknown, so test a value before
  // relying on it.
  interface Operations {
    'GET irrigation/waterCardRechargeOrder/GetWeChatPayParameters': { takes: { mainOrderId: string; type: 'WaterCard' }; answers: WechatParameters }
    'GET agricultural_material_order/agriculturalMaterialOrder/GetWeChatPayParameters': { takes: { mainOrderId: string; type: Paid }; answers: WechatParameters }
    'GET sys/alipay/appTradeQuery': { takes: { outTradeNo: string }; answers: string }
    'GET sys/common/getEntryStatus': { takes: { userId: string }; answers: { [K in Channel]?: unknown } }
    'POST nongBankPay/merchantRefundAmount': { takes: BankRefund; answers: string }
    'GET wechat/wechatPayOrder/queryByOrderId': { takes: { id: string }; answers: string }
    'POST sys/alipay/appPay': { takes: { orderNo: string; totalAmount: number | string; orderType: Paid }; answers: string }
  }
}
