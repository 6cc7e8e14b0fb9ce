import { data } from '@/static/dataJson/city.json'

/** A city of the list that comes with the app. */
export interface CityEntry {
  citycode: number
  /** the short name */
  name: string
  /** capital initials of its syllables */
  pinyin: string
  ishot: boolean
  /** the letter under which it stands */
  nameType: string
}

export const alphabet: string[] = data.alphabet

const cities: CityEntry[] = data.list.map(one => ({ ...one, nameType: one.pinyin[0]! }))

export const cityList = [...new Set(cities.map(one => one.nameType))]
  .map(nameType => ({ nameType, list: cities.filter(one => one.nameType === nameType) }))

/** By letters of the reading, or by characters of the name. */
export const findCities = (text: string) =>
  cities.filter(({ pinyin, name }) => pinyin.toLowerCase().includes(text.toLowerCase()) || name.includes(text))

/** What the index bar writes for a section. */
export const letterTransform = (section: string) => ({ area: '当前', record: '历史' })[section] ?? section
