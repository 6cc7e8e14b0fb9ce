import { get, post, put } from '@/utils/operation'

export const createDryIrrigationOrder = put('irrigation/irrigationUseRecord/closeOrder')
export const getBywaterCardNum = get('irrigation/waterCardRechargeOrder/getBywaterCardNum')
export const queryByUserId = get('irrigation/waterCardManagement/queryByUserId')
export const queryByWaterCardNum = get('irrigation/irrigationUseRecord/queryByWaterCardNum')
export const queryDetailByMcuId = get('irrigation/irrigationEquipmentInformation/queryDetailByMcuId')
export const queryHyd = get('irrigation/irrigationEquipmentInformation/queryHydropowerListNoPage')
export const queryIsEnterByAreaKey = get('payMerchantManagement/payMerchantManagement/queryIsEnterByAreaKey')
export const rechargeRecord = get('irrigation/waterCardRechargeOrder/selectListByAdminCard')
export const remoteSwitchqp = post('irrigationUseRecordHydropower/irrigationUseRecordHydropower/remoteSwitchEquipment')
export const wateradd = post('irrigation/waterCardRechargeOrder/add')

// No page calls these
export const equipmentUsageRecordlist = get('irrigation/equipmentUsageRecord/list')
