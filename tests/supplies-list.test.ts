/*
 * Drives the list of farm supplies and the promotion page like a user, and checks what the screen
 * shows and which address the app reaches. The first test takes its expected product from the
 * local server's records, while the other two intercept a request and make up or withhold the
 * reply. Addresses are polled because a page change finishes some time after the tap.
 */
import { expect, test, touchScreen } from './journey'

const detail = '/pages/agricultural-machinery-details/agricultural-machinery-details'
const reply = (result: unknown) => ({ json: { success: true, code: 200, result } })

test('the supplies list opens from the home page, loads all products while the user scrolls, and opens one', async ({ app, page, server }) => {
  await app.start('/pages/index/index')
  await app.tap('买农资')
  await expect.poll(app.address).toBe('/pages/amachinery/list')
  const onSale = (await server.records('supplies')).filter(one => one.productStatus === 3)
  // The name has to occur on one card only, because a click fails when its locator matches
  // several.
  const last = app.top.locator('.record-card').filter({ hasText: onSale.at(-1).agriculturalMaterialName })
  // Wheel events go to whatever lies under the mouse, so it has to be over the list first.
  await page.mouse.move(100, 600)
  // Scrolls again until the end text is in view, however many loads that takes. The 200 ms limit
  // keeps a miss short, so that the next scroll follows soon.
  await expect(async () => {
    await page.mouse.wheel(0, 2000)
    await expect(app.top.getByText('没有更多了')).toBeInViewport({ timeout: 200 })
  }).toPass()
  await last.click()
  await expect.poll(app.address).toBe(`${detail}?type=1&id=${onSale.at(-1).id}`)
})

test('a product card shows the shop, its years in business and a tag for each label', async ({ app, page }) => {
  const product = { agriculturalMaterialPrice: 9, itemText: '袋', agriculturalMaterialName: '尿素', businessLicenseName: '农资店', yearEmployment: 3 }
  await page.route('**/queryAgriculturalMaterialListApp', route => route.fulfill(reply([
    { ...product, id: '7', agriculturalMaterialsLabel: [1, 2] },
    { ...product, id: '8', materialId: '9', agriculturalMaterialsLabel: '2', yearEmployment: 0 },
    { ...product, agriculturalMaterialsLabel: [] },
  ])))
  await app.start('/pages/amachinery/list')
  const cards = app.top.locator('.record-card')
  // A string given to toHaveText must equal the whole text, so an extra or missing tag fails here.
  // Each filter leaves one card: only the first has 新品, only the second lacks 年 because its years
  // are 0, and only the third has no labels.
  await expect(cards.filter({ hasText: '新品' })).toHaveText('￥9/袋尿素农资店3年新品热销')
  await expect(cards.filter({ hasNotText: '年' })).toHaveText('￥9/袋尿素农资店热销')
  await expect(cards.filter({ hasNotText: '热销' })).toHaveText('￥9/袋尿素农资店3年')
  // The second card has id 8 and materialId 9, and its address must carry the 9.
  for (const [card, id] of [['新品', '7'], ['尿素农资店热销', '9']] as const) {
    await cards.filter({ hasText: card }).click()
    await expect.poll(app.address).toBe(`${detail}?type=1&id=${id}`)
    await app.back()
  }
})

test('the promotion page shows deal prices, ends a refresh that gets no response, and opens the publish and order pages', async ({ app, page }) => {
  // This user has no coupons, which the home page would show in a popup first
  await app.setLogin('expert')
  await app.start('/pages/index/index')
  await app.tap('年货节')
  const cards = app.top.locator('.record-card')
  await expect(cards.first()).toContainText('特惠价')
  const promotion = app.address()

  // The refresh never gets a response, but its loading text disappears after a while
  await page.clock.install()
  // With the clock paused, the loading text cannot time out before it has been seen. The clock can
  // only be moved forward, hence a moment slightly ahead of now.
  await page.clock.pauseAt(Date.now() + 1000)
  let requestCount = 0
  // The handler neither answers nor continues the request, so it stays open while the counter
  // shows that it was sent once.
  await page.route('**/getPromotionalProductsByActivityId*', () => void requestCount++)
  const finger = await touchScreen(page)
  const { x, y } = (await cards.first().boundingBox())!
  await finger.press(x + 80, y + 20)
  await finger.move(x + 80, y + 80)
  await finger.move(x + 80, y + 260)
  await finger.lift()
  const loadingText = app.top.getByText('加载中...', { exact: true })
  await expect(loadingText).toBeVisible()
  expect(requestCount).toBe(1)
  await page.clock.runFor(2500)
  await expect(loadingText).toBeHidden()
  // Timers would otherwise stand still on the pages that follow.
  await page.clock.resume()
  await expect(cards.first()).toBeVisible()

  await app.tap('发布')
  await expect.poll(app.address).toBe('/pages/release/release')
  await app.back()
  await expect.poll(app.address).toBe(promotion)
  await app.tap('订单')
  await expect.poll(app.address).toBe('/pages/order-details-list/order-details-list')
})
