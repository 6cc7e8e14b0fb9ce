import type { IrrigationDevice, PumpCommand, WellList } from '@/domain/irrigationDevice'
import type { Channel } from '@/domain/payChannel'
import type { IrrigationRun, Recharge, RechargeForm, RunState, WaterCard } from '@/domain/waterCard'
import { get, getMany, post, put } from '@/utils/operation'

/** Ends an irrigation run whose pump has already stopped. */
export const createDryIrrigationOrder = put<unknown, { id: string }>('irrigation/irrigationUseRecord/closeOrder')
export const getBywaterCardNum = getMany<Recharge, { waterCardNum: string }>('irrigation/waterCardRechargeOrder/getBywaterCardNum')
export const queryByUserId = get<WaterCard, never>('irrigation/waterCardManagement/queryByUserId')
export const queryByWaterCardNum = getMany<IrrigationRun, { waterCardNum: string; status: RunState }>('irrigation/irrigationUseRecord/queryByWaterCardNum')
export const queryDetailByMcuId = get<IrrigationDevice, { mcuId: string }>('irrigation/irrigationEquipmentInformation/queryDetailByMcuId')
/** `snCode` is a part of the code or name. Without `areaKey` the wells of all areas are searched. */
export const queryHyd = get<WellList, { snCode: string; userId: string; areaKey?: string | null }>('irrigation/irrigationEquipmentInformation/queryHydropowerListNoPage')
/** Payment methods of an area; unavailable ones are null. */
export const queryIsEnterByAreaKey = get<{ [K in Channel]?: unknown }, { areaKey: string }>('payMerchantManagement/payMerchantManagement/queryIsEnterByAreaKey')
/** Returns a list. Anything else is an error that the page shows. */
export const rechargeRecord = get<unknown, { pageNo: number; pageSize: number; createTime: string }>('irrigation/waterCardRechargeOrder/selectListByAdminCard')
export const remoteSwitchqp = post<unknown, PumpCommand>('irrigationUseRecordHydropower/irrigationUseRecordHydropower/remoteSwitchEquipment')
/** Returns the id of the new recharge. */
export const wateradd = post<string, RechargeForm>('irrigation/waterCardRechargeOrder/add')
