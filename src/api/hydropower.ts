import { get, getMany, onlyByTap, post } from '@/utils/operation'

/** Marks the fee of an irrigation run as paid. */
export const payFess = get('irrigationUseRecordHydropower/irrigationUseRecordHydropower/payFess', onlyByTap)
/** For users who don't manage a well the server sends an empty text, "null" or nothing. Only a record with `responsibleId` is valid. */
export const queryByPhone = get('responsible/irrigationResponsible/queryByPhone')
export const queryBySnCode = getMany('irrigationUseRecordHydropower/irrigationUseRecordHydropower/queryBySnCode')
export const queryBySnCodeUser = getMany('irrigationUseRecordHydropower/irrigationUseRecordHydropower/queryBySnCodeUser')
/** Reports a damaged well. */
export const questionAdd = post('irrigation/irrigationWellHouseWarranty/add')
export const remoteSwitchEquipment = post('irrigationUseRecordHydropower/irrigationUseRecordHydropower/remoteSwitchEquipment')
