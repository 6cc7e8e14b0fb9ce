import { data } from '@/static/dataJson/city.json'

/** A city of the list that is part of the app. */
export interface CityEntry {
  citycode: number
  /** the short name */
  name: string
  /** first letters of the name's syllables, in capitals */
  pinyin: string
  ishot: boolean
  /** first letter of `pinyin`, by which the list is grouped */
  nameType: string
}

export const alphabet: string[] = data.alphabet

const cities: CityEntry[] = data.list.map(one => ({ ...one, nameType: one.pinyin[0]! }))

export const cityList = [...new Set(cities.map(one => one.nameType))]
  .map(nameType => ({ nameType, list: cities.filter(one => one.nameType === nameType) }))

/**
 * Searches by pinyin initials or by characters of the name, which may stand in a longer one such as "北京市". Keyboards put spaces between
 * initials that they expect to become words.
 */
export function findCities(text: string) {
  const sought = text.replace(/[\s']/g, '').toUpperCase()
  return cities.filter(({ pinyin, name }) => sought && (pinyin.includes(sought) || name.includes(sought) || sought.includes(name)))
}

/** Text of the index bar for a section of the list. */
export const letterTransform = (section: string) => ({ area: '当前', record: '历史' })[section] ?? section
