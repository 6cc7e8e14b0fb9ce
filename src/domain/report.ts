/** `type` of a report, and `orderType` of the notice about its result. */
export enum ReportKind {
  /** sent with the report form of a page */
  page = 1,
  newsComment = 3,
  answer = 4,
  message = 5,
  post = 6,
  postComment = 7,
}

export interface UserReport {
  /** id of what is reported */
  orderId: string
  /** a value of the dictionary of reasons; for messages, posts and comments the reason's text */
  reason: string

  // The report form sends these
  particulars?: string
  contactInformation?: string
  /** stored paths joined by "," */
  fileAddress?: string

  // Messages, posts and comments send these
  reportContent?: string
  type?: ReportKind
}

export const violations = ['存在违反国家法律法规的内容', '存在色情，淫秽、低俗等不适内容', '存在垃圾广告信息', '存在骚扰信息']
