/** What a report is about: `type` of what is sent, `orderType` of the notice that comes back. */
export enum ReportKind {
  /** something that a page shows, by the report form */
  page = 1,
  newsComment = 3,
  answer = 4,
  message = 5,
  post = 6,
  postComment = 7,
}

/** What a person reports to the operators: something that a page shows, or one message, post or comment. */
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

/** Why people report what others have written. */
export const violations = ['存在违反国家法律法规的内容', '存在色情，淫秽、低俗等不适内容', '存在垃圾广告信息', '存在骚扰信息']
