import { beforeEach, expect, it } from 'vitest'
import { sumToPay } from '../../src/domain/checkout'
import { addUp, multiply } from '../../src/domain/money'
import { SupplyState } from '../../src/domain/supply'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { cancelSupplyOrder } from '../rules/supplyOrders'
import { coldFreight, heavyFreight } from '../seed/freight'
import { people } from '../seed/users'

let ask: ReturnType<typeof phone>
beforeEach(() => {
  resetDatabase()
  ask = phoneOf('farmer')
})

const [home, , farAway] = ['1875000000000000001', '1875000000000000002', '1875000000000000003']
const product = (name: string) => db().supplies.find(one => one.agriculturalMaterialName.includes(name))!
const formOf = (name: string) => db().specifications.find(one => one.agriculturalMeansProduction === product(name).id)!
const couponOf = (amount: number) => db().coupons.find(one => one.createBy === people.farmer.id && one.suitCategory === 'material' && one.couponAmount === amount)!

/** The data that the checkout sends, by product name and number of pieces. */
async function bodies(wanted: Record<string, number>, { addressNumber = home, ...more } = {} as Record<string, string | undefined>) {
  const lines = Object.entries(wanted).map(([name, pieces]) => ({ one: product(name), form: formOf(name), pieces }))
  const mainOrderPrice = addUp(...lines.flatMap(({ one, form, pieces }) => [multiply(form.specificationUnitPrice, pieces), one.expressFee]))
  const address = db().addresses.find(one => one.id === addressNumber)?.area ?? ''
  return Promise.all(lines.map(async ({ one, form, pieces }) => ({
    agriculturalMaterialNumber: one.id,
    specificationNo: form.id,
    orderQuantity: pieces,
    addressNumber,
    mainOrderPrice,
    freight: one.templateId
      ? await ask('GET sys/expressTemplate/getShippingFee', { templateId: one.templateId, orderQuantity: pieces, orderWeight: '', amount: 1, address })
      : 0,
    ...more,
  })))
}
const order = (sent: object) => ask('POST agricultural_material_order/agriculturalMaterialOrder/addAgriculturalMaterialOrder', sent)
const newest = (count: number) => db().supplyOrders.slice(0, count)

it('orders from several shops add up to the total on the page, and use up stock and coupon', async () => {
  // Products with flat postage, with postage by template, and without postage
  const wanted = { 尿素: 7, 山农28号: 1, 黄桃: 3, 紫皮大蒜: 2 }
  const { couRecId } = couponOf(20)
  const form = formOf('尿素')
  const stock = form.currentInventory

  const sent = await bodies(wanted, { couRecId: undefined, couponRecId: couRecId })
  const answer = await order(sent)
  const orders = newest(4)
  expect(answer).toEqual({ MainOrderId: orders[0]!.mainOrderId, OrderId: orders.map(one => one.id) })
  expect(orders.map(one => [one.createBy, one.agriculturalMaterialName, one.orderQuantity])).toEqual(
    Object.entries(wanted).map(([name, pieces]) => [people.farmer.id, product(name).agriculturalMaterialName, pieces]))

  const postage = addUp(...sent.map(one => one.freight))
  expect(postage).toBeGreaterThan(0)
  expect(addUp(...orders.map(one => one.totalOrderPrice))).toBe(sumToPay(sent[0]!.mainOrderPrice, postage, couponOf(20)))
  expect(form.currentInventory).toBe(stock - 7)
  expect(couponOf(20).usedFor).toBe(answer.MainOrderId)

  for (const [index, one] of orders.entries()) {
    expect(couponOf(20).usedFor).toBe(answer.MainOrderId)
    cancelSupplyOrder(db(), one)
    expect(one.agriculturalOrderStatus, String(index)).toBe(SupplyOrderState.cancelled)
  }
  expect([form.currentInventory, couponOf(20).usedFor]).toEqual([stock, undefined])
})

it('a refund never includes more postage than was paid, even if the coupon was worth more than the products', async () => {
  formOf('秋白菜').specificationUnitPrice = 3
  product('秋白菜').expressFee = 8
  const answer = await order(await bodies({ 秋白菜: 1 }, { couponRecId: couponOf(20).couRecId }))
  expect(answer.OrderId).toHaveLength(1)
  expect(newest(1)[0]).toMatchObject({ totalOrderPrice: 0.01, freight: 0.01, couponAmount: 3 })
})

it('a product is sold out after its last piece', async () => {
  const one = product('紫皮大蒜')
  for (const form of db().specifications) if (form.agriculturalMeansProduction === one.id) form.currentInventory = 0
  formOf('紫皮大蒜').currentInventory = 2
  await order(await bodies({ 紫皮大蒜: 2 }))
  expect([one.productStatus, formOf('紫皮大蒜').inventoryStatus]).toEqual([SupplyState.soldOut, '无货'])
  cancelSupplyOrder(db(), newest(1)[0]!)
  expect(one.productStatus).toBe(SupplyState.onSale)
})

it('an order with wrong data is refused and changes nothing', async () => {
  const good = () => bodies({ 尿素: 2, 复合肥: 2 })
  const wrong: [string, () => Promise<unknown> | unknown, string][] = [
    ['an empty list', () => [], '请重新选择商品'],
    ['an object in place of the list', () => ({}), '请重新选择商品'],
    ['an old price', async () => (await good()).map(one => ({ ...one, mainOrderPrice: 1 })), '价格或运费已变化'],
    ['postage that nobody knows', async () => (await good()).map(one => ({ ...one, freight: undefined })), '价格或运费已变化'],
    ['other postage', async () => (await good()).map(one => ({ ...one, freight: 0 })), '价格或运费已变化'],
    ['an area without delivery', async () => bodies({ 黄桃: 1 }, { addressNumber: farAway }), '不送到这个地区'],
    ['another user\'s address', async () => bodies({ 尿素: 1 }, { addressNumber: '1875000000000000004' }), '收货地址已删除'],
    ['more than is in stock', async () => bodies({ 尿素: 99_999 }), '只剩'],
    ['more than is in stock, in two lines', async () => Array(2).fill((await bodies({ 尿素: formOf('尿素').currentInventory }))[0]), '只剩'],
    ['half a piece', async () => bodies({ 尿素: 0.5 }), '1件起售'],
    ['a coupon that isn\'t valid yet', async () => bodies({ 尿素: 1 }, { couponRecId: couponOf(50).couRecId }), '优惠券现在不能使用'],
    ['a neighbour\'s coupon', async () => bodies({ 尿素: 1 }, { couponRecId: db().coupons.find(one => one.createBy === people.neighbour.id)!.couRecId }), '优惠券现在不能使用'],
    ['a product that is no longer on sale', async () => bodies({ 尿素: 1, 阿维菌素: 1 }), '“阿维菌素 200毫升”已下架'],
  ]
  const before = structuredClone([db().supplyOrders, db().specifications, db().coupons])
  for (const [name, sent, message] of wrong) expect(await order(await sent() as object), name).toMatch(message)
  expect([db().supplyOrders, db().specifications, db().coupons]).toEqual(before)
})

it.each([
  [heavyFreight, 5, '山东省-菏泽市-牡丹区', 10],
  [heavyFreight, 7, '菏泽市牡丹区青禾村', 14],
  [heavyFreight, 1, '河南省商丘市民权县', 30],
  [heavyFreight, 1, '', 10],
  [coldFreight, 3, '广东省-广州市-天河区', 25],
  [coldFreight, 1, '新疆维吾尔自治区-喀什地区-莎车县', 'false'],
  [coldFreight, 1, '北京市-北京市-朝阳区', 12],
])('the postage by template %s for %s pieces to "%s" is %s', async (templateId, orderQuantity, address, fee) => {
  expect(await ask('GET sys/expressTemplate/getShippingFee', { templateId, orderQuantity, address })).toBe(fee)
})

it('postage by template comes in whole fen', async () => {
  Object.assign(db().freightTemplates.find(one => one.id === heavyFreight)!.rates[0]!, { pieces: 1, fee: 12.35, more: 0.1 })
  expect(await ask('GET sys/expressTemplate/getShippingFee', { templateId: heavyFreight, orderQuantity: 4, address: '' })).toBe(12.65)
})
