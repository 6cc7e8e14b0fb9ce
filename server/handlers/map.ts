/*
 * Answers address, weather, district and place queries in the map provider's format, from the
 * seeded areas. Each handler first returns missing or invalid for bad parameters, then looks up an
 * area and wraps its result in found. A place name or code that matches no area is a successful
 * reply with an empty list, not an error. Figures are turned into text on the way out.
 */
import dayjs from 'dayjs'
import { onExternal, paged } from '../core/on'
import { stamp } from '../core/database'
import { type Area, cityOf, districtAt, districtsOf, findAreas, metres, nearest, provinceOf, toPoint } from '../seed/areas'
import { addressAt, type Place, placesAround, townPlaces } from '../seed/places'
import { weatherOf } from '../seed/weather'

/** Replies in the format of the map provider's web service. */
const found = (reply: object) => ({ status: '1', info: 'OK', infocode: '10000', ...reply })
const missing = { status: '0', info: 'MISSING_REQUIRED_PARAMS', infocode: '20001' }
const invalid = { status: '0', info: 'INVALID_PARAMS', infocode: '20000' }

/**
 * Leaving the parameter out means base, but an empty text is refused.
 */
const isExtension = (extensions = 'base') => ['base', 'all'].includes(extensions)

const toPoi = ({ id, name, address, point }: Place) => ({ id, name, address, location: point.join() })

onExternal<{ location?: string; extensions?: string }>('GET map/geocode/regeo', ({ data: { location, extensions } }) => {
  if (!location) return missing
  // Takes exactly two decimal numbers with one comma and no spaces: "115.5,35.2" passes, "115.5"
  // does not.
  if (!/^-?\d+(\.\d+)?,-?\d+(\.\d+)?$/.test(location) || !isExtension(extensions)) return invalid

  const point = toPoint(location)
  const area = districtAt(point)
  // For a missing text the provider sends an empty list: abroad, and as the city of a municipality such as Beijing
  const names = {
    province: area ? provinceOf(area).name : [],
    city: (area && cityOf(area)) ?? [],
    district: area?.name ?? [],
    adcode: area?.adcode ?? [],
  }
  // The distance stays a number until after the sort; as text, "1000" would come before "20".
  const near = (area ? placesAround(point) : []).map(place => ({ ...toPoi(place), distance: metres(point, place.point) }))
  near.sort((a, b) => a.distance - b.distance)
  return found({
    regeocode: {
      formatted_address: area ? addressAt(point) : [],
      addressComponent: { country: area ? '中国' : [], ...names },
      ...(extensions === 'all' && { pois: near.map(place => ({ ...place, distance: String(place.distance) })) }),
    },
  })
})

onExternal<{ city?: string; extensions?: string }>('GET map/weather/weatherInfo', ({ data: { city, extensions } }) => {
  if (!city) return missing
  if (!isExtension(extensions)) return invalid
  const [area] = findAreas(city)
  // The empty list goes under the same key that a successful reply would use.
  if (!area) return found({ count: '0', [extensions === 'all' ? 'forecasts' : 'lives']: [] })

  const head = { province: provinceOf(area).name, city: area.name, adcode: area.adcode, reporttime: stamp(dayjs().startOf('hour')) }
  if (extensions === 'all') {
    const casts = [0, 1, 2, 3].map(ahead => weatherOf(area, ahead)).map(day => ({
      date: day.date, week: String(day.week), dayweather: day.byDay, nightweather: day.byNight, daytemp: String(day.high),
      nighttemp: String(day.low), daywind: day.wind, nightwind: day.wind, daypower: day.force, nightpower: day.force,
    }))
    return found({ count: '1', forecasts: [{ ...head, casts }] })
  }
  // The temperature is the day's high, the same figure the forecast gives as daytemp for today.
  const { byDay, high, wind, force, humidity } = weatherOf(area)
  const live = { ...head, weather: byDay, temperature: String(high), winddirection: wind, windpower: force, humidity: String(humidity) }
  return found({ count: '1', lives: [live] })
})

/**
 * Calls itself with one level fewer for each step down. With levels 1 the direct children appear,
 * each with an empty list below it.
 */
const toDistrict = ({ adcode, name, level, centre, areas }: Area, levels: number): object =>
  ({ adcode, name, center: centre.join(), level, districts: levels > 0 ? areas.map(area => toDistrict(area, levels - 1)) : [] })

onExternal<{ keywords?: string; subdistrict?: string }>('GET map/config/district', ({ data: { keywords, subdistrict = '1' } }) => {
  if (!keywords) return missing
  if (!/^[0-3]$/.test(subdistrict)) return invalid
  const districts = findAreas(keywords).map(area => toDistrict(area, Number(subdistrict)))
  return found({ count: String(districts.length), districts })
})

interface Search {
  keywords?: string
  city?: string
  offset?: string
  page?: string
}

onExternal<Search>('GET map/place/text', ({ data: { keywords, city, offset = '20', page } }) => {
  if (!keywords) return missing
  // An empty city falls back to the default town too, and only the first matching area is
  // searched.
  const [town] = findAreas(city || '菏泽市')
  if (!town) return found({ count: '0', pois: [] })

  const districts = districtsOf(town)
  const inDistrict = (district: Area) => {
    const pname = provinceOf(district).name
    // An area without a city takes its own name in a province or autonomous region, so 济源市 in 河南省
    // is its own city. In a municipality it takes the name above it, so 东城区 gets 北京市.
    const cityname = cityOf(district) ?? (/省|自治区/.test(pname) ? district.name : pname)
    return (place: Place) => ({ ...toPoi(place), pname, cityname, adname: district.name, adcode: district.adcode })
  }
  // Town places carry no district of their own, so they are given the one nearest to the town's
  // centre.
  const places = [
    ...townPlaces(town).map(inDistrict(nearest(districts, town.centre))),
    ...districts.flatMap(district => placesAround(district.centre).map(inDistrict(district))),
  ]
  const words = keywords.toLowerCase()
  // The three texts are joined, so a district name finds all places in that district.
  const matching = places.filter(({ adname, address, name }) => (adname + address + name).toLowerCase().includes(words))
  // The total counts the matches before paging.
  const { records, total } = paged(matching, { pageNo: Number(page), pageSize: Number(offset) })
  return found({ count: String(total), pois: records })
})
