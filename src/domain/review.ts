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
}
