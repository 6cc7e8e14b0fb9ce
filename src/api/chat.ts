import type { ChatListEntry, ChatMessage, GoodsFrom, PickedItem } from '@/domain/chat'
import type { NoticeListEntry, NotificationMessage, ReportRecord } from '@/domain/notice'
import type { UserReport } from '@/domain/report'
import { del, get, getMany, post, repeats } from '@/utils/operation'

interface Paged { pageNo: number; pageSize: number }

export const clearUnread = del<unknown, { id: string }>('notice/notificationList/clearUnread', repeats)
export const deleteById = del<unknown, { id: string }>('livechat/chatList/deleteById')
/** Page 1 holds the newest messages; every page begins with its oldest. */
export const getChatRecords = getMany<ChatMessage, { toUser: string } & Paged>('livechat/chatMessage/getChatRecords')
export const getList = getMany<ChatListEntry, never>('livechat/chatList/getList')
export const getUserByPhone = get<unknown, { phone: string | number }>('sys/user/getUserByPhone')
/** The person sits in the conversation with somebody: nothing there counts as unread. */
export const inWindows = get<unknown, { toUser: string }>('livechat/chatMessage/inWindows')
/** Hands a conversation with the customer service over. */
export const messageForwarding = post<unknown, { linkId: number | string | null; formUser: string }>('livechat/chatList/messageForwarding')
export const officialDelete = del<unknown, { id: string }>('notice/notificationList/deleteById')
export const queryByIdAndType = get<ReportRecord, { id: string; type: string | number }>('notice/notificationMessage/queryByIdAndType')
export const queryByListId = getMany<NotificationMessage, { id: string }>('notice/notificationMessage/queryByListId')
export const queryByUserId = getMany<NoticeListEntry, never>('notice/notificationList/queryByUserId')
export const queryUnreade = get('livechat/chatList/queryUnread')
export const reportChat = post<unknown, UserReport>('report/userReporting/add')
/** The person has left the conversation. */
export const resetWindows = get<unknown, never>('livechat/chatList/resetWindows')
/** Of what the other person sells. */
export const searchProducts = getMany<PickedItem, { type: GoodsFrom; merchantId: string } & Paged>('sys/userOrder/SearchProducts')
/** Deletes a message for the person alone. */
export const updateByIdAndUserId = del<unknown, { id: string }>('livechat/chatMessage/updateByIdAndUserId')
/** Refuses a text with words that nobody may send. The text goes out right after it, so it waits for a tap as well. */
export const wordVerification = post<unknown, { data: string }>('sys/sensitiveWordManagement/SensitiveWordVerification')
