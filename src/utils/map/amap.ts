import { config } from '@/config'
import { currentPosition } from '@/device/position'
import { globalData, type LocationRecord } from '@/store/globalData'
import { Failed } from '../outcome'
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

export const getLocationAsync = currentPosition

/** Where the person is, with address and weather: found out once per run, kept in `globalData`. */
export async function getLocation(): Promise<LocationRecord> {
  if (globalData.hasLocation) return globalData.location
  const { longitude, latitude } = await getLocationAsync()
  const { regeocode } = (await geocode(`${longitude},${latitude}`)).data
  if (!regeocode?.addressComponent) throw new Failed('No address for this point')
  const address = asText(regeocode.formatted_address)
  const adcode = asText(regeocode.addressComponent.adcode)
  const { province, city, district } = areaOf(regeocode.addressComponent)
  const live = (await getWeather(adcode)).data.lives?.[0]
  if (!live) throw new Failed('No weather for this place')

  const { city: chosen, temperature } = globalData.location
  globalData.location = {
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
  globalData.hasLocation = true
  return globalData.location
}
