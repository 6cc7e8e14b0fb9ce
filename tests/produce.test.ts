import { allProduce } from '../src/domain/produce'
import { expect, settled, test, type App } from './journey'

const market = '/pages/farmProduce/farmProduce'
const detail = '/pages/farmProduce/singleDetail/singleDetail'
const lists = '**/queryAgriculturalMaterialListApp'

/** Collects the requests for the lists of products. */
function questions({ page }: App) {
  const asked: Record<string, unknown>[] = []
  page.on('request', request => request.url().endsWith(lists.slice(3)) && asked.push(request.postDataJSON()))
  return asked
}

/** Changes the response with a product. */
const changed = (app: App, change: (result: any) => void) => app.page.route('**/getAgriculturalMaterialInformationById', async route => {
  const response = await route.fetch()
  const reply = await response.json()
  change(reply.result)
  await route.fulfill({ response, json: reply })
})

/** Apples with several specifications and a guarantee of their shop. */
async function applesIn(village: { records: (name: any) => Promise<any[]> }) {
  const product = (await village.records('supplies')).find(one => one.labelName.includes('坏果包赔'))
  const forms = (await village.records('specifications')).filter(one => one.agriculturalMeansProduction === product.id)
  return { product, forms }
}

test('a search, a category and the best sellers each open their own list, and a category resets the search', async ({ app, village }) => {
  const asked = questions(app)
  const title = app.top.locator('.platform-bar h1')
  const cards = app.top.locator('.record-card')
  await app.start(market)
  await app.top.getByRole('searchbox').fill('苹果')
  await app.top.getByRole('searchbox').press('Enter')
  await expect.poll(app.address).toBe('/pages/FruitPage/FruitPage?title=苹果')
  await expect(title).toHaveText('苹果')
  await expect(cards).toContainText(['红富士苹果'])
  expect(asked.at(-1)).toMatchObject({ agriculturalMaterialType: allProduce, searchValue: '苹果', pageSize: 10 })

  await app.back()
  await app.tap('蔬菜')
  await expect(title).toHaveText('蔬菜')
  await expect(cards.first()).toContainText('番茄')
  const { id } = (await village.records('categories')).find(one => one.name === '蔬菜' && one.code.startsWith('C07A06'))
  expect(asked.at(-1)).toMatchObject({ agriculturalMaterialType: id, searchValue: '' })

  await app.back()
  await app.top.getByText('每日推荐').click()
  await expect(title).toHaveText('更多商品')
  await expect(cards.first()).toBeVisible()
  await app.page.mouse.move(100, 600)
  await expect(async () => {
    await app.page.mouse.wheel(0, 600)
    await expect(app.top.getByText('没有更多了')).toBeVisible({ timeout: 100 })
  }).toPass()
  expect(asked.slice(-3)).toMatchObject([1, 2, 3].map(pageNo => ({ agriculturalMaterialType: allProduce, type: 1, pageNo })))

  await app.back()
  await app.top.getByLabel('回到首页').click()
  await expect.poll(app.address).toBe('/pages/index/index')
})

test('after a visit to a product, the list starts again without duplicates', async ({ app, page }) => {
  const asked = questions(app)
  await page.route(lists, route => {
    const { pageNo } = route.request().postDataJSON()
    const result = Array.from({ length: 10 }, (_, index) => ({ materialId: `${pageNo}${index}`, agriculturalMaterialName: `苹果${pageNo}${index}` }))
    return route.fulfill({ json: { success: true, code: 200, result } })
  })
  await app.start(market)
  const far = app.top.getByText('苹果50')
  await page.mouse.move(100, 600)
  await expect(async () => {
    await page.mouse.wheel(0, 600)
    await expect(far).toBeInViewport({ timeout: 100 })
  }).toPass()
  await far.click()
  await expect.poll(app.address).toBe(`${detail}?id=50`)
  const before = asked.length
  await app.back()
  await expect.poll(() => asked[before]).toMatchObject({ pageNo: 1, pageSize: 10 })
  await page.waitForTimeout(500)
  expect(asked.slice(before).map(one => one.pageNo)).toEqual([1, 2])
  await page.mouse.wheel(0, -9000)
  await expect(app.top.getByText('苹果10')).toBeVisible()
  const names = await app.top.locator('.record-card h3').allTextContents()
  expect(new Set(names).size).toBe(names.length)
})

test('a market that was opened without a network loads completely after one tap', async ({ app, page }) => {
  let offline = true
  await page.route(/loadTreeRoot|MaterialListApp/, route => (offline ? route.abort() : route.fallback()))
  await app.start(market)
  await expect(app.top.getByText('暂无网络连接')).toBeVisible()
  offline = false
  await app.tap('暂无网络连接')
  await expect(app.top.getByText('水果', { exact: true })).toBeVisible()
  await expect(app.top.locator('.record-card').first()).toBeVisible()
})

test('a product is bought: its specifications are in the seller\'s order, and the popup starts with the first', async ({ app, village }) => {
  await app.signIn('farmer')
  const { product, forms: [second, first] } = await applesIn(village)
  await changed(app, result => (result.agriculturalMaterialSpecifications = [first, second]))
  await app.start(`${detail}?id=${product.id}`)
  await app.tap('坏果包赔')
  await expect(app.top.getByText('1项服务保障中')).toBeVisible()
  await expect(app.top.getByText('坏一个赔一个')).toBeVisible()
  await app.back()

  const sheet = app.top.locator('.buy-sheet')
  await app.tap('立即下单')
  await sheet.locator('.form-row', { hasText: second.formName }).click()
  await expect(sheet.getByText(`已选：${second.formName}`)).toBeVisible()
  await app.back()
  await expect(sheet).toBeHidden()
  await app.tap('立即下单')
  await expect(sheet.getByText(`已选：${first.formName}`)).toBeVisible()
  await app.tap('立即购买')
  await expect.poll(app.address).toBe(`/pages/amachinery/amachinery?count=1&price=${first.specificationUnitPrice.toFixed(2)}`
    + `&templateId=${product.templateId}&userId=${await app.stored('userid')}&shopUserId=${product.createBy}`)
  expect(await app.stored('checktedList')).toMatchObject([{ ...first, specificationNo: first.id, amId: product.id, purchaseQuantity: 1 }])
})

test('a visitor can view the specifications, and must log in to buy or to follow the shop', async ({ app, page, village }) => {
  const { product } = await applesIn(village)
  const sent: string[] = []
  page.on('request', request => /ShoppingCart|Watch|TransactionBehavior/.test(request.url()) && sent.push(request.url()))
  for (const way of ['+ 关注', '加购物车', '立即购买']) {
    await app.start(`${detail}?id=${product.id}`)
    if (way !== '+ 关注') await app.tap('立即下单')
    await app.tap(way)
    await expect.poll(app.address, way).toBe('/pages/login/login')
  }
  expect(sent).toEqual([])
})

test('a product with incomplete data shows what is there, and cannot be bought', async ({ app, village }) => {
  const { product } = await applesIn(village)
  await changed(app, result => {
    result.agriculturalMaterialSpecifications = []
    result.AgriculturalMaterialOrderEvaluationList = result.provideServicesList = null
    Object.assign(result.agriculturalMaterialsDetails, { detailedDiagram: null, agriculturalMaterialsPhoto: '' })
  })
  await app.start(`${detail}?id=${product.id}`)
  await expect(app.top.getByRole('heading', { level: 1 }).last()).toHaveText(product.agriculturalMaterialName)
  await expect(app.top.getByText('暂无评价~')).toBeVisible()
  await expect(app.top.getByText('服务', { exact: true })).toHaveCount(0)
  await settled(app.page)
  await app.top.getByText('商品暂时无货!').click({ force: true })
  await expect(app.top.locator('.buy-sheet')).toHaveCount(0)
})
