/*
 * Takes in chat messages from the sockets and answers the phones' requests for histories, chat
 * lists, and the products and orders to send. Both sides share the stored messages under one
 * `chatKey`, while each user has a row of their own with the unread number. `chatWindows` holds
 * the one chat that a user has open; entering a chat sets it, and leaving the chat or losing the
 * last connection clears it.
 */
import { type AskedItem, type ChatListEntry, ChatKind, type ChatMessage } from '../../src/domain/chat'
import { checkInput } from '../core/checkInput'
import { on, onPublic, paged, Refusal, refuse } from '../core/on'
import { onMessage, onLastDisconnect, send } from '../core/sockets'
import { db as database, stamp, type Database } from '../core/database'
import { goodsToSend, itemOf, ordersBetween } from '../rules/chatCards'
import { deleteFor, isDeletedFor, receiveMessage, rowFor, unreadOf } from '../rules/chats'
import { fileAddress } from '../rules/files'
import { checkWords } from '../rules/forbiddenWords'
import { unreadNotices } from '../rules/notices'
import { chatKey, type ChatRow, isSameParty, speakerOf } from '../seed/chats'
import type { User } from '../seed/users'

/** The sender gets no answer: the phone finds a message that has arrived in the records of the chat. */
onMessage('chatWebSocket', (message, who) => {
  const from = database().users.find(one => one.id === who)
  if (!from) return
  try {
    receiveMessage(database(), from, checkInput(message) as Partial<ChatMessage>)
  } catch (error) {
    // A refused message, for example one with a forbidden word, is dropped silently. Other errors
    // are passed on, so that faults of the server don't go unnoticed.
    if (!(error instanceof Refusal)) throw error
  }
})

/** Messages that came after the phone had stopped answering become unread again. */
onLastDisconnect('chatWebSocket', (who, unresponsiveSince) => {
  const db = database()
  const partner = db.chatWindows.get(who)
  // The partner has to be read before this. If the entry stayed, the chat would still count as
  // open while the user is away.
  db.chatWindows.delete(who)
  if (!partner || !unresponsiveSince) return
  // Times are compared as strings, so both sides must have the format of `stamp`. Messages of the
  // user's own party are never unread.
  const missed = db.chatMessages.filter(one => one.between === chatKey(who, partner) && !isSameParty(one.fromUser, who) && one.sendTime >= stamp(unresponsiveSince))
  // Added to the number and not set, as the row may already have unread messages.
  rowFor(db, who, partner).unread += missed.length
  if (missed.length) send('websocket', who, 'unread')
})

onPublic('GET livechat/chatList/queryUnread', ({ user, db }) => unreadOf(db, user?.id) + unreadNotices(db, user?.id))

on('POST sys/sensitiveWordManagement/SensitiveWordVerification', ({ data }) => checkWords(data.data))

/** Marks the chat as open and read. */
on('GET livechat/chatMessage/inWindows', ({ data, user, db }) => {
  const toUser = String(data.toUser)
  db.chatWindows.set(user.id, toUser)
  // Compares keys and not ids, so that a chat opened by an agent's id also finds the row of
  // customer service.
  const row = db.chatRows.find(one => one.owner === user.id && chatKey(user.id, one.toUser) === chatKey(user.id, toUser))
  if (row) row.unread = 0
})
on('GET livechat/chatList/resetWindows', ({ user, db }) => void db.chatWindows.delete(user.id))
// Hands a chat over to customer service: nothing to do, as the demo server sends these messages there anyway
on('POST livechat/chatList/messageForwarding', () => undefined)

on('GET livechat/chatMessage/getChatRecords', ({ data, user, db }) => {
  // Newest first for paging, so that page 1 holds the latest messages; the page is then turned
  // round for reading. Of 99 messages with 30 a page, page 4 holds the 9 oldest.
  const messages = db.chatMessages.filter(one => one.between === chatKey(user.id, String(data.toUser))).reverse()
  // The phone of a customer service agent can't tell which side is the agent's, so a deleted message is marked as deleted on both sides
  return paged(messages, data).records.reverse().map(one => ({ ...one, ...isDeletedFor(one, user.id) && { fromDelete: 'Y', toDelete: 'Y' } }))
})

on('DELETE livechat/chatMessage/updateByIdAndUserId', ({ data, user, db }) => {
  // `isSameParty` lets an agent delete what was written by or to customer service, while outsiders
  // find nothing.
  const message = db.chatMessages.find(one => one.id === data.id && [one.fromUser, one.toUser].some(id => isSameParty(id, user.id)))
  if (!message) refuse('没有找到这条消息')
  deleteFor(message, user.id)
})

function toEntry(db: Database, row: ChatRow): ChatListEntry {
  const other = db.users.find(one => one.id === row.toUser)
  // If the partner's account no longer exists, the name and picture come from `row.former`, so one
  // of the two must be there.
  const { realname, avatar, operatingName, enterpriseLogo } = (other ? speakerOf(db, other) : row.former)!
  // Skips what the owner has deleted, so the entry falls back to the message before it.
  const last = db.chatMessages.findLast(one => one.between === chatKey(row.owner, row.toUser) && !isDeletedFor(one, row.owner))
  return {
    id: row.id, toUser: row.toUser, linkId: row.id, realname, avatar, operatingName, enterpriseLogo,
    sendTime: last?.sendTime, type: last?.type ?? ChatKind.text, content: last?.content ?? '', unread: row.unread,
  }
}

/**
 * Newest chat first. A chat with no message left to show has no time and sorts to the end.
 */
const chatsOf = (db: Database, user: User) =>
  db.chatRows.filter(one => one.owner === user.id && !one.isHidden).map(one => toEntry(db, one))
    .sort((a, b) => (b.sendTime ?? '').localeCompare(a.sendTime ?? ''))

on('GET livechat/chatList/getList', ({ user, db }) => chatsOf(db, user))

on('DELETE livechat/chatList/deleteById', ({ data, user, db }) => {
  // The row is only hidden, and the messages stay stored.
  const row = db.chatRows.find(one => one.id === data.id && one.owner === user.id) ?? refuse('没有找到这个会话')
  Object.assign(row, { isHidden: true, unread: 0 })
})

// The user's chats with the field names of the instant-messaging service
on('GET hierarchicalsystem/Tencent/getSessionList', ({ user, db, request }) =>
  chatsOf(db, user).map(one => ({
    to_Account: one.toUser,
    nikeName: one.operatingName ?? one.realname,
    msgTime: Date.parse(one.sendTime ?? '') / 1000,
    avatarImage: fileAddress(request, one.enterpriseLogo ?? one.avatar),
    unreadMessage: one.unread,
  })))
// `id` is the partner's id here, not the id of the row as in `deleteById`.
on('DELETE hierarchicalsystem/Tencent/DeleteSession', ({ data, user, db }) =>
  void Object.assign(rowFor(db, user.id, String(data.id)), { isHidden: true, unread: 0 }))

on('GET sys/userOrder/productDetails', ({ data, user, db }): AskedItem | undefined => {
  const item = itemOf(db, Number(data.type), data.ProductId)
  // Counts how often the user has already sent this product as a card in any chat.
  const inquiryFrequency = db.chatMessages.filter(one => one.fromUser === user.id && one.type === ChatKind.product && one.businessId === item?.id).length
  return item && { ...item, inquiryFrequency }
})

on('GET sys/userOrder/SearchProducts', ({ data, user, db }) => paged(goodsToSend(db, user, String(data.merchantId), Number(data.type)), data).records)

on('POST sys/userOrder/queryOrders', ({ data, user, db }) => {
  // Without search words this is an empty string, which every name contains, so all orders pass.
  const words = String(data.condition ?? '').trim()
  return { machineryOrder: ordersBetween(db, user, String(data.merchantId)).filter(one => one.name.includes(words) || one.id.includes(words)) }
})
