import { people } from '../server/seed/users'
import { EnrolmentState } from '../src/domain/enrolment'
import { HireState } from '../src/domain/hireOrder'
import { addUp } from '../src/domain/money'
import { SupplyOrderState } from '../src/domain/supplyOrder'
import { type App, expect, test } from './journey'

const { farmer, shopkeeper, neighbour, worker } = people
const orderCentre = '/pages/order-details-list/order-details-list'

async function openPayPage(app: App, query: Record<string, string>) {
  await app.setLogin('farmer')
  await app.start(`/pages/pay/pay?${new URLSearchParams(query)}`)
}
const button = (app: App, name = '确认') => app.top.getByRole('button', { name })

/** Collects the requests of a payment, each as a pair of operation and data. */
function recordPaymentRequests({ page }: App) {
  const sent: unknown[] = []
  page.on('request', one => {
    const { pathname, searchParams } = new URL(one.url())
    if (one.resourceType() === 'fetch' && /pay|trade|edit$|queryByOrderId/i.test(pathname)) sent.push([pathname.split('/').at(-1), one.postDataJSON() ?? Object.fromEntries(searchParams)])
  })
  return sent
}

const kinds = [
  ['goods', 'supplyOrders', 'agriculturalOrderStatus', SupplyOrderState, '农资订单'],
  ['machine', 'hireOrders', 'orderStatus', HireState, '农机订单'],
  ['work', 'enrolments', 'workingCondition', { unpaid: EnrolmentState.accepted, paid: EnrolmentState.paid }, '农活订单'],
] as const

for (const [type, records, state, { unpaid, paid }, kind] of kinds) {
  test(`an Alipay payment marks the order for ${type} as paid and opens the order centre`, async ({ app, server }) => {
    const order = (await server.records(records)).find(one => one.createBy === farmer.id && one[state] === unpaid)
    const work = (await server.records('works')).find(one => one.id === order.farmWorkNumber)
    const price = order.payAmount ?? order.totalOrderPrice
    await openPayPage(app, { id: order.mainOrderId ?? work?.id ?? order.id, orderId: order.id, price, type })
    await expect(app.top.getByText(kind)).toBeVisible()
    await button(app).click()
    await expect(app.toast).toHaveText('请选择支付方式')
    await app.tap('支付宝支付')
    await app.setOutcome('alipay', 'success')
    await button(app).click()
    await expect(app.toast).toHaveText('支付成功')
    await expect.poll(app.address).toBe(orderCentre)
    expect((await server.records(records)).find(one => one.id === order.id)[state]).toBe(paid)
  })
}

test('WeChat gets the id of the purchase, and the pay page stays open afterwards, but nobody can pay again', async ({ app, server }) => {
  const { id: orderId, mainOrderId: id, totalOrderPrice: price } = (await server.records('supplyOrders'))[0]
  const state = async () => (await server.records('supplyOrders'))[0].agriculturalOrderStatus
  const sent = recordPaymentRequests(app)
  await openPayPage(app, { id, orderId, price, type: 'goods', shopUserId: shopkeeper.id })
  await app.tap('支付宝支付')
  await app.tap('微信支付')
  await app.setOutcome('wxpay', 'cancel')
  await button(app).click()
  await expect(app.toast).toHaveText('支付失败')
  expect(await state()).toBe(SupplyOrderState.unpaid)

  await app.setOutcome('wxpay', 'success')
  await button(app).click()
  await expect(app.toast).toHaveText('支付成功')
  expect(await state()).toBe(SupplyOrderState.paid)
  const parametersRequest = ['GetWeChatPayParameters', { mainOrderId: id, type: 'goods' }]
  expect(sent).toEqual([parametersRequest, parametersRequest, ['wxpay', expect.anything()], ['queryByOrderId', { id }]])
  await button(app).click()
  await expect(app.toast).toHaveText('订单已付款')
  await expect.poll(app.address).toBe(orderCentre)
  expect(sent).toHaveLength(4)
})

test('before a payment with WeChat, the user learns that it includes the other orders of the purchase, or may be for another worker', async ({ app, page, server }) => {
  const { id: orderId, mainOrderId: id, totalOrderPrice: price, ...order } = (await server.records('supplyOrders'))[0]
  const sent = recordPaymentRequests(app)
  const choose = async (decision: string) => {
    await button(app).click()
    await app.dialog.getByText(decision, { exact: true }).click()
  }
  await page.route('**/getOrderForGoods?*', route => route.fulfill({
    json: { success: true, result: [orderId, '72'].map(one => ({ ...order, type: 4, mainOrderId: id, orderId: one, totalOrderPrice: 12.6 })) },
  }))
  await openPayPage(app, { id, orderId, price, type: 'goods' })
  await app.tap('微信支付')
  await button(app).click()
  await expect(app.dialog).toContainText(`共￥${addUp(price, 12.6)}`)
  await app.dialog.getByText('取消', { exact: true }).click()
  expect(sent).toEqual([])
  await app.setOutcome('wxpay', 'success')
  await choose('一起付款')
  await expect(app.toast).toHaveText('支付成功')

  await page.route('**/queryfarmWorkerNumber?*', route => route.fulfill({ json: { success: true, result: ['81', '82'].map(one => ({ id: one, workingCondition: 1 })) } }))
  await app.start('/pages/pay/pay?id=8&orderId=81&price=100&type=work')
  await app.tap('微信支付')
  await choose('取消')
  expect(sent.map(one => (one as unknown[])[0])).toEqual(['GetWeChatPayParameters', 'wxpay', 'queryByOrderId'])
})

test('while the order doesn\'t know yet of a payment with WeChat, the user is warned before paying again', async ({ app, page, server }) => {
  const { id: orderId, mainOrderId: id, totalOrderPrice: price } = (await server.records('supplyOrders'))[0]
  await page.route('**/queryOrderInfoById?*', route => route.fulfill({
    json: { success: true, result: { queryOrderInfoAndEnterpriseInfoById: { agriculturalOrderStatus: SupplyOrderState.unpaid } } },
  }))
  const payments = app.requests('/GetWeChatPayParameters')
  await openPayPage(app, { id, orderId, price, type: 'goods' })
  await app.tap('微信支付')
  await app.setOutcome('wxpay', 'success')
  await button(app).click()
  await expect(app.toast).toHaveText('支付成功')
  await button(app).click()
  await expect(app.dialog).toContainText('您可能已经付过款')
  await app.dialog.getByText('先不付款').click()
  await expect.poll(app.address).toBe(orderCentre)
  expect(payments).toHaveLength(1)
})

test('an Alipay payment whose report was lost is reported when the app starts again', async ({ app, page, server }) => {
  const { id, totalOrderPrice: price } = (await server.records('hireOrders')).find(one => one.orderStatus === HireState.unpaid)
  // A server that learns of the payment only from the app
  await page.route('**/queryOrderDetail?*', route => route.fulfill({ json: { success: true, result: { id, orderStatus: HireState.unpaid } } }))
  await page.route('**/agriculturalMachineryOrders/edit', route => route.abort())
  await openPayPage(app, { id, orderId: id, price, type: 'machine' })
  await app.tap('支付宝支付')
  await app.setOutcome('alipay', 'success')
  await button(app).click()
  await expect(app.toast).toHaveText('支付成功')
  await app.start('/pages/index/index')
  const reported = page.waitForRequest('**/agriculturalMachineryOrders/edit')
  await page.unroute('**/agriculturalMachineryOrders/edit')
  await page.reload()
  expect((await reported).postDataJSON()).toEqual({ id, orderStatus: HireState.paid, payWay: 2 })
})

test('several orders can be paid together, with WeChat or Alipay', async ({ app, page }) => {
  const answers = {
    appPay: 'signed', GetWeChatPayParameters: {}, queryByOrderId: 'NOTPAY', appTradeQuery: 'TRADE_SUCCESS', edit: '',
    queryOrderInfoById: { queryOrderInfoAndEnterpriseInfoById: { agriculturalOrderStatus: SupplyOrderState.unpaid } },
  }
  for (const [name, result] of Object.entries(answers)) await page.route(new RegExp(`/${name}(\\?|$)`), route => route.fulfill({ json: { success: true, result } }))
  await page.route('**/cashier/*', route => route.fulfill({ json: { paid: true } }))
  const sent = recordPaymentRequests(app)
  await openPayPage(app, { id: '7', orderId: '71,72', price: '12.60', type: 'goods', shopUserId: shopkeeper.id })
  await app.tap('微信支付')
  await app.setOutcome('wxpay', 'success')
  await button(app).click()
  await expect(app.toast).toHaveText('还没有收到付款')
  await app.tap('支付宝支付')
  await app.setOutcome('alipay', 'success')
  await button(app).click()
  await expect.poll(app.address).toBe(orderCentre)
  expect(sent).toEqual([
    ['GetWeChatPayParameters', { mainOrderId: '7', type: 'goods' }],
    ['wxpay', expect.anything()],
    // Before another payment the app asks again
    ['queryByOrderId', { id: '7' }],
    ['queryByOrderId', { id: '7' }],
    ['appPay', { orderNo: '71,72', totalAmount: '12.60', orderType: 'goods' }],
    ['alipay', { order: 'signed' }],
    ['appTradeQuery', { outTradeNo: '71,72' }],
    ['edit', { agriculturalOrderStatus: SupplyOrderState.paid, id: '71,72', mainOrderId: '7', actPayId: '7', payWay: 2 }],
  ])
})

test('the pay page offers only the payment methods that the payee has enabled', async ({ app }) => {
  const checkboxes = app.top.getByRole('checkbox')
  await openPayPage(app, { id: '7', orderId: '7', price: '12', type: 'machine', shopUserId: neighbour.id })
  await expect(checkboxes).toHaveCount(1)
  await expect(app.top.getByText('支付宝支付')).toBeVisible()
  await app.start(`/pages/pay/pay?id=7&orderId=7&price=12&type=machine&shopUserId=${worker.id}`)
  await expect(checkboxes).toHaveCount(0)
  await button(app).click()
  await expect(app.toast).toHaveText('暂不支持下单')
})

test('a failed payment can be repeated, but not while it is unknown whether an earlier one succeeded', async ({ app, page, server }) => {
  const { id, totalOrderPrice } = (await server.records('hireOrders')).find(one => one.orderStatus === HireState.unpaid)
  await openPayPage(app, { id, orderId: id, price: String(totalOrderPrice + 1), type: 'machine' })
  await app.tap('支付宝支付')
  await button(app).click()
  await expect(app.toast).toHaveText('金额已变化，请返回重新付款')
  await page.context().setOffline(true)
  await button(app).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await page.context().setOffline(false)

  await app.start(`/pages/pay/pay?id=${id}&orderId=${id}&price=${totalOrderPrice}&type=machine`)
  await app.tap('支付宝支付')
  await page.route('**/appTradeQuery?*', route => route.abort())
  await app.setOutcome('alipay', 'success')
  await button(app).click()
  await expect(button(app, '正在查询付款结果...')).toBeVisible()
  await app.top.locator('.van-nav-bar__left').click()
  await expect.poll(app.address).toBe(orderCentre)

  // The app still knows the open payment after a restart
  await page.route('**/queryOrderDetail?*', route => route.fulfill({ json: { success: true, result: { id, orderStatus: HireState.unpaid } } }))
  await page.reload()
  const sent = recordPaymentRequests(app)
  await app.start(`/pages/pay/pay?id=${id}&orderId=${id}&price=${totalOrderPrice}&type=machine`)
  await expect(button(app, '正在查询付款结果...')).toBeVisible()
  await page.unroute('**/appTradeQuery?*')
  await expect(app.toast).toHaveText('订单已付款')
  await expect.poll(app.address).toBe(orderCentre)
  expect(new Set(sent.map(one => (one as unknown[])[0]))).toEqual(new Set(['appTradeQuery', 'edit']))
})

test('when the payment service does not respond, the app asks the server whether the money has arrived, and an unpaid order can be paid again', async ({ app, page, server }) => {
  const order = async () => (await server.records('supplyOrders'))[0]
  const { id: orderId, mainOrderId: id, totalOrderPrice: price } = await order()
  await openPayPage(app, { id, orderId, price, type: 'goods' })
  await app.tap('微信支付')
  for (const [arrives, says, state] of [[false, '还没有收到付款', SupplyOrderState.unpaid], [true, '支付成功', SupplyOrderState.paid]] as const) {
    await page.route('**/cashier/wxpay', async route => {
      if (arrives) await route.fetch()
      await route.abort()
    }, { times: 1 })
    await app.setOutcome('wxpay', 'success')
    await button(app).click()
    await expect(app.toast).toHaveText(says)
    expect((await order()).agriculturalOrderStatus).toBe(state)
  }
})

test('a cancelled Alipay payment shows an error and leaves the pay button disabled', async ({ app, server }) => {
  const { id, totalOrderPrice } = (await server.records('hireOrders')).find(one => one.orderStatus === HireState.unpaid)
  await openPayPage(app, { id, orderId: id, price: totalOrderPrice, type: 'machine' })
  await app.tap('支付宝支付')
  await app.setOutcome('alipay', 'cancel')
  await button(app).click()
  await expect(app.dialog).toContainText('支付失败')
  await app.back()
  await expect(app.dialog).toBeHidden()
  await expect(button(app, '支付中...')).toBeDisabled()
  expect((await server.records('hireOrders')).find(one => one.id === id).orderStatus).toBe(HireState.unpaid)
})
