/** A controller at a well, with its pump and its meters. */
export interface IrrigationDevice {
  id: string
  /** the code that is printed on it */
  mcuId: string
  devSn: string
  snCode: string
  siteName: string
  model: string
  /** "0" offline */
  online: string
  /** 1 while the pump runs */
  isUse: number
  /** the water card that pays for the running pump */
  cardNum: string
  /** m³ and kWh */
  sumWater: number
  sumEle: number
  longitude: number
  latitude: number
  /** the position once more, as the map on the web reads it */
  lng: string
  lat: string
  devStatus: string
}
