/*
 * Pays orders for goods, machines and work with Alipay and WeChat, and checks what the app shows,
 * what it sends and what the server has recorded. `openPayPage` starts from a seeded order,
 * `payMadeUpOrder` from an invented one in the order centre, and both end in `tapPay`, which waits
 * until the payment page is ready. A test then chooses a method, sets the wallet's outcome with
 * `setOutcome` and taps the confirm button, in this order. Routes stand in for lost replies, late
 * answers and servers that haven't heard of a payment yet.
 */
import { people } from '../server/seed/users'
import { EnrolmentState } from '../src/domain/enrolment'
import { HireState } from '../src/domain/hireOrder'
import { addUp } from '../src/domain/money'
import { SupplyOrderState } from '../src/domain/supplyOrder'
import { chinaTime } from '../src/domain/time'
import { type App, expect, test } from './journey'

const { farmer, shopkeeper, neighbour, worker } = people
const orderCentre = '/pages/order-details-list/order-details-list'

type Kind = 'goods' | 'machine' | 'work'
/** Taps the pay button on the page of this order: the payment page doesn't open from a link. */
async function openPayPage(app: App, type: Kind, order: any) {
  await app.setLogin('farmer')
  const { id } = order
  // The page, its query and the label of its pay button differ by kind. Work needs three ids: the
  // job, the worker and the enrolment itself.
  const [address, query, text] = {
    goods: ['/pages/order/detail', { id }, '去付款'],
    machine: ['/pages/identifyOrder/orderWark/orderWark', { id }, '立即付款'],
    work: ['/pages/farmWork/postWork/postWork', { id: order.farmWorkNumber, workId: order.workerNumber, orderId: id }, '支付'],
  }[type] as [string, Record<string, string>, string]
  await app.start(`${address}?${new URLSearchParams(query)}`)
  await tapPay(app, text)
}
/** Opens the payment page, which first asks the server whether another phone has paid. */
async function tapPay(app: App, text: string) {
  // Starts to wait before the tap, as the request may be sent at once.
  const asked = app.page.waitForRequest('**/appTradeQuery?*')
  await button(app, text).click()
  await asked
  await expect(app.top.getByText('支付方式')).toBeVisible()
}
/** The list of orders has only this one, on its first page. */
const answerOrders = ({ page }: App, order: () => object) => page.route('**/getOrderForGoods?*', route =>
  route.fulfill({ json: { success: true, result: route.request().url().includes('pageNo=1&') ? [order()] : [] } }))
/** Opens the payment page from the order centre, for a made-up supply order. */
async function payMadeUpOrder(app: App, order: object) {
  // The given order is spread last, so it can replace any of these values, such as `orderId` by
  // "71,72".
  const item = {
    type: 4, createBy: farmer.id, agriculturalOrderStatus: SupplyOrderState.unpaid, createTime: chinaTime().format('YYYY-MM-DD HH:mm:ss'),
    orderId: '7', mainOrderId: '7', totalOrderPrice: 12, ...order,
  }
  await answerOrders(app, () => item)
  await app.setLogin('farmer')
  await app.start(orderCentre)
  await tapPay(app, '立即付款')
  // From now on the order centre gets the server's real list, for instance when it opens after the
  // payment.
  await app.page.unroute('**/getOrderForGoods?*')
}
/** Changes the hire order that the server answers. */
const changeHire = ({ page }: App, change: (order: any) => object) => page.route('**/queryOrderDetail?*', async route => {
  // Lets the real server answer and replaces just the changed fields, so the rest of the order
  // stays true.
  const response = await route.fetch()
  const reply = await response.json()
  await route.fulfill({ response, json: { ...reply, result: { ...reply.result, ...change(reply.result) } } })
})
const button = (app: App, name = '确认') => app.top.getByRole('button', { name })

/** Collects the requests of a payment, each as a pair of operation and data. */
function recordPaymentRequests({ page }: App) {
  // The caller gets this array itself. It keeps growing with later requests, also after another
  // payment page has been opened.
  const sent: unknown[] = []
  page.on('request', one => {
    const { pathname, searchParams } = new URL(one.url())
    // Keeps calls that have to do with paying, in upper or lower case. `edit$` matches only at the
    // end of the path; it is the report that an order is paid.
    if (one.resourceType() === 'fetch' && /pay|trade|edit$|queryByOrderId/i.test(pathname)) {
      // A request without a body gives its query instead: `appTradeQuery?outTradeNo=7` becomes
      // `['appTradeQuery', { outTradeNo: '7' }]`.
      sent.push([pathname.split('/').at(-1), one.postDataJSON() ?? Object.fromEntries(searchParams)])
    }
  })
  return sent
}

/** Answers the question whether an earlier payment has succeeded. */
const denyEarlierPayment = (app: App) => app.dialog.getByText('没付过，继续').click()

/**
 * Where the orders of each kind are kept and which field holds their state. Enrolments have no
 * state called unpaid; an accepted one takes its place.
 */
const kinds = [
  ['goods', 'supplyOrders', 'agriculturalOrderStatus', SupplyOrderState],
  ['machine', 'hireOrders', 'orderStatus', HireState],
  ['work', 'enrolments', 'workingCondition', { unpaid: EnrolmentState.accepted, paid: EnrolmentState.paid }],
] as const

for (const [type, records, state, { unpaid, paid }] of kinds) {
  test(`an Alipay payment marks the order for ${type} as paid and opens the order centre`, async ({ app, server }) => {
    const order = (await server.records(records)).find(one => one.createBy === farmer.id && one[state] === unpaid)
    await openPayPage(app, type, order)
    // No method is chosen yet, so this tap must end in a message and not in a payment.
    await button(app).click()
    await expect(app.toast).toHaveText('请选择支付方式')
    await app.tap('支付宝支付')
    await app.setOutcome('alipay', 'success')
    await button(app).click()
    await expect(app.toast).toHaveText('支付成功')
    await expect.poll(app.address).toBe(orderCentre)
    // The message of the app isn't enough: the server's record must have changed too.
    expect((await server.records(records)).find(one => one.id === order.id)[state]).toBe(paid)
  })
}

test('WeChat gets the id of the main order, and the pay page stays open afterwards, but nobody can pay again', async ({ app, server }) => {
  const order = (await server.records('supplyOrders'))[0]
  const { mainOrderId: id } = order
  // Reads the record anew at each call, since the earlier copy in `order` doesn't change.
  const state = async () => (await server.records('supplyOrders'))[0].agriculturalOrderStatus
  await openPayPage(app, 'goods', order)
  const sent = recordPaymentRequests(app)
  await app.tap('支付宝支付')
  // The later choice replaces the first. The list of requests below has no `appPay`, so Alipay
  // wasn't used.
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
  // The cancelled and the successful try both ask for parameters, but `wxpay` is sent just by the
  // second. Afterwards the app asks for the result with the id of the main order.
  expect(sent).toEqual([parametersRequest, parametersRequest, ['wxpay', expect.anything()], ['queryByOrderId', { id }]])
  await button(app).click()
  await expect(app.toast).toHaveText('订单已付款')
  await expect.poll(app.address).toBe(orderCentre)
  // Still the four requests from before: the last tap checked the order and stopped there.
  expect(sent).toHaveLength(4)
})

test('before a payment with WeChat, the user learns that it includes the other orders of the checkout, or may be for another worker', async ({ app, page, server }) => {
  const order = (await server.records('supplyOrders'))[0]
  const enrolment = (await server.records('enrolments')).find(one => one.createBy === farmer.id && one.workingCondition === EnrolmentState.accepted)
  const choose = async (decision: string) => {
    await button(app).click()
    await app.dialog.getByText(decision, { exact: true }).click()
  }
  await openPayPage(app, 'goods', order)
  const sent = recordPaymentRequests(app)
  // Answers two orders that share everything but their id, so the second belongs to the same
  // checkout.
  await page.route('**/getOrderForGoods?*', route => route.fulfill({
    json: { success: true, result: [order.id, '72'].map(one => ({ ...order, type: 4, orderId: one, totalOrderPrice: 12.6 })) },
  }))
  await app.tap('微信支付')
  await button(app).click()
  // The list gives 12.6 for both orders, but the expected sum takes the price of the opened order
  // from its own record and adds 12.6 for the other one.
  await expect(app.dialog).toContainText(`共￥${addUp(order.totalOrderPrice, 12.6)}`)
  await app.dialog.getByText('取消', { exact: true }).click()
  // Declining must come before any payment request, also before the one for the parameters.
  expect(sent).toEqual([])
  await app.setOutcome('wxpay', 'success')
  await choose('一起付款')
  await expect(app.toast).toHaveText('支付成功')

  // Two enrolments in the same state leave it open which worker the money would be for, so the app
  // has to ask.
  await page.route('**/queryfarmWorkerNumber?*', route => route.fulfill({ json: { success: true, result: [enrolment.id, '82'].map(one => ({ id: one, workingCondition: 1 })) } }))
  await openPayPage(app, 'work', enrolment)
  await app.tap('微信支付')
  await choose('取消')
  // The one request is from the goods paid above; the declined payment for work has added none.
  expect(sent.filter(one => (one as unknown[])[0] === 'GetWeChatPayParameters')).toHaveLength(1)
})

test('while the order doesn\'t know yet of a payment with WeChat, the user is warned before paying again', async ({ app, page, server }) => {
  const payments = app.requests('/GetWeChatPayParameters')
  await openPayPage(app, 'goods', (await server.records('supplyOrders'))[0])
  // The order stays unpaid in every answer, although the wallet has reported success. The app has
  // to rely on its own memory of the payment.
  await page.route('**/queryOrderInfoById?*', route => route.fulfill({
    json: { success: true, result: { queryOrderInfoAndEnterpriseInfoById: { agriculturalOrderStatus: SupplyOrderState.unpaid } } },
  }))
  await app.tap('微信支付')
  await app.setOutcome('wxpay', 'success')
  await button(app).click()
  await expect(app.toast).toHaveText('支付成功')
  await button(app).click()
  await expect(app.dialog).toContainText('您可能已经付过款')
  await app.dialog.getByText('先不付款').click()
  await expect.poll(app.address).toBe(orderCentre)
  // Just the first tap started a payment. The second ended in the question.
  expect(payments).toHaveLength(1)
})

test('an Alipay payment whose report was lost is reported when the app starts again', async ({ app, page, server }) => {
  const order = (await server.records('hireOrders')).find(one => one.orderStatus === HireState.unpaid)
  // A server that learns of the payment only from the app
  await changeHire(app, () => ({ orderStatus: HireState.unpaid }))
  // The report that the order is paid gets lost, while the payment itself goes through.
  await page.route('**/agriculturalMachineryOrders/edit', route => route.abort())
  await openPayPage(app, 'machine', order)
  await app.tap('支付宝支付')
  await app.setOutcome('alipay', 'success')
  await button(app).click()
  // The user has paid, so the app says so in spite of the lost report.
  await expect(app.toast).toHaveText('支付成功')
  await app.start('/pages/index/index')
  // Waits from here, before the block is lifted and the app restarts, so that the repeated report
  // can't be missed.
  const reported = page.waitForRequest('**/agriculturalMachineryOrders/edit')
  await page.unroute('**/agriculturalMachineryOrders/edit')
  await page.reload()
  expect((await reported).postDataJSON()).toEqual({ id: order.id, orderStatus: HireState.paid, payWay: 2 })
})

test('the pay page doesn\'t open over another page that the user has opened meanwhile', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  for (const [records, state, address, operation, pay, other] of [
    ['supplyOrders', 'agriculturalOrderStatus', '/pages/order/detail', 'queryOrderInfoById', '去付款', '联系商家'],
    ['hireOrders', 'orderStatus', '/pages/identifyOrder/orderWark/orderWark', 'queryOrderDetail', '立即付款', '商品快照：'],
  ] as const) {
    const order = (await server.records(records)).find(one => one.createBy === farmer.id && one[state] === HireState.unpaid)
    await app.start(`${address}?id=${order.id}`)
    await expect(button(app, pay)).toBeVisible()
    // Holds back the check of the order that the pay button starts, until `answer` is called.
    const answer = await app.holdRequests(`**/${operation}?*`)
    await button(app, pay).click()
    await app.tap(other)
    await expect.poll(app.address).not.toContain(address)
    // Remembers where the user has gone; the late answer must leave this page in place.
    const place = app.address()
    const answered = page.waitForResponse(`**/${operation}?*`)
    answer()
    await answered
    // An unwanted page would open a little after the answer, so the address is read after a pause.
    await page.waitForTimeout(700)
    expect(app.address()).toBe(place)
  }
})

test('no wallet opens and nothing is asked for a payment whose page the user has left', async ({ app, page, server }) => {
  const order = (await server.records('supplyOrders'))[0]
  const others = [order.id, '72'].map(one => ({ ...order, type: 4, orderId: one, totalOrderPrice: 12.6 }))
  // Each row holds back another step of a payment: WeChat's parameters, Alipay's signed order, and
  // the list of the other orders, which would lead to a question.
  for (const [channel, operation, isAsked] of [['微信支付', 'GetWeChatPayParameters'], ['支付宝支付', 'appPay'], ['微信支付', 'getOrderForGoods', true]] as const) {
    await openPayPage(app, 'goods', order)
    if (isAsked) await page.route('**/getOrderForGoods?*', route => route.fulfill({ json: { success: true, result: others } }))
    const release = await app.holdRequests(`**/${operation}*`)
    const sent = page.waitForRequest(`**/${operation}*`)
    await app.tap(channel)
    await button(app).click()
    // The payment must be under way before the user goes back, or there would be no late answer.
    await sent
    await app.back()
    await expect.poll(app.address).toBe(orderCentre)
    const answered = page.waitForResponse(`**/${operation}*`)
    release()
    await answered
    // Leaves time for a dialog or a wallet that the late answer might still open.
    await page.waitForTimeout(700)
    await expect(app.dialog).toBeHidden()
    expect(await app.stored('openPayments')).toBe('')
  }
})

test('a tap on the payment method while the order is checked changes nothing', async ({ app, server }) => {
  const order = (await server.records('supplyOrders')).find(one => one.createBy === farmer.id && one.agriculturalOrderStatus === SupplyOrderState.unpaid)
  await openPayPage(app, 'goods', order)
  await app.tap('支付宝支付')
  await app.setOutcome('alipay', 'success')
  // The check of the order hangs until `release`, which gives time for a tap in the middle of it.
  const release = await app.holdRequests('**/queryOrderInfoById?*')
  await button(app).click()
  // The method is a checkbox, so a second tap could clear the choice. The payment must go on with
  // Alipay regardless.
  await app.tap('支付宝支付')
  release()
  await expect.poll(app.address).toBe(orderCentre)
})

test('several orders can be paid together, with WeChat or Alipay', async ({ app, page }) => {
  // Read at each request, so a new value here changes the answers that follow.
  let trade = 'WAIT_BUYER_PAY'
  const answers = {
    appPay: () => 'signed', GetWeChatPayParameters: () => ({}), queryByOrderId: () => 'NOTPAY', appTradeQuery: () => trade, edit: () => '',
    queryOrderInfoById: () => ({ queryOrderInfoAndEnterpriseInfoById: { agriculturalOrderStatus: SupplyOrderState.unpaid } }),
  }
  // The name must be followed by a question mark or the end of the address, so `edit` doesn't
  // catch longer names.
  for (const [name, answer] of Object.entries(answers)) await page.route(new RegExp(`/${name}(\\?|$)`), route => route.fulfill({ json: { success: true, result: answer() } }))
  await page.route('**/cashier/*', route => route.fulfill({ json: { paid: true } }))
  // One entry stands for two orders, 71 and 72, paid under the main order 7.
  await payMadeUpOrder(app, { orderId: '71,72', totalOrderPrice: 12.6, userId: shopkeeper.id })
  const sent = recordPaymentRequests(app)
  await app.tap('微信支付')
  await app.setOutcome('wxpay', 'success')
  await button(app).click()
  // The wallet reports success, but the server answers `NOTPAY`, and the server's word counts.
  await expect(app.toast).toHaveText('还没有收到付款')
  trade = 'TRADE_SUCCESS'
  await app.tap('支付宝支付')
  await app.setOutcome('alipay', 'success')
  await button(app).click()
  // The first try might still have gone through, so the app asks before it takes money by another
  // way.
  await denyEarlierPayment(app)
  await expect.poll(app.address).toBe(orderCentre)
  // How often the app asks for WeChat's result doesn't matter here, so these requests are left
  // out. WeChat gets the main order "7", Alipay gets "71,72" and the amount 12.6 with two
  // decimals, as "12.60".
  expect(sent.filter(one => (one as unknown[])[0] !== 'queryByOrderId')).toEqual([
    ['GetWeChatPayParameters', { mainOrderId: '7', type: 'goods' }],
    ['wxpay', expect.anything()],
    ['appPay', { orderNo: '71,72', totalAmount: '12.60', orderType: 'goods' }],
    ['alipay', { order: 'signed' }],
    ['appTradeQuery', { outTradeNo: '71,72' }],
    ['edit', { agriculturalOrderStatus: SupplyOrderState.paid, id: '71,72', mainOrderId: '7', actPayId: '7', payWay: 2 }],
  ])
})

test('the pay page offers only the payment methods that the payee has enabled', async ({ app }) => {
  const checkboxes = app.top.getByRole('checkbox')
  // This payee has enabled Alipay alone.
  await payMadeUpOrder(app, { userId: neighbour.id })
  await expect(checkboxes).toHaveCount(1)
  await expect(app.top.getByText('支付宝支付')).toBeVisible()
  // This payee has enabled no method, so nothing can be chosen and the confirm button refuses.
  await payMadeUpOrder(app, { userId: worker.id })
  await expect(checkboxes).toHaveCount(0)
  await button(app).click()
  await expect(app.toast).toHaveText('暂不支持下单')
})

test('a failed payment can be repeated, but not while it is unknown whether an earlier one succeeded', async ({ app, page, server }) => {
  const order = (await server.records('hireOrders')).find(one => one.orderStatus === HireState.unpaid)
  // The server's price is one higher than in the record. `Number` makes sure that 1 is added and
  // not appended, should the price come as text.
  await changeHire(app, ({ totalOrderPrice }) => ({ totalOrderPrice: Number(totalOrderPrice) + 1 }))
  await openPayPage(app, 'machine', order)
  await app.tap('支付宝支付')
  await button(app).click()
  await expect(app.toast).toHaveText('金额已变化，请返回重新付款')
  await page.context().setOffline(true)
  // A failure before the payment leaves the button usable, so the same page can try again.
  await button(app).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await page.context().setOffline(false)

  await page.unroute('**/queryOrderDetail?*')
  await openPayPage(app, 'machine', order)
  await app.tap('支付宝支付')
  // The payment succeeds, but each question about its result fails, so the app can't know the
  // outcome.
  await page.route('**/appTradeQuery?*', route => route.abort())
  await app.setOutcome('alipay', 'success')
  await button(app).click()
  await expect(button(app, '正在查询付款结果...')).toBeVisible()
  await app.top.locator('.van-nav-bar__left').click()
  await expect.poll(app.address).toBe(orderCentre)

  // The app still knows the open payment after a restart
  await changeHire(app, () => ({ orderStatus: HireState.unpaid }))
  await page.reload()
  await openPayPage(app, 'machine', order)
  const sent = recordPaymentRequests(app)
  await expect(button(app, '正在查询付款结果...')).toBeVisible()
  // The questions reach the server again, and the waiting page finds out by itself, without a tap.
  await page.unroute('**/appTradeQuery?*')
  await expect(app.toast).toHaveText('订单已付款')
  await expect.poll(app.address).toBe(orderCentre)
  // Compared as sets, since the app may repeat its question. Without `appPay` among them, no
  // second payment was begun.
  expect(new Set(sent.map(one => (one as unknown[])[0]))).toEqual(new Set(['appTradeQuery', 'edit']))
})

test('when the payment service does not respond, the app asks the server whether the money has arrived, and an unpaid order can be paid again', async ({ app, page, server }) => {
  const order = async () => (await server.records('supplyOrders'))[0]
  await openPayPage(app, 'goods', await order())
  await app.tap('微信支付')
  // In the first round the money doesn't arrive, in the second it does; in both, the app sees just
  // a broken connection.
  for (const [arrives, says, state] of [[false, '还没有收到付款', SupplyOrderState.unpaid], [true, '支付成功', SupplyOrderState.paid]] as const) {
    await page.route('**/cashier/wxpay', async route => {
      // Passes the request on to the server, which records the payment, and then drops the reply.
      if (arrives) await route.fetch()
      await route.abort()
    }, { times: 1 })
    await app.setOutcome('wxpay', 'success')
    await button(app).click()
    // The first round left a try with an unclear end, so the app asks about it before the second.
    if (arrives) await denyEarlierPayment(app)
    await expect(app.toast).toHaveText(says)
    expect((await order()).agriculturalOrderStatus).toBe(state)
  }
})

test('a cancelled Alipay payment shows an error and leaves the pay button disabled', async ({ app, server }) => {
  const order = (await server.records('hireOrders')).find(one => one.orderStatus === HireState.unpaid)
  await openPayPage(app, 'machine', order)
  await app.tap('支付宝支付')
  await app.setOutcome('alipay', 'cancel')
  await button(app).click()
  await expect(app.dialog).toContainText('支付失败')
  // The back press closes the dialog and leaves the payment page open below it.
  await app.back()
  await expect(app.dialog).toBeHidden()
  await expect(button(app, '支付中...')).toBeDisabled()
  expect((await server.records('hireOrders')).find(one => one.id === order.id).orderStatus).toBe(HireState.unpaid)
})

test('a price in a link is never shown: the link leads to the orders', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/pay/pay?id=7&orderId=7&price=8888&type=machine')
  // The payment page doesn't take over what the link says about the order, so the 8888 appears
  // nowhere.
  await expect.poll(app.address).toBe(orderCentre)
})

test('if the phone closes the app while Alipay is open, the orders show what has become of the payment', async ({ app, page }) => {
  // A server that learns of the payment only from the app
  const order = {
    type: 4, createBy: farmer.id, agriculturalOrderStatus: SupplyOrderState.unpaid, createTime: chinaTime().format('YYYY-MM-DD HH:mm:ss'),
    orderId: '7', mainOrderId: '7', totalOrderPrice: 12,
  }
  let trade = 'WAIT_BUYER_PAY'
  const answers: Record<string, () => unknown> = {
    queryOrderInfoById: () => ({ queryOrderInfoAndEnterpriseInfoById: order }), appPay: () => 'signed', appTradeQuery: () => trade,
    edit: () => (order.agriculturalOrderStatus = SupplyOrderState.paid),
  }
  for (const [name, answer] of Object.entries(answers)) await page.route(new RegExp(`/${name}(\\?|$)`), route => route.fulfill({ json: { success: true, result: answer() } }))
  // Passed as a function, so the list shows the order's state at the time of each request.
  await answerOrders(app, () => order)
  await page.route('**/cashier/*', route => route.fulfill({ json: { paid: true } }))
  await app.setLogin('farmer')
  await app.start(orderCentre)
  await tapPay(app, '立即付款')
  await app.tap('支付宝支付')
  // A route added later goes first, so this one hides the answer of `appTradeQuery` set up above.
  await page.route('**/appTradeQuery?*', route => route.abort())
  trade = 'TRADE_SUCCESS'
  await app.setOutcome('alipay', 'success')
  await button(app).click()
  await expect(button(app, '正在查询付款结果...')).toBeVisible()

  // Stands for the phone closing the app: its memory is lost while the payment's result is still
  // unknown.
  await page.reload()
  await expect(button(app, '立即付款')).toBeVisible()
  // Takes away just the block. The earlier route answers again, now with `TRADE_SUCCESS`, and the
  // order centre can report the order as paid.
  await page.unroute('**/appTradeQuery?*')
  // The same words may occur earlier on the page, so the last match is taken for the order's
  // state.
  await expect(app.top.getByText('待发货', { exact: true }).last()).toBeVisible()
  await expect(button(app, '立即付款')).toHaveCount(0)
})
