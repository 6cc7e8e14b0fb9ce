import { protocol } from '../core/protocol'

const wechatParameters = { takes: 'mainOrderId type', answers: 'appId nonceStr prepay_id timestamp signature' } as const

protocol('GET sys/common/getEntryStatus', { takes: 'userId', answers: 'wx zfb' })
protocol('GET agricultural_material_order/agriculturalMaterialOrder/GetWeChatPayParameters', wechatParameters)
protocol('GET irrigation/waterCardRechargeOrder/GetWeChatPayParameters', wechatParameters)
protocol('GET wechat/wechatPayOrder/queryByOrderId', { takes: 'id' })
protocol('POST sys/alipay/appPay', { takes: 'orderNo totalAmount orderType' })
protocol('GET sys/alipay/appTradeQuery', { takes: 'outTradeNo' })
protocol('POST nongBankPay/merchantRefundAmount', {
  takes: 'orderDate orderTime orderNo newOrderNo currencyCode trxAmount refundType merRefundAccountFlag createBy userId',
})
