import type { Village } from '../core/village'
import type { KeptReview } from '../seed/reviews'

/** Puts what a buyer or renter says of an item before the other reviews: the first word on an order counts. */
export function addReview(db: Village, review: KeptReview): void {
  if (db.reviews.some(one => one.orderId === review.orderId)) return
  db.reviews.unshift({ ...review, stars: Math.min(5, Math.max(0, Number(review.stars) || 0)) })
}
