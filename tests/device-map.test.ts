/*
 * Drives the well map in a browser, both as an app page and as a stand-alone web page, and checks
 * markers, counts, toasts and addresses. The tests feed the page by intercepting the request for
 * the list of wells, mostly with answers built from one shared set of devices. Routes, position
 * and login are set before a page starts or reloads, since loading is what triggers the request.
 */
import { type App, expect, test, villagePosition } from './journey'

const place = { longitude: 115.5, latitude: 35.23, lng: '115.500000', lat: '35.230000' }
const meters = { online: '1', devStatus: '1', sumWater: 3800, sumEle: 1200 }
/**
 * The entries differ where the map has to decide something: a name with markup in it, a numeric
 * `online` of 0 without `longitude` and `latitude`, a `lng` of zero, which gets no marker in the
 * app, and a numeric id.
 */
const devices = [
  { id: '1791234567890123456', model: '1号<b>机井</b>', devSn: 'QH001', ...place, ...meters },
  { id: '1791234567890123457', model: '2号机井', devSn: 'QH002', lng: '115.7', lat: '35.23', ...meters, online: 0 },
  { id: '3', model: '没有位置', devSn: 'QH003', ...place, lng: '0.000000', ...meters },
  { id: 74933, model: '试验机井', devSn: 'QH033', ...place, lat: '35.33', latitude: 35.33, ...meters },
]
const list = { OnlineCount: 7, OfflineCount: 2, EquipmentList: devices }
const wells = '**/queryRemoteList*'

/**
 * Compared with an array, these labels must match in number and order too, so an extra marker
 * fails the test. The name with the b tags matches only if they are shown as text.
 */
const labels = (app: App) => app.top.locator('.marker span')
async function choose(app: App, city: string) {
  await app.top.locator('.page-content header button').click()
  await app.top.getByPlaceholder('请输入城市').fill(city)
  await app.top.getByRole('button', { name: city, exact: true }).click()
}

test('the map shows the wells of the chosen city, and a tap on a well opens its page', async ({ app, page }) => {
  await page.route(wells, route => route.fulfill({ json: { success: true, code: 200, result: list } }))
  await app.setOutcome('position', villagePosition)
  await app.setLogin('farmer')
  await app.store({ myCityObj: { name: '济南' } })
  await app.start('/pages/mine/map/map')
  await expect(labels(app)).toHaveText(['1号<b>机井</b>', '2号机井'])
  const bar = app.top.locator('.page-content header')
  await expect(bar).toHaveText('济南在线设备 7离线设备 2')

  // The route answers with 7 and 2 whatever is asked, so the zeros after this choice come from the
  // page itself.
  await choose(app, '济南')
  await expect(bar).toHaveText('济南在线设备 0离线设备 0')
  await expect(labels(app)).toHaveCount(0)
  const userPosition = app.top.locator('.leaflet-marker-icon')
  await expect(userPosition).not.toBeInViewport()
  await choose(app, '菏泽')
  await expect(bar).toHaveText('菏泽在线设备 7离线设备 2')
  // An expectation on a single element fails if the locator matches several, hence `last()` once
  // the wells are back.
  await expect(userPosition.last()).toBeInViewport()

  await app.top.getByAltText('2号机井').click()
  // The id must stay text on its way into the address. It is above 2^53, and as a number it would
  // round to the same value as the id of the first well.
  await expect.poll(app.address).toBe('/pages/mine/map/details?id=1791234567890123457&title=1791234567890123457&status=1&sumWater=3800&sumEle=1200&city=菏泽&online=0&sn=QH002')
})

test('wells that would cover each other are small points from afar, and pins with names when near', async ({ app, page }) => {
  // The two wells lie 0.001 degrees apart, about 90 metres here. `longitude` is copied unchanged,
  // so they differ in `lng` alone. The ids become 7 and 7.001, and the check for `id=7` accepts
  // either.
  const close = [0, 0.001].map(east => ({ ...devices[0], id: 7 + east, model: `向东${east}`, lng: String(115.481044 + east), lat: '35.235664' }))
  await page.route(wells, route => route.fulfill({ json: { success: true, code: 200, result: { ...list, EquipmentList: close } } }))
  await app.setOutcome('position', 'denied')
  await app.setLogin('farmer')
  await app.start('/pages/mine/map/map')
  const map = app.top.locator('.map-view')
  await expect(map.locator('canvas')).toBeVisible()
  await expect(map.locator('.marker')).toHaveCount(0)
  // Points on the canvas are no elements that a locator could find, so the test clicks the middle
  // of the map.
  await map.click()
  await expect.poll(app.address).toMatch('/pages/mine/map/details?id=7')
  await app.back()
  await map.hover()
  // One turn of the wheel may not zoom far enough, so the turn and the check repeat together. The
  // short timeout lets the next turn follow soon.
  await expect(async () => {
    await page.mouse.wheel(0, -300)
    await expect(labels(app)).toHaveText(['向东0', '向东0.001'], { timeout: 500 })
  }).toPass()
})

test('the map is shown even if the wells fail to load', async ({ app, page }) => {
  await page.route(wells, route => route.abort())
  await app.setOutcome('position', 'denied')
  await app.setLogin('farmer')
  await app.start('/pages/mine/map/map')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(app.top.locator('.map-view')).toBeVisible()
  // The route added last is asked first, so this one replaces the aborting one.
  await page.route(wells, route => route.fulfill({ json: { success: false, code: 500, message: '设备列表正在维护' } }))
  await page.reload()
  await expect(app.toast).toHaveText('设备列表正在维护')
  await expect(app.top.locator('.map-view')).toBeVisible()
})

test('the wells can be seen on a web page without the app', async ({ app, page, server }) => {
  const scripts: string[] = []
  // Has to listen before `goto`, or the script of the page would be missed.
  page.on('request', request => request.resourceType() === 'script' && scripts.push(request.url()))
  await page.goto(`${server.address}/static/amap/`)
  await expect(page).toHaveTitle('灌溉设备')
  const all = (await server.records('irrigationDevices')).length
  await expect(page.locator('.marker')).toHaveCount(all)
  expect(scripts).toHaveLength(1)

  // Some servers return the list without the usual envelope
  await page.route(wells, route => route.fulfill({ json: list }))
  await page.reload()
  await expect(page.locator('header')).toHaveText('在线设备 7台离线设备 2台')
  const details = page.getByRole('listitem')
  await expect(details).toHaveText(['试验机井', '1200°', '3800m³'])
  await page.getByAltText('1号<b>机井</b>').click()
  await expect(details.first()).toHaveText('1号<b>机井</b>')
  // Three markers for four devices: one entry is left out here too.
  await expect(page.locator('.marker')).toHaveCount(3)
  expect(app.errors).toEqual([])
})
