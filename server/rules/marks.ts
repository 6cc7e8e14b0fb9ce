// Marks: what users have viewed (footprints), liked, added to favourites and followed.
import type { PublicCall } from '../core/on'
import { stamp, type Database } from '../core/database'
import type { Mark, MarkKind } from '../seed/marks'
import type { User } from '../seed/users'

// Ids are unique across all kinds of records, so the kind needn't be compared
const isMark = (user: User | undefined, id?: string) => (one: Mark) => one.createBy === user?.id && one.id === id

export function unmark(marks: Mark[], user: User, id: string) {
  const index = marks.findIndex(isMark(user, id))
  if (index >= 0) marks.splice(index, 1)
}

export function mark(marks: Mark[], user: User, kind: MarkKind, id: string) {
  unmark(marks, user, id)
  marks.unshift({ createBy: user.id, kind, id, createTime: stamp() })
}

/** Adds a record to the user's browsing history. Popups that only preview it send no `browseType`. */
export function addFootprint({ data, user, db }: Pick<PublicCall<{ browseType?: unknown }>, 'data' | 'user' | 'db'>, kind: MarkKind, id: string) {
  if (user && data.browseType) mark(db.footprints, user, kind, id)
}

export const hasMarked = (marks: Mark[], user: User | undefined, id?: string) => marks.some(isMark(user, id))

/** Whether an order is still in the user's list. Deleting it there leaves it in the other side's list. */
export const isInOwnList = (db: Database, user: User | undefined, order: { id: string }) => !db.hiddenOrders.has(`${user?.id}/${order.id}`)

export const countMarks = (marks: Mark[], id?: string) => marks.filter(one => one.id === id).length
