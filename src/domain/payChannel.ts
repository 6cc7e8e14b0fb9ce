/** `payWay`, where the server sends it as a number. Supply orders and bills have a text instead. */
export enum PaidBy {
  wechat = 1,
  alipay = 2,
  bankCard = 3,
  cash = 4,
}

interface ChannelRow {
  /** what users read, and what the server writes as `payWay` into supply orders and bills */
  text: string
  icon: string
  colour: string
  payWay: PaidBy
  /** field of a shop in the cart; 1 if the shop accepts this channel */
  cartFlag: string
}

/** The ways to pay in the app. The keys are the server's names in its answers about what a payee accepts. */
export const channels = {
  wx: { text: '微信支付', icon: 'wechat-pay', colour: '#07a050', payWay: PaidBy.wechat, cartFlag: 'wxpay' },
  zfb: { text: '支付宝支付', icon: 'alipay', colour: '#1677ff', payWay: PaidBy.alipay, cartFlag: 'aliPay' },
} as const satisfies Record<string, ChannelRow>

export type Channel = keyof typeof channels
export const allChannels = Object.keys(channels) as Channel[]

/** Undefined for money that was paid outside the app. */
export const channelPaidBy = (payWay?: PaidBy) => Object.values(channels).find(one => one.payWay === payWay)

/** With these the phone starts a WeChat payment. */
export interface WechatParameters {
  appId: string
  nonceStr: string
  prepay_id: string
  timestamp: string
  signature: string
}

/** One order, or several that are paid together, or a recharge. */
export interface PayableOrder {
  type: 'goods' | 'machine' | 'work' | 'WaterCard'
  /** what WeChat gets: the id of the main order, the hire order, the farm work or the recharge */
  id: string
  /** what Alipay gets: the ids of the orders, joined by "," */
  orderId: string
  /** only for a recharge of the user's own water card */
  cardNum?: string
  /** Only for recharges, because each has an id of its own: the water card, and the amount in yuan. */
  target?: string
  money?: string
}

/** A payment that may still be open. */
export interface Payment extends PayableOrder {
  channel: Channel
  /** user id */
  payer: string
  /** when WeChat or Alipay was opened, in ms */
  since: number
  /** The user says that they haven't paid, or somebody has cancelled the order. */
  isDenied?: boolean
  /** The server knows that this recharge was paid. It's kept until the user has been told. */
  isReported?: boolean
  /** The user knows that this recharge was paid. It's kept until the server knows it, too. */
  isTold?: boolean
}
