import { sumToPay } from '../../src/domain/checkout'
import { addUp, multiply, splitSum } from '../../src/domain/money'
import { RatingState } from '../../src/domain/rating'
import { leastOf, SupplyState } from '../../src/domain/supply'
import { type CreatedOrders, DeliveryType, type SupplyOrderBody, SupplyOrderState } from '../../src/domain/supplyOrder'
import { newId, stamp, type Database } from '../core/database'
import type { Received } from '../core/data'
import { on, refuse } from '../core/on'
import { addressOf } from '../rules/addresses'
import { spendCoupon } from '../rules/coupons'
import { postage } from '../rules/freight'
import { setStock, stockLeft } from '../rules/supplies'
import { copiedFields, type StoredSupplyOrder } from '../seed/supplyOrders'
import type { User } from '../seed/users'

/** Checks one line of the order and calculates its price from the shop's records. */
function checkLine(db: Database, { agriculturalMaterialNumber, specificationNo, orderQuantity }: Received<SupplyOrderBody>, area: string) {
  const product = db.supplies.find(one => one.id === String(agriculturalMaterialNumber)) ?? refuse('没有找到这个商品')
  const { agriculturalMaterialName: name, templateId } = product
  if (product.productStatus !== SupplyState.onSale) refuse(`“${name}”${product.productStatus === SupplyState.soldOut ? '暂时无货' : '已下架'}`)
  const form = db.specifications.find(one => one.id === String(specificationNo) && one.agriculturalMeansProduction === product.id) ?? refuse('没有找到这个规格')
  const pieces = Number(orderQuantity)
  if (!Number.isInteger(pieces) || pieces < leastOf(form)) refuse(`“${name}”${leastOf(form)}件起售`)
  const byTemplate = templateId ? postage(db, { templateId, pieces, area }) ?? refuse(`“${name}”不送到这个地区，请换一个收货地址`) : 0
  return { product, form, pieces, byTemplate, goods: addUp(multiply(form.specificationUnitPrice, pieces), product.expressFee) }
}

function createOrders(db: Database, user: User, bodies: Received<SupplyOrderBody>[]): CreatedOrders {
  const [first] = bodies
  if (!first) return refuse('请重新选择商品')
  const address = addressOf(db, user, first.addressNumber)
  const lines = bodies.map(body => ({ ...checkLine(db, body, address.area), body }))
  for (const { form, product } of lines) {
    const wanted = lines.filter(one => one.form === form).reduce((sum, one) => sum + one.pieces, 0)
    if (wanted > form.currentInventory) refuse(`“${product.agriculturalMaterialName}”“${form.formName}”${stockLeft(form)}`)
  }

  // Refuse if the user saw other prices than the current ones
  const goods = addUp(...lines.map(one => one.goods))
  const isAgreed = lines.every(({ body, byTemplate }) =>
    Number(body.mainOrderPrice) === goods && body.freight !== undefined && Number(body.freight) === byTemplate)
  if (!isAgreed) refuse('价格或运费已变化，请确认后重新下单')

  const mainOrderId = newId()
  const coupon = first.couponRecId ? spendCoupon(db, user, first.couponRecId, 'material', mainOrderId) : undefined
  const byTemplates = addUp(...lines.map(one => one.byTemplate))
  const shares = splitSum(addUp(sumToPay(goods, byTemplates, coupon), -byTemplates), lines.map(one => one.goods))

  const orders = lines.map(({ product, form, pieces, byTemplate, body }, index): StoredSupplyOrder => {
    const totalOrderPrice = addUp(shares[index], byTemplate)
    // A coupon that is worth more than the products covers part of the postage
    const freight = Math.min(totalOrderPrice, addUp(product.expressFee, byTemplate))
    return {
      id: newId(),
      mainOrderId,
      createBy: user.id,
      ...copiedFields(product, form),
      orderQuantity: pieces,
      totalOrderPrice,
      freight,
      couponAmount: coupon && addUp(multiply(form.specificationUnitPrice, pieces), freight, -totalOrderPrice),
      agriculturalOrderStatus: SupplyOrderState.unpaid,
      deliveryType: DeliveryType.express,
      evaluationStatus: RatingState.open,
      orderNotes: String(body.orderNotes ?? ''),
      addressNumber: address.id,
      receiver: address,
      logisticsCompany: '',
      trackingNumber: '',
      createTime: stamp(),
    }
  })
  db.supplyOrders.unshift(...orders)
  for (const { form, pieces } of lines) setStock(db, form, form.currentInventory - pieces)
  return { MainOrderId: mainOrderId, OrderId: orders.map(one => one.id) }
}

on('POST agricultural_material_order/agriculturalMaterialOrder/addAgriculturalMaterialOrder', ({ data, user, db }) =>
  createOrders(db, user, Array.isArray(data) ? data : []))
