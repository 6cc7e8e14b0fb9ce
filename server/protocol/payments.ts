import { allChannels } from '../../src/domain/payChannel'
import { protocol } from '../core/protocol'

const wechatParameters = { takes: 'mainOrderId type', answers: 'appId nonceStr prepay_id timestamp signature' }

protocol({
  'GET sys/common/getEntryStatus': { takes: 'userId', answers: allChannels.join(' ') },
  'GET agricultural_material_order/agriculturalMaterialOrder/GetWeChatPayParameters': wechatParameters,
  'GET irrigation/waterCardRechargeOrder/GetWeChatPayParameters': wechatParameters,
  'GET wechat/wechatPayOrder/queryByOrderId': { takes: 'id' },
  'POST sys/alipay/appPay': { takes: 'orderNo totalAmount orderType' },
  'GET sys/alipay/appTradeQuery': { takes: 'outTradeNo' },
  'POST nongBankPay/merchantRefundAmount': {
    takes: `orderDate orderTime orderNo newOrderNo currencyCode trxAmount refundType merRefundAccountFlag splitMerInfo splitMerchantID
      templateSplitAccInfo splitAcc splitAmount createBy userId`,
  },
})
