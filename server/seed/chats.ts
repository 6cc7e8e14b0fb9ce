import dayjs from 'dayjs'
import { ChatKind, type ChatMessage, randomId } from '../../src/domain/chat'
import { ItemKind } from '../../src/domain/details'
import { ChatOrderKind } from '../../src/domain/orderKind'
import { onClosing } from '../core/closing'
import { newId, seed, stamp, type Database } from '../core/database'
import { people, type Person, type User } from './users'

export interface StoredMessage extends ChatMessage {
  /** user id */
  fromUser: string
  sendTime: string
  /** key of the chat, made of both user ids; customer service and its agent count as one */
  between: string
}

/** A chat in a user's list. Each side has a row of its own. */
export interface ChatRow {
  id: string
  /** user ids of the user whose list this is, and of the other side */
  owner: string
  toUser: string
  unread: number
  /** deleted from the list, until the next message */
  isHidden?: boolean
  /** the other side's name and picture, if that account was closed */
  former?: Speaker
}

declare module '../core/database' {
  interface Database {
    /** the oldest first */
    chatMessages: StoredMessage[]
    chatRows: ChatRow[]
    /** user id → id of the other side in the chat that the user has open */
    chatWindows: Map<string, string>
  }
}

/** Messages of the agent belong to the chat with customer service. */
export const party = (userId: string) => (userId === people.operator.id ? people.service.id : userId)
export const chatKey = (a: string, b: string) => [party(a), party(b)].sort().join()

export const isService = (userId: string) => party(userId) === people.service.id
export const isSameParty = (a: string, b: string) => party(a) === party(b)

interface Speaker {
  realname: string
  /** stored paths */
  avatar: string
  operatingName?: string
  enterpriseLogo?: string
  interpriseId?: string
}

/** A user's name and picture in a chat. The owner of a shop appears as the shop, the agent under the agent's own name. */
export function speakerOf(db: Database, { id, realname, avatar }: Pick<User, 'id' | 'realname' | 'avatar'>): Speaker {
  const shop = isService(id) ? undefined : db.enterprises.find(one => one.createBy === id)
  return { realname, avatar, ...(shop && { operatingName: shop.businessLicenseName, enterpriseLogo: shop.enterpriseLogo, interpriseId: shop.id }) }
}

type Line = [by: 0 | 1, minutesAgo: number, type: ChatKind, content: string, more?: Partial<ChatMessage>]

const { text, picture, video, voice, order, product } = ChatKind
const day = 24 * 60

/** A chat that is long enough to load in several pages. */
const longTalk = Array.from({ length: 96 }, (_, index): Line => {
  const words = [
    '老板，复合肥还有货吗？', '有的，今天刚到了两吨。', '15-15-15的多少钱一袋？', '40公斤装138元，十袋以上每袋便宜5元。', '能送到地头吗？', '青禾村里都免费送。',
    '那给我留十二袋。', '好，给您留着了。', '明天上午在家吗？', '在，八点以后都行。', '收到了，谢谢。', '不客气，用法有不明白的随时问我。',
  ]
  return [index % 2 ? 1 : 0, 40 * day - index * 350, text, words[index % words.length]!]
})

seed('chatMessages', db => {
  const { users, supplyOrders, supplies } = db
  const lastNight = dayjs().diff(dayjs().startOf('day'), 'minute') + 90
  const talk = (a: Person, b: Person, lines: Line[]) => lines.map(([by, minutes, type, content, more]): StoredMessage => {
    const [fromUser, toUser] = by ? [people[b].id, people[a].id] : [people[a].id, people[b].id]
    const time = dayjs().subtract(minutes, 'minute')
    return {
      id: `${time.valueOf().toString(36)}${randomId().slice(8)}`, toUser, fromUser, content, type, between: chatKey(fromUser, toUser), sendTime: stamp(time),
      ...speakerOf(db, users.find(one => one.id === fromUser)!), ...more,
    }
  })
  const bought = supplyOrders.find(one => one.createBy === people.farmer.id && one.product.createBy === people.shopkeeper.id)!
  const asked = supplies.find(one => one.createBy === people.shopkeeper.id)!
  const orderCard = {
    businessId: bought.id, businessType: ChatOrderKind.supply, orderStatus: bought.agriculturalOrderStatus,
    orderName: bought.agriculturalMaterialName, orderImage: bought.specificationImage,
  }
  const productCard = {
    businessId: asked.id, businessType: ItemKind.supply,
    orderName: asked.agriculturalMaterialName, orderImage: asked.agriculturalMaterialsPhoto, price: asked.agriculturalMaterialPrice,
  }
  return [
    talk('farmer', 'shopkeeper', [...longTalk, [0, 300, product, '', productCard], [1, 290, text, '这款今天有货，下单就发。'], [0, 55, order, '', orderCard]]),
    talk('farmer', 'driver', [
      [0, 200, text, '大力，我家玉米什么时候能收？'], [1, 40, text, '后天上午过去，地头等我。'], [1, 38, voice, '/opt/upload/mp3/slr/未登录.mp3', { voiceDuration: 2 }],
    ]),
    talk('farmer', 'worker', [[0, lastNight + 30, text, '摘苹果还缺两个人，你来吗？'], [1, lastNight, picture, '/works/pick-apples.svg']]),
    talk('farmer', 'neighbour', [[0, 3 * day, text, '有田，你那边浇完了吗？'], [1, 3 * day - 20, video, '/films/field.mp4']]),
    talk('farmer', 'expert', [[0, 9 * day, text, '吴老师，麦苗发黄是缺肥吗？'], [1, 9 * day - 45, text, '先看根。根是白的，多半是缺氮，每亩追5公斤尿素，三天后再看。']]),
  ].flat().sort((a, b) => a.sendTime.localeCompare(b.sendTime))
})

export const rowOf = (owner: string, toUser: string, unread = 0): ChatRow => ({ id: newId(), owner, toUser, unread })

seed('chatRows', () => {
  const { farmer, shopkeeper, driver, worker, neighbour, expert } = people
  // 120 shows whether the badge has room for a large number
  const unread = new Map([[driver.id, 2], [worker.id, 120]])
  return [shopkeeper, driver, worker, neighbour, expert].flatMap(({ id }) => [rowOf(farmer.id, id, unread.get(id)), rowOf(id, farmer.id)])
})
seed('chatWindows', () => new Map())

onClosing(({ user, db }) => {
  db.chatRows = db.chatRows.filter(one => one.owner !== user.id)
  for (const one of db.chatRows) if (one.toUser === user.id) one.former = speakerOf(db, user)
})
