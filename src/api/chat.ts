import { del, get, getMany, post, repeats } from '@/utils/operation'

export const clearUnread = del('notice/notificationList/clearUnread', repeats)
export const deleteById = del('livechat/chatList/deleteById')
/** Page 1 has the newest messages. Within a page the oldest comes first. */
export const getChatRecords = getMany('livechat/chatMessage/getChatRecords')
export const getList = getMany('livechat/chatList/getList')
export const getUserByPhone = get('sys/user/getUserByPhone')
/** The user has opened the chat, so new messages in it count as read. */
export const inWindows = get('livechat/chatMessage/inWindows')
/** Forwards a chat from one customer service agent to another. */
export const messageForwarding = post('livechat/chatList/messageForwarding')
export const officialDelete = del('notice/notificationList/deleteById')
export const queryByIdAndType = get('notice/notificationMessage/queryByIdAndType')
export const queryByListId = getMany('notice/notificationMessage/queryByListId')
export const queryByUserId = getMany('notice/notificationList/queryByUserId')
export const queryUnreade = get('livechat/chatList/queryUnread')
/** Reports a chat message, a post or a comment on a post. */
export const reportChat = post('report/userReporting/add')
/** The user has left the chat. */
export const resetWindows = get('livechat/chatList/resetWindows')
/** Products and machines that the other user sells. */
export const searchProducts = getMany('sys/userOrder/SearchProducts')
/** Deletes a message only for the current user. */
export const updateByIdAndUserId = del('livechat/chatMessage/updateByIdAndUserId')
/** Refuses texts with forbidden words. Doesn't repeat after a login, because the text would be sent right afterwards. */
export const wordVerification = post('sys/sensitiveWordManagement/SensitiveWordVerification')
