/*
 * Checks the page on which a user chooses a coupon for an order, opened directly or from the
 * checkout. The answers for the coupon list are made up in the browser, mostly from 25 fixed
 * coupons in pages of ten, so the tests know which coupon stands at which index. Routes have to be
 * registered before the page opens, and where two match the same request, Playwright asks the
 * later one first. Several tests use this to put a special answer on top of the general one.
 */
import { people } from '../server/seed/users'
import { MachineState } from '../src/domain/machine'
import { type App, expect, test } from './journey'

/**
 * Index, id and amount go together: index 2 is coupon '3' with an amount of 3 and couRecId '103'.
 * The last one, index 24, starts in 2099 and therefore can't be used yet.
 */
const coupons = Array.from({ length: 25 }, (_, index) => ({
  id: `${index + 1}`, couRecId: `${index + 101}`, couponType: '满减券', couponAmount: index + 1, couponName: `第${index + 1}张`, suitCategory: 'material',
  writeOffStart: index === 24 ? '2099-01-01' : '2026-01-01', writeOffEnd: '2099-12-31', userInstruction: '',
}))

/** Opens the coupon list as the checkout does, with ten coupons on a page. Returns the numbers of the requested pages. */
async function openCoupons(app: App, id: string) {
  const requestedPages: number[] = []
  // Page 3 gets slice(20, 30), which holds the remaining five coupons, and page 4 gets slice(30,
  // 40), which is empty. The empty page is what tells the list to stop.
  await app.page.route('**/queryMaxCouponAmount?*', route => {
    const page = Number(new URL(route.request().url()).searchParams.get('pageNo'))
    requestedPages.push(page)
    return route.fulfill({ json: { success: true, result: coupons.slice((page - 1) * 10, page * 10) } })
  })
  await app.setLogin('farmer')
  await app.start(`/pages/identifyOrder/orderCoupon/orderCoupon?id=${id}&suitCategory=material`)
  await expect(app.top.getByRole('article').first()).toBeVisible()
  return requestedPages
}

/**
 * Counts from 0, so the radio at index 2 belongs to coupon '3'.
 */
const radio = (app: App, index: number) => app.top.getByRole('radio').nth(index)
/** The coupon that the checkout will use. */
const chosenCoupon = (app: App) => app.page.evaluate(() =>
  (document.querySelector('#app') as any).__vue_app__.config.globalProperties.$pinia.state.value.user.checkRadio.id)

test('the list loads coupons until a page is empty, and the chosen coupon stays ticked meanwhile', async ({ app }) => {
  const requestedPages = await openCoupons(app, '12')
  await radio(app, 2).click()
  const last = app.top.getByText('没有更多了')
  // More coupons arrive after scrolling, so scrolling once isn't enough. The short timeout makes a
  // failed attempt end quickly and scroll again to the new last card.
  await expect(async () => {
    await app.top.getByRole('article').last().scrollIntoViewIfNeeded()
    await expect(last).toBeVisible({ timeout: 300 })
  }).toPass()
  await expect(app.top.getByRole('article')).toHaveCount(25)
  // The third page is already short with its five coupons, yet the list asks for a fourth and ends
  // on the empty one.
  expect(requestedPages).toEqual([1, 2, 3, 4])
  // Coupon 25 isn't valid yet. Tapping it must show the reason and leave coupon 3 chosen, both on
  // the screen and in the store.
  await radio(app, 24).click()
  await expect(app.toast).toHaveText('还没到使用时间')
  await expect(app.top.getByRole('radio', { checked: true })).toHaveCount(1)
  await expect(radio(app, 2)).toBeChecked()
  expect(await chosenCoupon(app)).toBe('3')
})

test('the coupon of the checkout is ticked until a tap removes it, and only one coupon shows its terms at a time', async ({ app }) => {
  await openCoupons(app, '2')
  await expect(radio(app, 1)).toBeChecked()
  // The tick comes from the id in the address. The store has no chosen coupon yet at this point,
  // nor after the tap that removes the tick.
  expect(await chosenCoupon(app)).toBeUndefined()
  await radio(app, 1).click()
  await expect(app.top.getByRole('radio', { checked: true })).toHaveCount(0)
  expect([await chosenCoupon(app), await app.stored('raidoVal')]).toEqual([undefined, 1])

  const arrow = app.top.getByRole('button', { name: '使用说明' })
  await arrow.nth(0).click()
  await arrow.nth(1).click()
  await expect(app.top.getByRole('heading', { name: '使用说明' })).toHaveCount(1)
  await arrow.nth(1).click()
  await expect(app.top.getByRole('heading', { name: '使用说明' })).toHaveCount(0)
})

test('a user without coupons sees the empty message, also while the list is loading', async ({ app, page }) => {
  await page.route('**/queryMaxCouponAmount?*', route => route.fulfill({ json: { success: true, result: [] } }))
  // Holding the requests makes the loading phase last until release, so the message can be checked
  // once before and once after the answer.
  const release = await app.holdRequests('**/queryMaxCouponAmount?*')
  await app.setLogin('farmer')
  await app.start('/pages/identifyOrder/orderCoupon/orderCoupon?suitCategory=material')
  await expect(app.top.getByText('暂无数据')).toBeVisible()
  release()
  await expect(app.top.getByText('暂无数据')).toBeVisible()
  await expect(app.top.getByText('确定')).toBeHidden()
})

test("the chooser shows no coupon before the checkout's coupon has come or can't come, and then stays where the user scrolls it", async ({ app, page, server }) => {
  const machine = (await server.records('machines')).find(one => one.createBy === people.driver.id && one.onState === MachineState.open)
  // Called for its login and its coupon routes; the page it opens is left again below.
  await openCoupons(app, '')
  // The checkout gets coupon 15 as its best one. It is on the second page of the list, so the
  // chooser can't tick it after loading just the first.
  await page.route('**/queryMaxCouponAmount?maxCouponOrder=1*', route => route.fulfill({ json: { success: true, result: [coupons[14]] } }))
  const release = await app.holdRequests('**/queryMaxCouponAmount?*pageNo=2*')
  const openFromCheckout = async () => {
    await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
    await app.top.locator('.van-cell', { hasText: '优惠券' }).click()
  }
  // Starts waiting before the chooser opens, or the request could already be gone.
  const secondPage = page.waitForRequest('**/queryMaxCouponAmount?*pageNo=2*')
  await openFromCheckout()
  await secondPage
  await expect(app.top.getByText('正在加载中...')).toBeVisible()
  await expect(app.top.getByRole('article')).toHaveCount(0)
  release()
  await expect(radio(app, 14)).toBeChecked()
  await expect(radio(app, 14)).toBeInViewport()

  // Scrolling down and up again loads the rest. The list must then stay at the top and not jump
  // back to the ticked coupon 15.
  await radio(app, 0).scrollIntoViewIfNeeded()
  await app.top.getByRole('article').last().scrollIntoViewIfNeeded()
  await radio(app, 0).scrollIntoViewIfNeeded()
  await expect(app.top.getByRole('article')).toHaveCount(25)
  await expect(radio(app, 0)).toBeInViewport()

  // With the second page failing, coupon 15 can't come. The ten coupons of the first page must
  // appear nevertheless.
  await page.route('**/queryMaxCouponAmount?*pageNo=2*', route => route.abort())
  await openFromCheckout()
  await expect(app.top.getByRole('article')).toHaveCount(10)
})

test('a coupon that was removed from a hire can be chosen again with a tap anywhere on it', async ({ app, server }) => {
  const machine = (await server.records('machines')).find(one => one.createBy === people.driver.id && one.onState === MachineState.open)
  const row = app.top.locator('.van-cell', { hasText: '优惠券' })
  await app.setLogin('farmer')
  await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
  // The first round removes the coupon that the checkout had picked, so the row asks for a choice
  // again. The second round taps the same coupon and gets the 30 yuan discount back.
  for (const shown of ['请选择优惠券', '-￥30']) {
    await row.click()
    await app.top.getByText('立减30元').click()
    await app.tap('确定')
    await expect(row).toContainText(shown)
  }
})
