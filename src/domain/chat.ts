import type { Amount } from './money'
import type { ItemKind } from './details'
import type { ChatOrderKind } from './orderKind'

export enum ChatKind {
  text,
  picture,
  video,
  voice,
  order,
  product,
}

/** What an order card or a product card shows; the server writes its own order or item into it. */
export interface ChatCard {
  businessId: string
  /** of an order its `ChatOrderKind`, of a product what the page was opened for */
  businessType: number
  orderStatus?: number
  orderName: string
  /** stored paths joined by "," */
  orderImage: string
  workerId?: string
  /** yuan, of products only */
  price?: Amount
}

/** One message, as it travels and as the server keeps it. */
export interface ChatMessage extends Partial<ChatCard> {
  /** made by the sending app */
  id: string
  linkId?: string
  toUser: string
  /** a text, or the stored path of a file; cards have none */
  content: string
  type: ChatKind
  /** only of texts: the message that is answered */
  referenceId?: string | null
  referenceMessage?: ChatMessage
  /** seconds */
  voiceDuration?: number

  // The server adds these
  fromUser?: string
  sendTime?: string
  /** the sender's name and stored picture; a shop has a logo and its enterprise's id */
  realname?: string
  avatar?: string
  enterpriseLogo?: string
  interpriseId?: string
  /** "Y" once that side has deleted it for itself */
  toDelete?: string
  fromDelete?: string
  /** why the server did not take it; only its writer hears of that */
  refusal?: string
}

/** A new message's id: the time, then chance. */
export const randomId = () => `${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 11)}`

/** A message in a few words, where another one quotes it. */
export const inShort = ({ type, content }: Pick<ChatMessage, 'type' | 'content'>) =>
  ['', '【图片】', '【视频】', '【语音】', '【订单】', '【商品】'][Number(type)] || content

/** With these words an agent takes a conversation over from the customer service. */
export const handOver = '已成功为你对接人工客服!'
/** The customer service's own name, and the one under which its agents go on. Nobody else may bear them. */
export const serviceName = '青垄禾客服'
export const officialServiceName = '青垄禾官方客服'

/** One conversation in a person's list. */
export interface ChatListEntry {
  id: string
  /** the other person */
  toUser: string
  linkId: string
  realname: string
  avatar?: string
  /** what the other one's shop is called */
  operatingName?: string | null
  enterpriseLogo?: string
  /** of the last message */
  sendTime?: string
  type: ChatKind
  content: string
  unread: number
}

/** From where somebody takes a product for a conversation; the search's `type`. */
export enum GoodsFrom {
  footprints = 1,
  favourites = 2,
  cart = 3,
}

/** An order between the two, or a product, from which a card is made. */
export interface PickedItem {
  id: string
  name: string
  /** stored paths joined by "," */
  image: string
  price: Amount
  orderStatus?: number
  workerId?: string
  /** of products */
  businessType?: ItemKind
}

export interface PickedOrder extends PickedItem {
  orderType: ChatOrderKind
  orderStatusText: string
  orderQuantity: number
  petName?: string
  businessLicenseName: string
  createTime: string
}

/** The item that a conversation is about. */
export interface AskedItem extends PickedItem {
  /** how often the person has asked about it */
  inquiryFrequency?: number
}
