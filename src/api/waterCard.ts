import { get, getMany, post, put } from '@/utils/operation'

/** Ends an irrigation run whose pump has already stopped. */
export const createDryIrrigationOrder = put('irrigation/irrigationUseRecord/closeOrder')
export const getBywaterCardNum = getMany('irrigation/waterCardRechargeOrder/getBywaterCardNum')
export const queryByUserId = get('irrigation/waterCardManagement/queryByUserId')
export const queryByWaterCardNum = getMany('irrigation/irrigationUseRecord/queryByWaterCardNum')
export const queryDetailByMcuId = get('irrigation/irrigationEquipmentInformation/queryDetailByMcuId')
/** `snCode` is a part of the code or name. Without `areaKey` the wells of all areas are searched. */
export const queryHyd = get('irrigation/irrigationEquipmentInformation/queryHydropowerListNoPage')
/** Payment methods of an area; unavailable ones are null. */
export const queryIsEnterByAreaKey = get('payMerchantManagement/payMerchantManagement/queryIsEnterByAreaKey')
/** Returns a list. Anything else is an error that the page shows. */
export const rechargeRecord = get('irrigation/waterCardRechargeOrder/selectListByAdminCard')
/** Starts or stops a pump, paid from a water card. */
export { remoteSwitchEquipment as remoteSwitchqp } from './hydropower'
/** Returns the id of the new recharge. */
export const wateradd = post('irrigation/waterCardRechargeOrder/add')
