import { people } from '../server/seed/users'
import { type App, expect, test, type LocalServer } from './journey'

/** Opens a well's details as the map does. */
async function openDetails(app: App, server: LocalServer, sn: string, more: object = {}) {
  const { id } = (await server.records('irrigationDevices')).find(one => one.devSn === sn)
  await app.start(`/pages/mine/map/details?${new URLSearchParams({ id, sn, city: '菏泽', online: '1', ...more })}`)
}
const button = (app: App, name: string) => app.top.getByRole('button', { name, exact: true })
const tile = (app: App, name: string) => app.top.locator('dl > div, li', { hasText: name }).locator('dd, b')

test('the person responsible for a well runs its pump for a villager and then confirms the payment', async ({ app, page, server }) => {
  const sent: object[] = []
  page.on('request', request => request.url().endsWith('/remoteSwitchEquipment') && sent.push(request.postDataJSON()))
  await app.setLogin('driver')
  await openDetails(app, server, '1001')
  await button(app, '打开开关').click()
  for (const [placeholder, value] of [['初次使用请输入设备密码', '1357'], ['初次使用请输入电费单价（°/元）', '0.6'], ['请输入使用者姓名', '王有田']] as const) {
    await button(app, '确定').click()
    await expect(app.toast).toHaveText(placeholder.replace('初次使用', ''))
    await app.top.getByPlaceholder(placeholder).fill(value)
  }
  await button(app, '确定').dblclick()
  await button(app, '关闭开关').click()
  await expect(button(app, '打开开关')).toBeVisible()
  const [{ responsibleId }] = await server.records('wellKeepers')
  expect(sent).toMatchObject([
    { responsibleId, snCode: '1001', cmdCode: 'OPEN_PUMP', password: '1357', electricityPrices: '0.6', userName: '王有田' },
    { responsibleId, snCode: '1001', cmdCode: 'CLOSE_PUMP', password: expect.any(String), electricityPrices: '0.6', userName: '' },
  ])

  await app.tap('查看电表明细')
  await app.top.getByRole('button', { name: '王有田' }).click()
  await expect(app.top.getByText('待缴费')).toBeVisible()
  await app.tap('确认缴费')
  await expect(app.top.getByText('已缴费')).toBeVisible()
  await expect(app.top.getByText(/^缴费时间：\d{4}/)).toBeVisible()
  await expect(button(app, '确认缴费')).toBeHidden()
})

test('a failed pump command keeps the typed values and the state of the switch', async ({ app, page, server }) => {
  await app.setLogin('driver')
  await openDetails(app, server, '1005')
  await button(app, '打开开关').click()
  const price = app.top.getByLabel('电费单价（°/元）')
  await expect(price).toHaveValue('0.65')
  await expect(price).not.toBeEditable()
  await app.tap('修改')
  await price.fill('0.7')
  await app.top.getByPlaceholder('请输入使用者姓名').fill('钱秀兰')
  await page.route('**/remoteSwitchEquipment', route => route.fulfill({ json: { success: false, message: '设备忙' } }), { times: 1 })
  await button(app, '确定').click()
  await expect(app.toast).toHaveText('设备忙')
  await button(app, '确定').click()
  await expect(price).toBeHidden()

  for (const operation of ['remoteSwitchEquipment', 'queryByPhone?*']) await page.route(`**/${operation}`, route => route.abort())
  await button(app, '关闭开关').click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(button(app, '关闭开关')).toBeVisible()
})

test('a pump that started while the network was gone is not started again, and can be stopped', async ({ app, page, context, server }) => {
  const sent: string[] = []
  page.on('request', request => request.url().endsWith('/remoteSwitchEquipment') && sent.push(request.postDataJSON().cmdCode))
  await page.route('**/remoteSwitchEquipment', async route => {
    await route.fetch()
    await context.setOffline(true)
    await route.abort()
  }, { times: 1 })
  await app.setLogin('driver')
  await openDetails(app, server, '1005')
  await button(app, '打开开关').click()
  const userName = app.top.getByPlaceholder('请输入使用者姓名')
  await userName.fill('钱秀兰')
  for (const times of [1, 2]) {
    await button(app, '确定').click()
    await expect(app.toast, `try ${times}`).toHaveText('暂无网络连接')
    await expect(app.toast).toBeHidden()
  }
  await expect(userName).toHaveValue('钱秀兰')
  await context.setOffline(false)
  await expect(userName).toBeHidden()
  await button(app, '关闭开关').click()
  await expect(button(app, '打开开关')).toBeVisible()
  expect(sent).toEqual(['OPEN_PUMP', 'CLOSE_PUMP'])
})

test('who cancels while the network is still slow starts no pump', async ({ app, page, server }) => {
  const commands = app.requests('/remoteSwitchEquipment')
  await page.route('**/remoteSwitchEquipment', route => route.abort(), { times: 1 })
  await app.setLogin('driver')
  await openDetails(app, server, '1005')
  const start = async (name: string) => {
    await button(app, '打开开关').click()
    await app.top.getByPlaceholder('请输入使用者姓名').fill(name)
    await button(app, '确定').click()
  }
  await expect(button(app, '打开开关')).toBeVisible()
  const release = await app.holdRequests('**/queryByPhone?*')
  await start('钱秀兰')
  await expect(app.toast).toHaveText('暂无网络连接')
  await button(app, '确定').click()
  await button(app, '取消').click()
  release()
  await expect(button(app, '确定')).toBeHidden()
  await start('王有田')
  await expect(button(app, '关闭开关')).toBeVisible()
  expect(commands.map(one => one.postDataJSON().userName)).toEqual(['钱秀兰', '王有田'])
})

test('the pump switch of a well is right after another phone has started the pump', async ({ app, server }) => {
  await app.setLogin('driver')
  await openDetails(app, server, '1005')
  await expect(button(app, '打开开关')).toBeVisible()
  const { responsibleId } = await server.requestAs('driver', `responsible/irrigationResponsible/queryByPhone?snCode=1005&phone=${people.driver.phone}`)
  await server.requestAs('driver', 'irrigationUseRecordHydropower/irrigationUseRecordHydropower/remoteSwitchEquipment', {
    responsibleId, snCode: '1005', cmdCode: 'OPEN_PUMP', password: responsibleId, electricityPrices: '0.6', userName: '王有田',
  })
  await app.pauseAndResume()
  await expect(button(app, '关闭开关')).toBeVisible()
})

test('a visitor sees the measured values of a well, but no pump switch', async ({ app, page, server }) => {
  await page.clock.install()
  // `Math.random` picks the value that changes: 0.5 the sunlight, a text that never changes, and 0.1 the temperature
  await page.addInitScript(() => void (Math.random = () => 0.5))
  await page.route('**/queryWeatherOfTheDay?*', route => route.fulfill({ json: { success: true, result: { temperature: 31, windSpeed: '3.1' } } }))
  await page.route('**/weather-warning?*', route => route.abort())
  await openDetails(app, server, '1001', { sumWater: 3800, sumEle: 1, online: '0' })
  await expect(tile(app, '用水量')).toHaveText('38m³')
  await expect(tile(app, '用电量')).toHaveText('°')
  await expect(tile(app, '设备状态')).toHaveText('离线')
  await expect(app.top.getByText(/^站点名称: 山东省/)).toBeVisible()
  await expect(app.top.getByText('暂时没有查到气象预警')).toBeVisible()

  // A number changes once, at a random time; a text never changes
  await expect(tile(app, '空气温度')).toHaveText('31°C')
  await page.evaluate(() => void (Math.random = () => 0.1))
  await page.clock.runFor(200_000)
  const changedTemperature = await tile(app, '空气温度').textContent()
  expect(changedTemperature).toMatch(/^31\.[0-5]\d°C$/)
  await page.clock.runFor(200_000)
  await expect(tile(app, '空气温度')).toHaveText(changedTemperature!)
  await expect(tile(app, '风速')).toHaveText('3.1m/s')

  await app.tap('年降雨量')
  await expect(app.top.getByText('单位(mm)')).toBeVisible()
  await expect(app.top.getByText('查看电表明细')).toBeHidden()
  await expect.poll(app.address).toContain('/pages/mine/map/details')
})
