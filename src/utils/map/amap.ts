import { config } from '@/config'
import { currentPosition, type Position } from '@/device/position'
import { Refused } from '@/kit/outcome'
import { globalData, type LocationRecord } from '@/store/globalData'
import { fetchJson } from '../request'

interface Reply<T> {
  status: number
  data: Partial<T>
}

/** Calls the map service. Its data can be incomplete. */
async function ask<T extends object>(path: string, parameters: string): Promise<Reply<T>> {
  return { status: 200, data: await fetchJson<T>(`${config.amapURL}${path}?key=${config.amapKey}&${parameters}`) }
}

/** The map service returns an empty list for a missing name. */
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

/** Joins names of nested areas. A city that is its own province or district is named only once. */
export const joinAreas = (...names: (string | undefined)[]) => [...new Set(names)].join('')

const municipalities = ['北京市', '天津市', '上海市', '重庆市']

/** Municipalities such as Beijing have no city, only a province. Some towns have no city either and lie directly below their province. */
export function areaOf(names: AreaNames) {
  const [province, district] = [asText(names.province), asText(names.district)]
  const city = asText(names.city) || (municipalities.includes(province) ? province : district)
  return { province, city, district, area: joinAreas(province, city, district) }
}

/** Returns the address of a point "longitude,latitude". */
export const geocode = (point: string) => ask<Geocode>('geocode/regeo', `location=${point}`)

export const getWeather = (adcode: string) =>
  ask<{ lives: { temperature: string; weather: string }[] }>('weather/weatherInfo', `city=${adcode}&extensions=base`)

/** Returns the weather forecast for a city by its name. */
export const getForecast = (city: string) =>
  ask<{ forecasts: { casts?: { daytemp: string }[] }[] }>('weather/weatherInfo', `city=${encodeURIComponent(city)}&extensions=all`)

/** Finds a city or district by its name; `center` is "longitude,latitude". */
export const district = (name: string) =>
  ask<{ districts: { center: string }[] }>('config/district', `keywords=${encodeURIComponent(name)}&extensions=base`)

/** Returns address and weather for the phone's position. If the user has chosen another city, that city and its temperature stay. */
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

/** Returns the phone's position with address and weather. Loads them only if the phone has moved. */
export async function getLocation(): Promise<LocationRecord> {
  if (globalData.hasLocation && globalData.location.address) return globalData.location
  const mine = underWay ??= findPlace()
  try {
    const place = await mine
    // If the phone has moved meanwhile, a newer request is running
    if (mine === underWay) Object.assign(globalData, { location: place, hasLocation: true })
    return place
  } finally {
    if (mine === underWay) underWay = undefined
  }
}

/** Within about 30 m, the accuracy of a phone. */
const isNear = (one: Position, other: Position) => Math.hypot(one.longitude - other.longitude, one.latitude - other.latitude) < 0.0003

/**
 * Returns the phone's current position. All pages get it from here, so that `globalData.location` is always up to date. After a move the
 * old address is removed at once and the new one is loaded in the background.
 */
export async function getLocationAsync(): Promise<Position> {
  const here = await currentPosition()
  const { hasLocation, location } = globalData
  if (!hasLocation || !isNear(here, location)) {
    const noAddress = { address: '', city_current: '', adcode: '', district: '', province: '', point: '' }
    Object.assign(globalData, { location: { ...location, ...here, ...noAddress }, hasLocation: true })
    underWay = undefined
  }
  // Pages that need the address load it themselves and handle the error
  getLocation().catch(() => {})
  return here
}
