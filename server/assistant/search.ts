import type { Database } from '../core/database'
import type { AskedList } from '../rules/listFilter'
import { metres, type Point } from '../seed/areas'
import type { ParsedQuestion } from './question'
import { type SearchFilters, filtersIn } from './searchFilters'

/** A kind of record that the assistant can search, with the values by which it sorts them. */
export interface SearchSource<T> {
  find: (db: Database, asked: AskedList) => T[]
  idOf: (item: T) => string | undefined
  priceOf: (item: T) => unknown
  nameOf?: (item: T) => string
  pointOf?: (db: Database, id?: string) => Point | undefined
}

/**
 * Searches for `word` with all filters of the question. `about` is a subject to use in place of the crop in the question.
 * If nothing is found, drops one filter after the other; `exact` tells whether all filters held.
 */
export function search<T>({ plain, db, point }: ParsedQuestion, source: SearchSource<T>, word?: string, about?: string) {
  const filters = filtersIn(plain)
  const subject = about ?? filters.crop
  const price = { priceRangeDown: String(filters.lowest ?? ''), priceRangeOn: String(filters.highest ?? '') }
  const attempts = [
    { ...price, words: [word, subject, filters.place] },
    { ...price, words: [word, subject] },
    { words: [word, subject] },
    { words: [word] },
  ]
  for (const [attempt, { words, ...bounds }] of attempts.entries()) {
    const found = source.find(db, { ...bounds, searchValue: words.filter(Boolean).join(' ') })
    if (found.length) return { found: sorted(found, source, filters, db, plain, word, point), exact: attempt === 0, filters }
  }
  return { found: [], exact: false, filters }
}

/**
 * Sorts by price if the question asks for cheap or well-paid things. Otherwise the records whose names share most with the question come
 * first (a question about an orchard begins with the "果园拖拉机"), and then the nearest.
 */
function sorted<T>(found: T[], { idOf, priceOf, nameOf, pointOf }: SearchSource<T>, { cheap, dear }: SearchFilters, db: Database, text: string, word = '', point?: Point) {
  if (cheap || dear) return found.toSorted((a, b) => (cheap ? 1 : -1) * (Number(priceOf(a)) - Number(priceOf(b))))
  const signs = [...text]
  const parts = [word, ...signs.slice(1).map((sign, at) => signs[at] + sign)]
  const ranked = found.map(item => {
    const [name, itemPoint] = [nameOf?.(item) ?? '', pointOf?.(db, idOf(item))]
    return { item, shared: parts.filter(part => name.includes(part)).length, distance: point && itemPoint ? metres(point, itemPoint) : Infinity }
  })
  return ranked.sort((a, b) => b.shared - a.shared || a.distance - b.distance || 0).map(({ item }) => item)
}

const pageSize = 3

/** One page of the results. After the last page comes the first one again. */
export function pageOf<T>(found: T[], page: number): T[] {
  const pages = Math.max(1, Math.ceil(found.length / pageSize))
  const start = ((page - 1) % pages) * pageSize
  return found.slice(start, start + pageSize)
}
