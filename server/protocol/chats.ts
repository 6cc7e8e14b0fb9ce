/*
 * Declares the two sockets and the requests for chats: messages, unread counts, the list of chats,
 * and the products and orders that can be looked up from a chat. `SOCKET` takes the place of the
 * HTTP method in the first two. `card` is a part of `message`, and `message` serves the socket in
 * both directions as well as the stored records.
 */
import { protocol } from '../core/protocol'

/**
 * Goes into `message`, so a change here affects what the socket takes, what it sends and what the
 * chat records contain.
 */
const card = 'businessId businessType orderStatus orderName orderImage workerId price'

/** A quoted message is sent whole, so that phones also send the fields that the server has added to it. */
const message = `id linkId toUser fromUser content type referenceId referenceMessage voiceDuration ${card}
  sendTime avatar enterpriseLogo interpriseId realname toDelete fromDelete` as const

/**
 * The common part of the three replies about products and orders at the end; two of them add names
 * of their own.
 */
const item = 'id name image price orderStatus workerId'

protocol('SOCKET chatWebSocket', { takes: message, answers: message })
// Has no `takes`: this socket is declared just for what the server sends.
protocol('SOCKET websocket', { answers: 'id title content' })
protocol('GET livechat/chatList/queryUnread', { takes: 'fromUser' })
protocol('POST sys/sensitiveWordManagement/SensitiveWordVerification', { takes: 'data' })

protocol('GET livechat/chatMessage/getChatRecords', { takes: 'toUser', answers: message })
protocol('DELETE livechat/chatMessage/updateByIdAndUserId', { takes: 'id' })
protocol('GET livechat/chatMessage/inWindows', { takes: 'toUser' })
protocol('GET livechat/chatList/resetWindows', {})
protocol('POST livechat/chatList/messageForwarding', { takes: 'linkId formUser' })

protocol('GET livechat/chatList/getList', { answers: 'id toUser linkId operatingName realname enterpriseLogo avatar sendTime type content unread' })
protocol('DELETE livechat/chatList/deleteById', { takes: 'id' })
protocol('GET hierarchicalsystem/Tencent/getSessionList', { answers: 'to_Account nikeName msgTime avatarImage unreadMessage' })
protocol('DELETE hierarchicalsystem/Tencent/DeleteSession', { takes: 'id' })

protocol('GET sys/userOrder/productDetails', { takes: 'type ProductId', answers: `${item} inquiryFrequency` })
protocol('GET sys/userOrder/SearchProducts', { takes: 'type merchantId', answers: item })
// Adds seven names to `item`, `machineryOrder` in front of it and six behind.
protocol('POST sys/userOrder/queryOrders', {
  takes: 'merchantId condition',
  answers: `machineryOrder ${item} orderType orderStatusText orderQuantity petName businessLicenseName createTime`,
})
