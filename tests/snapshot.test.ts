/*
 * Both tests open the snapshot page of a stored order, a hire order with type=2 and a supply order
 * with type=1. The expected names and prices come from the order record itself, not from the
 * records of machines or products.
 */
import { expect, test } from './journey'

const page = '/pages/agricultural-machinery-details/productSnapshot'

test('the snapshot of a hire order shows the machine without any buttons to order', async ({ app, server }) => {
  await app.setLogin('farmer')
  const [hire] = await server.records('hireOrders')
  await app.start(`${page}?id=${hire.id}&type=2`)
  await expect(app.top.locator('header')).toContainText('农机详情')
  await expect(app.top.locator('.snapshot')).toContainText(hire.machine.machineryName)
  const rows = app.top.locator('tr')
  await expect(rows).toHaveText(['适用对象小麦,玉米', '适用环境平原'])
  await app.tap('查看更多')
  // The third row exists only while the details are unfolded; folding them brings the count back
  // to two.
  await expect(rows.nth(2)).toHaveText('机器类型打捆机')
  await app.tap('收起')
  await expect(rows).toHaveCount(2)
  await app.top.locator('.company-info').click()
  // The tap on the company must lead nowhere, so the address still has to contain the path of the
  // snapshot.
  await expect.poll(app.address).toContain(page)
  await expect(app.top.getByText(/下单|关注|电话联系/)).toHaveCount(0)
})

test('the snapshot of a supply order shows the specification that was bought', async ({ app, server }) => {
  await app.setLogin('farmer')
  const [order] = await server.records('supplyOrders')
  await app.start(`${page}?id=${order.id}&type=1`)
  await expect(app.top.locator('.form-row')).toHaveText(`${order.formName}1件起售￥${order.specificationUnitPrice}`)
  await expect(app.top.locator('strong').first()).toHaveText(`￥${order.specificationUnitPrice}/袋`)
})
