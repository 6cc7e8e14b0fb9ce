import { addUp } from './money'
import { PaidBy } from './payChannel'

/** Prepaid card for irrigation. The record of a user without a card is empty. */
export interface WaterCard {
  cardNum?: string
  /** yuan, such as "86.50" */
  balance?: string
  /** irrigation area whose administrator manages the card */
  areaKey?: string | null
}

export const noCard = '您还没有水卡，请联系管理员办理'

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
  /** unused part of `money`; misspelt by the server */
  ramainingBalance: string
  /** cost of the finished run */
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
  /** name and account name of the card's owner */
  realname?: string
  username?: string
}

const payWays: Record<PaidBy, string> = {
  [PaidBy.wechat]: '微信支付', [PaidBy.alipay]: '支付宝', [PaidBy.bankCard]: '银行卡', [PaidBy.cash]: '现金支付',
}
export const payWayText = (payWay: Recharge['payWay'] | null) => payWays[payWay as PaidBy] ?? '未知方式'

/** Recharges without a state are paid. */
export const rechargeState = ({ orderStatus }: Pick<Recharge, 'orderStatus'>) => orderStatus ?? RechargeState.paid

const stateTexts: Record<string, string> = {
  [RechargeState.paid]: '充值成功', [RechargeState.underWay]: '处理中', [RechargeState.failed]: '充值失败',
}
export const rechargeStateText = (recharge: Pick<Recharge, 'orderStatus'>) => stateTexts[rechargeState(recharge)] ?? '未知状态'

/** Total of the successful recharges, in yuan. */
export const rechargeTotal = (recharges: Pick<Recharge, 'money' | 'orderStatus'>[]) =>
  addUp(...recharges.filter(one => rechargeState(one) === RechargeState.paid).map(one => one.money))

/** Request for a recharge of the user's own card, or of the card that belongs to a phone number. */
export interface RechargeForm {
  createBy: string
  cardNum: string
  money: string
  adminCard: string
  cziphone: string
}
