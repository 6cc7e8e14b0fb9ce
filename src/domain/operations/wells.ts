/*
 * Types the requests for wells, their devices, keepers and users. `queryByPhone` may answer a
 * keeper with missing fields, a text or null, so a caller has to tell these apart before reading a
 * field. `remoteSwitchEquipment` takes the commands of keepers and of pumps alike.
 */
import type { IrrigationDevice, PumpCommand, WellList, WellMap, WellRepair } from '../irrigationDevice'
import type { KeeperCommand, WellKeeper, WellUse, WellUser } from '../wellUse'

declare module '../operation' {
  // Keys are compared letter by letter, so callers must write `payFess` exactly as it stands.
  // Coordinates may be passed as numbers or as text, and `areaKey` may be null as well as missing.
  interface Operations {
    'GET irrigationUseRecordHydropower/irrigationUseRecordHydropower/payFess': { takes: { id: string } }
    'GET responsible/irrigationResponsible/queryByPhone': { takes: { snCode: string; phone: string }; answers: Partial<WellKeeper> | string | null }
    'GET irrigationUseRecordHydropower/irrigationUseRecordHydropower/queryBySnCode': { takes: { snCode: string }; answers: WellUser[] }
    'GET irrigationUseRecordHydropower/irrigationUseRecordHydropower/queryBySnCodeUser': { takes: { snCode: string; userName: string }; answers: WellUse[] }
    'POST irrigation/irrigationWellHouseWarranty/add': { takes: WellRepair }
    'POST irrigationUseRecordHydropower/irrigationUseRecordHydropower/remoteSwitchEquipment': { takes: KeeperCommand | PumpCommand }
    'GET irrigation/toChineseAddress/lngAndLatChineseAdr': { takes: { lng: number | string; lat: number | string }; answers: string }
    'GET irrigation/irrigationEquipmentInformation/queryIrrigatorDetail': { takes: { id: string }; answers: IrrigationDevice }
    'GET irrigation/irrigationEquipmentInformation/queryRemoteList': { answers: WellMap }
    'GET irrigation/irrigationEquipmentInformation/queryDetailByMcuId': { takes: { mcuId: string }; answers: IrrigationDevice }
    'GET irrigation/irrigationEquipmentInformation/queryHydropowerListNoPage': { takes: { snCode: string; userId: string; areaKey?: string | null }; answers: WellList }
  }
}
