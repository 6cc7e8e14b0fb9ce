import type { Page } from '@playwright/test'
import { people } from '../server/seed/users'
import { WorkState } from '../src/domain/farmWork'
import { type App, expect, test } from './journey'

/** The browser without a window can't show notifications, so this collects them. */
const collectNotifications = (page: Page) => page.addInitScript(() => {
  const shown: unknown[] = Object.assign(window, { shown: [] }).shown
  Object.defineProperty(Notification, 'permission', { value: 'granted' })
  ServiceWorkerRegistration.prototype.showNotification = async (title, options) => void shown.push({ title, ...options })
})
const newest = (page: Page) => page.evaluate(() => (window as unknown as { shown: { title: string; body: string; data: string }[] }).shown.at(-1))

/** Taps a notification, which only the service worker notices. */
const tapNotification = (page: Page, address: string) => page.context().serviceWorkers()[0]!.evaluate(data => {
  const tap = { notification: { data, close() {} }, waitUntil: (end: Promise<unknown>) => end.catch(() => {}) }
  dispatchEvent(Object.assign(new Event('notificationclick'), tap))
}, address)

async function send({ top }: App, text: string) {
  const input = top.getByPlaceholder('请输入想咨询的问题')
  await input.fill(text)
  await input.press('Enter')
  await expect(top.locator('.message-row').last()).toHaveText(text)
}

test('while another app is in front, a message shows a notification, which leads to the messages or to the open chat', async ({ app, page, openPhone }) => {
  const driver = await openPhone('driver')
  await driver.start(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.farmer.id}`)
  await collectNotifications(page)
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'denied')
  await app.start('/pages/index/index')
  await expect(app.top.getByLabel('消息')).toBeVisible()
  expect(page.context().serviceWorkers()).toEqual([])

  await app.setVisibility('hidden')
  await send(driver, '到地头了')
  await expect.poll(() => newest(page)).toMatchObject({ title: '牡丹区大力农机专业合作社', body: '到地头了' })
  await tapNotification(page, (await newest(page))!.data)
  await app.setVisibility('visible')
  await app.top.getByText('到地头了').click()
  await expect(app.top.locator('.message-row').last()).toHaveText('到地头了')

  // The chat itself is open now
  await app.setVisibility('hidden')
  await send(driver, '在家吗？')
  await expect.poll(() => newest(page)).toMatchObject({ title: '牡丹区大力农机专业合作社', body: '在家吗？' })
  await tapNotification(page, (await newest(page))!.data)
  await app.setVisibility('visible')
  await send(driver, '看到你了')
  await expect(app.top.locator('.message-row').last()).toHaveText('看到你了')
  expect(await newest(page)).toMatchObject({ body: '在家吗？' })
  await expect(page.locator('.page')).toHaveCount(3)
})

test('the page of a tapped notification isn\'t hidden by an enlarged picture', async ({ app, page, server }) => {
  const { id } = (await server.records('works')).find(one => one.workplacePhoto && one.farmState === WorkState.published)
  await app.start(`/pages/farming/farming?id=${id}`)
  await app.top.locator('.photos > div').first().click()
  await expect(page.locator('.van-image-preview')).toBeVisible()
  await page.evaluate(() => navigator.serviceWorker.dispatchEvent(new MessageEvent('message', { data: '/pages/setup/setup' })))
  await expect.poll(app.address).toBe('/pages/setup/setup')
  await expect(page.locator('.van-image-preview')).toHaveCount(0)
})

test('in a phone app whose browser has no notifications, those of the phone lead to the messages', async ({ app, page, openPhone }) => {
  await page.addInitScript(() => {
    Reflect.deleteProperty(window, 'Notification')
    let tapped = ''
    window.shell = {
      showNotification: (notification, launchArguments) => {
        document.title = `${notification.title}：${notification.content}`
        tapped = launchArguments
      },
      launchArguments: () => tapped,
    }
  })
  await app.setLogin('farmer')
  await app.start('/pages/setup/setup')
  await expect(app.top.getByText('退出登录')).toBeVisible()
  await app.setVisibility('hidden')
  const driver = await openPhone('driver')
  await driver.start(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.farmer.id}`)
  await send(driver, '到地头了')
  await expect(page).toHaveTitle('牡丹区大力农机专业合作社：到地头了')
  await app.setVisibility('visible')
  await expect.poll(app.address).toBe('/pages/chatPages/chatPages')
})
