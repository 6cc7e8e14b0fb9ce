import type { Fields } from '../core/on'
import type { Database } from '../core/database'
import { metres, type Point } from '../seed/areas'
import type { ParsedQuestion } from './question'
import { type SearchFilters, filtersIn } from './searchFilters'

/** A kind of record that the assistant can search, with the values by which it sorts them. */
export interface SearchSource<T> {
  find: (db: Database, asked: Fields) => T[]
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
  const price = { priceRangeDown: filters.lowest, priceRangeOn: filters.highest }
  const attempts = [
    { ...price, words: [word, subject, filters.place] },
    { ...price, words: [word, subject] },
    { words: [word, subject] },
    { words: [word] },
  ]
  for (const [attempt, { words, ...bounds }] of attempts.entries()) {
    const found = source.find(db, { ...bounds, searchValue: words.filter(Boolean).join(' ') })
    if (found.length) return { found: sorted(bestNamed(found, source, plain, word), source, filters, db, point, word), exact: attempt === 0, filters }
  }
  return { found: [], exact: false, filters }
}

/** The records whose names share most with the question: a question about an orchard finds the "果园拖拉机". */
function bestNamed<T>(found: T[], { nameOf }: SearchSource<T>, text: string, word = '') {
  if (!nameOf) return found
  const pairs = [...text].map((_, at) => text.slice(at, at + 2)).filter(pair => pair.length > 1 && !word.includes(pair))
  const hits = found.map(one => pairs.filter(pair => nameOf(one).includes(pair)).length)
  const most = Math.max(...hits)
  return found.filter((_, at) => hits[at] === most)
}

function sorted<T>(found: T[], { idOf, priceOf, nameOf, pointOf }: SearchSource<T>, { cheap, dear }: SearchFilters, db: Database, point?: Point, word = '') {
  if (cheap || dear) return found.toSorted((a, b) => (cheap ? 1 : -1) * (Number(priceOf(a)) - Number(priceOf(b))))
  // Records with the word in their name come first
  if (nameOf && !pointOf) return found.toSorted((a, b) => Number(nameOf(b).includes(word)) - Number(nameOf(a).includes(word)))
  if (!point || !pointOf) return found
  const distanceTo = (item: T) => {
    const itemPoint = pointOf(db, idOf(item))
    return itemPoint ? metres(point, itemPoint) : Infinity
  }
  return found.map(item => ({ item, distance: distanceTo(item) })).sort((a, b) => a.distance - b.distance || 0).map(({ item }) => item)
}

const pageSize = 3

/** One page of the results. After the last page comes the first one again. */
export function pageOf<T>(found: T[], page: number): T[] {
  const pages = Math.max(1, Math.ceil(found.length / pageSize))
  const start = ((page - 1) % pages) * pageSize
  return found.slice(start, start + pageSize)
}
