import { ChatKind, type ChatMessage, handOver, inShort } from '../../src/domain/chat'
import { refuse } from '../core/on'
import { send } from '../core/sockets'
import { after, db, newId, stamp, type Village } from '../core/village'
import { between, type ChatRow, isSameParty, isService, type KeptMessage, party, rowOf, speakerOf } from '../seed/chats'
import { people, type User } from '../seed/users'
import { orderCard, productCard } from './chatCards'
import { checkWords } from './forbiddenWords'

/** One side's row; a new conversation gets one. */
export function rowFor(db: Village, owner: string, toUser: string): ChatRow {
  const known = db.chatRows.find(one => one.owner === owner && between(owner, one.toUser) === between(owner, toUser))
  if (known) return known
  const row = rowOf(owner, party(toUser))
  db.chatRows.push(row)
  return row
}

export const unreadOf = (db: Village, userId?: string) =>
  db.chatRows.filter(one => one.owner === userId && !one.isHidden).reduce((sum, one) => sum + one.unread, 0)

/** Gives a person so many unread messages, and tells every phone on which they are signed in. */
export function setUnread(userId: string, count: number) {
  const [first, ...others] = db().chatRows.filter(one => one.owner === userId)
  if (!first) throw new Error('Nobody has written to this person')
  first.unread = count
  for (const one of others) one.unread = 0
  send('websocket', userId, 'unread')
}

const isSittingWith = (db: Village, userId: string, other: string) => {
  const partner = db.chatWindows.get(userId)
  return partner !== undefined && between(userId, partner) === between(userId, other)
}

/** Keeps a message and takes it to the other side. */
function deliver(db: Village, from: User, message: ChatMessage): KeptMessage {
  const { operatingName, ...speaker } = speakerOf(db, from)
  const kept: KeptMessage = { ...message, ...speaker, fromUser: from.id, sendTime: stamp(), between: between(from.id, message.toUser) }
  db.chatMessages.push(kept)
  rowFor(db, from.id, message.toUser).isHidden = false
  // The agent hears what is said to the service
  const hearers = message.toUser === people.service.id ? [people.service.id, people.operator.id] : [message.toUser]
  for (const hearer of hearers) {
    const row = rowFor(db, hearer, from.id)
    row.isHidden = false
    send('chatWebSocket', hearer, JSON.stringify(shown(kept)))
    if (isSittingWith(db, hearer, from.id)) continue
    row.unread++
    send('websocket', hearer, JSON.stringify({ id: kept.id, title: operatingName ?? speaker.realname, content: inShort(kept) }))
  }
  return kept
}

/** A message as its two sides see it. */
export const shown = (message: KeptMessage): ChatMessage & { between: undefined } => ({ ...message, between: undefined })

const deletion = (message: KeptMessage, userId: string) => (isSameParty(message.fromUser, userId) ? 'fromDelete' : 'toDelete')
/** Takes a message away from one side; the other keeps it. */
export const deleteFor = (message: KeptMessage, userId: string) => void (message[deletion(message, userId)] = 'Y')
export const isDeletedFor = (message: KeptMessage, userId: string) => message[deletion(message, userId)] === 'Y'

const agent = (db: Village) => db.users.find(one => one.id === people.operator.id)!
const say = (db: Village, from: User, toUser: string, content: string) =>
  deliver(db, from, { id: newId(), toUser, content, type: ChatKind.text, referenceId: null })

/** The agent goes on in the window that the person has open. */
function handOverTo(db: Village, userId: string) {
  say(db, agent(db), userId, handOver)
  db.chatWindows.set(userId, people.operator.id)
}

/** The service answers by itself, and calls an agent. */
function answerAsService(db: Village, userId: string) {
  after(1000, () => say(db, db.users.find(one => one.id === people.service.id)!, userId, '您好，问题已收到，正在为您转接人工客服，请稍等。'))
  after(3000, db => {
    // They have turned away, or are with the agent by now
    if (db.chatWindows.get(userId) !== people.service.id) return
    handOverTo(db, userId)
    say(db, agent(db), userId, `您好，我是客服${agent(db).realname}，请问有什么可以帮您？`)
  })
}

/** What a person sends: everything that matters is taken from the server's own records. A phone that got no answer sends it again. */
export function receive(db: Village, from: User, data: Partial<ChatMessage>): KeptMessage {
  const { id, toUser, linkId } = data
  const type = Number(data.type)
  const content = String(data.content ?? '')
  const known = db.chatMessages.find(one => one.id === id)
  if (known?.fromUser === from.id) return known
  if (typeof id !== 'string' || !id || known) refuse('这条消息已经发送过')
  const to = db.users.find(one => one.id === toUser) ?? refuse('对方已注销账号，收不到消息')
  if (to === from) refuse('不能给自己发消息')
  const head = { id, toUser: to.id, linkId, type }

  if (type === ChatKind.text) {
    checkWords(content)
    if (content === handOver && !isService(from.id)) refuse('只有客服可以转接')
    const asked = db.chatMessages.find(one => one.id === data.referenceId && one.between === between(from.id, to.id))
    // An agent writes into a window in which the person still waits for the service
    if (from.id === people.operator.id && db.chatWindows.get(to.id) === people.service.id) handOverTo(db, to.id)
    if (to.id === people.service.id) answerAsService(db, from.id)
    return deliver(db, from, { ...head, content, referenceId: asked?.id ?? null, ...(asked && { referenceMessage: shown(asked) }) })
  }
  if (type === ChatKind.order || type === ChatKind.product) {
    const card = type === ChatKind.order ? orderCard(db, from, to, data.businessId) : productCard(db, data.businessId)
    return deliver(db, from, { ...head, ...(card ?? refuse('没有找到要发送的内容')), content: '' })
  }
  if (type in ChatKind && /^(\/[\w-]+)+\.\w+$/.test(content)) {
    return deliver(db, from, { ...head, content, ...(type === ChatKind.voice && { voiceDuration: Math.min(600, Number(data.voiceDuration) || 1) }) })
  }
  return refuse('不支持的消息')
}
