import { beforeEach, describe, expect, it } from 'vitest'
import { HireState, hireSum } from '../../src/domain/hireOrder'
import { addUp, multiply } from '../../src/domain/money'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { payFor, phone, phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'
import { balanceOf, bookPayment, payBack, releaseMoney } from '../rules/ledger'
import { accountOf } from '../seed/settleIns'
import { people } from '../seed/users'

const { unpaid, paid, shipped, received, cancelled } = SupplyOrderState
const orders = 'agricultural_material_order/agriculturalMaterialOrder'

let farmer: ReturnType<typeof phone>
let shopkeeper: ReturnType<typeof phone>
beforeEach(() => {
  resetDatabase()
  farmer = phoneOf('farmer')
  shopkeeper = phoneOf('shopkeeper')
})

const orderIn = (state: SupplyOrderState) =>
  db().supplyOrders.find(one => one.agriculturalOrderStatus === state && one.createBy === people.farmer.id && one.product.createBy === people.shopkeeper.id)!
const edit = (ask: typeof farmer, id: string, agriculturalOrderStatus: SupplyOrderState, more = {}) =>
  ask(`POST ${orders}/edit`, { id, agriculturalOrderStatus, ...more })
const billsOn = (id: string) => db().bills.filter(one => one.orderId === id)

/** Two orders that were placed together. */
function placeTwo() {
  const first = orderIn(unpaid)
  const second = { ...first, id: '77', totalOrderPrice: 0.1 }
  db().supplyOrders.unshift(second)
  return [first, second] as const
}

describe('a payment', () => {
  it('for several orders pays each of them once', async () => {
    const [first, second] = placeTwo()
    const ids = `${first.id},${second.id}`
    const sum = addUp(first.totalOrderPrice, second.totalOrderPrice)
    expect(await edit(farmer, ids, paid)).toBe('refused: 还没有收到付款')
    expect(await payFor(farmer, 'goods', ids, first.totalOrderPrice)).toBe('refused: 金额已变化，请返回重新付款')
    expect(await payFor(farmer, 'goods', ids, sum)).toEqual({ paid: true })
    expect(await farmer('GET sys/alipay/appTradeQuery', { outTradeNo: ids })).toBe('TRADE_SUCCESS')
    expect(await edit(farmer, ids, paid, { payWay: 2 })).toBeNull()
    expect(await payFor(farmer, 'goods', ids, sum)).toBe('refused: 订单已付款或已取消，请到“订单”里查看')
    expect([first, second].map(one => [one.agriculturalOrderStatus, one.payWay, ...billsOn(one.id).map(bill => bill.payWay)]))
      .toEqual(Array(2).fill([paid, '支付宝支付', '支付宝支付', '支付宝支付']))
  })

  it('by WeChat is for all unpaid orders of a checkout, and is found only by the id of the main order', async () => {
    const [first, second] = placeTwo()
    const [once, again] = await Promise.all([1, 2].map(() => farmer(`GET ${orders}/GetWeChatPayParameters`, { mainOrderId: first.mainOrderId, type: 'goods' })))
    const state = (id: string) => farmer('GET wechat/wechatPayOrder/queryByOrderId', { id })
    expect(await state(first.mainOrderId)).toBe('NOTPAY')
    for (const { prepay_id: prepayid } of [once, again, once]) await farmer('POST cashier/wxpay', { order: { prepayid } })
    expect([await state(first.mainOrderId), await state(second.id)]).toEqual(['SUCCESS', 'refused: 没有找到这笔付款'])
    expect([first, second].map(one => [one.agriculturalOrderStatus, billsOn(one.id).length])).toEqual([[paid, 2], [paid, 2]])
  })

  it('that comes too late is returned', async () => {
    const order = orderIn(unpaid)
    const text = await farmer('POST sys/alipay/appPay', { orderNo: order.id, totalAmount: order.totalOrderPrice, orderType: 'goods' })
    await edit(farmer, order.id, cancelled, { reasonRefund: '3' })
    await farmer('POST cashier/alipay', { order: text })
    expect(await farmer('GET sys/alipay/appTradeQuery', { outTradeNo: order.id })).toBe('TRADE_CLOSED')
    expect([order.agriculturalOrderStatus, billsOn(order.id)]).toEqual([cancelled, []])
  })

  it('is closed after a full refund', async () => {
    const hire = db().hireOrders.find(one => one.orderStatus === HireState.unpaid)!
    const state = () => farmer('GET sys/alipay/appTradeQuery', { outTradeNo: hire.id })
    await payFor(farmer, 'machine', hire.id, hireSum(hire))
    expect(await state()).toBe('TRADE_SUCCESS')
    await farmer('POST nongBankPay/merchantRefundAmount', { orderNo: hire.id, refundType: 'AgrMachine' })
    expect(await state()).toBe('TRADE_CLOSED')
  })

  it('can be made only by the buyer, and only for an existing order', async () => {
    const hire = db().hireOrders.find(one => one.orderStatus === HireState.unpaid)!
    expect(await payFor(shopkeeper, 'machine', hire.id, hire.totalOrderPrice)).toMatch('没有找到这个订单')
    expect(await farmer('POST cashier/alipay', { order: 'sign=1' })).toEqual({ paid: false })
  })

  it.each([['neighbour', [null, 1]], ['worker', [null, null]], ['operator', [1, null]], ['shopkeeper', [1, 1]]] as const)(
    'can reach %s by %j', async (who, ways) => {
      const { wx, zfb } = await farmer('GET sys/common/getEntryStatus', { userId: people[who].id })
      expect([wx, zfb]).toEqual(ways)
    })
})

it('a shop can withdraw its earnings after the buyer has confirmed, and not a fen more', async () => {
  const order = orderIn(paid)
  const parcel = { logisticsCompany: '中通快递', trackingNumber: ' 7355 ', comCode: 'zhongtong' }
  expect(await edit(farmer, order.id, shipped, parcel)).toMatch('订单刚有变动')
  expect(await edit(shopkeeper, order.id, shipped)).toBe('refused: 请填写快递公司和快递单号')
  for (const trackingNumber of ['1', '7355']) expect(await edit(shopkeeper, order.id, shipped, { ...parcel, trackingNumber })).toBeNull()
  expect(order).toMatchObject({ trackingNumber: '7355', agriculturalOrderStatus: shipped })
  expect(await edit(phoneOf('driver'), order.id, received)).toBe('refused: 没有找到这个订单')

  const before = balanceOf(db(), people.shopkeeper.id)
  for (let tap = 0; tap < 2; tap++) expect(await edit(farmer, order.id, received)).toBeNull()
  const { available, pending } = balanceOf(db(), people.shopkeeper.id)
  expect([available, pending]).toEqual([addUp(before.available, order.totalOrderPrice), addUp(before.pending, -order.totalOrderPrice)])

  const withdraw = (amount: number) => shopkeeper('POST wechat/withdrawalHistory/merchantRefundAmount', { sub_mchid: 'whose', amount })
  const fen = Math.round(available * 100)
  for (const wrong of [0, -5, 0.5, fen + 1]) expect(await withdraw(wrong)).toMatch('refused')
  await withdraw(fen)
  expect(await shopkeeper('GET wechat/wechatPayOrder/checkBalanceBySubMerId')).toMatchObject({ available_amount: 0 })
})

describe('the bills', () => {
  const list = (ask: typeof farmer, asked = {}) => ask('GET paystatmentaccount/payStatmentAccount/queryBillList', { payRole: 'person', payTime: '', ...asked })

  it('show both sides their own part, and a shop\'s sales separately', async () => {
    const [person, company] = [await list(shopkeeper), await list(shopkeeper, { payRole: 'company' })]
    expect(company.records.every((one: any) => one.billStatus === 'revenue' && one.collectAmount > 0)).toBe(true)
    expect(company.Income).toBe(addUp(...company.records.map((one: any) => one.collectAmount)))
    expect(person.records.map((one: any) => one.billStatus)).toEqual(['paid', 'paid'])
    expect((await list(farmer, { income: 1 })).Expenditure).toBe(0)
    expect((await list(farmer, { payTime: '1999-01' })).records).toEqual([])
  })

  it('list the first sale and the first hire of a new enterprise as its own', async () => {
    const sale = orderIn(unpaid)
    const hire = db().hireOrders.find(one => one.orderStatus === HireState.unpaid && one.createBy === people.farmer.id)!
    sale.product = { ...sale.product, createBy: people.worker.id, affiliatedCompany: '' }
    hire.sellerId = people.worker.id
    db().settleIns.unshift({ ...accountOf(db(), people.driver.id)!, createBy: people.worker.id })
    await payFor(farmer, 'goods', sale.id, sale.totalOrderPrice)
    await payFor(farmer, 'machine', hire.id, hireSum(hire))
    const worker = phoneOf('worker')
    const { records } = await list(worker, { payRole: 'company' })
    expect(records.map((one: any) => one.collectAmount)).toEqual([Number(hireSum(hire)), sale.totalOrderPrice])
    expect(await worker('GET nongBankPay/subAccountBalance', { subMerType: 'company' })).toEqual({})
  })

  it('can\'t be read by others', async () => {
    const [{ id: billId }] = (await list(farmer, { payOut: 1 })).records
    const read = (ask: typeof farmer) => ask('GET paystatmentaccount/payStatmentAccount/queryBillDetails', { billId })
    expect(await read(farmer)).toMatchObject({ TransactionNo: expect.any(String), PayWay: expect.stringContaining('支付') })
    expect(await read(shopkeeper)).toMatch('refused')
  })
})

it('a pickup order is handed over after the buyer has opened its code', async () => {
  const order = db().supplyOrders.find(one => one.deliveryType === 2 && one.agriculturalOrderStatus === paid)!
  // Orders for pickup have no postage
  expect([Number(order.product.expressFee), order.freight, order.totalOrderPrice]).toEqual([8, 0, multiply(order.specificationUnitPrice, order.orderQuantity)])
  const look = async () => (await farmer(`GET ${orders}/queryOrderInfoById`, { orderId: order.id })).queryOrderInfoAndEnterpriseInfoById
  const { pickupCode } = await look()
  expect(await db().files.get(pickupCode)?.content.text()).toContain('<svg')
  for (const state of [shipped, SupplyOrderState.pickedUp]) {
    runPendingTimers()
    expect((await look()).agriculturalOrderStatus).toBe(state)
  }
})

it('an order is refunded only while its seller still has the money', () => {
  const seller = people.newcomer.id
  const ids = ['71', '72', '73']
  for (const orderId of ids) bookPayment(db(), { orderId, payer: people.farmer.id, payee: seller, amount: 100, payWay: '支付宝支付' })
  for (const orderId of ids.slice(0, 2)) releaseMoney(db(), orderId)
  db().bills.unshift({ ...db().bills[0]!, owner: seller, orderId: undefined, isPending: false, billStatus: 'withdrawal', drawalPrice: 50 })
  expect(ids.map(orderId => payBack(db(), orderId, 100))).toEqual([true, false, true])
  expect(balanceOf(db(), seller)).toEqual({ available: 50, pending: 0 })
})
