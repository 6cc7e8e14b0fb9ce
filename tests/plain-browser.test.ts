import { SupplyOrderState } from '../src/domain/supplyOrder'
import { expect, test, touchScreen } from './journey'

/* The app as a plain web page, without an app around it or the simulated phone. This browser has no camera and no microphone. */

test.beforeEach(({ page }) => page.addInitScript(() => void (globalThis.shell = {})))

test('without a camera, the user can type the number of a well', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/mine/mine')
  await app.tap('扫码浇地')
  const scanner = app.page.locator('.scanner')
  await expect(scanner).toContainText('请开启相机权限')
  await scanner.getByLabel('编号').fill('MCU371702001')
  await scanner.getByRole('button', { name: '确定' }).click()
  await expect.poll(app.address).toContain('/pages/mine/mybalance/scancode?param1=MCU371702001')
})

test('if the user refuses the microphone, the assistant asks them to type', async ({ app, page }) => {
  await page.addInitScript(() => Object.assign(window, {
    webkitSpeechRecognition: class extends EventTarget {
      start() {
        setTimeout(() => {
          this.dispatchEvent(Object.assign(new Event('error'), { error: 'not-allowed' }))
          this.dispatchEvent(new Event('end'))
        })
      }
      stop() {}
    },
  }))
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  const { x, y } = (await app.top.getByText('按住说话').boundingBox())!
  const finger = await touchScreen(page)
  await finger.press(x + 20, y + 10)
  await expect(app.top.getByText('松手发送，上滑取消')).toBeVisible()
  await finger.lift()
  await expect(app.toast).toHaveText('请开启麦克风权限，或打字输入')
})

test('without an app around it, the page says that payment is only possible there', async ({ app, server }) => {
  const order = (await server.records('supplyOrders')).find(one => one.agriculturalOrderStatus === SupplyOrderState.unpaid)
  await app.setLogin('farmer')
  await app.start(`/pages/order/detail?id=${order.id}`)
  await app.tap('去付款')
  for (const [channel, message] of [['微信支付', '这里不能打开微信支付，请在青垄禾App中付款'], ['支付宝支付', '这里不能打开支付宝，请在青垄禾App中付款']] as const) {
    await app.tap(channel)
    await app.top.getByRole('button', { name: '确认' }).click()
    await expect(app.toast).toHaveText(message)
  }
  expect(await app.stored('openPayments')).toBe('')
})

test('without an app around it, the login page says that WeChat can\'t be used', async ({ app }) => {
  await app.start('/pages/login/login')
  await app.tap('我已阅读并同意')
  await app.top.getByLabel('微信登录').click()
  await expect(app.toast).toHaveText('这里不能用微信登录，请用手机号登录')
})
