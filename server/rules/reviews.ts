import type { Village } from '../core/village'
import type { KeptReview } from '../seed/reviews'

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
