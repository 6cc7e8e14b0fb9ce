import type { Locator } from '@playwright/test'
import { people } from '../server/seed/users'
import { SupplyState } from '../src/domain/supply'
import { expect, test, type App, type LocalServer } from './journey'

const { neighbour } = people
const detailPage = '/pages/agricultural-machinery-details/agricultural-machinery-details'
const loginPage = '/pages/login/login'

/** Changes the result of an operation before the app gets it. */
const changeResult = (app: App, operation: string, change: (result: any) => void) => app.page.route(`**/${operation}`, async route => {
  const response = await route.fetch()
  const reply = await response.json()
  change(reply.result)
  await route.fulfill({ response, json: reply })
})

/** Finds a product whose third specification has this stock, which is too low for an order. */
async function productWith(server: LocalServer, stock: number) {
  const specifications = await server.records('specifications')
  const specification = specifications.find(one => one.currentInventory === stock)
  const product = (await server.records('supplies')).find(one => one.id === specification.agriculturalMeansProduction)
  return { product, specifications: specifications.filter(one => one.agriculturalMeansProduction === product.id) }
}

test('a product is ordered in the chosen specification, which stays chosen when the user returns', async ({ app, server }) => {
  await app.setLogin('farmer')
  const { product, specifications: [, specification] } = await productWith(server, 0)
  await app.start(`${detailPage}?id=${product.id}&type=1`)
  const price = app.top.locator('strong').first()
  await app.tap(specification.formName)
  await expect(price).toContainText(`${specification.specificationUnitPrice}/${product.dwName}`)
  await app.tap('立即下单')
  const sheet = app.top.locator('.buy-sheet')
  await sheet.locator('.van-stepper__plus').click()
  await sheet.locator('.van-stepper__plus').click()
  const total = (specification.specificationUnitPrice * 3).toFixed(2)
  await expect(sheet).toContainText(`共3件￥${total}`)
  await app.tap('立即购买')
  await expect.poll(app.address).toBe(
    `/pages/amachinery/amachinery?count=3&price=${total}&templateId=${product.templateId}&userId=${await app.stored('userid')}&shopUserId=${product.createBy}`)
  expect(await app.stored('checktedList')).toMatchObject([{ ...specification, purchaseQuantity: 3, specificationNo: specification.id, amId: product.id, yearEmployment: 11 }])
  expect(await server.records('purchaseIntents')).toMatchObject([{ productId: product.id, specId: specification.id, operate: '农资详情' }])

  await app.back()
  await expect(sheet).toBeVisible()
  await app.back()
  await expect(sheet).toBeHidden()
  await expect(price).toContainText(String(specification.specificationUnitPrice))
})

test('after a reload, the checkout still knows the shop, and the payment page offers only what the shop accepts', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  const product = (await server.records('supplies')).find(one => one.createBy === neighbour.id && one.productStatus === SupplyState.onSale)
  await app.start(`${detailPage}?id=${product.id}&type=1`)
  await app.tap('立即下单')
  await app.tap('立即购买')
  await expect.poll(app.address).toContain('/pages/amachinery/amachinery')
  await page.reload()
  const ordered = page.waitForRequest('**/addAgriculturalMaterialOrder')
  await app.tap('去支付')
  expect((await ordered).postDataJSON()).toMatchObject([{ sellerId: neighbour.id }])
  await expect(app.top.getByRole('checkbox')).toHaveCount(1)
})

test('a specification can be put into the cart only if its stock is large enough', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  const { product, specifications: [inStock, , tooFew] } = await productWith(server, 3)
  await app.start(`${detailPage}?id=${product.id}&type=1`)
  const sheet = app.top.locator('.buy-sheet')
  await app.tap('加入购物车')
  await sheet.getByText(tooFew.formName).last().click()
  await expect(sheet).toContainText('共0件')
  await app.tap('立即购买')
  await expect(app.toast).toHaveText('请选择购买数量')
  await sheet.locator('.van-stepper__plus').click()
  await app.tap('立即购买')
  await expect(app.toast).toHaveText('商品暂时无货!')
  await app.tap('加购物车')
  await expect(app.toast).toHaveText('5件起售')

  await sheet.locator('.form-row').first().click()
  // The second tap comes while the popup slides away
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await sheet.getByRole('button', { name: '加购物车' }).dblclick({ delay: 30 })
  await expect(app.toast).toHaveText('添加成功')
  await expect(sheet).toBeHidden()
  expect(await server.records('cartLines')).toMatchObject([{ specificationNo: inStock.id, purchaseQuantity: 1 }])
})

test('a sold-out specification says so and cannot be put into the cart', async ({ app, server }) => {
  await app.setLogin('farmer')
  const { product, specifications: [, , soldOut] } = await productWith(server, 0)
  await app.start(`${detailPage}?id=${product.id}&type=1`)
  await app.tap(soldOut.formName)
  await app.tap('立即下单')
  await expect(app.top.locator('.buy-sheet')).toContainText('努力补货中~')
  await app.tap('加购物车')
  await expect(app.toast).toHaveText('商品暂时无货!')
})

test('a product that was taken off sale can be viewed but not ordered', async ({ app, server }) => {
  await app.setLogin('farmer')
  const [product] = await server.records('supplies')
  await changeResult(app, '*getAgriculturalMaterialInformationById', result => (result.agriculturalMaterialsDetails.productStatus = 2))
  await app.start(`${detailPage}?id=${product.id}&type=1`)
  await expect(app.top.getByText('商品已下架了~')).toBeVisible()
  await app.tap('立即下单')
  await expect(app.toast).toHaveText('暂未认证不能下单')
  await expect.poll(app.address).toContain(detailPage)

  await app.page.evaluate(id => (location.hash = `#/pages/farmProduce/singleDetail/singleDetail?id=${id}`), product.id)
  await app.tap('立即下单')
  await app.tap('立即购买')
  await expect(app.toast).toHaveText('商品已下架')
})

test('visitors can read a product page, but have to log in to chat, save or order', async ({ app, server }) => {
  const product = (await server.records('supplies')).find(one => one.noReason === 'true' && one.affiliatedCompany)
  const address = `${detailPage}?id=${product.id}&type=1`
  await app.start(address)
  await app.tap('7天无理由退货')
  await expect(app.dialog).toContainText('满足相应条件时')
  await app.dialog.getByText('我知道了').click()
  for (const button of ['店铺', '客服', '收藏', '立即下单']) {
    await app.start(address)
    await app.tap(button)
    await expect.poll(app.address, button).toBe(loginPage)
  }
})

test('a followed shop and a favourite product are still marked after a reload', async ({ app, server }) => {
  await app.setLogin('farmer')
  const product = (await server.records('supplies')).find(one => one.affiliatedCompany)
  await app.start(`${detailPage}?id=${product.id}&type=1`)
  await app.tap('+ 关注')
  await app.tap('收藏')
  await expect(app.top.getByText('已关注')).toBeVisible()
  await expect(app.top.locator('.kept')).toBeVisible()
  await expect.poll(async () => (await server.records('favourites')).filter(one => one.kind === 'supply').length).toBe(1)
  await app.page.reload()
  await expect(app.top.locator('.kept')).toBeVisible()
  await app.tap('已关注')
  await expect(app.top.getByText('+ 关注')).toBeVisible()
  expect(await server.records('follows')).toEqual([])
})

test('everyone but its owner can hire a machine; visitors have to log in first', async ({ app, server, openPhone }) => {
  const machine = (await server.records('machines')).find(one => one.machineryName === '4LZ-8自走式小麦收割机')
  const address = `${detailPage}?id=${machine.id}&type=2`
  await app.start(address)
  await expect(app.top.locator('table')).toContainText('小麦收割机')
  await app.tap('立即下单')
  await expect.poll(app.address).toBe(loginPage)

  const renter = await openPhone('farmer')
  await renter.setOutcome('permission', 'granted')
  await renter.start(address)
  await renter.tap('电话联系')
  await expect.poll(() => renter.phoneCalls('call')).toEqual([['13800000003']])
  await renter.tap('在线沟通')
  await expect.poll(renter.address).toBe(
    `/pages/chatPages/chatPersonal/chatPersonal?toUser=${machine.createBy}&name=牡丹区大力农机专业合作社&type=2&id=${machine.id}`)
  await renter.back()
  await renter.tap('立即下单')
  await expect.poll(renter.address).toBe(`/pages/identifyOrder/identifyOrder?id=${machine.id}&num=1&price=${machine.rentalUnitPrice}`)
  await expect.poll(() => server.records('purchaseIntents')).toMatchObject([{ productId: machine.id, operate: '农机详情' }])

  const owner = await openPhone('driver')
  await owner.start(address)
  await expect(owner.top.getByText('宝贝详情')).toBeVisible()
  await expect(owner.top.getByText('立即下单')).toHaveCount(0)
})

test('every view of a machine is counted, but not the request that the page sends when it closes', async ({ app, server }) => {
  const operations: string[] = []
  app.page.on('request', request => operations.push(request.url().split('/').at(-1)!))
  const [machine] = await server.records('machines')
  await app.start('/pages/searchCommon/searchCommon?searchText=小麦收割机')
  await app.page.evaluate(address => (location.hash = address), `${detailPage}?id=${machine.id}&type=2`)
  await expect(app.top.getByText('宝贝详情')).toBeVisible()
  await app.tap('全部评价')
  await expect.poll(app.address).toBe(`/pages/order/assessment?id=${machine.id}&type=2`)
  await app.back()
  await expect.poll(() => operations.filter(one => one === 'addPageView').length).toBe(2)
  await app.page.evaluate(() => (location.hash = '/pages/index/index'))
  await expect.poll(() => operations.filter(one => one === 'queryFarmMachineListDetail').length).toBe(3)
  expect(operations.filter(one => one === 'addPageView')).toHaveLength(2)
})

test('a shared machine is a link to its web page', async ({ app, server }) => {
  const [machine] = await server.records('machines')
  await app.setOutcome('wxshare', 'success')
  await app.start(`${detailPage}?id=${machine.id}&type=2`)
  await expect(app.top.getByText(machine.machineryName).first()).toBeVisible()
  await app.top.getByLabel('分享').click()
  await app.tap('朋友圈')
  await expect.poll(() => app.phoneCalls('wxshare')).toMatchObject([['wx_moment', {
    title: '青垄禾', summary: machine.machineryName, href: expect.stringContaining(`/#/pages/share/agriculturalMachineryDetails?id=${machine.id}&type=2`),
  }]])
  await app.tap('取消')
  await expect(app.top.getByText('转发')).toBeHidden()
})

test('the floating customer service button covers no other button', async ({ app, server }) => {
  const machine = (await server.records('machines')).find(one => one.affiliatedCompany)
  for (const [width, height, text] of [[375, 812, '+ 关注'], [320, 568, '立即下单']] as const) {
    await app.page.setViewportSize({ width, height })
    await app.start()
    await app.start(`${detailPage}?id=${machine.id}&type=2`)
    const edges = (one: Locator) => one.evaluate(element => element.getBoundingClientRect().toJSON() as DOMRect)
    await expect.poll(async () => {
      const [floatingButton, button] = await Promise.all([edges(app.top.getByLabel('青垄禾客服')), edges(app.top.getByText(text, { exact: true }))])
      return floatingButton.bottom <= button.top || floatingButton.top >= button.bottom
    }, text).toBe(true)
  }
})

test('the header of a scrolled detail page is not transparent', async ({ app, server }) => {
  const [{ id, machineryName }] = await server.records('machines')
  await app.start(`${detailPage}?id=${id}&type=2`)
  await app.top.getByText('宝贝详情').evaluate(heading => heading.scrollIntoView())
  await expect(app.top.locator('header', { hasText: machineryName })).toHaveCSS('background-color', 'rgb(255, 255, 255)')
})
