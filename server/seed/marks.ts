import { removedOnClosing } from '../core/closing'
import { seed } from '../core/village'
import { circleLikes } from './circle'
import { newsMarks } from './news'

export type MarkKind = 'supply' | 'machine' | 'work' | 'worker' | 'news' | 'post' | 'comment' | 'review' | 'shop' | 'person'

/** A person has looked at something, likes it, keeps it or follows it: once, however often they say so. */
export interface Mark {
  /** user id of the person */
  createBy: string
  kind: MarkKind
  /** id of the thing; a review goes by the id of its order */
  id: string
  createTime: string
}

declare module '../core/village' {
  interface Village {
    /** the newest first, all four */
    footprints: Mark[]
    likes: Mark[]
    favourites: Mark[]
    follows: Mark[]
    /** id of anything → how often people and visitors have opened it since the village's first day */
    views: Map<string, number>
    /** orders that somebody has taken off their own list, as "user id/order id" */
    hiddenOrders: Set<string>
  }
}

seed('footprints', () => [])
seed('likes', village =>
  [...circleLikes(village), ...newsMarks(village, 'liked', 0.9)].sort((a, b) => b.createTime.localeCompare(a.createTime)))
seed('favourites', village => newsMarks(village, 'kept', 0.4))
seed('follows', () => [])
seed('views', () => new Map())

for (const name of ['footprints', 'likes', 'favourites', 'follows'] as const) removedOnClosing(name)

seed('hiddenOrders', () => new Set())
