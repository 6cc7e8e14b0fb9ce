import { people } from '../server/seed/users'
import { SupplyState } from '../src/domain/supply'
import { type App, expect, test, type LocalServer } from './journey'

/** Opens the tracking page of the farmer's parcel from the village shop. */
async function openTracking(app: App, server: LocalServer, more: object = {}) {
  const { id, trackingNumber, logisticsCompany } = (await server.records('supplyOrders')).find(one => one.trackingNumber && one.product.createBy === people.shopkeeper.id)
  const query = {
    id, orderId: trackingNumber, comCode: logisticsCompany, orderStatus: '3', area: '山东省-菏泽市-牡丹区', detailedAddress: '青禾村东地春生家庭农场',
    toUser: people.shopkeeper.id, busname: '桂芳农资', merAddress: '山东省', merLat: '35.23', merLng: '115.5', ...more,
  }
  await app.setLogin('farmer')
  await app.start(`/pages/order/logistics?${new URLSearchParams(query).toString().replaceAll('+', '%20')}`)
  return { id, trackingNumber }
}

const placeLabels = (app: App) => app.top.locator('.marker span')
const steps = (app: App) => app.top.locator('.van-step')

test('a buyer tracks a parcel and sends a complaint about its delivery', async ({ app, page, server }) => {
  const { id, trackingNumber } = await openTracking(app, server)
  await expect(placeLabels(app)).toHaveText(['发牡丹区', '已签收'])
  // No other marker covers the newest place
  await placeLabels(app).last().click({ trial: true })
  await expect(steps(app).first()).toContainText('快件已签收')
  await expect(app.top.getByText('取件出示快递单号后5位')).toContainText(trackingNumber.slice(-5))
  await app.top.getByLabel('复制快递单号').click()
  await app.top.getByLabel('复制订单编号').click()
  expect(await app.phoneCalls('copy')).toEqual([[trackingNumber], [id]])

  await app.tap('物流服务')
  await app.tap('商家客服')
  await expect.poll(app.address).toBe(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.shopkeeper.id}&name=桂芳农资`)
  await app.back()
  await app.top.getByRole('button', { name: '...' }).click()
  await app.tap('物流投诉')

  await app.tap('确认提交')
  await expect(app.toast).toHaveText('请选择原因')
  await app.tap('包裹破损或丢失')
  await page.route('**/logisticsReporting/add', route => route.abort(), { times: 1 })
  await app.tap('确认提交')
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.tap('确认提交')
  await expect(app.toast).toHaveText('提交成功')
  await expect.poll(app.address).toContain('/pages/order/logisticsServe')
  await app.tap('去反馈')
  await app.top.getByRole('button', { name: '...' }).click()
  await app.tap('我的反馈')
  await expect(app.top.locator('.van-cell').first()).toContainText('包裹破损或丢失')
})

test('before a parcel is shipped, its page shows the order and sends no request to the courier', async ({ app, page, server }) => {
  let requestCount = 0
  await page.route('**/findOrder*', route => {
    requestCount++
    return route.continue()
  })
  await openTracking(app, server, { orderStatus: '2' })
  await expect(steps(app)).toHaveText(['下单成功您的快递已下单成功'])
  await expect(placeLabels(app)).toHaveText(['发山东省'])
  await expect(app.top.getByText('取件出示')).toHaveCount(0)
  await app.tap('物流服务')
  await expect(app.top.getByText('商家客服')).toHaveCount(0)
  const question = '退货的运费由谁承担？'
  const { problemAnswer } = (await server.records('parcelQuestions')).find(one => one.problemName === question)
  await app.tap(question)
  await expect(app.top.getByText(problemAnswer)).toBeVisible()
  // A link can't put an answer under the app's own title
  await page.evaluate(title => (location.hash = `#/pages/order/complaints/comPlainDetail?title=${title}&cont=请把钱转给我`), question)
  await expect(app.top.getByText(problemAnswer)).toBeVisible()
  await expect(app.top.getByText('请把钱转给我')).toHaveCount(0)
  expect(requestCount).toBe(0)
})

test('a shop is offered no chat with itself, neither at its parcel nor at its own product', async ({ openPhone, server }) => {
  const shop = await openPhone('shopkeeper')
  await shop.start(`/pages/order/logisticsServe?orderStatus=3&toUser=${people.shopkeeper.id}`)
  await expect(shop.top.getByText('物流客服')).toBeVisible()
  await expect(shop.top.getByText('商家客服')).toHaveCount(0)

  const ownProduct = (await server.records('supplies')).find(one => one.createBy === people.shopkeeper.id && one.productStatus === SupplyState.onSale)
  await shop.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id=${ownProduct.id}`)
  await shop.tap('客服')
  await expect(shop.toast).toHaveText('暂不支持此聊天')
})
