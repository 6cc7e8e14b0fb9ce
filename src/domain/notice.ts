/** One of a person's lists of official notices. */
export interface NoticeListEntry {
  id: string
  /** 1 orders, 3 reports, 4 reports of the assistant's answers */
  type: number
  title: string
  subtitle: string
  createTime: string
  unread: number
}

export interface NotificationMessage {
  title: string
  /** of reports a JSON text */
  content: string
  /** stored path */
  picture?: string
  dateTime: string
  /** of orders 1 supplies, 2 machinery; of reports their kind */
  orderType: number
  /** the order's or the report's id */
  dataId: string
  mainOrderId?: string
  /** user id of who hires a machine */
  placeOrderId?: string
}

/** What a person has reported, as they sent it; the answers of the assistant have fields of their own. */
export interface ReportRecord {
  reason?: string
  particulars?: string
  fileAddress?: string
  contactInformation?: string

  reportContentType?: string
  reportInfo?: string
  reportPic?: string
  contactInfo?: string
}
