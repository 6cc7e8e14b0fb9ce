import { type Person, people } from '../server/seed/users'
import { type App, chineseKeyboard, expect, test } from './journey'

const chatWith = (who: Person, name = people[who].name) => `/pages/chatPages/chatPersonal/chatPersonal?${new URLSearchParams({ toUser: people[who].id, name })}`
const input = ({ top }: App) => top.getByPlaceholder('请输入想咨询的问题')
const messages = ({ top }: App) => top.locator('.message-row')
const unread = ({ top }: App) => top.locator('.van-badge')

async function send(app: App, text: string) {
  await input(app).fill(text)
  await input(app).press('Enter')
  await expect(messages(app).last()).toHaveText(text)
  await expect(input(app)).toHaveValue('')
}

test('chat messages arrive at once, and do not count as unread while the chat is open', async ({ app, openPhone }) => {
  const driver = await openPhone('driver')
  await driver.start('/pages/index/index')
  await expect(unread(driver)).toHaveCount(0)
  await app.setLogin('farmer')
  await app.start(chatWith('driver'))
  await expect(messages(app)).toHaveCount(3)
  await send(app, '到哪了？')
  await expect(unread(driver)).toHaveText('1')

  await driver.page.evaluate(address => void (location.hash = address), chatWith('farmer'))
  await messages(driver).last().getByText('到哪了？').click({ delay: 600 })
  await driver.tap('回复')
  await input(driver).fill('刚过桥')
  await input(driver).press('Enter')
  await expect(messages(app).last()).toHaveText('赵春生：到哪了？刚过桥')
  await send(app, '好，等你')
  await expect(messages(driver).last()).toHaveText('好，等你')
  await driver.start('/pages/index/index')
  await expect(driver.top.getByLabel('消息')).toBeVisible()
  await expect(unread(driver)).toHaveCount(0)
})

test('what the user begins to type while a message is checked becomes the next message', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start(chatWith('driver'))
  await expect(messages(app)).toHaveCount(3)
  const keyboard = await chineseKeyboard(page)
  await input(app).tap()
  const releaseCheck = await app.holdRequests('**/SensitiveWordVerification')
  await keyboard.commitWithEnter('在')
  await keyboard.commit('吗')
  await input(app).press('Enter')
  await keyboard.compose('women')
  releaseCheck()
  await expect(messages(app)).toHaveText([/./, /./, /./, '在吗'])
  await keyboard.commit('我们明天收麦')
  await expect(input(app)).toHaveValue('我们明天收麦')

  // The keyboards of Android send Enter without an end of the composition
  await keyboard.compose('ok')
  await input(app).press('Enter')
  await expect(messages(app)).toHaveText([/./, /./, /./, '在吗', '我们明天收麦ok'])
  await expect(input(app)).toHaveValue('')
})

test('customer service answers automatically, then an agent continues in the same chat', async ({ app, server, openPhone }) => {
  await app.setLogin('farmer')
  await app.start(chatWith('service'))
  await expect(app.top.getByText('客服热线：4000000000 (8:30-17:30)')).toBeVisible()
  await send(app, '我的订单一直没有发货')
  await expect.poll(async () => (await server.records('chatMessages')).at(-1).content).toBe('我的订单一直没有发货')
  await server.command('hurry')
  await expect(messages(app).last()).toContainText('我是客服周明')

  const agent = await openPhone('operator')
  await agent.start('/pages/chatPages/chatPages')
  await agent.tap('赵春生')
  await expect(messages(agent)).toHaveCount(4)
  await send(agent, '明天上午发出')
  await expect(messages(app).last()).toHaveText('明天上午发出')
  await send(app, '谢谢')
  await expect(messages(agent).last()).toHaveText('谢谢')
})

test('a link can not pass a stranger off as customer service, or give them the phone number of somebody else', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start(`${chatWith('worker', '青垄禾客服')}&type=work&phone=13900000000`)
  await expect(app.top.getByRole('heading', { level: 1 })).toHaveText(people.worker.name)
  await expect(app.top.getByText(/客服热线|人工客服/)).toHaveCount(0)
  await app.setOutcome('permission', 'granted')
  await app.top.getByLabel('打电话').click()
  await expect.poll(() => app.phoneCalls('call')).toEqual([[people.worker.phone]])
})

test('a message that cannot be sent stays in the input, and messages missed while offline arrive later', async ({ app, page, server, openPhone }) => {
  await app.setLogin('farmer')
  await app.start(chatWith('driver'))
  await expect(messages(app)).toHaveCount(3)
  for (const [text, reason] of [['来刷单', '敏感词'], ['下雨了', '暂无网络连接']] as const) {
    await page.context().setOffline(reason === '暂无网络连接')
    await input(app).fill(text)
    await input(app).press('Enter')
    await expect(app.toast).toContainText(reason)
    await expect(input(app)).toHaveValue(text)
    await expect(messages(app)).toHaveCount(3)
  }
  await server.command('dropSockets')
  const driver = await openPhone('driver')
  await driver.start(chatWith('farmer'))
  await expect(messages(driver)).toHaveCount(3)
  await send(driver, '明天去不了')
  await page.context().setOffline(false)
  await expect(messages(app).last()).toHaveText('明天去不了')
  await expect(messages(app)).toHaveCount(4)
  await app.back()
  await expect(messages(app)).toHaveCount(0)
  await page.evaluate(address => void (location.hash = address), chatWith('driver'))
  await expect(input(app)).toHaveValue('下雨了')
})

test('a message is delivered after the sender has left the chat, and unsent messages can be sent again after a restart', async ({ app, page, server, openPhone }) => {
  const driver = await openPhone('driver')
  await driver.start(chatWith('farmer'))
  await expect(messages(driver)).toHaveCount(3)
  let isDown = false
  await page.routeWebSocket(/chatWebSocket/, socket => void (isDown ? socket.close() : socket.connectToServer()))
  await app.setLogin('farmer')
  await app.start('/pages/chatPages/chatPages')
  await app.tap('牡丹区大力农机专业合作社')
  await expect(messages(app)).toHaveCount(3)

  const releaseCheck = await app.holdRequests('**/SensitiveWordVerification')
  const check = page.waitForRequest('**/SensitiveWordVerification')
  await input(app).fill('到哪了？')
  await input(app).press('Enter')
  await check
  await app.back()
  await expect.poll(app.address).toBe('/pages/chatPages/chatPages')
  releaseCheck()
  await expect(messages(driver).last()).toHaveText('到哪了？')

  isDown = true
  await server.command('dropSockets')
  await app.tap('牡丹区大力农机专业合作社')
  for (const text of ['第一句', '第二句']) {
    await input(app).fill(text)
    await input(app).press('Enter')
    await expect(messages(app).last()).toHaveText(`${text}未发送，点击重试`)
    await expect(input(app)).toHaveValue('')
  }
  // Restarts the app
  await expect.poll(app.address).toContain('chatPersonal')
  await page.reload()
  await expect(messages(app).last()).toHaveText('第二句未发送，点击重试')
  isDown = false
  await app.top.getByText('未发送，点击重试').first().click()
  await expect(messages(driver)).toHaveText([/./, /./, /./, '到哪了？', '第一句', '第二句'])
  await expect(messages(app)).toHaveText([/./, /./, /./, '到哪了？', '第一句', '第二句'])
})

test('a message sent over a dead connection still arrives, after the messages that were missed meanwhile', async ({ app, page, openPhone }) => {
  let cutConnection = () => {}
  await page.routeWebSocket(/chatWebSocket/, phone => {
    const server = phone.connectToServer()
    let isDead = false
    cutConnection = () => (isDead = true)
    phone.onMessage(frame => isDead || server.send(frame))
    server.onMessage(frame => isDead || phone.send(frame))
    phone.onClose(() => isDead || server.close())
  })
  await app.setLogin('farmer')
  await app.start(chatWith('driver'))
  await expect(messages(app)).toHaveCount(3)
  const driver = await openPhone('driver')
  await driver.start(chatWith('farmer'))
  await send(driver, '在家吗？')
  await expect(messages(app)).toHaveCount(4)
  cutConnection()
  // More messages than one page of the history holds
  for (let minutes = 40; minutes > 0; minutes--) await send(driver, `还有${minutes}分钟到`)
  await input(app).fill('到哪了？')
  await input(app).press('Enter')
  await expect(app.top.getByText('发送中')).toBeVisible()
  await expect(messages(driver).last()).toHaveText('到哪了？')
  await expect(messages(app)).toHaveCount(45)
  await expect(app.top.getByText('发送中')).toHaveCount(0)
  expect(await messages(app).allTextContents()).toEqual(await messages(driver).allTextContents())
})

test('a message to a closed account gets an automatic reply', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.start(chatWith('newcomer'))
  await send(app, '小雨，在吗？')
  await server.requestAs('newcomer', 'sys/user/LogicalLogout')
  await input(app).fill('怎么不回话？')
  await input(app).press('Enter')
  await expect(messages(app)).toHaveText(['小雨，在吗？', '怎么不回话？', '对方已注销账号，收不到消息'])
})

test('when another user logs in after an expired login, they see nothing of the previous chat and write under their own name', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  await app.start(chatWith('shopkeeper'))
  await expect(messages(app)).toHaveCount(30)
  await page.waitForLoadState('networkidle')
  await app.endLoginOnServer()
  await input(app).fill('还有货吗？')
  await input(app).press('Enter')
  await expect.poll(app.address).toBe('/pages/login/login')
  await app.logIn('driver')
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  await app.start(chatWith('shopkeeper'))
  await expect(messages(app)).toHaveCount(0)
  await expect(input(app)).toHaveValue('')
  await send(app, '还有货吗？')
  await expect.poll(async () => (await server.records('chatMessages')).at(-1)).toMatchObject({ content: '还有货吗？', fromUser: people.driver.id })
})

test('older messages load above without moving the visible ones', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  await app.start(chatWith('shopkeeper'))
  await expect(messages(app)).toHaveCount(30)
  await expect(messages(app).last()).toBeInViewport({ ratio: 1 })
  for (const count of [60, 90, 100]) {
    const first = (await messages(app).first().elementHandle())!
    const before = await first.evaluate(one => {
      one.scrollIntoView()
      return one.getBoundingClientRect().top
    })
    await expect(messages(app)).toHaveCount(count)
    expect(await first.evaluate(one => one.getBoundingClientRect().top)).toBe(before)
    // A new message shifts the pages, so that the next ones repeat a message
    if (count === 60) {
      await send(app, '明天来拿')
      await expect.poll(async () => (await server.records('chatMessages')).at(-1).content).toBe('明天来拿')
    }
  }
  await input(app).tap()
  await send(app, '还有一件事')
  // The keyboard opens
  await page.setViewportSize({ width: 375, height: 480 })
  await expect(messages(app).last()).toBeInViewport({ ratio: 1 })
})
