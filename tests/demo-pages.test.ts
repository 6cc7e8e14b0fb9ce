/*
 * Opens pages that show fixed sample contents and checks the number of cards, their grouping and
 * the way back. The expected numbers are written into the tests, so they have to change together
 * with the samples. The last test presses the buttons of a map page and checks that they reach the
 * phone without any visible effect.
 */
import { expect, test } from './journey'

test('the browsing history groups its entries by type and time', async ({ app }) => {
  await app.start('/pages/order/order')
  await app.tap('历史记录')
  // Playwright looks the locator up anew at each use, so it follows the tab that was tapped last.
  const shown = app.top.getByRole('tabpanel').filter({ visible: true })
  for (const [kind, dates, cards] of [
    // The news card draws nothing without an article
    ['资讯', ['一周内'], 0],
    ['找农活', ['今天', '一个月内'], 4],
    ['找人帮', ['一个年内'], 6],
    ['找农机', ['今天'], 1],
    ['找农资', ['一个月内', '一个年内'], 3],
    ['找专家', ['今天'], 2],
  ] as const) {
    await app.tap(kind)
    // The headings must match in number and order, whereas the cards below are counted over all
    // headings: two headings and four cards for 找农活.
    await expect(shown.getByRole('heading', { level: 2 })).toHaveText([...dates])
    await expect(shown.getByRole('article')).toHaveCount(cards)
  }
})

test('the space of a user shows posts by tab, and its back arrow returns to the farm work', async ({ app }) => {
  await app.start('/pages/farmWork/finishWork/finishWork')
  await app.tap('他的空间>')
  const posts = app.top.locator('.sample-cards').filter({ visible: true })
  // 动态 comes last because the check after the loop looks into the first card of that tab.
  for (const [tab, count] of [['赞过', 1], ['收藏', 2], ['评价过', 1], ['动态', 2]] as const) {
    await app.tap(tab)
    await expect(posts).toHaveCount(count)
  }
  await expect(posts.first().locator('.record-card')).toHaveCount(7)
  await app.top.locator('.van-nav-bar__left').click()
  await expect.poll(app.address).toBe('/pages/farmWork/finishWork/finishWork')
})

test('the gallery page draws its cards without a record', async ({ app }) => {
  await app.start('/pages/index/beifen')
  // All but the news card, which draws nothing without an article
  await expect(app.top.locator('h2 + :is(article, section)')).toHaveCount(11)
  await expect(app.top.getByText('已认证')).toBeVisible()
})

test('the buttons of the map test page ask for the phone position and change nothing on the screen', async ({ app }) => {
  // Three outcomes for three taps: a refusal and two different positions, so that a page reacting
  // to either would have a reason to change.
  for (const outcome of ['denied', { longitude: 115.5, latitude: 35.2 }, { longitude: 115.6, latitude: 35.3 }] as const) await app.setOutcome('position', outcome)
  await app.start('/pages/map/map')
  const buttons = app.top.getByRole('button')
  await expect(buttons.first()).toBeVisible()
  const before = await buttons.allTextContents()
  for (const button of ['打点', '打点', '更新位置']) await app.tap(button)
  // Without waiting for all three calls, the comparison below could run before the page had a
  // chance to change anything.
  await expect.poll(async () => (await app.phoneCalls('position')).length).toBe(3)
  expect(await buttons.allTextContents()).toEqual(before)
  await expect(app.toast).toBeHidden()
})
