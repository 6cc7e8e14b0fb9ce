import type { CartLine, CartShop } from '../src/domain/cart'
import { SupplyState } from '../src/domain/supply'
import { type App, expect, test } from './journey'

const cartPage = '/pages/amachinery/shoppingCart'
const operation = '**/agriculturalShoppingCart'

/** A shop with one line for each name. */
function shop(name: string, pay: { wxpay: number; aliPay: number }, ...products: string[]): CartShop {
  const lines = products.map(product => ({
    id: `${name}-${product}`, amId: '7', agriculturalMaterialName: product, specsName: '1公斤', specificationImage: '', specificationUnitPrice: 1.1,
    purchaseQuantity: 2, startingSalesQuantity: 2, productStatus: SupplyState.onSale, userId: `owner of ${name}`, ...pay,
  }))
  return { interpriseId: name, companyId: name, businessLicenseName: name, agriculturalShoppingCartList: lines as unknown as CartLine[], ...pay }
}

/** The cart as the server holds it from now on. */
const holds = (app: App, shops: CartShop[]) =>
  app.page.route(`${operation}/queryMyShoppingCartListNew?*`, route => route.fulfill({ json: { success: true, result: shops } }))
const box = (app: App, name: string) => app.top.getByRole('checkbox', { name, exact: true })
const bar = (app: App) => app.top.locator('.van-submit-bar__bar')

test('what is ticked together can be paid together, and goes to the checkout as it stands on the page', async ({ app }) => {
  const shops = [
    shop('春天农资', { wxpay: 1, aliPay: 1 }, '尿素', '地膜'),
    shop('微信农资', { wxpay: 1, aliPay: 0 }, '麦种'),
    shop('支付宝农资', { wxpay: 0, aliPay: 1 }, '锄头'),
    shop('现金农资', { wxpay: 0, aliPay: 0 }, '镰刀'),
  ]
  await holds(app, shops)
  await app.signIn('farmer')
  await app.start(cartPage)
  await expect(bar(app).getByRole('button')).toBeDisabled()
  await box(app, '现金农资').click()
  await expect(app.toast).toHaveText('该店铺无法付款')

  await box(app, '麦种').click()
  await expect(box(app, '微信农资')).toBeChecked()
  await box(app, '锄头').click()
  await expect(app.toast).toHaveText('该店铺暂不支持支付宝支付')
  await expect(box(app, '锄头')).not.toBeChecked()
  await expect(bar(app)).toContainText('共1件 合计：￥2.20')
  await app.top.locator('article', { hasText: '麦种' }).locator('.van-stepper__plus').click()
  await expect(bar(app)).toContainText('共1件 合计：￥3.30')
  await box(app, '地膜').click()
  await expect(box(app, '春天农资')).not.toBeChecked()
  await box(app, '春天农资').click()
  await expect(bar(app)).toContainText('共3件 合计：￥7.70')

  await app.tap('去结算')
  await expect.poll(app.address).toBe('/pages/amachinery/amachinery?count=7&price=7.70&userId=owner of 微信农资')
  const [spring, wechat] = shops.map(one => one.agriculturalShoppingCartList)
  expect(await app.stored('checktedList')).toEqual([{ ...wechat![0], purchaseQuantity: 3 }, spring![1], spring![0]].map(line => ({ ...line, checked: true })))

  // Somebody has ordered one of them in the meantime; a changed quantity was never the server's
  spring!.shift()
  await app.back()
  await expect(bar(app)).toContainText('共2件 合计：￥4.40')
  await expect(box(app, '麦种')).toBeChecked()
  await box(app, '麦种').click()
  await box(app, '春天农资').click()
  await box(app, '锄头').click()
  await expect(box(app, '锄头')).toBeChecked()
  await app.tap('编辑')
  await expect(box(app, '锄头')).not.toBeChecked()
})

test('a product is taken down while it lies ticked in a cart: once unticked, only its shop takes it along', async ({ app, page }) => {
  const cart = shop('春天农资', { wxpay: 1, aliPay: 1 }, '尿素', '地膜')
  await holds(app, [cart])
  await page.route(`${operation}/queryMyShoppingCartListNew?*`, route => route.abort(), { times: 1 })
  await app.signIn('farmer')
  await app.start(cartPage)
  await expect(app.top.getByText('暂无网络连接')).toBeVisible()
  await app.tap('重新加载')
  await box(app, '尿素').click()
  await app.top.getByRole('heading', { name: '尿素' }).click()
  await expect.poll(app.address).toBe('/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id=7')
  cart.agriculturalShoppingCartList[0]!.productStatus = SupplyState.takenOff
  await app.back()
  await expect(app.top.locator('.gone')).toContainText('尿素')
  await expect(box(app, '尿素')).toBeChecked()
  await box(app, '尿素').click()
  await box(app, '尿素').click()
  await expect(app.toast).toHaveText('商品已下架')
  await expect(bar(app)).toContainText('共0件')
  await box(app, '春天农资').click()
  await expect(bar(app)).toContainText('共2件')
})

test('lines are thrown out for good, and stay when the server refuses', async ({ app, page }) => {
  const cart = shop('春天农资', { wxpay: 0, aliPay: 0 }, '尿素', '地膜', '麦种')
  await holds(app, [cart])
  const deleted: string[] = []
  await page.route(`${operation}/deleteBatch*`, route => {
    deleted.push(decodeURIComponent(route.request().postData() ?? route.request().url()))
    if (deleted.length === 1) return route.fulfill({ json: { success: false, message: '服务器正忙' } })
    cart.agriculturalShoppingCartList.splice(0, 2)
    return route.fulfill({ json: { success: true } })
  })
  await app.signIn('farmer')
  await app.start(cartPage)
  await app.tap('编辑')
  await expect(bar(app)).toHaveText('删除')
  await box(app, '地膜').click()
  await box(app, '尿素').click()
  await app.tap('删除')
  await app.tap('确认')
  await expect(app.toast).toHaveText('服务器正忙')
  await app.tap('确认')
  await expect(app.toast).toHaveText('删除成功')
  expect(deleted[1]).toContain('ids=春天农资-地膜,春天农资-尿素')
  await expect(app.top.locator('article')).toHaveCount(1)
  await expect(bar(app)).toContainText('共0件')
})
