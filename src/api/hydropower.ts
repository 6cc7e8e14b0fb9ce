import { get, post } from '@/utils/operation'

export const payFess = get('irrigationUseRecordHydropower/irrigationUseRecordHydropower/payFess')
export const queryByPhone = get('responsible/irrigationResponsible/queryByPhone')
export const queryBySnCode = get('irrigationUseRecordHydropower/irrigationUseRecordHydropower/queryBySnCode')
export const queryBySnCodeUser = get('irrigationUseRecordHydropower/irrigationUseRecordHydropower/queryBySnCodeUser')
export const questionAdd = post('irrigation/irrigationWellHouseWarranty/add')
export const remoteSwitchEquipment = post('irrigationUseRecordHydropower/irrigationUseRecordHydropower/remoteSwitchEquipment')
