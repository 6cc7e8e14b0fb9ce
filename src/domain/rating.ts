import type { OwnRatingKind, RatedKind } from './orderKind'

/** `evaluationStatus` and similar fields: whether one side of an order has written its rating. */
export enum RatingState {
  open = 1,
  given = 2,
}

/** `flag` of the page on which an order is rated: who rates. Unknown values count as `publisher`. */
export const Rater = {
  /** the publisher of a farm work rates the worker */
  publisher: '0',
  worker: '1',
  /** the publisher rates only the work */
  publisherOfWork: '2',
  renter: '3',
  buyer: '4',
} as const

/** Rating of a machine or a product. */
export interface Rating {
  orderId?: string
  /** stored path */
  avatar?: string
  // The author's name is in one of the first two fields, the text in one of the other two
  realName?: string
  realname?: string
  commentContent?: string
  evaluationContent?: string
  /** both hold stored paths joined by "," */
  images?: string
  evaluationChartView?: string
  evaluationTime?: string
  /** number of replies, and of likes */
  commentNumber?: number
  likeNumber?: number
  /** 1: the current user likes it */
  mark?: number
}

/** A tab above the ratings, with their number. */
export interface RatingCategory {
  id: string
  NAME: string
  value: string
}

export interface RatingReply {
  avatar?: string
  realname?: string
  createTime: string
  commentContent: string
}

/** Request with a rating by a buyer, renter or worker. Scores are stars. */
export interface NewRating {
  commentContent: string
  describeScore: number
  serviceScore: number
  /** delivery; 0 for orders without one */
  flowScore: number
  /** stored paths joined by "," */
  images: string
  orderId: string
  orderType: RatedKind | string
}

/** What a buyer or renter sends with a rating of the order itself. Scores are points, two for each star. */
export interface OrderRating {
  userId: string
  evaluationStatus: RatingState.given
  evaluationScore: number
  /** labels joined by "," */
  evaluationLabel: string
  evaluationContent: string
  /** stored paths joined by "," */
  evaluationChartView: string
}

/** A row in the list of the user's written and possible ratings. */
export interface OwnRating {
  /** missing for a comment on an article */
  type?: OwnRatingKind
  /** id of the order, or of the farm work */
  id?: string
  /** for a farm work: id of the enrolment */
  orderId?: string
  title?: string
  workTitle?: string
  chineseAddress?: string
  /** stored paths joined by ","; farm works use `workPhoto` */
  workplacePhoto?: string
  workPhoto?: string
  /** for a supply order: id of the main order */
  materialId?: string
  newsId?: string
  informationName?: string
  commentContent?: string
  /** stored paths joined by "," */
  commentPicture?: string
  evaluationTime?: string
}

/** Text for 0 to 5 whole stars. */
export const starText = (stars: number) => ['', '差评', '中评', '中评', '好评', '好评'][stars] ?? ''

/** Text for stars that can be given in halves. */
export const halfStarText = (stars: number) => (!stars ? '' : stars <= 2 ? '差评' : stars <= 3 ? '一般' : stars <= 4 ? '正常' : '优秀')
