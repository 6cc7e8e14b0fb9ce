import { config } from '@/config'
import { currentPosition, type Position } from '@/device/position'
import { globalData, type LocationRecord } from '@/store/globalData'
import { Refused } from '../outcome'
import { fetchJson } from '../request'

interface Reply<T> {
  status: number
  data: Partial<T>
}

/** Asks the map provider; callers look into `data` for what they need. */
async function ask<T extends object>(path: string, parameters: string): Promise<Reply<T>> {
  return { status: 200, data: await fetchJson<T>(`${config.amapURL}${path}?key=${config.amapKey}&${parameters}`) }
}

/** The provider writes an absent name as an empty list. */
export type Name = string | []
export const asText = (name?: Name) => (typeof name === 'string' ? name : '')

interface AreaNames {
  province: Name
  city: Name
  district: Name
}

export interface Geocode {
  regeocode: {
    formatted_address: Name
    addressComponent: AreaNames & { adcode: Name }
  }
}

/** What lies in one another, from the province on: a city that is its own province or district is named once. */
export const joinAreas = (...names: (string | undefined)[]) => [...new Set(names)].join('')

const municipalities = ['北京市', '天津市', '上海市', '重庆市']

/**
 * Province, city and district of a place, and all three in one text. Places without a city lie in a municipality, which is
 * one itself, or in a town right under its province.
 */
export function areaOf(names: AreaNames) {
  const [province, district] = [asText(names.province), asText(names.district)]
  const city = asText(names.city) || (municipalities.includes(province) ? province : district)
  return { province, city, district, area: joinAreas(province, city, district) }
}

/** The address of a point, "longitude,latitude". */
export const geocode = (point: string) => ask<Geocode>('geocode/regeo', `location=${point}`)

export const getWeather = (adcode: string) =>
  ask<{ lives: { temperature: string; weather: string }[] }>('weather/weatherInfo', `city=${adcode}&extensions=base`)

/** Today and the next days in a city, by its name. */
export const getForecast = (city: string) =>
  ask<{ forecasts: { casts?: { daytemp: string }[] }[] }>('weather/weatherInfo', `city=${encodeURIComponent(city)}&extensions=all`)

/** A city or district by its name; `center` is "longitude,latitude". */
export const district = (name: string) =>
  ask<{ districts: { center: string }[] }>('config/district', `keywords=${encodeURIComponent(name)}&extensions=base`)

/** Within some 30 m, about what a phone can tell. */
const isNear = (one: Position, other: Position) => Math.hypot(one.longitude - other.longitude, one.latitude - other.latitude) < 0.0003

/** where the phone was when it was last asked */
let newest: Position

/**
 * Finds address and weather of a point and makes all of it the app's place, or nothing. A city that the person has chosen
 * stays, and so does a place that the phone has told since.
 */
async function moveTo(point: Position): Promise<LocationRecord> {
  newest = point
  const { longitude, latitude } = point
  const { regeocode } = (await geocode(`${longitude},${latitude}`)).data
  if (!regeocode?.addressComponent) throw new Refused('No address for this point')
  const address = asText(regeocode.formatted_address)
  const adcode = asText(regeocode.addressComponent.adcode)
  const { province, city, district } = areaOf(regeocode.addressComponent)
  const live = (await getWeather(adcode)).data.lives?.[0]
  if (!live) throw new Refused('No weather for this place')

  const { city: chosen, temperature } = globalData.location
  const place: LocationRecord = {
    longitude,
    latitude,
    address,
    city,
    city_current: city,
    adcode,
    district,
    province,
    point: address.replace(joinAreas(province, city), ''),
    temperature: `${live.temperature}°C`,
    weather: live.weather,
    ...globalData.isCityChosen && { city: chosen, temperature },
  }
  if (isNear(point, newest)) Object.assign(globalData, { location: place, hasLocation: true })
  return place
}

/**
 * Where the phone is now. Every page asks here, so that the app's place moves along: at once, and without the address of
 * before, which would be that of another place. The new one follows.
 */
export async function getLocationAsync(): Promise<Position> {
  const here = await currentPosition()
  const { hasLocation, location } = globalData
  if (hasLocation && location.address && isNear(here, location)) return here
  const noAddress = { address: '', city_current: '', adcode: '', district: '', province: '', point: '' }
  Object.assign(globalData, { location: { ...location, ...here, ...noAddress }, hasLocation: true })
  // Whoever needs the address asks again
  moveTo(here).catch(() => {})
  return here
}

/** Where the person is, with address and weather. The phone is asked once per run, unless a page has asked it since. */
export async function getLocation(): Promise<LocationRecord> {
  const { hasLocation, location } = globalData
  if (hasLocation && location.address) return location
  return moveTo(hasLocation ? { longitude: location.longitude, latitude: location.latitude } : await currentPosition())
}
