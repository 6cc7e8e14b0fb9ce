import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { OwnRatingKind } from '../../src/domain/orderKind'
import { type OwnRating, RatingState } from '../../src/domain/rating'
import { on } from '../core/on'
import type { Database } from '../core/database'
import { caseOf } from '../rules/afterSales'
import { isInOwnList } from '../rules/marks'
import { isReceived, receiverOf } from '../rules/supplyOrders'
import type { User } from '../seed/users'

function ratingOf(db: Database, orderId: string): OwnRating | undefined {
  const rating = db.ratings.find(one => one.orderId === orderId)
  return rating && { commentContent: rating.evaluationContent, commentPicture: rating.images || rating.evaluationChartView, evaluationTime: rating.evaluationTime }
}

/** The orders that the user has rated, or (`isRated` false) can still rate. */
function ordersOf(db: Database, user: User, isRated: boolean): OwnRating[] {
  const isWanted = (state: RatingState, canRate: boolean) => (isRated ? state === RatingState.given : state !== RatingState.given && canRate)
  const jobs = db.enrolments.filter(one =>
    one.workerNumber === user.id && isWanted(one.evaluationStateLive, one.workingCondition === EnrolmentState.confirmed))
  const hires = db.hireOrders.filter(one => one.createBy === user.id && isWanted(one.evaluationStatus, one.orderStatus === HireState.confirmed))
  const purchases = db.supplyOrders.filter(one => one.createBy === user.id && isWanted(one.evaluationStatus, isReceived(one) && !caseOf(db, one.id) && isInOwnList(db, user, one)))
  return [
    ...jobs.map((order): OwnRating => {
      const { id, workTitle, chineseAddress, workplacePhoto } = db.works.find(one => one.id === order.farmWorkNumber)!
      return {
        type: OwnRatingKind.work, id, orderId: order.id, title: workTitle, workTitle, chineseAddress, workPhoto: workplacePhoto,
        commentContent: order.evaluationContentLive, commentPicture: order.evaluationPictorialViewLive, evaluationTime: order.evaluationTime,
      }
    }),
    ...hires.map((order): OwnRating => ({
      type: OwnRatingKind.hire, id: order.id, title: order.machine.machineryName, chineseAddress: order.chineseAddress, workplacePhoto: order.machine.hostPicture,
      ...ratingOf(db, order.id),
    })),
    ...purchases.map((order): OwnRating => {
      const { area, detailedAddress } = receiverOf(db, order)
      return {
        type: OwnRatingKind.supply, id: order.id, materialId: order.mainOrderId, title: order.agriculturalMaterialName, chineseAddress: `${area ?? ''}${detailedAddress ?? ''}`,
        workplacePhoto: order.specificationImage, ...ratingOf(db, order.id),
      }
    }),
  ]
}

const commentsOf = (db: Database, user: User) =>
  db.newsComments.filter(one => one.createBy === user.id).flatMap((one): OwnRating[] => {
    const article = db.news.find(({ id }) => id === one.informationNumber)
    return article ? [{
      newsId: article.id, informationName: article.informationName, chineseAddress: one.province, workplacePhoto: article.promotionalImage,
      commentContent: one.commentContent, evaluationTime: one.createTime,
    }] : []
  })

on('GET informationcomments/informationComments/queryCommentInfoListByUserId', ({ data, user, db }) => ({
  CommentList: Number(data.commentType) === RatingState.given ? [...ordersOf(db, user, true), ...commentsOf(db, user)] : ordersOf(db, user, false),
}))
