import { unrefundableOrder } from '../server/seed/hireOrders'
import { people } from '../server/seed/users'
import { bankIsSettling, EnrolmentState } from '../src/domain/enrolment'
import { HireState } from '../src/domain/hireOrder'
import { type App, expect, test } from './journey'

const { farmer, shopkeeper, driver, neighbour } = people
const orderCentre = '/pages/order-details-list/order-details-list'
const tab = (app: App, name: string) => app.top.getByRole('navigation').getByRole('button', { name })
const card = (app: App, ...texts: string[]) => texts.reduce((found, hasText) => found.filter({ hasText }), app.top.locator('.record-card'))
const tapButton = (app: App, name: string, ...texts: string[]) => card(app, ...texts).getByRole('button', { name, exact: true }).click()

/** Opens the order centre on the tab that the storage key `orderActive` names, as other pages do. */
async function open(app: App, who: keyof typeof people, orderActive = 0) {
  await app.setLogin(who)
  await app.store({ orderActive })
  await app.start(orderCentre)
}

test('the order centre opens on the stored tab; a newly tapped tab starts at the top, and is still selected on return from an order', async ({ app }) => {
  await open(app, 'farmer', 3)
  await expect(tab(app, '待收货/使用')).toHaveAttribute('aria-pressed', 'true')
  await expect(tab(app, '待付款')).toHaveText(/待付款[1-9]/)

  await tab(app, '全部').click()
  for (const count of [5, 10, 15]) {
    await expect(card(app).nth(count - 1)).toBeAttached()
    await card(app).last().evaluate(element => element.scrollIntoView())
  }
  const requests = app.requests('/getOrderForGoods')
  await tab(app, '待付款').click()
  await expect(card(app, '尿素')).toBeInViewport()
  await card(app, '尿素').getByText('尿素').click()
  await expect.poll(app.address).toContain('/pages/order/detail?id=')
  await app.back()
  await expect(tab(app, '待付款')).toHaveAttribute('aria-pressed', 'true')
  await expect(card(app)).toHaveCount(5)
  expect(requests.map(one => one.url()).filter(url => url.includes('state=1') && !url.includes('pageNo=1'))).toEqual([])
})

test('who looks at another app finds the order centre on the same tab and at the same place', async ({ app }) => {
  await open(app, 'farmer', 3)
  await card(app).nth(4).evaluate(element => element.scrollIntoView())
  await card(app).nth(6).evaluate(element => element.scrollIntoView())
  const reloaded = app.page.waitForResponse('**/getOrderForGoods?*')
  await app.pauseAndResume()
  await reloaded
  await app.page.evaluate(() => new Promise(requestAnimationFrame))
  await expect(tab(app, '待收货/使用')).toHaveAttribute('aria-pressed', 'true')
  await expect(card(app).nth(6)).toBeInViewport()
})

test('a publisher declines a worker, confirms finished work and pays in the order centre; if the bank is not ready, confirming can be repeated', async ({ app, server }) => {
  await open(app, 'farmer', 1)
  await expect(card(app, '对方已报名，待同意')).toHaveCount(2)
  await tapButton(app, '拒绝', '王有田', '对方已报名，待同意')
  await expect(app.toast).toHaveText('已拒绝')
  await expect(card(app, '对方已报名，待同意')).toHaveCount(1)

  await tab(app, '待收货/使用').click()
  for (const words of [bankIsSettling, '已确认完成']) {
    await tapButton(app, '确认完成', '王有田')
    await expect(app.top.locator('dl')).toContainText('工作者姓名：王有田')
    await app.top.getByRole('dialog').getByRole('button', { name: '确认完成' }).click()
    await expect(app.toast).toHaveText(words)
  }
  await expect(card(app, '王有田')).toHaveCount(0)
  const done = (await server.records('enrolments')).filter(one => one.workerNumber === neighbour.id && one.workingCondition === EnrolmentState.confirmed)
  expect(done).toHaveLength(1)

  await tab(app, '待付款').click()
  await tapButton(app, '去付款', '钱秀兰')
  await expect.poll(app.address).toMatch(/^\/pages\/pay\/pay\?flag=1&id=\d+&farmWorkNumber=1600000000000000002&orderId=\d+&price=\d+&type=work&title=.+$/)
})

test('a worker reports arrival and finished work in the order centre; the order opens a moment later, unless another page was opened', async ({ app, page }) => {
  await page.clock.install()
  await open(app, 'worker', 2)
  await tapButton(app, '我已到达', '玉米地小')
  await expect(app.toast).toHaveText('确认成功')
  await page.clock.fastForward(2000)
  await expect.poll(app.address).toMatch(/^\/pages\/findWprk\/findWprk\?id=\d+$/)
  await app.back()

  await tab(app, '待收货/使用').click()
  await tapButton(app, '完成工作', '玉米地小')
  await expect(card(app, '玉米地小')).toContainText('等待对方确认')
  await card(app, '撒有机肥').click()
  await expect.poll(app.address).toContain('&raisetype=raise')
  await page.clock.fastForward(2000)
  await expect.poll(app.address).toContain('&raisetype=raise')
})

test('in the order centre a renter cancels a hire order, a paid one only after its refund, calls the owner and confirms finished work', async ({ app, server }) => {
  const refunds = app.requests('/merchantRefundAmount')
  const cancel = async (text: string, answer: string | RegExp) => {
    await tapButton(app, '取消', text)
    await app.tap('确认')
    await expect(app.toast).toHaveText(answer)
  }
  await open(app, 'farmer', 1)
  await cancel('打捆机', '取消成功')
  await expect(card(app, '打捆机')).toHaveCount(0)
  expect(refunds).toEqual([])

  await tab(app, '待发货').click()
  await cancel('拖车', /余额不足/)
  await cancel('4LZ-8', '取消成功')
  await expect(card(app, '4LZ-8')).toHaveCount(0)
  expect(refunds.map(one => one.postDataJSON())).toMatchObject([{ orderNo: unrefundableOrder, userId: farmer.id }, { refundType: 'AgrMachine', createBy: farmer.id }])
  expect((await server.records('hireOrders')).find(one => one.id === unrefundableOrder).orderStatus).toBe(HireState.paid)

  await tapButton(app, '打电话', '拖车')
  await expect(app.top.getByRole('dialog')).toContainText(driver.phone)
  await app.back()
  await tab(app, '待收货/使用').click()
  await card(app).nth(4).evaluate(element => element.scrollIntoView())
  await tapButton(app, '确认完成', '玉米籽粒')
  await app.tap('确定')
  await expect(app.toast).toHaveText('订单已完成')
  await expect(card(app, '玉米籽粒')).toHaveCount(0)
  expect(await app.phoneCalls('notify')).toMatchObject([[{ notificationId: '8', title: '已完成' }]])
})

test('on a slow line, the order centre asks about the finished hire that was tapped last', async ({ app, page }) => {
  await page.route('**/getOrderForGoods?*', async route => {
    const response = await route.fetch()
    await route.fulfill({ response, body: (await response.text()).replaceAll(`"orderStatus":${HireState.paid}`, `"orderStatus":${HireState.done}`) })
  })
  await open(app, 'farmer', 2)
  const release = await app.holdRequests('**/queryOrderDetail?*')
  await tapButton(app, '确认完成', '4LZ-8')
  await tapButton(app, '确认完成', '拖车')
  release()
  await expect(app.top.getByRole('dialog')).toContainText(`订单号${unrefundableOrder}`)
})

test('the order centre opens the payment, the cancellation and the shop chat of a supply order, and confirms its receipt', async ({ app, server }) => {
  const [{ id, mainOrderId }] = await server.records('supplyOrders')
  await open(app, 'farmer')
  for (const [button, address] of [
    ['立即付款', `/pages/pay/pay?flag=4&id=${mainOrderId}&orderId=${id}&price=768.00&type=goods&userId=${shopkeeper.id}&shopUserId=${shopkeeper.id}&title=`],
    ['取消订单', `/pages/order/cancleOrder?id=${id}`],
    ['联系商家', `/pages/chatPages/chatPersonal/chatPersonal?toUser=${shopkeeper.id}`],
  ] as const) {
    await tapButton(app, button, '尿素')
    await expect.poll(app.address).toContain(address)
    await app.back()
  }
  await tab(app, '待收货/使用').click()
  await tapButton(app, '确认收货', '济麦22')
  await expect(app.toast).toHaveText('确认成功')
  await expect(card(app, '济麦22')).toHaveCount(0)
  await tab(app, '待评价').click()
  await expect(card(app, '济麦22')).toContainText('待评价')
})

test('a finished order can be deleted from the order centre', async ({ app }) => {
  await open(app, 'shopkeeper')
  await tapButton(app, '删除', '4LZ-8')
  await expect(app.top.getByText('删除之后订单无法恢复，无法处理您的售后问题，请慎重考虑')).toBeVisible()
  await app.tap('确认')
  await expect(app.toast).toHaveText('删除成功')
  await expect(card(app, '4LZ-8')).toHaveCount(0)
  await expect(card(app).first()).toBeVisible()
})

test('the order centre sends logged-out users to the login page, which still shows their phone number', async ({ app }) => {
  await app.store({ phone: farmer.phone })
  await app.start(orderCentre)
  await expect.poll(app.address).toBe('/pages/login/login')
  await expect(app.top.getByText('138****0001')).toBeVisible()
  await app.back()
  await expect.poll(app.address).toBe('/pages/index/index')
})
