import type { WellRepair } from '@/domain/irrigationDevice'
import type { KeeperCommand, WellKeeper, WellUse, WellUser } from '@/domain/wellUse'
import { get, getMany, onlyByTap, post } from '@/utils/operation'

/** Marks the fee of an irrigation run as paid. */
export const payFess = get<unknown, { id: string }>('irrigationUseRecordHydropower/irrigationUseRecordHydropower/payFess', onlyByTap)
/** For users who don't manage a well the server sends an empty text, "null" or nothing. Only a record with `responsibleId` is valid. */
export const queryByPhone = get<Partial<WellKeeper> | string | null, { snCode: string; phone: string }>('responsible/irrigationResponsible/queryByPhone')
export const queryBySnCode = getMany<WellUser, { snCode: string }>('irrigationUseRecordHydropower/irrigationUseRecordHydropower/queryBySnCode')
export const queryBySnCodeUser = getMany<WellUse, { snCode: string; userName: string }>('irrigationUseRecordHydropower/irrigationUseRecordHydropower/queryBySnCodeUser')
export const questionAdd = post<unknown, WellRepair>('irrigation/irrigationWellHouseWarranty/add')
export const remoteSwitchEquipment = post<unknown, KeeperCommand>('irrigationUseRecordHydropower/irrigationUseRecordHydropower/remoteSwitchEquipment')
