import { people } from '../server/seed/users'
import { expect, test, type App } from './journey'

const list = '/pages/identifyOrder/plotManagement/plotManagement'
const cards = (app: App) => app.top.locator('.plot')

test('a farmer adds, edits and deletes a plot', async ({ app, server, context }) => {
  await app.setLogin('worker')
  await app.start(list)
  await expect(app.top.getByText('正在加载中...')).toBeHidden()
  await expect(cards(app)).toHaveCount(0)
  await app.tap('添加地块')

  const submit = app.top.getByRole('button', { name: '提交' }).first()
  const confirm = app.top.getByRole('dialog').getByRole('button', { name: '提交' })
  await expect(submit).toBeDisabled()
  await app.tap('作物类型')
  // Confirming without a chosen crop does nothing
  await confirm.click()
  await app.tap('山药')
  await confirm.click()
  await submit.click()
  await expect(app.toast).toHaveText('请输入地址')
  await app.top.getByLabel('地址').fill('青禾村西地 & 河沿#2=一半')
  await submit.click()
  await expect(app.toast).toHaveText('请输入地块名称')
  await app.top.getByLabel('地块名称').fill('西边')

  const posts = app.requests('/parcelInformation/add')
  await context.setOffline(true)
  await submit.click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await context.setOffline(false)
  await submit.dblclick()
  await expect(app.toast).toHaveText('添加成功')
  await expect(cards(app)).toContainText(['位置：青禾村西地 & 河沿#2=一半编辑删除大小：1亩当前作物: 山药'])
  expect(posts).toHaveLength(2)

  await app.tap('编辑')
  await expect(app.top.getByLabel('地块名称')).toHaveValue('西边')
  await expect(app.top.getByLabel('地址')).toHaveValue('青禾村西地 & 河沿#2=一半')
  await app.top.getByRole('spinbutton').fill('2.5')
  await submit.click()
  await expect(app.toast).toHaveText('编辑成功')
  await expect(cards(app)).toContainText(['大小：2.5亩'])

  await app.tap('删除')
  await app.tap('取消')
  await app.tap('删除')
  await app.tap('确认')
  await expect(app.toast).toHaveText('删除成功')
  await expect(cards(app)).toHaveCount(0)
  expect((await server.records('plots')).filter(one => one.parcelName === '西边')).toEqual([])
})

test('a plot without a size is saved with the one that the form shows', async ({ app, page }) => {
  await page.route('**/parcelInformation/list?*', async route => {
    const response = await route.fetch()
    const json = await response.json()
    for (const plot of json.result.records) plot.plotSize = 0
    await route.fulfill({ response, json })
  })
  await app.setLogin('farmer')
  await app.start(list)
  await cards(app).first().getByText('编辑').click()
  await expect(app.top.getByRole('spinbutton')).toHaveValue('1')
  const [edit] = await Promise.all([page.waitForRequest('**/parcelInformation/edit'), app.tap('提交')])
  expect(edit.postDataJSON()).toMatchObject({ plotSize: 1 })
})

test('a tap on a plot returns to the checkout if the plot list was opened from there, and otherwise does nothing', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.start(list)
  await cards(app).first().click()
  await expect.poll(app.address).toBe(list)
  await app.top.locator('.van-nav-bar__left').click()
  await expect.poll(app.address).toBe('/pages/mine/mine')

  const machine = (await server.records('machines')).find(one => one.createBy === people.driver.id)
  await app.page.evaluate(id => (location.hash = `#/pages/identifyOrder/identifyOrder?id=${id}&num=1`), machine.id)
  await app.tap('请选择')
  await app.top.getByText('编辑').nth(1).click()
  await app.tap('提交')
  await expect(app.toast).toHaveText('编辑成功')
  // After an edit a second plot list lies on top of the one that the checkout opened
  await expect(app.top.locator('.van-nav-bar')).toBeVisible()
  await cards(app).first().click()
  await cards(app).nth(1).click()
  await expect(app.top.getByText('青禾村南地')).toBeVisible()
  await expect.poll(app.address).toContain('/pages/identifyOrder/identifyOrder')
})

test('a position that is found only while the plot is being saved neither goes with it nor opens the map', async ({ app, page }) => {
  await app.setOutcome('position', { longitude: 115.51268, latitude: 35.23452 })
  await app.setLogin('farmer')
  await app.start(list)
  await app.top.getByText('编辑').first().click()
  const find = await app.holdRequests('**/geocode/regeo?*')
  await app.tap('定位获取')
  const save = await app.holdRequests('**/parcelInformation/list?*')
  await app.tap('提交')
  const [edit] = await Promise.all([
    page.waitForRequest('**/parcelInformation/edit'),
    page.waitForResponse('**/geocode/regeo?*').then(save),
    find(),
  ])
  expect(edit.postDataJSON()).toMatchObject({ plotLongitude: '' })
  await expect(app.toast).toHaveText('编辑成功')
  await expect.poll(app.address).toContain(list)
})

test('each corner of a plot outline is placed exactly under the pin, also after the map was dragged or zoomed', async ({ app, page, server }) => {
  const phonePosition = { longitude: 115.51268, latitude: 35.23452 }
  for (let time = 0; time < 2; time++) await app.setOutcome('position', phonePosition)
  await app.setLogin('farmer')
  await app.start(list)
  await app.top.getByText('编辑').first().click()
  await app.tap('定位获取')

  const map = app.top.locator('.map-view')
  const addCorner = app.top.getByRole('button', { name: '打点' })
  const pins = map.getByText(/^\d$/)
  await addCorner.click()
  const { x, y, width, height } = (await map.boundingBox())!
  const dragMap = async (east: number, south: number) => {
    await page.mouse.move(x + width / 2, y + height / 2)
    await page.mouse.down()
    await page.mouse.move(x + width / 2 - east, y + height / 2 - south, { steps: 4 })
    await page.mouse.up()
  }
  /** Distance in px between the newest corner and the tip of the pin. */
  const distanceToPin = () => map.evaluate(element => {
    const [corner, pin] = [[...element.querySelectorAll('.marker')].at(-1)!, element.nextElementSibling!].map(one => one.getBoundingClientRect())
    return Math.hypot(corner!.left + corner!.width / 2 - pin!.left - pin!.width / 2, corner!.bottom - pin!.bottom)
  })
  await dragMap(80, 0)
  await addCorner.click()
  await dragMap(0, 80)
  // Wait until the map stands still
  await page.waitForTimeout(1500)
  await addCorner.click()
  expect(await distanceToPin()).toBeLessThan(2)
  await page.mouse.wheel(0, 300)
  await dragMap(-40, 0)
  await page.waitForTimeout(1500)
  await addCorner.click()
  expect(await distanceToPin()).toBeLessThan(2)
  await expect(pins).toHaveCount(4)
  await addCorner.click()
  await expect(pins).toHaveCount(4)
  await expect(map.locator('path[fill="#1791fc"]')).toHaveCount(1)

  await app.tap('保存')
  await expect(app.toast).toHaveText('保存成功')
  await app.back()
  await app.tap('提交')
  await expect(app.toast).toHaveText('编辑成功')
  const [plot] = await server.records('plots')
  const corners = JSON.parse(plot.polygon) as [number, number][]
  expect(plot).toMatchObject({ plotLongitude: phonePosition.longitude, plotLatitude: phonePosition.latitude })
  expect(corners).toHaveLength(4)
  const [[x1, y1], [x2, y2], [, y3]] = corners as [[number, number], [number, number], [number, number]]
  expect([x1, y1]).toEqual([phonePosition.longitude, phonePosition.latitude].map(one => expect.closeTo(one, 5)))
  expect([x2 > x1, Math.abs(y2 - y1) < 1e-5, y3 < y2]).toEqual([true, true, true])
})
