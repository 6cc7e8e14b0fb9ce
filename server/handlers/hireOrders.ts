/*
 * Serves hire orders of farm machines to renter and owner: listing, details, placing, rating and
 * moving from state to state. A new order is built from the server's own records of machine, plot
 * and supplies, and what the phone sends is used to choose them and to compare the price. Each
 * order carries a copy of its machine, from which the later answers are made. Payment, refund,
 * coupon and state rules live in imported functions, which the handlers must call in the right
 * order.
 */
import dayjs from 'dayjs'
import { couponDiscount } from '../../src/domain/coupon'
import { type CarriedSupply, HireState, hireSteps, hireSum, hireTotal, type NewHire } from '../../src/domain/hireOrder'
import { type Machine, MachineSort, MachineState } from '../../src/domain/machine'
import { nameFault } from '../../src/domain/name'
import { RatingState } from '../../src/domain/rating'
import { newId, stamp, type Database } from '../core/database'
import type { Received } from '../core/data'
import { on, onPublic, refuse, refuseOutdated } from '../core/on'
import { spendCoupon } from '../rules/coupons'
import { hiredMachine, hireOf, hiresOf, moveHire, rateHire } from '../rules/hireOrders'
import { withIds } from '../rules/listFilter'
import { payBack } from '../rules/ledger'
import { hasLicence, machineDetail, stateApartFromJob } from '../rules/machines'
import { receiveReport } from '../rules/payments'
import { sellerName } from '../rules/sellers'
import { suppliesWith } from '../rules/supplies'
import type { StoredHireOrder } from '../seed/hireOrders'
import type { StoredMachine } from '../seed/machines'
import type { User } from '../seed/users'

const orders = 'agriculturalmachineryorders/agriculturalMachineryOrders'

// The orders of the logged-in user; the id in the data is ignored. In this list `createTime` is the time that the assistant shows as working time
onPublic(`GET ${orders}/queryOrderListAndDetail`, ({ data, user, db }) => withIds(hiresOf(db, user), data.ids).map(order => ({
  ...order,
  ...hiredMachine(order),
  createTime: order.startTime,
  totalOrderPrice: hireSum(order),
  businessLicenseName: sellerName(db, order.machine),
})))

on(`GET ${orders}/queryOrderDetail`, ({ data, user, db }) => {
  const order = hireOf(db, user, data.orderId)
  const owner = db.users.find(one => one.id === order.sellerId)
  const { workTime, finishTime } = order
  // Later fields win over those spread before them. Some values go out under several names, such
  // as the owner's id and phone. Working time is cut to whole hours: 08:00 to 10:45 gives 2, and
  // it stays empty until both times are known.
  return {
    ...order,
    ...hiredMachine(order),
    orderPersonId: order.createBy,
    publisherId: order.sellerId,
    userId: order.sellerId,
    realName: owner?.realname,
    phone: owner?.phone,
    telephoneContact: owner?.phone,
    workHours: workTime && finishTime ? `${dayjs(finishTime).diff(workTime, 'hour')}小时` : '',
    machineryCarryingAgriculturalOrdersList: order.machineryCarryingAgriculturalOrders,
  }
})

on(`GET ${orders}/queryAgrMachineryOrderDetaiAppById`, ({ data, user, db }) => {
  const order = hireOf(db, user, data.orderId)
  // The answer is a list, although it holds just one order.
  return [{
    ...order,
    ...hiredMachine(order),
    orderId: order.id,
    placeOrderTime: order.createTime,
    orderPersonId: order.createBy,
  }]
})

// Shows the machine as it was when hired: the copy in the order is used, so later changes to the
// machine's record don't appear.
on('GET agriculturalmachineryinformation/agriculturalMachinerySnapshot/queryByOrderId', ({ data, user, db }) =>
  machineDetail(db, hireOf(db, user, data.orderId).machine, user))

on(`POST ${orders}/edit`, ({ data, user, db }) => {
  // This route also takes ratings. Such a request returns here and its order state is ignored. The
  // score counts half stars, so 9 becomes 4.5 stars.
  if (data.evaluationStatus === RatingState.given) {
    const { evaluationScore, evaluationContent = '', evaluationChartView } = data
    return rateHire(db, user, data.id, { stars: Number(evaluationScore) / 2, evaluationContent, evaluationChartView })
  }
  const order = hireOf(db, user, data.id)
  const state = data.orderStatus
  // A repeated request for the current state succeeds without doing anything, so times aren't
  // overwritten and no refund is made twice.
  if (!state || state === order.orderStatus) return
  // The phone can't declare an order paid. With a payment time there is nothing left to do,
  // otherwise the payment rules decide.
  if (state === HireState.paid) return order.paymentTime ? undefined : receiveReport(db, user, 'machine', order.id)
  // Whoever isn't the renter is treated as the owner, so hireOf must give only orders in which the
  // user is one of the two sides. A state without further steps gives undefined, which is refused
  // below.
  const steps = hireSteps[order.createBy === user.id ? 'renter' : 'owner'][order.orderStatus]
  if (!steps?.includes(state)) refuseOutdated('订单')
  // The money goes back before the state changes: if payBack throws, the order keeps its state.
  // The sum comes from hireSum because the stored total is the price before the coupon.
  if (order.orderStatus === HireState.refundAsked) payBack(db, order.id, Number(hireSum(order)))
  moveHire(db, order, state, user.id)
})

/** The machine, if this user can hire it now. The machine's page checks the same. */
function machineToHire(db: Database, user: User, id: unknown): StoredMachine {
  const machine = db.machines.find(one => one.id === String(id)) ?? refuse('没有找到这台农机')
  // The machine's own `onState` also turns to working during a hire, so the check asks
  // stateApartFromJob instead of reading that field.
  if (stateApartFromJob(machine) !== MachineState.open) refuse(stateApartFromJob(machine) === MachineState.takenDown ? '这台农机已下架' : '这台农机暂停接单')
  if (machine.createBy === user.id) refuse('不能租用自己的农机')
  // Only this sort needs a licensed owner; other sorts pass without one.
  if (machine.machineSort === MachineSort.machine && !hasLicence(db, machine.createBy)) refuse('暂未认证不能下单')
  return machine
}

/** The supplies that the machine brings along, with the shop's prices. Prices sent by the phone are ignored. */
function carriedSupplies(db: Database, user: User, machine: Machine, lines?: Received<CarriedSupply>[]): CarriedSupply[] {
  // A missing or malformed list counts as no supplies. Each line must name a product among the
  // machine's own goods and a form that is in stock, otherwise the whole order is refused.
  return (Array.isArray(lines) ? lines : []).map(({ productId, specId }) => {
    const product = suppliesWith(db, machine.carryingGoods).find(one => one.id === String(productId))
    const form = product?.agriculturalMaterialSpecificationsList?.find(one => one.id === String(specId))
    if (!product || !form?.currentInventory) return refuse('配套的农资已变化，请重新选择')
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

/**
 * Checks everything first, then spends the coupon and stores the order, so that a refused order
 * leaves nothing behind. Returns the id of the new order.
 */
function createOrder(db: Database, user: User, data: Received<NewHire>): string {
  const machine = machineToHire(db, user, data.machineryId)
  const plot = db.plots.find(one => one.id === String(data.parcelId) && one.createBy === user.id) ?? refuse('请选择地块')
  // The user's own name is the fallback, and it has to pass the same name check.
  const orderContact = String(data.orderContact || user.realname)
  const fault = nameFault(orderContact)
  if (fault) refuse(`联系人：${fault}`)
  // A missing, zero or non-numeric time becomes undefined, which dayjs reads as now. Only a number
  // outside the range of dates is refused.
  const startTime = dayjs(Number(data.startTime) || undefined)
  if (!startTime.isValid()) refuse('请选择作业时间')
  const supplies = carriedSupplies(db, user, machine, data.machineryCarryingAgriculturalOrders)
  const totalOrderPrice = hireTotal(plot.plotSize, machine.rentalUnitPrice, supplies)
  // The phone must have shown the same price as the server finds, before any coupon. The text
  // "83.33" is turned into a number, so the comparison needs hireTotal to be rounded to cents.
  if (Number(data.totalOrderPrice) !== totalOrderPrice) refuse('价格已变化，请确认后重新下单')

  // The id is made before the order because the coupon is tied to it. Spending comes after all
  // checks above, or a refused order would use up the coupon.
  const id = newId()
  const coupon = data.couponRecId ? spendCoupon(db, user, data.couponRecId, 'machine', id) : undefined
  // Machine, plot and price are copied, so later edits to those records don't change the
  // agreement. Without a coupon the spread of undefined adds no fields.
  const order: StoredHireOrder = {
    id,
    machineryId: machine.id,
    machine: { ...machine },
    createBy: user.id,
    sellerId: machine.createBy,
    orderContact,
    orderTelephone: String(data.orderTelephone || user.phone),
    parcelId: plot.id,
    chineseAddress: plot.chineseAddress,
    plotLongitude: plot.plotLongitude,
    plotLatitude: plot.plotLatitude,
    plotSize: plot.plotSize,
    cropType: plot.cropType,
    orderWorkload: plot.plotSize,
    startTime: stamp(startTime),
    unitPrice: machine.rentalUnitPrice,
    totalOrderPrice,
    ...coupon && { couponId: coupon.id, couponAmount: couponDiscount(totalOrderPrice, coupon), couponRecId: coupon.couRecId, activityId: coupon.activityId },
    machineryCarryingAgriculturalOrders: supplies,
    orderStatus: HireState.unpaid,
    evaluationStatus: RatingState.open,
    createTime: stamp(),
  }
  // Newest first: the list is kept in this order.
  db.hireOrders.unshift(order)
  return id
}
on(`POST ${orders}/addAgriculturalMachinery`, ({ data, user, db }) => createOrder(db, user, data))
