import { type App, chineseKeyboard, expect, test } from './journey'

test('a search finds suggestions and machines, can be filtered by price and is kept in the search history', async ({ app, server, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/searchCommon/searchCommon')
  const field = app.top.getByRole('searchbox')
  await field.fill('玉米')
  const suggestion = app.top.locator('li', { hasText: '找人掰玉米' })
  await expect(suggestion).toBeVisible()
  await (await chineseKeyboard(page)).compose('shou')
  await suggestion.locator('mark').tap()
  await expect(app.top.locator('.record-card').first()).toContainText('找人掰玉米')

  await field.fill('玉米')
  await field.press('Enter')
  await app.tap('农机')
  const prices = app.top.locator('.record-card .price')
  await expect(prices.first()).toBeVisible()
  const highestPrice = Math.max(...(await prices.allTextContents()).map(text => Number(/\d+/.exec(text))))
  await app.top.getByLabel('筛选').click()
  await app.top.getByPlaceholder('自定义最高价格').fill(String(highestPrice - 1))
  await app.tap('确定')
  await expect(async () => {
    const found = (await prices.allTextContents()).map(text => Number(/\d+/.exec(text)))
    expect(found.length).toBeGreaterThan(0)
    expect(Math.max(...found)).toBeLessThan(highestPrice)
  }).toPass()

  // The price of a machine says nothing about a day's work
  await app.tap('农活')
  await expect(app.top.locator('.record-card').first()).toContainText('玉米')
  await app.top.getByLabel('筛选').click()
  await expect(app.top.getByPlaceholder('自定义最高价格')).toHaveValue('')
  await app.back()
  await app.tap('农机')
  await app.top.getByLabel('筛选').click()
  await expect(app.top.getByPlaceholder('自定义最高价格')).toHaveValue(String(highestPrice - 1))

  // The search history is kept, newest first, until the user deletes it
  expect((await server.records('searches')).map(one => one.searchTerm)).toEqual(['玉米', '找人掰玉米'])
  await page.reload()
  await expect(app.top.getByText('最近搜索')).toBeVisible()
  await app.top.getByLabel('删除最近搜索').click()
  await app.dialog.getByText('删除', { exact: true }).click()
  await expect(app.top.getByText('最近搜索')).toBeHidden()
})

test('an empty search field searches for the suggested word in it; emptied after a search, it returns to the start of the search page', async ({ app, server }) => {
  await app.setLogin('worker')
  await app.start('/pages/searchCommon/searchCommon')
  const field = app.top.getByRole('searchbox')
  await expect(field).toHaveAttribute('placeholder', /./)
  await field.press('Enter')
  await expect(app.top.locator('.record-card').first()).toBeVisible()

  await field.fill('没有这种东西(')
  await field.press('Enter')
  await expect(app.top.getByText('抱歉，没有搜到相关信息，看看其他的')).toBeVisible()
  const words = (await server.records('searches')).length
  await field.fill('')
  await field.press('Enter')
  await expect(app.top.getByText('大家都在搜')).toBeVisible()
  expect(await server.records('searches')).toHaveLength(words)
})

test('a late response for the previous search tab is dropped', async ({ app, page }) => {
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

test('the same word can be searched again after another one', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/searchCommon/searchCommon?searchText=玉米')
  const field = app.top.getByRole('searchbox')
  for (const word of ['苹果', '玉米']) {
    await field.fill(word)
    await field.press('Enter')
    await expect.poll(async () => (await server.records('searches'))[0]?.searchTerm).toBe(word)
  }
})

test('a search that fails without a network is repeated on a tap; shops are shown in two columns too', async ({ app, page }) => {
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
  ['another type of search results', '/pages/searchCommon/searchCommon?searchText=玉米', app => app.tap('农机')],
  ['another type of bills', '/pages/mine/bill/bill', async app => {
    await app.top.locator('.van-dropdown-menu__item').first().click()
    await app.top.locator('.van-dropdown-item').getByText('支出').click()
  }],
  ['the coupons about to expire', '/pages/mine/coupon/coupon', app => app.tap('即将过期')],
  ['the wells that a search finds', '/pages/mine/wellmanagement/wellmanagement', app => app.tap('搜索')],
]
for (const [name, address, choose] of lists) {
  test(`a list that was scrolled down shows ${name} from the top`, async ({ app, page }) => {
    await app.setLogin('farmer')
    await app.start(address)
    const scroller = app.top.locator('.page-scroller')
    const scrollTop = () => scroller.evaluate(one => one.scrollTop)
    await page.setViewportSize({ width: 375, height: 420 })
    await expect.poll(async () => {
      await scroller.evaluate(one => one.scrollTo(0, 500))
      return scrollTop()
    }).toBe(500)
    await choose(app)
    await expect.poll(scrollTop).toBe(0)
  })
}

test('after clearing the search field, the back button restores the results and the search text', async ({ app }) => {
  await app.start('/pages/searchCommon/searchCommon?searchText=玉米')
  await expect(app.top.locator('.record-card').first()).toBeVisible()
  await app.top.getByRole('searchbox').focus()
  await app.top.locator('.van-field__clear').tap()
  await expect(app.top.getByText('大家都在搜')).toBeVisible()
  await app.back()
  await expect(app.top.locator('.record-card').first()).toBeVisible()
  await expect(app.top.getByRole('searchbox')).toHaveValue('玉米')
})

for (const [address, placeholder, operation] of [
  ['/pages/knowledge/knowledge?id=1&name=小麦', '搜索知识库', 'variety'],
  ['/pages/positioningAddress/positioningAddress', '请输入你的位置', 'place/text'],
  ['/pages/mine/wellmanagement/wellmanagement', '请输入设备编码或名称', 'queryHydropowerListNoPage'],
]) {
  test(`spaces around a pasted word don't count, those inside do: ${placeholder}`, async ({ app, page }) => {
    await app.setLogin('farmer')
    await app.start(address)
    const field = app.top.getByPlaceholder(placeholder!)
    const asked = page.waitForRequest(request => {
      const { pathname, searchParams } = new URL(request.url())
      return pathname.includes(operation!) && [...searchParams.values()].includes('青禾 村')
    })
    await field.fill('  青禾')
    // A blank stays while the word behind it is corrected
    await field.pressSequentially(' 树')
    await field.press('Backspace')
    await field.pressSequentially('村 ')
    await field.press('Enter')
    await asked
  })
}
