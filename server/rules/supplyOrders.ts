// Supply orders: their states, payment, cancelling and rating. Refunds are in `supplyCases.ts`.
import dayjs from 'dayjs'
import { channels } from '../../src/domain/payChannel'
import { RatingState } from '../../src/domain/rating'
import { payTime, type Receiver, SupplyOrderState } from '../../src/domain/supplyOrder'
import { type ClosingAccount, onClosing } from '../core/closing'
import { refuse } from '../core/on'
import { everyMinute, stamp, type Database } from '../core/database'
import { pointAt } from '../seed/places'
import type { RatingInput } from '../seed/ratings'
import { isCompany } from '../seed/settleIns'
import type { StoredSupplyOrder } from '../seed/supplyOrders'
import type { User } from '../seed/users'
import { caseOf } from './afterSales'
import { returnCoupon } from './coupons'
import { releaseMoney } from './ledger'
import { isInOwnList } from './marks'
import { notifyOfOrder } from './notices'
import { onPayment } from './payments'
import { addRating } from './ratings'
import { sellerName, yearsInBusiness } from './sellers'
import { setStock } from './supplies'

const { unpaid, paid, shipped, received, cancelled, refunded, closed, pickedUp } = SupplyOrderState

/** A user's supply orders, with the field names that lists use. */
export const supplyOrdersOf = (db: Database, user?: User) =>
  db.supplyOrders.filter(one => one.createBy === user?.id && isInOwnList(db, user, one)).map(order => ({
    ...order, orderId: order.id, expressFee: order.freight, createOrderTime: order.createTime,
  }))

/** Only the buyer and the seller can read a supply order. */
export function orderOf(db: Database, user: User, id: unknown): StoredSupplyOrder {
  const order = db.supplyOrders.find(one => one.id === String(id))
  return order && [order.createBy, order.product.createBy].includes(user.id) ? order : refuse('没有找到这个订单')
}

/** The delivery address. If the buyer edits it, the change counts until the order is shipped. */
export function receiverOf(db: Database, order: StoredSupplyOrder): Receiver {
  const address = order.agriculturalOrderStatus <= SupplyOrderState.paid && db.addresses.find(one => one.id === order.addressNumber)
  const { cargoReceiver, contactInformation, area, detailedAddress } = address || order.receiver
  return { cargoReceiver, contactInformation, area, detailedAddress }
}

/** The shop of an order, with the field names that order pages use. */
export function shopOf(db: Database, { product }: StoredSupplyOrder) {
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

/** The fields in which an order shows its after-sales case. */
export function caseFieldsOf(db: Database, { id }: StoredSupplyOrder) {
  const one = caseOf(db, id)
  return { afterId: one?.id, afterSalesStatus: one?.afterSalesStatus ?? null, platformIntervention: one?.platformIntervention, cancelAfterOrderStatus: one?.stateBefore }
}

export const isPartyTo = ({ user, db }: ClosingAccount, { createBy, amId }: StoredSupplyOrder) =>
  createBy === user.id || db.supplies.some(one => one.id === amId && one.createBy === user.id)

/** Cancels an order that wasn't shipped, and puts its products back into stock. The coupon can be used again once the whole main order is cancelled. */
export function cancelSupplyOrder(db: Database, order: StoredSupplyOrder, state = cancelled, by?: string) {
  order.agriculturalOrderStatus = state
  const form = db.specifications.find(one => one.id === order.specificationNo)
  if (form) setStock(db, form, form.currentInventory + order.orderQuantity)
  const isCancelled = (one: StoredSupplyOrder) => [cancelled, closed].includes(one.agriculturalOrderStatus) || (one.agriculturalOrderStatus === refunded && !one.deliveryTime)
  if (db.supplyOrders.every(one => one.mainOrderId !== order.mainOrderId || isCancelled(one))) returnCoupon(db, order.mainOrderId)
  notifyOfOrder(db, order, state, by)
}

/** Cancels the orders that weren't paid in time. */
export function cancelLate(db: Database) {
  const latest = stamp(dayjs().subtract(payTime, 'ms'))
  for (const one of db.supplyOrders) if (one.agriculturalOrderStatus === unpaid && one.createTime <= latest) cancelSupplyOrder(db, one)
}
everyMinute(cancelLate)

// Unpaid orders are cancelled when the buyer or the seller closes the account
onClosing(leaver => {
  for (const one of leaver.db.supplyOrders) if (isPartyTo(leaver, one) && one.agriculturalOrderStatus === unpaid) cancelSupplyOrder(leaver.db, one, cancelled, leaver.user.id)
})

/** Changes an order's state, sets the times that belong to it and notifies the other side. */
export function moveSupplyOrder(db: Database, order: StoredSupplyOrder, state: SupplyOrderState) {
  // The state stays the same when the shop corrects a tracking number
  if (state !== order.agriculturalOrderStatus) notifyOfOrder(db, order, state)
  if (state === shipped) {
    order.receiver = receiverOf(db, order)
    order.deliveryTime ??= stamp()
  }
  order.agriculturalOrderStatus = state
  if (state === paid) order.timePayment = stamp()
  if (state === received || state === pickedUp) {
    order.transactionTime = stamp()
    releaseMoney(db, order.id)
  }
}

onPayment('goods', {
  due({ db, user, ids }) {
    cancelLate(db)
    const orders = db.supplyOrders.filter(one => one.createBy === user.id && (ids.includes(one.id) || ids.includes(one.mainOrderId)))
    const open = orders.filter(one => one.agriculturalOrderStatus === unpaid)
    if (!open.length) refuse(orders.length ? '订单已付款或已取消，请到“订单”里查看' : '没有找到这个订单')
    return open.map(one => ({
      orderId: one.id, amount: Number(one.totalOrderPrice), payee: one.product.createBy,
      ofShop: Boolean(one.product.affiliatedCompany) || isCompany(db, one.product.createBy),
    }))
  },
  isOpen: (db, { orderId }) => db.supplyOrders.some(one => one.id === orderId && one.agriculturalOrderStatus === unpaid),
  settle(db, { orderId }, channel) {
    const order = db.supplyOrders.find(one => one.id === orderId)!
    order.payWay = channels[channel].text
    moveSupplyOrder(db, order, paid)
  },
  reportedByApp: ['zfb'],
})

export const isReceived = ({ agriculturalOrderStatus }: StoredSupplyOrder) =>
  [SupplyOrderState.received, SupplyOrderState.pickedUp].includes(agriculturalOrderStatus)

export function rateSupplyOrder(db: Database, user: User, id: unknown, rating: RatingInput) {
  const order = db.supplyOrders.find(one => one.id === id && one.createBy === user.id) ?? refuse('没有找到这个订单')
  if (!isReceived(order)) refuse('确认收货后才能评价')
  order.evaluationStatus = RatingState.given
  addRating(db, { ...rating, orderId: order.id, itemId: order.amId, createBy: user.id, evaluationTime: stamp() })
}
