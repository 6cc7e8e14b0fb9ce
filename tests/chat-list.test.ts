import type { Locator, Page } from '@playwright/test'
import { people, type Person } from '../server/seed/users'
import { type App, expect, settled, test } from './journey'

/** Sends a message through the WebSocket of an open app. */
const write = ({ page }: App, to: Person, content: string) => page.evaluate(async ([toUser, text]) => {
  const [userId, token] = ['userid', 'token'].map(key => JSON.parse(localStorage.getItem(key)!))
  const socket = new WebSocket(`${location.origin.replace('http', 'ws')}/chatWebSocket/${userId}`, token)
  await new Promise(done => (socket.onopen = done))
  socket.send(JSON.stringify({ id: `${Math.random()}`, toUser, type: 0, content: text }))
}, [people[to].id, content])

async function swipe(page: Page, row: Locator) {
  await settled(page)
  const { x, y } = (await row.boundingBox())!
  const finger = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', way = 0) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [{ x: x + 300 - way, y: y + 30 }] })
  await touch('touchStart')
  for (const way of [10, 60, 120, 180]) await touch('touchMove', way)
  await touch('touchEnd')
}

test('the list shows the last message of each conversation and follows new messages and notices', async ({ app, page, village, neighbour }) => {
  const driver = await neighbour('driver')
  await driver.start('/pages/weather/index')
  await app.signIn('farmer')
  await app.start('/pages/chatPages/chatPages')
  const rows = app.top.locator('.inbox-row')
  await expect(rows).toHaveText([
    /^订单通知官方.*1取消删除$/, /大力农机.*\[ 语音 \]2取消删除/, /桂芳农资.*\[ 订单 \]取消/, /^钱秀兰.*\[ 图片 \]99\+/, /有田果蔬.*\[ 视频 \]/, /^吴文博\d\d-\d\d \d\d:\d\d先看根/,
  ])

  await write(driver, 'farmer', '到地头了')
  await expect(rows.nth(1)).toHaveText(/到地头了3取消/)
  await expect(page.locator('.notification')).toHaveText('牡丹区大力农机专业合作社\n到地头了')
  await page.evaluate(() => fetch('/report/userReporting/add', {
    method: 'POST', headers: { 'X-Access-Token': JSON.parse(localStorage.getItem('token')!) }, body: JSON.stringify({ type: 1, reportContent: '骗人' }),
  }))
  await village.ask('hurry')
  await expect(rows.filter({ hasText: '举报通知' })).toHaveText(/^举报通知官方.*举报处理结果1取消/)
  // Only the message shows a notification, not the notice
  expect(await app.calls('notify')).toMatchObject([[{ builderId: '1', notificationId: '5', content: '到地头了' }]])

  await rows.filter({ hasText: '大力农机' }).click()
  await expect.poll(app.address).toMatch(/^\/pages\/chatPages\/chatPersonal\/chatPersonal\?toUser=1600000000000000003&name=牡丹区大力农机专业合作社&linkId=./)
  await app.back()
  await expect(rows.filter({ hasText: '大力农机' })).toHaveText(/到地头了取消/)
  await rows.filter({ hasText: '订单通知' }).click()
  await expect.poll(app.address).toMatch(/^\/pages\/notice\/orderNotice\/orderNotice\?id=./)
  await app.back()
  await expect(rows.filter({ hasText: '订单通知' })).toHaveText(/对方的售后申请没有通过取消/)
})

test('a swipe shows the delete button of a row; several rows stay open', async ({ app, page }) => {
  await app.signIn('farmer')
  await app.start('/pages/chatPages/chatPages')
  const row = (name: string) => app.top.locator('.inbox-row').filter({ hasText: name })
  for (const name of ['订单通知', '钱秀兰', '吴文博']) {
    await swipe(page, row(name))
    await expect(row(name).getByText('删除')).toBeInViewport({ ratio: 1 })
  }
  await row('吴文博').getByText('取消').click()
  for (const name of ['订单通知', '钱秀兰']) {
    await row(name).getByText('删除').click()
    await expect(row(name)).toHaveCount(0)
  }
  await expect(row('吴文博').getByText('删除')).not.toBeInViewport()
  await expect(app.top.locator('.inbox-row')).toHaveCount(4)
})

test('after another user has logged in, only his messages are reported', async ({ app, page, neighbour }) => {
  const channels = new Set<string>()
  page.on('websocket', socket => {
    channels.add(socket.url())
    socket.on('close', () => channels.delete(socket.url()))
  })
  const worker = await neighbour('worker')
  await worker.start('/pages/weather/index')
  await app.signIn('farmer')
  await app.start('/pages/chatPages/chatPages')
  await expect(app.top.getByText('钱秀兰')).toBeVisible()
  await page.evaluate(() => (location.hash = '/pages/setup/setup'))
  await app.tap('退出登录')
  await app.tap('确认')
  await expect.poll(() => app.stored('userid')).toBe('')
  await write(worker, 'farmer', '春生，在吗？')

  await page.evaluate(() => (location.hash = '/pages/login/login'))
  await app.tap('其他登录方式>')
  await app.logIn('driver')
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  await write(worker, 'farmer', '怎么不回话？')
  await write(worker, 'driver', '大力，明天来吗？')
  await expect(page.locator('.notification')).toHaveText('钱秀兰\n大力，明天来吗？')
  expect(await app.calls('notify')).toHaveLength(1)
  expect([...channels]).toEqual([expect.stringMatching(new RegExp(`/websocket/${people.driver.id}$`))])
})
