import { config } from '@/config'
import type { Position } from '@/device/position'
import type { PickedPlace } from '@/kit'
import { recordsOf } from '@/kit/records'
import { fetchJson } from '../request'
import { areaOf, asText, type Geocode, type Name } from './amap'

interface Regeo {
  status: string
  regeocode: { addressComponent?: Geocode['regeocode']['addressComponent']; pois?: unknown }
}

type FoundPlace = Omit<PickedPlace, 'address'> & { address?: Name }
const toPlaces = (found: unknown): PickedPlace[] => recordsOf<FoundPlace>(found).map(place => ({ ...place, address: asText(place.address) }))

const ask = <T extends object>(service: string, fields: Record<string, string>) =>
  fetchJson<T>(`${config.amapURL}${service}?${new URLSearchParams({ key: config.placeSearchKey, ...fields })}`)

/** Returns the address of a point and the places around it, nearest first, or undefined if the map service knows none. */
export async function lookAround({ longitude, latitude }: Position | Record<keyof Position, string>) {
  const { status, regeocode } = await ask<Regeo>('geocode/regeo', { location: `${longitude},${latitude}`, extensions: 'all', poitype: '' })
  if (status !== '1' || !regeocode) return undefined
  return { ...areaOf(regeocode.addressComponent ?? { province: '', city: '', district: '' }), pois: toPlaces(regeocode.pois) }
}

/** Returns places in a city whose name or address contains the keywords. */
export async function findPlaces(keywords: string, city: string): Promise<PickedPlace[]> {
  const { pois } = await ask<{ pois?: unknown }>('place/text', { citylimit: 'true', keywords, city, types: '' })
  return toPlaces(pois)
}
