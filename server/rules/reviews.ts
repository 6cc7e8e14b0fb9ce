// Buyers' reviews of products and machines. For the reviews that operators do, see `postReviews.ts`.
import type { Review } from '../../src/domain/review'
import type { Fields } from '../core/on'
import type { Database } from '../core/database'
import type { StoredRating } from '../seed/reviews'
import type { User } from '../seed/users'
import { countMarks, hasMarked } from './marks'

/** Stars from 0 to 5, whatever the request holds. */
export const starsOf = (value: unknown) => Math.min(5, Math.max(0, Number(value) || 0))

/** Adds a review of a product or a machine. Only the first review of an order counts. */
export function addReview(db: Database, review: StoredRating): void {
  if (db.reviews.some(one => one.orderId === review.orderId)) return
  db.reviews.unshift({ ...review, stars: starsOf(review.stars) })
}

/** The average rating of these products or machines. Undefined if there is none. */
export function averageStars(db: Database, itemIds: string[]): string | undefined {
  const given = db.reviews.filter(one => one.stars && itemIds.includes(one.itemId)).map(one => one.stars)
  return given.length ? (given.reduce((sum, stars) => sum + stars, 0) / given.length).toFixed(1) : undefined
}

/** The tabs above the reviews. Their ids count from 1. */
const categories: [name: string, matches: (review: StoredRating) => boolean][] = [
  ['全部', () => true],
  ['好评', ({ stars }) => stars >= 4],
  ['中评', ({ stars }) => stars >= 2 && stars < 4],
  ['差评', ({ stars }) => stars > 0 && stars < 2],
  ['有图', ({ images, evaluationChartView }) => Boolean(images || evaluationChartView)],
]

const onItem = (db: Database, itemId: unknown) => db.reviews.filter(one => one.itemId === String(itemId))

/** The reviews of a product or a machine, newest first. `type` is the id of a tab. */
export function reviewsOf(db: Database, itemId: string, { type, recordNo }: Fields = {}, viewer?: User): Review[] {
  const [, matches] = categories[Number(type) - 1] ?? categories[0]!
  return onItem(db, itemId).filter(matches).slice(0, Number(recordNo) || undefined).map(review => {
    const person = db.users.find(one => one.id === review.createBy)
    return {
      ...review,
      realname: person?.realname,
      avatar: person?.avatar,
      commentNumber: db.reviewReplies.filter(one => one.correlationId === review.orderId).length,
      likeNumber: countMarks(db.likes, review.orderId),
      mark: Number(hasMarked(db.likes, viewer, review.orderId)),
    }
  })
}

export const categoriesOf = (db: Database, itemId: unknown) =>
  categories.map(([NAME, matches], index) => ({ id: String(index + 1), NAME, value: onItem(db, itemId).filter(matches).length }))
