// Chat messages between two users, or between a user and customer service. The operator (`people.operator`) is the agent of customer service.
import { ChatKind, type ChatMessage, agentConnectedText, quoteText } from '../../src/domain/chat'
import { refuse } from '../core/on'
import { send } from '../core/sockets'
import { after, db, newId, stamp, type Database } from '../core/database'
import { chatKey, type ChatRow, isSameParty, isService, type StoredMessage, party, rowOf, speakerOf } from '../seed/chats'
import { people, type User } from '../seed/users'
import { orderCard, productCard } from './chatCards'
import { checkWords } from './forbiddenWords'

/** Finds a chat in the owner's list, or adds it. */
export function rowFor(db: Database, owner: string, toUser: string): ChatRow {
  const known = db.chatRows.find(one => one.owner === owner && chatKey(owner, one.toUser) === chatKey(owner, toUser))
  if (known) return known
  const row = rowOf(owner, party(toUser))
  db.chatRows.push(row)
  return row
}

export const unreadOf = (db: Database, userId?: string) =>
  db.chatRows.filter(one => one.owner === userId && !one.isHidden).reduce((sum, one) => sum + one.unread, 0)

/** For tests: sets how many unread messages a user has, and notifies the user's phones. */
export function setUnread(userId: string, count: number) {
  const [first, ...others] = db().chatRows.filter(one => one.owner === userId)
  if (!first) throw new Error('Nobody has written to this person')
  first.unread = count
  for (const one of others) one.unread = 0
  send('websocket', userId, 'unread')
}

const hasChatOpenWith = (db: Database, userId: string, other: string) => {
  const partner = db.chatWindows.get(userId)
  return partner !== undefined && chatKey(userId, partner) === chatKey(userId, other)
}

type Writer = Pick<User, 'id' | 'realname' | 'avatar'>

/** Stores a message and sends it to the other side's phones. */
function deliver(db: Database, from: Writer, message: ChatMessage): StoredMessage {
  const { operatingName, ...speaker } = speakerOf(db, from)
  const kept: StoredMessage = { ...message, ...speaker, fromUser: from.id, sendTime: stamp(), between: chatKey(from.id, message.toUser) }
  db.chatMessages.push(kept)
  rowFor(db, from.id, message.toUser).isHidden = false
  // The agent also receives what users write to customer service
  const receivers = message.toUser === people.service.id ? [people.service.id, people.operator.id] : [message.toUser]
  for (const receiver of receivers) {
    const row = rowFor(db, receiver, from.id)
    row.isHidden = false
    send('chatWebSocket', receiver, kept)
    if (hasChatOpenWith(db, receiver, from.id)) continue
    row.unread++
    send('websocket', receiver, { id: kept.id, title: operatingName ?? speaker.realname, content: quoteText(kept) })
  }
  return kept
}

const deletedFlag = (message: StoredMessage, userId: string) => (isSameParty(message.fromUser, userId) ? 'fromDelete' : 'toDelete')
export const deleteFor = (message: StoredMessage, userId: string) => void (message[deletedFlag(message, userId)] = 'Y')
export const isDeletedFor = (message: StoredMessage, userId: string) => message[deletedFlag(message, userId)] === 'Y'

const agent = (db: Database) => db.users.find(one => one.id === people.operator.id)!
const say = (db: Database, from: Writer, toUser: string, content: string) =>
  deliver(db, from, { id: newId(), toUser, content, type: ChatKind.text, referenceId: null })

/** Moves a user's open chat from customer service to the agent. */
function handOverToAgent(db: Database, userId: string) {
  say(db, agent(db), userId, agentConnectedText)
  db.chatWindows.set(userId, people.operator.id)
}

/** Sends an automatic reply, then hands the chat over to the agent. */
function answerAsService(db: Database, userId: string) {
  after(1000, () => say(db, db.users.find(one => one.id === people.service.id)!, userId, '您好，问题已收到，正在为您转接人工客服，请稍等。'))
  after(3000, db => {
    // Nothing to do if the user has closed the chat, or the agent has answered already
    if (db.chatWindows.get(userId) !== people.service.id) return
    handOverToAgent(db, userId)
    say(db, agent(db), userId, `您好，我是客服${agent(db).realname}，请问有什么可以帮您？`)
  })
}

/** Somebody who has closed the account, but is still in the user's list of chats. */
function formerPartner(db: Database, user: User, id: unknown): Writer | undefined {
  const row = db.chatRows.find(one => one.owner === user.id && one.toUser === id)
  return row?.former && { id: row.toUser, ...row.former }
}

/** Checks and delivers a message from a user's phone. A retried message is delivered once. */
export function receiveMessage(db: Database, from: User, data: Partial<ChatMessage>): StoredMessage {
  const { id, toUser, linkId } = data
  const type = Number(data.type)
  const content = String(data.content ?? '')
  const known = db.chatMessages.find(one => one.id === id)
  if (known?.fromUser === from.id) return known
  if (typeof id !== 'string' || !id || known) refuse('这条消息已经发送过')
  const former = formerPartner(db, from, toUser)
  // Nothing tells the phone why a message was refused, so the writer gets an automatic reply
  if (former) after(1000, () => say(db, former, from.id, '对方已注销账号，收不到消息'))
  const to = former ?? db.users.find(one => one.id === toUser) ?? refuse('没有找到收消息的人')
  if (to === from) refuse('不能给自己发消息')
  const head = { id, toUser: to.id, linkId, type }

  if (type === ChatKind.text) {
    checkWords(content)
    if (content === agentConnectedText && !isService(from.id)) refuse('只有客服可以转接')
    const quoted = db.chatMessages.find(one => one.id === data.referenceId && one.between === chatKey(from.id, to.id))
    // If the agent writes before the automatic hand-over, the chat is handed over first
    if (from.id === people.operator.id && db.chatWindows.get(to.id) === people.service.id) handOverToAgent(db, to.id)
    if (to.id === people.service.id) answerAsService(db, from.id)
    return deliver(db, from, { ...head, content, referenceId: quoted?.id ?? null, ...(quoted && { referenceMessage: { ...quoted, referenceMessage: undefined } }) })
  }
  if (type === ChatKind.order || type === ChatKind.product) {
    // A card's price and state come from the server's records, not from the phone
    const card = type === ChatKind.order ? orderCard(db, from, to.id, data.businessId) : productCard(db, data)
    return deliver(db, from, { ...head, ...(card ?? refuse('没有找到要发送的内容')), content: '' })
  }
  if (type in ChatKind && /^(\/[\w-]+)+\.\w+$/.test(content)) {
    return deliver(db, from, { ...head, content, ...(type === ChatKind.voice && { voiceDuration: Math.min(600, Number(data.voiceDuration) || 1) }) })
  }
  return refuse('不支持的消息')
}
