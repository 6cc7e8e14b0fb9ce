import type { IrrigationDevice, WellRepair } from '../../src/domain/irrigationDevice'
import { allChannels, type Channel } from '../../src/domain/payChannel'
import { changedOnClosing } from '../core/closing'
import { seed } from '../core/database'
import { pointAround } from './areas'
import { stableRandom, villagePlaces, villages } from './places'
import { people } from './users'

export interface StoredWell extends Omit<IrrigationDevice, 'cardNum'> {
  areaKey: string
  /** accepts commands, but the pump never starts */
  isStuck?: boolean
  /** when its pump started, in milliseconds */
  since?: number
}

declare module '../core/database' {
  interface Database {
    irrigationDevices: StoredWell[]
    /** `admin` is a user id; `channels` are the ways to pay there */
    irrigationAreas: { areaKey: string; admin: string; channels: Channel[] }[]
    wellRepairs: (WellRepair & { id: string; createBy: string; createTime: string })[]
  }
}

export const villageArea = '371702001'
const nextArea = '371702002'

seed('irrigationAreas', ({ users }) => [
  { areaKey: villageArea, admin: people.operator.id, channels: allChannels },
  { areaKey: nextArea, admin: users.at(-1)!.id, channels: ['zfb'] },
])

/** Thirty wells stand around every village. */
const others = villages.slice(1).flatMap(({ name, point }, village, { length }) =>
  Array.from({ length: 30 }, (_, index) => ({
    name: `${name.replace(/^.*镇/, '')}${index + 1}号机井`,
    point: pointAround(point, index, 0.0025),
    area: village === length - 1 ? nextArea : villageArea,
  })))

seed('irrigationDevices', () =>
  [...villagePlaces.filter(place => place.name.endsWith('机井')).map(place => ({ ...place, area: villageArea })), ...others].map(({ name, point, area }, index): StoredWell => {
    const [longitude, latitude] = point
    const number = String(index + 1).padStart(3, '0')
    return {
      id: String(74901 + index),
      mcuId: `MCU371702${number}`,
      devSn: `1${number}`,
      snCode: `371702100${number}`,
      siteName: name,
      model: name.replace('青禾村', ''),
      online: index === 2 || (index > 4 && stableRandom(name) < 0.06) ? 0 : 1,
      isUse: 0,
      isStuck: index === 3,
      sumWater: 4000 + Math.round(16_000 * stableRandom(name, 'water')),
      sumEle: 1500 + Math.round(6000 * stableRandom(name, 'electricity')),
      longitude,
      latitude,
      lng: longitude.toFixed(6),
      lat: latitude.toFixed(6),
      devStatus: '1',
      areaKey: area,
    }
  }))

seed('wellRepairs', () => [])
changedOnClosing('wellRepairs', { createBy: '' })
