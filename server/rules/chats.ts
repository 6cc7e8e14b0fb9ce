import { ItemKind } from '../../src/domain/details'
import { ChatOrderKind } from '../../src/domain/orderKind'
import { SupplyState } from '../../src/domain/supply'
import { ChatKind, type ChatMessage, GoodsFrom, handOver, inShort, type PickedItem, type PickedOrder } from '../../src/domain/chat'
import { hireOrderText, supplyOrderText } from '../../src/domain/orderTexts'
import { refuse } from '../core/on'
import { send } from '../core/sockets'
import { after, newId, stamp, type Village } from '../core/village'
import { between, isService, type KeptMessage, rowFor, speakerOf } from '../seed/chats'
import type { KeptHire } from '../seed/hireOrders'
import type { KeptPurchase } from '../seed/supplyOrders'
import { people, type User } from '../seed/users'
import { sellerName } from './owner'

const forbidden = ['赌博', '博彩', '刷单', '裸聊', '代开发票', '枪支', '毒品', '高利贷']

/** Refuses what nobody may send to another. */
export function checkWords(text: unknown) {
  const words = typeof text === 'string' ? text : ''
  if (!words) refuse('请输入内容')
  const found = forbidden.find(one => words.replace(/\s/g, '').includes(one))
  if (found) refuse(`内容包含敏感词“${found}”，请修改后再发送`)
}

const isSittingWith = (db: Village, userId: string, other: string) => {
  const partner = db.chatWindows.get(userId)
  return partner !== undefined && between(userId, partner) === between(userId, other)
}

/** Keeps a message and takes it to the other side. */
function deliver(db: Village, from: User, message: ChatMessage) {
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
}

/** A message as its two sides see it. */
export const shown = (message: KeptMessage): ChatMessage & { between: undefined } => ({ ...message, between: undefined })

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

/** What a person sends: everything that matters is taken from the server's own records. */
export function receive(db: Village, from: User, data: Partial<ChatMessage>) {
  const { id, toUser, linkId } = data
  const type = Number(data.type)
  const content = String(data.content ?? '')
  if (typeof id !== 'string' || !id || db.chatMessages.some(one => one.id === id)) refuse('这条消息已经发送过')
  const to = db.users.find(one => one.id === toUser)
  if (!to || to === from) refuse('没有找到这位用户')
  const head = { id, toUser: to.id, linkId, type }

  if (type === ChatKind.text) {
    checkWords(content)
    if (content === handOver && !isService(from.id)) refuse('只有客服可以转接')
    const asked = db.chatMessages.find(one => one.id === data.referenceId && one.between === between(from.id, to.id))
    // An agent writes into a window in which the person still waits for the service
    if (from.id === people.operator.id && db.chatWindows.get(to.id) === people.service.id) handOverTo(db, to.id)
    deliver(db, from, { ...head, content, referenceId: asked?.id ?? null, ...(asked && { referenceMessage: shown(asked) }) })
    if (to.id === people.service.id) answerAsService(db, from.id)
  } else if (type === ChatKind.order || type === ChatKind.product) {
    const card = type === ChatKind.order ? orderCard(db, from, to, data.businessId) : productCard(db, data.businessId)
    deliver(db, from, { ...head, ...(card ?? refuse('没有找到要发送的内容')), content: '' })
  } else if (type in ChatKind && /^(\/[\w-]+)+\.\w+$/.test(content)) {
    deliver(db, from, { ...head, content, ...(type === ChatKind.voice && { voiceDuration: Number(data.voiceDuration) || 1 }) })
  } else {
    refuse('不支持的消息')
  }
}

/** A product or a machine by its id alone. */
export function itemOf(db: Village, id: unknown): PickedItem | undefined {
  const supply = db.supplies.find(one => one.id === id)
  if (supply) {
    const { agriculturalMaterialName: name, agriculturalMaterialsPhoto: image, agriculturalMaterialPrice: price } = supply
    return { id: supply.id, name, image, price, businessType: ItemKind.supply }
  }
  const machine = db.machines.find(one => one.id === id)
  return machine && { id: machine.id, name: machine.machineryName, image: machine.hostPicture, price: machine.rentalUnitPrice, businessType: ItemKind.machine }
}

function productCard(db: Village, id: unknown) {
  const item = itemOf(db, id)
  return item && { businessId: item.id, businessType: item.businessType, orderName: item.name, orderImage: item.image, price: item.price }
}

const isBetween = (buyer: string, seller: string, a: string, b: string) => (buyer === a && seller === b) || (buyer === b && seller === a)

function purchase(db: Village, order: KeptPurchase): PickedOrder {
  return {
    id: order.id, orderType: ChatOrderKind.supply, orderStatus: order.agriculturalOrderStatus, orderStatusText: supplyOrderText(order.agriculturalOrderStatus) ?? '',
    name: order.agriculturalMaterialName, image: order.specificationImage, price: order.totalOrderPrice, orderQuantity: order.orderQuantity,
    petName: order.formName, businessLicenseName: sellerName(db, order.product) ?? '', createTime: order.createTime,
  }
}

function hire(db: Village, order: KeptHire): PickedOrder {
  return {
    id: order.id, orderType: ChatOrderKind.hire, orderStatus: order.orderStatus, orderStatusText: hireOrderText(order.orderStatus) ?? '', name: order.machine.machineryName,
    image: order.machine.hostPicture, price: order.totalOrderPrice, orderQuantity: 1, businessLicenseName: sellerName(db, order.machine) ?? '', createTime: order.createTime,
  }
}

/** The orders between two people, whoever has bought; the newest first. */
export const ordersBetween = (db: Village, a: string, b: string): PickedOrder[] => [
  ...db.supplyOrders.filter(one => isBetween(one.createBy, one.product.createBy, a, b)).map(one => purchase(db, one)),
  ...db.hireOrders.filter(one => isBetween(one.createBy, one.sellerId, a, b)).map(one => hire(db, one)),
].sort((x, y) => y.createTime.localeCompare(x.createTime))

function orderCard(db: Village, from: User, to: User, id: unknown) {
  const order = ordersBetween(db, from.id, to.id).find(one => one.id === id)
  return order && { businessId: order.id, businessType: order.orderType, orderStatus: order.orderStatus, orderName: order.name, orderImage: order.image }
}

/** What somebody sells, as far as a person has looked at it, likes to come back to it or has it in the cart. */
export function goodsOf(db: Village, user: User, seller: string, from: GoodsFrom): PickedItem[] {
  const ids = from === GoodsFrom.cart
    ? db.cartLines.filter(one => one.createBy === user.id).map(one => one.agriculturalMaterialNumber)
    : db[from === GoodsFrom.favourites ? 'favourites' : 'footprints'].filter(one => one.createBy === user.id).map(one => one.id)
  const sold = new Set([
    ...db.supplies.filter(one => one.createBy === seller && one.productStatus === SupplyState.onSale), ...db.machines.filter(one => one.createBy === seller),
  ].map(one => one.id))
  return [...new Set(ids)].filter(id => sold.has(id)).map(id => itemOf(db, id)!)
}
