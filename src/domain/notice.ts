import type { OrderKind } from './orderKind'
import type { ReportKind } from './report'

/** What a list of official notices is about; its `type`. */
export enum NoticeKind {
  order = 1,
  report = 3,
  answerReport = 4,
}

interface NoticeLook {
  title: string
  icon: { name: string; color: string }
  /** opens with the list's `id` */
  page: string
}

const reports = { title: '举报通知', page: '/pages/notice/reportNotice/reportNotice' }

const noticeLooks: Record<NoticeKind, NoticeLook> = {
  [NoticeKind.order]: { title: '订单通知', icon: { name: 'orders-o', color: '#00a36a' }, page: '/pages/notice/orderNotice/orderNotice' },
  [NoticeKind.report]: { ...reports, icon: { name: 'shield-o', color: '#e8730c' } },
  [NoticeKind.answerReport]: { ...reports, icon: { name: 'service-o', color: '#2f7be0' } },
}
const otherLook: NoticeLook = { ...reports, icon: { name: 'volume-o', color: '#5b6b7f' } }

export const noticeLook = (kind: NoticeKind) => noticeLooks[kind] ?? otherLook

/** One of a person's lists of official notices. */
export interface NoticeListEntry {
  id: string
  type: NoticeKind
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
  /** the kind of the order or report that it tells of, and its id */
  orderType?: OrderKind | ReportKind
  dataId?: string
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
