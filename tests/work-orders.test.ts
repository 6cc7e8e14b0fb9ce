/*
 * Plays two orders from start to end, one for farm work and one for machine hire, with each side
 * on its own phone and both phones using the same server. The seeded records supply the names,
 * titles and amounts that the steps look for on screen. Control passes back and forth between the
 * phones, and a phone loads its page anew before its turn. Each test ends by comparing the
 * server's bills with the agreed amount.
 */
import { payOf } from '../src/domain/farmWork'
import { people } from '../server/seed/users'
import { expect, test, type App } from './journey'

const centre = '/pages/order-details-list/order-details-list'
const openTab = (app: App, name: string) => app.top.locator('nav button', { hasText: name }).click()

/** Reloads the order centre and opens a tab, so that it shows what the other user has changed. */
async function reopenOrders(app: App, tab: string) {
  await app.start(centre)
  await openTab(app, tab)
}
/**
 * Each text narrows the cards left by the one before, so a card must contain them all, such as the
 * worker's name and the work title. If several still match, the first is used.
 */
const card = (app: App, ...texts: string[]) =>
  texts.reduce((found, hasText) => found.filter({ hasText }), app.top.locator('.record-card')).first()

/** Checks the amount on the pay page and pays it. */
async function payByAlipay(app: App, sum: string) {
  // The exact match matters: without it, ￥50 would also be found inside ￥500.
  await expect(app.top.getByText(`￥${sum}`, { exact: true })).toBeVisible()
  await app.tap('支付宝支付')
  await app.setOutcome('alipay', 'success')
  await app.top.getByRole('button', { name: '确认', exact: true }).click()
  // Waits for the return to the order centre, so that the next step doesn't start while the
  // payment is still running.
  await expect.poll(app.address).toBe(centre)
}

const tapButton = (app: App, name: string, ...texts: string[]) => card(app, ...texts).getByRole('button', { name, exact: true }).click()

test('farm work from sign-up to rating: the farmer accepts and pays, the worker arrives and finishes, the farmer confirms, the worker writes a rating', async ({ app, openPhone, server }) => {
  await app.setLogin('farmer')
  const worker = await openPhone('worker')
  // The seed must hold such an enrolment between these two users, otherwise the next line throws
  // on undefined.
  const order = (await server.records('enrolments')).find(one => one.workingCondition === 1 && one.workerNumber === people.worker.id && one.createBy === people.farmer.id)
  const work = (await server.records('works')).find(one => one.id === order.farmWorkNumber)
  const { name } = people.worker

  await reopenOrders(app, '待付款')
  await tapButton(app, '同意', name, work.workTitle)
  const pay = payOf(work)
  await payByAlipay(app, String(pay))

  await reopenOrders(worker, '待发货')
  await tapButton(worker, '我已到达', work.workTitle)
  await expect(worker.toast).toHaveText('确认成功')
  await reopenOrders(worker, '待收货')
  await tapButton(worker, '完成工作', work.workTitle)
  await expect(worker.toast).toHaveText('确认成功')

  await reopenOrders(app, '待收货')
  await tapButton(app, '确认完成', name, work.workTitle)
  // The card's button has the same label, so the search is limited to the popup.
  await app.page.locator('.van-popup').getByRole('button', { name: '确认完成' }).click()
  await expect(app.toast).toHaveText('已确认完成')

  await reopenOrders(worker, '待评价')
  await tapButton(worker, '去评价', work.workTitle)
  await worker.top.locator('textarea').fill('活不重，按时给钱。')
  await worker.top.getByRole('button', { name: '提交' }).click()
  await expect.poll(worker.address).toBe(centre)
  const bills = (await server.records('bills')).filter(one => one.orderId === order.id)
  // The order counts: the farmer's bill comes first, then the worker's. A bill without `isPending`
  // counts as not pending.
  expect(bills.map(one => [one.owner, one.billStatus, one.collectAmount, one.isPending ?? false])).toEqual([
    [people.farmer.id, 'paid', pay, false], [people.worker.id, 'revenue', pay, false],
  ])
})

test('a hire order from payment to the end: the owner arrives and works, and gets the money when the farmer confirms', async ({ app, openPhone, server }) => {
  await app.setLogin('farmer')
  const driver = await openPhone('driver')
  const order = (await server.records('hireOrders')).find(one => one.orderStatus === 1 && one.createBy === people.farmer.id)
  const { machineryName } = order.machine

  await reopenOrders(app, '待付款')
  await tapButton(app, '去付款', machineryName)
  await app.top.getByRole('button', { name: '立即付款' }).click()
  await payByAlipay(app, String(order.totalOrderPrice))

  await driver.start(`/pages/order/machineryOrder/machineryOrder?orderId=${order.id}`)
  for (const [step, then] of [['确认到达', '农机已到达，正在工作'], ['工作完成', '已完成工作，待对方确认']] as const) {
    // Waiting for the new status text at the end of each round keeps the second step from starting
    // too early.
    await driver.top.getByRole('button', { name: step }).click()
    await driver.tap('确认')
    await expect(driver.top.getByText(then)).toBeVisible()
  }

  await reopenOrders(app, '待收货')
  await tapButton(app, '确认完成', machineryName)
  await app.page.locator('.van-popup').getByRole('button', { name: '确定' }).click()
  await expect(app.toast).toHaveText('订单已完成')
  // Expects exactly one call with one argument, which may have further fields besides the id.
  await expect.poll(() => app.phoneCalls('notify')).toMatchObject([[{ notificationId: '8' }]])
  const income = (await server.records('bills')).find(one => one.orderId === order.id && one.owner === people.driver.id)
  // Unlike in the first test, a missing `isPending` fails here.
  expect([income.collectAmount, income.isPending]).toEqual([order.totalOrderPrice, false])
})
