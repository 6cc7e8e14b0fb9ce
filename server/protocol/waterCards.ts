import { protocol } from '../core/protocol'

const newRecharge = 'createBy cardNum money adminCard cziphone'
const recharge = 'id money payWay orderStatus createTime realname username'

protocol('GET irrigation/waterCardManagement/queryByUserId', { answers: 'balance cardNum areaKey' })
protocol('GET payMerchantManagement/payMerchantManagement/queryIsEnterByAreaKey', { takes: 'areaKey', answers: 'wx zfb' })
protocol('POST irrigation/waterCardRechargeOrder/add', { takes: newRecharge })
protocol('POST irrigation/waterCardRechargeOrder/PaymentCallback', { takes: 'id payWay' })
protocol('GET irrigation/waterCardRechargeOrder/getBywaterCardNum', { takes: 'waterCardNum', answers: recharge })
protocol('GET irrigation/waterCardRechargeOrder/selectListByAdminCard', { takes: 'createTime', answers: recharge })
protocol('GET irrigation/irrigationUseRecord/queryByWaterCardNum', {
  takes: 'waterCardNum status', answers: 'id mcuId devSn siteName createTime money ramainingBalance usageAmount status',
})
protocol('PUT irrigation/irrigationUseRecord/closeOrder', { takes: 'id' })
