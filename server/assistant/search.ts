import type { Fields } from '../core/on'
import type { Village } from '../core/village'
import { metres, type Point } from '../seed/areas'
import type { Heard } from './question'
import { type Wishes, wishesIn } from './sentence'

export interface Ground<T> {
  find: (db: Village, asked: Fields) => T[]
  idOf: (item: T) => string | undefined
  priceOf: (item: T) => unknown
  nameOf?: (item: T) => string
  pointOf?: (db: Village, id?: string) => Point | undefined
}

/** Looks for what fits every wish, and is for the crop that is named or whatever else it should be about, then gives up one wish after the other rather than answer nothing. */
export function search<T>({ plain, db, point }: Heard, ground: Ground<T>, word?: string, about?: string) {
  const wishes: Wishes = wishesIn(plain)
  const subject = about ?? wishes.crop
  const price = { priceRangeDown: wishes.lowest, priceRangeOn: wishes.highest }
  const attempts = [
    { ...price, words: [word, subject, wishes.place] },
    { ...price, words: [word, subject] },
    { words: [word, subject] },
    { words: [word] },
  ]
  for (const [givenUp, { words, ...bounds }] of attempts.entries()) {
    const found = ground.find(db, { ...bounds, searchValue: words.filter(Boolean).join(' ') })
    if (found.length) return { found: ranked(closest(found, ground, plain, word), ground, wishes, db, point, word), exact: givenUp === 0, wishes }
  }
  return { found: [], exact: false, wishes }
}

/** Those whose names hold most of what else is said: for somebody with an orchard the "果园拖拉机". */
function closest<T>(found: T[], { nameOf }: Ground<T>, text: string, word = '') {
  if (!nameOf) return found
  const pairs = [...text].map((_, at) => text.slice(at, at + 2)).filter(pair => pair.length > 1 && !word.includes(pair))
  const hits = found.map(one => pairs.filter(pair => nameOf(one).includes(pair)).length)
  const most = Math.max(...hits)
  return found.filter((_, at) => hits[at] === most)
}

function ranked<T>(found: T[], { idOf, priceOf, nameOf, pointOf }: Ground<T>, { cheap, dear }: Wishes, db: Village, point?: Point, word = '') {
  if (cheap || dear) return found.toSorted((a, b) => (cheap ? 1 : -1) * (Number(priceOf(a)) - Number(priceOf(b))))
  // What bears the very name comes before its relatives
  if (nameOf && !pointOf) return found.toSorted((a, b) => Number(nameOf(b).includes(word)) - Number(nameOf(a).includes(word)))
  if (!point || !pointOf) return found
  const away = (item: T) => {
    const its = pointOf(db, idOf(item))
    return its ? metres(point, its) : Infinity
  }
  return found.map(item => ({ item, far: away(item) })).sort((a, b) => a.far - b.far || 0).map(({ item }) => item)
}

const pageSize = 3

/** One page of what was found; after the last page comes the first again. */
export function pageOf<T>(found: T[], page: number): T[] {
  const pages = Math.max(1, Math.ceil(found.length / pageSize))
  const start = ((page - 1) % pages) * pageSize
  return found.slice(start, start + pageSize)
}
