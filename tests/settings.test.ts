/*
 * Drives the settings pages in a browser and compares three places: what the screen shows, what
 * the phone keeps in storage, and what the server has recorded. Tests that need a user set the
 * login before they open a page with `app.start`. Answers of the phone are queued with
 * `setOutcome`, and slow, refused or failing requests are arranged with routes, `holdRequests` or
 * `setOffline` before the tap that they affect. Where a page waits before it moves on, the test
 * installs Playwright's clock before the page opens and then jumps ahead.
 */
import { fileURLToPath } from 'node:url'
import { people } from '../server/seed/users'
import { expect, test } from './journey'

/**
 * Resolved from this module and not from the working directory, because `setFiles` needs a path on
 * the disk.
 */
const picture = fileURLToPath(new URL('../public/logo.svg', import.meta.url))

test('each row of the settings opens its page once, also on a double tap', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/setup/setup')
  for (const [row, address] of [
    ['账号资料', '/pages/setup/account'],
    ['收货地址', '/pages/amachinery/management'],
    ['通用', '/pages/setup/general'],
    ['其他', '/pages/setup/general'],
    ['客服中心', '/pages/login/customerService/customerService'],
  ] as const) {
    await app.top.getByText(row, { exact: true }).dblclick()
    await expect.poll(app.address).toBe(address)
    // The settings page plus the one it opened make 2. A double tap that navigated twice would
    // leave 3.
    await expect(page.locator('.page')).toHaveCount(2)
    await app.back()
    // The next double tap may start only when the settings page is back, or it would look for its
    // row on the wrong page.
    await expect.poll(app.address).toBe('/pages/setup/setup')
  }
})

test('a logout deletes the personal data on the phone and ends the session on the server', async ({ app, server, request }) => {
  await app.setLogin('farmer')
  // Seeds both kinds of values: `driving` and `location` have to be gone after the logout,
  // `myCityObj` has to survive it.
  await app.store({ driving: 1, location: '赵庄', myCityObj: { name: '菏泽' } })
  await app.start('/pages/setup/setup')
  await app.tap('退出登录')
  await app.tap('取消')
  // Read after a cancelled logout, which shows that cancelling keeps the session, and before the
  // real one deletes the token that the last request needs.
  const token = await app.stored('token')
  expect(token).not.toBe('')
  await app.tap('退出登录')
  await app.tap('确认')
  await expect(app.toast).toHaveText('已退出当前账号')
  await expect.poll(app.address).toBe('/pages/index/index')
  const deletedKeys = ['userid', 'token', 'realname', 'auth', 'recommended', 'driving', 'location'] as const
  // Joining gives '' only if no value is left: a remaining `driving` would make it '1'.
  // `app.stored` is handed to `map` without its object and also receives an index, so it must
  // depend on neither.
  expect((await Promise.all(deletedKeys.map(app.stored))).join('')).toBe('')
  const keptKeys = ['phone', 'userNum', 'logout', 'myCityObj'] as const
  expect(await Promise.all(keptKeys.map(app.stored))).toEqual(['13800000001', '10001', 1, { name: '菏泽' }])
  // The old token is sent by hand, since the phone has dropped its copy. The refusal is read from
  // `code` in the JSON body, not from the HTTP status.
  const reply = await request.get(`${server.address}/sys/user/getUserById`, { headers: { 'X-Access-Token': token } })
  expect(await reply.json()).toMatchObject({ success: false, code: 401 })
})

test('a slow logout closes the pages that the user has opened meanwhile, and nothing of them reaches the next user', async ({ app }) => {
  // Playwright looks the field up again at each use, so this locator serves both the feedback page
  // before the logout and the one opened after it.
  const problem = app.top.getByPlaceholder('请详细描述您的问题')
  await app.setLogin('farmer')
  await app.start('/pages/setup/setup')
  // The logout request hangs from here until `release()`, which leaves time to close the dialog,
  // open the feedback page and type there.
  const release = await app.holdRequests('**/sys/logout')
  await app.tap('退出登录')
  await app.tap('确认')
  await app.tap('取消')
  await app.tap('帮助与反馈')
  await problem.fill('司机没来')
  release()
  await expect(app.toast).toHaveText('已退出当前账号')
  await expect.poll(app.address).toBe('/pages/index/index')
  await app.relaunch('/pages/setup/helpFeedback/helpFeedback')
  // The text typed before the logout finished must not come back when the page is opened again.
  await expect(problem).toHaveValue('')
})

test('a logout that the server refuses, or that fails without a network, leaves the user logged in', async ({ app, page, context }) => {
  await app.setLogin('farmer')
  await app.start('/pages/setup/setup')
  // With `times: 1` the refusal answers the first attempt only. The second one finds no route and
  // runs into the offline network.
  await page.route('**/sys/logout', route => route.fulfill({ json: { success: false, message: '系统繁忙', code: 500 } }), { times: 1 })
  await app.tap('退出登录')
  await app.tap('确认')
  await expect(app.toast).toHaveText('系统繁忙')
  await context.setOffline(true)
  // The dialog has stayed open after the refusal, so the second attempt begins with 确认.
  await app.tap('确认')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(app.top.getByText('确定退出登录吗？')).toBeVisible()
  expect(await app.stored('userid')).toBe(people.farmer.id)
})

test('a user whose login has expired can log out without a new login', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/setup/setup')
  // Ended after the page has opened, so that the logout itself is what meets the expired session.
  await app.endLoginOnServer()
  await app.tap('退出登录')
  await app.tap('确认')
  await expect(app.toast).toHaveText('已退出当前账号')
  await expect.poll(app.address).toBe('/pages/index/index')
  expect(await app.stored('userid')).toBe('')
})

test('recommendations can be switched off and on', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/setup/general')
  const allowed = app.top.getByRole('switch')
  await expect(allowed).toBeChecked()
  // The switch starts checked, so the first click turns it off: 'N' on the server and `false` on
  // the phone, then 'Y' and `true`.
  for (const [isOn, letter] of [[false, 'N'], [true, 'Y']] as const) {
    await allowed.click()
    // Polled because the click does not wait for the server. The index relies on the farmer being
    // the first user record.
    await expect.poll(async () => (await server.records('users'))[0].recommendSwitch).toBe(letter)
    expect(await app.stored('recommended')).toBe(isOn)
  }
})

test('a user without a verified identity changes name and picture; the region stays', async ({ app, page, server }) => {
  // Reads the record anew at each call: first for the birthday before the change, at the end for
  // the saved result.
  const newcomer = async () => (await server.records('users')).find(one => one.id === people.newcomer.id)
  const { birthday } = await newcomer()
  await app.setLogin('newcomer')
  // One grant for each of the two times that a picture is chosen below.
  await app.setOutcome('permission', 'granted')
  await app.setOutcome('permission', 'granted')
  await app.start('/pages/setup/account')
  const name = app.top.getByPlaceholder('请输入真实姓名')
  await expect(name).toHaveValue('郑小雨')

  await name.fill('郑雨1')
  // The rounds differ in their input: the first saves '郑雨1', which is refused and cleared, the
  // second saves the empty field that this left behind. Both must give the same message.
  for (let time = 0; time < 2; time++) {
    await app.tap('保存')
    await expect(app.toast).toHaveText('禁止输入特殊字符')
    await expect(name).toHaveValue('')
  }
  // The space is typed on purpose: the request below must carry '郑雨' without it.
  await name.fill('郑 雨')

  const avatar = app.top.getByAltText('我的头像')
  const oldAvatar = await avatar.getAttribute('src')
  // Two uploads fail. In round one, upload 1 fails and 取消 gives up. In round two, upload 2 fails
  // and 确定 tries again, and upload 3 gets through to the server.
  await page.route('**/sys/common/upload', route => route.abort(), { times: 2 })
  for (const answer of ['取消', '确定']) {
    // In round two this shows that giving up has left the old picture in place.
    await expect(avatar).toHaveAttribute('src', oldAvatar!)
    // The wait starts before the click and is awaited after it, otherwise the event could pass
    // unnoticed.
    const chooser = page.waitForEvent('filechooser')
    await avatar.click()
    await (await chooser).setFiles(picture)
    await app.dialog.getByText(answer).click()
  }
  await expect(app.toast).toHaveText('上传成功')

  const edit = page.waitForRequest('**/editBasicInformation')
  await app.tap('保存')
  const sent = (await edit).postDataJSON()
  // Compares the whole body, so an additional field with a value fails too. The region goes out as
  // '', yet the last check expects the server to keep the stored one.
  expect(sent).toEqual({ id: people.newcomer.id, sex: 2, realname: '郑雨', birthday, userAddress: '', avatar: expect.stringMatching(/^\/userAvatar\//) })
  await expect.poll(app.address).toBe('/pages/mine/mine')
  expect([await app.stored('realname'), await app.stored('avatar')]).toEqual(['郑雨', sent.avatar])
  expect(await newcomer()).toMatchObject({ realname: '郑雨', avatar: sent.avatar, userAddress: '山东省-菏泽市-牡丹区' })
})

test('saving the account form after its data failed to load changes only what was chosen', async ({ app, page, server }) => {
  const [before] = await server.records('users')
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'granted')
  // Makes the first request for the user's data fail, so the form has to cope without it.
  await page.route('**/sys/user/getUserById', route => route.abort(), { times: 1 })
  await app.start('/pages/setup/account')
  await app.tap('保存')
  await expect(app.toast).toHaveText('请上传头像')
  const chooser = page.waitForEvent('filechooser')
  await app.tap('头像')
  await (await chooser).setFiles(picture)
  await expect(app.top.getByAltText('我的头像')).toBeVisible()
  // Verified users cannot change their name, which comes from the identity card
  await expect(app.top.getByPlaceholder('请输入真实姓名')).not.toBeEditable()
  await app.tap('所在地')
  await app.tap('曹县')
  await app.tap('确认')
  await app.tap('保存')
  await expect.poll(app.address).toBe('/pages/mine/mine')
  // Name and birthday must be as they were, although the request for them failed. Picture and
  // region were chosen here and must be new.
  const { avatar, realname, birthday, userAddress } = (await server.records('users'))[0]
  expect([avatar, realname, birthday, userAddress]).toEqual([expect.stringMatching(/^\/userAvatar\//), '赵春生', before.birthday, '山东省-菏泽市-曹县'])
})

test('an invitation code has to be valid and can be entered only once', async ({ app, page }) => {
  await page.clock.install()
  await app.setLogin('farmer')
  await app.start('/pages/setup/code/code')
  const code = app.top.getByPlaceholder('请输入邀请码')
  // Empty, wrong and valid code in turn. The messages differ, so the toast of one round cannot
  // satisfy the check of the next.
  for (const [text, message] of [['', '请输入邀请码'], ['QLH', '输入的邀请码有误，请重新输入'], ['QLH2026', '邀请成功']] as const) {
    await code.fill(text)
    await app.tap('确定')
    await expect(app.toast).toHaveText(message)
  }
  // Skips the delay before the page returns to the settings, instead of waiting for it.
  await page.clock.fastForward(2000)
  await expect.poll(app.address).toBe('/pages/setup/setup')
  await app.tap('邀请码')
  await expect(app.top.getByText('您已输入邀请码')).toBeVisible()
  await expect(code).toHaveValue('QLH2026')
  await expect(code).toBeDisabled()
  await expect(app.top.getByRole('button', { name: '确定' })).toBeDisabled()
})

test('on a slow network, the invitation code that was checked is the one that is stored', async ({ app, page }) => {
  const code = app.top.getByPlaceholder('请输入邀请码')
  await app.setLogin('farmer')
  await app.start('/pages/setup/code/code')
  const release = await app.holdRequests('**/sysInviteCode/list?*')
  await code.fill('QLH2026')
  await app.tap('确定')
  // The field changes while the check of the first code is still held. The code sent for storing
  // has to be 'QLH2026', not what the field shows by then.
  await code.fill('QLH')
  // Has to listen before `release()`, because the request to store the code can follow the reply
  // at once.
  const stored = page.waitForRequest('**/sys/user/edit')
  release()
  expect((await stored).postDataJSON()).toMatchObject({ inviteCode: 'QLH2026' })
})

test('feedback is sent with its type and pictures', async ({ app, page, server }) => {
  await page.clock.install()
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'granted')
  await app.start('/pages/setup/helpFeedback/helpFeedback')
  const send = app.top.getByRole('button', { name: '提交' })
  await expect(send).toBeDisabled()
  await app.top.getByPlaceholder('请详细描述您的问题').fill('地图打不开')
  await send.click()
  await expect(app.toast).toHaveText('请选择描述')
  await app.top.getByPlaceholder('反馈类型').click()
  // Confirms the picker without touching a row, so the type that it offers first is taken; the
  // record below shows it as 页面闪退.
  await app.tap('确认')
  const chooser = page.waitForEvent('filechooser')
  await app.top.getByLabel('添加图片').click()
  // The same file twice in a single choice has to give two pictures, and later two paths joined by
  // a comma in `filePath`.
  await (await chooser).setFiles([picture, picture])
  await expect(app.top.getByLabel('删除图片')).toHaveCount(2)
  await send.click()
  await expect(app.toast).toHaveText('提交成功')
  const [feedback] = await server.records('feedback')
  expect(feedback).toMatchObject({ questionType: '页面闪退', problem: '地图打不开', contactInformation: '', createBy: people.farmer.id })
  expect(feedback.filePath).toMatch(/^\/feed_back\/\w+\.svg,\/feed_back\/\w+\.svg$/)
  await page.clock.fastForward(1000)
  await expect.poll(app.address).toBe('/pages/setup/setup')
})

test('the about page says when the app is up to date, and otherwise downloads and installs the new version', async ({ app, page }) => {
  await page.clock.install()
  // A phone held sideways: at a height of 375 pixels the button still has to be in view without
  // scrolling.
  await page.setViewportSize({ width: 812, height: 375 })
  await app.start('/pages/setup/aboutQlm/aboutQlm')
  await expect(app.top.getByText('检查新版本')).toBeInViewport()
  const check = async () => {
    await app.tap('检查新版本')
    await expect(app.toast).toHaveText('检查中')
    await page.clock.fastForward(2000)
  }
  await check()
  await expect(app.toast).toHaveText('已经是最新版本')
  await expect(app.top.getByText('1.5.3')).toBeVisible()
  await expect(app.top.locator('.van-badge')).toBeHidden()

  const release = { version: '1.6.0', code: 160, introduce: '灌溉更快', package: '/packages/app-1.6.0.apk' }
  // Stays in force for the rest of the test, so from here on each check finds 1.6.0.
  await page.route('**/releases/*', route => route.fulfill({ json: release }))
  await check()
  await expect(app.top.getByText('升级最新版本 1.6.0')).toBeVisible()
  await expect(app.top.locator('.van-badge')).toBeVisible()
  // Playwright tries the route added last first. This one fails a single download, and the route
  // added after it then serves the package.
  await page.route('**/packages/*', route => route.abort(), { times: 1 })
  await app.tap('立即更新')
  await expect(app.toast).toHaveText('暂无网络连接')
  await page.route('**/packages/*', route => route.fulfill({ body: 'package' }))
  await app.tap('立即更新')
  await expect.poll(() => app.phoneCalls('install')).toHaveLength(1)
  // Asks for the installation once more. The comparison shows that it gets the same arguments as
  // the first time.
  await app.tap('更新')
  const [first, second] = await app.phoneCalls('install')
  expect(second).toEqual(first)
})

test('calling customer service needs the call permission of the phone', async ({ app }) => {
  // Queued answers are used in order: the first tap meets the denial, the second one the grant.
  await app.setOutcome('permission', 'denied')
  await app.setOutcome('permission', 'granted')
  await app.start('/pages/login/customerService/customerService')
  await app.tap('拨打客服电话')
  await expect(app.toast).toHaveText('请开启拨号权限')
  expect(await app.phoneCalls('call')).toEqual([])
  await app.tap('拨打客服电话')
  // The outer list holds the calls and the inner one the arguments of a call, so this means one
  // call to one number.
  await expect.poll(() => app.phoneCalls('call')).toEqual([['4000000000']])
})
