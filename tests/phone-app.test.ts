import type { Page } from '@playwright/test'
import { SupplyOrderState } from '../src/domain/supplyOrder'
import { type App, expect, test } from './journey'

/* A phone app around the pages. While it shows WeChat or Alipay, the pages are hidden. */

declare global {
  /** Ends what WeChat or Alipay was asked for last. Without it, the user returns with the task switcher, and no answer comes. */
  var answer: (value: unknown) => void
  /** the order that WeChat or Alipay was asked to pay last */
  var order: unknown
}

test.beforeEach(({ page }) => page.addInitScript(() => {
  const ask = (order?: unknown) => {
    globalThis.order = order
    return new Promise<never>(resolve => (globalThis.answer = resolve as typeof answer))
  }
  globalThis.shell = { loginByWechat: ask, payByWechat: ask, payByAlipay: ask }
}))

const payAt = (page: Page, service: 'wxpay' | 'alipay') => page.evaluate(async path => {
  await fetch(path, { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify({ order }) })
}, `cashier/${service}`)

/** Looks at another app for a moment, where `doThere` happens, and then stays in this one for longer than an answer takes. */
async function lookAway(app: App, doThere?: () => Promise<unknown>) {
  await expect.poll(() => app.page.evaluate(() => typeof answer)).toBe('function')
  await app.setVisibility('hidden')
  await doThere?.()
  await app.setVisibility('visible')
  await app.page.clock.runFor(6000)
}

test('visitors log in with WeChat, also if they first look back into the app without having allowed it', async ({ app, page }) => {
  await page.clock.install()
  await app.start('/pages/login/login')
  await app.top.getByLabel('微信登录').click()
  await app.tap('同意')
  await lookAway(app)
  await expect(app.toast).toHaveText('登录授权失败')
  await lookAway(app, () => page.evaluate(() => answer('wx-youtian')))
  await expect.poll(() => app.stored('token')).toBeTruthy()
  await expect.poll(app.address).toBe('/pages/kbot/pop')
})

test('an order is paid with Alipay, although the user looks back into the app before, and always returns with the task switcher', async ({ app, page, server }) => {
  const unpaid = (await server.records('supplyOrders')).find(one => one.agriculturalOrderStatus === SupplyOrderState.unpaid)
  await page.clock.install()
  await app.setLogin('farmer')
  await app.start(`/pages/order/detail?id=${unpaid.id}`)
  await app.tap('去付款')
  await app.tap('支付宝支付')
  await app.top.getByRole('button', { name: '确认' }).click()
  await lookAway(app)
  await expect(app.toast).toHaveText('等待买家付款')
  await lookAway(app, () => payAt(page, 'alipay'))
  await expect.poll(app.address).toBe('/pages/order-details-list/order-details-list')
  expect(await server.records('supplyOrders')).toContainEqual(expect.objectContaining({ id: unpaid.id, agriculturalOrderStatus: SupplyOrderState.paid }))
})

test('who goes back to the balance before paying a recharge with WeChat sees the new one', async ({ app, page }) => {
  const balancePage = '/pages/mine/mybalance/mybalance'
  await page.clock.install()
  await app.setLogin('farmer')
  await app.start(balancePage)
  await expect(app.top.locator('dd').first()).toHaveText('￥286.50')
  await app.tap('充值')
  await app.tap('500元')
  await app.tap('立即充值')
  await app.tap('微信支付')
  await app.tap('确认支付')
  await lookAway(app)
  await expect(app.toast).toHaveText('还没有收到付款')
  for (const address of ['/pages/mine/mybalance/recharge', balancePage]) {
    await app.back()
    await expect.poll(app.address).toContain(address)
  }
  await lookAway(app, async () => {
    await payAt(page, 'wxpay')
    await page.evaluate(() => answer(true))
  })
  await expect(app.top.locator('dd').first()).toHaveText('￥786.50')
})

test('a notification that is tapped while the app is in front opens its page', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/index/index')
  await expect(app.top.locator('.home')).toBeVisible()
  await page.evaluate(() => {
    shell!.launchArguments = () => JSON.stringify({ address: '/pages/mine/bill/bill' })
    document.dispatchEvent(new Event('visibilitychange'))
  })
  await expect.poll(app.address).toBe('/pages/mine/bill/bill')
})
