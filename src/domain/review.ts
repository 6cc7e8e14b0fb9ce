import type { CommentedKind, EvaluationKind } from './orderKind'

/** Whether one side of an order has said what it thinks of it: `evaluationStatus` and its kin. */
export enum RatingState {
  open = 1,
  given = 2,
}

/** Who rates an order on its own rating page; the page's `flag`. Any other counts as the publisher of a farm work. */
export const Rater = {
  /** of the worker */
  publisher: '0',
  worker: '1',
  /** of the work alone */
  publisherOfWork: '2',
  renter: '3',
  buyer: '4',
} as const

/** What somebody says of an item after their order. */
export interface Review {
  orderId?: string
  /** stored path */
  avatar?: string
  /** either of the two is the person's name, and of the next two their words */
  realName?: string
  realname?: string
  commentContent?: string
  evaluationContent?: string
  /** stored paths joined by ",", both */
  images?: string
  evaluationChartView?: string
  evaluationTime?: string
  /** how many have answered it, and how many like it */
  commentNumber?: number
  likeNumber?: number
  /** 1: the person who looks at it likes it */
  mark?: number
}

/** A kind of reviews, with how many there are. */
export interface ReviewCategory {
  id: string
  NAME: string
  value: string
}

/** Somebody's answer to a review. */
export interface ReviewReply {
  avatar?: string
  realname?: string
  createTime: string
  commentContent: string
}

/** What a buyer, renter or worker says after an order. Scores are stars. */
export interface OrderComment {
  commentContent: string
  describeScore: number
  serviceScore: number
  /** 0 where nothing was sent */
  flowScore: number
  /** stored paths joined by "," */
  images: string
  orderId: string
  orderType: CommentedKind | string
}

/** Something that the person can say, or has said, their opinion of. */
export interface Evaluation {
  /** none for a comment on an article */
  type?: EvaluationKind
  /** the order's id, of a farm work that of the work itself */
  id?: string
  /** of a farm work: the enrolment's id */
  orderId?: string
  title?: string
  workTitle?: string
  chineseAddress?: string
  /** stored paths joined by ",", of a farm work the second */
  workplacePhoto?: string
  workPhoto?: string
  /** of a purchase: the main order's id */
  materialId?: string
  newsId?: string
  informationName?: string
  commentContent?: string
  /** stored paths joined by "," */
  commentPicture?: string
  evaluationTime?: string
}

/** What whole stars say; none say nothing. */
export const starText = (stars: number) => ['', '差评', '中评', '中评', '好评', '好评'][stars] ?? ''

/** The same for stars that are given by halves. */
export const halfStarText = (stars: number) => (!stars ? '' : stars <= 2 ? '差评' : stars <= 3 ? '一般' : stars <= 4 ? '正常' : '优秀')
