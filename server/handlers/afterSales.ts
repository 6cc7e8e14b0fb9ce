/*
 * Handles the buyer's side of after-sales cases for supply orders, hires and farm work: applying,
 * reading, correcting, rating, deleting and withdrawing. Supply orders either open a case that
 * waits for a decision or are refunded in the same request. The handlers look up the user's own
 * order or case and check the input, then leave the changes of state to the rules for supply
 * cases. Answers with details join the stored case with its order.
 */
import { type AfterSalesCase, type CaseForm, CaseState, CaseType, isRefundedAtOnce, RefundState } from '../../src/domain/afterSales'
import { hireSum } from '../../src/domain/hireOrder'
import { OrderKind } from '../../src/domain/orderKind'
import { RatingState } from '../../src/domain/rating'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import type { Database } from '../core/database'
import type { Received } from '../core/data'
import { on, paged, refuse, refuseOutdated } from '../core/on'
import { caseOf, isCaseOpen } from '../rules/afterSales'
import { fits } from '../rules/listFilter'
import { orderOfCase, callPlatform, caseChanged, openSupplyCase, refundCase, sendBack, withdraw } from '../rules/supplyCases'
import { orderOf, shopOf } from '../rules/supplyOrders'
import type { StoredCase } from '../seed/afterSales'
import type { User } from '../seed/users'

const { asked, approved, sentBack, refunded, atPlatform } = CaseState
const { shipped, received } = SupplyOrderState
const cases = 'aftersalesorder/afterSalesOrders'

/**
 * Compares as text, so 2 and '2' find the same reason. An unknown value gives undefined, which
 * readForm turns into a refusal.
 */
const reasonText = (db: Database, value: unknown) => db.dictionaries.exchange_reason!.find(one => one.value === String(value))?.text

/** What the buyer writes, in a new application and in a corrected one. */
type WrittenCase = Pick<CaseForm, 'afterSalesType' | 'cargoSituation' | 'exchangeReason' | 'exchangeInstructions' | 'exchangePicture'>

function readForm(db: Database, data: Received<WrittenCase>): Partial<StoredCase> {
  const exchangeReasonText = reasonText(db, data.exchangeReason) ?? refuse('请选择申请原因')
  // Values that don't fit are replaced, not refused: any type other than a return becomes a plain
  // refund, and a situation that is 0 or no number becomes an empty text.
  return {
    afterSalesType: data.afterSalesType === CaseType.returnAndRefund ? CaseType.returnAndRefund : CaseType.refund,
    cargoSituation: Number(data.cargoSituation) || '',
    exchangeReason: String(data.exchangeReason),
    exchangeReasonText,
    exchangeInstructions: String(data.exchangeInstructions ?? ''),
    exchangePicture: String(data.exchangePicture ?? ''),
  }
}

on(`GET ${cases}/exchangeReason`, ({ db }) => db.dictionaries.exchange_reason!.map(({ value, text }) => ({ itemValue: value, itemText: text })))

/** For shipped goods: opens a case, which the shop decides on. */
function applyForRefund(db: Database, user: User, data: Received<CaseForm>): string {
  const order = orderOf(db, user, data.agriculturalMaterialOrder)
  // Unshipped orders don't belong here, and orders that are already closed or refunded can't get a
  // new case this way.
  if (![shipped, received].includes(order.agriculturalOrderStatus)) refuseOutdated('订单')
  return openSupplyCase(db, user, order, readForm(db, data)).id
}
on(`POST ${cases}/addAfterSalesApp`, ({ data, user, db }) => applyForRefund(db, user, data))

/** For goods that are not shipped yet: refunds the money at once. */
function refundAtOnce(db: Database, user: User, data: Received<CaseForm>): string {
  const order = orderOf(db, user, data.agriculturalMaterialOrder)
  const done = '退款成功，钱款将原路退回'
  // Must come before the check of the order's state. The first request has closed the order, so a
  // repeated one would otherwise be refused although the money was returned.
  if (caseOf(db, order.id)?.refundStatus === RefundState.refunded) return done
  if (!isRefundedAtOnce(order)) refuse('商家已发货，请返回重新申请')
  // The case starts as approved because no decision of the shop is awaited, and the refund follows
  // in the same request.
  refundCase(db, openSupplyCase(db, user, order, { ...readForm(db, data), afterSalesStatus: approved }), refunded, user.id)
  return done
}
on('POST nongBankPay/AfterSalesDirectRefund', ({ data, user, db }) => refundAtOnce(db, user, data))
// Requests for shipped orders carry `outTradeNo`
on('POST sys/alipay/appRefund', ({ data, user, db }) => (data.outTradeNo ? applyForRefund : refundAtOnce)(db, user, data))

/** A case with its order and shop, as the buyer's page shows them. */
function toCaseDetail(db: Database, one: StoredCase): AfterSalesCase {
  const base = { ...one, storeOwner: one.seller }
  if (one.orderType === OrderKind.supply) {
    const order = orderOfCase(db, one)
    const { product, specificationImage, agriculturalMaterialName, formName, specificationUnitPrice, orderQuantity, totalOrderPrice, freight, amId } = order
    return {
      ...base, ...shopOf(db, order), affiliatedCompany: product.affiliatedCompany, noReason: product.noReason, materialId: amId, freightInsurance: Number(freight),
      applyQuantity: orderQuantity, specificationImage, agriculturalMaterialName, formName, specificationUnitPrice, orderQuantity, totalOrderPrice,
    }
  }
  if (one.orderType === OrderKind.hire) {
    // Relies on the hire order still being stored, as a case without its order can't be shown.
    const order = db.hireOrders.find(order => order.id === one.orderId)!
    const { machine, chineseAddress } = order
    return { ...base, machineryName: machine.machineryName, chineseAddress, agriculturalMaterialsPhoto: machine.hostPicture, totalOrderPrice: hireSum(order) }
  }
  // Any kind other than supply or hire ends up here and is looked up as an enrolment, so a new
  // kind of order needs its own branch above.
  const { farmWorkNumber, payAmount } = db.enrolments.find(order => order.id === one.orderId)!
  // The work may be gone while the enrolment remains. Its title, address and photo are then left
  // undefined and the case is still shown.
  const work = db.works.find(work => work.id === farmWorkNumber)
  return { ...base, workTitle: work?.workTitle, chineseAddress: work?.chineseAddress, agriculturalMaterialsPhoto: work?.workplacePhoto, totalOrderPrice: payAmount }
}

/**
 * Someone else's case gets the same answer as an id that doesn't exist. Reading, editing and
 * withdrawing all go through here.
 */
const ownCase = (db: Database, user: User, id: unknown) =>
  db.afterSales.find(one => one.id === String(id) && one.createBy === user.id) ?? refuse('没有找到这个售后单')

on(`GET ${cases}/queryServiceOrderInfo`, ({ data, user, db }) => toCaseDetail(db, ownCase(db, user, data.afterId)))

on(`GET ${cases}/productOrdersListNew`, ({ data, user, db }) => {
  const own = db.afterSales.filter(one => one.createBy === user.id && one.uDelete !== 'Y'
    && (['afterSalesType', 'afterSalesStatus', 'refundStatus'] as const).every(name => fits(one[name], data[name])))
  // Pages are cut first, so orders are looked up only for the cases on the requested page.
  const { records, ...page } = paged(own, data)
  return { ...page, records: records.map(one => toCaseDetail(db, one)) }
})

on(`POST ${cases}/edit`, ({ data, user, db }) => {
  // One request may carry a change of state, a deletion, a rating and a correction. They are
  // handled in this order, and each looks at the case as the previous one left it.
  const one = ownCase(db, user, data.id)
  const state = data.afterSalesStatus
  // Only products can be returned
  if (one.orderType !== OrderKind.supply && (state || data.afterSalesType)) refuse(caseChanged)
  if (state === sentBack) sendBack(db, one, String(data.returnTrackingNumber ?? '').trim())
  else if (state === atPlatform) callPlatform(db, one)
  else if (state) refuse(caseChanged)

  // Only hides the case from the buyer's list. The record stays, and ownCase still finds it.
  if (data.uDelete === 'Y') {
    if (isCaseOpen(one)) refuse('售后还在处理中，不能删除')
    one.uDelete = 'Y'
  }
  if (data.afterEvaluationStatus === RatingState.given) {
    // Keeps the score between 0 and 10: 12 becomes 10, -3 becomes 0, and text that is no number
    // becomes 0.
    Object.assign(one, { afterEvaluationStatus: RatingState.given, afterEvaluationScore: Math.min(10, Math.max(0, Number(data.afterEvaluationScore) || 0)) })
  }
  // The buyer may correct the application until the shop has decided
  if (data.afterSalesType && one.afterSalesStatus === asked) {
    // The stored reason and situation stand in for those not sent, because readForm would refuse a
    // missing reason. Instructions and picture have no such fallback, so leaving them out empties
    // them.
    Object.assign(one, readForm(db, { exchangeReason: one.exchangeReason, cargoSituation: one.cargoSituation || undefined, ...data }))
  }
})
on(`DELETE ${cases}/cancel`, ({ data, user, db }) => withdraw(db, ownCase(db, user, data.id)))
// Answers the state to which the order has returned
on(`DELETE ${cases}/delete`, ({ data, user, db }) => {
  const one = ownCase(db, user, data.id)
  withdraw(db, one)
  // Read after withdraw, which restores the order's state. For a hire or farm work no supply order
  // matches and the answer has no state.
  return db.supplyOrders.find(({ id }) => id === one.orderId)?.agriculturalOrderStatus
})

// These requests name the order, not the case. Only the buyer can withdraw the case
for (const path of ['nmhzfarmwork/afterFarmwork/cancel', 'agriculturalmachineryinformation/afterMachine/cancel'] as const) {
  on(`GET ${path}`, ({ data, user, db }) => {
    // Searches by order alone, so the case may have been opened by the other side. ownCase then
    // refuses it. An order without a case is passed over silently.
    const one = caseOf(db, String(data.orderId))
    if (one) withdraw(db, ownCase(db, user, one.id))
  })
}
