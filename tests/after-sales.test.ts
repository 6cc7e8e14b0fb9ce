import { resolve } from 'node:path'
import { people } from '../server/seed/users'
import { addUp } from '../src/domain/money'
import { type App, expect, test } from './journey'

const picture = resolve('src/static/img/settings/official-account.png')

/** Opens the after-sales form for an order of the farmer, as if it had been paid in this way. */
async function openForm(app: App, order: any, payWay: string, type: string) {
  await app.page.route('**/queryOrderInfoById?*', async route => {
    const response = await route.fetch()
    const reply = await response.json()
    reply.result.queryOrderInfoAndEnterpriseInfoById.payWay = payWay
    await route.fulfill({ response, json: reply })
  })
  await app.setLogin('farmer')
  await app.start(`/pages/mine/sales/sales?orderId=${order.id}&deliveryType=${order.deliveryType}`)
  await app.tap(type)
}

async function chooseReason(app: App, reason: string) {
  await app.tap('申请原因')
  await app.tap(reason)
  await app.tap('确定')
  await expect(app.top.getByRole('button', { name: '确定' })).toBeHidden()
}

async function submit(app: App) {
  await app.tap('提交')
  await app.tap('确定')
}

test('users return goods paid with Alipay: the shop gets every detail, a retry opens no second case, and the refund leaves out the postage', async ({ app, page, server }) => {
  const order = (await server.records('supplyOrders')).find(one => one.agriculturalOrderStatus === 3 && one.deliveryType === 1)
  const cases = async () => (await server.records('afterSales')).filter(one => one.orderId === order.id)
  await page.route('**/afterSalesOrders/edit', route => route.abort(), { times: 1 })
  const applications = app.requests('/appRefund')
  await app.setOutcome('permission', 'granted')

  await openForm(app, order, '支付宝支付', '退货退款')
  const chooser = page.waitForEvent('filechooser')
  await app.top.getByLabel('添加图片').click()
  expect((await chooser).isMultiple()).toBe(false)
  await (await chooser).setFiles(picture)
  await expect(app.toast).toHaveText('上传成功')
  await app.top.getByPlaceholder('补充描述').fill('发芽率不够')
  await app.tap('提交')
  await expect(app.toast).toHaveText('请选择申请原因')
  await chooseReason(app, '商品质量问题')
  await submit(app)
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.tap('确定')
  await expect.poll(app.address).toContain('/pages/mine/sales/refundDetail')

  expect([applications.length, (await cases()).length]).toEqual([1, 1])
  const [afterSalesCase] = await cases()
  expect(afterSalesCase).toMatchObject({
    afterSalesType: 2, exchangeReasonText: '商品质量问题', exchangeInstructions: '发芽率不够', exchangePicture: expect.stringMatching(/^http.+\.png$/),
  })
  expect(afterSalesCase.refundAmount).toBe(addUp(order.totalOrderPrice, -order.freight))

  await server.command('hurry')
  await page.evaluate(id => (location.hash = `#/pages/order/detail?id=${id}`), order.id)
  await expect(app.top.getByText('待上传物流单号')).toBeVisible()
  const notices = (await server.records('notices')).filter(one => one.owner === people.farmer.id)
  expect(notices[0].content).toContain(`请把商品寄到${order.product.registeredAddress}`)

  await app.start('/pages/mine/refundList')
  await app.top.locator('article').filter({ hasText: order.agriculturalMaterialName }).getByText('物流单号', { exact: true }).click()
  await expect(app.top).toContainText('商家审核通过，等待您寄回货物')
  await app.tap('退货地址')
  await expect.poll(app.address).toContain(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${order.product.createBy}`)
  await app.back()
  await app.tap('提交')
  await expect(app.toast).toHaveText('请输入快递单号')
  await app.top.getByPlaceholder('请输入退货快递单号').fill('SF1234567890')
  await app.tap('提交')
  await expect(app.top).toContainText('您已寄回货物，等待商家处理')
  await expect(app.top.getByRole('button', { name: '提交' })).toBeHidden()

  await server.command('hurry')
  await app.start('/pages/mine/refundList')
  const card = app.top.locator('article').filter({ hasText: order.agriculturalMaterialName })
  await expect(card).toContainText('退货退款，退款成功')
  await expect(card).toContainText(`￥${afterSalesCase.refundAmount}`)
})

test('a refund request for an order paid with Alipay tells the shop that the goods have not arrived', async ({ app, server }) => {
  const order = (await server.records('supplyOrders')).find(one => one.agriculturalOrderStatus === 3 && one.deliveryType === 1)
  await openForm(app, order, '支付宝支付', '仅退款（无需退货）')
  await app.tap('货物情况')
  await app.tap('未收到货')
  await app.tap('确认')
  await chooseReason(app, '商品质量问题')
  await submit(app)
  await expect.poll(app.address).toContain('/pages/mine/sales/refundDetail')
  expect((await server.records('afterSales')).find(one => one.orderId === order.id)).toMatchObject({ cargoSituation: 2 })
})

test('on a slow network, too, a refund that the user cancels at the question is not requested', async ({ app, server }) => {
  const order = (await server.records('supplyOrders')).find(one => one.agriculturalOrderStatus === 3 && one.deliveryType === 1)
  const requests = app.requests('/addAfterSalesApp')
  await openForm(app, order, '微信支付', '退货退款')
  await chooseReason(app, '商品质量问题')
  const release = await app.holdRequests('**/queryOrderInfoById?*')
  await submit(app)
  await app.tap('取消')
  // A question that opens now would be answered by the first tap
  await expect(app.top.getByRole('button', { name: '提交' })).toBeDisabled()
  const answered = app.page.waitForResponse('**/queryOrderInfoById?*')
  release()
  await answered
  await app.top.getByPlaceholder('补充描述').fill('发芽率不够')
  await submit(app)
  await expect.poll(app.address).toContain('/pages/mine/sales/refundDetail')
  expect(requests.map(one => one.postDataJSON().exchangeInstructions)).toEqual(['发芽率不够'])
})

for (const [payWay, operation] of [['微信支付', 'AfterSalesDirectRefund'], ['支付宝支付', 'appRefund']] as const) {
  test(`an order that waits for pickup is refunded at once, and only once, through ${payWay}`, async ({ app, page, server }) => {
    const order = (await server.records('supplyOrders')).find(one => one.agriculturalOrderStatus === 3 && one.deliveryType === 2)
    await page.route(`**/${operation}`, route => route.fulfill({ json: { success: false, message: '银行系统维护中' } }), { times: 1 })
    const refunds = app.requests(`/${operation}`)

    await openForm(app, order, payWay, '仅退款（无需退货）')
    await app.tap('提交')
    await expect(app.toast).toHaveText('请选择货物情况')
    await app.tap('货物情况')
    await app.tap('未收到货')
    await app.tap('确认')
    await chooseReason(app, '不想要了')
    await submit(app)
    await expect(app.toast).toHaveText('银行系统维护中')
    await app.top.getByRole('button', { name: '确定' }).dblclick()
    await expect(app.toast).toHaveText('退款成功，钱款将原路退回')
    await expect.poll(app.address).toBe('/pages/order-details-list/order-details-list')
    expect(refunds).toHaveLength(2)
    expect(refunds[1]!.postDataJSON()).toMatchObject({
      afterSalesType: 1, cargoSituation: 2, exchangePicture: '', refundAmount: addUp(order.totalOrderPrice, -order.freight), cancelAfterOrderStatus: 3,
    })
    expect((await server.records('afterSales')).find(one => one.orderId === order.id)).toMatchObject({ afterSalesStatus: 5, refundStatus: 2 })
  })
}

for (const [payWay, operation, deliveryType, says, leadsTo] of [
  ['微信支付', 'AfterSalesDirectRefund', 2, '订单已退款', '/pages/order-details-list/order-details-list'],
  ['微信支付', 'addAfterSalesApp', 1, '已提交过申请', '/pages/mine/sales/refundDetail'],
  ['支付宝支付', 'appRefund', 1, '已提交过申请', '/pages/mine/sales/refundDetail'],
] as const) {
  test(`the money is requested only once through ${operation}, although the answer is lost and the server refuses further details`, async ({ app, page, server }) => {
    const order = (await server.records('supplyOrders')).find(one => one.agriculturalOrderStatus === 3 && one.deliveryType === deliveryType)
    const applications = app.requests(`/${operation}`)
    await app.loseResponse(operation)
    await page.route('**/afterSalesOrders/edit', route => route.fulfill({ json: { success: false, message: '参数错误' } }))
    await openForm(app, order, payWay, '仅退款（无需退货）')
    await app.tap('货物情况')
    await app.tap('未收到货')
    await app.tap('确认')
    await chooseReason(app, '不想要了')
    await submit(app)
    await expect(app.toast).toHaveText('暂无网络连接')
    await app.tap('确定')
    await expect(app.toast).toHaveText(says)
    await expect.poll(app.address).toContain(leadsTo)
    expect(applications).toHaveLength(1)
  })
}

test('a buyer who withdraws a case puts the order back into the state that the server names', async ({ app, page, server }) => {
  const order = (await server.records('supplyOrders')).find(one => one.agriculturalOrderStatus === 3 && one.deliveryType === 1)
  const afterId = await server.requestAs('farmer', 'aftersalesorder/afterSalesOrders/addAfterSalesApp',
    { agriculturalMaterialOrder: order.id, afterSalesType: 1, exchangeReason: '2' })
  await app.setLogin('farmer')
  await app.start(`/pages/mine/sales/refundDetail?ind=0&afterId=${afterId}&orderType=1`)
  await app.tap('取消售后')
  const [request] = await Promise.all([page.waitForRequest('**/agriculturalMaterialOrder/edit'), app.tap('确认')])
  expect(request.postDataJSON()).toEqual({ id: order.id, agriculturalOrderStatus: 3 })
  await expect(app.toast).toHaveText('取消成功')
  await expect.poll(app.address).toBe('/pages/order-details-list/order-details-list')
})

test('a case on farm work may have any other kind of order, and only the fields of its page', async ({ app, page, server }) => {
  const { id, orderId } = (await server.records('afterSales')).find(one => one.createBy === people.worker.id && one.orderType === 3)
  await page.route('**/queryServiceOrderInfo?*', route => route.fulfill({ json: { success: true, result: {
    afterSalesStatus: '1', afterSalesType: '1', refundStatus: '1', refundAmount: 120, totalOrderPrice: 120, orderId, applyTime: '2026-03-05 08:00:00',
    exchangeReasonText: '地块比说好的大', specificationImage: '', agriculturalMaterialName: '撒有机肥',
  } } }))
  await app.setLogin('worker')
  await app.start(`/pages/mine/sales/refundDetail?ind=0&afterId=${id}&orderType=7`)
  await expect(app.top).toContainText('服务单已申请成功，待审核')
  await expect(app.top).toContainText('撒有机肥订单金额￥120申请金额￥120')
  await app.tap('取消售后')
  await app.tap('确认')
  await expect(app.toast).toHaveText('取消售后成功')
  expect((await server.records('afterSales')).find(one => one.id === id).afterSalesStatus).toBe(12)
})

test('users ask the platform for help when the shop rejects their case, and delete the closed case from the list', async ({ app, server }) => {
  const order = (await server.records('supplyOrders')).find(one => one.createBy === people.farmer.id && one.agriculturalOrderStatus === 4)
  await openForm(app, order, '微信支付', '退货退款')
  await chooseReason(app, '七天无理由退货')
  await submit(app)
  await expect.poll(app.address).toContain('/pages/mine/sales/refundDetail')
  await server.command('hurry')

  await app.start('/pages/mine/refundList')
  const card = app.top.locator('article').filter({ hasText: order.agriculturalMaterialName }).first()
  await expect(card).toContainText('商家已驳回')
  await card.getByText('申请平台介入').click()
  await expect(card).toContainText('平台处理中')
  await server.command('hurry')
  await app.tap('全部')
  await expect(card).toContainText('已完结，平台已驳回')

  const count = await app.top.locator('article').count()
  await card.getByText('删除').click()
  await app.dialog.getByText('删除', { exact: true }).click()
  await expect(app.top.locator('article')).toHaveCount(count - 1)
  await app.tap('待处理')
  await expect(app.top).toContainText('空空如也')
  await app.back()
  await expect.poll(app.address).toBe('/pages/mine/mine')
})
