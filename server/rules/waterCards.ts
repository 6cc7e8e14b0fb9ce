// Water cards: their balance and recharges. Irrigation itself is in `pumps.ts`.
import { addUp } from '../../src/domain/money'
import { allChannels, channels, PaidBy } from '../../src/domain/payChannel'
import { RechargeState } from '../../src/domain/waterCard'
import { onClosing } from '../core/closing'
import { refuse } from '../core/on'
import { newId, stamp, type Database } from '../core/database'
import type { User } from '../seed/users'
import { isPaid } from '../seed/waterCards'
import { onPayment } from './payments'
import { isIrrigating } from './pumps'

export const cardOf = (db: Database, userId?: string) => db.waterCards.find(one => one.userId === userId)

/** Cards end with the account of their owner. */
const hasOwner = (db: Database, cardNum: string) => db.waterCards.some(one => one.cardNum === cardNum)

/** Whether this is an amount in yuan above 0 with at most two decimals. */
export const isSum = (amount: unknown) => /^\d{1,8}(\.\d{1,2})?$/.test(String(amount)) && Number(amount) > 0

export const paidRecharges = (db: Database, cardNum: string) => db.recharges.filter(one => one.cardNum === cardNum && isPaid(one))

/** The paid recharges of a card minus the cost of its irrigation runs whose pumps have stopped. */
export function cardBalance(db: Database, cardNum: string) {
  const spent = db.irrigationRuns.filter(one => one.cardNum === cardNum && !isIrrigating(one))
  return addUp(...paidRecharges(db, cardNum).map(one => one.money), ...spent.map(one => -one.usageAmount))
}

export const ownRecharge = (db: Database, user: User, id: unknown) =>
  db.recharges.find(one => one.id === String(id) && one.createBy === user.id) ?? refuse('没有找到这笔充值')

onPayment('WaterCard', {
  due: ({ db, user, ids }) => ids.map(id => {
    const { money, adminCard, cardNum, orderStatus } = ownRecharge(db, user, id)
    if (orderStatus !== RechargeState.underWay) refuse('这笔充值已经付款')
    if (!hasOwner(db, cardNum)) refuse('这张水卡已注销，不能充值')
    return { orderId: id, amount: money, payee: db.irrigationAreas.find(one => one.areaKey === adminCard)!.admin, isOver: true }
  }),
  isOpen(db, { orderId }) {
    const recharge = db.recharges.find(one => one.id === orderId)
    return recharge?.orderStatus === RechargeState.underWay && hasOwner(db, recharge.cardNum)
  },
  settle(db, { orderId }, channel) {
    Object.assign(db.recharges.find(one => one.id === orderId)!, { orderStatus: RechargeState.paid, payWay: channels[channel].payWay })
  },
  reportedByApp: allChannels,
})

// The card's money stays in the list of the administrator who received it, to be paid out in cash
onClosing(({ user, db }) => {
  const card = cardOf(db, user.id)
  if (!card) return
  const { cardNum } = card
  const money = cardBalance(db, cardNum)
  db.waterCards = db.waterCards.filter(one => one !== card)
  if (money <= 0) return
  db.recharges.unshift({
    id: newId(), createBy: user.id, cardNum, money, adminCard: paidRecharges(db, cardNum)[0]!.adminCard, createTime: stamp(),
    payWay: PaidBy.cash, orderStatus: RechargeState.underWay, isPayout: true,
  })
})
