/*
 * Takes supply orders through shipping, receipt, cancellation and deletion, with buyer and shop on
 * separate phones that share one local server. Each test finds an order in the state it needs,
 * opens its page, and compares the heading on the screen and, where something is saved, the stored
 * record. Records are fetched anew after an action, so the check sees what the server holds and
 * not what the test found at the start. Where minutes have to pass, the browser's clock is
 * replaced before the page opens.
 */
import type { Page } from '@playwright/test'
import { people } from '../server/seed/users'
import { multiply } from '../src/domain/money'
import { SupplyOrderState } from '../src/domain/supplyOrder'
import { type App, expect, test, type LocalServer } from './journey'

const { unpaid, paid, shipped, received, cancelled, closed } = SupplyOrderState

/**
 * Gives the first order of the farmer that matches, or undefined if there is none; the test then
 * fails as soon as it reads the id.
 */
const findOrder = async (server: LocalServer, state: SupplyOrderState, deliveryType = 1) =>
  (await server.records('supplyOrders')).find(one => one.createBy === people.farmer.id && one.agriculturalOrderStatus === state && one.deliveryType === deliveryType)
const currentOrder = async (server: LocalServer, id: string) => (await server.records('supplyOrders')).find(one => one.id === id)

const open = (app: App, { id, mainOrderId }: { id: string; mainOrderId: string }) => app.start(`/pages/order/detail?id=${id}&mainOrderId=${mainOrderId}`)
/**
 * For an unpaid order this heading also holds the countdown, so a test compares only a part of it
 * then.
 */
const state = (app: App) => app.top.getByRole('heading', { level: 2 })
/**
 * Without the exact match, 发货 would also find 确认发货.
 */
const button = (app: App, name: string) => app.top.getByRole('button', { name, exact: true })

test('a shop ships an order and can edit the parcel; a confirmed receipt is saved even if the buyer leaves the page at once', async ({ app, openPhone, server }) => {
  const order = await findOrder(server, paid)
  await app.setLogin('farmer')
  await open(app, order)
  await expect(state(app)).toHaveText('待发货')
  await expect(app.top.getByText('已通知商家配货')).toBeVisible()

  const shop = await openPhone('shopkeeper')
  await open(shop, order)
  await button(shop, '发货').click()
  const sheet = shop.top.locator('.van-popup--bottom').first()
  await sheet.getByPlaceholder('请输入快递单号').fill('SF1234567890')
  await sheet.getByPlaceholder('请选择快递公司').click()
  // The wheel is confirmed without being turned, so the company is the one it stands on, which the
  // stored order later shows as 顺丰速运.
  await shop.top.getByRole('button', { name: '确认', exact: true }).click()
  // Only the shop's phone loses its connection, as each phone has its own browser context.
  await shop.page.context().setOffline(true)
  await button(shop, '确认发货').click()
  await expect(shop.toast).toHaveText('暂无网络连接')
  await shop.page.context().setOffline(false)
  // The form still has the typed tracking number, and nobody can change it while it is sent
  await button(shop, '发货').click()
  // Has to be in place before the click. It keeps the sending half finished until release is
  // called, which gives the test time to press the button again.
  const release = await shop.holdRequests('**/queryOrderInfoById?*')
  await button(shop, '确认发货').click()
  await expect(sheet).toBeHidden()
  // This press comes while the parcel is being sent and must not open the form again, which the
  // second check for a hidden sheet proves.
  await shop.top.locator('.fix-button button').click()
  release()
  await expect(shop.toast).toHaveText('发货成功')
  await expect(sheet).toBeHidden()
  await button(shop, '修改包裹').click()
  await expect(sheet.getByPlaceholder('请输入快递单号')).toHaveValue('SF1234567890')
  expect(await currentOrder(server, order.id)).toMatchObject({ agriculturalOrderStatus: shipped, trackingNumber: 'SF1234567890', logisticsCompany: '顺丰速运' })

  // The buyer opened the page before the shipping, so it needs a reload to show the new state.
  await app.page.reload()
  await expect(state(app)).toHaveText('待收货')
  await button(app, '确认收货').click()
  // Leaves without waiting for any message. The stored state is polled afterwards, because the
  // request may still be on its way.
  await app.back()
  await expect.poll(app.address).not.toContain('/pages/order/detail')
  await expect.poll(async () => (await currentOrder(server, order.id)).agriculturalOrderStatus).toBe(received)
})

test('a second parcel of the same shop never replaces the first without a word', async ({ server, openPhone }) => {
  const order = await findOrder(server, paid)
  const phones = [await openPhone('shopkeeper'), await openPhone('shopkeeper')]
  const fill = async (shop: App, action: string, number: string) => {
    await button(shop, action).click()
    const sheet = shop.top.locator('.van-popup--bottom').first()
    await sheet.getByPlaceholder('请输入快递单号').fill(number)
    // A correction opens with the company of the first shipping already filled in, so only a new
    // parcel needs the picker.
    if (await sheet.getByPlaceholder('请选择快递公司').inputValue()) return
    await sheet.getByPlaceholder('请选择快递公司').click()
    await shop.top.locator('.van-picker__confirm').click()
  }
  const [first, second] = phones as [App, App]
  for (const shop of phones) {
    await open(shop, order)
    await fill(shop, '发货', shop === first ? 'SF1' : 'SF2')
  }
  // The answer gets lost, so the shop sends the same again
  await first.loseResponse('agriculturalMaterialOrder/edit')
  await button(first, '确认发货').click()
  await expect(first.toast).toHaveText('暂无网络连接')
  await button(first, '发货').click()
  await button(first, '确认发货').click()
  await expect(first.toast).toHaveText('发货成功')

  // The open form belongs to the first shipping, although the order loads again when the app returns to the front
  await second.pauseAndResume()
  await expect(state(second)).toHaveText('待收货')
  // The pattern accepts both 确认发货 and 确认, whichever the button says after the reload.
  await second.top.getByRole('button', { name: /^确认/ }).click()
  await expect(second.toast).toHaveText('订单已发货，单号：SF1')

  // Two corrections
  await fill(first, '修改包裹', 'SF3')
  await fill(second, '修改包裹', 'SF4')
  for (const [shop, says] of [[first, '发货成功'], [second, '订单已发货，单号：SF3']] as const) {
    // Searched inside the form because the company picker has a button of the same name.
    await shop.top.locator('form').getByRole('button', { name: '确认', exact: true }).click()
    await expect(shop.toast).toHaveText(says)
  }
  expect((await currentOrder(server, order.id)).trackingNumber).toBe('SF3')
})

test('an unpaid order shows a countdown, reloads at its deadline and then only at long intervals', async ({ app, page, server }) => {
  const order = await findOrder(server, unpaid)
  // Starts collecting before the page opens, so that the first load is counted too. The list grows
  // while the test runs.
  const requests = app.requests('/queryOrderInfoById')
  await page.clock.install()
  await app.setLogin('farmer')
  await open(app, order)
  // With 23 or 24 minutes left, the jump of 25 minutes below surely passes the deadline.
  await expect(state(app)).toContainText(/待付款\s*剩余 2[34] 分/)
  expect(requests).toHaveLength(1)
  // Fires each timer that is due at most once, so the countdown doesn't run through all its
  // seconds.
  await page.clock.fastForward('25:00')
  await expect.poll(() => requests.length).toBe(2)
  await expect(state(app)).toContainText('剩余 00 分 00 秒')
  await page.clock.runFor(9000)
  expect(requests).toHaveLength(2)
  // Each try moves the clock on by one second until the third request appears. The nine seconds
  // before must bring none.
  await expect.poll(async () => {
    await page.clock.runFor(1000)
    return requests.length
  }).toBe(3)

  await button(app, '去付款').click()
  await expect.poll(app.address).toBe(`/pages/pay/pay?flag=4&id=${order.mainOrderId}&orderId=${order.id}&price=${order.totalOrderPrice.toFixed(2)}&type=goods&shopUserId=${people.shopkeeper.id}&title=${order.agriculturalMaterialName}`)
})

test('a refused cancellation can be sent again, and a notification follows after a moment', async ({ app, page, server }) => {
  const order = await findOrder(server, unpaid)
  await page.clock.install()
  await app.setLogin('farmer')
  await open(app, order)
  await app.tap('总计')
  // Unit price times quantity, shown with two decimals, so 9 times 3 would have to read ￥27.00.
  await expect(app.top.locator('.van-cell', { hasText: '商品金额' })).toContainText(`￥${multiply(order.specificationUnitPrice, order.orderQuantity).toFixed(2)}`)
  await button(app, '取消订单').click()
  await app.tap('商品降价')
  // The refusal comes from the test, so the order on the server stays unpaid and can still be
  // cancelled.
  await page.route('**/agriculturalMaterialOrder/edit', route => route.fulfill({ json: { success: false, message: '服务器正忙' } }))
  await app.tap('确定')
  await expect(app.toast).toHaveText('服务器正忙')
  await page.unroute('**/agriculturalMaterialOrder/edit')
  // The reason isn't chosen again: the question must still be open with the first choice, which is
  // stored as 6.
  await app.tap('确定')
  await expect(app.toast).toHaveText('已取消')
  await expect(state(app)).toHaveText('已取消')
  // The price details that the user had opened are still open
  await expect(app.top.getByText('商品金额')).toBeVisible()
  expect(await currentOrder(server, order.id)).toMatchObject({ agriculturalOrderStatus: cancelled, reasonRefund: '6' })
  expect(await app.phoneCalls('notify')).toEqual([])
  await page.clock.runFor(2000)
  expect(await app.phoneCalls('notify')).toEqual([[expect.objectContaining({ messageID: '6', content: '您的订单已取消！' })]])
})

test('only the buyer sees the pickup code, and users who are not part of the order cannot open it', async ({ app, openPhone, server }) => {
  const order = await findOrder(server, shipped, 2)
  await app.setLogin('farmer')
  await open(app, order)
  await expect(state(app)).toHaveText('待到店使用')
  const picture = (one: Page) => one.locator('.on-top .code img')
  // The natural width is 0 until a picture has loaded, so this proves more than that the element
  // exists.
  await expect.poll(() => picture(app.page).evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
  await app.tap('复制')
  expect(await app.phoneCalls('copy')).toEqual([[order.id]])

  const seller = await openPhone('operator')
  await open(seller, order)
  await expect(state(seller)).toHaveText('待到店使用')
  await expect(seller.top.getByText('券码', { exact: true })).toBeHidden()

  const stranger = await openPhone('driver')
  await open(stranger, order)
  await expect(stranger.toast).toHaveText('没有找到这个订单')
  await expect(button(stranger, '重新加载')).toBeVisible()
  // Comes after the toast, because the heading would be missing while the order is still loading
  // as well.
  await expect(state(stranger)).toBeHidden()
})

test('deleting a finished order opens the order centre', async ({ app, page, server }) => {
  const order = await findOrder(server, closed, 2)
  await app.setLogin('farmer')
  await open(app, order)
  await button(app, '删除').click()
  // The wait has to begin before the click, or a quick request could be missed.
  const [request] = await Promise.all([page.waitForRequest('**/orderForGoods/remover'), button(app, '确认').click()])
  expect(request.postData()).toBe(`id=${order.id}&type=3`)
  await expect(app.toast).toHaveText('删除成功')
  await expect.poll(app.address).toBe('/pages/order-details-list/order-details-list')
})
