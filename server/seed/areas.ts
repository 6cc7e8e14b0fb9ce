import { areaList } from '@vant/area-data'
import map from './areas.json'

/** longitude, latitude */
export type Point = [number, number]

export interface Area {
  adcode: string
  name: string
  level: 'province' | 'city' | 'district'
  centre: Point
  within?: Area
  areas: Area[]
}

export const toPoint = (text: string) => text.split(',').map(Number) as Point

/** Distance in metres, accurate enough for short distances. */
export const metres = (a: Point, b: Point) =>
  Math.round(111_320 * Math.hypot((a[0] - b[0]) * Math.cos((a[1] * Math.PI) / 180), a[1] - b[1]))

/** Spreads points evenly around a centre, the way the seeds of a sunflower lie. Point 0 is the centre. */
export function pointAround([longitude, latitude]: Point, index: number, degrees: number): Point {
  const away = degrees * Math.sqrt(index)
  return [longitude + away * Math.cos(2.4 * index), latitude + away * Math.sin(2.4 * index)].map(one => Number(one.toFixed(6))) as Point
}

function knownCentre(code: string): Point | undefined {
  const centre = (map.centres as Record<string, string>)[code]
  return centre ? toPoint(centre) : undefined
}

const cityList = Object.entries(areaList.city_list)
const districtList = Object.entries(areaList.county_list)
const under = (list: [string, string][], start: string) => list.filter(([adcode]) => adcode.startsWith(start))

function buildProvince([adcode, name]: [string, string]): Area {
  const start = adcode.slice(0, 2)
  const province: Area = { adcode, name, level: 'province', centre: knownCentre(`${start}01`)!, areas: [] }
  for (const [cityCode, cityName] of under(cityList, start)) {
    const centre = knownCentre(cityCode.slice(0, 4)) ?? province.centre
    const city: Area = { adcode: cityCode, name: cityName, level: 'city', centre, within: province, areas: [] }
    // Municipalities, the two special regions and some counties have no city between them and the province
    const cityless = cityName === name || name.endsWith('特别行政区') || /直辖|^县$/.test(cityName)
    if (!cityless) province.areas.push(city)
    const within = cityless ? province : city
    under(districtList, cityCode.slice(0, 4)).forEach(([code, district], index) => {
      const its = knownCentre(code) ?? pointAround(centre, index, 0.09)
      within.areas.push({ adcode: code, name: district, level: 'district', centre: its, within, areas: [] })
    })
  }
  return province
}

const provinces = Object.entries(areaList.province_list).map(buildProvince)
const cities = provinces.flatMap(province => province.areas).filter(area => area.level === 'city')

export const districtsOf = (area: Area): Area[] => (area.level === 'district' ? [area] : area.areas.flatMap(districtsOf))
const everyDistrict = provinces.flatMap(districtsOf)

/** All cities, with the four municipalities. */
export const allCities = [...provinces.filter(one => /^(11|12|31|50)/.test(one.adcode)), ...cities]

/** Larger areas first, because a name stands for the province rather than for a district of the same name. */
const everyArea = [...provinces, ...cities, ...everyDistrict]

/** The name of a district's city. Districts of a municipality have none. */
export const cityOf = (area: Area) => (area.within?.level === 'city' ? area.within.name : undefined)

export const provinceOf = (area: Area): Area => (area.within ? provinceOf(area.within) : area)

/** Finds areas by their code, name or the beginning of the name. An outdated code finds the city or province around it. */
export function findAreas(text: string): Area[] {
  const conditions: ((area: Area) => boolean)[] = /^\d{6}$/.test(text)
    ? [text, `${text.slice(0, 4)}00`, `${text.slice(0, 2)}0000`].map(code => area => area.adcode === code)
    : [area => area.name === text, area => area.name === `${text}市`, area => area.name.startsWith(text)]
  return conditions.map(condition => everyArea.filter(condition)).find(found => found.length) ?? []
}

const border = map.outline.map(toPoint)

/** Whether a point is in China. If so, a line from it to the east crosses the border an odd number of times. */
function inChina([x, y]: Point): boolean {
  const crossed = border.filter(([x1, y1], index) => {
    const [x2, y2] = border.at(index - 1)!
    return y1 > y !== y2 > y && x < x1 + ((x2 - x1) * (y - y1)) / (y2 - y1)
  })
  return crossed.length % 2 === 1
}

export const nearest = (areas: Area[], point: Point) =>
  areas.reduce((best, one) => (metres(point, one.centre) < metres(point, best.centre) ? one : best))

export const districtAt = (point: Point) => (inChina(point) ? nearest(everyDistrict, point) : undefined)
