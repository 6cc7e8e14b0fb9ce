/*
 * Plays a farmer at a well: open the page by its scan address, read the balance, enter an amount,
 * start the pump and stop it. A start is a command followed by repeated readings of the device,
 * since the pump reports later than the command returns. Many tests lose a response or the network
 * between these steps, and count the commands to show that nobody pays twice. Others cover cards
 * that are low or absent, a pump used by someone else, and the form for reporting a broken well.
 */
import { RunState } from '../src/domain/waterCard'
import { type App, expect, test } from './journey'

/**
 * The number of the well is the last digit of its code. `run` is the id of an irrigation run to
 * reopen, and stays empty for a new visit.
 */
const scanPage = (well: number, run = '') => `/pages/mine/mybalance/scancode?param1=MCU37170200${well}&param3=${run}`
const balance = (app: App) => app.top.getByText('可用余额')
const amount = (app: App) => app.top.getByPlaceholder('请输入浇地金额')
const button = (app: App, name: string) => app.top.getByRole('button', { name })

test('a farmer enters a prepaid amount, starts the pump once and stops it again', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.start(scanPage(1))
  await expect(balance(app)).toContainText('286.50')
  await app.tap('开始灌溉')
  await expect(app.toast).toHaveText('请输入充值金额!')

  await amount(app).fill('20')
  await app.top.getByText('开始灌溉').dblclick()
  await expect(button(app, '停止灌溉')).toBeVisible()
  const runs = await server.records('irrigationRuns')
  // The list has to match as a whole, so a second run from the double tap would fail here.
  expect(runs.filter(one => one.money === 20)).toMatchObject([{ isPumping: true }])
  await app.tap('停止灌溉')
  await expect(app.top.getByText('加载中')).toBeVisible()
  await expect(amount(app)).toHaveValue('20')
  // The newest run comes first in the records.
  expect((await server.records('irrigationRuns'))[0]).toMatchObject({ money: 20, isPumping: false })
})

test('opening an irrigation run whose amount is used up ends the run', async ({ app, server }) => {
  const newest = async () => (await server.records('irrigationRuns'))[0]
  await app.setLogin('farmer')
  await app.start(scanPage(1))
  await expect(balance(app)).toContainText('286.50')
  // An amount this small is used up almost at once, so the pump stops by itself while the run
  // still counts as running.
  await amount(app).fill('0.05')
  await app.tap('开始灌溉')
  await expect.poll(newest).toMatchObject({ money: 0.05, isPumping: false, status: RunState.running })
  // Opening the page with the id of this run is what changes its status to finished.
  await app.start(scanPage(1, (await newest()).id))
  await expect.poll(newest).toMatchObject({ money: 0.05, status: RunState.finished })
  await expect(button(app, '开始灌溉')).toBeVisible()
})

test('a user who comes back to the scan page sees the pump and the balance as they are now; the run and the typed amount stay', async ({ app, page, server }) => {
  const run = (await server.records('irrigationRuns')).find(one => one.isPumping && one.wellId === '74902')
  // Passes on the server's real answer with a few fields replaced. For one address the handler
  // added last is asked first, so a later call with a new balance wins over the earlier one.
  const answer = (operation: string, changes: object) => page.route(`**/${operation}*`, async route => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, result: { ...reply.result, ...changes } } })
  })
  const ended = app.requests('/closeOrder')
  await app.setLogin('neighbour')
  await app.start(scanPage(2, run.id))
  await expect(button(app, '停止灌溉')).toBeVisible()
  await answer('queryDetailByMcuId', { isUse: 0 })
  await answer('queryByUserId', { balance: '61.20' })
  await app.pauseAndResume()
  // Typed after the pump reads as stopped; the second return to the page must refresh the balance
  // but not this text.
  await amount(app).fill('20')
  await expect(balance(app)).toContainText('61.20')

  await answer('queryByUserId', { balance: '261.20' })
  await app.pauseAndResume()
  await expect(balance(app)).toContainText('261.20')
  await expect(amount(app)).toHaveValue('20')
  // Coming back to the page must not end the run, even though the pump reads as off.
  expect(ended).toHaveLength(0)
})

test('a water card with a low balance starts no pump, and nobody can stop a pump that runs for another user', async ({ app, server }) => {
  await app.setLogin('worker')
  await app.start(scanPage(2))
  await expect(balance(app)).toContainText('8.30')
  await app.tap('停止灌溉')
  await expect(app.toast).toHaveText('这口机井正在为别人供水，您不能关闭')
  await expect(app.top.getByText('加载中')).toBeHidden()
  // The refusal has to leave the pump of the other user running.
  expect((await server.records('irrigationDevices'))[1].isUse).toBe(1)

  await app.start(scanPage(1))
  await expect(balance(app)).toContainText('8.30')
  await app.tap('开始灌溉')
  await expect(app.toast).toHaveText('余额低于10元，请缴费!')
})

test('a user without a water card learns that at the well and before a recharge', async ({ app }) => {
  await app.setLogin('newcomer')
  await app.start(scanPage(1))
  await expect(balance(app)).toContainText('--')
  await app.tap('开始灌溉')
  await expect(app.toast).toHaveText('您还没有水卡，请联系管理员办理')

  await app.start('/pages/mine/mybalance/recharge')
  await app.tap('200元')
  await app.tap('立即充值')
  await expect(app.toast).toHaveText('您还没有水卡，请联系管理员办理')
  await expect.poll(app.address).toBe('/pages/mine/mybalance/recharge')
})

test('the app checks ten times whether a pump has started, and stops checking when the user leaves the page', async ({ app, page }) => {
  let readings = 0
  page.on('request', request => void (request.url().includes('queryDetailByMcuId') && readings++))
  // Answers in place of the server, so the command seems to succeed but no pump ever starts and
  // the checks run to their end.
  await page.route('**/remoteSwitchEquipment', route => route.fulfill({ json: { success: true, code: 200, result: '' } }))
  await page.clock.install()
  await app.setLogin('farmer')
  await app.start(scanPage(4))
  await expect(balance(app)).toContainText('286.50')
  await amount(app).fill('20')
  const loadingOverlay = app.top.getByText('加载中')

  await app.tap('开始灌溉')
  await expect(loadingOverlay).toBeVisible()
  await page.clock.runFor(10_000)
  // One reading when the page opened and ten checks in ten seconds make 11. The app gives up one
  // second later.
  await expect.poll(() => readings).toBe(11)
  await expect(loadingOverlay).toBeVisible()
  await page.clock.runFor(1000)
  await expect(loadingOverlay).toBeHidden()

  await app.tap('开始灌溉')
  await expect(loadingOverlay).toBeVisible()
  await app.back()
  await expect.poll(app.address).not.toContain('scancode')
  await page.clock.runFor(5000)
  // The second start had no time to check before the user left, so the number stays at 11.
  expect(readings).toBe(11)
})

/** Starts the first well for 20 yuan, logged in as the farmer. */
async function startPump(app: App) {
  await app.setLogin('farmer')
  await app.start(scanPage(1))
  // The balance shows that the water card has been read, which the start depends on.
  await expect(balance(app)).toContainText('286.50')
  await amount(app).fill('20')
  // Returns right after the tap; the caller waits for the outcome it expects.
  await app.tap('开始灌溉')
}

test('if the response to the start was lost, a second tap waits for the pump and does not start it again', async ({ app }) => {
  const sent = app.requests('/remoteSwitchEquipment')
  await app.loseResponse('remoteSwitchEquipment')
  await startPump(app)
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.tap('开始灌溉')
  await expect(app.top.getByText('加载中')).toBeVisible()
  await expect(button(app, '停止灌溉')).toBeVisible()
  // The second tap waits for the pump that the first command has started, so there is one command.
  expect(sent).toHaveLength(1)
})

test('a pump that starts later than the checks end is not paid twice', async ({ app, page }) => {
  const sent = app.requests('/remoteSwitchEquipment')
  // Read anew for each answer, so the test can switch the pump on in the middle.
  let isUse = 0
  await page.route('**/queryDetailByMcuId*', async route => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, result: { ...reply.result, isUse } } })
  })
  await page.clock.install()
  await startPump(app)
  const overlay = app.top.getByText('加载中')
  await expect(overlay).toBeVisible()
  // Ten checks and the second after them, so the app has given up when the next tap comes.
  await page.clock.runFor(11_000)
  await expect(overlay).toBeHidden()
  await app.tap('开始灌溉')
  await expect(overlay).toBeVisible()
  isUse = 1
  await page.clock.runFor(1000)
  await expect(button(app, '停止灌溉')).toBeVisible()
  // The second tap only checks again. A second command here would mean a second payment.
  expect(sent).toHaveLength(1)
})

test('a pump can be stopped again after the response to an earlier stop was lost', async ({ app, server }) => {
  await startPump(app)
  await expect(button(app, '停止灌溉')).toBeVisible()
  await app.loseResponse('remoteSwitchEquipment')
  await app.tap('停止灌溉')
  await expect(app.toast).toHaveText('暂无网络连接')
  // The button for starting is back although the stop seemed to fail. The pump runs once more, and
  // this time the stop has to work normally.
  await app.tap('开始灌溉')
  await app.tap('停止灌溉')
  await expect(button(app, '开始灌溉')).toBeVisible()
  expect((await server.records('irrigationDevices'))[0].isUse).toBe(0)
})

/**
 * Starts a pump, calls `loseNetwork` when the server has received the command, and drops the response.
 * Returns the list of commands sent to the pump, to which later commands are added.
 */
async function startWithLostResponse(app: App, loseNetwork: () => unknown) {
  const sent: string[] = []
  app.page.on('request', request => request.url().endsWith('/remoteSwitchEquipment') && sent.push(request.postDataJSON().cmdCode))
  // The order matters: the server gets the command first, then the network is lost, then the page
  // sees a failure. It happens once, so later commands go through.
  await app.page.route('**/remoteSwitchEquipment', async route => {
    await route.fetch()
    await loseNetwork()
    await route.abort()
  }, { times: 1 })
  await app.page.clock.install()
  await startPump(app)
  await expect(app.toast).toHaveText('暂无网络连接')
  // Longer than the eleven seconds after which the app stops checking, so no check from the first
  // start is left.
  await app.page.clock.runFor(15_000)
  return sent
}

test('a pump that started while the network was gone can be stopped as soon as the network is back', async ({ app, context, server }) => {
  const sent = await startWithLostResponse(app, () => context.setOffline(true))
  await app.tap('开始灌溉')
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.page.clock.runFor(15_000)
  await server.command('hurry')
  await context.setOffline(false)
  // The page must find out by itself that the pump runs; the test does not open it again.
  await app.tap('停止灌溉')
  await expect(button(app, '开始灌溉')).toBeVisible()
  // The tap made offline adds no command of its own.
  expect(sent).toEqual(['OPEN_PUMP', 'CLOSE_PUMP'])
})

test('a second tap on "start" does not start a running pump again', async ({ app, page, server }) => {
  // These requests never get a response, and no error either
  let lostReadings = 0
  // The first ten readings are left without any reply and stay pending; from the eleventh on they
  // reach the server.
  const sent = await startWithLostResponse(app, () => page.route('**/queryDetailByMcuId*', route => (++lostReadings > 10 ? route.continue() : undefined)))
  // All ten checks are made although none gets an answer, so one that hangs does not hold up the
  // next.
  await expect.poll(() => lostReadings).toBe(10)
  await server.command('hurry')
  await app.tap('开始灌溉')
  await expect(button(app, '停止灌溉')).toBeVisible()
  expect(sent).toEqual(['OPEN_PUMP'])
})

// The two pages name the same action differently, so each entry brings the text of its button.
for (const [place, address, stopButton] of [
  ['the scan page', scanPage(1), '停止灌溉'], ['the list of irrigation runs', '/pages/mine/irrigationorder/irrigationorder', '结束灌溉'],
] as const) {
  test(`a user who leaves while the pump starts can stop it on ${place}`, async ({ app }) => {
    await startPump(app)
    await expect(app.top.getByText('加载中')).toBeVisible()
    await app.back()
    await expect.poll(app.address).not.toContain('scancode')
    // The address has no id of a run, so the page must find the running pump without it.
    await app.start(address)
    await expect(button(app, stopButton)).toBeVisible()
  })
}

test('a user reports a broken well with a picture; a refusal and a tap outside the form keep the typed text', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  await app.start(scanPage(3))
  await expect(app.top.getByText('离线')).toBeVisible()
  await app.tap('灌溉机井报修')
  await app.tap('确定')
  // All four messages appear after one tap, not one at a time.
  for (const message of ['请输入姓名', '请输入正确的手机号', '请输入地址', '请输入机井编号']) await expect(app.top.getByText(message, { exact: true })).toBeVisible()

  // The space in the phone number is dropped before sending: 0530 5201 is stored as 05305201.
  const texts = { 姓名: '赵春生', 电话: '0530 5201', 地址: '村东头', 设备编号: '003' }
  for (const [label, text] of Object.entries(texts)) await app.top.getByLabel(label).fill(text)
  await app.setOutcome('permission', 'granted')
  const chooser = page.waitForEvent('filechooser')
  await app.top.getByLabel('添加图片').click()
  await (await chooser).setFiles('docs/app.png')
  await expect(app.toast).toHaveText('上传成功')

  // Refuses the first attempt only; the second reaches the server with the same text and picture.
  await page.route('**/irrigationWellHouseWarranty/add', route => route.fulfill({ json: { success: false, code: 500, message: '系统繁忙' } }), { times: 1 })
  await app.tap('确定')
  await expect(app.toast).toHaveText('系统繁忙')
  // A point near the left edge, outside the form. The tap may close nothing or clear nothing that
  // was typed.
  await page.mouse.click(5, 400)
  await expect(app.top.getByLabel('地址')).toHaveValue('村东头')
  await app.tap('确定')
  await expect(app.toast).toHaveText('已报修')
  expect(await server.records('wellRepairs')).toMatchObject([{
    contacts: '赵春生', contactNumber: '05305201', detailedAddress: '村东头', wellNo: '003', problemDescribe: '', damagedImage: expect.stringMatching(/^\/msg\/[^,]+$/),
  }])
  await app.tap('灌溉机井报修')
  // After a successful report the form opens empty, unlike after a refusal.
  await expect(app.top.getByLabel('地址')).toHaveValue('')
  await expect(app.top.getByLabel('删除图片')).toHaveCount(0)
})
