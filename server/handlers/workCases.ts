import { EnrolmentState, isHeld } from '../../src/domain/enrolment'
import { HireState, hireSum } from '../../src/domain/hireOrder'
import { OrderKind } from '../../src/domain/orderKind'
import { on, refuse, refuseOutdated } from '../core/on'
import type { Database } from '../core/database'
import { caseOf, lostBy } from '../rules/afterSales'
import { enrolmentOf } from '../rules/enrolments'
import { hireOf } from '../rules/hireOrders'
import { openWorkCase } from '../rules/workCases'
import type { User } from '../seed/users'

const alreadyPaid = '订单已完成，工钱已到账'

/** For an order with an open case: accepts the second tap of a double tap, but refuses the request if the other side has opened the case. */
function checkOwnCase(db: Database, user: User, orderId: string) {
  if (caseOf(db, orderId)?.createBy !== user.id) refuse('对方已申请售后，请等待处理结果')
}

// Workers claim their pay, publishers claim their money back
on('POST nmhzfarmwork/afterFarmwork/add', ({ data, user, db }) => {
  const { id, workingCondition, workerNumber, createBy, payAmount } = enrolmentOf(db, user, data.workOrderId)
  const { confirmed, cancelled, afterSales } = EnrolmentState
  if (workingCondition === afterSales) return checkOwnCase(db, user, id)
  const claimsPay = workerNumber === user.id
  if (claimsPay && workingCondition === confirmed) refuse(alreadyPaid)
  const mayAnswer = workingCondition === confirmed || workingCondition === cancelled && lostBy(db, id) === user.id
  if (!isHeld(workingCondition) && !mayAnswer) refuseOutdated('订单')
  openWorkCase(db, user, data, {
    orderId: id, orderType: OrderKind.work, seller: claimsPay ? createBy : workerNumber, claimsPay, refundAmount: payAmount, stateBefore: workingCondition,
  })
})

on('POST agriculturalmachineryinformation/afterMachine/add', ({ data, user, db }) => {
  const order = hireOf(db, user, data.workOrderId)
  const { id, orderStatus, createBy, sellerId } = order
  const { paid, arrived, done, confirmed, afterSales, closed } = HireState
  if (orderStatus === afterSales) return checkOwnCase(db, user, id)
  const claimsPay = sellerId === user.id
  if (claimsPay && orderStatus === confirmed) refuse(alreadyPaid)
  if (![paid, arrived, done, confirmed].includes(orderStatus) && !(orderStatus === closed && lostBy(db, id) === user.id)) refuseOutdated('订单')
  openWorkCase(db, user, data, {
    orderId: id, orderType: OrderKind.hire, seller: claimsPay ? createBy : sellerId, claimsPay, refundAmount: hireSum(order), stateBefore: orderStatus,
  })
})
