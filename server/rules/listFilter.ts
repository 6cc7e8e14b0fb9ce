import { ListOrder, type PeopleAsked } from '../../src/domain/listFilter'
import type { Received } from '../core/data'
import { metres, type Point } from '../seed/areas'

/** The filter of a list, as it arrives. */
export type AskedList = Received<PeopleAsked>

/** What the filter needs to know about a record. */
interface Filterable<Filter> {
  id: string
  /** searched for the words that the user typed */
  texts: unknown[]
  price?: number
  point?: Point
  /** codes joined by ",", by the name of their filter field */
  codes?: { [Field in keyof Filter]?: string }
  time?: string
}

const filled = (value: unknown) => value !== undefined && value !== null && String(value).trim() !== ''
const list = (value: unknown) => (Array.isArray(value) ? value : String(value).split(',')).map(String).filter(Boolean)

/** Ids from a list or a text joined by ",". Undefined if there are none. */
export const wantedIds = (ids: unknown) => (filled(ids) ? list(ids) : undefined)

/** Whether a field has the wanted value. A filter that is missing or empty fits all. */
export const fits = (value: unknown, wanted: unknown) => !filled(wanted) || String(value) === String(wanted)

const numberOr = (value: unknown, fallback: number) => (filled(value) && Number.isFinite(Number(value)) ? Number(value) : fallback)

const toPoint = (longitude: unknown, latitude: unknown): Point | undefined =>
  (filled(longitude) && filled(latitude) ? [Number(longitude), Number(latitude)] : undefined)

const containsEveryWord = (texts: unknown[], search: unknown) => {
  const all = texts.join(' ').toLowerCase()
  return String(search).trim().toLowerCase().split(/\s+/).every(word => all.includes(word))
}

/**
 * Filters, sorts and pages a list by the filter that a list page sends, or picks the records with `ids`. Distances are measured
 * from the place that the user picked, else from the user's own position.
 */
export function filtered<T, Filter extends AskedList>(records: T[], filter: Filter, describe: (record: T) => Filterable<Filter>): T[] {
  const { ids, searchValue, priceRangeDown, priceRangeOn, distance, type, require, pageNo, pageSize } = filter
  const wanted = wantedIds(ids)
  const lowest = numberOr(priceRangeDown, -Infinity)
  const highest = numberOr(priceRangeOn, Infinity)
  const furthest = numberOr(distance, Infinity) * 1000
  const from = toPoint(filter.mapLongitude, filter.mapLatitude) ?? toPoint(filter.mapLongitudePerson, filter.mapLatitudePerson)

  const matches = ({ id, texts, price = 0, point, codes = {} }: Filterable<Filter>) =>
    (!wanted || wanted.includes(id))
    && (!filled(searchValue) || containsEveryWord(texts, searchValue))
    && price >= lowest && price <= highest
    && (furthest === Infinity || !from || (point !== undefined && metres(from, point) <= furthest))
    && (Object.keys(codes) as (keyof Filter)[]).every(name => !filled(filter[name]) || list(filter[name]).some(code => list(codes[name]).includes(code)))

  const found = records.map(record => ({ record, about: describe(record) })).filter(({ about }) => matches(about))
  if (wanted) {
    // The records come back in the order of the requested ids
    found.sort((a, b) => wanted.indexOf(a.about.id) - wanted.indexOf(b.about.id))
  } else if (Number(type) === ListOrder.nearest && from) {
    const distanceTo = ({ about: { point } }: typeof found[number]) => (point ? metres(from, point) : Number.MAX_VALUE)
    found.sort((a, b) => distanceTo(a) - distanceTo(b))
  } else if (Number(type) === ListOrder.newest || require) {
    const direction = require === 'asc' ? 1 : -1
    found.sort((a, b) => direction * (a.about.time ?? '').localeCompare(b.about.time ?? ''))
  }
  // A request without a page size gets the whole list
  const size = Number(pageSize) || Infinity
  const start = size === Infinity ? 0 : ((Number(pageNo) || 1) - 1) * size
  return found.slice(start, start + size).map(({ record }) => record)
}

/** The records with these ids, or all records if there are no ids. */
export function withIds<T extends { id: string }>(records: T[], ids: unknown): T[] {
  const wanted = wantedIds(ids)
  return wanted ? records.filter(one => wanted.includes(one.id)) : records
}
