import type { Review, ReviewCategory } from '../../src/domain/review'
import { type Fields, onOpen } from '../core/on'
import type { Village } from '../core/village'
import { countMarks, hasMarked } from '../rules/marks'
import type { KeptReview } from '../seed/reviews'
import type { User } from '../seed/users'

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

const categoriesOf = (db: Village, itemId: unknown): ReviewCategory[] =>
  categories.map(([NAME, fits], index) => ({ id: index + 1, NAME, value: onItem(db, itemId).filter(fits).length }))

const supplies = 'agricultural_material_order/agriculturalMaterialOrder'
onOpen(`GET ${supplies}/getReviewsCategorized`, ({ data, db }) => categoriesOf(db, data.productId))
onOpen(`GET ${supplies}/queryReviewList`, ({ data, user, db }) => reviewsOf(db, data.productId, data, user))

onOpen('GET agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized', ({ data, db }) => categoriesOf(db, data.machineryId))
onOpen('GET agriculturalmachineryorders/agriculturalMachineryOrders/queryEvaluateInfo', ({ data, user, db }) => reviewsOf(db, data.machineId, data, user))
