import type { FileKey } from './fileKey'
import type { Amount } from './money'
import type { ChatOrderKind } from './orderKind'

export enum ChatKind {
  text,
  picture,
  video,
  voice,
  order,
  product,
}

/** Query of a chat page. */
export interface ChatQuery {
  toUser: string
  name?: string
  /** passed only by the list of chats */
  linkId?: string
  /** 1 supplies, 2 a machine, "work" a farm work */
  type?: string
  id?: string
  /** 1: orders and products can't be sent */
  isType?: string

  workId?: string
  workTile?: string
  phone?: string
  workloadUnit?: string
  workQuotation?: string
}

/** Content of an order card or a product card. */
export interface ChatCard {
  businessId: string
  /** `ChatOrderKind` of an order. With a product it is the `type` of the sender's chat page, which doesn't tell for sure what the product is. */
  businessType: number | 'work'
  orderStatus?: number
  orderName: string
  /** stored paths joined by "," */
  orderImage: string
  workerId?: string
  /** yuan, of products only */
  price?: Amount
}

export interface ChatMessage extends Partial<ChatCard> {
  /** created by the sender's app */
  id: string
  linkId?: string
  toUser: string
  /** a text, or the stored path of a file; cards have none */
  content: string
  type: ChatKind
  /** id of the quoted message; only texts can quote */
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
  /** "Y": the receiver, or the sender, has deleted the message on their side */
  toDelete?: string
  fromDelete?: string
}

/** A chat message that was not yet found in the records of its chat, so the server may not have it. */
export interface Unsent extends ChatMessage {
  /** what kind of file it is; while this is set, `content` is a file of this phone that has to be uploaded first */
  upload?: FileKey
  /** how often it was sent */
  tries?: number
  /** It was sent several times and never arrived. It is only sent again if the user asks for it. */
  failed?: boolean
}

/** A change on the server that an open app is told of at once. */
export interface PushedNotice {
  id: string
  title: string
  content: string
}

export const randomId = () => `${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 11)}`

/** One-line text of a quoted message. */
export const quoteText = ({ type, content }: Pick<ChatMessage, 'type' | 'content'>) =>
  ['', '【图片】', '【视频】', '【语音】', '【订单】', '【商品】'][Number(type)] || content

/** When an agent sends this text, the app sends all further messages of the chat to that agent. */
export const agentConnectedText = '已成功为你对接人工客服!'
/** Names of the automatic customer service and of its agents. */
export const serviceName = '青垄禾客服'
export const officialServiceName = '青垄禾官方客服'

/** One row in the user's list of chats. */
export interface ChatListEntry {
  id: string
  /** user id of the other side */
  toUser: string
  linkId: string
  realname: string
  avatar?: string
  /** name of the other side's shop */
  operatingName?: string | null
  enterpriseLogo?: string
  /** of the last message */
  sendTime?: string
  type: ChatKind
  content: string
  unread: number
}

/** `type` of the search for a product to send: the list in which the user looks. */
export enum ProductSource {
  footprints = 1,
  favourites = 2,
  cart = 3,
}

/** An order or a product that a user can send as a card. */
export interface PickedItem {
  id: string
  name: string
  /** stored paths joined by "," */
  image: string
  price: Amount
  orderStatus?: number
  workerId?: string
}

export interface PickedOrder extends PickedItem {
  orderType: ChatOrderKind
  orderStatusText: string
  orderQuantity: number
  petName?: string
  businessLicenseName: string
  createTime: string
}

/** The item that a chat is about. */
export interface AskedItem extends PickedItem {
  /** how often the user has asked about it */
  inquiryFrequency?: number
}

/** a conversation on the instant-messaging service */
export interface ImConversationEntry {
  /** the other user's id */
  to_Account: string
  nikeName: string
  /** time of the last message, in seconds */
  msgTime: number
  /** full address */
  avatarImage: string
  unreadMessage: number
}
