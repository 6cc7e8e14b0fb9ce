import type { OrderKind } from './orderKind'
import type { ReportKind } from './report'

/** `type` of a list of notices. */
export enum NoticeKind {
  order = 1,
  report = 3,
  answerReport = 4,
}

interface NoticeLook {
  title: string
  icon: { name: string; color: string }
  /** page that a tap on the row opens, with the list's `id` */
  page: `/pages/notice/${'orderNotice/orderNotice' | 'reportNotice/reportNotice'}`
}

const reports: Omit<NoticeLook, 'icon'> = { title: '举报通知', page: '/pages/notice/reportNotice/reportNotice' }

const noticeLooks: Record<NoticeKind, NoticeLook> = {
  [NoticeKind.order]: { title: '订单通知', icon: { name: 'orders-o', color: '#00a36a' }, page: '/pages/notice/orderNotice/orderNotice' },
  [NoticeKind.report]: { ...reports, icon: { name: 'shield-o', color: '#e8730c' } },
  [NoticeKind.answerReport]: { ...reports, icon: { name: 'service-o', color: '#2f7be0' } },
}
const otherLook: NoticeLook = { ...reports, icon: { name: 'volume-o', color: '#5b6b7f' } }

export const noticeLook = (kind: NoticeKind) => noticeLooks[kind] ?? otherLook

/** A row on the messages page, which opens a list of notices of one kind. */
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
  /** JSON text in notices about reports */
  content: string
  /** stored path */
  picture?: string
  dateTime: string
  /** kind and id of the order or report */
  orderType?: OrderKind | ReportKind
  dataId?: string
  mainOrderId?: string
  /** user id of the renter of a machine */
  placeOrderId?: string
}

/** A report as the user has sent it. */
export interface ReportRecord {
  reason?: string
  particulars?: string
  fileAddress?: string
  contactInformation?: string

  // Reports of an answer of the assistant
  reportContentType?: string
  reportInfo?: string
  reportPic?: string
  contactInfo?: string
}
