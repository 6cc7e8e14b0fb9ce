import type { ChatListEntry, ChatMessage, ProductSource, PickedItem } from '@/domain/chat'
import type { NoticeListEntry, NotificationMessage, ReportRecord } from '@/domain/notice'
import type { UserReport } from '@/domain/report'
import { del, get, getMany, post, repeats } from '@/utils/operation'

interface Paged { pageNo: number; pageSize: number }

export const clearUnread = del<unknown, { id: string }>('notice/notificationList/clearUnread', repeats)
export const deleteById = del<unknown, { id: string }>('livechat/chatList/deleteById')
/** Page 1 has the newest messages. Within a page the oldest comes first. */
export const getChatRecords = getMany<ChatMessage, { toUser: string } & Paged>('livechat/chatMessage/getChatRecords')
export const getList = getMany<ChatListEntry, never>('livechat/chatList/getList')
export const getUserByPhone = get<unknown, { phone: string | number }>('sys/user/getUserByPhone')
/** The user has opened the chat, so new messages in it count as read. */
export const inWindows = get<unknown, { toUser: string }>('livechat/chatMessage/inWindows')
/** Forwards a chat from one customer service agent to another. */
export const messageForwarding = post<unknown, { linkId: number | string | null; formUser: string }>('livechat/chatList/messageForwarding')
export const officialDelete = del<unknown, { id: string }>('notice/notificationList/deleteById')
export const queryByIdAndType = get<ReportRecord, { id: string; type: string | number }>('notice/notificationMessage/queryByIdAndType')
export const queryByListId = getMany<NotificationMessage, { id: string }>('notice/notificationMessage/queryByListId')
export const queryByUserId = getMany<NoticeListEntry, never>('notice/notificationList/queryByUserId')
export const queryUnreade = get('livechat/chatList/queryUnread')
export const reportChat = post<unknown, UserReport>('report/userReporting/add')
/** The user has left the chat. */
export const resetWindows = get<unknown, never>('livechat/chatList/resetWindows')
/** Products and machines that the other user sells. */
export const searchProducts = getMany<PickedItem, { type: ProductSource; merchantId: string } & Paged>('sys/userOrder/SearchProducts')
/** Deletes a message only for the current user. */
export const updateByIdAndUserId = del<unknown, { id: string }>('livechat/chatMessage/updateByIdAndUserId')
/** Refuses texts with forbidden words. Doesn't repeat after a login, because the text would be sent right afterwards. */
export const wordVerification = post<unknown, { data: string }>('sys/sensitiveWordManagement/SensitiveWordVerification')
