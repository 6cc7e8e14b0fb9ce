import dayjs from 'dayjs'
import { PaidBy } from '../../src/domain/bill'
import { type CarriedSupply, type HireOrder, hireSteps, HireState, hireTotal } from '../../src/domain/hireOrder'
import { type Machine, MachineState } from '../../src/domain/machine'
import { plotCrop } from '../../src/domain/plot'
import { RatingState } from '../../src/domain/review'
import { type Fields, on, onOpen, refuse } from '../core/on'
import { newId, stamp, type Village } from '../core/village'
import { wantedIds } from '../rules/filter'
import { payBack, release } from '../rules/ledger'
import { tellOfOrder } from '../rules/notices'
import { sellerName } from '../rules/owner'
import { onPayment } from '../rules/payables'
import { addReview } from '../rules/ratings'
import { onRefund } from '../rules/refunds'
import type { KeptHire } from '../seed/hireOrders'
import { hasLicence } from '../seed/licences'
import { standingOf } from '../seed/machines'
import type { Said } from '../seed/reviews'
import type { User } from '../seed/users'
import { suppliesWith } from './carriedSupplies'
import { machineDetail } from './machineDetails'

const orders = 'agriculturalmachineryorders/agriculturalMachineryOrders'

/** The machine in an order's words, as it was on the day of the order. */
const hiredMachine = ({ machine, unitPrice }: KeptHire) => ({
  machineryName: machine.machineryName,
  hostPicture: machine.hostPicture,
  workPhoto: machine.workPhoto,
  rentalUnitPrice: unitPrice,
})

/** The order itself, without what only the server keeps of it. */
const plain = (order: KeptHire): HireOrder & { machine: undefined } => ({ ...order, machine: undefined })

/** What a person has hired, with the machine. */
export const hiresOf = (db: Village, user?: User) =>
  db.hireOrders.filter(one => one.createBy === user?.id).map(order => ({
    ...plain(order),
    ...hiredMachine(order),
    businessLicenseName: sellerName(db, order.machine),
  }))

// Whose orders they are is known by the login, whatever id comes with the call
onOpen(`GET ${orders}/queryOrderListAndDetail`, ({ data, user, db }) => {
  const wanted = wantedIds(data.ids)
  return hiresOf(db, user).filter(one => !wanted || wanted.includes(one.id))
})

/** Only its two parties know of an order. */
export function hireOf(db: Village, user: User, id: unknown): KeptHire {
  const order = db.hireOrders.find(one => one.id === String(id))
  return order && [order.createBy, order.sellerId].includes(user.id) ? order : refuse('没有找到这个订单')
}

on(`GET ${orders}/queryOrderDetail`, ({ data, user, db }) => {
  const order = hireOf(db, user, data.orderId)
  const owner = db.users.find(one => one.id === order.sellerId)
  const { workTime, finishTime } = order
  return {
    ...plain(order),
    ...hiredMachine(order),
    orderPersonId: order.createBy,
    publisherId: order.sellerId,
    userId: order.sellerId,
    realName: owner?.realname,
    phone: owner?.phone,
    telephoneContact: owner?.phone,
    workHours: workTime && finishTime ? `${dayjs(finishTime).diff(workTime, 'hour')}小时` : '',
    cropType: plotCrop(order.cropType),
    machineryCarryingAgriculturalOrdersList: order.machineryCarryingAgriculturalOrders,
  }
})

on(`GET ${orders}/queryAgrMachineryOrderDetaiAppById`, ({ data, user, db }) => {
  const order = hireOf(db, user, data.orderId)
  return [{
    ...plain(order),
    ...hiredMachine(order),
    orderId: order.id,
    placeOrderTime: order.createTime,
    orderPersonId: order.createBy,
    realName: db.users.find(one => one.id === order.createBy)?.realname,
  }]
})

on('GET agriculturalmachineryinformation/agriculturalMachinerySnapshot/queryByOrderId', ({ data, user, db }) =>
  machineDetail(db, hireOf(db, user, data.orderId).machine, user))

const isHired = (db: Village, machineryId: string, ...states: HireState[]) =>
  db.hireOrders.some(one => one.machineryId === machineryId && states.includes(one.orderStatus))

/** Somebody has paid for a machine's work, and it is not done yet. */
export const isHireUnderWay = (db: Village, machineryId: string) => isHired(db, machineryId, HireState.paid, HireState.arrived)

/** Takes an order to its next state, or back to an earlier one. While a machine works on a hire it says so, afterwards what it said before. */
export function moveHire(db: Village, order: KeptHire, state: HireState, by?: string) {
  // How a case ends is told by the case
  if (order.orderStatus !== HireState.afterSales) tellOfOrder(db, order, state, by)
  order.orderStatus = state
  if (state === HireState.paid) order.paymentTime ??= stamp()
  if (state === HireState.arrived) order.workTime ??= stamp()
  if (state === HireState.confirmed) {
    order.finishTime ??= stamp()
    release(db, order.id)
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
    if (order.orderStatus !== HireState.unpaid) refuse('订单已付款或已取消')
    const machine = db.machines.find(one => one.id === order.machineryId)
    if (!machine || standingOf(machine) === MachineState.takenDown) refuse('这台农机已下架')
    return [{ orderId: order.id, amount: order.totalOrderPrice, payee: order.sellerId }]
  },
  settle(db, { orderId }, payWay) {
    const order = db.hireOrders.find(one => one.id === orderId)
    if (order?.orderStatus !== HireState.unpaid) return false
    if (payWay === '支付宝支付') order.payWay = PaidBy.alipay
    moveHire(db, order, HireState.paid)
    return true
  },
})

onRefund('AgrMachine', ({ db, user, orderNo }) => {
  const order = hireOf(db, user, orderNo)
  if (order.orderStatus !== HireState.paid) refuse('订单状态已变化，请刷新后再试')
  return { amount: order.totalOrderPrice, settle: () => moveHire(db, order, HireState.cancelled, user.id) }
})

/** The renter's word on a machine whose work is done. */
export function reviewHire(db: Village, user: User, id: unknown, said: Said) {
  const order = db.hireOrders.find(one => one.id === String(id) && one.createBy === user.id) ?? refuse('没有找到这个订单')
  if (order.orderStatus !== HireState.confirmed) refuse('订单完成后才能评价')
  order.evaluationStatus = RatingState.given
  addReview(db, { ...said, orderId: order.id, itemId: order.machineryId, createBy: user.id, evaluationTime: stamp() })
}

on(`POST ${orders}/edit`, ({ data, user, db }) => {
  if (Number(data.evaluationStatus) === RatingState.given) {
    const { evaluationScore, evaluationContent, evaluationChartView } = data
    return reviewHire(db, user, data.id, { stars: evaluationScore / 2, evaluationContent, evaluationChartView })
  }
  const order = hireOf(db, user, data.id)
  const state: HireState = Number(data.orderStatus)
  if (state === order.orderStatus) return
  // The payment service has told the server already
  if (state === HireState.paid && order.paymentTime) return
  const steps = hireSteps[order.createBy === user.id ? 'renter' : 'owner'][order.orderStatus]
  if (!steps?.includes(state)) refuse('订单状态已变化，请刷新后再试')
  if (order.orderStatus === HireState.refundAsked) payBack(db, order.id, order.totalOrderPrice)
  moveHire(db, order, state, user.id)
})

/** A machine that can be ordered now by this person: the same gate as on its page. */
function orderable(db: Village, user: User, id: unknown): Machine {
  const machine = db.machines.find(one => one.id === String(id)) ?? refuse('没有找到这台农机')
  if (standingOf(machine) !== MachineState.open) refuse(standingOf(machine) === MachineState.takenDown ? '这台农机已下架' : '这台农机暂停接单')
  if (machine.createBy === user.id) refuse('不能租用自己的农机')
  if (machine.machineSort === 1 && !hasLicence(db, machine.createBy)) refuse('暂未认证不能下单')
  return machine
}

/** Supplies that the machine brings along, at the shop's price whatever the phone says. */
function carriedSupplies(db: Village, user: User, machine: Machine, lines: unknown): CarriedSupply[] {
  return (Array.isArray(lines) ? lines as Fields[] : []).map(({ productId, specId }) => {
    const product = suppliesWith(db, machine.carryingGoods).find(one => one.id === String(productId))
    const form = product?.agriculturalMaterialSpecificationsList?.find(one => one.id === String(specId))
    if (!product || !form) return refuse('配套的农资已变化，请重新选择')
    return {
      productId: product.id,
      specId: form.id,
      price: form.specificationUnitPrice,
      tradeName: product.agriculturalMaterialName,
      formName: form.formName,
      specificationImage: form.specificationImage,
      createBy: user.id,
      sellerId: product.createBy,
    }
  })
}

on(`POST ${orders}/addAgriculturalMachinery`, ({ data, user, db }) => {
  const machine = orderable(db, user, data.machineryId)
  const plot = db.plots.find(one => one.id === String(data.parcelId) && one.createBy === user.id) ?? refuse('请选择地块')
  const supplies = carriedSupplies(db, user, machine, data.machineryCarryingAgriculturalOrders)
  const totalOrderPrice = hireTotal(plot.plotSize, machine.rentalUnitPrice, supplies)
  if (Number(data.totalOrderPrice) !== totalOrderPrice) refuse('价格已变化，请返回重新下单')

  // It goes along with the order, and stays the renter's: it takes nothing off
  const coupon = db.coupons.find(one => one.id === data.couponId && one.createBy === user.id)
  const order: KeptHire = {
    id: newId(),
    machineryId: machine.id,
    machine: { ...machine },
    createBy: user.id,
    sellerId: machine.createBy,
    orderContact: String(data.orderContact || user.realname),
    orderTelephone: String(data.orderTelephone || user.phone),
    parcelId: plot.id,
    chineseAddress: plot.chineseAddress,
    plotLongitude: plot.plotLongitude,
    plotLatitude: plot.plotLatitude,
    plotSize: plot.plotSize,
    cropType: plot.cropType,
    orderWorkload: plot.plotSize,
    startTime: stamp(Number(data.startTime) || undefined),
    unitPrice: machine.rentalUnitPrice,
    totalOrderPrice,
    ...coupon && { couponId: coupon.id, couponAmount: coupon.couponAmount, couponRecId: coupon.couRecId, activityId: coupon.activityId },
    machineryCarryingAgriculturalOrders: supplies,
    orderStatus: HireState.unpaid,
    evaluationStatus: RatingState.open,
    createTime: stamp(),
  }
  db.hireOrders.unshift(order)
  return order.id
})
