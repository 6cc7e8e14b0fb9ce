import { type App, expect, test } from './journey'

test('a farmer looks for maize in every corner, and narrows what is found', async ({ app, village, page }) => {
  await app.signIn('farmer')
  await app.start('/pages/searchCommon/searchCommon')
  const field = app.top.getByRole('searchbox')
  await field.fill('玉米')
  await app.top.locator('li', { hasText: '找人掰玉米' }).click()
  await expect(app.top.locator('.record-card').first()).toContainText('找人掰玉米')

  await field.fill('玉米')
  await field.press('Enter')
  await app.tap('农机')
  const prices = app.top.locator('.record-card .price')
  await expect(prices.first()).toBeVisible()
  const dearest = Math.max(...(await prices.allTextContents()).map(text => Number(/\d+/.exec(text))))
  await app.top.getByLabel('筛选').click()
  await app.top.getByPlaceholder('自定义最高价格').fill(String(dearest - 1))
  await app.tap('确定')
  await expect(async () => {
    const found = (await prices.allTextContents()).map(text => Number(/\d+/.exec(text)))
    expect(found.length).toBeGreaterThan(0)
    expect(Math.max(...found)).toBeLessThan(dearest)
  }).toPass()

  // The words are there again next time, the newest first, until they are deleted
  expect((await village.records('searches')).map(one => one.searchTerm)).toEqual(['玉米', '找人掰玉米'])
  await page.reload()
  await expect(app.top.getByText('最近搜索')).toBeVisible()
  await app.top.getByLabel('删除最近搜索').click()
  await app.dialog.getByText('删除', { exact: true }).click()
  await expect(app.top.getByText('最近搜索')).toBeHidden()
})

test('an empty field looks for the hot word in it; once a word was typed it leads back to the start', async ({ app, village }) => {
  await app.signIn('worker')
  await app.start('/pages/searchCommon/searchCommon')
  const field = app.top.getByRole('searchbox')
  await expect(field).toHaveAttribute('placeholder', /./)
  await field.press('Enter')
  await expect(app.top.locator('.record-card').first()).toBeVisible()

  await field.fill('没有这种东西(')
  await field.press('Enter')
  await expect(app.top.getByText('抱歉，没有搜到相关信息，看看其他的')).toBeVisible()
  const words = (await village.records('searches')).length
  await field.fill('')
  await field.press('Enter')
  await expect(app.top.getByText('大家都在搜')).toBeVisible()
  expect(await village.records('searches')).toHaveLength(words)
})

test('a slow answer for the tab before does not come after all', async ({ app, page }) => {
  await page.route('**/queryComprehensiveList*', async route => {
    await new Promise(resolve => setTimeout(resolve, 700))
    await route.fallback()
  })
  await app.start('/pages/searchCommon/searchCommon?searchText=玉米')
  await app.tap('店铺')
  await expect(app.top.getByText('进店').first()).toBeVisible()
  await page.waitForTimeout(900)
  await expect(app.top.locator('.record-card', { hasNotText: '进店' })).toHaveCount(0)
})

test('a word that was tapped can be typed again after another one', async ({ app, village }) => {
  await app.signIn('farmer')
  await app.start('/pages/searchCommon/searchCommon?searchText=玉米')
  const field = app.top.getByRole('searchbox')
  for (const word of ['苹果', '玉米']) {
    await field.fill(word)
    await field.press('Enter')
    await expect.poll(async () => (await village.records('searches'))[0]?.searchTerm).toBe(word)
  }
})

test('a search without a network says so, and a tap tries again; shops show in either layout', async ({ app, page }) => {
  await app.start('/pages/searchCommon/searchCommon')
  const field = app.top.getByRole('searchbox')
  await expect(field).toHaveAttribute('placeholder', /./)
  await page.context().setOffline(true)
  await field.fill('玉米')
  await field.press('Enter')
  await expect(app.top.getByText('暂无网络连接')).toBeVisible()
  await page.context().setOffline(false)
  await app.tap('暂无网络连接')
  await expect(app.top.locator('.record-card').first()).toBeVisible()

  await app.top.getByLabel('两列显示').click()
  await expect(app.top.locator('.columns .record-card').first()).toBeVisible()
  await app.tap('店铺')
  await expect(app.top.getByText('进店').first()).toBeVisible()
})

const lists: [name: string, address: string, choose: (app: App) => Promise<void>][] = [
  ['another kind of what was found', '/pages/searchCommon/searchCommon?searchText=玉米', app => app.tap('农机')],
  ['the bills of another kind', '/pages/mine/bill/bill', async app => {
    await app.top.locator('.van-dropdown-menu__item').first().click()
    await app.top.locator('.van-dropdown-item').getByText('支出').click()
  }],
  ['the coupons that end soon', '/pages/mine/coupon/coupon', app => app.tap('即将过期')],
  ['the wells that were looked for', '/pages/mine/wellmanagement/wellmanagement', app => app.tap('搜索')],
]
for (const [name, address, choose] of lists) {
  test(`whoever has gone far down sees ${name} from the top`, async ({ app, page }) => {
    await app.signIn('farmer')
    await app.start(address)
    const scroller = app.top.locator('.page-scroller')
    const place = () => scroller.evaluate(one => one.scrollTop)
    await page.setViewportSize({ width: 375, height: 420 })
    await expect.poll(async () => {
      await scroller.evaluate(one => one.scrollTo(0, 500))
      return place()
    }).toBe(500)
    await choose(app)
    await expect.poll(place).toBe(0)
  })
}

test('whoever empties the field and comes back finds the results under their own words', async ({ app }) => {
  await app.start('/pages/searchCommon/searchCommon?searchText=玉米')
  await expect(app.top.locator('.record-card').first()).toBeVisible()
  await app.top.getByRole('searchbox').focus()
  await app.top.locator('.van-field__clear').tap()
  await expect(app.top.getByText('大家都在搜')).toBeVisible()
  await app.back()
  await expect(app.top.locator('.record-card').first()).toBeVisible()
  await expect(app.top.getByRole('searchbox')).toHaveValue('玉米')
})
