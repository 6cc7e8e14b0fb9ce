import { seed } from '../core/village'
import { villagePlaces } from './places'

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

declare module '../core/village' {
  interface Village {
    irrigationDevices: IrrigationDevice[]
  }
}

seed('irrigationDevices', () =>
  villagePlaces.filter(place => place.name.endsWith('机井')).map(({ name, point: [longitude, latitude] }, index) => ({
    id: String(74901 + index),
    mcuId: `8675520400${3101 + index}`,
    devSn: `QH${String(index + 1).padStart(3, '0')}`,
    snCode: `371702${String(100101 + index)}`,
    siteName: name,
    model: name.replace('青禾村', ''),
    online: index === 2 ? '0' : '1',
    isUse: 0,
    cardNum: '',
    sumWater: [18_640, 9_215, 12_380][index] ?? 0,
    sumEle: [6_520, 3_180, 4_410][index] ?? 0,
    longitude,
    latitude,
    lng: longitude.toFixed(6),
    lat: latitude.toFixed(6),
    devStatus: '1',
  })))
