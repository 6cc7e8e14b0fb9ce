import { randomBytes } from 'node:crypto'
import { renderSVG } from 'uqr'
import { RatingState } from '../../src/domain/rating'
import { SupplyState } from '../../src/domain/supply'
import { DeliveryType, OrderSide, type SupplyOrderInfo, type SupplyOrderReply, SupplyOrderState, supplySteps } from '../../src/domain/supplyOrder'
import { after, type Database } from '../core/database'
import { type CallOf, on, onPublic, paged, refuse, refuseOutdated } from '../core/on'
import { caseOf } from '../rules/afterSales'
import { withIds } from '../rules/listFilter'
import { receiveReport } from '../rules/payments'
import { ownerOf } from '../rules/sellers'
import { toSupplyItem } from '../rules/supplies'
import { askRefund } from '../rules/supplyCases'
import { cancelLate, cancelSupplyOrder, caseFieldsOf, moveSupplyOrder, orderOf, supplyOrdersOf, receiverOf, rateSupplyOrder, shopOf } from '../rules/supplyOrders'
import type { StoredSupplyOrder } from '../seed/supplyOrders'
import type { User } from '../seed/users'

const { paid, shipped, refundAsked, cancelled, pickedUp } = SupplyOrderState
const orders = 'agricultural_material_order/agriculturalMaterialOrder'

// The orders of the logged-in user; the id in the data is ignored
onPublic(`GET ${orders}/queryMyAgriculturalMaterialOrderList`, ({ data, user, db }) => withIds(supplyOrdersOf(db, user), data.ids))

on('GET agriculturalmaterial/agriculturalMaterialSnapshot/queryByOrderId', ({ data, user, db }) => {
  const { product, form } = orderOf(db, user, data.orderId)
  return { ...form, ...product, ...ownerOf(db, product, user) }
})

on(`GET ${orders}/queryById`, ({ data, user, db }) => orderOf(db, user, data.id))

/** The path of the order's QR code. It must be unguessable, because anyone with the code can pick up the goods. */
function pickupCode(db: Database, order: StoredSupplyOrder) {
  order.pickupCode ??= `/pickup/${randomBytes(16).toString('hex')}.svg`
  if (!db.files.has(order.pickupCode)) {
    db.files.set(order.pickupCode, { type: 'image/svg+xml', content: new Blob([renderSVG(order.id)]) })
  }
  return order.pickupCode
}

/** Plays the pickup shop: after a while the goods are ready, and later picked up. */
function simulatePickup(order: StoredSupplyOrder) {
  const state = order.agriculturalOrderStatus
  const next = { [paid]: shipped, [shipped]: pickedUp }[state as number]
  if (!next || order.expected === next) return
  order.expected = next
  after(next === shipped ? 10_000 : 60_000, db => {
    if (order.agriculturalOrderStatus === state && !caseOf(db, order.id)) moveSupplyOrder(db, order, next)
  })
}

function toOrderInfo(db: Database, order: StoredSupplyOrder, user: User): SupplyOrderInfo {
  const isBuyer = order.createBy === user.id
  const isPickup = order.deliveryType === DeliveryType.pickup
  if (isPickup && isBuyer) simulatePickup(order)
  return {
    ...order,
    ...shopOf(db, order),
    ...caseFieldsOf(db, order),
    createBy: order.product.createBy,
    buyerOrSeller: isBuyer ? OrderSide.buyer : OrderSide.seller,
    affiliatedCompany: order.product.affiliatedCompany,
    amType: order.product.agriculturalMaterialType,
    noReason: order.product.noReason,
    pickupCode: isPickup && isBuyer ? pickupCode(db, order) : undefined,
  }
}

on(`GET ${orders}/queryOrderInfoById`, ({ data, user, db }): SupplyOrderReply => {
  cancelLate(db)
  const order = orderOf(db, user, data.orderId)
  return { queryOrderInfoAndEnterpriseInfoById: toOrderInfo(db, order, user), queryBuyerInformation: receiverOf(db, order) }
})

// Products of the same category first
on(`GET ${orders}/queryRecommendByType`, ({ data, db }) => {
  const isAlike = (type: string) => Number(type === data.agriculturalMaterialType)
  const others = db.supplies.filter(one => one.productStatus === SupplyState.onSale && one.id !== data.id)
  return paged(others.sort((a, b) => isAlike(b.agriculturalMaterialType) - isAlike(a.agriculturalMaterialType)), data).records.map(one => toSupplyItem(db, one))
})

type SupplyOrderChange = CallOf<`POST ${typeof orders}/edit`>['data']

function ship(db: Database, order: StoredSupplyOrder, data: SupplyOrderChange) {
  const [logisticsCompany, trackingNumber] = [data.logisticsCompany, data.trackingNumber].map(one => String(one ?? '').trim()) as [string, string]
  if (!logisticsCompany || !trackingNumber) refuse('请填写快递公司和快递单号')
  moveSupplyOrder(db, order, shipped)
  Object.assign(order, { logisticsCompany, trackingNumber })
}

/** A change of the order by its buyer or its shop. */
function changeOrder(db: Database, user: User, order: StoredSupplyOrder, data: SupplyOrderChange) {
  const state: SupplyOrderState = Number(data.agriculturalOrderStatus)
  const side = order.createBy === user.id ? 'buyer' : 'shop'
  if (data.evaluationStatus === RatingState.given) {
    const { evaluationScore, evaluationContent = '', evaluationChartView } = data
    return rateSupplyOrder(db, user, order.id, { stars: Number(evaluationScore) / 2, evaluationContent, evaluationChartView })
  }
  if (state === paid) return order.timePayment ? undefined : receiveReport(db, user, 'goods', order.id)
  if (state === order.agriculturalOrderStatus && !(side === 'shop' && state === shipped)) return
  if (!supplySteps[side][order.agriculturalOrderStatus]?.includes(state)) refuseOutdated('订单')
  if (caseOf(db, order.id)) refuse('这个订单已申请售后')

  if (state === cancelled) {
    order.reasonRefund = String(data.reasonRefund ?? '')
    cancelSupplyOrder(db, order, cancelled, user.id)
  } else if (state === refundAsked) askRefund(db, user, order, data)
  else if (state === shipped) ship(db, order, data)
  else moveSupplyOrder(db, order, state)
}

// `id` may hold several ids, joined by ","
on(`POST ${orders}/edit`, ({ data, user, db }) => {
  for (const order of String(data.id).split(',').map(id => orderOf(db, user, id))) changeOrder(db, user, order, data)
})
