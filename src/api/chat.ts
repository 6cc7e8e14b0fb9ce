import type { UserReport } from '@/domain/report'
import { del, get, post } from '@/utils/operation'

export const clearUnread = del('notice/notificationList/clearUnread')
export const deleteById = del('livechat/chatList/deleteById')
export const getChatRecords = get('livechat/chatMessage/getChatRecords')
export const getList = get('livechat/chatList/getList')
export const getUserByPhone = get('sys/user/getUserByPhone')
export const inWindows = get('livechat/chatMessage/inWindows')
export const messageForwarding = post('livechat/chatList/messageForwarding')
export const officialDelete = del('notice/notificationList/deleteById')
export const queryByIdAndType = get('notice/notificationMessage/queryByIdAndType')
export const queryByListId = get('notice/notificationMessage/queryByListId')
export const queryByUserId = get('notice/notificationList/queryByUserId')
export const queryUnreade = get('livechat/chatList/queryUnread')
export const reportChat = post<unknown, UserReport>('report/userReporting/add')
export const resetWindows = get('livechat/chatList/resetWindows')
export const searchProducts = get('sys/userOrder/SearchProducts')
export const updateByIdAndUserId = del('livechat/chatMessage/updateByIdAndUserId')
export const wordVerification = post('sys/sensitiveWordManagement/SensitiveWordVerification')

// No page calls these
export const checkIsFirstChat = get('livechat/chatUserLink/checkIsFirstChat')
