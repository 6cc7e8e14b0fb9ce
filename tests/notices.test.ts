/*
 * Checks that notices arrive, are listed and lead to the order or report they are about. The first
 * test uses two phones at once, since each side of an order is told what the other side did. The
 * others use one phone, with stored or prepared notices. A notice list belongs to one owner, so
 * its id is looked up in the records before its page is opened.
 */
import { people } from '../server/seed/users'
import { HireState } from '../src/domain/hireOrder'
import { expect, test } from './journey'

test('when one side updates a hire order, the other side gets a notice at once, which opens the order', async ({ app, openPhone, server }) => {
  const { farmer, driver } = people
  const order = (await server.records('hireOrders')).find(one => one.createBy === farmer.id && one.sellerId === driver.id && one.orderStatus === HireState.paid)
  // Reads the records anew on each call, so that polling can see the number of unread notices
  // change.
  const listOf = async (owner: string) => (await server.records('noticeLists')).find(one => one.owner === owner)
  await app.setLogin('farmer')
  await app.start(`/pages/notice/orderNotice/orderNotice?id=${(await listOf(farmer.id)).id}`)
  const notices = app.top.getByRole('article')
  // One such notice exists already, so the new one has to raise the count to two.
  await expect(notices.filter({ hasText: '作业已完成' })).toHaveCount(1)
  await expect.poll(async () => (await listOf(farmer.id)).unread).toBe(0)

  // The farmer's page stays open while the driver acts on a second phone, so the notice has to
  // appear there without a reload.
  const owner = await openPhone('driver')
  await owner.start(`/pages/order/machineryOrder/machineryOrder?orderId=${order.id}`)
  await owner.tap('工作完成')
  await owner.tap('确认')
  await expect(notices.filter({ hasText: '作业已完成' })).toHaveCount(2)
  await expect(notices.first()).toContainText(order.machine.machineryName)
  await expect(notices.first().locator('time')).toHaveText(/^\d\d:\d\d$/)
  await notices.first().getByRole('button', { name: '查看订单' }).click()
  await expect(app.top.getByText('待确认 对方已完成工作')).toBeVisible()
  // The two sides see the same order on different pages: the farmer here, the driver on the page
  // checked at the end.
  await expect.poll(app.address).toBe(`/pages/identifyOrder/orderWark/orderWark?id=${order.id}`)

  await app.tap('确认完成')
  await app.tap('确定')
  await expect(app.toast).toHaveText('确认成功')
  await owner.start(`/pages/notice/orderNotice/orderNotice?id=${(await listOf(driver.id)).id}`)
  await owner.top.getByRole('article').filter({ hasText: '对方已确认作业完成' }).first().getByRole('button').click()
  await expect.poll(owner.address).toBe(`/pages/order/machineryOrder/machineryOrder?orderId=${order.id}`)
})

test('of thousands of notices only the first are drawn, and more while the user scrolls, which stay when a new notice comes', async ({ app, page, server }) => {
  const notices = Array.from({ length: 3000 }, (_, index) => ({ title: `通知${index}`, content: '已发货', dateTime: '2026-01-01 08:00:00' }))
  await page.route('**/queryByListId*', route => route.fulfill({ json: { success: true, result: notices } }))
  await app.setLogin('farmer')
  const { id } = (await server.records('noticeLists')).find(one => one.owner === people.farmer.id)
  await app.start(`/pages/notice/orderNotice/orderNotice?id=${id}`)
  const shown = app.top.getByRole('article')
  await expect(shown.first()).toBeVisible()
  expect(await shown.count()).toBeLessThan(100)
  // Rows are added during scrolling, so the loop scrolls to the last one again until more than 100
  // are drawn.
  await expect(async () => {
    await shown.last().scrollIntoViewIfNeeded()
    expect(await shown.count()).toBeGreaterThan(100)
  }).toPass()

  // The route reads this array for each response, so the next load contains the new notice in
  // first place.
  notices.unshift({ ...notices[0]!, title: '新通知' })
  await app.pauseAndResume()
  await expect(shown.first()).toContainText('新通知')
  // Fewer would mean that the reload had cut the list back to its first rows and lost the user's
  // place.
  expect(await shown.count()).toBeGreaterThan(100)
})

test('a handled report arrives as a notice with its outcome, which opens the report', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/secure/tip/tip?id=77')
  await app.tap('请选择举报原因>')
  await app.tap('存在虚假或诈骗信息')
  await app.tap('确认')
  await app.top.getByPlaceholder('请详细描述您的问题').fill('卖假种子')
  await app.tap('提交')
  await expect(app.toast).toHaveText('提交成功')
  await server.command('hurry')
  const list = (await server.records('noticeLists')).at(-1)
  // Changing the hash opens the page inside the running app, without loading the app anew.
  await page.evaluate(id => (location.hash = `#/pages/notice/reportNotice/reportNotice?id=${id}`), list.id)
  await expect(app.top.getByText('举报评论 卖假种子')).toBeVisible()
  await expect(app.top.getByText('处理结果 已处理')).toBeVisible()
  await app.tap('查看详情')
  await expect(app.top.getByLabel('举报原因')).toHaveValue('存在虚假或诈骗信息')
  await expect(app.top.getByLabel('请具体描述')).toHaveValue('卖假种子')
  // The counter shows the length of the text: 卖假种子 has four characters.
  await expect(app.top.getByText('4/1000')).toBeVisible()
})

test('a report shows its reason, whether the server holds its code or its text', async ({ app, page }) => {
  await app.setLogin('farmer')
  // The code 5 has to be shown as its text, while a reason that is already text stays as it is.
  for (const [reason, shown] of [['5', '存在虚假或诈骗信息'], ['客服态度不好', '客服态度不好']]) {
    // Each round adds a route for one request, so the second round gets its own answer.
    await page.route('**/queryByIdAndType*', route => route.fulfill({ json: { success: true, result: { reason } } }), { times: 1 })
    await app.start(`/pages/notice/reportNotice/reportDetil?id=1&type=${reason}`)
    await expect(app.top.getByLabel('举报原因')).toHaveValue(shown!)
  }
})
