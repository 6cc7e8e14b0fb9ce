import { EnrolmentState, isHeld } from '../../src/domain/enrolment'
import { HireState, hireSum } from '../../src/domain/hireOrder'
import { OrderKind } from '../../src/domain/orderKind'
import { on, refuse } from '../core/on'
import type { Village } from '../core/village'
import { caseOf } from '../rules/afterSales'
import { enrolmentOf } from '../rules/enrolments'
import { hireOf } from '../rules/hireOrders'
import { openCase } from '../rules/workCases'
import type { User } from '../seed/users'

const changed = '订单状态已变化，请刷新后再试'

/** A second tap is the same complaint. One of the other side comes first. */
function checkOwn(db: Village, user: User, orderId: string) {
  if (caseOf(db, orderId)?.createBy !== user.id) refuse('对方已申请售后，请等待处理结果')
}

on('POST nmhzfarmwork/afterFarmwork/add', ({ data, user, db }) => {
  const { id, workingCondition, workerNumber, createBy, payAmount } = enrolmentOf(db, user, data.workOrderId)
  const { confirmed, afterSales } = EnrolmentState
  if (workingCondition === afterSales) return checkOwn(db, user, id)
  const isWorker = workerNumber === user.id
  if (isWorker && workingCondition === confirmed) refuse('对方已确认，工钱已到账')
  if (!isHeld(workingCondition) && workingCondition !== confirmed) refuse(changed)
  openCase(db, user, data, {
    orderId: id, orderType: OrderKind.work, seller: isWorker ? createBy : workerNumber, refundAmount: payAmount, stateBefore: workingCondition,
  })
})

on('POST agriculturalmachineryinformation/afterMachine/add', ({ data, user, db }) => {
  const order = hireOf(db, user, data.workOrderId)
  const { id, orderStatus, sellerId } = order
  const { paid, arrived, done, confirmed, afterSales } = HireState
  if (orderStatus === afterSales) return checkOwn(db, user, id)
  if (![paid, arrived, done, confirmed].includes(orderStatus)) refuse(changed)
  openCase(db, user, data, { orderId: id, orderType: OrderKind.hire, seller: sellerId, refundAmount: hireSum(order), stateBefore: orderStatus })
})
