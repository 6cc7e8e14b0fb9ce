import { expect, test } from './journey'

const listPage = '/pages/secondaryPage/busyFarming'

test('workers and farm works can be sorted, and a reloaded list shows no record twice', async ({ app, page, server }) => {
  await app.start(listPage)
  const cards = app.top.locator('.record-card')
  const firstRecords = new Set<string>()
  // Farm works nearby need the position of the phone, which this test doesn't set
  for (const [list, orders] of [['找人帮', ['全部', '上新', '附近']], ['找农活', ['全部', '上新']]] as const) {
    await app.tap(list)
    for (const order of orders) {
      await app.tap(order)
      await expect(cards.first()).toBeVisible()
      firstRecords.add(String((await cards.allTextContents()).slice(0, 4)))
    }
  }
  expect(firstRecords.size).toBe(5)
  // The server stores places with hyphens, the cards show them without
  expect(String([...firstRecords])).toContain('山东省菏泽市')

  await app.tap('找人帮')
  await app.tap('全部')
  await expect(cards.first()).toBeVisible()
  await page.mouse.move(100, 600)
  const seen: string[] = []
  const end = app.top.getByText('没有更多了')
  const toEnd = () => expect(async () => {
    await page.mouse.wheel(0, 400)
    seen.push(...await cards.locator('h3').allTextContents())
    await expect(end).toBeInViewport({ timeout: 100 })
  }).toPass()
  await toEnd()
  const height = () => app.top.locator('.columns').evaluate(one => one.clientHeight)
  const before = await height()
  await app.tap('找人帮')
  await expect(end).not.toBeInViewport()
  await toEnd()
  expect(Math.abs(await height() - before)).toBeLessThan(5)
  const shown = (await server.records('workers')).filter(one => Number(one.receiveOrderStatus) === 1)
  expect(new Set(seen).size).toBe(shown.length)
})

test('farm works nearby need the position of the phone, and users can choose another place', async ({ app }) => {
  await app.start(listPage)
  await app.tap('找农活')
  await app.tap('附近')
  const allow = app.top.getByRole('button', { name: '开启' })
  await allow.click()
  await app.dialog.getByText('取消', { exact: true }).click()
  await expect(app.toast).toHaveText('您拒绝了位置权限')

  await app.setOutcome('position', 'denied')
  await app.setOutcome('position', { longitude: 115.44, latitude: 35.32 })
  await allow.click()
  await app.dialog.getByText('确定', { exact: true }).click()
  await expect(app.toast).toHaveText('获取位置失败，请检查权限设置')
  expect(await app.phoneCalls('openapp')).toEqual([['app-settings:']])

  const requests = app.requests('queryWorkListApp')
  await allow.click()
  await app.dialog.getByText('确定', { exact: true }).click()
  const cards = app.top.locator('.record-card')
  await expect(cards.first()).toContainText('马庄村')
  expect(requests[0]!.postDataJSON()).toMatchObject({ mapLongitude: '115.44', mapLatitude: '35.32', mapLongitudePerson: '115.44', mapLatitudePerson: '35.32' })
  await app.top.getByRole('button', { name: '马庄村' }).click()
  await expect.poll(app.address).toContain('/pages/secondaryPage/nearbyAddress/nearbyAddress?longitude=115.44&latitude=35.32&poiName=马庄村')
  await app.top.locator('.van-cell').filter({ hasText: '马庄村' }).last().click()
  await expect.poll(app.address).toContain(`${listPage}?location=`)
  await expect(app.top.getByRole('button', { name: '找人帮' })).toHaveAttribute('aria-pressed', 'true')
  await app.tap('找农活')
  await app.tap('附近')
  await expect(cards.first()).toContainText('马庄村')
  expect(await app.phoneCalls('position')).toHaveLength(2)
})

test('a place in the page address is ignored while the phone has no position', async ({ app, page }) => {
  await app.start(`${listPage}?location=115.5,35.2&poiName=青禾小学`)
  await app.tap('找农活')
  await app.tap('附近')
  await expect(app.top.getByText('需要获取您当前地理位置，推荐您附近的农活')).toBeVisible()
  await expect(page.getByText('青禾小学')).toHaveCount(0)
})

test('a failed search hides the old results, and a tap repeats it', async ({ app, context }) => {
  await app.start(`${listPage}?searchText=玉米&searchType=2`)
  const cards = app.top.locator('.record-card')
  await expect(cards.first()).toContainText('玉米')
  await expect(app.top.getByRole('button', { name: '找农活' })).toHaveAttribute('aria-pressed', 'true')
  await context.setOffline(true)
  const field = app.top.getByRole('searchbox')
  await field.fill('苹果')
  await field.press('Enter')
  await expect(app.top.getByText('暂无网络连接')).toBeVisible()
  await expect(cards).toHaveCount(0)
  // The empty list sends another request by itself, which has to fail too. This check waits for it
  await app.top.getByText('暂无网络连接', { exact: true }).click({ trial: true })
  await context.setOffline(false)
  await app.tap('暂无网络连接')
  await expect(cards.first()).toContainText('苹果')
})
