import { after, db as village, type Lists, stamp, type Village } from './village'

export interface Review<T> {
  isWaiting: (record: T) => boolean
  /** what the village's operator has against it, in words for whoever handed it in; nothing if it is fine */
  objection?: (record: T) => string
  decide: (record: T, objection: string) => void
  /** how long it may wait */
  patience?: number
}

export const reviewTime = 20_000
/** The same for what operators decide in the app: long enough for one who is signed in, and short enough for a farmer alone. */
export const operatorTime = 3 * 60_000

/** Which handing-in of a record is its last. */
const last = new Map<string, symbol>()

/** Lays a record before the operators. If none has decided after a while, the server does. */
export function handIn<K extends Lists<'id'>>(name: K, id: string, review: Review<Village[K][number]>) {
  const key = `${name}/${id}`
  const turn = Symbol(key)
  last.set(key, turn)
  village().handIns = [{ name, id, createTime: stamp() }, ...village().handIns.filter(one => one.id !== id)]
  after(review.patience ?? reviewTime, db => {
    // It has been changed since, and comes up again
    if (last.get(key) !== turn) return
    last.delete(key)
    const record = (db[name] as { id: string }[]).find(one => one.id === id) as Village[K][number] | undefined
    if (record && review.isWaiting(record)) review.decide(record, review.objection?.(record) ?? '')
  })
}
