/*
 * Builds one list of a user's evaluations from farm jobs, machine hires, supply purchases and news
 * comments, or a list of the orders that still wait for one. Jobs carry the evaluation in the
 * enrolment itself, while for hires and purchases it is looked up in db.reviews by order id.
 * Everything is turned into the same Evaluation shape.
 */
import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { EvaluationKind } from '../../src/domain/orderKind'
import { type Evaluation, RatingState } from '../../src/domain/review'
import { on } from '../core/on'
import type { Database } from '../core/database'
import { caseOf } from '../rules/afterSales'
import { isInOwnList } from '../rules/marks'
import { isReceived, receiverOf } from '../rules/supplyOrders'
import type { User } from '../seed/users'

function evaluationOf(db: Database, orderId: string): Evaluation | undefined {
  const review = db.reviews.find(one => one.orderId === orderId)
  // Without a review this returns undefined, and spreading that into an entry adds no fields.
  // evaluationChartView is used only if images is empty.
  return review && { commentContent: review.evaluationContent, commentPicture: review.images || review.evaluationChartView, evaluationTime: review.evaluationTime }
}

/** The orders that the user has evaluated, or (`isRated` false) still can evaluate. */
function ordersOf(db: Database, user: User, isRated: boolean): Evaluation[] {
  // For rated orders only the state counts. canRate matters just for those still open, so a rated
  // order stays listed even if it could no longer be rated today.
  const isWanted = (state: RatingState, canRate: boolean) => (isRated ? state === RatingState.given : state !== RatingState.given && canRate)
  // Covers only jobs that the user did as a worker, hence the Live fields. Ratings that the user
  // gave as a publisher don't appear.
  const jobs = db.enrolments.filter(one =>
    one.workerNumber === user.id && isWanted(one.evaluationStateLive, one.workingCondition === EnrolmentState.confirmed))
  const hires = db.hireOrders.filter(one => one.createBy === user.id && isWanted(one.evaluationStatus, one.orderStatus === HireState.confirmed))
  // An open purchase must be received, have no after-sales case and still be in the user's own
  // list.
  const purchases = db.supplyOrders.filter(one => one.createBy === user.id && isWanted(one.evaluationStatus, isReceived(one) && !caseOf(db, one.id) && isInOwnList(db, user, one)))
  return [
    ...jobs.map((order): Evaluation => {
      const { id, workTitle, chineseAddress, workplacePhoto } = db.works.find(one => one.id === order.farmWorkNumber)!
      // Here id is the farm work and orderId the enrolment. Hires and purchases put their order's
      // id into id instead.
      return {
        type: EvaluationKind.work, id, orderId: order.id, title: workTitle, workTitle, chineseAddress, workPhoto: workplacePhoto,
        commentContent: order.evaluationContentLive, commentPicture: order.evaluationPictorialViewLive, evaluationTime: order.evaluationTime,
      }
    }),
    ...hires.map((order): Evaluation => ({
      type: EvaluationKind.hire, id: order.id, title: order.machine.machineryName, chineseAddress: order.chineseAddress, workplacePhoto: order.machine.hostPicture,
      ...evaluationOf(db, order.id),
    })),
    ...purchases.map((order): Evaluation => {
      // Missing parts become empty texts, so the word 'undefined' can't end up in the address.
      const { area, detailedAddress } = receiverOf(db, order)
      return {
        type: EvaluationKind.supply, id: order.id, materialId: order.mainOrderId, title: order.agriculturalMaterialName, chineseAddress: `${area ?? ''}${detailedAddress ?? ''}`,
        workplacePhoto: order.specificationImage, ...evaluationOf(db, order.id),
      }
    }),
  ]
}

const commentsOf = (db: Database, user: User) =>
  db.newsComments.filter(one => one.createBy === user.id).flatMap((one): Evaluation[] => {
    // A comment whose article no longer exists is left out: flatMap drops the empty array.
    const article = db.news.find(({ id }) => id === one.informationNumber)
    return article ? [{
      newsId: article.id, informationName: article.informationName, chineseAddress: one.province, workplacePhoto: article.promotionalImage,
      commentContent: one.commentContent, evaluationTime: one.createTime,
    }] : []
  })

// News comments appear only among the given evaluations, since they have no open state. Any other
// commentType returns the orders to rate. Entries are grouped by kind, not sorted by time.
on('GET informationcomments/informationComments/queryCommentInfoListByUserId', ({ data, user, db }) => ({
  CommentList: Number(data.commentType) === RatingState.given ? [...ordersOf(db, user, true), ...commentsOf(db, user)] : ordersOf(db, user, false),
}))
