import { deletedWithAccount } from '../core/closing'
import { seed } from '../core/database'
import { circleLikes } from './circle'
import { newsMarks } from './news'

export type MarkKind = 'supply' | 'machine' | 'work' | 'worker' | 'news' | 'post' | 'comment' | 'rating' | 'shop' | 'person'

/** A record that a user has viewed, liked, added to favourites or followed. */
export interface Mark {
  createBy: string
  kind: MarkKind
  /** id of the record; for a rating the id of its order */
  id: string
  createTime: string
}

declare module '../core/database' {
  interface Database {
    /** These four lists hold the newest record first, and each record only once. */
    footprints: Mark[]
    likes: Mark[]
    favourites: Mark[]
    follows: Mark[]
    /** id of a record → how often its page was opened since the server's start */
    views: Map<string, number>
    /** orders that a user has deleted from the own list, as "user id/order id" */
    hiddenOrders: Set<string>
  }
}

seed('footprints', () => [])
seed('likes', db =>
  [...circleLikes(db), ...newsMarks(db, 'liked', 0.9)].sort((a, b) => b.createTime.localeCompare(a.createTime)))
seed('favourites', db => newsMarks(db, 'kept', 0.4))
seed('follows', () => [])
seed('views', () => new Map())

for (const name of ['footprints', 'likes', 'favourites', 'follows'] as const) deletedWithAccount(name)

seed('hiddenOrders', () => new Set())
