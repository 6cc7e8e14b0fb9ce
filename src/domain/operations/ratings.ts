/*
 * Types ratings of machines and supplies, replies to them, the posting of new ones and a user's
 * own list. Machines and supplies have parallel pairs of requests, one for categories and one for
 * the ratings themselves.
 */
import type { NewRating, OwnRating, Rating, RatingCategory, RatingReply, RatingState } from '../rating'

declare module '../operation' {
  interface Operations {
    'POST sys/commentManagement/add': { takes: { correlationId: string; correlationType: 1; commentContent: string } }
    'GET sys/commentManagement/getList': { takes: { correlationId: string } & PageAsked; answers: RatingReply[] }
    'GET agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized': { takes: { machineryId: string }; answers: RatingCategory[] }
    'GET agricultural_material_order/agriculturalMaterialOrder/getReviewsCategorized': { takes: { productId: string }; answers: RatingCategory[] }
    'GET agricultural_material_order/agriculturalMaterialOrder/queryReviewList': {
      /**
       * Paging here goes by a single recordNo instead of PageAsked, and `type` may be a number or
       * text.
       */
      takes: { productId: string; type: number | string; recordNo: number; userId: string }
      answers: Rating[]
    }
    'GET agriculturalmachineryorders/agriculturalMachineryOrders/queryEvaluateInfo': {
      /**
       * The id is called machineId here but machineryId in the machine category request, so one
       * parameter object cannot serve both.
       */
      takes: { type: number | string; recordNo: number; userId: string; machineId: string }
      answers: Rating[]
    }
    'POST orderComment/add': { takes: NewRating }
    'GET informationcomments/informationComments/queryCommentInfoListByUserId': {
      takes: { createBy: string; commentType: RatingState }
      /**
       * CommentList starts with a capital and can be absent, so fall back to an empty list before
       * looping.
       */
      answers: { CommentList?: OwnRating[] }
    }
  }
}
