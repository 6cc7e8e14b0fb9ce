import { PaidBy } from './bill'
import { addUp } from './money'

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
  payWay?: PaidBy
  orderStatus: RechargeState | null
  /** whose card it is for */
  realname?: string
  username?: string
}

const payWays: Record<string, string> = {
  [PaidBy.wechat]: '微信支付', [PaidBy.alipay]: '支付宝', [PaidBy.bankCard]: '银行卡', [PaidBy.cash]: '现金支付',
}
export const payWayText = (payWay: Recharge['payWay'] | null) => payWays[String(payWay)] ?? '未知方式'

/** One without a state has been paid. */
export const rechargeState = ({ orderStatus }: Pick<Recharge, 'orderStatus'>) => orderStatus ?? RechargeState.paid

const stateTexts: Record<string, string> = {
  [RechargeState.paid]: '充值成功', [RechargeState.underWay]: '处理中', [RechargeState.failed]: '充值失败',
}
export const rechargeStateText = (recharge: Pick<Recharge, 'orderStatus'>) => stateTexts[rechargeState(recharge)] ?? '未知状态'

/** The yuan that have reached the cards. */
export const rechargeTotal = (recharges: Pick<Recharge, 'money' | 'orderStatus'>[]) =>
  addUp(...recharges.filter(one => rechargeState(one) === RechargeState.paid).map(one => one.money))

/** What is handed in for a new recharge: for one's own card, or for the card of a phone's owner. */
export interface RechargeForm {
  createBy: string
  cardNum: string
  money: string
  adminCard: string
  cziphone: string
}
