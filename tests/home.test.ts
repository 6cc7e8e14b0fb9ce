/*
 * Drives the home page in a browser, from the pop-ups at start to the endless feed of work
 * records. Tests first prepare the world: a login, answers of the phone such as its position, and
 * routes that abort, hold or rewrite requests. Only then do they start the app, because the page
 * asks for these while it loads. After that they act through visible texts and compare the screen
 * with the records on the server.
 */
import { WorkState } from '../src/domain/farmWork'
import { expect, test, villagePosition } from './journey'

const jinan = { longitude: 117.02, latitude: 36.66 }

test('the home page shows new coupons only once, and then unread messages, weather and entries', async ({ app, server, page }) => {
  await app.setLogin('farmer')
  // 120 is above what the badge can show, so the page has to display 99+ further down.
  await server.command('setUnread', 'farmer', 120)
  await app.setOutcome('position', villagePosition)
  await app.start('/pages/index/index')

  await expect(app.top.getByText('恭喜您获得以下优惠券')).toBeVisible()
  // The tab bar stays hidden as long as the coupons are open, so they must be closed before the
  // rest of the page is checked.
  await expect(page.locator('.tab-bar')).toBeHidden()
  await app.top.getByLabel('关闭').click()
  await expect(page.locator('.tab-bar')).toBeVisible()
  await expect(app.top.getByText('99+')).toBeVisible()
  await expect(app.top.getByText('°C')).toBeVisible()

  await app.tap('农业保险')
  await expect(app.toast).toHaveText('暂未开发')
  // Polled, because the visit may reach the server after the toast appears. The exact list also
  // proves that one tap records one visit.
  await expect.poll(async () => (await server.records('visits')).map(one => one.moduleName)).toEqual(['农业保险'])

  await app.tap('天气预报')
  await app.top.getByLabel('回到首页').click()
  await expect(app.top.getByText('实时农业需求信息')).toBeVisible()
  await expect(app.top.getByText('恭喜您获得以下优惠券')).toBeHidden()
})

test('after a start without a network, one tap loads the whole home page', async ({ app, page }) => {
  const operations = /getListByState|getHotWords|queryWorkListApp|geocode/
  await page.route(operations, route => route.abort())
  // Outcomes are used up in order, as the face checks in identity.test.ts show, so a second
  // position is there for the reload.
  for (let time = 0; time < 2; time++) await app.setOutcome('position', jinan)
  await app.start('/pages/index/index')
  const reload = app.top.getByText('暂无网络连接')
  await expect(reload).toBeVisible()
  await expect(app.top.locator('.modules')).toHaveCount(0)
  // The routes must go before the tap, or the reload would fail like the start did.
  await page.unroute(operations)
  await reload.click()
  await expect(app.top.locator('.record-card').first()).toBeVisible()
  await expect(app.top.getByText('小麦收割机')).toBeVisible()
  await expect(app.top.getByText('济南市')).toBeVisible()
  await app.tap('我的农机')
  await expect.poll(app.address).toBe('/pages/login/login')
})

test('on the smallest phone the search suggestion fits, and the publish button covers no entry', async ({ app, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await app.setOutcome('position', villagePosition)
  await app.start('/pages/index/index')
  // Compares the lower edge of the entry with the upper edge of the button: an entry at y 400 with
  // height 60 ends at 460, so the button has to begin at 460 or below.
  const [entry, publishButton] = await Promise.all([app.top.getByText('农业保险').boundingBox(), app.top.getByText('发布', { exact: true }).boundingBox()])
  expect(entry!.y + entry!.height).toBeLessThanOrEqual(publishButton!.y)
  const suggestion = app.top.locator('.search .word', { hasText: '小麦收割机' })
  // The suggestions rotate, so this one may appear late
  expect(await suggestion.evaluate(element => element.scrollWidth <= element.clientWidth, undefined, { timeout: 30_000 })).toBe(true)
})

test('the home feed loads to its end and keeps its scroll position, and visitors have to log in to open a record', async ({ app, server, page }) => {
  await app.setOutcome('position', villagePosition)
  await app.start('/pages/index/index')
  const works = await server.records('works')
  await expect(app.top.locator('.record-card').first()).toContainText(works[0].workTitle)

  const end = app.top.getByText('没有更多了')
  // Scrolling once may only trigger the next page, so the loop scrolls again until the end mark is
  // in view. The short timeout keeps a failed round from waiting long.
  await expect(async () => {
    await page.mouse.wheel(0, 3000)
    await expect(end).toBeInViewport({ timeout: 100 })
  }).toPass()
  // Cards far outside the screen are removed from the document
  expect(await app.top.locator('.record-card').count()).toBeLessThan(40)
  // Takes the last published work, since the feed need not end with the last work on the server.
  // One contact may have several cards, hence the final last().
  const last = app.top.locator('.record-card', { hasText: works.findLast(one => one.farmState === WorkState.published).contactName }).last()
  await last.scrollIntoViewIfNeeded()
  await app.tap('搜索')
  await expect.poll(app.address).toBe('/pages/searchCommon/searchCommon')
  await app.back()
  await expect.poll(app.address).toBe('/pages/index/index')
  // Nothing scrolls after going back, so the card is in view only if the position was kept.
  await expect(last).toBeInViewport()
  await last.click()
  await expect.poll(app.address).toBe('/pages/login/login')
})

test('the home feed is still there when the user returns to the page, and loads more on scrolling', async ({ app, page }) => {
  await app.setOutcome('position', villagePosition)
  await app.start('/pages/index/index')
  const cards = app.top.locator('.record-card')
  await expect(cards.first()).toBeVisible()

  // Held before leaving the page, so the eight cards seen on return can't come from a new answer.
  const release = await app.holdRequests('**/queryWorkListApp*')
  await app.tap('天气预报')
  await app.top.getByLabel('回到首页').click()
  await expect(cards).toHaveCount(8)
  await expect(async () => {
    await page.mouse.wheel(0, 3000)
    await expect(app.top.getByText('正在加载中...')).toBeInViewport({ timeout: 100 })
  }).toPass()
  release()
  await expect.poll(() => cards.count()).toBeGreaterThan(8)
})

test('the home feed goes on when new records have moved all known ones to the next page', async ({ app, page }) => {
  await app.setOutcome('position', villagePosition)
  await page.route('**/queryWorkListApp*', route => {
    const asked = route.request().postDataJSON()
    // Shifts the pages by one: page 1 stays 1, 2 becomes 1 and 3 becomes 2. The second request
    // thus repeats known records, and the feed must ask for a third page to find new ones.
    return route.continue({ postData: { ...asked, pageNo: Math.max(1, asked.pageNo - 1) } })
  })
  await app.start('/pages/index/index')
  const cards = app.top.locator('.record-card')
  await expect(cards).toHaveCount(8)
  await expect(async () => {
    await page.mouse.wheel(0, 3000)
    expect(await cards.count()).toBeGreaterThan(8)
  }).toPass()
})

test('the app cannot be used until a new version is installed', async ({ app, page }) => {
  await app.setLogin('farmer')
  // The handler below reads this variable at every request, so assigning it later changes the
  // answer after the reload.
  let installationPackage = ''
  await page.route('**/getAppPackageByType*', route => route.fulfill({
    json: { success: true, code: 200, result: { appVersionCode: 154, appVersion: '1.5.4', installationPackage, updateInstructions: '更快了' } },
  }))
  await app.setOutcome('position', villagePosition)
  await app.start('/pages/index/index')
  await app.tap('立即更新')
  await expect(app.toast).toHaveText('链接地址出错，请稍后再试')
  await expect(page.locator('.tab-bar')).toBeHidden()
  // The user can't get around the update: no coupons open above it, and it covers the whole screen
  await expect(app.top.getByText('恭喜您获得以下优惠券')).toBeHidden()
  expect((await app.top.boundingBox())!.height).toBe(page.viewportSize()!.height)

  installationPackage = '/splash.svg'
  await page.reload()
  await app.tap('立即更新')
  // The calls add up: one after the first tap, two after the next, which shows that the
  // installation can be started again.
  await expect.poll(() => app.phoneCalls('install')).toHaveLength(1)
  await app.tap('更新')
  await expect.poll(() => app.phoneCalls('install')).toHaveLength(2)
})
