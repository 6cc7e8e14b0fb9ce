/*
 * Shows users their notices, grouped into lists by kind, and lets them read back the reports they
 * have sent. A list stores its unread count and whether it is hidden; the notices stand apart in
 * `db.notices` and belong to it by owner and kind. Requests that name a list go through `ownList`.
 */
import { type NoticeListEntry, noticeLook, type ReportRecord } from '../../src/domain/notice'
import { ReportKind } from '../../src/domain/report'
import { on, refuse } from '../core/on'
import type { Database } from '../core/database'
import { withReasonTexts } from '../rules/answerReports'
import type { User } from '../seed/users'

on('GET notice/notificationList/queryByUserId', ({ user, db }) => db.noticeLists.flatMap((one): NoticeListEntry[] => {
  // The first match is the latest, since new notices are put at the front. A list without notices
  // isn't shown.
  const last = db.notices.find(notice => notice.owner === user.id && notice.kind === one.kind)
  if (one.owner !== user.id || one.isHidden || !last) return []
  return [{ id: one.id, type: one.kind, title: noticeLook(one.kind).title, subtitle: last.title, createTime: last.dateTime, unread: one.unread }]
}))

/**
 * The list of another user gets the same refusal as an unknown id.
 */
const ownList = (db: Database, user: User, id: unknown) => db.noticeLists.find(one => one.id === String(id) && one.owner === user.id) ?? refuse('没有找到这些通知')

on('GET notice/notificationMessage/queryByListId', ({ data, user, db }) => {
  const { kind } = ownList(db, user, data.id)
  return db.notices.filter(one => one.owner === user.id && one.kind === kind)
})
on('DELETE notice/notificationList/clearUnread', ({ data, user, db }) => void (ownList(db, user, data.id).unread = 0))
on('DELETE notice/notificationList/deleteById', ({ data, user, db }) => {
  const list = ownList(db, user, data.id)
  // The entry stays, so the list keeps its id when it is shown again, and its count starts from 0.
  Object.assign(list, { isHidden: true, unread: 0 })
  db.notices = db.notices.filter(one => one.owner !== user.id || one.kind !== list.kind)
})

// Users can read only their own reports
on('GET notice/notificationMessage/queryByIdAndType', ({ data, user, db }): ReportRecord => {
  // Reports on answers have an array and a shape of their own, and their reason codes are turned
  // into texts. The other kinds share `db.reports`.
  if (data.type === ReportKind.answer) {
    return withReasonTexts(db, db.answerReports.find(one => one.id === data.id && one.createBy === user.id) ?? refuse('没有找到这次举报'))
  }
  const { reason, particulars, reportContent, fileAddress = '', contactInformation = '' } = db.reports.find(one =>
    one.id === data.id && one.createBy === user.id) ?? refuse('没有找到这次举报')
  // `??` keeps an empty `particulars`; only a report without that field shows its `reportContent`.
  return { reason, particulars: particulars ?? reportContent, fileAddress, contactInformation }
})
