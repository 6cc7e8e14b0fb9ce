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

/** Address and weather of the point that the phone has told, or tells now. A city that the person has chosen stays. */
async function findPlace(): Promise<LocationRecord> {
  const { longitude, latitude } = globalData.hasLocation ? globalData.location : await currentPosition()
  const { regeocode } = (await geocode(`${longitude},${latitude}`)).data
  if (!regeocode?.addressComponent) throw new Refused('No address for this point')
  const address = asText(regeocode.formatted_address)
  const adcode = asText(regeocode.addressComponent.adcode)
  const { province, city, district } = areaOf(regeocode.addressComponent)
  const live = (await getWeather(adcode)).data.lives?.[0]
  if (!live) throw new Refused('No weather for this place')

  const { city: chosen, temperature } = globalData.location
  return {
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
}

let underWay: Promise<LocationRecord> | undefined

/** Where the person is, with address and weather: found out once, and again when the phone has moved. */
export async function getLocation(): Promise<LocationRecord> {
  if (globalData.hasLocation && globalData.location.address) return globalData.location
  const mine = underWay ??= findPlace()
  try {
    const place = await mine
    // The phone may have told another place since
    if (mine === underWay) Object.assign(globalData, { location: place, hasLocation: true })
    return place
  } finally {
    if (mine === underWay) underWay = undefined
  }
}

/** Within some 30 m, about what a phone can tell. */
const isNear = (one: Position, other: Position) => Math.hypot(one.longitude - other.longitude, one.latitude - other.latitude) < 0.0003

/**
 * Where the phone is now. Every page asks here, so that the app's place moves along: at once, and without the address of
 * before, which would be that of another place. The new one follows.
 */
export async function getLocationAsync(): Promise<Position> {
  const here = await currentPosition()
  const { hasLocation, location } = globalData
  if (!hasLocation || !isNear(here, location)) {
    const noAddress = { address: '', city_current: '', adcode: '', district: '', province: '', point: '' }
    Object.assign(globalData, { location: { ...location, ...here, ...noAddress }, hasLocation: true })
    underWay = undefined
  }
  // Whoever needs the address asks again
  getLocation().catch(() => {})
  return here
}
