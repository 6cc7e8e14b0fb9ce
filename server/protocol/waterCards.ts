import { allChannels } from '../../src/domain/payChannel'
import { protocol } from '../core/protocol'

const newRecharge = 'createBy cardNum money adminCard cziphone'
const recharge = `${newRecharge} id payWay orderStatus createTime realname username`

protocol({
  'GET irrigation/waterCardManagement/queryByUserId': { answers: 'balance cardNum areaKey' },
  'GET payMerchantManagement/payMerchantManagement/queryIsEnterByAreaKey': { takes: 'areaKey', answers: allChannels.join(' ') },
  'POST irrigation/waterCardRechargeOrder/add': { takes: newRecharge },
  'POST irrigation/waterCardRechargeOrder/PaymentCallback': { takes: 'id payWay' },
  'GET irrigation/waterCardRechargeOrder/getBywaterCardNum': { takes: 'waterCardNum', answers: recharge },
  'GET irrigation/waterCardRechargeOrder/selectListByAdminCard': { takes: 'createTime', answers: recharge },
  'GET irrigation/irrigationUseRecord/queryByWaterCardNum': {
    takes: 'waterCardNum status', answers: 'id mcuId devSn siteName createTime money ramainingBalance usageAmount status',
  },
  'PUT irrigation/irrigationUseRecord/closeOrder': { takes: 'id' },
})
