/*
 * Checks the list of nearby places and the address map against a phone that gives its position,
 * refuses it or never answers. Some tests prepare the answers with `setOutcome`, others replace
 * the browser's own position function. Both have to happen before `app.start`, because the page
 * may ask as soon as it opens.
 */
import { expect, test } from './journey'

const nearby = '/pages/secondaryPage/nearbyAddress/nearbyAddress'

test('typing narrows the list of nearby places, clearing the field restores it, and a tap picks a place', async ({ app }) => {
  await app.start(`${nearby}?&longitude=115.502182&latitude=35.230522&poiName=桂芳农资店`)
  // The search field is a `.van-cell` as well and must not count as a place.
  const rows = app.top.locator('.van-cell:not(.van-search .van-cell)')
  await expect(rows.filter({ has: app.page.locator('.tick') })).toHaveText(['桂芳农资店'])
  const all = await rows.count()
  // The address already contains a position, so the phone must not be asked for one.
  expect(await app.phoneCalls('position')).toEqual([])

  const field = app.top.getByPlaceholder('请输入你的位置')
  await field.fill('店')
  await expect(rows).toHaveText(['青垄禾旗舰店', '桂芳农资店', '丰收种子化肥店'])
  await field.fill('化肥店')
  await field.fill('店')
  // A search narrows the rows already shown: after 化肥店 has left one row, 店 does not bring back the
  // other two. Only clearing the field does, and a single space counts as cleared.
  await expect(rows).toHaveText(['丰收种子化肥店'])
  await field.fill(' ')
  await expect(rows).toHaveCount(all)

  await app.tap('青禾小学')
  await expect.poll(app.address).toBe('/pages/secondaryPage/busyFarming?location=115.49845,35.23289&poiName=青禾小学')
})

test('the list of nearby places says when the phone has no position, and can ask for it again', async ({ app }) => {
  // The outcomes are used in order: the first request is denied, and the one after 重新定位 gets the
  // coordinates.
  await app.setOutcome('position', 'denied')
  await app.setOutcome('position', { longitude: 115.51024, latitude: 35.23217 })
  await app.start(nearby)
  await expect(app.toast).toHaveText('获取位置信息失败')
  await app.tap('重新定位')
  await expect(app.top.locator('.here')).toContainText('青禾村1号机井')
})

test('the address map is hidden while the phone asks for permission to use its position', async ({ app, page }) => {
  await page.addInitScript(() => {
    // The replacement keeps the callback until the test sends a `refuse` event, so the permission
    // question stays open as long as the checks need.
    navigator.geolocation.getCurrentPosition = (_, refuse) =>
      addEventListener('refuse', () => refuse!({ code: 1, PERMISSION_DENIED: 1 } as GeolocationPositionError))
  })
  await app.start('/pages/positioningAddress/positioningAddress')
  await expect(app.top.getByText('获取您的地理位置，方便您添加收货地址。')).toBeVisible()
  await expect(app.top.locator('.map-view')).toHaveCount(0)
  await page.evaluate(() => dispatchEvent(new Event('refuse')))
  await expect(app.toast).toHaveText('获取位置信息失败')
  await expect(app.top.locator('.map-view')).toBeVisible()
  await expect(app.top.getByText('权限提示')).toBeHidden()
})

test('the address map stays visible while the phone looks for its position, and places can be picked although it never finds it', async ({ app, page, context }) => {
  await context.grantPermissions(['geolocation'])
  await page.addInitScript(() => {
    navigator.geolocation.getCurrentPosition = () => {}
  })
  // The clock has to be replaced before the page starts its timers, so that 15 seconds can pass
  // below without real waiting.
  await page.clock.install()
  await app.setOutcome('permission', 'granted')
  await app.start('/pages/positioningAddress/positioningAddress')
  await expect(app.top.locator('.map-view')).toBeVisible()
  await expect(app.top.getByText('权限提示')).toBeHidden()
  await page.clock.fastForward(15_000)
  await expect(app.top.getByText('桂芳农资店')).toBeVisible()
})
