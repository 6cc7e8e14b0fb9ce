import type { Page } from '@playwright/test'
import { expect, test } from './journey'

const machineLists = '**/queryFarmMachineryListApp*'

/** What the page asks of a list, request by request. */
function questions(page: Page, list = machineLists) {
  const asked: Record<string, unknown>[] = []
  page.on('request', request => {
    if (new RegExp(list.replaceAll('*', '')).test(request.url())) asked.push(request.postDataJSON())
  })
  return asked
}

test('a farmer finds a machine nearby, looks at it and comes back to the same place', async ({ app, page }) => {
  await app.signIn('farmer')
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

  await app.top.getByLabel('单列显示').click()
  const far = cards.filter({ hasText: '宽幅' })
  await expect(async () => {
    await page.mouse.wheel(0, 400)
    await expect(far).toBeInViewport({ timeout: 100 })
  }).toPass()
  await far.click()
  await expect.poll(app.address).toMatch(/agricultural-machinery-details\?id=\d+&type=2$/)
  await app.back()
  await expect(far).toBeInViewport()
})

test('a list opened with a search asks for it at once; a reset forgets search and order, not the words in the field', async ({ app, page }) => {
  const asked = questions(page)
  await app.start('/pages/secondaryPage/machinery?type=1&searchText=收割机')
  const cards = app.top.locator('.record-card')
  await expect(cards.first()).toContainText('收割机')
  expect(asked[0]).toMatchObject({ searchValue: '收割机', type: 0, pageNo: 1, affiliation: 1 })

  await app.top.getByRole('button', { name: '筛选' }).click()
  await app.top.getByPlaceholder('自定义最低价格').fill('1000')
  await app.tap('确定')
  await expect(app.top.getByText('空空如也')).toBeVisible()
  await app.top.getByRole('button', { name: '筛选' }).click()
  await app.tap('重置')
  await expect(cards.filter({ hasText: '拖拉机' }).first()).toBeVisible()
  expect(asked.findLast(one => one.pageNo === 1)).toMatchObject({ searchValue: '', priceRangeDown: '' })
  expect(asked.at(-1)).not.toHaveProperty('type')
  await expect(app.top.getByRole('searchbox')).toHaveValue('收割机')

  // Who has no account reads the list, and signs in to see more
  await cards.first().click()
  await expect.poll(app.address).toBe('/pages/login/login')
})

test('an answer for the owners before does not come after all, and the list ends with an empty page', async ({ app, page }) => {
  const asked = questions(page)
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
  const count = asked.length
  await page.mouse.wheel(0, -3000)
  await page.mouse.wheel(0, 3000)
  await page.waitForTimeout(300)
  expect(asked).toHaveLength(count)
})

test('supplies by category: without a network a tap tries again, and the filter keeps the category', async ({ app, page }) => {
  const asked = questions(page, '**/queryAgriculturalMaterialListApp')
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
  expect(asked.at(-1)).toMatchObject({ distance: '', agriculturalMaterialType: expect.stringMatching(/\d/) })

  await page.route('**/queryAgriculturalMaterialListApp', route => route.fulfill({ json: { success: true, code: 200, result: [] } }))
  await app.top.getByText('上新').click()
  await expect(app.top.getByText('空空如也')).toBeVisible()
})

test('the plain list shows each machine with its first picture and opens it', async ({ app, village }) => {
  await app.start('/pages/agricultural-machinery-details/machineryList/machineryList')
  const card = app.top.locator('.record-card').first()
  const [machine] = await village.records('machines')
  await expect(card).toContainText(machine.machineryName)
  await expect(card).toContainText('牡丹区')
  await expect(card).toContainText(`${machine.workEfficiency}亩/小时`)
  await expect(card.locator('img')).toHaveAttribute('src', `${new URL(app.page.url()).origin}/files${machine.workPhoto.split(',')[0]}`)
  await card.click()
  await expect.poll(app.address).toBe(`/pages/agricultural-machinery-details/agricultural-machinery-details?id=${machine.id}`)
})
