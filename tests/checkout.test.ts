import type { APIRequestContext } from '@playwright/test'
import { people, type Person } from '../server/seed/users'
import { addUp } from '../src/domain/money'
import { SupplyOrderState } from '../src/domain/supplyOrder'
import { type App, expect, type LocalServer, test as base, touchScreen } from './journey'

const { shopkeeper } = people

const test = base.extend<{ openCheckout: (app: App, who?: Person) => Promise<void> }>({
  /** Opens the checkout with a bag of urea and a box of peaches from the cart: 154.80 yuan, plus 22 yuan postage to the farmer's village. */
  openCheckout: ({ server }, use) => use(async (app, who = 'farmer') => {
    const cart = 'agriculturalshoppingcart/agriculturalShoppingCart'
    const products = await server.records('supplies')
    const specifications = await server.records('specifications')
    for (const name of ['黄桃', '尿素']) {
      const { id } = products.find(one => one.agriculturalMaterialName.startsWith(name))
      const { id: specificationNo } = specifications.find(one => one.agriculturalMeansProduction === id)
      await server.requestAs(who, `${cart}/add`, { agriculturalMaterialNumber: id, specificationNo, purchaseQuantity: 1 })
    }
    const shops = await server.requestAs(who, `${cart}/queryMyShoppingCartListNew`)
    await app.setLogin(who)
    await app.store({ checktedList: shops.flatMap((shop: any) => shop.agriculturalShoppingCartList).map((line: object) => ({ ...line, checked: true })) })
    await app.start(`/pages/amachinery/amachinery?count=2&price=154.80&userId=${shopkeeper.id}`)
  }),
})

const row = (app: App, title: string) => app.top.locator('.van-cell').filter({ hasText: title })
const sum = (app: App) => app.top.locator('.van-submit-bar b')
const payButton = (app: App) => app.top.getByRole('button', { name: '去支付' })
const remark = (app: App) => app.top.getByPlaceholder('请输入留言')

/** Takes everything out of the farmer's cart. */
async function emptyCart(server: LocalServer, request: APIRequestContext) {
  const { token } = await server.command('signIn', 'farmer')
  const ids = (await server.records('cartLines')).map(one => one.id).join()
  await request.delete(`${server.address}/agriculturalshoppingcart/agriculturalShoppingCart/deleteBatch`, { headers: { 'X-Access-Token': token }, form: { ids } })
}

test('a double tap on pay orders once, after the postage has loaded, and the back button does not return to the checkout', async ({ app, page, server, openCheckout }) => {
  // The postage for 128 yuan is slow, the one for 26.80 yuan fails at first
  const releasePostage = await app.holdRequests('**/getShippingFee?*amount=128*')
  await page.route('**/getShippingFee?*amount=26.8*', route => route.abort(), { times: 1 })
  const postageRequests = app.requests('/getShippingFee')
  const orders = app.requests('/addAgriculturalMaterialOrder')

  await openCheckout(app)
  await expect(row(app, '赵春生')).toContainText('山东省-菏泽市-牡丹区青禾村')
  await expect(row(app, '优惠券')).toContainText('-￥20')
  await expect(row(app, '运费')).toContainText('该地区不配送')
  await expect(sum(app)).toHaveText('￥134.80')
  await remark(app).fill('放门口')
  await payButton(app).dblclick()
  expect(orders).toHaveLength(0)
  releasePostage()

  await expect.poll(app.address).toContain('/pages/pay/pay')
  expect(orders).toHaveLength(1)
  expect(postageRequests.map(one => new URL(one.url()).searchParams.get('amount'))).toEqual(['128', '26.8', '26.8'])
  const [first, second] = await server.records('supplyOrders')
  await expect.poll(app.address).toBe(`/pages/pay/pay?flag=4&id=${first.mainOrderId}&orderId=${first.id},${second.id}&price=156.8&type=goods&couponAmount=20`
    + `&userId=${shopkeeper.id}&channels=zfb&title=${first.agriculturalMaterialName}等2件`)
  // The seller of the peaches takes only Alipay
  await expect(app.top.getByRole('checkbox')).toHaveAccessibleName('支付宝支付')
  await expect.poll(() => server.records('cartLines')).toEqual([])
  expect(addUp(first.totalOrderPrice, second.totalOrderPrice)).toBe(156.8)
  expect([first.orderNotes, second.orderNotes]).toEqual(['放门口', ''])
  await app.back()
  await expect.poll(app.address).not.toMatch(/pay|amachinery/)
})

test('an early tap on pay waits for address and coupon, and an address that did not load is not shown as missing', async ({ app, page, openCheckout }) => {
  const releaseCoupon = await app.holdRequests('**/queryMaxCouponAmount?*')
  await page.route('**/getDefaultAddress?*', route => route.abort(), { times: 2 })
  await openCheckout(app)
  await expect(app.top.getByText('收货地址加载失败')).toBeVisible()
  await payButton(app).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await payButton(app).click()
  await expect(row(app, '赵春生')).toBeVisible()
  await expect(app.top.getByText('暂无可用优惠券')).toBeVisible()
  // The cart is only looked at to be sure
  await page.route('**/queryMyShoppingCartListNew?*', route => route.abort())
  releaseCoupon()
  await expect.poll(app.address).toContain('&price=156.8&')
})

test('a coupon that was just used on another phone is replaced by the next one before anything is ordered', async ({ app, openPhone, openCheckout }) => {
  await openCheckout(app)
  await expect(row(app, '优惠券')).toContainText('-￥20')
  const other = await openPhone('farmer')
  // Bought on the products' own pages
  await other.store({ checktedList: (await app.stored('checktedList')).map((line: object) => ({ ...line, checked: undefined })) })
  await other.start(app.address())
  await payButton(other).click()
  await expect.poll(other.address).toContain('/pages/pay/pay')
  await payButton(app).click()
  await expect(app.toast).toHaveText('优惠券现在不能使用，请重新选择')
  await expect(row(app, '优惠券')).toContainText('9折')
})

test('what another phone has ordered from the same cart is ordered again only if the user wants it', async ({ app, page, openPhone, server, openCheckout }) => {
  const orders = async () => (await server.records('supplyOrders')).length
  const before = await orders()
  await openCheckout(app)
  await expect(row(app, '优惠券')).toContainText('-￥20')
  const other = await openPhone('farmer')
  await other.store({ checktedList: (await app.stored('checktedList')).filter((line: any) => line.agriculturalMaterialName.startsWith('黄桃')) })
  await other.start(app.address())
  await payButton(other).click()
  await expect.poll(other.address).toContain('/pages/pay/pay')
  await expect.poll(async () => (await server.records('cartLines')).length).toBe(1)

  await payButton(app).click()
  await expect(app.dialog).toContainText(/可能已经下过单.*黄桃/)
  await expect(app.dialog).not.toContainText('尿素')
  await app.dialog.getByText('先不下单').click()
  await expect(payButton(app)).toBeEnabled()
  expect(await orders()).toBe(before + 1)
  // Who has decided is not asked again after a refusal
  await page.route('**/addAgriculturalMaterialOrder', route => route.fulfill({ json: { success: false, message: '系统繁忙' } }), { times: 1 })
  await payButton(app).click()
  await app.dialog.getByText('仍要下单').click()
  await expect(app.toast).toHaveText('系统繁忙')
  await payButton(app).click()
  await expect.poll(app.address).toContain('/pages/pay/pay')
  expect(await orders()).toBe(before + 3)
})

test('who leaves the checkout before its answer, and pays for the same cart again, is asked first', async ({ app, page, server, openCheckout }) => {
  await openCheckout(app)
  await expect(sum(app)).toHaveText('￥156.8')
  const answer = await app.holdRequests('**/addAgriculturalMaterialOrder')
  const sent = app.requests('/addAgriculturalMaterialOrder')
  await payButton(app).click()
  await expect.poll(() => sent.length).toBe(1)
  const checkout = app.address()
  await app.relaunch('/pages/mine/mine')
  await expect.poll(app.address).toBe('/pages/mine/mine')
  await app.relaunch(checkout)
  await expect(sum(app)).toHaveText('￥156.8')
  // The cart still holds its products, or can't be read
  await page.route('**/queryMyShoppingCartListNew?*', route => route.abort())
  await payButton(app).click()
  await expect(app.dialog).toContainText(/可能已经下过单.*尿素/)
  await app.dialog.getByText('先不下单').click()
  answer()
  await expect.poll(async () => (await server.records('cartLines')).length).toBe(0)
  await page.waitForTimeout(300)
  expect(sent).toHaveLength(1)
})

test('a slow press on pay that ends on the next page doesn\'t order again', async ({ app, page, openCheckout }) => {
  const sent = app.requests('/addAgriculturalMaterialOrder')
  await openCheckout(app)
  await expect(sum(app)).toHaveText('￥156.8')
  const answer = await app.holdRequests('**/addAgriculturalMaterialOrder')
  await payButton(app).click()
  await expect.poll(() => sent.length).toBe(1)
  const finger = await touchScreen(page)
  // Beside the middle, where the turning circle goes away
  const { x, y, height } = (await app.top.locator('.van-submit-bar button').boundingBox())!
  await finger.press(x + 14, y + height / 2)
  answer()
  await expect.poll(app.address).toContain('/pages/pay/pay')
  await page.waitForTimeout(400)
  await finger.lift()
  await page.waitForTimeout(700)
  expect(sent).toHaveLength(1)
})

test('an order that is placed after the user has left the checkout says so, and doesn\'t pull them away', async ({ app, openPhone, openCheckout }) => {
  const leaveBeforeAnswer = async (phone: App, leave: () => Promise<unknown>) => {
    await openCheckout(phone)
    const answer = await phone.holdRequests('**/addAgriculturalMaterialOrder')
    const sent = phone.page.waitForRequest('**/addAgriculturalMaterialOrder')
    await payButton(phone).click()
    await sent
    await leave()
    await expect.poll(phone.address).not.toContain('/pages/amachinery')
    const place = phone.address()
    answer()
    await expect(phone.toast).toHaveText('已下单，请到“订单”付款')
    expect(phone.address()).toBe(place)
  }
  await leaveBeforeAnswer(app, app.back)

  // A tapped notification opens a chat above the checkout. On the way back from there, the order can be paid, and not placed again
  const other = await openPhone('farmer')
  await leaveBeforeAnswer(other, async () => {
    await other.setOutcome('launch', JSON.stringify({ address: `/pages/chatPages/chatPersonal/chatPersonal?toUser=${shopkeeper.id}` }))
    await other.pauseAndResume()
  })
  await other.back()
  await expect.poll(other.address).toContain('/pages/pay/pay')
})

test('a refused or failed order keeps the typed remark, and the next tap orders', async ({ app, page, server, openCheckout }) => {
  await page.route('**/addAgriculturalMaterialOrder', route => route.fulfill({ json: { success: false, message: '商品已下架' } }))
  await openCheckout(app)
  await expect(sum(app)).toHaveText('￥156.8')
  await remark(app).fill('放门口')
  await payButton(app).click()
  await expect(app.toast).toHaveText('商品已下架')
  await page.unroute('**/addAgriculturalMaterialOrder')
  await page.context().setOffline(true)
  await payButton(app).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await page.context().setOffline(false)
  await payButton(app).click()
  await expect.poll(app.address).toContain('/pages/pay/pay')
  expect((await server.records('supplyOrders'))[0].orderNotes).toBe('放门口')
})

test('nothing is ordered while the page to pay on can\'t be loaded', async ({ app, page, openCheckout }) => {
  await page.route(/assets\/pay-/, route => route.abort())
  await openCheckout(app)
  const orders = app.requests('/addAgriculturalMaterialOrder')
  await expect(sum(app)).toHaveText('￥156.8')
  await payButton(app).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  expect(orders).toEqual([])
  await page.unroute(/assets\/pay-/)
  await payButton(app).click()
  await expect.poll(app.address).toContain('/pages/pay/pay')
  expect(orders).not.toEqual([])
})

test('an order whose answer got lost is not created again, but paid', async ({ app, server, request, openCheckout }) => {
  const before = (await server.records('supplyOrders')).length
  const sent = app.requests('/addAgriculturalMaterialOrder')
  await app.loseResponse('addAgriculturalMaterialOrder')
  await openCheckout(app)
  await expect(sum(app)).toHaveText('￥156.8')
  await payButton(app).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  // Some servers do that by themselves
  await emptyCart(server, request)
  await payButton(app).click()
  await expect.poll(app.address).toContain('/pages/pay/pay')
  const orders = await server.records('supplyOrders')
  expect(orders).toHaveLength(before + 2)
  expect(app.address()).toContain(`id=${orders[0].mainOrderId}&`)
  expect(sent).toHaveLength(1)
})

test('an order whose answer got lost is cancelled with its coupon before the corrected one is placed, if the user wants it', async ({ app, server, request, openCheckout }) => {
  await app.loseResponse('addAgriculturalMaterialOrder')
  await openCheckout(app)
  await expect(sum(app)).toHaveText('￥156.8')
  await payButton(app).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await emptyCart(server, request)
  await remark(app).fill('放门口')
  await payButton(app).click()
  await expect(app.dialog).toContainText(/尿素.*x1.*￥156.8.*青禾村/s)
  await app.dialog.getByText('撤回上次的，提交这次的').click()
  await expect.poll(app.address).toContain('/pages/pay/pay')
  const orders = await server.records('supplyOrders')
  expect(orders.slice(0, 4).map(one => [one.agriculturalOrderStatus, one.orderNotes])).toEqual([
    [SupplyOrderState.unpaid, '放门口'], [SupplyOrderState.unpaid, ''], [SupplyOrderState.cancelled, ''], [SupplyOrderState.cancelled, ''],
  ])
  expect(addUp(orders[0].totalOrderPrice, orders[1].totalOrderPrice)).toBe(156.8)
})

test('an order whose answer got lost isn\'t placed again unasked after the phone has ended the app', async ({ app, server, openCheckout }) => {
  const before = (await server.records('supplyOrders')).length
  await app.loseResponse('addAgriculturalMaterialOrder')
  await openCheckout(app)
  await expect(sum(app)).toHaveText('￥156.8')
  await payButton(app).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  const restarted = await app.restart()
  // The first order holds the best coupon
  await expect(sum(restarted)).toHaveText('￥161.32')
  await payButton(restarted).click()
  await expect(restarted.dialog).toContainText(/上次提交其实成功了.*尿素.*x1.*￥156.8/s)
  expect(await server.records('supplyOrders')).toHaveLength(before + 2)
})

test('nothing can be ordered without an address, or to a region without delivery', async ({ app, openPhone, server, openCheckout }) => {
  const before = await server.records('supplyOrders')
  const driver = await openPhone('driver')
  await openCheckout(driver, 'driver')
  await expect(sum(driver)).toHaveText('￥176.8')
  await payButton(driver).click()
  await expect(driver.toast).toHaveText('请先选择收货地址')
  await driver.tap('+您还没有默认地址，请设置或选择地址')
  await expect.poll(driver.address).toBe('/pages/amachinery/addOrders?count=2&price=154.80')

  const farAway = (await server.records('addresses')).find(one => one.area.startsWith('新疆'))
  await app.store({ storage_key: farAway })
  await openCheckout(app)
  await expect(row(app, farAway.cargoReceiver)).toContainText(farAway.area)
  await payButton(app).click()
  await expect(app.toast).toHaveText('该区域不配送')
  await expect(sum(app)).toHaveText('￥134.80')
  expect(await server.records('supplyOrders')).toEqual(before)
})

test('the checkout follows the chosen address and coupon, also when the address is later changed or deleted', async ({ app, page, server, request, openCheckout }) => {
  await openCheckout(app)
  await expect(sum(app)).toHaveText('￥156.8')
  await row(app, '赵春生').click()
  await expect.poll(app.address).toBe('/pages/amachinery/management?edit=1')
  const other = (await server.records('addresses')).find(one => one.area.startsWith('河南'))
  await page.evaluate(picked => localStorage.setItem('storage_key', JSON.stringify(picked)), other)
  await app.back()
  await expect(row(app, other.cargoReceiver)).toContainText(other.detailedAddress)
  await expect(sum(app)).toHaveText('￥176.8')

  await row(app, '优惠券').click()
  await app.top.getByRole('radio', { checked: true }).click()
  await app.tap('确定')
  await expect(row(app, '优惠券')).toContainText('请选择优惠券')
  // Another app in between changes nothing
  const reloaded = page.waitForResponse('**/queryMaxCouponAmount?*')
  await app.pauseAndResume()
  await reloaded
  await expect(sum(app)).toHaveText('￥196.8')

  // The chosen address is changed in the address book
  await server.requestAs('farmer', 'receiving_address/receivingAddress/edit', { id: other.id, area: '山东省-菏泽市-单县' })
  await row(app, other.cargoReceiver).click()
  await app.back()
  await expect(row(app, other.cargoReceiver)).toContainText('单县')
  await expect(row(app, '优惠券')).toContainText('-￥20')
  await expect(sum(app)).toHaveText('￥156.8')

  // The chosen address is deleted
  const { token } = await server.command('signIn', 'farmer')
  await request.delete(`${server.address}/receiving_address/receivingAddress/delete`, { headers: { 'X-Access-Token': token }, form: { id: other.id } })
  await row(app, other.cargoReceiver).click()
  await app.back()
  await expect(row(app, '赵春生')).toBeVisible()
})

test('the checkout keeps everything that was entered when the login has expired', async ({ app, openCheckout }) => {
  await openCheckout(app)
  await expect(sum(app)).toHaveText('￥156.8')
  await remark(app).fill('放门口')
  await app.endLoginOnServer()
  await payButton(app).click()
  await expect.poll(app.address).toContain('/pages/login/login')
  await app.top.getByLabel('返回').click()
  await expect(row(app, '赵春生')).toBeVisible()
  await expect(row(app, '优惠券')).toContainText('-￥20')
  await payButton(app).click()
  await app.logIn('farmer')
  await expect(remark(app)).toHaveValue('放门口')
  await expect(sum(app)).toHaveText('￥156.8')
  await payButton(app).click()
  await expect.poll(app.address).toContain('&price=156.8&type=goods&couponAmount=20&')
})

test('an order that is refused for its price and stock shows the new values in the checkout and on the product page, and keeps the remark', async ({ app, server }) => {
  const peaches = (await server.records('supplies')).find(one => one.agriculturalMaterialName.startsWith('黄桃'))
  const specification = (await server.records('specifications')).find(one => one.agriculturalMeansProduction === peaches.id)
  await app.setLogin('farmer')
  await app.start(`/pages/farmProduce/singleDetail/singleDetail?id=${peaches.id}`)
  const buy = async () => {
    await app.tap('立即下单')
    await app.top.locator('.van-stepper__plus').click()
    await app.top.locator('.van-stepper__plus').click()
    await app.tap('立即购买')
    await remark(app).fill('放门口')
  }
  await buy()
  await expect(row(app, '商品金额')).toContainText(`￥${(3 * specification.specificationUnitPrice).toFixed(2)}`)

  const { id, agriculturalMaterialName, agriculturalMaterialPrice, agriculturalMaterialsPhoto } = peaches
  await server.requestAs('neighbour', 'agricultural_material_information/agriculturalMaterialInformation/editAndSpecifications', {
    id, agriculturalMaterialName, agriculturalMaterialPrice, agriculturalMaterialsPhoto,
    agriculturalMaterialSpecificationsList: [{ ...specification, specificationUnitPrice: 30, currentInventory: 2 }],
  })
  await payButton(app).click()
  await expect(app.toast).toContainText('只剩')
  const line = app.top.locator('.line')
  await expect(line).toContainText('库存只剩2件')
  await expect(line).toContainText(`￥30￥${specification.specificationUnitPrice} X2`)
  await expect(row(app, '商品金额')).toContainText('￥60.00')
  await expect(remark(app)).toHaveValue('放门口')

  await app.back()
  await expect(app.top.locator('.buy-sheet')).toContainText('共2件￥60.00')
  await app.tap('立即购买')
  await remark(app).fill('放门口')
  await payButton(app).click()
  await expect.poll(app.address).toContain('/pages/pay/pay')
  expect((await server.records('supplyOrders'))[0]).toMatchObject({ orderQuantity: 2, specificationUnitPrice: 30, orderNotes: '放门口' })
})

test('a picked address stays through a reload, and the next checkout starts with the usual one', async ({ app, page, openCheckout }) => {
  await openCheckout(app)
  await row(app, '赵春生').click()
  await app.top.locator('.address').filter({ hasText: '河南' }).getByRole('heading').click()
  await expect(row(app, '河南省')).toBeVisible()
  // The address line follows a moment later
  await expect.poll(app.address).toContain('/pages/amachinery/amachinery')
  await page.reload()
  await expect(row(app, '河南省')).toBeVisible()

  await app.relaunch('/pages/amachinery/shoppingCart')
  await app.top.locator('article').first().getByRole('checkbox').click()
  await app.top.getByRole('button', { name: '去结算' }).click()
  await expect(row(app, '赵春生')).toBeVisible()
})

test('the lines of the checkout add up to the total with a percentage coupon and postage', async ({ app, page, openCheckout }) => {
  await page.route('**/queryMaxCouponAmount?*', route => route.fulfill({ json: { success: true, result: [
    { id: '1', couRecId: '1', couponType: '满减券', couponAmount: 15 }, { id: '2', couRecId: '2', couponType: '折扣券', discountRate: 9 },
  ] } }))
  await openCheckout(app)
  await expect(row(app, '商品金额')).toContainText('￥154.80')
  await expect(row(app, '运费')).toContainText('22')
  await expect(row(app, '优惠券')).toContainText('9折 -￥15.48')
  await expect(sum(app)).toHaveText('￥161.32')
})
