import { people } from '../server/seed/users'
import { expect, test } from './journey'

const card = '/pages/businessCard/businessCard'

test('the page of a shop shows its grade, papers and products', async ({ app, page, village }) => {
  await app.signIn('farmer')
  const order = (await village.records('supplyOrders')).find(one => one.createBy === people.farmer.id && one.product.affiliatedCompany)
  const shop = (await village.records('enterprises')).find(one => one.id === order.product.affiliatedCompany)
  await app.start(`/pages/appraise/appraise?flag=4&id=${order.id}`)
  const asked = page.waitForRequest(/queryGradeByCount/)
  await app.top.getByText(shop.businessLicenseName).click()
  await expect.poll(app.address).toBe(`${card}?id=${shop.id}`)
  expect((await asked).url()).toMatch(/count=0&gradeType=3/)
  await expect(app.top.getByText('铜牌农资供应商')).toBeVisible()
  await expect(app.top.getByText('已发布过0次农忙任务')).toBeVisible()
  await expect(app.top.locator('.van-rate__icon--full')).toHaveCount(0)

  await expect(app.top.getByText('查看营业执照')).toBeHidden()
  await app.tap('查看详情')
  await expect(app.top.getByText(shop.businessLicenseCode)).toBeVisible()
  await app.tap('查看营业执照')
  await expect.poll(app.address).toBe(`/pages/authentication/authentication?id=${shop.id}`)
  await app.back()
  await app.tap('收起')
  await expect(app.top.getByText(shop.businessLicenseCode)).toBeHidden()

  const good = app.top.locator('.record-card').first()
  await expect(good).toContainText('/袋')
  await good.click()
  await expect.poll(app.address).toContain('/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id=')
})

test('each kind of enterprise has its own name and grades', async ({ app, village }) => {
  const enterprises = await village.records('enterprises')
  for (const [kind, tag, inPapers, way] of [
    [1, '农忙发布人', '农活发布人', '农活发布人根据发布农忙任务的次数'],
    [2, '农机供应商', '农机供应商', '农机供应商根据完成农机调度任务次数'],
    [3, '农资供应商', '农资供应商', '农资供应商根据销售交易完成单数'],
  ] as const) {
    await app.start(`${card}?id=${enterprises.find(one => one.enterpriseType === kind).id}&count=120&fenshu=4`)
    await expect(app.top.getByText(`金牌${tag}`)).toBeVisible()
    await expect(app.top.getByText(tag, { exact: true })).toBeVisible()
    await expect(app.top.locator('.van-rate__icon--full')).toHaveCount(4)
    await expect(app.top.getByText('供应来源')).toHaveCount(kind === 3 ? 1 : 0)
    await app.tap('查看详情')
    await expect(app.top.locator('dl').last()).toContainText(`企业类型：${inPapers}`)
    await app.top.getByLabel('等级制度说明').click()
    await expect(app.top.getByText(way)).toBeVisible()
    await expect(app.top.locator('li').nth(2)).toHaveText(`101--500 金牌${tag}`)
  }
})

test('users can call an enterprise or write to it, and a visitor must log in to write', async ({ app, village, neighbour }) => {
  const { id, createBy, businessLicenseName, telephoneContact } = (await village.records('enterprises')).find(one => one.createBy === people.driver.id)
  await app.start(`${card}?id=${id}`)
  await expect(app.top.getByText(businessLicenseName)).toBeVisible()
  await app.tap('在线沟通')
  await expect.poll(app.address).toBe('/pages/login/login')

  const farmer = await neighbour('farmer')
  await farmer.start(`${card}?id=${id}`)
  await expect(farmer.top.getByText(businessLicenseName)).toBeVisible()
  await farmer.next('permission', 'granted')
  await farmer.tap('一键拨号')
  await expect.poll(() => farmer.calls('call')).toEqual([[telephoneContact]])
  await expect(farmer.top.getByText('即将呼叫此号码')).toBeVisible()
  await farmer.top.getByLabel('关闭').click()
  await expect(farmer.top.getByText('即将呼叫此号码')).toBeHidden()
  await farmer.tap('在线沟通')
  await expect.poll(farmer.address).toBe(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${createBy}&name=${businessLicenseName}`)

  const owner = await neighbour('driver')
  await owner.start(`${card}?id=${id}`)
  await expect(owner.top.getByRole('button', { name: '电话联系' })).toBeVisible()
  await expect(owner.top.getByText('在线沟通')).toBeHidden()
})

test('a product leads to its shop, or to the profile of a seller without one', async ({ app, village }) => {
  await app.signIn('worker')
  const supplies = await village.records('supplies')
  for (const [seller, address] of [['shopkeeper', '/pages/secondaryPage/shopStore'], ['farmer', '/pages/secondaryPage/publisher']] as const) {
    const { id, createBy } = supplies.find(one => one.createBy === people[seller].id)
    await app.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id=${id}`)
    await expect(app.top.locator('.company-info')).toBeVisible()
    await app.top.locator('.company-info').click()
    await expect.poll(app.address).toContain(`${address}?userId=${createBy}`)
  }
})
