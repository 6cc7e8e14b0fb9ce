import { type App, expect, waitForTransition, test } from './journey'

const wellsPage = '/pages/mine/wellmanagement/wellmanagement'
const pump = (app: App, name: string) => app.top.getByRole('switch', { name, exact: true })
const loadingOverlay = (app: App) => app.top.getByText('加载中')
const cards = (app: App) => app.top.locator('article')

test('a farmer starts a well with a prepaid amount and stops it again', async ({ app, server }) => {
  const runs = async () => (await server.records('irrigationRuns')).filter(one => one.money === 20)
  await app.setLogin('farmer')
  await app.start(wellsPage)
  // One well runs for another user, the other is offline
  for (const name of ['青禾村2号机井', '青禾村3号机井']) await expect(pump(app, name)).toHaveClass(/disabled/)
  await expect(pump(app, '青禾村2号机井')).toBeChecked()
  await waitForTransition(app.page)
  await pump(app, '青禾村2号机井').click({ force: true })
  await expect(app.toast).toHaveText('这口机井正在为别人供水，您不能关闭')

  const pumpSwitch = pump(app, '青禾村1号机井')
  await pumpSwitch.click()
  await app.tap('确认')
  await expect(app.toast).toHaveText('请输入正确的充值金额!')
  await app.top.getByPlaceholder('请输入预支付金额').fill('20')
  await app.top.getByText('确认', { exact: true }).dblclick()
  await expect(pumpSwitch).toBeChecked()
  await expect(loadingOverlay(app)).toBeHidden()
  expect(await runs()).toMatchObject([{ isPumping: true }])

  await pumpSwitch.click()
  await expect(app.top.getByText('是否关闭灌溉')).toBeVisible()
  await app.top.getByLabel('关闭', { exact: true }).click()
  await expect(app.top.getByText('是否关闭灌溉')).toBeHidden()
  await expect(pumpSwitch).toBeChecked()
  await pumpSwitch.click()
  await app.tap('确认')
  await expect(pumpSwitch).not.toBeChecked()
  expect(await runs()).toMatchObject([{ isPumping: false }])
})

test('the switch of a well is on after its pump has started, even if the user was on another page meanwhile', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start(wellsPage)
  const pumpSwitch = pump(app, '青禾村1号机井')
  await pumpSwitch.click()
  await app.top.getByPlaceholder('请输入预支付金额').fill('20')
  await app.tap('确认')
  await expect(loadingOverlay(app)).toBeVisible()
  await app.start('/pages/mine/irrigationorder/irrigationorder')
  // While the pump starts, the page must not say that there are no irrigation runs
  await expect(app.top.getByText('灌溉记录')).toBeVisible()
  expect(await app.top.getByText('暂无灌溉订单').count()).toBe(0)
  await expect(app.top.getByText('灌溉中')).toBeVisible()
  await app.start(wellsPage)
  await expect(pumpSwitch).toBeChecked()
})

test('if a pump could not be started without a network, the amount is still there to be sent again', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start(wellsPage)
  await pump(app, '青禾村1号机井').click()
  const amount = app.top.getByPlaceholder('请输入预支付金额')
  await amount.fill('20')
  await page.context().setOffline(true)
  await app.tap('确认')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(amount).toHaveValue('20')
  await page.context().setOffline(false)
  await app.tap('确认')
  await expect(pump(app, '青禾村1号机井')).toBeChecked()
  await expect(amount).toBeHidden()
})

test('if a pump does not react, its switch stays as it was, and only a failed start shows a message', async ({ app, page }) => {
  await page.route('**/remoteSwitchEquipment', route => route.fulfill({ json: { success: true, code: 200, result: '' } }))
  await page.clock.install()
  await app.setLogin('neighbour')
  await app.start(wellsPage)

  const confirm = async () => {
    const reading = page.waitForRequest(/queryDetailByMcuId/)
    await app.tap('确认')
    await reading
    await expect(loadingOverlay(app)).toBeVisible()
    await page.clock.runFor(11_000)
    await expect(loadingOverlay(app)).toBeHidden()
  }

  await pump(app, '青禾村2号机井').click()
  await confirm()
  await expect(app.toast).toBeHidden()
  await expect(pump(app, '青禾村2号机井')).toBeChecked()

  await pump(app, '孙庄村1号机井').click()
  await app.top.getByPlaceholder('请输入预支付金额').fill('20')
  await confirm()
  await expect(app.toast).toHaveText('请求超时!')
  await expect(pump(app, '孙庄村1号机井')).not.toBeChecked()
})

test('the well list starts with the wells of the area; a search covers all areas, and late responses of earlier searches are dropped', async ({ app, page }) => {
  const requests: string[] = []
  let sendLateResponse = () => {}
  await page.route('**/queryHydropowerListNoPage?*', async route => {
    const data = new URL(route.request().url()).searchParams
    requests.push(`${data.get('snCode')} ${data.get('areaKey')}`)
    if (data.get('snCode') === '青禾村1') await new Promise<void>(done => (sendLateResponse = done))
    await route.continue()
  })
  await app.setLogin('farmer')
  await app.start(wellsPage)
  await expect(pump(app, '青禾村1号机井')).toBeVisible()
  const all = await cards(app).count()
  await expect(app.top.getByText(`设备总数:${all}台`)).toBeVisible()

  const field = app.top.getByPlaceholder('请输入设备编码或名称')
  const search = async (text: string) => {
    await field.fill(text)
    await field.press('Enter')
  }
  await search('青禾村1')
  await search('青禾村2')
  await expect(cards(app)).toHaveText([/青禾村2号机井/])
  const lateResponse = page.waitForResponse(/queryHydropowerListNoPage/)
  sendLateResponse()
  await (await lateResponse).finished()
  expect(requests).toEqual([' 371702001', '青禾村1 null', '青禾村2 null'])

  await app.top.locator('.van-field__clear').tap()
  await expect(field).toHaveValue('')
  await expect(cards(app)).toHaveText([/青禾村2号机井/])
  await app.pauseAndResume()
  await expect(cards(app)).toHaveCount(all)
  await search('青禾村2')
  await expect(cards(app)).toHaveCount(1)
  await app.top.locator('.van-field__clear').tap()
  await page.route('**/queryHydropowerListNoPage?*', route => route.abort(), { times: 1 })
  await app.tap('搜索')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(cards(app)).toHaveCount(1)
  await app.tap('搜索')
  await expect.poll(() => cards(app).count()).toBeGreaterThan(all)
})

test('a running irrigation can be stopped from the list of irrigation runs', async ({ app, server }) => {
  const run = (await server.records('irrigationRuns')).find(one => one.isPumping && one.wellId === '74902')
  await app.setLogin('neighbour')
  await app.start('/pages/mine/irrigationorder/irrigationorder')
  await expect(cards(app)).toHaveText([/青禾村2号机井.*800\.00/])
  const readings = app.requests('/queryByWaterCardNum')
  await app.pauseAndResume()
  await expect.poll(() => readings.length).toBe(1)
  await app.tap('结束灌溉')
  await expect.poll(app.address).toBe(`/pages/mine/mybalance/scancode?param1=MCU371702002&param2=${run.cardNum}&param3=${run.id}`)
  await app.tap('停止灌溉')
  await expect(app.top.getByText('开始灌溉')).toBeVisible()
  await app.back()
  await expect(app.top.getByText('—— 暂无灌溉订单 ——')).toBeVisible()
  await app.tap('灌溉记录')
  await expect(app.top.getByText('浇地扣费').first()).toBeVisible()
})
