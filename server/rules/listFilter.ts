import { ListOrder } from '../../src/domain/listFilter'
import type { Fields } from '../core/on'
import { metres, type Point } from '../seed/areas'

/** What the filter of the lists can look at in a record. */
export interface Look {
  id: string
  /** where a search text is looked for */
  texts: unknown[]
  price?: number
  point?: Point
  /** codes by the filter's name for them */
  codes?: Record<string, string>
  time?: string
}

const filled = (value: unknown) => value !== undefined && value !== null && String(value).trim() !== ''
const list = (value: unknown) => (Array.isArray(value) ? value : String(value).split(',')).map(String).filter(Boolean)

/** Ids as a text or a list; nothing when none are given. */
export const wantedIds = (ids: unknown) => (filled(ids) ? list(ids) : undefined)

/** A bound that is no number bounds nothing. */
const bound = (value: unknown, otherwise: number) => (filled(value) && Number.isFinite(Number(value)) ? Number(value) : otherwise)

const toPoint = (longitude: unknown, latitude: unknown): Point | undefined =>
  (filled(longitude) && filled(latitude) ? [Number(longitude), Number(latitude)] : undefined)

/** Every word of a search must be found. */
const matches = (texts: unknown[], search: unknown) => {
  const all = texts.join(' ').toLowerCase()
  return String(search).trim().toLowerCase().split(/\s+/).every(word => all.includes(word))
}

/**
 * Narrows a list by the filter record that list pages send whole, or by `ids`. Distances count from the place that the
 * person picked, else from themselves. Without paging fields the whole list comes.
 */
export function filtered<T>(records: T[], asked: Fields, look: (record: T) => Look): T[] {
  const { ids, searchValue, priceRangeDown, priceRangeOn, distance, type, require, pageNo, pageSize } = asked
  const wanted = wantedIds(ids)
  const lowest = bound(priceRangeDown, -Infinity)
  const highest = bound(priceRangeOn, Infinity)
  const furthest = bound(distance, Infinity) * 1000
  const from = toPoint(asked.mapLongitude, asked.mapLatitude) ?? toPoint(asked.mapLongitudePerson, asked.mapLatitudePerson)

  const fits = ({ id, texts, price = 0, point, codes = {} }: Look) =>
    (!wanted || wanted.includes(id))
    && (!filled(searchValue) || matches(texts, searchValue))
    && price >= lowest && price <= highest
    && (furthest === Infinity || !from || (point !== undefined && metres(from, point) <= furthest))
    && Object.entries(codes).every(([name, its]) => !filled(asked[name]) || list(asked[name]).some(code => list(its).includes(code)))

  const found = records.map(record => ({ record, looks: look(record) })).filter(({ looks }) => fits(looks))
  if (wanted) {
    // Who asks by ids has ranked them
    found.sort((a, b) => wanted.indexOf(a.looks.id) - wanted.indexOf(b.looks.id))
  } else if (Number(type) === ListOrder.nearest && from) {
    const away = ({ looks: { point } }: typeof found[number]) => (point ? metres(from, point) : Number.MAX_VALUE)
    found.sort((a, b) => away(a) - away(b))
  } else if (Number(type) === ListOrder.newest || require) {
    const turn = require === 'asc' ? 1 : -1
    found.sort((a, b) => turn * (a.looks.time ?? '').localeCompare(b.looks.time ?? ''))
  }
  const size = Number(pageSize) || Infinity
  const start = size === Infinity ? 0 : ((Number(pageNo) || 1) - 1) * size
  return found.slice(start, start + size).map(({ record }) => record)
}

/** The records with these ids, or all records if there are no ids. */
export function withIds<T extends { id: string }>(records: T[], ids: unknown): T[] {
  const wanted = wantedIds(ids)
  return wanted ? records.filter(one => wanted.includes(one.id)) : records
}
