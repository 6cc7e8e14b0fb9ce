import { people, type Person } from '../server/seed/users'
import { addUp } from '../src/domain/money'
import { type App, expect, test as base } from './journey'

const { shopkeeper, neighbour } = people

const test = base.extend<{ open: (app: App, who?: Person) => Promise<void> }>({
  /** Opens the checkout as the cart does, with a bag of urea and a box of peaches: 154.80 yuan, and 22 yuan postage to the farmer's village. */
  open: ({ village, request }, use) => use(async (app, who = 'farmer') => {
    const { token } = await village.ask('signIn', who)
    const headers = { 'X-Access-Token': token }
    const cart = `${village.address}/agriculturalshoppingcart/agriculturalShoppingCart`
    const products = await village.records('supplies')
    const forms = await village.records('specifications')
    for (const name of ['黄桃', '尿素']) {
      const { id } = products.find(one => one.agriculturalMaterialName.startsWith(name))
      const { id: specificationNo } = forms.find(one => one.agriculturalMeansProduction === id)
      await request.post(`${cart}/add`, { headers, data: { agriculturalMaterialNumber: id, specificationNo, purchaseQuantity: 1 } })
    }
    const { result } = await (await request.get(`${cart}/queryMyShoppingCartListNew`, { headers })).json()
    await app.signIn(who)
    await app.store({ checktedList: result.flatMap((shop: any) => shop.agriculturalShoppingCartList) })
    await app.start(`/pages/amachinery/amachinery?count=2&price=154.80&userId=${shopkeeper.id}`)
  }),
})
const row = (app: App, title: string) => app.top.locator('.van-cell').filter({ hasText: title })
const sum = (app: App) => app.top.locator('.van-submit-bar b')
const pay = (app: App) => app.top.getByRole('button', { name: '去支付' })
const note = (app: App) => app.top.getByPlaceholder('请输入留言')

test('an order waits for the postage and retries a failed request; a double tap orders once, and the back button does not return to the checkout', async ({ app, page, village, open }) => {
  let answer = () => {}
  const slow = new Promise<void>(resolve => (answer = resolve))
  const asked: string[] = []
  await page.route('**/getShippingFee?*', async route => {
    const price = new URL(route.request().url()).searchParams.get('amount')!
    asked.push(price)
    if (price === '128') await slow
    return asked.filter(one => one === price).length === 1 && price !== '128' ? route.abort() : route.continue()
  })
  const orders: unknown[] = []
  page.on('request', one => one.url().endsWith('/addAgriculturalMaterialOrder') && orders.push(one))

  await open(app)
  await expect(row(app, '赵春生')).toContainText('山东省-菏泽市-牡丹区青禾村')
  await expect(row(app, '优惠券')).toContainText('-￥20')
  await expect(row(app, '运费')).toContainText('该地区不配送')
  await expect(sum(app)).toHaveText('￥134.80')
  await note(app).fill('放门口')
  await pay(app).dblclick()
  expect(orders).toHaveLength(0)
  answer()

  await expect.poll(app.address).toContain('/pages/pay/pay')
  expect([orders.length, ...asked]).toEqual([1, '128', '26.8', '26.8'])
  const [first, second] = await village.records('supplyOrders')
  await expect.poll(app.address).toBe(`/pages/pay/pay?flag=4&id=${first.mainOrderId}&orderId=${first.id},${second.id}&price=156.8&type=goods&couponAmount=20`
    + `&userId=${shopkeeper.id}&shopUserId=${neighbour.id}&title=${first.agriculturalMaterialName}等2件`)
  expect(addUp(first.totalOrderPrice, second.totalOrderPrice)).toBe(156.8)
  expect([first.orderNotes, second.orderNotes]).toEqual(['放门口', ''])
  await app.back()
  await expect.poll(app.address).not.toMatch(/pay|amachinery/)
})

test('an early tap waits for address and coupon; after a network error, the page does not claim that there is no address', async ({ app, page, open }) => {
  let answer = () => {}
  const slow = new Promise<void>(resolve => (answer = resolve))
  await page.route('**/queryMaxCouponAmount?*', async route => {
    await slow
    return route.continue()
  })
  await page.route('**/getDefaultAddress?*', route => route.abort(), { times: 2 })
  await open(app)
  await expect(app.top.getByText('收货地址加载失败')).toBeVisible()
  await pay(app).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await pay(app).click()
  await expect(row(app, '赵春生')).toBeVisible()
  await expect(app.top.getByText('暂无可用优惠券')).toBeVisible()
  answer()
  await expect.poll(app.address).toContain('&price=156.8&')
})

test('after a refusal or a network error, the note is kept and the next tap orders', async ({ app, page, village, open }) => {
  await page.route('**/addAgriculturalMaterialOrder', route => route.fulfill({ json: { success: false, message: '商品已下架' } }))
  await open(app)
  await expect(sum(app)).toHaveText('￥156.8')
  await note(app).fill('放门口')
  await pay(app).click()
  await expect(app.toast).toHaveText('商品已下架')
  await page.unroute('**/addAgriculturalMaterialOrder')
  await page.context().setOffline(true)
  await pay(app).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await page.context().setOffline(false)
  await pay(app).click()
  await expect.poll(app.address).toContain('/pages/pay/pay')
  expect((await village.records('supplyOrders'))[0].orderNotes).toBe('放门口')
})

test('nothing can be ordered without an address or to a region without delivery', async ({ app, neighbour: phoneOf, village, open }) => {
  const before = await village.records('supplyOrders')
  const driver = await phoneOf('driver')
  await open(driver, 'driver')
  await expect(sum(driver)).toHaveText('￥176.8')
  await pay(driver).click()
  await expect(driver.toast).toHaveText('请先选择收货地址')
  await driver.tap('+您还没有默认地址，请设置或选择地址')
  await expect.poll(driver.address).toBe('/pages/amachinery/addOrders?count=2&price=154.80')

  const farAway = (await village.records('addresses')).find(one => one.area.startsWith('新疆'))
  await app.store({ storage_key: farAway })
  await open(app)
  await expect(row(app, farAway.cargoReceiver)).toContainText(farAway.area)
  await pay(app).click()
  await expect(app.toast).toHaveText('该区域不配送')
  await expect(sum(app)).toHaveText('￥134.80')
  expect(await village.records('supplyOrders')).toEqual(before)
})

test('a picked address and the choice of no coupon are kept while other pages are open', async ({ app, page, village, request, open }) => {
  await open(app)
  await expect(sum(app)).toHaveText('￥156.8')
  await row(app, '赵春生').click()
  await expect.poll(app.address).toBe('/pages/amachinery/management?edit=1')
  const other = (await village.records('addresses')).find(one => one.area.startsWith('河南'))
  await page.evaluate(picked => localStorage.setItem('storage_key', JSON.stringify(picked)), other)
  await app.back()
  await expect(row(app, other.cargoReceiver)).toContainText(other.detailedAddress)
  await expect(sum(app)).toHaveText('￥176.8')

  await row(app, '优惠券').click()
  await app.top.getByRole('radio', { checked: true }).click()
  await app.tap('确定')
  await expect(row(app, '优惠券')).toContainText('请选择优惠券')
  await expect(sum(app)).toHaveText('￥196.8')

  // The picked address is edited in the address book
  const { token } = await village.ask('signIn', 'farmer')
  await request.post(`${village.address}/receiving_address/receivingAddress/edit`, { headers: { 'X-Access-Token': token }, data: { id: other.id, area: '山东省-菏泽市-单县' } })
  await row(app, other.cargoReceiver).click()
  await app.back()
  await expect(row(app, other.cargoReceiver)).toContainText('单县')
  await expect(row(app, '优惠券')).toContainText('-￥20')
  await expect(sum(app)).toHaveText('￥156.8')

  // The picked address is deleted
  await request.delete(`${village.address}/receiving_address/receivingAddress/delete`, { headers: { 'X-Access-Token': token }, form: { id: other.id } })
  await row(app, other.cargoReceiver).click()
  await app.back()
  await expect(row(app, '赵春生')).toBeVisible()
})

test('after an expired login, the checkout still has everything that was entered', async ({ app, open }) => {
  await open(app)
  await expect(sum(app)).toHaveText('￥156.8')
  await note(app).fill('放门口')
  await app.expireLogin()
  await pay(app).click()
  await expect(app.top.getByRole('heading', { name: '验证码登录' })).toBeVisible()
  await app.top.getByLabel('返回').click()
  await expect(row(app, '赵春生')).toBeVisible()
  await expect(row(app, '优惠券')).toContainText('-￥20')
  await pay(app).click()
  await app.logIn('farmer')
  await expect(note(app)).toHaveValue('放门口')
  await expect(sum(app)).toHaveText('￥156.8')
  await pay(app).click()
  await expect.poll(app.address).toContain('&price=156.8&type=goods&couponAmount=20&')
})

test('after a refusal, the checkout and the page of the product show what has changed, and the note is kept', async ({ app, village, request }) => {
  const peaches = (await village.records('supplies')).find(one => one.agriculturalMaterialName.startsWith('黄桃'))
  const form = (await village.records('specifications')).find(one => one.agriculturalMeansProduction === peaches.id)
  const { token } = await village.ask('signIn', 'neighbour')
  await app.signIn('farmer')
  await app.start(`/pages/farmProduce/singleDetail/singleDetail?id=${peaches.id}`)
  const buy = async () => {
    await app.tap('立即下单')
    await app.top.locator('.van-stepper__plus').click()
    await app.top.locator('.van-stepper__plus').click()
    await app.tap('立即购买')
    await note(app).fill('放门口')
  }
  await buy()
  await expect(row(app, '商品金额')).toContainText(`￥${(3 * form.specificationUnitPrice).toFixed(2)}`)

  const { id, agriculturalMaterialName, agriculturalMaterialPrice, agriculturalMaterialsPhoto } = peaches
  await request.post(`${village.address}/agricultural_material_information/agriculturalMaterialInformation/editAndSpecifications`, {
    headers: { 'X-Access-Token': token },
    data: {
      id, agriculturalMaterialName, agriculturalMaterialPrice, agriculturalMaterialsPhoto,
      agriculturalMaterialSpecificationsList: [{ ...form, specificationUnitPrice: 30, currentInventory: 2 }],
    },
  })
  await pay(app).click()
  await expect(app.toast).toContainText('库存不足')
  const line = app.top.locator('.line')
  await expect(line).toContainText('库存只剩2件')
  await expect(line).toContainText(`￥30￥${form.specificationUnitPrice} X2`)
  await expect(row(app, '商品金额')).toContainText('￥60.00')
  await expect(note(app)).toHaveValue('放门口')

  await app.back()
  await expect(app.top.locator('.buy-sheet')).toContainText('共2件￥60.00')
  await app.tap('立即购买')
  await note(app).fill('放门口')
  await pay(app).click()
  await expect.poll(app.address).toContain('/pages/pay/pay')
  expect((await village.records('supplyOrders'))[0]).toMatchObject({ orderQuantity: 2, specificationUnitPrice: 30, orderNotes: '放门口' })
})

test('price, postage and a percentage coupon add up to the total', async ({ app, page, open }) => {
  await page.route('**/queryMaxCouponAmount?*', route => route.fulfill({ json: { success: true, result: [{ id: '1', couRecId: '1', couponType: '折扣券', discountRate: 9 }] } }))
  await open(app)
  await expect(row(app, '商品金额')).toContainText('￥154.80')
  await expect(row(app, '运费')).toContainText('22')
  await expect(row(app, '优惠券')).toContainText('9折 -￥15.48')
  await expect(sum(app)).toHaveText('￥161.32')
})
