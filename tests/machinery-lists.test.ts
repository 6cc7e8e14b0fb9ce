import type { Page } from '@playwright/test'
import { expect, test } from './journey'

const machineLists = '**/queryFarmMachineryListApp*'

/** Collects the data of each request that the page sends for a list. */
function recordRequests(page: Page, list = machineLists) {
  const requests: Record<string, unknown>[] = []
  page.on('request', request => {
    if (new RegExp(list.replaceAll('*', '')).test(request.url())) requests.push(request.postDataJSON())
  })
  return requests
}

test('a farmer narrows the machine list, opens a machine far down and returns to the same scroll position', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/secondaryPage/machinery?type=1')
  const cards = app.top.locator('.record-card')
  await expect(cards.first()).toBeVisible()
  await expect(cards.filter({ hasText: '品牌企业' })).toHaveCount(0)
  await app.tap('企业农机')
  await expect(cards.first()).toContainText('品牌企业')
  await app.tap('附近')
  await expect(cards.first()).toContainText('青禾村')
  await app.tap('个人农机')
  await expect(cards.first()).toContainText('都司镇')

  // A filter that is closed without confirming does not narrow the list
  await app.top.getByRole('button', { name: '筛选' }).click()
  await app.top.getByPlaceholder('自定义最高价格').fill('1')
  await app.top.getByLabel('关闭').click()
  await app.top.getByLabel('单列显示').click()
  const wideSeeder = cards.filter({ hasText: '宽幅' })
  await expect(async () => {
    await page.mouse.wheel(0, 400)
    await expect(wideSeeder).toBeInViewport({ timeout: 100 })
  }).toPass()
  await wideSeeder.click()
  await expect.poll(app.address).toMatch(/agricultural-machinery-details\?id=\d+&type=2$/)
  await app.back()
  await expect(wideSeeder).toBeInViewport()
})

test('in two columns a machine card leaves out tags that do not fit, instead of cutting them off', async ({ app }) => {
  await app.start('/pages/secondaryPage/machinery?type=1')
  const tags = app.top.locator('.record-card .one-line')
  await expect(tags.first()).toBeVisible()
  const cut = await tags.evaluateAll(rows => rows.flatMap(row => {
    const { right, bottom } = row.getBoundingClientRect()
    return [...row.children].slice(1).filter(tag => tag.getBoundingClientRect().top < bottom && tag.getBoundingClientRect().right > right + 1).map(tag => tag.textContent)
  }))
  expect(cut).toEqual([])
})

test('the machine list opened with a search text searches at once; a reset drops search and order, but keeps the text in the field', async ({ app, page }) => {
  const requests = recordRequests(page)
  await app.start('/pages/secondaryPage/machinery?type=1&searchText=收割机')
  const cards = app.top.locator('.record-card')
  await expect(cards.first()).toContainText('收割机')
  expect(requests[0]).toMatchObject({ searchValue: '收割机', type: 0, pageNo: 1, affiliation: 1 })

  await app.top.getByRole('button', { name: '筛选' }).click()
  await app.top.getByPlaceholder('自定义最低价格').fill('1000')
  await app.tap('确定')
  await expect(app.top.getByText('空空如也')).toBeVisible()
  await app.top.getByRole('button', { name: '筛选' }).click()
  await app.tap('重置')
  await expect(cards.filter({ hasText: '拖拉机' }).first()).toBeVisible()
  expect(requests.findLast(one => one.pageNo === 1)).toMatchObject({ searchValue: '', priceRangeDown: '' })
  expect(requests.at(-1)).not.toHaveProperty('type')
  await expect(app.top.getByRole('searchbox')).toHaveValue('收割机')

  // Visitors see the list, but have to log in to open a machine
  await cards.first().click()
  await expect.poll(app.address).toBe('/pages/login/login')
})

test('a late response for the previous tab is dropped, and the machine list stops loading after its last page', async ({ app, page }) => {
  const requests = recordRequests(page)
  await page.route(machineLists, async route => {
    if (route.request().postDataJSON().affiliation === 1) await new Promise(resolve => setTimeout(resolve, 800))
    await route.fallback()
  })
  await app.start('/pages/secondaryPage/machinery?type=1')
  await app.tap('企业农机')
  const cards = app.top.locator('.record-card')
  await expect(cards.first()).toContainText('品牌企业')
  await page.waitForTimeout(1000)
  await expect(cards.filter({ hasNotText: '品牌企业' })).toHaveCount(0)

  await page.mouse.move(100, 600)
  await expect(async () => {
    await page.mouse.wheel(0, 3000)
    await expect(app.top.getByText('没有更多了')).toBeVisible({ timeout: 100 })
  }).toPass()
  const count = requests.length
  await page.mouse.wheel(0, -3000)
  await page.mouse.wheel(0, 3000)
  await page.waitForTimeout(300)
  expect(requests).toHaveLength(count)
})

test('the supplies list reloads on a tap after a network error, and resetting its filter keeps the category', async ({ app, page }) => {
  const requests = recordRequests(page, '**/queryAgriculturalMaterialListApp')
  let offline = true
  await page.route('**/loadTreeRoot*', route => (offline ? route.abort() : route.fallback()))
  await app.start('/pages/secondaryPage/machinery?type=2')
  await expect(app.top.getByText('暂无网络连接')).toBeVisible()
  offline = false
  await app.tap('暂无网络连接')

  await app.top.getByRole('button', { name: '肥料' }).click()
  const cards = app.top.locator('.record-card')
  await expect(cards.first()).toContainText(/肥|尿素/)
  await expect(cards.filter({ hasText: '种子' })).toHaveCount(0)
  await app.top.getByRole('button', { name: '筛选' }).click()
  await app.top.getByPlaceholder('请输入距离区间').fill('500')
  await app.tap('重置')
  await expect(cards.first()).toContainText(/肥|尿素/)
  await expect(app.top.getByPlaceholder('请输入距离区间')).toBeHidden()
  expect(requests.at(-1)).toMatchObject({ distance: '', agriculturalMaterialType: expect.stringMatching(/\d/) })

  await page.route('**/queryAgriculturalMaterialListApp', route => route.fulfill({ json: { success: true, code: 200, result: [] } }))
  await app.top.getByText('上新').click()
  await expect(app.top.getByText('空空如也')).toBeVisible()
})

test('the plain machine list shows a machine with its first picture and opens it', async ({ app, server }) => {
  await app.start('/pages/agricultural-machinery-details/machineryList/machineryList')
  const card = app.top.locator('.record-card').first()
  const [machine] = await server.records('machines')
  await expect(card).toContainText(machine.machineryName)
  await expect(card).toContainText('牡丹区')
  await expect(card).toContainText(`${machine.workEfficiency}亩/小时`)
  await expect(card.locator('img')).toHaveAttribute('src', `${new URL(app.page.url()).origin}/files${machine.workPhoto.split(',')[0]}`)
  await card.click()
  await expect.poll(app.address).toBe(`/pages/agricultural-machinery-details/agricultural-machinery-details?type=2&id=${machine.id}`)
})

test('the machine map shows one type of machine and opens a machine; publishing machine work needs a verified identity', async ({ app, page, server }) => {
  const requests = recordRequests(page)
  await page.route(machineLists, async route => {
    const reply = await (await route.fetch()).json()
    reply.result.push({ machineryId: '7', machineryName: '没有位置的拖拉机', machineryLongitude: '', machineryLatitude: null })
    await route.fulfill({ json: reply })
  })
  await app.setLogin('newcomer')
  await app.setOutcome('position', 'denied')
  await app.start('/pages/secondaryPage/newMachineryMap/newMachineryMap')
  const labels = app.top.locator('.map-view .marker span')
  await expect(labels.filter({ hasText: '收割机' }).first()).toBeVisible()
  await expect(labels.filter({ hasText: '没有位置' })).toHaveCount(0)
  expect(requests[0]).toMatchObject({ pageSize: 50, type: 0, mapLatitudePerson: '35.230522', mapLongitudePerson: '115.502182' })

  await app.tap('播种机')
  await expect(labels).toHaveText(['玉米免耕精量播种机'])
  const { id } = (await server.records('machines')).find(one => one.machineryName === '玉米免耕精量播种机')
  await app.top.locator('.map-view .marker img').click()
  await expect.poll(app.address).toBe(`/pages/agricultural-machinery-details/agricultural-machinery-details?id=${id}&type=2`)
  await app.back()
  await expect(labels).toHaveText(['玉米免耕精量播种机'])

  await app.tap('发布农机作业')
  await expect(app.toast).toHaveText('未实名认证')
  await expect.poll(app.address).toBe('/pages/setup/authentication/authentication')
})

test('the machine map opens at the position of the phone', async ({ app, page }) => {
  const requests = recordRequests(page)
  await app.setOutcome('position', { longitude: 115.44, latitude: 35.32 })
  await app.start('/pages/secondaryPage/newMachineryMap/newMachineryMap')
  // The pin at the phone's position is the only marker without a label
  await expect(app.top.locator('.leaflet-marker-icon:not(.marker)')).toBeInViewport()
  await expect.poll(() => requests.at(-1)).toMatchObject({ mapLatitudePerson: '35.32', mapLongitudePerson: '115.44' })
})

test('in the machine list beside the map, "nearby" searches around the map centre first, and around the user on the second tap', async ({ app, page }) => {
  const requests = recordRequests(page)
  await app.setOutcome('position', 'denied')
  await app.setOutcome('position', { longitude: 115.44, latitude: 35.32 })
  await app.setOutcome('position', { longitude: 115.44, latitude: 35.32 })
  await app.start('/pages/secondaryPage/newMachineryMap/newMachineryMap')
  await app.tap('农机列表')
  const cards = app.top.locator('.record-card')
  await expect(cards.first()).toBeVisible()
  expect(requests.at(-1)).toMatchObject({ pageNo: 1, pageSize: 10, mapLatitudePerson: '' })
  await app.tap('附近')
  await expect(cards.first()).toContainText('青禾村')
  await app.tap('附近')
  await expect(cards.first()).toContainText('马庄村')

  await app.top.getByRole('button', { name: '筛选' }).click()
  await app.top.getByRole('dialog').getByRole('button', { name: '拖拉机' }).click()
  await app.top.getByPlaceholder('自定义最高价格').fill('1')
  await app.tap('确定')
  await expect(app.top.getByText('空空如也')).toBeVisible()
  await app.top.getByRole('button', { name: '筛选' }).click()
  await app.tap('重置')
  await expect(cards.first()).toContainText('马庄村')
  expect(requests.at(-1)).toMatchObject({ machineType: '', priceRangeOn: '', type: 3 })
})

test('the older machine map shows only the machines that match the search', async ({ app }) => {
  await app.setOutcome('position', 'denied')
  await app.start('/pages/secondaryPage/machineryMap')
  const labels = app.top.locator('.map-view .marker span')
  await expect(labels.filter({ hasText: '打捆机' })).toBeVisible()
  const field = app.top.getByRole('searchbox')
  await field.fill('拖车')
  await field.press('Enter')
  await expect(labels).toHaveText(['8吨自卸拖车'])
  await field.fill('')
  await expect(labels.filter({ hasText: '打捆机' })).toBeVisible()
  await app.tap('全部农机')
  await expect.poll(app.address).toBe('/pages/secondaryPage/machinery?type=1')
})

test('the large-screen map shows the details of the last machine, and those of another machine after a tap on it', async ({ app, page }) => {
  const at = (machineryLongitude: number, fields: object) => ({ machineryLongitude, machineryLatitude: 35.23, ...fields })
  await page.route('**/agrMachinePositionInfo', route => route.fulfill({ json: { success: true, result: [
    { name: '播种机', value: [at(115.3, { machineryName: '旧的' })] },
    { name: '履带旋耕机', value: [at(115.6, { machineryName: '<b>旋耕机</b>', brand: null, workEfficiency: '' }), { machineryName: '没有位置' }] },
    { name: '播种机', value: [at(115.4, { machineryName: '新的', rentalUnitPrice: 25 })] },
    { name: '拖拉机', value: [at(115.5, { machineryName: '不显示' })] },
  ] } }))
  await app.start('/pages/largescreen/largescreen')
  const lines = app.top.locator('.map-view .info p')
  await expect(lines).toHaveText([
    '农机名称:<b>旋耕机</b>', '农机品牌:未知', '农机类型:未知', '农机效率:', '适用作物: 未知', '租用要求: 未知', '租用单价: 未知',
  ])
  const markers = app.top.locator('.map-view .marker')
  await expect(markers).toHaveCount(2)
  await markers.first().click()
  await expect(lines.first()).toHaveText('农机名称:新的')
  await expect(lines.last()).toHaveText('租用单价: 25')
})
