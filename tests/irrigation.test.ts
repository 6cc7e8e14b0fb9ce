import { addUp } from '../src/domain/money'
import { type App, expect, test } from './journey'

const balancePage = '/pages/mine/mybalance/mybalance'
const lines = (app: App) => app.top.locator('.van-tab__panel:visible .van-cell')
const button = (app: App, name: string) => app.top.getByRole('button', { name, exact: true })
const amounts = (app: App) => lines(app).locator('.van-cell__value').allTextContents()

test('a farmer recharges the water card and irrigates: the balance is exact, and nobody else can use the well meanwhile', async ({ app, openPhone }) => {
  await app.setLogin('farmer')
  await app.start('/pages/mine/mybalance/recharge')
  await expect(app.top.getByPlaceholder('请输入区域号')).toHaveValue('371702001')
  await app.top.getByPlaceholder('请输入充值金额').fill('100')
  await button(app, '立即充值').click()
  await app.tap('微信支付')
  await app.setOutcome('wxpay', 'success')
  await button(app, '确认支付').click()
  await expect.poll(app.address).toBe(balancePage)
  await expect(app.top.getByText('￥386.50').first()).toBeVisible()

  await app.start('/pages/mine/mybalance/scancode?param1=MCU371702001')
  await expect(app.top.getByText('可用余额')).toContainText('386.50')
  await app.top.getByPlaceholder('请输入浇地金额').fill('50')
  await button(app, '开始灌溉').click()
  await expect(button(app, '停止灌溉')).toBeVisible()

  const otherUser = await openPhone('shopkeeper')
  await otherUser.start('/pages/mine/wellmanagement/wellmanagement')
  const well = otherUser.top.locator('article, li', { hasText: '青禾村1号机井' }).first()
  await expect(well).toContainText('( 开 )')
  await expect(well.getByRole('switch')).toHaveClass(/disabled/)

  await app.start('/pages/mine/irrigationorder/irrigationorder')
  await expect(app.top.getByText('预存金额: 50.00')).toBeVisible()
  await button(app, '结束灌溉').click()
  await button(app, '停止灌溉').click()
  await expect(button(app, '开始灌溉')).toBeVisible()
  await app.back()
  await expect(app.top.getByText('—— 暂无灌溉订单 ——')).toBeVisible()

  await app.start(balancePage)
  await expect(lines(app).first()).toContainText('充值')
  const added = await amounts(app)
  await app.tap('灌溉记录')
  await expect(lines(app).first()).toContainText('浇地扣费')
  const spent = await amounts(app)
  expect(Number(spent[0])).toBeLessThan(0)
  await expect(app.top.locator('dd').first()).toHaveText(`￥${addUp(...added, ...spent).toFixed(2)}`)
})
