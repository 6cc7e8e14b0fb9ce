/*
 * A single test takes a cart with products of two shops through check-out on two phones: a farmer
 * buys, while a shopkeeper takes one product off sale and puts it back. Check-out runs twice,
 * because the first attempt to pay is refused. At the end the stored orders, their total, the
 * stock and the cart are compared with what the farmer did.
 */
import { addUp } from '../src/domain/money'
import { expect, test } from './journey'

const detail = '/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id='

test('a farmer orders from two shops at once; a product that was taken off sale meanwhile can be ordered only when it is back on sale', async ({ app, server, openPhone }) => {
  const supplies = await server.records('supplies')
  const product = (name: string) => supplies.find(one => one.agriculturalMaterialName.includes(name))
  // Fetches the specifications anew on each call, so the same function gives the stock before and
  // after the order.
  const specificationOf = async (name: string) => (await server.records('specifications')).find(one => one.agriculturalMeansProduction === product(name).id)
  const { currentInventory: before } = await specificationOf('尿素')
  const buySheet = app.top.locator('.buy-sheet')

  await app.setLogin('farmer')
  await app.start(detail + product('尿素').id)
  await app.tap('加入购物车')
  // One tap on plus raises the quantity from 1 to 2, while the other product stays at 1. Hence the
  // quantities [1, 2] and the stock that is lower by 2 at the end.
  await buySheet.locator('.van-stepper__plus').click()
  await app.tap('加购物车')
  await expect(app.toast).toHaveText('添加成功')
  await app.start(detail + product('黄桃').id)
  await app.tap('加入购物车')
  await app.tap('加购物车')
  await expect(app.toast).toHaveText('添加成功')

  const checkOut = async () => {
    await app.start('/pages/amachinery/shoppingCart')
    const boxes = app.top.locator('article').getByRole('checkbox')
    // The count has to be awaited first, because all() doesn't wait: it returns the boxes that
    // exist at that moment.
    await expect(boxes).toHaveCount(2)
    for (const box of await boxes.all()) await box.click()
    await expect(app.top.getByText('共2件')).toBeVisible()
    await app.tap('去结算')
    await expect(app.top.getByText('赵春生')).toBeVisible()
    await expect(app.top.getByText('9折')).toBeVisible()
  }
  await checkOut()

  // Meanwhile the shopkeeper takes a product off sale
  const shop = await openPhone('shopkeeper')
  await shop.start('/pages/agriculturalMaterialManagement/agriculturalMaterialManagement')
  const urea = shop.top.locator('article', { hasText: '尿素' })
  // The action is both the button's text and the start of the toast: 下架 leads to 下架成功. The
  // function returns only when the question is gone, so that the next tap doesn't meet the open
  // dialog.
  const change = async (action: string, question: string) => {
    await urea.getByText(action, { exact: true }).click()
    await expect(shop.top.getByText(question)).toBeVisible()
    await shop.tap('确定')
    await expect(shop.toast).toHaveText(`${action}成功`)
    await expect(shop.top.getByText(question)).toBeHidden()
  }
  await change('下架', '确认下架商品')
  await app.tap('去支付')
  await expect(app.toast).toHaveText(/尿素.*已下架/)
  await expect(app.top.getByText('已下架')).toBeVisible()
  await change('上架', '确认上架商品')
  // The refused payment has left both lines in the cart, so the whole way from the cart can be
  // repeated.
  await checkOut()
  await app.tap('去支付')
  await expect.poll(app.address).toMatch(/^\/pages\/pay\/pay/)

  // One payment covers both orders: orderId is a list separated by commas, and price is the sum of
  // their totals.
  const { orderId, price } = Object.fromEntries(new URLSearchParams(app.address().split('?')[1]))
  const orders = (await server.records('supplyOrders')).filter(one => orderId!.split(',').includes(one.id))
  expect(orders.map(one => one.orderQuantity).sort()).toEqual([1, 2])
  expect(addUp(...orders.map(one => one.totalOrderPrice))).toBe(Number(price))
  expect((await specificationOf('尿素')).currentInventory).toBe(before - 2)
  await expect.poll(() => server.records('cartLines')).toEqual([])

  await app.start('/pages/amachinery/shoppingCart')
  await expect(app.top.getByText('购物车为空')).toBeVisible()
})
