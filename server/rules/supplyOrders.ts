import dayjs from 'dayjs'
import { RatingState } from '../../src/domain/review'
import { payTime, type Receiver, type SupplyOrder, SupplyOrderState } from '../../src/domain/supplyOrder'
import { type Leaver, onClosing } from '../core/closing'
import { refuse } from '../core/on'
import { asTimePasses, stamp, type Village } from '../core/village'
import { pointAt } from '../seed/places'
import type { Said } from '../seed/reviews'
import type { KeptPurchase } from '../seed/supplyOrders'
import type { User } from '../seed/users'
import { caseOf } from './afterSales'
import { returnCoupon } from './coupons'
import { release } from './ledger'
import { isKept } from './marks'
import { tellOfOrder } from './notices'
import { onPayment } from './payments'
import { addReview } from './reviews'
import { sellerName, yearsInBusiness } from './sellers'
import { setStock } from './supplies'

const { unpaid, paid, shipped, received, cancelled, refunded, closed, pickedUp } = SupplyOrderState

/** The order itself, without what only the server keeps of it. */
export const plain = (order: KeptPurchase) => ({ ...order, product: undefined, form: undefined, receiver: undefined, pickupCode: undefined })

/** What a person has bought, as lists name it. */
export const purchasesOf = (db: Village, user?: User) =>
  db.supplyOrders.filter(one => one.createBy === user?.id && isKept(db, user, one)).map(order => ({
    ...plain(order), orderId: order.id, expressFee: order.freight, createOrderTime: order.createTime,
  }))

/** Only its two parties know of an order. */
export function orderOf(db: Village, user: User, id: unknown): KeptPurchase {
  const order = db.supplyOrders.find(one => one.id === String(id))
  return order && [order.createBy, order.product.createBy].includes(user.id) ? order : refuse('没有找到这个订单')
}

/** Until the parcel is on its way, the address follows what the buyer writes there. */
export function receiverOf(db: Village, order: KeptPurchase): Receiver {
  const address = order.agriculturalOrderStatus <= SupplyOrderState.paid && db.addresses.find(one => one.id === order.addressNumber)
  const { cargoReceiver, contactInformation, area, detailedAddress } = address || order.receiver
  return { cargoReceiver, contactInformation, area, detailedAddress }
}

/** The shop of an order, under the names that order pages use. */
export function shopOf(db: Village, { product }: KeptPurchase) {
  const { registeredAddress } = product
  const shop = db.enterprises.find(one => one.id === product.affiliatedCompany)
  const [merLng, merLat] = pointAt(registeredAddress) ?? []
  return {
    businessLicenseName: sellerName(db, product),
    yearEmployment: yearsInBusiness(shop),
    enterpriseLogo: shop?.enterpriseLogo,
    companyId: shop?.companyId,
    merAddress: registeredAddress,
    merLat,
    merLng,
  }
}

/** How an order is marked by its after-sales case. */
export function marksOf(db: Village, { id }: KeptPurchase) {
  const one = caseOf(db, id)
  return { afterId: one?.id, afterSalesStatus: one?.afterSalesStatus ?? null, platformIntervention: one?.platformIntervention, cancelAfterOrderStatus: one?.stateBefore }
}

export const isPartyTo = ({ user, db }: Leaver, { createBy, amId }: SupplyOrder) =>
  createBy === user.id || db.supplies.some(one => one.id === amId && one.createBy === user.id)

/** Takes an order back for which nothing was sent: its goods can be sold again, and the coupon is whole once no order of the main order is left. */
export function cancelPurchase(db: Village, order: KeptPurchase, state = cancelled, by?: string) {
  order.agriculturalOrderStatus = state
  const form = db.specifications.find(one => one.id === order.specificationNo)
  if (form) setStock(db, form, form.currentInventory + order.orderQuantity)
  const isBack = (one: KeptPurchase) => [cancelled, closed].includes(one.agriculturalOrderStatus) || (one.agriculturalOrderStatus === refunded && !one.deliveryTime)
  if (db.supplyOrders.every(one => one.mainOrderId !== order.mainOrderId || isBack(one))) returnCoupon(db, order.mainOrderId)
  tellOfOrder(db, order, state, by)
}

/** Who has not paid in time does not get the goods. */
export function cancelLate(db: Village) {
  const latest = stamp(dayjs().subtract(payTime, 'ms'))
  for (const one of db.supplyOrders) if (one.agriculturalOrderStatus === unpaid && one.createTime <= latest) cancelPurchase(db, one)
}
asTimePasses(cancelLate)

// Nobody shall pay for what will not come
onClosing(leaver => {
  for (const one of leaver.db.supplyOrders) if (isPartyTo(leaver, one) && one.agriculturalOrderStatus === unpaid) cancelPurchase(leaver.db, one, cancelled, leaver.user.id)
})

/** Takes an order to its next state. */
export function moveOn(db: Village, order: KeptPurchase, state: SupplyOrderState) {
  // A parcel that is corrected stays where it was
  if (state !== order.agriculturalOrderStatus) tellOfOrder(db, order, state)
  if (state === shipped) {
    order.receiver = receiverOf(db, order)
    order.deliveryTime ??= stamp()
  }
  order.agriculturalOrderStatus = state
  if (state === paid) order.timePayment = stamp()
  if (state === received || state === pickedUp) {
    order.transactionTime = stamp()
    release(db, order.id)
  }
}

onPayment('goods', {
  due({ db, user, ids }) {
    cancelLate(db)
    const asked = db.supplyOrders.filter(one => one.createBy === user.id && (ids.includes(one.id) || ids.includes(one.mainOrderId)))
    const open = asked.filter(one => one.agriculturalOrderStatus === unpaid)
    if (!open.length) refuse(asked.length ? '订单已付款或已取消' : '没有找到这个订单')
    return open.map(one => ({
      orderId: one.id, amount: Number(one.totalOrderPrice), payee: one.product.createBy, ofShop: Boolean(one.product.affiliatedCompany),
    }))
  },
  settle(db, { orderId }, payWay) {
    const order = db.supplyOrders.find(one => one.id === orderId)
    if (order?.agriculturalOrderStatus !== unpaid) return false
    order.payWay = payWay
    moveOn(db, order, paid)
    return true
  },
})

export const isReceived = ({ agriculturalOrderStatus }: KeptPurchase) =>
  [SupplyOrderState.received, SupplyOrderState.pickedUp].includes(agriculturalOrderStatus)

export function reviewPurchase(db: Village, user: User, id: unknown, said: Said) {
  const order = db.supplyOrders.find(one => one.id === id && one.createBy === user.id) ?? refuse('没有找到这个订单')
  if (!isReceived(order)) refuse('确认收货后才能评价')
  order.evaluationStatus = RatingState.given
  addReview(db, { ...said, orderId: order.id, itemId: order.amId, createBy: user.id, evaluationTime: stamp() })
}
