/** A controller at a well, with its pump and meters. */
export interface IrrigationDevice {
  id: string
  /** code printed on the device */
  mcuId: string
  /** the well number */
  devSn: string
  snCode: string
  siteName: string
  model: string
  /** 0: offline */
  online: number
  /** 1: the pump is running */
  isUse: number
  /** water card that pays for the running pump; masked for other users */
  cardNum?: string
  /** total water in m³ and electricity in kWh */
  sumWater: number
  sumEle: number
  /** position in GCJ-02, as numbers and once more as texts */
  longitude: number
  latitude: number
  lng: string | null
  lat: string | null
  devStatus: string
}

export const isOffline = ({ online }: Pick<IrrigationDevice, 'online'>) => online === 0

export const isRunning = ({ isUse }: Pick<IrrigationDevice, 'isUse'>) => isUse === 1

type Position = Partial<Pick<IrrigationDevice, 'lng' | 'lat' | 'longitude' | 'latitude'>>

/** Position of a device. Undefined if none was ever set: `lng` is null or "0.000000" then. */
export function positionOf({ lng, lat, longitude, latitude }: Position) {
  if (lng === null || lng === '0.000000') return undefined
  const [east, north] = (lng && lat ? [lng, lat] : [longitude, latitude]).map(Number) as [number, number]
  return east && north ? { longitude: east, latitude: north } : undefined
}

/** The wells of an area, and how many of them are in each state. */
export interface WellList {
  irrigationEquipmentInformationIPage?: IrrigationDevice[]
  OnlineNumber: number
  NotOnline: number
  runNumber: number
  stopNumber: number
}

/** All wells, for a map. */
export interface WellMap {
  OnlineCount: number
  OfflineCount: number
  EquipmentList: IrrigationDevice[]
}

/** Starts or stops a pump. `preDepositAmount` is in yuan. */
export type PumpCommand = { mcuId: string; cardNum: string } & ({ cmdCode: 'OPEN_PUMP'; preDepositAmount: string } | { cmdCode: 'CLOSE_PUMP' })

/** Report of a broken well. */
export interface WellRepair {
  contacts: string
  contactNumber: string
  detailedAddress: string
  wellNo: string
  problemDescribe: string
  /** stored paths joined by "," */
  damagedImage: string
}
