// Hire orders of machines: their states, payment, refund and rating.
import { HireState, hireSum } from '../../src/domain/hireOrder'
import { MachineState } from '../../src/domain/machine'
import { PaidBy } from '../../src/domain/payChannel'
import { RatingState } from '../../src/domain/rating'
import { refuse, refuseOutdated } from '../core/on'
import { stamp, type Database } from '../core/database'
import type { StoredHireOrder } from '../seed/hireOrders'
import type { StoredMachine } from '../seed/machines'
import type { RatingInput } from '../seed/ratings'
import { isCompany } from '../seed/settleIns'
import type { User } from '../seed/users'
import { returnCoupon } from './coupons'
import { releaseMoney } from './ledger'
import { stateApartFromJob } from './machines'
import { isInOwnList } from './marks'
import { notifyOfOrder } from './notices'
import { onPayment } from './payments'
import { onRefund } from './refunds'
import { addRating } from './ratings'

/** The hired machine's fields, as they were when the order was placed. */
export const hiredMachine = ({ machine, unitPrice }: StoredHireOrder) => ({
  machineryName: machine.machineryName,
  hostPicture: machine.hostPicture,
  workPhoto: machine.workPhoto,
  rentalUnitPrice: unitPrice,
})

/** The hire orders that a user has placed. */
export const hiresOf = (db: Database, user?: User) => db.hireOrders.filter(one => one.createBy === user?.id && isInOwnList(db, user, one))

/** Only the renter and the machine's owner can read a hire order. */
export function hireOf(db: Database, user: User, id: unknown): StoredHireOrder {
  const order = db.hireOrders.find(one => one.id === String(id))
  return order && [order.createBy, order.sellerId].includes(user.id) ? order : refuse('没有找到这个订单')
}

const isHired = (db: Database, machineryId: string, ...states: HireState[]) =>
  db.hireOrders.some(one => one.machineryId === machineryId && states.includes(one.orderStatus))

/** Deletes a machine, unless somebody has paid for work that it hasn't done yet. */
export function deleteMachine(db: Database, machine: StoredMachine) {
  if (isHired(db, machine.id, HireState.paid, HireState.arrived)) refuse('农机还有未完成的订单，不能删除')
  db.machines = db.machines.filter(one => one !== machine)
}

/** Changes a hire order's state. The machine counts as working while it is on the field, and returns to its earlier state afterwards. */
export function moveHire(db: Database, order: StoredHireOrder, state: HireState, by?: string) {
  // An after-sales case sends its own notice when it ends
  if (order.orderStatus !== HireState.afterSales) notifyOfOrder(db, order, state, by)
  order.orderStatus = state
  if (state === HireState.paid) order.paymentTime ??= stamp()
  if (state === HireState.arrived) order.workTime ??= stamp()
  // The renter gets the coupon back if no machine came
  if (state === HireState.cancelled || (state === HireState.closed && !order.workTime)) returnCoupon(db, order.id)
  if (state === HireState.confirmed) {
    order.finishTime ??= stamp()
    releaseMoney(db, order.id)
  }

  const machine = db.machines.find(one => one.id === order.machineryId)
  if (!machine) return
  if (state === HireState.arrived && machine.onState !== MachineState.working) {
    machine.stateBefore = machine.onState
    machine.onState = MachineState.working
  } else if (machine.onState === MachineState.working && !isHired(db, machine.id, HireState.arrived)) {
    machine.onState = machine.stateBefore ?? MachineState.open
  }
}

onPayment('machine', {
  due({ db, user, ids }) {
    const order = db.hireOrders.find(one => ids.includes(one.id) && one.createBy === user.id) ?? refuse('没有找到这个订单')
    if (order.orderStatus !== HireState.unpaid) refuse('订单已付款或已取消，请到“订单”里查看')
    const machine = db.machines.find(one => one.id === order.machineryId)
    if (!machine || stateApartFromJob(machine) === MachineState.takenDown) refuse('这台农机已下架')
    return [{ orderId: order.id, amount: Number(hireSum(order)), payee: order.sellerId, ofShop: isCompany(db, order.sellerId) }]
  },
  isOpen: (db, { orderId }) => db.hireOrders.some(one => one.id === orderId && one.orderStatus === HireState.unpaid),
  settle(db, { orderId }, channel) {
    const order = db.hireOrders.find(one => one.id === orderId)!
    if (channel === 'zfb') order.payWay = PaidBy.alipay
    moveHire(db, order, HireState.paid)
  },
  reportedByApp: ['zfb'],
})

onRefund('AgrMachine', ({ db, user, orderNo }) => {
  const order = hireOf(db, user, orderNo)
  if (order.orderStatus !== HireState.paid) refuseOutdated('订单')
  return { amount: Number(hireSum(order)), settle: () => moveHire(db, order, HireState.cancelled, user.id) }
})

export function rateHire(db: Database, user: User, id: unknown, rating: RatingInput) {
  const order = db.hireOrders.find(one => one.id === String(id) && one.createBy === user.id) ?? refuse('没有找到这个订单')
  if (order.orderStatus !== HireState.confirmed) refuse('订单完成后才能评价')
  order.evaluationStatus = RatingState.given
  addRating(db, { ...rating, orderId: order.id, itemId: order.machineryId, createBy: user.id, evaluationTime: stamp() })
}
