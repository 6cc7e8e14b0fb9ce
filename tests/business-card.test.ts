/*
 * Opens the business card of an enterprise from different places and as different users, and
 * compares it with the server's records. The shop, order or product is looked up first, and its id
 * then forms the address to start from or to expect. Grades are checked against the number of
 * completed deals, not against what a link claims. The chat test uses separate phones for the
 * visitor, another user and the owner, so that their logins don't mix.
 */
import { people } from '../server/seed/users'
import { expect, test } from './journey'

const cardPage = '/pages/businessCard/businessCard'

test('from the rating form of an order, buyers open the business card of the shop with its grade, licence and products', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  // Needs an order whose product belongs to an enterprise, because the test taps the name of that
  // enterprise.
  const order = (await server.records('supplyOrders')).find(one => one.createBy === people.farmer.id && one.product.affiliatedCompany)
  const shop = (await server.records('enterprises')).find(one => one.id === order.product.affiliatedCompany)
  await app.start(`/pages/appraise/appraise?flag=4&id=${order.id}`)
  // Is not awaited yet: the request is sent by the tap that follows, and would be missed if the
  // wait began after it.
  const request = page.waitForRequest(/queryGradeByCount/)
  await app.top.getByText(shop.businessLicenseName).click()
  await expect.poll(app.address).toBe(`${cardPage}?id=${shop.id}`)
  // The shop is of type 3 and has count 0, which gives the bronze grade and no full star.
  expect((await request).url()).toMatch(/count=0&gradeType=3/)
  await expect(app.top.getByText('铜牌农资供应商')).toBeVisible()
  await expect(app.top.getByText('已发布过0次农忙任务')).toBeVisible()
  await expect(app.top.locator('.van-rate__icon--full')).toHaveCount(0)

  await expect(app.top.getByText('查看营业执照')).toBeHidden()
  await app.tap('查看详情')
  await expect(app.top.getByText(shop.businessLicenseCode)).toBeVisible()
  await app.tap('查看营业执照')
  await expect.poll(app.address).toBe(`/pages/authentication/authentication?id=${shop.id}`)
  await app.back()
  // '收起' is offered because the details are still open after coming back from the licence.
  await app.tap('收起')
  await expect(app.top.getByText(shop.businessLicenseCode)).toBeHidden()

  const product = app.top.locator('.record-card').first()
  await expect(product).toContainText('/袋')
  await product.click()
  await expect.poll(app.address).toContain('/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id=')
})

test('each type of enterprise has its own label, grades and explanation, and a link can\'t give it a better grade', async ({ app, server }) => {
  const enterprises = await server.records('enterprises')
  // The label and the licence type differ for type 1 only, so the two are checked separately.
  for (const [type, label, licenceType, explanation] of [
    [1, '农忙发布人', '农活发布人', '农活发布人根据发布农忙任务的次数'],
    [2, '农机供应商', '农机供应商', '农机供应商根据完成农机调度任务次数'],
    [3, '农资供应商', '农资供应商', '农资供应商根据销售交易完成单数'],
  ] as const) {
    // The count of 120 in the link would fall in the range 101--500 and mean gold. The card must
    // still show bronze and no full star.
    await app.start(`${cardPage}?id=${enterprises.find(one => one.enterpriseType === type).id}&count=120&fenshu=4`)
    await expect(app.top.getByText(`铜牌${label}`)).toBeVisible()
    // The exact match finds the label on its own, since the grade above contains the same words.
    await expect(app.top.getByText(label, { exact: true })).toBeVisible()
    await expect(app.top.locator('.van-rate__icon--full')).toHaveCount(0)
    await expect(app.top.getByText('供应来源')).toHaveCount(type === 3 ? 1 : 0)
    await app.tap('查看详情')
    await expect(app.top.locator('dl').last()).toContainText(`企业类型：${licenceType}`)
    await app.top.getByLabel('等级制度说明').click()
    await expect(app.top.getByText(explanation)).toBeVisible()
    // The third row has index 2.
    await expect(app.top.locator('li').nth(2)).toHaveText(`101--500 金牌${label}`)
  }
})

test('users call an enterprise and chat with it from its business card; visitors have to log in to chat', async ({ app, server, openPhone }) => {
  const { id, createBy, businessLicenseName, telephoneContact } = (await server.records('enterprises')).find(one => one.createBy === people.driver.id)
  await app.start(`${cardPage}?id=${id}`)
  await expect(app.top.getByText(businessLicenseName)).toBeVisible()
  // No login was set on this phone, so the tap leads to the login page instead of the chat.
  await app.tap('在线沟通')
  await expect.poll(app.address).toBe('/pages/login/login')

  const farmer = await openPhone('farmer')
  await farmer.start(`${cardPage}?id=${id}`)
  await expect(farmer.top.getByText(businessLicenseName)).toBeVisible()
  // The permission has to be settled before the tap, as the call depends on it.
  await farmer.setOutcome('permission', 'granted')
  await farmer.tap('一键拨号')
  await expect.poll(() => farmer.phoneCalls('call')).toEqual([[telephoneContact]])
  await expect(farmer.top.getByText('即将呼叫此号码')).toBeVisible()
  await farmer.top.getByLabel('关闭').click()
  await expect(farmer.top.getByText('即将呼叫此号码')).toBeHidden()
  await farmer.tap('在线沟通')
  await expect.poll(farmer.address).toBe(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${createBy}&name=${businessLicenseName}`)

  const owner = await openPhone('driver')
  await owner.start(`${cardPage}?id=${id}`)
  // Waits for the owner's page to render. Otherwise the chat button would also count as hidden on
  // an empty page.
  await expect(owner.top.getByRole('button', { name: '电话联系' })).toBeVisible()
  await expect(owner.top.getByText('在线沟通')).toBeHidden()
})

test('the seller on a product page opens their shop, or their profile if they have no shop', async ({ app, server }) => {
  await app.setLogin('worker')
  const supplies = await server.records('supplies')
  // The same tap leads to two addresses: the shopkeeper has a shop, the farmer has none.
  for (const [seller, address] of [['shopkeeper', '/pages/secondaryPage/shopStore'], ['farmer', '/pages/secondaryPage/publisher']] as const) {
    const { id, createBy } = supplies.find(one => one.createBy === people[seller].id)
    await app.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id=${id}`)
    await expect(app.top.locator('.company-info')).toBeVisible()
    await app.top.locator('.company-info').click()
    await expect.poll(app.address).toContain(`${address}?userId=${createBy}`)
  }
})
