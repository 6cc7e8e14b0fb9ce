/*
 * Follows a parcel from the page of its order to the tracking page, and from there to the help,
 * chat and complaint pages. The orders come from the server's own records, so expected numbers and
 * names are compared with what the server holds. `openTracking` is the common way in; the link
 * test goes straight to the addresses instead, to see what made-up parameters do.
 */
import { people } from '../server/seed/users'
import { SupplyState } from '../src/domain/supply'
import { DeliveryType, SupplyOrderState } from '../src/domain/supplyOrder'
import { type App, expect, test, type LocalServer } from './journey'

/** Opens the tracking page of a parcel from the village shop to the farmer, from the page of its order. */
async function openTracking(app: App, server: LocalServer, isSent = true) {
  // Takes the first order between the two people that fits: one with a tracking number, or, for a
  // parcel not yet sent, one that is paid and goes by express.
  const { id, trackingNumber } = (await server.records('supplyOrders')).find(one => one.createBy === people.farmer.id && one.product.createBy === people.shopkeeper.id
    && (isSent ? one.trackingNumber : one.agriculturalOrderStatus === SupplyOrderState.paid && one.deliveryType === DeliveryType.express))
  await app.start(`/pages/order/detail?id=${id}`)
  await app.top.locator('.van-icon-logistics').click()
  await expect.poll(app.address).toContain('/pages/order/logistics')
  return { id, trackingNumber }
}

const placeLabels = (app: App) => app.top.locator('.marker span')
const steps = (app: App) => app.top.locator('.van-step')

test('a buyer tracks a parcel and sends a complaint about its delivery', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  const { id, trackingNumber } = await openTracking(app, server)
  await expect(placeLabels(app)).toHaveText(['发牡丹区', '已签收'])
  // No other marker covers the newest place
  await placeLabels(app).last().click({ trial: true })
  await expect(steps(app).first()).toContainText('快件已签收')
  await expect(app.top.getByText('取件出示快递单号后5位')).toContainText(trackingNumber.slice(-5))
  await app.top.getByLabel('复制快递单号').click()
  await app.top.getByLabel('复制订单编号').click()
  // Each call is a list of its arguments, in the order of the taps: first the tracking number,
  // then the order's id.
  expect(await app.phoneCalls('copy')).toEqual([[trackingNumber], [id]])

  await app.tap('物流服务')
  await app.tap('商家客服')
  await expect.poll(app.address).toContain(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.shopkeeper.id}`)
  await app.back()
  await app.top.getByRole('button', { name: '...' }).click()
  await app.tap('物流投诉')

  await app.tap('确认提交')
  // Without a reason the form stays open, so the next steps can go on in it.
  await expect(app.toast).toHaveText('请选择原因')
  await app.tap('包裹破损或丢失')
  // Fails just once. The same tap afterwards reaches the server, which shows that a lost
  // connection neither closes the form nor clears the chosen reason.
  await page.route('**/logisticsReporting/add', route => route.abort(), { times: 1 })
  await app.tap('确认提交')
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.tap('确认提交')
  await expect(app.toast).toHaveText('提交成功')
  await expect.poll(app.address).toContain('/pages/order/logisticsServe')
  await app.tap('去反馈')
  await app.top.getByRole('button', { name: '...' }).click()
  await app.tap('我的反馈')
  // The new complaint is expected at the top of the list.
  await expect(app.top.locator('.van-cell').first()).toContainText('包裹破损或丢失')
})

test('before a parcel is shipped, its page shows the order and sends no request to the courier', async ({ app, page, server }) => {
  let requestCount = 0
  // Counts before the page opens, and lets the requests through, so the count alone decides at the
  // end.
  await page.route('**/findOrder*', route => {
    requestCount++
    return route.continue()
  })
  await app.setLogin('farmer')
  await openTracking(app, server, false)
  await expect(steps(app)).toHaveText(['下单成功您的快递已下单成功'])
  await expect(placeLabels(app)).toHaveText(['发山东省'])
  await expect(app.top.getByText('取件出示')).toHaveCount(0)
  await app.tap('物流服务')
  await expect(app.top.getByText('商家客服')).toHaveCount(0)
  const question = '退货的运费由谁承担？'
  // The expected answer is read from the server, not written here, so it may be reworded there.
  const { problemAnswer } = (await server.records('parcelQuestions')).find(one => one.problemName === question)
  await app.tap(question)
  await expect(app.top.getByText(problemAnswer)).toBeVisible()
  // A link can't put an answer under the app's own title
  await page.evaluate(title => (location.hash = `#/pages/order/complaints/comPlainDetail?title=${title}&cont=请把钱转给我`), question)
  await expect(app.top.getByText(problemAnswer)).toBeVisible()
  await expect(app.top.getByText('请把钱转给我')).toHaveCount(0)
  // Comes last, so that the tracking page, the help page and the answer have all had the chance to
  // ask the courier.
  expect(requestCount).toBe(0)
})

test('a shop is offered no chat with itself, neither at its parcel nor at its own product', async ({ openPhone, server }) => {
  const shop = await openPhone('shopkeeper')
  await openTracking(shop, server)
  await shop.tap('物流服务')
  // Wait for another entry of the help page first: on a page still empty, the missing shop chat
  // would prove nothing.
  await expect(shop.top.getByText('物流客服')).toBeVisible()
  await expect(shop.top.getByText('商家客服')).toHaveCount(0)

  const ownProduct = (await server.records('supplies')).find(one => one.createBy === people.shopkeeper.id && one.productStatus === SupplyState.onSale)
  await shop.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id=${ownProduct.id}`)
  await shop.tap('客服')
  await expect(shop.toast).toHaveText('暂不支持此聊天')
})

test('a link to a parcel can\'t name a stranger as its shop: it leads to the order, and the help page shows no parcel', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/order/logistics?id=7&orderId=7355&detailedAddress=别处&toUser=1&busname=桂芳农资&orderStatus=3')
  // Of all the parameters, just `id` survives; the order's page gets the rest from the server.
  await expect.poll(app.address).toBe('/pages/order/detail?id=7')
  await app.start('/pages/order/logisticsServe?id=7355&toUser=1&busname=桂芳农资&orderStatus=3')
  await expect(app.top.getByText('退货的运费由谁承担？')).toBeVisible()
  // The link gives a shop and its name, yet no chat with it is offered.
  await expect(app.top.getByText('商家客服')).toHaveCount(0)
})
