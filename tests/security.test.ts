import { people } from '../server/seed/users'
import { type App, chineseKeyboard, expect, test, type LocalServer } from './journey'

/** Popup in which the user verifies, by SMS code or password, that the account is theirs. */
const verificationPopup = (app: App) => app.top.locator('.owner-check')

/** Waits until the server has sent `count` SMS, and types the code of the newest one. */
async function enterCode(app: App, server: LocalServer, count = 1) {
  await expect.poll(() => server.records('inbox')).toHaveLength(count)
  for (const digit of await server.lastCode()) await verificationPopup(app).getByRole('button', { name: digit, exact: true }).click()
  await verificationPopup(app).getByRole('button', { name: '确定' }).click()
}

test('a forgotten password can be reset with an SMS code, and the new password works for the login', async ({ app, page, server }) => {
  await page.clock.install()
  await app.start('/pages/login/retrievePassword/retrievePassword')
  const phone = app.top.getByPlaceholder('请输入手机号')
  await phone.fill('1380')
  await app.tap('获取验证码')
  await expect(app.top.getByText('手机号格式不正确')).toBeVisible()
  await phone.fill('13800000001')
  await expect(app.top.getByText('手机号格式不正确')).toBeHidden()
  await app.tap('获取验证码')
  await app.top.getByText(/^ 再次获取（\d+s ）  $/).click()
  await expect.poll(() => server.records('inbox')).toHaveLength(1)

  const correctCode = await server.lastCode()
  const code = app.top.getByPlaceholder('请输入验证码')
  const next = app.top.getByRole('button', { name: '下一步' })
  await code.fill(correctCode.slice(0, 5))
  await expect(next).toBeDisabled()
  await code.fill(correctCode === '012345' ? '012346' : '012345')
  await next.click()
  await expect(app.toast).toHaveText('验证码错误')
  await code.fill(correctCode)
  await next.click()
  await expect.poll(app.address).toBe('/pages/login/passWord/passWord?telValue=13800000001')

  const [password, confirmation] = [app.top.getByPlaceholder('请输入新密码'), app.top.getByPlaceholder('请输入确认密码')]
  await confirmation.fill('fresh124')
  for (const [text, message] of [
    ['', '密码不能为空'],
    ['ab123', '密码长度在 6 到 12 个字符'],
    ['abcdef', '密码不能是纯数字'],
    ['123456', '密码不能是纯数字'],
    ['abc123#', '密码不能是纯数字'],
  ] as const) {
    await password.fill(text)
    await app.tap('提交')
    await expect(app.top.locator('.van-field__error-message')).toHaveText(message)
  }
  await password.fill('fresh123')
  await app.tap('提交')
  await expect(app.toast).toHaveText('两次密码不一致')
  await confirmation.fill('fresh123')
  await app.tap('提交')
  await expect(app.toast).toHaveText('密码设置成功')

  await expect.poll(app.address).toBe('/pages/login/login')
  await app.logIn('farmer', 'fresh123')
  await expect(app.toast).toHaveText('登录成功')
})

test('a new user of an app on another host than its server sets a password, and resets it after forgetting it', async ({ app, page, server }) => {
  await page.clock.install()
  await page.route('**/assets/index-*.js', async route => {
    const response = await route.fetch()
    // The settings name the server
    await route.fulfill({ response, body: (await response.text()).replace('=location.origin,', `="${server.address}",`) })
  })
  const appAddress = server.address.replace('localhost', '127.0.0.1')
  const phone = '13900000009'
  const changes = app.requests('/sys/user/changePassword')

  await page.goto(`${appAddress}/#/pages/login/login`)
  await app.top.getByPlaceholder('请输入手机号').fill(phone)
  await fetch(`${server.address}/sms/BaiduSMS/sendMessage`, { method: 'POST', body: phone })
  await app.top.getByPlaceholder('请输入验证码').fill(await server.lastCode())
  await app.top.getByRole('button', { name: '登录', exact: true }).click()
  await app.tap('同意')
  await expect(app.toast).toHaveText('登录成功')
  await page.clock.fastForward(2000)
  await app.top.getByPlaceholder('请输入密码').fill('first123')
  await app.top.getByPlaceholder('请确认密码').fill('first123')
  await app.tap('确认')
  await expect(app.toast).toHaveText('密码设置成功')

  await page.goto(`${appAddress}/#/pages/login/retrievePassword/retrievePassword`)
  await page.evaluate(() => localStorage.clear())
  await page.reload()
  await app.top.getByPlaceholder('请输入手机号').fill(phone)
  await app.tap('获取验证码')
  await expect.poll(() => server.records('inbox')).toHaveLength(2)
  await app.top.getByPlaceholder('请输入验证码').fill(await server.lastCode())
  await app.tap('下一步')
  await app.top.getByPlaceholder('请输入新密码').fill('fresh123')
  await app.top.getByPlaceholder('请输入确认密码').fill('fresh123')
  await app.tap('提交')
  await expect(app.toast).toHaveText('密码设置成功')
  expect(changes.map(request => new URL(request.url()).origin)).toEqual([server.address, server.address])
})

test('a user who has set security questions can reset the password by answering them', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/setup/helpFeedback/accountSecurity')
  await app.tap('密保问题')
  await app.top.getByPlaceholder('请选择问题一').click()
  await app.tap('您出生在哪个村？')
  const answers = app.top.getByPlaceholder('请输入您的答案')
  const confirm = app.top.getByRole('button', { name: '确认' })
  for (const [index, answer] of ['赵庄', '小麦', '王老师'].entries()) {
    await expect(confirm).toBeDisabled()
    await answers.nth(index).fill(answer)
  }
  await confirm.click()
  await enterCode(app, server)
  await expect(app.toast).toHaveText('设置成功')
  await expect(app.top.locator('.van-cell', { hasText: '密保问题' })).toContainText('已设置')
  await app.tap('密保问题')
  await expect(app.top.getByText('修改密保')).toBeVisible()
  await expect(app.top.getByPlaceholder('请选择问题一')).toHaveValue('您出生在哪个村？')

  await page.evaluate(() => localStorage.clear())
  await app.start('/pages/login/retrievePassword/retrievePassword')
  await app.top.getByPlaceholder('请输入手机号').fill('13800000002')
  await app.tap('密保问题验证>')
  await app.tap('下一步')
  await expect(app.toast).toHaveText('您没有设置密保')
  await app.top.getByPlaceholder('请输入手机号').fill('13800000001')
  await app.tap('下一步')
  await expect(app.top.locator('textarea').first()).toHaveValue('您出生在哪个村？')
  await answers.nth(0).fill('赵庄')
  await answers.nth(2).fill('王老师')
  await expect(confirm).toBeDisabled()
  await answers.nth(1).fill('玉米')
  await confirm.click()
  await expect(app.toast).toHaveText('密保答案不正确')
  await answers.nth(1).fill('小麦')
  await confirm.click()
  await expect.poll(app.address).toBe('/pages/login/passWord/passWord?telValue=13800000001')
})

test('a user without a password sets the first one; the confirm button is disabled while a field shows an error', async ({ app, page, server }) => {
  await page.clock.install()
  await app.setLogin('newcomer')
  await app.start('/pages/setup/helpFeedback/accountSecurity')
  await expect(app.top.getByText('账号不安全，请完善信息，确保账号安全')).toBeVisible()
  await app.top.getByText('未设置').first().click()
  const [password, confirmation] = [app.top.getByPlaceholder('请输入密码'), app.top.getByPlaceholder('请确认密码')]
  const confirm = app.top.getByRole('button', { name: '确认' })
  const note = app.top.locator('.van-field__error-message')

  await confirm.click()
  await expect(app.toast).toHaveText('请输入密码')
  await password.fill('12345678')
  await password.blur()
  await expect(note).toHaveText('输入的密码可以是8-12位英文字母、数字、字符组合')
  await expect(confirm).toBeDisabled()
  await password.fill('abcdefg#')
  await password.blur()
  await expect(note).toBeHidden()
  await confirm.click()
  await expect(app.toast).toHaveText('请确认密码')
  await confirmation.fill('abcdefg')
  await confirmation.blur()
  await expect(note).toHaveText('两次密码输入不一致')
  await expect(confirm).toBeDisabled()
  await confirmation.fill('abcdefg#')
  await confirm.click()
  await expect(verificationPopup(app)).toBeVisible()
  await app.back()
  await expect(verificationPopup(app)).toBeHidden()
  await confirm.click()
  await enterCode(app, server, 2)
  await expect(app.toast).toHaveText('密码设置成功')
  expect((await server.records('users')).find(one => one.phone === '13800000007').password).not.toBe('')
  await page.clock.fastForward(1500)
  await expect.poll(app.address).toBe('/pages/setup/helpFeedback/accountSecurity')
})

test('changing the password needs the old password', async ({ app, page }) => {
  await app.setLogin('farmer')
  await page.route('**/getAuthenticationInformation', route => route.abort(), { times: 1 })
  await app.start('/pages/setup/helpFeedback/accountSecurity')
  await expect(app.top.locator('.van-cell', { hasText: '实名认证' })).toContainText('已认证')
  await expect(app.top.getByText('账号不安全')).toBeHidden()
  await page.reload()
  await expect(app.top.getByText('账号安全状态良好')).toBeVisible()
  await app.tap('密码')
  const [oldPassword, newPassword, confirmation] = ['请输入旧密码', '请输入新密码', '请再次输入新密码'].map(text => app.top.getByPlaceholder(text))
  const note = app.top.locator('.van-field__error-message')
  for (const [text, isRight] of [['fresh12', false], ['fresh_123', false], ['fresh123', true]] as const) {
    await newPassword!.fill(text)
    await newPassword!.blur()
    await expect(note).toHaveCount(isRight ? 0 : 1)
  }
  await oldPassword!.fill('abc12346')
  await app.tap('确认')
  await expect(app.toast).toHaveText('请确认新密码')
  await confirmation!.fill('fresh123')
  await app.tap('确认')
  await expect(app.toast).toHaveText('旧密码错误')
  await oldPassword!.fill('abc12345')
  await app.tap('确认')
  await expect(app.toast).toHaveText('密码设置成功')
  await expect.poll(app.address).toBe('/pages/setup/helpFeedback/accountSecurity')
})

test('a user changes the phone number of the account and stays logged in', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/setup/helpFeedback/accountSecurity')
  await app.tap('138****0001')
  await app.tap('更换手机号')
  const phone = app.top.getByPlaceholder('请输入手机号')
  const next = app.top.getByRole('button', { name: '下一步' })
  await phone.fill('13800000001')
  await app.tap('确定')
  await expect(next).toBeDisabled()
  await phone.fill('12900000009')
  await expect(app.top.getByText('手机号输入错误')).toBeVisible()
  await phone.fill('13900000009')
  await page.route('**/sms/BaiduSMS/sendMessage', route => route.abort(), { times: 1 })
  await next.click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await next.click()
  await expect(app.toast).toHaveText('验证码已发送！')

  const type = async (code: string) => {
    for (const digit of code) await app.top.getByRole('button', { name: digit, exact: true }).click()
  }
  const oldToken = await app.stored('token')
  await type('12')
  await app.tap('完成')
  await app.tap('确定')
  await verificationPopup(app).getByText('密码验证').click()
  await verificationPopup(app).getByPlaceholder('请输入密码').fill('abc12345')
  await verificationPopup(app).getByRole('button', { name: '确定' }).click()
  await expect(app.toast).toHaveText('验证码错误')
  await expect(verificationPopup(app)).toBeHidden()
  expect([await app.stored('token'), await app.stored('phone')]).toEqual([oldToken, '13800000001'])
  await page.setViewportSize({ width: 812, height: 375 })
  await app.top.getByLabel('删除').click()
  await app.top.getByLabel('删除').click()
  await type((await server.records('inbox')).find(sms => sms.phone === '13900000009').code)
  await app.tap('确定')
  await expect(app.toast).toHaveText('手机号更改成功')
  await expect.poll(app.address).toBe('/pages/index/index')
  expect(await app.stored('phone')).toBe('13900000009')
  await app.start('/pages/setup/helpFeedback/accountSecurity')
  await expect(app.top.getByText('139****0009')).toBeVisible()
})

/** Fills everything in that the change of a phone number asks for, and leaves only the last button. */
async function enterNewNumber(app: App, server: LocalServer) {
  await app.start('/pages/setup/helpFeedback/editMobile')
  await app.top.getByPlaceholder('请输入手机号').fill('13900000009')
  await app.tap('下一步')
  await expect(app.toast).toHaveText('验证码已发送！')
  for (const digit of await server.lastCode()) await app.top.getByRole('button', { name: digit, exact: true }).click()
  await app.tap('确定')
  await verificationPopup(app).getByText('密码验证').click()
  await verificationPopup(app).getByPlaceholder('请输入密码').fill(people.farmer.password)
}

test('after a change of the phone number whose response is lost, the login page closes by itself and the user stays logged in', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  await enterNewNumber(app, server)

  await page.route('**/sys/user/editPhoneNumber', async route => {
    await route.fetch()
    await route.abort()
  })
  await verificationPopup(app).getByRole('button', { name: '确定' }).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  // The old token is invalid now, so the next request with it opens the login page
  await expect.poll(app.address).toBe('/pages/login/login')
  await page.unroute('**/sys/user/editPhoneNumber')
  await expect(app.toast).toHaveText('手机号更改成功')
  await expect.poll(app.address).toBe('/pages/index/index')
  expect([await app.stored('userid'), await app.stored('phone')]).toEqual([people.farmer.id, '13900000009'])
  await app.start('/pages/setup/helpFeedback/accountSecurity')
  await expect(app.top.getByText('139****0009')).toBeVisible()
})

/** Makes the server unable to recognise repeated requests. Answers to the returned path get lost. */
async function forgetRequests({ page }: App) {
  const lost = { path: '' }
  let count = 0
  await page.route('**/*', async route => {
    const headers = route.request().headers()
    if (headers['idempotency-key']) headers['idempotency-key'] += count++
    if (!lost.path || !route.request().url().includes(lost.path)) return route.continue({ headers })
    await route.fetch({ headers })
    await route.abort()
  })
  return lost
}

test('a user whose phone number has changed without an answer reads that the new number holds, and keeps the account', async ({ app, server }) => {
  await app.setLogin('farmer')
  const lost = await forgetRequests(app)
  await enterNewNumber(app, server)
  lost.path = 'editPhoneNumber'
  await verificationPopup(app).getByRole('button', { name: '确定' }).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  lost.path = ''
  await expect(app.toast).toHaveText('手机号更改成功，请用13900000009登录')
  await expect(app.top.getByText('139****0009')).toBeVisible()
  await app.top.getByRole('button', { name: '登录此账号' }).click()
  await expect(app.top.getByPlaceholder('请输入手机号')).toHaveValue('13900000009')
})

test('before closing an account the user reads how much money is left on the water card', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/setup/helpFeedback/cancellation')
  await expect(app.top.getByText(/水卡里还有286.50元/)).toBeVisible()
})

test('a user whose account was closed without an answer reads that it is closed', async ({ app, page, server }) => {
  await app.setLogin('expert')
  await app.start('/pages/setup/helpFeedback/cancellation')
  await app.tap('暂时用不到了')
  // This attempt doesn't reach the server
  await page.route('**/LogicalLogout?*', route => route.abort(), { times: 1 })
  await app.tap('狠心注销')
  await expect(app.toast).toHaveText('暂无网络连接')
  const lost = await forgetRequests(app)
  lost.path = 'LogicalLogout'
  await app.tap('狠心注销')
  await expect(app.toast).toHaveText('账号注销成功')
  await expect.poll(app.address).toBe('/pages/index/index')
  expect((await server.records('users')).map(one => one.phone)).not.toContain(people.expert.phone)
})

test('the older phone number form unlocks its button after seven seconds, and opens the login page after the change', async ({ app, page, server }) => {
  await page.clock.install()
  await app.setLogin('farmer')
  await app.start('/pages/setup/helpFeedback/changePhone/changePhone')
  await app.top.getByPlaceholder('请输入手机号').fill('13900000009')
  await app.tap('获取验证码')
  await app.top.getByText(/^\d$/).click()
  await expect.poll(() => server.records('inbox')).toHaveLength(1)
  const done = app.top.getByRole('button', { name: '完成' })
  await page.clock.runFor(5000)
  await expect(done).toBeDisabled()
  await page.clock.runFor(2000)
  await app.top.getByPlaceholder('请输入验证码').fill(await server.lastCode())
  await done.click()
  await enterCode(app, server, 2)
  await expect(app.toast).toHaveText('手机号更改成功')
  await expect.poll(app.address).toBe('/pages/login/login')
  expect((await server.records('users'))[0].phone).toBe('13900000009')
})

test('closing an account clears the storage of the phone; a refusal by the server changes nothing', async ({ app, page, server }) => {
  await app.setLogin('expert')
  await app.start('/pages/setup/helpFeedback/accountSecurity')
  // Without `times`: a request that leaves at the moment when the browser stops to intercept can get lost
  const refuse = async (path: string) => {
    let refusals = 0
    await page.route(`**/${path}*`, route => (refusals++
      ? route.fallback()
      : route.fulfill({ json: { success: false, message: '您还有未完成的订单', code: 500, result: null } })))
  }

  await refuse('sys/user/CancellationJudgment')
  await app.tap('注销账号')
  await expect(app.toast).toHaveText('您还有未完成的订单')
  await expect(app.top.locator('.van-popup')).toBeHidden()
  await app.tap('注销账号')
  await app.tap('确定')
  const leave = app.top.getByRole('button', { name: '狠心注销' })
  await expect(app.top.getByText('其它')).toBeVisible()
  await expect(leave).toBeDisabled()
  await app.tap('其它')
  await app.top.getByPlaceholder('提交您的优化意见').fill('地卖了，不种了')

  await refuse('sys/user/LogicalLogout')
  const checked = page.waitForResponse('**/getUserByPhone*', { timeout: 30_000 })
  await leave.click()
  await expect(app.toast).toHaveText('您还有未完成的订单')
  expect(await app.stored('phone')).toBe('13800000006')
  await expect.poll(app.address).toBe('/pages/setup/helpFeedback/cancellation')
  await checked
  await leave.click()
  await expect(app.toast).toHaveText('账号注销成功')
  await expect.poll(app.address).toBe('/pages/index/index')
  expect(await page.evaluate(() => Object.keys(localStorage))).toEqual([])
  expect((await server.records('users')).map(one => one.phone)).not.toContain('13800000006')
  expect((await server.records('cancellationFeedback'))[0].reason).toBe('地卖了，不种了')
})

test('a tapped suggestion replaces letters that are no words yet', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/setup/helpFeedback/addEncryption?state=2')
  const question = app.top.getByPlaceholder('请选择问题一')
  await question.click()
  const field = app.top.getByPlaceholder('也可以直接输入')
  await field.focus()
  const keyboard = await chineseKeyboard(page)
  await keyboard.compose('nin')
  await app.top.getByText('您出生在哪个村？').tap()
  await expect(question).toHaveValue('您出生在哪个村？')
  // The same suggestion again: the field's text ends as it began
  await question.click()
  await field.focus()
  await keyboard.compose('cun')
  await app.top.getByText('您出生在哪个村？').tap()
  await question.click()
  await expect(field).toHaveValue('您出生在哪个村？')
})
