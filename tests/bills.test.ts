/*
 * Taps through the bill page, its detail page and the refund form as a logged-in user. Several
 * tests also read the server's records, both to find expected values and to see what was really
 * stored behind a message on the screen. Network trouble is produced by routes that abort, hold or
 * rewrite requests, and these have to be in place before the tap that sends the request. Lists
 * that collect requests are likewise set up before the page opens, and are read at the end.
 */
import { chinaTime } from '../src/domain/time'
import { SupplyOrderState } from '../src/domain/supplyOrder'
import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

const billPage = '/pages/mine/bill/bill'
const lines = (app: App) => app.top.locator('.group button')
const sums = (app: App) => app.top.locator('.sums')
/**
 * The tests use the second entry, nth(1), which is the amount that can be withdrawn. It reads '--'
 * while no balance is known.
 */
const wallet = (app: App) => app.top.locator('.wallet dd')

test('a double tap withdraws exactly 8.20 yuan, and only once', async ({ app, page, server }) => {
  // The balance does not load at first; the withdrawal form requests it again
  await app.page.route('**/checkBalanceBySubMerId?*', route => route.abort(), { times: 1 })
  await app.setLogin('driver')
  await app.start(billPage)
  await expect(sums(app)).toBeVisible()
  // Proves that the first balance request has failed, so the number read below can only come from
  // the form's own request.
  await expect(wallet(app).nth(1)).toHaveText('--')
  await app.tap('提现')
  // The filter makes the read wait for a digit. Without it, '--' could be read and Number would
  // give NaN.
  const available = Number(await wallet(app).nth(1).filter({ hasText: /\d/ }).textContent())
  await expect(app.top.getByText(/尾号\d{4}$/)).toBeVisible()
  await app.tap('全部提现')
  const field = app.top.getByPlaceholder('请输入提款金额')
  await expect(field).toHaveValue(String(available))
  // One more digit always exceeds the balance: 100 becomes 1001, and 100.5 becomes 100.51.
  await field.fill(`${available}1`)
  await app.tap('确认提现')
  await expect(app.toast).toHaveText('提现金额不可大于可提现金额')
  // The third decimal is cut off, not rounded: 8.209 becomes 8.20, not 8.21.
  await field.fill('8.209')
  await expect(field).toHaveValue('8.20')
  await app.top.getByText('确认提现').dblclick()

  await expect(app.toast).toHaveText('提现申请已提交')
  // Calculates in hundredths, because 10 - 8.2 gives 1.8000000000000007 in floating point, while
  // (1000 - 820) / 100 gives 1.8.
  await expect(wallet(app).nth(1)).toHaveText(String((available * 100 - 820) / 100))
  // An expected array must also match in length, so a second withdrawal from the double tap would
  // fail here.
  expect((await server.records('bills')).filter(one => one.billStatus === 'withdrawal')).toMatchObject([{ owner: people.driver.id, drawalPrice: 8.2 }])

  // It stands beside the pay for the hires from which it comes, and which the driver's company earns
  await app.tap('企业')
  await expect(lines(app).first()).toHaveText(/^余额变动.*已到账.*提现.*-8\.2$/)
  // A line with a plus sign must remain on the company side, so the withdrawal has not displaced
  // the earnings.
  await expect(lines(app).filter({ hasText: /\+\d/ }).first()).toBeVisible()
  await lines(app).first().click()
  await expect.poll(app.address).toContain('/pages/mine/bill/billDetail')
  // After a reload nothing held in memory is left, so the detail page has to find the bill again.
  await page.reload()
  await expect(app.top.getByText('-8.2', { exact: true })).toBeVisible()
  await expect(app.top.locator('.van-cell', { hasText: '付款方式' })).toContainText((await server.records('settleIns')).find(one => one.createBy === people.driver.id).bankName)
})

test('on a slow line, a withdrawal that was cancelled doesn\'t go out while the user enters another sum', async ({ app }) => {
  const sent = app.requests('/merchantRefundAmount')
  await app.setLogin('driver')
  await app.start(billPage)
  await expect(wallet(app).nth(1)).toHaveText(/\d/)
  // Holds the account query, so that the confirmation of 100 is still waiting when the user
  // cancels. A request that survives the cancelling would go out after release().
  const release = await app.holdRequests('**/payMerchantManagement/queryByUserId*')
  await app.tap('提现')
  const field = app.top.getByPlaceholder('请输入提款金额')
  await field.fill('100')
  await app.tap('确认提现')
  await app.tap('取消')
  await app.tap('提现')
  await field.fill('5')
  release()
  await expect(app.top.getByText(/尾号\d{4}$/)).toBeVisible()
  // Waits until no button is loading, so that the next tap meets a form that is ready.
  await expect(app.top.locator('.van-button--loading')).toHaveCount(0)
  await app.tap('确认提现')
  await expect(app.toast).toHaveText('提现申请已提交')
  // The form takes yuan and the request carries hundredths: 5 becomes 500. A leftover of the
  // cancelled attempt would appear as a further entry.
  expect(sent.map(one => one.postDataJSON().amount)).toEqual([500])
})

test('a link to a bill that the server doesn\'t know shows neither a sum nor a state', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start(`/pages/mine/bill/billDetail?id=7&payAmount=8888&billStatus=revenue&payerId=1&createTime=${chinaTime().format('YYYY-MM-DD')}`)
  // Has to come before the count below, which would also be 0 on a page that has not rendered yet.
  await expect(app.top.getByText('暂无数据')).toBeVisible()
  await expect(app.top.getByText(/8888|已到账/)).toHaveCount(0)
})

test('after a withdrawal whose response was lost, the lower balance tells the user that it has succeeded, and the same amount is not withdrawn again unasked, not even minutes later in the next month', async ({ app, page, server }) => {
  // A server that doesn't recognise a repeated request
  await page.route('**/withdrawalHistory/merchantRefundAmount', route => route.fallback({ headers: { ...route.request().headers(), 'idempotency-key': '' } }))
  await app.loseResponse('withdrawalHistory/merchantRefundAmount')
  const lastDay = chinaTime().endOf('month').format('YYYY-MM-DD')
  // The explicit offset fixes the moment in China time, whatever time zone the test machine uses.
  const beforeMidnight = new Date(`${lastDay}T23:55:00+08:00`)
  await page.clock.setFixedTime(beforeMidnight)
  // The fixed clock applies to the browser page alone. Rewriting createTime puts the withdrawals
  // in the list at 23:55 too, so that they fit the time the page believes in.
  await page.route('**/queryBillList?*', async route => {
    const reply = await (await route.fetch()).json()
    for (const one of reply.result.records) if (one.billStatus === 'withdrawal') one.createTime = `${lastDay} 23:55:00`
    await route.fulfill({ json: reply })
  })
  await app.setLogin('driver')
  await app.start(billPage)
  await expect(wallet(app).nth(1)).toHaveText(/\d/)
  const available = Number(await wallet(app).nth(1).textContent())
  // Returns right after the tap, without waiting for a result. The callers therefore wait for a
  // toast, a dialog or the server's count.
  const withdraw = async () => {
    await app.tap('提现')
    await app.top.getByPlaceholder('请输入提款金额').fill('8.2')
    await app.tap('确认提现')
  }
  const withdrawals = async () => (await server.records('bills')).filter(one => one.billStatus === 'withdrawal').length
  await withdraw()
  await expect(app.toast).toHaveText('提现申请已提交')
  await expect(wallet(app).nth(1)).toHaveText(String((available * 100 - 820) / 100))
  expect(await withdrawals()).toBe(1)

  // Ten minutes are 600,000 ms: 23:55 on 31 January becomes 00:05 on 1 February. A search for the
  // earlier withdrawal in the current month alone would miss it.
  await page.clock.setFixedTime(beforeMidnight.getTime() + 600_000)
  await withdraw()
  await expect(app.dialog).toContainText('刚才的提现已提交')
  await app.dialog.getByText('不用了').click()
  await expect(app.dialog).toHaveCount(0)
  expect(await withdrawals()).toBe(1)
  // Once the question has been declined, the same amount goes through without another one. The
  // count is polled because withdraw() does not wait for the server.
  await withdraw()
  await expect.poll(withdrawals).toBe(2)
})

test('the filters choose the bills, which stay visible after a network error', async ({ app, page }) => {
  // Holds one string per list request. An absent parameter joins as an empty text, so 'person
  // 2025-03  ' has neither income nor payOut, and 'person 2025-03  1' has payOut=1.
  const queries: string[] = []
  const lastQuery = () => queries.at(-1)
  page.on('request', request => {
    const { pathname, searchParams: data } = new URL(request.url())
    if (pathname.endsWith('/queryBillList')) queries.push(['payRole', 'payTime', 'income', 'payOut'].map(name => data.get(name)).join(' '))
  })
  // Menu 0 holds the direction of payment and menu 1 the month. The visible filter skips equal
  // texts in a dropdown that is closed.
  const choose = async (menu: number, choice: string) => {
    await app.top.locator('.van-dropdown-menu__item').nth(menu).click()
    await app.top.locator('.van-dropdown-item').getByText(choice, { exact: true }).filter({ visible: true }).click()
  }

  const [year, month] = chinaTime().format('YYYY-MM').split('-') as [string, string]
  const lastYear = Number(year) - 1
  await app.setLogin('farmer')
  await app.start(billPage)
  await expect(sums(app)).toBeVisible()
  // Comparing the whole list shows that opening the page sends a single query.
  expect(queries).toEqual([`person ${year}-${month}  `])

  await choose(1, `${lastYear}年`)
  await app.tap('确认')
  await expect.poll(lastQuery).toBe(`person ${lastYear}-${month}  `)
  // Switching sides must keep the chosen month; only the role may change.
  for (const [side, role] of [['企业', 'company'], ['个人', 'person']] as const) {
    await app.tap(side)
    await expect.poll(lastQuery).toBe(`${role} ${lastYear}-${month}  `)
  }
  await choose(1, `${year}年`)
  await app.tap('确认')
  await choose(0, '支出')
  await expect.poll(lastQuery).toBe(`person ${year}-${month}  1`)

  // With expenses chosen, the income is 0. Waiting for it makes sure that the lines saved next
  // belong to this filter.
  await expect(sums(app)).toContainText('收入 ￥0')
  const shown = await lines(app).allTextContents()
  await page.route('**/queryBillList?*', route => route.abort())
  await choose(0, '收入')
  await expect(app.toast).toHaveText('暂无网络连接')
  expect(await lines(app).allTextContents()).toEqual(shown)

  await app.top.locator('.van-dropdown-menu__item').first().click()
  await expect(app.top.locator('.van-dropdown-item').first()).toBeVisible()
  // The first step back closes the open menu and stays on the page; the second one leaves it.
  await app.back()
  await expect(app.top.locator('.van-dropdown-item').first()).toBeHidden()
  await expect.poll(app.address).toBe(billPage)
  await app.back()
  await expect.poll(app.address).not.toBe(billPage)
})

test('a worker without a merchant account sees the bills, and is led to open an account for withdrawals', async ({ app }) => {
  await app.setLogin('worker')
  await app.start('/pages/mine/mine')
  await app.tap('账单')
  await expect(sums(app)).toBeVisible()
  await app.tap('提现')
  await app.tap('去开通收款账户')
  await expect.poll(app.address).toBe('/pages/settleIn/settleIn')
})

test('a refund request for a shipped order sends its reason to the shop, and switching its type keeps what was entered', async ({ app, page, server }) => {
  const order = (await server.records('supplyOrders')).find(one =>
    one.createBy === people.farmer.id && one.agriculturalOrderStatus === SupplyOrderState.shipped && one.trackingNumber)
  // Needed for the jump in time near the end of the test.
  await page.clock.install()
  await app.setLogin('farmer')
  // The price in the link is wrong on purpose; the page must show the one from the order's record.
  await app.start(`/pages/order/refund?id=${order.id}&totalOrderPrice=8888`)
  await expect(app.top.getByText('商品已发货，可能出现订单拦截失败，请关注订单详情')).toBeVisible()
  const submit = async (button: string) => {
    await app.top.getByRole('button', { name: button, exact: true }).click()
    await app.tap('确认')
  }
  await app.top.getByText('退款原因:').click()
  await app.tap('发货时间问题')
  await app.tap('确定')
  // This reason is not offered for goods that have arrived
  await app.tap('已收到货')
  await expect(app.top.locator('.van-cell', { hasText: '申请原因:' })).toContainText('请选择退款原因')
  await submit('申请售后')
  await expect(app.toast).toHaveText('请选择退款原因')

  await app.top.getByPlaceholder('请描述申请售后的具体原因').fill('袋子破了')
  await app.top.getByText('申请原因:').first().click()
  await app.tap('与描述不符')
  await app.tap('确定')
  // '原因:' is part of both '退款原因:' and '申请原因:', so this locator works for either type of request.
  const reason = app.top.locator('.van-cell', { hasText: '原因:' })
  await expect(reason).toContainText('与描述不符')
  await expect(app.top.getByText(`￥${Number(order.totalOrderPrice).toFixed(2)}`)).toBeVisible()

  // Each type of request keeps its own reason
  await app.tap('未收到货')
  await expect(reason).toContainText('发货时间问题')
  await page.route('**/agriculturalMaterialOrder/edit', route => route.abort(), { times: 1 })
  // The wait starts together with the tap, since a request sent before it would be missed.
  const [sent] = await Promise.all([page.waitForRequest('**/agriculturalMaterialOrder/edit'), submit('申请退款')])
  // The explanation was typed under the other type, yet goes along: the types share it, while the
  // reason is separate.
  expect(sent.postDataJSON()).toMatchObject({ reasonRefund: '2', refundReasonExplain: '袋子破了' })
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.tap('已收到货')
  await expect(reason).toContainText('与描述不符')
  // What the user changes before the answer belongs to no request
  const release = await app.holdRequests('**/queryOrderInfoById?*')
  // The order query is held, so the changes below happen while this request is still under way.
  await submit('申请售后')
  await app.top.getByPlaceholder('请描述申请售后的具体原因').fill('袋')
  await app.tap('未收到货')
  release()
  await expect(app.toast).toHaveText('已退款')
  expect(await app.phoneCalls('notify')).toMatchObject([[{ messageID: '7', title: '已退款' }]])
  const [afterSalesCase] = (await server.records('afterSales')).filter(one => one.orderId === order.id)
  // The stored text is '袋子破了', as it was on submitting, and not the later '袋'.
  expect(afterSalesCase).toMatchObject({ exchangeReasonText: '与描述不符', exchangeInstructions: '袋子破了' })
  // Moves the page's clock by two seconds, so that timers due by then fire without a real wait.
  await page.clock.fastForward(2000)
  await expect.poll(app.address).toBe(`/pages/order/detail?id=${order.id}`)

  // The shop approves, and then the money is back. Whoever has missed the answer asks again
  for (let step = 0; step < 2; step++) await server.command('hurry')
  await app.start(`/pages/order/refund?id=${order.id}`)
  await app.top.getByText('退款原因:').click()
  await app.tap('发货时间问题')
  await app.tap('确定')
  await submit('申请退款')
  await expect(app.toast).toHaveText('已退款')
})
