import { type Receiver, SupplyOrderState } from '../../src/domain/supplyOrder'
import { refuse } from '../core/on'
import type { Village } from '../core/village'
import { caseOf } from '../seed/afterSales'
import { pointAt } from '../seed/places'
import type { KeptPurchase } from '../seed/supplyOrders'
import type { User } from '../seed/users'
import { sellerName, yearsInBusiness } from './sellers'

/** The order itself, without what only the server keeps of it. */
export const plain = (order: KeptPurchase) => ({ ...order, product: undefined, form: undefined, receiver: undefined, pickupCode: undefined })

/** What a person has bought, as lists name it. */
export const purchasesOf = (db: Village, user?: User) =>
  db.supplyOrders.filter(one => one.createBy === user?.id).map(order => ({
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
