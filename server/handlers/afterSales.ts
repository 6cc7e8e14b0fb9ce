import { type AfterSalesCase, CaseState, CaseType, GoodsState, isRefundedAtOnce, ReceivedGoods, RefundState, steppedIn } from '../../src/domain/afterSales'
import { addUp } from '../../src/domain/money'
import { OrderKind } from '../../src/domain/orderKind'
import { notReceivedReasons, receivedReasons } from '../../src/domain/refundReason'
import { RatingState } from '../../src/domain/review'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { type Fields, on, paged, refuse } from '../core/on'
import { after, newId, stamp, type Village } from '../core/village'
import { payBack, release } from '../rules/ledger'
import { moveCase } from '../rules/notices'
import { orderOf, shopOf } from '../rules/purchases'
import { caseOf, isOpen, type KeptCase } from '../seed/afterSales'
import { cancelPurchase, type KeptPurchase } from '../seed/supplyOrders'
import type { User } from '../seed/users'
import { resume } from './workCases'

const { asked, approved, rejected, sentBack, refunded, refundFailed, atPlatform, platformApproved, platformRejected, refundedAfterShipping, closed } = CaseState
const { shipped, received, refundAsked } = SupplyOrderState
const cases = 'aftersalesorder/afterSalesOrders'
const changed = '售后状态已变化，请刷新后再试'

/** How long the shop and the platform think about a case. */
const thinkingTime = 8_000

/** Lets the other side act, unless the case has left this state by then. */
function later(one: KeptCase, state: CaseState, act: (db: Village) => void) {
  after(thinkingTime, db => {
    if (one.afterSalesStatus === state) act(db)
  })
}

const boughtIn = (db: Village, { orderId }: KeptCase) => db.supplyOrders.find(one => one.id === orderId)!

/** Gives the money back and closes the matter. A shop that has taken out what it earned may not have it any more. */
function refund(db: Village, one: KeptCase, state: CaseState, by?: string) {
  const order = boughtIn(db, one)
  if (!payBack(db, order.id, Number(one.refundAmount))) {
    moveCase(db, one, { afterSalesStatus: refundFailed, refundStatus: RefundState.failed })
    order.agriculturalOrderStatus = one.stateBefore
    return
  }
  moveCase(db, one, { afterSalesStatus: state, refundStatus: RefundState.refunded }, by)
  const end = [received, refundAsked].includes(order.agriculturalOrderStatus) ? SupplyOrderState.refunded : SupplyOrderState.closed
  if (isRefundedAtOnce({ ...order, agriculturalOrderStatus: one.stateBefore })) cancelPurchase(db, order, end)
  // What is on its way stays there
  else if (order.agriculturalOrderStatus !== shipped) order.agriculturalOrderStatus = end
}

/** The shop keeps to its word: what cannot be returned without a reason needs one. */
function shopDecides(db: Village, one: KeptCase) {
  const needsReason = one.exchangeReasonText?.startsWith('七天无理由') && boughtIn(db, one).product.noReason !== 'true'
  moveCase(db, one, { afterSalesStatus: needsReason ? rejected : approved })
  if (!needsReason && one.afterSalesType === CaseType.refund) later(one, approved, db => refund(db, one, refundedAfterShipping))
}

/** The platform believes what it sees. */
function platformDecides(db: Village, one: KeptCase) {
  if (!one.exchangePicture) {
    moveCase(db, one, { afterSalesStatus: platformRejected })
    // The buyer can no longer agree that all is well
    release(db, one.orderId)
  } else if (one.afterSalesType === CaseType.returnAndRefund && !one.returnTrackingNumber) {
    moveCase(db, one, { afterSalesStatus: approved, platformIntervention: steppedIn })
  } else {
    moveCase(db, one, { afterSalesStatus: platformApproved })
    later(one, platformApproved, db => refund(db, one, refunded))
  }
}

/** Opens a case on an order, one at a time: a repeat is the same case. */
function openCase(db: Village, user: User, order: KeptPurchase, form: Partial<KeptCase>): KeptCase {
  if (order.createBy !== user.id) refuse('没有找到这个订单')
  const known = caseOf(db, order.id)
  if (known) return isOpen(known) ? known : refuse('这个订单已经处理过售后')
  const one: KeptCase = {
    id: newId(), orderId: order.id, orderType: OrderKind.supply, createBy: user.id, seller: order.product.createBy, stateBefore: order.agriculturalOrderStatus,
    afterSalesType: CaseType.refund, afterSalesStatus: asked, refundStatus: RefundState.pending, cargoSituation: '',
    exchangeReason: '', exchangeInstructions: '', exchangePicture: '',
    // The postage has been spent
    refundAmount: addUp(order.totalOrderPrice, -order.freight), applyTime: stamp(), ...form,
  }
  db.afterSales.unshift(one)
  if (one.afterSalesStatus === asked) {
    moveCase(db, one, {})
    later(one, asked, db => shopDecides(db, one))
  }
  return one
}

const reasonText = (db: Village, value: unknown) => db.dictionaries.exchange_reason!.find(one => one.value === String(value))?.text

/** What the buyer has written. */
function written(db: Village, data: Fields): Partial<KeptCase> {
  const exchangeReasonText = reasonText(db, data.exchangeReason) ?? refuse('请选择申请原因')
  return {
    afterSalesType: Number(data.afterSalesType) === CaseType.returnAndRefund ? CaseType.returnAndRefund : CaseType.refund,
    cargoSituation: Number(data.cargoSituation) || '',
    exchangeReason: String(data.exchangeReason),
    exchangeReasonText,
    exchangeInstructions: String(data.exchangeInstructions ?? ''),
    exchangePicture: String(data.exchangePicture ?? ''),
  }
}

on(`GET ${cases}/exchangeReason`, ({ db }) => db.dictionaries.exchange_reason!.map(({ value, text }) => ({ itemValue: value, itemText: text })))

/** The shop looks at a case whose goods have gone out. */
function apply(db: Village, user: User, data: Fields): string {
  const order = orderOf(db, user, data.agriculturalMaterialOrder)
  if (![shipped, received].includes(order.agriculturalOrderStatus)) refuse('订单状态已变化，请刷新后再试')
  return openCase(db, user, order, written(db, data)).id
}
on(`POST ${cases}/addAfterSalesApp`, ({ data, user, db }) => apply(db, user, data))

/** What has not left the shop is paid back at once. */
function refundAtOnce(db: Village, user: User, data: Fields): string {
  const order = orderOf(db, user, data.agriculturalMaterialOrder)
  const done = '退款成功，钱款将原路退回'
  if (caseOf(db, order.id)?.refundStatus === RefundState.refunded) return done
  if (!isRefundedAtOnce(order)) refuse('商家已发货，请返回重新申请')
  // No shop has to agree
  refund(db, openCase(db, user, order, { ...written(db, data), afterSalesStatus: approved }), refunded, user.id)
  return done
}
on('POST nongBankPay/AfterSalesDirectRefund', ({ data, user, db }) => refundAtOnce(db, user, data))
// An order that was sent comes with the trade's number, and only asks
on('POST sys/alipay/appRefund', ({ data, user, db }) => (data.outTradeNo ? apply : refundAtOnce)(db, user, data))

/** A buyer asks for their money from the order itself. */
export function askRefund(db: Village, user: User, order: KeptPurchase, data: Fields) {
  const isHere = Number(data.receivedGoods) === ReceivedGoods.yes
  const exchangeReason = String((isHere ? data.receivedReasonRefund : data.reasonRefund) ?? '')
  const exchangeReasonText = (isHere ? receivedReasons : notReceivedReasons)[Number(exchangeReason) - 1] ?? refuse('请选择退款原因')
  openCase(db, user, order, {
    exchangeReason, exchangeReasonText, cargoSituation: isHere ? GoodsState.received : GoodsState.notReceived, exchangeInstructions: String(data.refundReasonExplain ?? ''),
  })
  order.agriculturalOrderStatus = refundAsked
}

/** A case as its buyer sees it, with the order and the shop. */
function shown(db: Village, one: KeptCase): AfterSalesCase {
  const base = { ...one, storeOwner: one.seller }
  if (one.orderType === OrderKind.supply) {
    const order = boughtIn(db, one)
    const { product, specificationImage, agriculturalMaterialName, formName, specificationUnitPrice, orderQuantity, totalOrderPrice, freight, amId } = order
    return {
      ...base, ...shopOf(db, order), affiliatedCompany: product.affiliatedCompany, noReason: product.noReason, materialId: amId, freightInsurance: freight,
      applyQuantity: orderQuantity, specificationImage, agriculturalMaterialName, formName, specificationUnitPrice, orderQuantity, totalOrderPrice,
    }
  }
  if (one.orderType === OrderKind.hire) {
    const { machine, chineseAddress, totalOrderPrice } = db.hireOrders.find(order => order.id === one.orderId)!
    return { ...base, machineryName: machine.machineryName, chineseAddress, agriculturalMaterialsPhoto: machine.hostPicture, totalOrderPrice }
  }
  const { farmWorkNumber, payAmount } = db.enrolments.find(order => order.id === one.orderId)!
  const work = db.works.find(work => work.id === farmWorkNumber)
  return { ...base, workTitle: work?.workTitle, chineseAddress: work?.chineseAddress, agriculturalMaterialsPhoto: work?.workplacePhoto, totalOrderPrice: payAmount }
}

const ownCase = (db: Village, user: User, id: unknown) =>
  db.afterSales.find(one => one.id === String(id) && one.createBy === user.id) ?? refuse('没有找到这个售后单')

on(`GET ${cases}/queryServiceOrderInfo`, ({ data, user, db }) => shown(db, ownCase(db, user, data.afterId)))

on(`GET ${cases}/productOrdersListNew`, ({ data, user, db }) => {
  const wanted = (['afterSalesType', 'afterSalesStatus', 'refundStatus'] as const).filter(name => data[name])
  const own = db.afterSales.filter(one => one.createBy === user.id && one.uDelete !== 'Y' && wanted.every(name => one[name] === Number(data[name])))
  const { records, ...page } = paged(own, data)
  return { ...page, records: records.map(one => shown(db, one)) }
})

/** The goods are on their way back. */
function sendBack(db: Village, one: KeptCase, number: string) {
  if (!number) refuse('请输入快递单号')
  if (one.afterSalesStatus === sentBack && one.returnTrackingNumber === number) return
  if (one.afterSalesStatus !== approved || one.afterSalesType === CaseType.refund) refuse(changed)
  moveCase(db, one, { afterSalesStatus: sentBack, returnTrackingNumber: number, platformIntervention: undefined })
  later(one, sentBack, db => refund(db, one, refunded))
}

function callPlatform(db: Village, one: KeptCase) {
  if (one.afterSalesStatus === atPlatform) return
  if (one.afterSalesStatus !== rejected) refuse(changed)
  moveCase(db, one, { afterSalesStatus: atPlatform })
  later(one, atPlatform, db => platformDecides(db, one))
}

on(`POST ${cases}/edit`, ({ data, user, db }) => {
  const one = ownCase(db, user, data.id)
  const state = Number(data.afterSalesStatus)
  if (state === sentBack) sendBack(db, one, String(data.returnTrackingNumber ?? '').trim())
  else if (state === atPlatform) callPlatform(db, one)
  else if (state) refuse(changed)

  if (data.uDelete === 'Y') {
    if (isOpen(one)) refuse('售后还在处理中，不能删除')
    one.uDelete = 'Y'
  }
  if (Number(data.afterEvaluationStatus) === RatingState.given) {
    Object.assign(one, { afterEvaluationStatus: RatingState.given, afterEvaluationScore: Math.min(10, Math.max(0, Number(data.afterEvaluationScore) || 0)) })
  }
  // What an application could not say at first
  if (data.afterSalesType && one.afterSalesStatus === asked) {
    Object.assign(one, written(db, { exchangeReason: one.exchangeReason, cargoSituation: one.cargoSituation, ...data }))
  }
})

/** The buyer leaves it at that, and the order goes on. */
function withdraw(db: Village, one: KeptCase) {
  if (one.afterSalesStatus === closed) return
  if (!isOpen(one)) refuse(one.refundStatus === RefundState.refunded ? '已经退款，不能取消售后' : changed)
  moveCase(db, one, { afterSalesStatus: closed })
  if (one.orderType === OrderKind.supply) boughtIn(db, one).agriculturalOrderStatus = one.stateBefore
  else resume(db, one)
}
for (const name of ['cancel', 'delete']) {
  on(`DELETE ${cases}/${name}`, ({ data, user, db }) => withdraw(db, ownCase(db, user, data.id)))
}

// These name the order. Its other side cannot take the case back
for (const path of ['nmhzfarmwork/afterFarmwork/cancel', 'agriculturalmachineryinformation/afterMachine/cancel']) {
  on(`GET ${path}`, ({ data, user, db }) => {
    const one = caseOf(db, String(data.orderId))
    if (one) withdraw(db, ownCase(db, user, one.id))
  })
}
