import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

const openChat = (app: App, toUser: string) => app.start(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${toUser}&name=聊天`)
const openTools = (app: App) => app.top.getByLabel('更多').click()

test('pictures and videos are sent in a chat, and text can be sent while a video uploads', async ({ app, page, openPhone }) => {
  const shop = await openPhone('shopkeeper')
  await openChat(shop, people.farmer.id)
  await app.setLogin('farmer')
  await openChat(app, people.shopkeeper.id)
  await expect(app.top.getByText('这款今天有货')).toBeVisible()

  const fromAlbum = (...files: string[]) => app.pickFiles(app.top.getByText('相册', { exact: true }), files, '从相册选择')
  const pictures = (phone: App) => phone.top.getByAltText('图片')
  const videos = (phone: App) => phone.top.getByLabel('播放视频')

  await openTools(app)
  const refusal = { success: false, code: 500, message: '图片太大，请重新选择' }
  await page.route('**/sys/common/upload', route => route.fulfill({ json: refusal }), { times: 1 })
  await fromAlbum('machines/baler.svg')
  await expect(app.toast).toHaveText(refusal.message)
  await page.route('**/sys/common/upload', route => route.abort(), { times: 1 })
  await fromAlbum('machines/baler.svg')
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.tap('未发送，点击重试')
  await expect(pictures(shop)).toHaveCount(1)
  await expect(pictures(app)).toHaveCount(1)

  await openTools(app)
  await fromAlbum('works/pick-apples.svg', 'films/drone.mp4_picture.jpg')
  // Only the first file is sent
  await expect(pictures(shop)).toHaveCount(2)
  await expect(pictures(shop).last()).toHaveAttribute('src', /\.svg$/)
  await expect(pictures(app)).toHaveCount(2)

  const releaseUpload = await app.holdRequests('**/sys/common/upload')
  await openTools(app)
  await app.pickFiles(app.top.getByText('拍摄', { exact: true }), ['films/field.mp4'])
  await expect(app.top.getByText('上传中')).toBeVisible()
  await app.top.getByPlaceholder('请输入想咨询的问题').fill('视频马上就来')
  await page.keyboard.press('Enter')
  await expect(shop.top.locator('.bubble', { hasText: '视频马上就来' })).toBeVisible()
  await expect(shop.top.getByRole('status')).toHaveText('视频马上就来')
  await expect(videos(shop)).toHaveCount(0)
  releaseUpload()
  await expect(app.top.getByText('上传中')).toHaveCount(0)
  await videos(shop).click()
  await expect.poll(() => shop.page.evaluate(() => document.fullscreenElement instanceof HTMLVideoElement && document.fullscreenElement.currentTime > 0)).toBe(true)
  await shop.page.evaluate(() => document.exitFullscreen())
  await expect(shop.page.locator('video')).toHaveCount(0)
})

test('orders and products are sent as cards that open their page', async ({ app, page, server }) => {
  // The chat already holds a card of the first order
  const [, supplyOrder] = (await server.records('supplyOrders')).filter(one => one.createBy === people.farmer.id)
  const hireOrder = (await server.records('hireOrders')).find(one => one.createBy === people.farmer.id)
  const machine = (await server.records('machines')).find(one => one.createBy === people.driver.id)
  await app.setLogin('farmer')
  const send = (id: string) => page.locator('article', { hasText: id }).getByRole('button', { name: '发送' })

  const sendOrder = async ({ id }: { id: string }, toUser: string) => {
    await openChat(app, toUser)
    await openTools(app)
    await app.tap('订单')
    const search = app.top.getByPlaceholder('商品名称/订单号')
    await search.fill('没有这个')
    await search.press('Enter')
    await expect(app.top.getByText('未查到您的订单~')).toBeVisible()
    await search.fill('')
    await expect(send('').first()).toBeVisible()
    await search.fill(id)
    await search.press('Enter')
    await expect(send('')).toHaveCount(1)
    await send('').dblclick()
    await expect(app.top.getByText('拍摄')).toHaveCount(0)
    await app.tap(`订单编号：${id}`)
  }
  await sendOrder(supplyOrder, supplyOrder.product.createBy)
  await expect.poll(app.address).toBe(`/pages/order/detail?id=${supplyOrder.id}&orderStatus=${supplyOrder.agriculturalOrderStatus}`)
  await sendOrder(hireOrder, hireOrder.sellerId)
  await expect.poll(app.address).toBe(`/pages/identifyOrder/orderWark/orderWark?id=${hireOrder.id}`)

  // A machine that was viewed before can be sent, and its card opens as a machine
  const details = `/pages/agricultural-machinery-details/agricultural-machinery-details?id=${machine.id}&type=2`
  await app.start(details)
  await expect(app.top.getByText(machine.machineryName).first()).toBeVisible()
  await openChat(app, people.driver.id)
  await openTools(app)
  await app.tap('商品')
  await app.tap('购物车')
  await expect(app.top.getByText('暂无商品')).toBeVisible()
  await app.tap('我的浏览')
  await send(machine.machineryName).click()
  await expect(app.top.getByRole('dialog')).toHaveCount(0)
  await app.tap(machine.machineryName)
  await expect.poll(app.address).toBe(details)

  const cards = async () => (await server.records('chatMessages')).filter(one => one.businessId === machine.id)
  await app.start(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.driver.id}&name=聊天&type=2&id=${machine.id}`)
  await app.top.getByRole('button', { name: '发送商品' }).dblclick()
  await expect(app.top.getByText('去购买')).toBeVisible()
  await expect.poll(cards).toHaveLength(2)

  // Who has gone on before a card's product is found stays there
  const release = await app.holdRequests('**/productDetails*')
  await app.top.locator('.message-list').getByText(machine.machineryName).last().click()
  await app.tap('去购买')
  await expect.poll(app.address).toContain('/pages/agricultural-machinery-details/')
  const found = page.waitForResponse('**/productDetails*')
  release()
  await (await found).finished()
  await expect(page.locator('.page')).toHaveCount(2)
})

test('a chat that was opened from a post, or with customer service, offers no orders and products to send', async ({ app }) => {
  await app.setLogin('farmer')
  for (const partner of [`${people.neighbour.id}&isType=1`, `${people.service.id}&type=work`]) {
    await openChat(app, partner)
    await openTools(app)
    await expect(app.top.getByText('相册')).toBeVisible()
    await expect(app.top.getByText(/订单|今天/)).toHaveCount(0)
  }
})
