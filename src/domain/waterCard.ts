/** The pre-paid card with which a farmer irrigates. Who has none gets an empty record. */
export interface WaterCard {
  cardNum?: string
  /** yuan, such as "86.50" */
  balance?: string
  /** the area whose administrator looks after the card */
  areaKey?: string | null
}

export enum RunState {
  running = 1,
  finished,
}

/** A run of a pump that a water card pays for. Amounts are in yuan, such as "20.00". */
export interface IrrigationRun {
  id: string
  mcuId: string
  devSn: string
  siteName: string
  createTime: string
  /** paid in advance */
  money: string
  /** what is left of it; the server spells it so */
  ramainingBalance: string
  /** what the finished run has cost */
  usageAmount: string
  status: RunState
}

export enum RechargeState {
  paid = 1,
  underWay,
  failed,
}

export interface Recharge {
  id: string
  /** yuan, such as "200.00" */
  money: string
  createTime: string
  /** 1 WeChat, 2 Alipay, 3 a bank card, 4 cash */
  payWay?: number
  orderStatus: RechargeState | null
  /** whose card it is for */
  realname?: string
  username?: string
}

/** What is handed in for a new recharge: for one's own card, or for the card of a phone's owner. */
export interface RechargeForm {
  createBy: string
  cardNum: string
  money: string
  adminCard: string
  cziphone: string
}
