import type { Specification, Supply } from '../../src/domain/supply'
import { type SupplyOrder, SupplyOrderState } from '../../src/domain/supplyOrder'
import { blocksClosing, type Leaver, onClosing } from '../core/closing'
import { daysAgo, seed, type Village } from '../core/village'
import { setStock } from './supplies'
import { people } from './users'

/** An order outlives its product: it keeps what was bought as it was on that day. */
export interface KeptPurchase extends SupplyOrder {
  product: Supply
  form: Specification
}

declare module '../core/village' {
  interface Village {
    /** the newest first */
    supplyOrders: KeptPurchase[]
  }
}

const { unpaid, paid, shipped, received, cancelled } = SupplyOrderState

/** A product and its form, as an order keeps them. Whoever has sold it may leave, and nobody shall call them then. */
export const bought = (product: Supply, form: Specification) => ({
  product: { ...product, telephoneContact: '' },
  form: { ...form },
  amId: product.id,
  specificationNo: form.id,
  agriculturalMaterialName: product.agriculturalMaterialName,
  specificationImage: form.specificationImage,
  formName: form.formName,
  specificationUnitPrice: form.specificationUnitPrice,
})

seed('supplyOrders', ({ supplies, specifications }) => {
  const rows: [buyer: string, product: string, quantity: number, SupplyOrderState, days: number][] = [
    [people.farmer.id, '尿素', 6, unpaid, 0],
    [people.farmer.id, '除草剂', 4, paid, 1],
    [people.neighbour.id, '复合肥', 10, paid, 1],
    [people.farmer.id, '济麦22', 8, shipped, 2],
    [people.worker.id, '土鸡蛋', 2, received, 6],
    [people.farmer.id, '红富士', 1, received, 9],
    [people.driver.id, '地膜', 3, cancelled, 14],
  ]
  return rows.map(([createBy, name, orderQuantity, agriculturalOrderStatus, days], index): KeptPurchase => {
    const product = supplies.find(one => one.agriculturalMaterialName.includes(name))!
    const form = specifications.find(one => one.agriculturalMeansProduction === product.id)!
    const time = (reached: SupplyOrderState, hours: number) =>
      (agriculturalOrderStatus >= reached && agriculturalOrderStatus !== cancelled ? daysAgo(days, hours) : undefined)
    const isSent = agriculturalOrderStatus === shipped || agriculturalOrderStatus === received
    return {
      id: `188000000000000${String(index + 1).padStart(4, '0')}`,
      mainOrderId: `189000000000000${String(index + 1).padStart(4, '0')}`,
      createBy,
      ...bought(product, form),
      orderQuantity,
      totalOrderPrice: Math.round((form.specificationUnitPrice * orderQuantity + product.expressFee) * 100) / 100,
      freight: product.expressFee,
      agriculturalOrderStatus,
      deliveryType: 1,
      evaluationStatus: 1,
      orderNotes: '',
      logisticsCompany: isSent ? '中通快递' : '',
      trackingNumber: isSent ? `7355${String(90210044 + index)}` : '',
      createTime: daysAgo(days, 10),
      timePayment: time(paid, 9),
      deliveryTime: time(shipped, 3),
      transactionTime: time(received, 0),
    }
  })
})

const own = ({ user, db }: Leaver, { createBy, amId }: SupplyOrder) =>
  createBy === user.id || db.supplies.some(one => one.id === amId && one.createBy === user.id)

blocksClosing(leaver => leaver.db.supplyOrders.some(one =>
  own(leaver, one) && [paid, shipped, SupplyOrderState.refundAsked].includes(one.agriculturalOrderStatus)))

/** Takes an order back that nothing has been sent for: its goods can be sold again, and the coupon is whole once no order of the main order is left. */
export function cancelPurchase(db: Village, order: KeptPurchase) {
  order.agriculturalOrderStatus = cancelled
  const form = db.specifications.find(one => one.id === order.specificationNo)
  if (form) setStock(db, form, form.currentInventory + order.orderQuantity)
  const coupon = db.coupons.find(one => one.usedFor === order.mainOrderId)
  const isOver = db.supplyOrders.every(one => one.mainOrderId !== order.mainOrderId || one.agriculturalOrderStatus === cancelled)
  if (coupon && isOver) coupon.usedFor = undefined
}

// Nobody shall pay for what will not come
onClosing(leaver => {
  for (const one of leaver.db.supplyOrders) if (own(leaver, one) && one.agriculturalOrderStatus === unpaid) cancelPurchase(leaver.db, one)
})
