import { type App, expect, settled, test } from './journey'

const wellsPage = '/pages/mine/wellmanagement/wellmanagement'
const pump = (app: App, name: string) => app.top.getByRole('switch', { name, exact: true })
const cover = (app: App) => app.top.getByText('加载中')
const cards = (app: App) => app.top.locator('article')

test('a farmer pays in advance for a well of the area, and stops it again', async ({ app, village }) => {
  const runs = async () => (await village.records('irrigationRuns')).filter(one => one.money === 20)
  await app.signIn('farmer')
  await app.start(wellsPage)
  // One runs for a neighbour, the other is offline
  for (const name of ['青禾村2号机井', '青禾村3号机井']) await expect(pump(app, name)).toHaveClass(/disabled/)
  await expect(pump(app, '青禾村2号机井')).toBeChecked()
  await settled(app.page)
  await pump(app, '青禾村2号机井').click({ force: true })
  await expect(app.toast).toHaveText('这口机井正在为别人供水，您不能关闭')

  const own = pump(app, '青禾村1号机井')
  await own.click()
  await app.tap('确认')
  await expect(app.toast).toHaveText('请输入正确的充值金额!')
  await app.top.getByPlaceholder('请输入预支付金额').fill('20')
  await app.top.getByText('确认', { exact: true }).dblclick()
  await expect(own).toBeChecked()
  await expect(cover(app)).toBeHidden()
  expect(await runs()).toMatchObject([{ isPumping: true }])

  await own.click()
  await expect(app.top.getByText('是否关闭灌溉')).toBeVisible()
  await app.top.getByLabel('关闭', { exact: true }).click()
  await expect(app.top.getByText('是否关闭灌溉')).toBeHidden()
  await expect(own).toBeChecked()
  await own.click()
  await app.tap('确认')
  await expect(own).not.toBeChecked()
  expect(await runs()).toMatchObject([{ isPumping: false }])
})

test('a switch follows its pump also for whoever looks at another page meanwhile', async ({ app }) => {
  await app.signIn('farmer')
  await app.start(wellsPage)
  const own = pump(app, '青禾村1号机井')
  await own.click()
  await app.top.getByPlaceholder('请输入预支付金额').fill('20')
  await app.tap('确认')
  await expect(cover(app)).toBeVisible()
  await app.start('/pages/mine/irrigationorder/irrigationorder')
  // While the pump starts nobody reads that there is none
  await expect(app.top.getByText('灌溉记录')).toBeVisible()
  expect(await app.top.getByText('暂无灌溉订单').count()).toBe(0)
  await expect(app.top.getByText('灌溉中')).toBeVisible()
  await app.start(wellsPage)
  await expect(own).toBeChecked()
})

test('a well that does not follow keeps its switch; only a start that failed is told of', async ({ app, page }) => {
  await page.route('**/remoteSwitchEquipment', route => route.fulfill({ json: { success: true, code: 200, result: '' } }))
  await page.clock.install()
  await app.signIn('neighbour')
  await app.start(wellsPage)

  const confirm = async () => {
    const reading = page.waitForRequest(/queryDetailByMcuId/)
    await app.tap('确认')
    await reading
    await expect(cover(app)).toBeVisible()
    await page.clock.runFor(11_000)
    await expect(cover(app)).toBeHidden()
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

test('the wells of the area come at once; a search looks everywhere, and the newest one counts', async ({ app, page }) => {
  const asked: string[] = []
  let answerLate = () => {}
  await page.route('**/queryHydropowerListNoPage?*', async route => {
    const data = new URL(route.request().url()).searchParams
    asked.push(`${data.get('snCode')} ${data.get('areaKey')}`)
    if (data.get('snCode') === '青禾村1') await new Promise<void>(done => (answerLate = done))
    await route.continue()
  })
  await app.signIn('farmer')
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
  const late = page.waitForResponse(/queryHydropowerListNoPage/)
  answerLate()
  await (await late).finished()
  expect(asked).toEqual([' 371702001', '青禾村1 null', '青禾村2 null'])

  await app.top.locator('.van-field__clear').tap()
  await expect(field).toHaveValue('')
  await expect(cards(app)).toHaveText([/青禾村2号机井/])
  await page.route('**/queryHydropowerListNoPage?*', route => route.abort(), { times: 1 })
  await app.tap('搜索')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(cards(app)).toHaveCount(1)
  await app.tap('搜索')
  await expect.poll(() => cards(app).count()).toBeGreaterThan(all)
})

test('what runs on a card is ended from its list', async ({ app, village }) => {
  const run = (await village.records('irrigationRuns')).find(one => one.isPumping && one.wellId === '74902')
  await app.signIn('neighbour')
  await app.start('/pages/mine/irrigationorder/irrigationorder')
  await expect(cards(app)).toHaveText([/青禾村2号机井.*800\.00/])
  await app.tap('结束灌溉')
  await expect.poll(app.address).toBe(`/pages/mine/mybalance/scancode?param1=MCU371702002&param2=${run.cardNum}&param3=${run.id}`)
  await app.tap('停止灌溉')
  await expect(app.top.getByText('开始灌溉')).toBeVisible()
  await app.back()
  await expect(app.top.getByText('—— 暂无灌溉订单 ——')).toBeVisible()
  await app.tap('灌溉记录')
  await expect(app.top.getByText('浇地扣费').first()).toBeVisible()
})
