import type { OpenCall } from '../core/on'
import { stamp, type Village } from '../core/village'
import type { Mark, MarkKind } from '../seed/marks'
import type { User } from '../seed/users'

// No two records share an id, whatever their kinds
const isMark = (user: User | undefined, id: string) => (one: Mark) => one.createBy === user?.id && one.id === id

export function unmark(marks: Mark[], user: User, id: string) {
  const place = marks.findIndex(isMark(user, id))
  if (place >= 0) marks.splice(place, 1)
}

export function mark(marks: Mark[], user: User, kind: MarkKind, id: string) {
  unmark(marks, user, id)
  marks.unshift({ createBy: user.id, kind, id, createTime: stamp() })
}

/** Remembers that a person has opened a thing's page. Sheets that show a thing in passing send no `browseType`. */
export function leaveFootprint({ data, user, db }: Pick<OpenCall, 'data' | 'user' | 'db'>, kind: MarkKind, id: string) {
  if (user && data.browseType) mark(db.footprints, user, kind, id)
}

export const hasMarked = (marks: Mark[], user: User | undefined, id: string) => marks.some(isMark(user, id))

/** Whether an order still stands in somebody's lists; the other side keeps what one has deleted. */
export const isKept = (db: Village, user: User | undefined, order: { id: string }) => !db.hiddenOrders.has(`${user?.id}/${order.id}`)

export const countMarks = (marks: Mark[], id: string) => marks.filter(one => one.id === id).length
