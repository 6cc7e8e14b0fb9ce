
/** A controller at a well, with its pump and its meters. */
export interface IrrigationDevice {
  id: string
  /** the code that is printed on it */
  mcuId: string
  /** the well number */
  devSn: string
  snCode: string
  siteName: string
  model: string
  /** 0 offline */
  online: number
  /** 1 while the pump runs */
  isUse: number
  /** the water card that pays for the running pump; others see it masked */
  cardNum?: string
  /** m³ and kWh */
  sumWater: number
  sumEle: number
  /** its place in GCJ-02, twice: as numbers and as texts */
  longitude: number
  latitude: number
  lng: string | null
  lat: string | null
  devStatus: string
}

export const isOffline = ({ online }: Pick<IrrigationDevice, 'online'>) => online === 0

export const isRunning = ({ isUse }: Pick<IrrigationDevice, 'isUse'>) => isUse === 1

type Position = Partial<Pick<IrrigationDevice, 'lng' | 'lat' | 'longitude' | 'latitude'>>

/** Where a device stands, by the pair that it has; one that was never given a place has no `lng` to speak of. */
export function placeOf({ lng, lat, longitude, latitude }: Position) {
  if (lng === null || lng === '0.000000') return undefined
  const [east, north] = (lng && lat ? [lng, lat] : [longitude, latitude]).map(Number) as [number, number]
  return east && north ? { longitude: east, latitude: north } : undefined
}

/** The wells of an area, with how many of them are in which state. */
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

/** What a card holder tells a pump. Amounts are in yuan. */
export type PumpCommand = { mcuId: string; cardNum: string } & ({ cmdCode: 'OPEN_PUMP'; preDepositAmount: string } | { cmdCode: 'CLOSE_PUMP' })

/** What somebody tells of a broken well. */
export interface WellRepair {
  contacts: string
  contactNumber: string
  detailedAddress: string
  wellNo: string
  problemDescribe: string
  /** stored paths joined by "," */
  damagedImage: string
}
