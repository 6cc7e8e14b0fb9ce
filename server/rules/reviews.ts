import type { Review } from '../../src/domain/review'
import type { Fields } from '../core/on'
import type { Village } from '../core/village'
import type { KeptReview } from '../seed/reviews'
import type { User } from '../seed/users'
import { countMarks, hasMarked } from './marks'

/** From 0 to 5, whatever a phone sends. */
export const starsOf = (value: unknown) => Math.min(5, Math.max(0, Number(value) || 0))

/** Puts what a buyer or renter says of an item before the other reviews: the first word on an order counts. */
export function addReview(db: Village, review: KeptReview): void {
  if (db.reviews.some(one => one.orderId === review.orderId)) return
  db.reviews.unshift({ ...review, stars: starsOf(review.stars) })
}

/** How many stars people give these items on the whole; nothing as long as nobody has given any. */
export function averageStars(db: Village, itemIds: string[]): string | undefined {
  const given = db.reviews.filter(one => one.stars && itemIds.includes(one.itemId)).map(one => one.stars)
  return given.length ? (given.reduce((sum, stars) => sum + stars, 0) / given.length).toFixed(1) : undefined
}

/** The tabs over the reviews; their ids count from 1. */
const categories: [name: string, fits: (review: KeptReview) => boolean][] = [
  ['全部', () => true],
  ['好评', ({ stars }) => stars >= 4],
  ['中评', ({ stars }) => stars >= 2 && stars < 4],
  ['差评', ({ stars }) => stars > 0 && stars < 2],
  ['有图', ({ images, evaluationChartView }) => Boolean(images || evaluationChartView)],
]

const onItem = (db: Village, itemId: unknown) => db.reviews.filter(one => one.itemId === String(itemId))

/** What people say of a product or a machine, the newest first: all of it, or what fits a category. */
export function reviewsOf(db: Village, itemId: string, { type, recordNo }: Fields = {}, viewer?: User): Review[] {
  const [, fits] = categories[Number(type) - 1] ?? categories[0]!
  return onItem(db, itemId).filter(fits).slice(0, Number(recordNo) || undefined).map(review => {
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

export const categoriesOf = (db: Village, itemId: unknown) =>
  categories.map(([NAME, fits], index) => ({ id: String(index + 1), NAME, value: onItem(db, itemId).filter(fits).length }))
