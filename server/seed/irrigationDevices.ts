import type { IrrigationDevice } from '../../src/domain/irrigationDevice'
import { seed } from '../core/village'
import { villagePlaces } from './places'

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
