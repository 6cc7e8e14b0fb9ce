// Buyers' and renters' ratings of products and machines.
import type { Rating } from '../../src/domain/rating'
import type { Database } from '../core/database'
import type { StoredRating } from '../seed/ratings'
import type { User } from '../seed/users'
import { countMarks, hasMarked } from './marks'

/** Stars from 0 to 5, whatever the request holds. */
export const starsOf = (value: unknown) => Math.min(5, Math.max(0, Number(value) || 0))

/** Adds a rating of a product or a machine. Only the first rating of an order counts. */
export function addRating(db: Database, rating: StoredRating): void {
  if (db.ratings.some(one => one.orderId === rating.orderId)) return
  db.ratings.unshift({ ...rating, stars: starsOf(rating.stars) })
}

/** The average rating of these products or machines. Undefined if there is none. */
export function averageStars(db: Database, itemIds: string[]): string | undefined {
  const given = db.ratings.filter(one => one.stars && itemIds.includes(one.itemId)).map(one => one.stars)
  return given.length ? (given.reduce((sum, stars) => sum + stars, 0) / given.length).toFixed(1) : undefined
}

/** The tabs above the ratings. Their ids count from 1. */
const categories: [name: string, matches: (rating: StoredRating) => boolean][] = [
  ['全部', () => true],
  ['好评', ({ stars }) => stars >= 4],
  ['中评', ({ stars }) => stars >= 2 && stars < 4],
  ['差评', ({ stars }) => stars > 0 && stars < 2],
  ['有图', ({ images, evaluationChartView }) => Boolean(images || evaluationChartView)],
]

const onItem = (db: Database, itemId: unknown) => db.ratings.filter(one => one.itemId === String(itemId))

/** The ratings of a product or a machine, newest first. `type` is the id of a tab. */
export function ratingsOf(db: Database, itemId: string, { type, recordNo }: { type?: number; recordNo?: number } = {}, viewer?: User): Rating[] {
  const [, matches] = categories[Number(type) - 1] ?? categories[0]!
  return onItem(db, itemId).filter(matches).slice(0, Number(recordNo) || undefined).map(rating => {
    const person = db.users.find(one => one.id === rating.createBy)
    return {
      ...rating,
      realname: person?.realname,
      avatar: person?.avatar,
      commentNumber: db.ratingReplies.filter(one => one.correlationId === rating.orderId).length,
      likeNumber: countMarks(db.likes, rating.orderId),
      mark: Number(hasMarked(db.likes, viewer, rating.orderId)),
    }
  })
}

export const categoriesOf = (db: Database, itemId: unknown) =>
  categories.map(([NAME, matches], index) => ({ id: String(index + 1), NAME, value: onItem(db, itemId).filter(matches).length }))
