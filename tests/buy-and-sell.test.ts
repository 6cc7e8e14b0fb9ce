/*
 * Takes one unpaid order through payment, shipping, delivery, rating and withdrawal, with the
 * farmer and the shopkeeper on separate phones. The steps depend on each other: an order appears
 * under the next tab only when the previous step has reached the server. Before the other phone
 * takes over, the test therefore waits for a sign of success, such as a toast, an address or a new
 * button. The helpers take the phone as a parameter, so they serve both sides.
 */
import { expect, test, type App } from './journey'
import { people } from '../server/seed/users'

/**
 * The exact match keeps '确认' from also finding '确认收货'.
 */
const button = (app: App, name: string) => app.top.getByRole('button', { name, exact: true })
const centre = '/pages/order-details-list/order-details-list'

const openTab = (app: App, name: string) => app.top.locator('nav button', { hasText: name }).click()

/** Opens the bill page and returns the part that shows the balance. */
async function openWallet(app: App) {
  await app.start('/pages/mine/bill/bill')
  await expect(app.top.locator('.sums')).toBeVisible()
  return app.top.locator('.wallet')
}

test('a supply order from start to end: the farmer pays, the shop ships, the farmer confirms and rates, the shop withdraws the money', async ({ app, openPhone, server }) => {
  await app.setLogin('farmer')
  const shop = await openPhone('shopkeeper')
  // Status 1 is an order that waits for payment; it is found under '待付款' below.
  const order = (await server.records('supplyOrders')).find(one => one.agriculturalOrderStatus === 1 && one.createBy === people.farmer.id)
  // Finds the order by product name and quantity, as the card is looked up on both phones. If
  // several cards match, the first is used.
  const cardOf = (who: App) => who.top.locator('.record-card', { hasText: order.agriculturalMaterialName }).filter({ hasText: `x${order.orderQuantity}` }).first()

  // The farmer pays from the order list
  await app.start(centre)
  await openTab(app, '待付款')
  await cardOf(app).getByRole('button', { name: '立即付款' }).click()
  await expect(app.top.getByText(order.agriculturalMaterialName)).toBeVisible()
  await app.tap('支付宝支付')
  // The result of the payment must be set before the confirmation that starts it.
  await app.setOutcome('alipay', 'success')
  await button(app, '确认').click()
  await expect.poll(app.address).toBe(centre)

  // The shop ships the order
  await shop.start(centre)
  await openTab(shop, '待发货')
  await cardOf(shop).locator('.head').click()
  await button(shop, '发货').click()
  const form = shop.page.locator('.van-popup', { hasText: '确认发货' })
  await form.getByPlaceholder('请输入快递单号').fill('7355 0000 1')
  await form.getByText('快递公司').click()
  await shop.page.getByText('圆通速递', { exact: true }).click()
  // The visible filter leaves out buttons of the same name in closed popups.
  await shop.page.getByRole('button', { name: '确认', exact: true }).filter({ visible: true }).click()
  await form.getByRole('button', { name: '确认发货' }).click()
  // This button shows that the parcel is stored; only then can the farmer find it under the next
  // tab.
  await expect(button(shop, '修改包裹')).toBeVisible()

  // The farmer tracks the parcel, confirms the delivery and writes a rating
  await openTab(app, '待收货/使用')
  await cardOf(app).getByText('揽收').click()
  await expect(app.top.getByText('7355 0000 1')).toBeVisible()
  await app.back()
  await cardOf(app).getByRole('button', { name: '确认收货' }).click()
  await expect(app.toast).toHaveText('确认成功')
  await openTab(app, '待评价')
  await cardOf(app).getByRole('button', { name: '评价' }).click()
  await app.top.locator('textarea').fill('足秤，下午就到了地头。')
  // The last star of a row gives the highest rating.
  for (const row of ['描述相符', '服务态度', '物流服务']) await app.top.getByLabel(row).locator('.van-rate__item').last().click()
  await button(app, '提交').click()
  await expect(app.toast).toHaveText('评价成功')
  await expect.poll(app.address).toBe(centre)

  // The rating shows with the product
  await shop.start(`/pages/order/assessment?id=${order.amId}&type=1`)
  await expect(shop.top.getByText('足秤，下午就到了地头。')).toBeVisible()

  // Both see the payment in their bills, and the shop withdraws the money
  await expect(await openWallet(app)).toBeVisible()
  await expect(app.top.getByText(`-${order.totalOrderPrice}`, { exact: true }).first()).toBeVisible()
  // Opens the bill page anew on the shop's phone, so that the balance includes the payment.
  await (await openWallet(shop)).getByRole('button', { name: '提现' }).click()
  const popup = shop.page.locator('.van-popup', { hasText: '提现到银行卡' })
  await expect(popup.getByText('尾号')).toBeVisible()
  await popup.getByText('全部提现').click()
  await popup.getByRole('button', { name: '确认提现' }).click()
  await expect(shop.toast).toHaveText('提现申请已提交')
  const withdrawal = (await server.records('bills')).find(one => one.billStatus === 'withdrawal')
  // The whole balance is withdrawn, which may hold earlier earnings too, so the sum is at least
  // the order's price.
  expect(withdrawal.drawalPrice).toBeGreaterThanOrEqual(order.totalOrderPrice)
  // With everything withdrawn, the available amount reads '--' and not 0.
  await expect(shop.top.locator('.wallet dl > :nth-child(2)')).toHaveText('可提现--')
})
