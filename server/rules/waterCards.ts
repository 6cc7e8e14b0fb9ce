// Water cards: their balance and recharges. Irrigation itself is in `pumps.ts`.
import { addUp } from '../../src/domain/money'
import { allChannels, channels } from '../../src/domain/payChannel'
import { RechargeState } from '../../src/domain/waterCard'
import { refuse } from '../core/on'
import type { Database } from '../core/database'
import type { User } from '../seed/users'
import { isPaid } from '../seed/waterCards'
import { onPayment } from './payments'

export const cardOf = (db: Database, userId?: string) => db.waterCards.find(one => one.userId === userId)

/** Whether this is an amount in yuan above 0 with at most two decimals. */
export const isSum = (amount: unknown) => /^\d{1,8}(\.\d{1,2})?$/.test(String(amount)) && Number(amount) > 0

export const paidRecharges = (db: Database, cardNum: string) => db.recharges.filter(one => one.cardNum === cardNum && isPaid(one))

/** The paid recharges of a card minus the cost of its irrigation runs whose pumps have stopped. */
export function cardBalance(db: Database, cardNum: string) {
  const spent = db.irrigationRuns.filter(one => one.cardNum === cardNum && one.status && !one.isPumping)
  return addUp(...paidRecharges(db, cardNum).map(one => one.money), ...spent.map(one => -one.usageAmount))
}

export const ownRecharge = (db: Database, user: User, id: unknown) =>
  db.recharges.find(one => one.id === String(id) && one.createBy === user.id) ?? refuse('没有找到这笔充值')

onPayment('WaterCard', {
  due: ({ db, user, ids }) => ids.map(id => {
    const { money, adminCard, orderStatus } = ownRecharge(db, user, id)
    if (orderStatus !== RechargeState.underWay) refuse('这笔充值已经付款')
    return { orderId: id, amount: money, payee: db.irrigationAreas.find(one => one.areaKey === adminCard)!.admin, isOver: true }
  }),
  isOpen(db, { orderId }) {
    const recharge = db.recharges.find(one => one.id === orderId)
    return recharge?.orderStatus === RechargeState.underWay && db.waterCards.some(one => one.cardNum === recharge.cardNum)
  },
  settle(db, { orderId }, channel) {
    Object.assign(db.recharges.find(one => one.id === orderId)!, { orderStatus: RechargeState.paid, payWay: channels[channel].payWay })
  },
  reportedByApp: allChannels,
})
