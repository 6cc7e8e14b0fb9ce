import { people, type Person } from '../server/seed/users'
import { type App, expect, swipeLeft, test } from './journey'

/** Sends a chat message without opening the chat. */
const sendMessage = ({ page }: App, to: Person, content: string) => page.evaluate(async ([toUser, text]) => {
  const [userId, token] = ['userid', 'token'].map(key => JSON.parse(localStorage.getItem(key)!))
  const socket = new WebSocket(`${location.origin.replace('http', 'ws')}/chatWebSocket/${userId}`, token)
  await new Promise(done => (socket.onopen = done))
  socket.send(JSON.stringify({ id: `${Math.random()}`, toUser, type: 0, content: text }))
}, [people[to].id, content])

test('the chat list shows the last message, its time and the unread count of every chat, and updates with new messages', async ({ app, page, server, openPhone }) => {
  const driver = await openPhone('driver')
  await driver.start('/pages/weather/index')
  await app.setLogin('farmer')
  await app.start('/pages/chatPages/chatPages')
  const rows = app.top.locator('.inbox-row')
  await expect(rows).toHaveText([
    /^订单通知官方.*1取消删除$/, /大力农机.*\[ 语音 \]2取消删除/, /桂芳农资.*\[ 订单 \]取消/,
    /^钱秀兰.*\[ 图片 \]99\+/, /有田果蔬.*\[ 视频 \]/, /^吴文博\d\d-\d\d \d\d:\d\d先看根/,
  ])

  await sendMessage(driver, 'farmer', '到地头了')
  await expect(rows.nth(1)).toHaveText(/到地头了3取消/)
  await expect(page.locator('.notification')).toHaveText('牡丹区大力农机专业合作社\n到地头了')
  await page.evaluate(() => fetch('/report/userReporting/add', {
    method: 'POST', headers: { 'X-Access-Token': JSON.parse(localStorage.getItem('token')!) }, body: JSON.stringify({ type: 1, reportContent: '骗人' }),
  }))
  await server.command('hurry')
  await expect(rows.filter({ hasText: '举报通知' })).toHaveText(/^举报通知官方.*举报处理结果1取消/)
  // Only the chat message shows a notification on the phone, not the notice
  expect(await app.phoneCalls('notify')).toMatchObject([[{ builderId: '1', notificationId: '5', content: '到地头了' }]])

  await rows.filter({ hasText: '大力农机' }).click()
  await expect.poll(app.address).toMatch(/^\/pages\/chatPages\/chatPersonal\/chatPersonal\?toUser=1600000000000000003&name=牡丹区大力农机专业合作社&linkId=./)
  // Messages count as read once the chat has loaded them
  await expect(app.top.getByText('到地头了')).toBeVisible()
  await app.back()
  await expect(rows.filter({ hasText: '大力农机' })).toHaveText(/到地头了取消/)
  await rows.filter({ hasText: '订单通知' }).click()
  await expect.poll(app.address).toMatch(/^\/pages\/notice\/orderNotice\/orderNotice\?id=./)
  await app.back()
  await expect(rows.filter({ hasText: '订单通知' })).toHaveText(/对方的售后申请没有通过取消/)
})

test('chats wait for the notices that stand above them, but not if these fail to load', async ({ app, page }) => {
  let fail = () => {}
  const failed = new Promise<void>(resolve => (fail = resolve))
  await page.route('**/notificationList/queryByUserId*', async route => {
    await failed
    await route.abort()
  })
  await app.setLogin('farmer')
  const chats = page.waitForResponse('**/chatList/getList*')
  await app.start('/pages/chatPages/chatPages')
  await (await chats).finished()
  await page.waitForTimeout(300)
  await expect(app.top.locator('.inbox-row')).toHaveCount(0)
  fail()
  await expect(app.top.locator('.inbox-row')).toHaveCount(5)
})

test('a swipe shows the delete button of a chat, and several rows can stay open', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/chatPages/chatPages')
  const row = (name: string) => app.top.locator('.inbox-row').filter({ hasText: name })
  for (const name of ['订单通知', '钱秀兰', '吴文博']) {
    await swipeLeft(row(name))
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

test('the next user on the same phone gets only their own messages', async ({ app, page, openPhone }) => {
  const openSockets = new Set<string>()
  page.on('websocket', socket => {
    openSockets.add(socket.url())
    socket.on('close', () => openSockets.delete(socket.url()))
  })
  const worker = await openPhone('worker')
  await worker.start('/pages/weather/index')
  await app.setLogin('farmer')
  await app.start('/pages/chatPages/chatPages')
  await expect(app.top.getByText('钱秀兰')).toBeVisible()
  await page.evaluate(() => (location.hash = '/pages/setup/setup'))
  await app.tap('退出登录')
  await app.tap('确认')
  await expect.poll(() => app.stored('userid')).toBe('')
  await sendMessage(worker, 'farmer', '春生，在吗？')

  await page.evaluate(() => (location.hash = '/pages/login/login'))
  await app.tap('其他登录方式>')
  await app.logIn('driver')
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  await sendMessage(worker, 'farmer', '怎么不回话？')
  await sendMessage(worker, 'driver', '大力，明天来吗？')
  await expect(page.locator('.notification')).toHaveText('钱秀兰\n大力，明天来吗？')
  expect(await app.phoneCalls('notify')).toHaveLength(1)
  expect([...openSockets]).toEqual([expect.stringMatching(new RegExp(`/websocket/${people.driver.id}$`))])
})
