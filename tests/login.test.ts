/*
 * Runs the login pages in a browser against a server whose records the tests can read. The tests
 * cover SMS codes, passwords, WeChat binding and the old registration pages. A test starts the app
 * at an address, acts through `app`, and compares what the screen shows with what the app stored
 * and what the server recorded. Outcomes of the phone, such as that of `wxlogin`, have to be set
 * before the tap that uses them. Tests about late answers hold the requests and release them in a
 * chosen order. Tests that install the clock do so before the app starts, and later skip the wait
 * between a success message and the next page.
 */
import type { Page } from '@playwright/test'
import { people } from '../server/seed/users'
import { BindingAnswer } from '../src/domain/login'
import { expect, test } from './journey'

/** Solves the slider puzzle, or misses the place by this many px. */
async function solvePuzzle(page: Page, missBy = 0) {
  const captcha = page.locator('.slider-captcha')
  // Both boxes are measured from the same origin, so their difference is the distance of the hole
  // from the left edge of the picture. `boundingBox` gives null for an invisible element, so the
  // puzzle must be open before this runs. The positions are measured anew in each call, which
  // allows a second try after a miss.
  const place = (await captcha.locator('.hole').boundingBox())!.x - (await captcha.locator('.picture').boundingBox())!.x
  const handle = (await captcha.locator('.handle').boundingBox())!
  const [x, y] = [handle.x + 20, handle.y + 20]
  await page.mouse.move(x, y)
  await page.mouse.down()
  // With a hole 150 px from the left edge, the pointer is released 142 px to the right of where it
  // was pressed, or 136 px with a `missBy` of -6. The steps send several move events on the way
  // instead of one jump.
  await page.mouse.move(x + place - 8 + missBy, y + 6, { steps: 5 })
  await page.mouse.up()
}

test('a new user logs in with an SMS code and is asked to set a password', async ({ app, page, server }) => {
  await page.clock.install()
  await app.start('/pages/login/login')
  const phone = app.top.getByPlaceholder('请输入手机号')
  // This number has eleven digits like the accepted one below, so the refusal shows that the form
  // checks more than the length.
  await phone.fill('12900000009')
  await app.tap('获取验证码')
  await expect(app.top.getByText('手机号格式不正确')).toBeVisible()
  await phone.fill('13900000009')
  await app.tap('获取验证码')
  // A miss of 6 px has to be refused, and the empty inbox shows that no message left the server
  // because of it.
  await solvePuzzle(page, -6)
  await expect(app.toast).toHaveText('验证未通过')
  expect(await server.records('inbox')).toEqual([])
  await solvePuzzle(page)
  await expect(app.toast).toHaveText('验证通过')
  await expect(app.top.getByText(/再次获取（60）/)).toBeVisible()

  const login = app.top.getByRole('button', { name: '登录', exact: true })
  await expect(login).toBeDisabled()
  // The toast can appear before the message is recorded, so the test waits for the message before
  // it reads the code.
  await expect.poll(() => server.records('inbox')).toHaveLength(1)
  await app.top.getByPlaceholder('请输入验证码').fill(await server.lastCode())
  // Enter submits the form, which first asks for consent. Agreeing continues the same login, so
  // nothing is submitted a second time.
  await app.top.getByPlaceholder('请输入验证码').press('Enter')
  await app.tap('同意')
  await expect(app.toast).toHaveText('登录成功')
  await page.clock.fastForward(2000)
  await expect.poll(app.address).toBe('/pages/login/setPassword/setPassword?telValue=13900000009')
  // A new account is appended to the records, so the last one is the user that this login created.
  const user = (await server.records('users')).at(-1)
  expect([user.phone, await app.stored('userid'), await app.stored('auth')]).toEqual(['13900000009', user.id, '0'])
  expect(await app.phoneCalls('push')).toContainEqual(['clientId'])
  // Going back from the password page must not show the login form again, since the user is
  // already logged in.
  await app.back()
  await expect.poll(app.address).toBe('/pages/kbot/pop')
})

test('a code that could not be sent can be requested again at once', async ({ app, page, context }) => {
  await app.start('/pages/login/login')
  await app.top.getByPlaceholder('请输入手机号').fill('13900000009')
  await app.tap('获取验证码')
  // The connection is cut only once the puzzle has been asked for, so that the failure hits what
  // follows the solved puzzle.
  await context.setOffline(true)
  await solvePuzzle(page)
  await expect(app.toast).toHaveText('暂无网络连接')
  // The button has its first text again instead of the countdown, so a failed request costs the
  // user no waiting time.
  await expect(app.top.getByText('获取验证码')).toBeVisible()
})

test('a login with a password shows what is wrong, and only the right password logs in', async ({ app, page }) => {
  await page.clock.install()
  await app.start('/pages/login/login')
  await app.tap('密码登录 >')
  const login = app.top.getByRole('button', { name: '登录', exact: true })
  await app.top.getByPlaceholder('请输入密码').fill('abc12346')
  // `click` waits until a button is enabled, so a password alone is enough to enable it. The
  // refused attempt then disables it, and filling in the phone number enables it again for the
  // next click.
  await login.click()
  await expect(login).toBeDisabled()
  await app.top.getByPlaceholder('请输入手机号').fill('13800000001')
  await login.click()
  await app.tap('不同意')
  await expect(login).toBeDisabled()
  // Declining the terms left the button disabled. Ticking the box enables it without any change to
  // the two fields.
  await app.tap('我已阅读并同意')
  await expect(login).toBeEnabled()

  // The rounds build on each other: a wrong password, then an account without a password, then the
  // right pair. The success comes last because every round starts by checking that no token is
  // stored yet.
  for (const [phone, password, message] of [
    ['13800000001', 'abc12346', '手机号或密码错误'],
    ['13800000007', 'abc12345', '暂未设置密码。请使用手机号验证码登录。'],
    ['13800000001', 'abc12345', '登录成功'],
  ] as const) {
    expect(await app.stored('token')).toBe('')
    await app.top.getByPlaceholder('请输入手机号').fill(phone)
    // The second and third rounds use the same password. Emptying the field first makes its value
    // really change in each round.
    await app.top.getByPlaceholder('请输入密码').fill('')
    await app.top.getByPlaceholder('请输入密码').fill(password)
    await app.top.getByPlaceholder('请输入密码').press('Enter')
    await expect(app.toast).toHaveText(message)
  }
  await page.clock.fastForward(2000)
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  expect([await app.stored('realname'), await app.stored('auth'), await app.stored('recommended')]).toEqual(['赵春生', '1', true])
})

for (const isInOrder of [true, false]) {
  test(`of two people who log in on a slow network, the last one is logged in, if the answers come in ${isInOrder ? 'the same' : 'another'} order`, async ({ app, page, server }) => {
    // The order matters for the loop below: first the SMS login of the farmer, then the password
    // login of the driver. Both are held before the app starts, so neither can be answered early.
    const logins = [await app.holdRequests('**/sys/SMSLogin'), await app.holdRequests('**/sys/login2')]
    await app.start('/pages/login/login')
    // Requests the code directly from the server, which spares this test the puzzle.
    await page.evaluate(body => fetch('/sms/BaiduSMS/sendMessage', { method: 'POST', body }), people.farmer.phone)
    await app.top.getByPlaceholder('请输入手机号').fill(people.farmer.phone)
    await app.top.getByPlaceholder('请输入验证码').fill(await server.lastCode())
    await app.tap('登录')
    await app.tap('同意')
    await app.top.getByLabel('返回').click()
    await expect.poll(app.address).toBe('/pages/index/index')
    // The farmer's login is still unanswered here, so two logins are pending once the driver has
    // submitted the form.
    await app.relaunch('/pages/login/login')
    await app.logIn('driver')

    // In the same order the farmer's answer comes first, then the driver's. Otherwise the farmer's
    // answer comes last and must not replace the driver. `reverse` changes the array itself, which
    // does no harm as it is not read again.
    for (const release of isInOrder ? logins : logins.reverse()) {
      // The wait has to begin before the release, or a quick answer could be missed. `finished`
      // then waits for the whole body, so the answers can't overlap.
      const answered = page.waitForResponse(/sys\/(SMSLogin|login2)$/)
      release()
      await (await answered).finished()
    }
    await expect.poll(app.address).toBe('/pages/kbot/pop')
    expect([await app.stored('userid'), await app.stored('phone')]).toEqual([people.driver.id, people.driver.phone])
  })
}

test('who leaves the login page before the answer is logged in, and sees nothing of the user before', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/amachinery/management')
  await expect(app.top.getByText('赵春生').first()).toBeVisible()
  // The login ends on the server while the farmer's name is already on the screen, so the app has
  // to find out by itself.
  await app.endLoginOnServer()
  await app.top.getByText('赵春生').first().click()
  await app.pauseAndResume()
  await expect.poll(app.address).toBe('/pages/login/login')
  const release = await app.holdRequests('**/sys/login2')
  await app.logIn('driver')
  // Leaves while the driver's login is held, which brings back the page that had shown the
  // farmer's data.
  await app.top.getByLabel('返回').click()
  await expect.poll(app.address).toBe('/pages/amachinery/management')
  release()
  // The late answer still counts, and it moves the user away from the page of the farmer.
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  expect(await app.stored('userid')).toBe(people.driver.id)
})

test('a user who has entered no name yet logs in for the water card, and sees it', async ({ app, page }) => {
  await page.route('**/sys/login2', async route => {
    // The real server handles the login, so the token is valid, but the answer is cut down to the
    // token and the id. The app therefore gets no name.
    const { token, userInfo: { id } } = (await (await route.fetch()).json()).result
    await route.fulfill({ json: { success: true, result: { token, userInfo: { id } } } })
  })
  // Only the first query is refused. The one after the login reaches the server, so the card
  // number can appear.
  await page.route('**/waterCardManagement/queryByUserId', route => route.fulfill({ json: { success: false, code: 401 } }), { times: 1 })
  await app.start('/pages/mine/waterCard/waterCard')
  await app.logIn('farmer')
  await expect.poll(app.address).toBe('/pages/mine/waterCard/waterCard')
  await expect(app.top.locator('.number')).toHaveText(/^\d{4} \d/)
})

test('a bound WeChat account logs in as soon as the user allows it', async ({ app }) => {
  await app.setOutcome('wxlogin', 'cancel')
  // The two outcomes are used in the order in which they were set: the first attempt is cancelled,
  // the second succeeds.
  await app.setOutcome('wxlogin', 'wx-youtian')
  await app.start('/pages/login/login')
  await app.top.getByLabel('微信登录').click()
  await app.tap('同意')
  await expect(app.toast).toHaveText('登录授权失败')
  // Consent was given before the first attempt and is not asked for again.
  await app.top.getByLabel('微信登录').click()
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  // The WeChat name is stored under the key `alipay` too.
  expect((await app.stored('alipay')).alipayName).toBe('有田')
})

test('a new WeChat account has to bind a phone number with its SMS code, and can not take one that is already bound', async ({ app, page, server }) => {
  await page.clock.install()
  await app.setOutcome('wxlogin', 'wx-maitian')
  await app.start('/pages/login/login')
  await app.tap('我已阅读并同意')
  await app.top.getByLabel('微信登录').click()
  await expect(app.top.getByText('三方账号登录成功，请绑定手机号')).toBeVisible()
  const phone = app.top.getByPlaceholder('请输入手机号')
  const code = app.top.getByPlaceholder('请输入验证码')

  // This number can't be taken, and the dialog offers to change it, which empties the field. The
  // next number also opens a dialog, but confirming that one leads on to the puzzle.
  await phone.fill('13800000008')
  await app.tap('获取验证码')
  await app.dialog.getByText('更换手机号').click()
  await expect(phone).toHaveValue('')
  await phone.fill('13800000001')
  await app.tap('获取验证码')
  await app.dialog.getByText('确定').click()
  await solvePuzzle(page)
  await expect.poll(() => server.records('inbox')).toHaveLength(1)

  // Five digits are refused with a message in the form, unlike the wrong code of six digits below,
  // which is answered by a toast.
  await code.fill('12345')
  await app.tap('确定')
  await expect(app.top.getByText('请输入六位的验证码')).toBeVisible()
  const right = await server.lastCode()
  // Picks a code that is certain to be wrong: 000000, or 000001 if the right one happens to be
  // 000000.
  await code.fill(right === '000000' ? '000001' : '000000')
  await app.tap('确定')
  await expect(app.toast).toHaveText('验证码错误')
  expect(await app.stored('token')).toBe('')
  await code.fill(right)
  await app.tap('确定')
  await expect(app.toast).toHaveText('绑定成功')
  // The page stays open for a while after the success, and a second tap in that time must not bind
  // again.
  await app.tap('确定')
  await expect(app.toast).toHaveText('请勿重复点击')
  await page.clock.fastForward(3000)
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  expect(await app.stored('realname')).toBe('赵春生')
  // The comparison covers the whole list of calls, so the chat login must have happened exactly
  // once.
  expect(await app.phoneCalls('im')).toEqual([[expect.objectContaining({ userID: '1600000000000000001', userSig: expect.stringMatching(/^[\w-]+\.[\w-]+$/) })]])
})

test('a link can\'t make a user bind their phone number to a stranger\'s account', async ({ app }) => {
  await app.start('/pages/login/alipay?openId=ali-stranger&weixin=1')
  await expect.poll(app.address).toBe('/pages/login/login')
})

test('a user who has just confirmed the phone number binds a WeChat account to it without another code', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  await app.setOutcome('wxlogin', 'wx-maitian')
  await app.start('/pages/login/login')
  const phone = '13800000001'
  await page.evaluate(body => fetch('/sms/BaiduSMS/sendMessage', { method: 'POST', body }), phone)
  const proof = new URLSearchParams({ phone, code: await server.lastCode() })
  // Confirms the code outside the form. The key is the cookie without its `phone=` prefix,
  // followed by `-1`, so `phone=abc` gives `abc-1`.
  await page.evaluate(query => fetch(`/sms/BaiduSMS/VerificationCodeComparison?${query}`, {
    headers: { 'X-Access-Token': '', 'Idempotency-Key': `${document.cookie.replace('phone=', '')}-1` },
  }), String(proof))
  await app.tap('其他登录方式>')
  await app.tap('我已阅读并同意')
  await app.top.getByLabel('微信登录').click()
  await expect.poll(app.address).toContain('/pages/login/alipay')
  await app.top.getByPlaceholder('请输入手机号').fill('13800000001')
  // The number was confirmed above, so this tap binds the account at once, with neither a puzzle
  // nor a code.
  await app.tap('获取验证码')
  await expect(app.toast).toHaveText('绑定成功')
  // `toMatchObject` compares the length of an array too, so the user must have exactly one bound
  // account.
  const bound = (await server.records('outsideAccounts')).filter(one => one.userId === '1600000000000000001')
  expect(bound).toMatchObject([{ service: 'wechat' }])
})

test('who gives up binding a WeChat account and logs in with a password stays logged in when the late answer comes', async ({ app, page }) => {
  await page.route('**/sys/bindingVerification', route => route.fulfill({ json: { success: true, result: BindingAnswer.atOnce } }))
  const release = await app.holdRequests('**/sys/bindingVerification')
  // Collects requests from the start, so that the empty list at the end covers the whole test.
  const bound = app.requests('wxLogin')
  await app.setOutcome('wxlogin', 'wx-maitian')
  await app.start('/pages/login/login')
  await app.tap('我已阅读并同意')
  await app.top.getByLabel('微信登录').click()
  await expect(app.top.getByText('三方账号登录成功，请绑定手机号')).toBeVisible()
  await app.top.getByPlaceholder('请输入手机号').fill(people.farmer.phone)
  await app.tap('获取验证码')
  await app.back()
  await expect.poll(app.address).toBe('/pages/login/login')
  await app.tap('密码登录 >')
  await app.top.getByPlaceholder('请输入手机号').fill(people.driver.phone)
  await app.top.getByPlaceholder('请输入密码').fill(people.driver.password)
  await app.top.getByRole('button', { name: '登录', exact: true }).click()
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  // Without a tap, nothing would be sent
  await page.mouse.click(180, 300)
  const answered = page.waitForResponse('**/sys/bindingVerification')
  release()
  await (await answered).finished()
  // The absence of a request can't be waited for, so the app gets half a second to send one after
  // the answer has arrived.
  await page.waitForTimeout(500)
  expect(bound).toEqual([])
})

test('the login page offers the last phone number, and its back arrow returns to the page before', async ({ app }) => {
  await app.store({ phone: '13800000001' })
  await app.start('/pages/release/release')
  await app.tap('发布需求')
  // The number is masked on the screen, but the form gets all eleven digits of it.
  await expect(app.top.getByText('138****0001')).toBeVisible()
  await app.tap('登录此账号')
  await expect(app.top.getByPlaceholder('请输入手机号')).toHaveValue('13800000001')
  await app.top.getByLabel('返回').click()
  await expect.poll(app.address).toBe('/pages/release/release')
})

test('a page that needs a login sends visitors to the login page, whose back arrow leads to the home page', async ({ app }) => {
  // The app starts on the protected page itself, so there is no earlier page to return to, unlike
  // in the test above.
  await app.start('/pages/mine/coupon/coupon')
  await expect.poll(app.address).toBe('/pages/login/login')
  await app.top.getByLabel('返回').click()
  await expect.poll(app.address).toBe('/pages/index/index')
})

test('the old registration pages create an account that can log in with its password', async ({ app, page, server }) => {
  await page.clock.install()
  await app.start('/pages/login/enroll/enroll')
  await app.top.getByPlaceholder('请输入手机号').fill('13900000009')
  await app.top.getByPlaceholder('请输入密码').fill('mine1234')
  await app.tap('注册')
  // The first page hands the phone number to the second one in the address.
  await expect.poll(app.address).toBe('/pages/login/materials/materials?tel=13900000009')
  await app.top.getByPlaceholder('请选择性别').click()
  await app.top.getByText('女', { exact: true }).click()
  await app.tap('确认')
  await app.tap('保存')
  await expect(app.toast).toHaveText('注册成功')
  expect((await server.records('users')).at(-1)).toMatchObject({ phone: '13900000009', sex: 2, verified: false })
  await page.clock.fastForward(2000)
  // Logging in with the values typed on the first page shows that the password was kept through
  // both pages.
  await app.top.getByPlaceholder('请输入手机号').fill('13900000009')
  await app.top.getByPlaceholder('请输入密码').fill('mine1234')
  await app.tap('登录')
  await expect(app.toast).toHaveText('登录成功')
})
