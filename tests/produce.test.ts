/*
 * Walks through the produce market: its lists, the product page, the buy popup and the way on to
 * the login or the checkout. Some tests compare the page with the records on the server, while
 * others change, replace or abort replies on their way to the page. Routes and request listeners
 * are in place before the page starts, since the first load already sends requests.
 */
import { allProduce } from '../src/domain/produce'
import { expect, waitForTransition, test, type App, type LocalServer } from './journey'

const market = '/pages/farmProduce/farmProduce'
const detail = '/pages/farmProduce/singleDetail/singleDetail'
const lists = '**/queryAgriculturalMaterialListApp'

/** Collects the data of each request for a product list. */
function recordRequests({ page }: App) {
  const requests: Record<string, unknown>[] = []
  page.on('request', request => request.url().endsWith(lists.slice(3)) && requests.push(request.postDataJSON()))
  return requests
}

/** Changes the product details that the server sends. */
const changeProduct = (app: App, change: (result: any) => void) => app.page.route('**/getAgriculturalMaterialInformationById', async route => {
  // The real request is carried out and just its result is altered in place; status and headers
  // come from the real response. What the callback returns is ignored, so a plain assignment will
  // do as a callback.
  const response = await route.fetch()
  const reply = await response.json()
  change(reply.result)
  await route.fulfill({ response, json: reply })
})

/** The demo product with several specifications and a service guarantee. */
async function findApples(server: LocalServer) {
  const product = (await server.records('supplies')).find(one => one.labelName.includes('坏果包赔'))
  const specifications = (await server.records('specifications')).filter(one => one.agriculturalMeansProduction === product.id)
  return { product, specifications }
}

test('on the produce market the search, a category and "recommended" each list their own products, and a category drops the search text', async ({ app, server }) => {
  const requests = recordRequests(app)
  const title = app.top.locator('.platform-bar h1')
  const cards = app.top.locator('.record-card')
  await app.start(market)
  await app.top.getByRole('searchbox').fill('苹果')
  await app.top.getByRole('searchbox').press('Enter')
  await expect.poll(app.address).toBe('/pages/FruitPage/FruitPage?title=苹果')
  await expect(title).toHaveText('苹果')
  await expect(cards).toContainText(['红富士苹果'])
  expect(requests.at(-1)).toMatchObject({ agriculturalMaterialType: allProduce, searchValue: '苹果', pageSize: 10 })

  await app.back()
  await app.tap('蔬菜')
  await expect(title).toHaveText('蔬菜')
  await expect(cards.first()).toContainText('番茄')
  // Compares the code as well, so that a category of the same name under another code is not
  // taken. The empty searchValue below proves that 苹果 was not carried over.
  const { id } = (await server.records('categories')).find(one => one.name === '蔬菜' && one.code.startsWith('C07A06'))
  expect(requests.at(-1)).toMatchObject({ agriculturalMaterialType: id, searchValue: '' })

  await app.back()
  await app.top.getByText('每日推荐').click()
  await expect(title).toHaveText('更多商品')
  await expect(cards.first()).toBeVisible()
  await app.page.mouse.move(100, 600)
  // Each round scrolls once and looks for 100 ms, until the end of the list is on screen. The
  // wheel scrolls what lies under the pointer, which is why the pointer was moved first.
  await expect(async () => {
    await app.page.mouse.wheel(0, 600)
    await expect(app.top.getByText('没有更多了')).toBeVisible({ timeout: 100 })
  }).toPass()
  expect(requests.slice(-3)).toMatchObject([1, 2, 3].map(pageNo => ({ agriculturalMaterialType: allProduce, type: 1, pageNo })))

  await app.back()
  await app.top.getByLabel('回到首页').click()
  await expect.poll(app.address).toBe('/pages/index/index')
})

test('on return from a product the market list reloads from its first page and shows no product twice', async ({ app, page }) => {
  const requests = recordRequests(app)
  await page.route(lists, route => {
    const { pageNo } = route.request().postDataJSON()
    // The id joins page and index: 苹果50 is the first product of page 5, so four pages must load
    // before it. Each page is full, so the list has no end, and a repeated name means that a page
    // was shown twice.
    const result = Array.from({ length: 10 }, (_, index) => ({ materialId: `${pageNo}${index}`, agriculturalMaterialName: `苹果${pageNo}${index}` }))
    return route.fulfill({ json: { success: true, code: 200, result } })
  })
  await app.start(market)
  const appleFarDown = app.top.getByText('苹果50')
  await page.mouse.move(100, 600)
  await expect(async () => {
    await page.mouse.wheel(0, 600)
    await expect(appleFarDown).toBeInViewport({ timeout: 100 })
  }).toPass()
  await appleFarDown.click()
  await expect.poll(app.address).toBe(`${detail}?id=50`)
  const before = requests.length
  await app.back()
  await expect.poll(() => requests[before]).toMatchObject({ pageNo: 1, pageSize: 10 })
  // A request that should not come cannot be waited for, so the test gives it half a second.
  // Exactly pages 1 and 2 may follow the return.
  await page.waitForTimeout(500)
  expect(requests.slice(before).map(one => one.pageNo)).toEqual([1, 2])
  await page.mouse.wheel(0, -9000)
  await expect(app.top.getByText('苹果10')).toBeVisible()
  const names = await app.top.locator('.record-card h3').allTextContents()
  expect(new Set(names).size).toBe(names.length)
})

test('after a network error one tap loads both the categories and the products of the market', async ({ app, page }) => {
  let offline = true
  // The flag is read for each request, so setting it to false brings the network back without
  // touching the route.
  await page.route(/loadTreeRoot|MaterialListApp/, route => (offline ? route.abort() : route.fallback()))
  await app.start(market)
  await expect(app.top.getByText('暂无网络连接')).toBeVisible()
  offline = false
  await app.tap('暂无网络连接')
  await expect(app.top.getByText('水果', { exact: true })).toBeVisible()
  await expect(app.top.locator('.record-card').first()).toBeVisible()
})

test('the buy popup keeps the order of the specifications, starts with the first one each time, and passes the choice to the checkout', async ({ app, server }) => {
  await app.setLogin('farmer')
  const { product, specifications: [second, first] } = await findApples(server)
  // The two records are swapped against their stored order, so the test fails if the page sorts
  // them back.
  await changeProduct(app, result => (result.agriculturalMaterialSpecifications = [first, second]))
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
  // The address carries the price with two decimals, so 5 becomes 5.00; the chosen specification
  // itself goes through the storage checked below.
  await expect.poll(app.address).toBe(`/pages/amachinery/amachinery?count=1&price=${first.specificationUnitPrice.toFixed(2)}`
    + `&templateId=${product.templateId}&userId=${await app.stored('userid')}&shopUserId=${product.createBy}`)
  expect(await app.stored('checktedList')).toMatchObject([{ ...first, specificationNo: first.id, amId: product.id, purchaseQuantity: 1 }])
})

test('a visitor can look at the specifications, but has to log in to follow the shop, to use the cart or to buy', async ({ app, page, server }) => {
  const { product } = await findApples(server)
  const sent: string[] = []
  page.on('request', request => /ShoppingCart|Watch|TransactionBehavior/.test(request.url()) && sent.push(request.url()))
  for (const way of ['+ 关注', '加购物车', '立即购买']) {
    // Each round starts anew, as the one before ended on the login page. Following is offered on
    // the product page itself, while the cart and buying need the popup open.
    await app.start(`${detail}?id=${product.id}`)
    if (way !== '+ 关注') await app.tap('立即下单')
    await app.tap(way)
    await expect.poll(app.address, way).toBe('/pages/login/login')
  }
  expect(sent).toEqual([])
})

test('a product without specifications, pictures and ratings still shows its name, and cannot be bought', async ({ app, server }) => {
  const { product } = await findApples(server)
  await changeProduct(app, result => {
    result.agriculturalMaterialSpecifications = []
    result.AgriculturalMaterialOrderEvaluationList = result.provideServicesList = null
    Object.assign(result.agriculturalMaterialsDetails, { detailedDiagram: null, agriculturalMaterialsPhoto: '' })
  })
  await app.start(`${detail}?id=${product.id}`)
  await expect(app.top.getByRole('heading', { level: 1 }).last()).toHaveText(product.agriculturalMaterialName)
  await expect(app.top.getByText('暂无评价~')).toBeVisible()
  await expect(app.top.getByText('服务', { exact: true })).toHaveCount(0)
  await waitForTransition(app.page)
  // force skips the check that the element is enabled, but also the wait until it stands still,
  // hence the wait for the transition before.
  await app.top.getByText('商品暂时无货!').click({ force: true })
  await expect(app.top.locator('.buy-sheet')).toHaveCount(0)
})
