import { SupplyState } from '../src/domain/supply'
import { people, type Person } from '../server/seed/users'
import { type App, expect, test, type LocalServer } from './journey'

const cartPage = '/pages/amachinery/shoppingCart'
const cart = 'agriculturalshoppingcart/agriculturalShoppingCart'

/** Puts the seller's first products into the farmer's cart, two pieces of each. */
async function fillCart(server: LocalServer, seller: Person, count = 1) {
  const specifications = await server.records('specifications')
  const products = (await server.records('supplies')).filter(one => one.createBy === people[seller].id && one.productStatus === SupplyState.onSale).slice(0, count)
  const added: { id: string; name: string; price: number }[] = []
  for (const { id, agriculturalMaterialName: name } of products) {
    const specification = specifications.find(one => one.agriculturalMeansProduction === id)
    await server.requestAs('farmer', `${cart}/add`, { agriculturalMaterialNumber: id, specificationNo: specification.id, purchaseQuantity: 2 })
    added.push({ id, name, price: specification.specificationUnitPrice })
  }
  return added
}

const box = (app: App, name: string) => app.top.getByRole('checkbox', { name, exact: true })
/** the checkbox of the shop that sells this product */
const shopBox = (app: App, product: string) => app.top.locator('.shop', { hasText: product }).getByRole('checkbox').first()
const bar = (app: App) => app.top.locator('.van-submit-bar__bar')

test('only products with a common payment method can be ticked together, and the checkout gets them with their current quantities', async ({ app, server }) => {
  const [wheat, corn] = await fillCart(server, 'shopkeeper', 2)
  const [onlyWx] = await fillCart(server, 'operator')
  const [onlyAli] = await fillCart(server, 'neighbour')
  const [unpayable] = await fillCart(server, 'worker')
  const addOne = (name: string) => app.top.locator('article', { hasText: name }).locator('.van-stepper__plus').click()
  const shows = (lines: number, sum: number) => expect(bar(app)).toContainText(`共${lines}件 合计：￥${sum.toFixed(2)}`)

  await app.setLogin('farmer')
  await app.start(cartPage)
  await expect(bar(app).getByRole('button')).toBeDisabled()
  await shopBox(app, unpayable!.name).click()
  await expect(app.toast).toHaveText('该店铺无法付款')

  await box(app, onlyWx!.name).click()
  await expect(shopBox(app, onlyWx!.name)).toBeChecked()
  await box(app, onlyAli!.name).click()
  await expect(app.toast).toHaveText('该店铺暂不支持支付宝支付')
  await shows(1, 2 * onlyWx!.price)
  await addOne(onlyWx!.name)
  await shows(1, 3 * onlyWx!.price)
  await box(app, corn!.name).click()
  await expect(shopBox(app, corn!.name)).not.toBeChecked()
  await shopBox(app, corn!.name).click()
  const sum = 3 * onlyWx!.price + 2 * (corn!.price + wheat!.price)
  await shows(3, sum)
  const reloaded = app.page.waitForResponse(`**/${cart}/queryMyShoppingCartListNew?*`)
  await app.pauseAndResume()
  await reloaded
  await app.page.evaluate(() => new Promise(requestAnimationFrame))
  await shows(3, sum)

  await app.tap('去结算')
  await expect.poll(app.address).toBe(`/pages/amachinery/amachinery?count=7&price=${sum.toFixed(2)}&userId=${people.operator.id}`)
  expect(await app.stored('checktedList')).toMatchObject([
    { amId: onlyWx!.id, purchaseQuantity: 3, checked: true }, { amId: corn!.id, purchaseQuantity: 2 }, { amId: wheat!.id, purchaseQuantity: 2 },
  ])

  // The first quantity was never stored, so the reload resets it. A quantity that is changed during the reload stays
  const release = await app.holdRequests(`**/${cart}/queryMyShoppingCartListNew?*`)
  await app.back()
  await addOne(corn!.name)
  await shows(3, sum + corn!.price)
  release()
  await shows(3, sum + corn!.price - onlyWx!.price)
  await box(app, onlyWx!.name).click()
  await box(app, onlyAli!.name).click()
  await expect(box(app, onlyAli!.name)).toBeChecked()
  await app.tap('编辑')
  await expect(box(app, onlyAli!.name)).not.toBeChecked()
})

test('a ticked product that is taken off sale stays ticked, but can only be ticked again with its whole shop', async ({ app, page, server }) => {
  const [wheat, corn] = await fillCart(server, 'shopkeeper', 2)
  await page.route(`**/${cart}/queryMyShoppingCartListNew?*`, route => route.abort(), { times: 1 })
  await app.setLogin('farmer')
  await app.start(cartPage)
  await expect(app.top.getByText('暂无网络连接')).toBeVisible()
  await app.tap('重新加载')
  await box(app, wheat!.name).click()
  await app.top.getByRole('heading', { name: wheat!.name }).click()
  await expect.poll(app.address).toBe(`/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id=${wheat!.id}`)

  await server.requestAs('shopkeeper', 'agricultural_material_information/agriculturalMaterialInformation/edit', { id: wheat!.id, productStatus: SupplyState.takenOff })
  await app.back()
  await expect(app.top.locator('.gone')).toContainText(wheat!.name)
  await expect(box(app, wheat!.name)).toBeChecked()
  await box(app, wheat!.name).click()
  await box(app, wheat!.name).click()
  await expect(app.toast).toHaveText('商品已下架')
  await expect(bar(app)).toContainText('共0件')
  await shopBox(app, corn!.name).click()
  await expect(bar(app)).toContainText('共2件')
})

test('ticked products are deleted from the cart, also those of a shop that takes no payments; a refused deletion keeps them', async ({ app, page, server }) => {
  const [beans, peppers] = await fillCart(server, 'worker', 2)
  const [apples] = await fillCart(server, 'neighbour')
  await page.route(`**/${cart}/deleteBatch*`, route => route.fulfill({ json: { success: false, message: '服务器正忙' } }), { times: 1 })
  await app.setLogin('farmer')
  await app.start(cartPage)
  await app.tap('编辑')
  await expect(bar(app)).toHaveText('删除')
  await box(app, beans!.name).click()
  await box(app, peppers!.name).click()
  await app.tap('删除')
  await app.tap('确认')
  await expect(app.toast).toHaveText('服务器正忙')
  await app.tap('确认')
  await expect(app.toast).toHaveText('删除成功')
  await expect(app.top.getByRole('heading', { level: 3 })).toHaveText([apples!.name])
  await expect(bar(app)).toContainText('共0件')
  expect(await server.records('cartLines')).toMatchObject([{ agriculturalMaterialNumber: apples!.id }])
})

test('the strong button of the popup is the one that the user came for, and a private seller has a name in cart and checkout', async ({ app, page, server }) => {
  const [product] = await fillCart(server, 'worker')
  await app.setLogin('farmer')
  await app.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id=${product!.id}`)
  const ground = (name: string) => app.top.getByRole('button', { name, exact: true }).evaluate(button => getComputedStyle(button).backgroundColor)
  await app.tap('加入购物车')
  const [strong, weak] = [await ground('加购物车'), await ground('立即购买')]
  expect(strong).not.toBe(weak)
  await app.back()
  await app.tap('立即下单')
  expect([await ground('加购物车'), await ground('立即购买')]).toEqual([weak, strong])
  await app.tap('立即购买')
  await expect(app.top.locator('section h3')).toHaveText(people.worker.name)

  // Some records of private sellers come without a name
  await page.route('**/queryMyShoppingCartListNew?*', async route => {
    const response = await route.fetch()
    const text = (await response.text()).replace(/"businessLicenseName":"[^"]*"/g, '"businessLicenseName":null')
    await route.fulfill({ response, body: text })
  })
  await app.start(cartPage)
  await expect(app.top.getByText('个人卖家')).toBeVisible()
})
