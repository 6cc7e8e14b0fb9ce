import type { Review } from '../../src/domain/review'
import { onOpen } from '../core/on'
import type { Village } from '../core/village'

/** What people say of a product or a machine, the newest first. */
export const reviewsOf = (db: Village, itemId: string): Review[] =>
  db.reviews.filter(one => one.itemId === itemId).map(review => {
    const person = db.users.find(one => one.id === review.createBy)
    return { ...review, realname: person?.realname, avatar: person?.avatar }
  })

onOpen('GET agriculturalmachineryorders/agriculturalMachineryOrders/queryEvaluateInfo', ({ data, db }) =>
  reviewsOf(db, String(data.machineId)).slice(0, Number(data.recordNo) || undefined))
