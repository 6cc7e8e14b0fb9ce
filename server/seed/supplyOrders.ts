import { addUp, multiply } from '../../src/domain/money'
import { channels } from '../../src/domain/payChannel'
import { RatingState } from '../../src/domain/rating'
import type { Specification, Supply } from '../../src/domain/supply'
import { DeliveryType, type Receiver, type SupplyOrder, SupplyOrderState } from '../../src/domain/supplyOrder'
import { changedOnClosing } from '../core/closing'
import { daysAgo, seed } from '../core/database'
import { channelsOf } from './settleIns'
import { people } from './users'

/** An order has its own copies of the product and its specification, because these may change or be deleted. */
export interface StoredSupplyOrder extends SupplyOrder {
  id: string
  /** user id of the buyer */
  createBy: string
  /** id of the specification */
  specificationNo: string
  product: Supply
  form: Specification
  /** counts from the shipping on; until then the buyer can edit the address (see `receiverOf`) */
  receiver: Receiver
  /** yuan that a coupon took off */
  couponAmount?: number
  /** why it was cancelled */
  reasonRefund?: string
  /** stored path of the picture that is shown at the pickup shop */
  pickupCode?: string
  /** the next state, which the server sets after a while in place of the pickup shop */
  expected?: SupplyOrderState
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    supplyOrders: StoredSupplyOrder[]
  }
}

const { unpaid, paid, shipped, received, cancelled, closed, pickedUp } = SupplyOrderState

/** The fields that an order copies from a product and its specification. The seller's phone number stays out, because the seller may close the account. */
export const copiedFields = (product: Supply, form: Specification) => ({
  product: { ...product, telephoneContact: '' },
  form: { ...form },
  amId: product.id,
  specificationNo: form.id,
  agriculturalMaterialName: product.agriculturalMaterialName,
  specificationImage: form.specificationImage,
  formName: form.formName,
  specificationUnitPrice: form.specificationUnitPrice,
})

seed('supplyOrders', db => {
  const { supplies, specifications, addresses, users } = db
  const { express, pickup } = DeliveryType
  const rows: [buyer: string, product: string, quantity: number, SupplyOrderState, days: number, deliveryType?: DeliveryType][] = [
    [people.farmer.id, '尿素', 6, unpaid, 0],
    [people.farmer.id, '除草剂', 4, paid, 1],
    [people.neighbour.id, '复合肥', 10, paid, 1],
    [people.farmer.id, '济麦22', 8, shipped, 2],
    [people.worker.id, '土鸡蛋', 2, received, 6],
    [people.farmer.id, '红富士', 1, received, 9],
    [people.driver.id, '地膜', 3, cancelled, 14],
    [people.farmer.id, '喷雾器', 1, paid, 1, pickup],
    [people.farmer.id, '滴灌带', 2, shipped, 2, pickup],
    [people.farmer.id, '有机肥', 5, pickedUp, 8, pickup],
    [people.farmer.id, '微喷带', 1, closed, 5, pickup],
    [people.shopkeeper.id, '紫皮大蒜', 2, paid, 1],
  ]
  return rows.map(([createBy, name, orderQuantity, agriculturalOrderStatus, days, deliveryType = express], index): StoredSupplyOrder => {
    const product = supplies.find(one => one.agriculturalMaterialName.includes(name))!
    const form = specifications.find(one => one.agriculturalMeansProduction === product.id)!
    // The last regular state before the order was cancelled or closed; pickup orders count like received ones
    const lastStep = { [cancelled]: unpaid, [closed]: shipped, [pickedUp]: received }[agriculturalOrderStatus as number] ?? agriculturalOrderStatus
    const time = (reached: SupplyOrderState, hours: number) => (lastStep >= reached ? daysAgo(days, hours) : undefined)
    const isSent = lastStep >= shipped && deliveryType === express
    // Orders for pickup have no postage
    const freight = deliveryType === pickup ? 0 : Number(product.expressFee)
    const address = addresses.find(one => one.createBy === createBy)
    const { realname, phone, userAddress } = users.find(one => one.id === createBy)!
    return {
      id: `188000000000000${String(index + 1).padStart(4, '0')}`,
      mainOrderId: `189000000000000${String(index + 1).padStart(4, '0')}`,
      createBy,
      ...copiedFields(product, form),
      orderQuantity,
      totalOrderPrice: addUp(multiply(form.specificationUnitPrice, orderQuantity), freight),
      freight,
      agriculturalOrderStatus,
      deliveryType,
      evaluationStatus: RatingState.open,
      orderNotes: '',
      payWay: lastStep < paid ? undefined : channels[channelsOf(db, product.createBy).includes('wx') && index !== 3 ? 'wx' : 'zfb'].text,
      addressNumber: address?.id,
      receiver: address ?? { cargoReceiver: realname, contactInformation: phone, area: userAddress, detailedAddress: '青禾村' },
      logisticsCompany: isSent ? '中通快递' : '',
      trackingNumber: isSent ? `7355${String(90210044 + index)}` : '',
      // An unpaid order must be new, or the server cancels it at once
      createTime: agriculturalOrderStatus === unpaid ? daysAgo(0, 0.1) : daysAgo(days, 10),
      timePayment: time(paid, 9),
      deliveryTime: time(shipped, 3),
      transactionTime: time(received, 0),
    }
  })
})

changedOnClosing('supplyOrders', { receiver: { cargoReceiver: '', contactInformation: '' } })
