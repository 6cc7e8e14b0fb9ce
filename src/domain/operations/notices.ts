/*
 * Types the notice list and what lies beneath it: queryByUserId gives the entries, and
 * queryByListId gives the messages for one id.
 */
import type { NoticeListEntry, NotificationMessage, ReportRecord } from '../notice'

declare module '../operation' {
  // clearUnread and deleteById share method and body, so only the path tells them apart.
  // queryByIdAndType accepts its `type` as text or number.
  interface Operations {
    'DELETE notice/notificationList/clearUnread': { takes: { id: string } }
    'DELETE notice/notificationList/deleteById': { takes: { id: string } }
    'GET notice/notificationMessage/queryByIdAndType': { takes: { id: string; type: string | number }; answers: ReportRecord }
    'GET notice/notificationMessage/queryByListId': { takes: { id: string }; answers: NotificationMessage[] }
    'GET notice/notificationList/queryByUserId': { answers: NoticeListEntry[] }
  }
}
