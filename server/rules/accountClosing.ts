import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import type { ClosingAccount } from '../core/closing'
import { refuse } from '../core/on'
import { isCaseOpen, isSettled } from './afterSales'
import { balanceOf } from './ledger'
import { isIrrigating } from './pumps'
import { isPartyTo } from './supplyOrders'
import { cardOf } from './waterCards'
import { runningUseAt } from './wellUses'

const openEnrolments = [EnrolmentState.paid, EnrolmentState.working, EnrolmentState.finished, EnrolmentState.afterSales]
const openHires = [HireState.unpaid, HireState.paid, HireState.arrived, HireState.done, HireState.refundAsked, HireState.afterSales]
const openPurchases = [SupplyOrderState.paid, SupplyOrderState.shipped, SupplyOrderState.refundAsked]

/** Why a user can't close the account yet. The first reason that applies is shown. */
const reasons: [message: string, applies: (leaver: ClosingAccount) => boolean][] = [
  ['您还有处理中的售后，处理完后才能注销账号', ({ user, db }) => db.afterSales.some(one => isCaseOpen(one) && [one.createBy, one.seller].includes(user.id))],
  ['您还有未完成的订单，完成后才能注销账号', leaver => {
    const { user, db } = leaver
    return db.enrolments.some(one => [one.createBy, one.workerNumber].includes(user.id) && openEnrolments.includes(one.workingCondition))
      || db.hireOrders.some(one => [one.createBy, one.sellerId].includes(user.id) && openHires.includes(one.orderStatus))
      || db.supplyOrders.some(one => isPartyTo(leaver, one) && openPurchases.includes(one.agriculturalOrderStatus) && !isSettled(db, one.id))
  }],
  ['您还有正在进行的灌溉，结束后才能注销账号', ({ user, db }) =>
    db.irrigationRuns.some(one => isIrrigating(one) && one.cardNum === cardOf(db, user.id)?.cardNum)],
  ['您负责的机井还在灌溉，关闭水泵后才能注销账号', ({ user, db }) => db.wellKeepers.some(one => one.userId === user.id && runningUseAt(db.wellUses, one.wellId))],
  ['您的账户还有余额，提现后才能注销账号', ({ user, db }) => balanceOf(db, user.id).available > 0],
]

export function checkClosing(leaver: ClosingAccount) {
  const reason = reasons.find(([, applies]) => applies(leaver))
  if (reason) refuse(reason[0])
}
