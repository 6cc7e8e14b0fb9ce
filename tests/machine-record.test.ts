import { type App, expect, test } from './journey'

const form = '/pages/agriculturalMachinery/agriculturalMachineryEdit'

test('an operator edits a machine, and its owner sees the new price and picture', async ({ app, server, openPhone }) => {
  const name = '2204大马力拖拉机'
  const savedMachine = async () => (await server.records('machines')).find(one => one.machineryName === name)
  const before = await savedMachine()
  await app.setLogin('operator')
  await app.start(`${form}?id=${before.id}`)
  const save = app.top.getByRole('button', { name: '修改' })
  const refuses = async (reason: string) => {
    await save.click()
    await expect(app.toast).toHaveText(reason)
  }

  await app.top.getByLabel('农机名称').fill('')
  await app.top.getByLabel('删除图片').first().click()
  await refuses('请输入农机名称')
  await app.top.getByLabel('农机名称').fill(name)
  await refuses('请上传农机主图')

  // The machine cannot be saved while the new picture uploads
  const finishUpload = await app.holdRequests('**/merchant/common/upload')
  await app.pickFiles(app.top.getByLabel('添加图片').first(), ['machines/drone.svg'], '从相册选择')
  await expect(app.top.getByLabel('图片上传中')).toBeVisible()
  await expect(save).toBeDisabled()
  finishUpload()
  await expect(app.toast).toHaveText('上传成功')

  await app.top.getByLabel('租用单价').fill('0')
  await refuses('价格不可低于0.11元')
  await app.top.getByLabel('租用单价').fill('38.5')

  await app.setOutcome('position', { longitude: 115.502182, latitude: 35.230522 })
  await app.setOutcome('position', { longitude: 115.502182, latitude: 35.230522 })
  await app.top.getByLabel('地址').click()
  await app.tap('青禾村卫生室')
  const chineseAddress = '山东省菏泽市牡丹区青禾村中心街5号青禾村卫生室'
  await expect(app.top.getByLabel('地址')).toHaveValue(chineseAddress)

  // Meanwhile the owner starts to take orders, which the operator's save must not undo
  const driver = await openPhone('driver')
  await driver.start('/pages/management/management')
  const card = driver.top.locator('article', { hasText: name })
  await card.getByText('接单', { exact: true }).click()
  await expect(card).toContainText('接单中')

  const sent = app.requests('/edit')
  await save.dblclick()
  await expect(app.toast).toHaveText('修改成功')
  expect(sent).toHaveLength(1)
  await expect.poll(app.address).toBe(`${form}?id=${before.id}`)
  const after = await savedMachine()
  expect(after).toEqual({
    ...before, rentalUnitPrice: 38.5, hostPicture: expect.stringMatching(/^\/farm_work\/[^,]+$/), onState: 3,
    chineseAddress, machineryLongitude: 115.50087, machineryLatitude: 35.23235,
  })

  await driver.page.reload()
  await expect(card).toContainText('38.5')
  await expect(card).toContainText('接单中')
  await expect(card.locator('img').first()).toHaveAttribute('src', new RegExp(`${after.hostPicture}$`))
})

test('an operator\'s unfinished changes outlast the app, also those after a save', async ({ app, server }) => {
  const [{ id }] = await server.records('machines')
  await app.setLogin('operator')
  await app.start(`${form}?id=${id}`)
  const priceIn = ({ top }: App) => top.getByLabel('租用单价')
  await priceIn(app).click()
  await priceIn(app).fill('97')
  const second = await app.restart()
  await expect(priceIn(second)).toHaveValue('97')
  await second.top.getByRole('button', { name: '修改' }).click()
  await expect(second.toast).toHaveText('修改成功')
  await priceIn(second).fill('98')
  const third = await second.restart()
  await expect(priceIn(third)).toHaveValue('98')
  expect((await server.records('machines')).find(one => one.id === id).rentalUnitPrice).toBe(97)
})

test('a machine that failed to load cannot be saved, and no category can be confirmed while its group is loading', async ({ app, page, server }) => {
  const [{ id }] = await server.records('machines')
  await page.route('**/queryById?*', route => route.abort(), { times: 1 })
  await app.setLogin('operator')
  await app.start(`${form}?id=${id}`)
  const save = app.top.getByRole('button', { name: '修改' })
  await expect(app.top.getByText('重新加载')).toBeVisible()
  await expect(save).toBeDisabled()
  await app.tap('重新加载')
  const category = app.top.getByLabel('机器分类')
  await expect(category).toHaveValue('小麦收割机')

  await category.click()
  const pickerItem = (text: string) => app.top.locator('.van-picker li', { hasText: text })
  await expect(pickerItem('玉米收割机')).toBeVisible()
  const sendGroup = await app.holdRequests('**/merchant/category/loadTreeData?*')
  await pickerItem('无人机').click()
  await expect(pickerItem('玉米收割机')).toBeHidden()
  await app.top.getByRole('button', { name: '确认' }).click({ force: true })
  await expect(category).toHaveValue('小麦收割机')
  sendGroup()
  await pickerItem('播撒无人机').click()
  await app.top.getByRole('button', { name: '确认' }).click()
  await expect(category).toHaveValue('播撒无人机')
  await save.click()
  await expect(app.toast).toHaveText('修改成功')
  const drone = (await server.records('categories')).find(one => one.name === '播撒无人机')
  expect((await server.records('machines')).find(one => one.id === id).machineType).toBe(drone.id)

  // The picker opens on the stored category, so who only has a look and confirms changes nothing
  await page.reload()
  await category.click()
  await expect(app.top.locator('.van-picker-column__item--selected')).toHaveText(['无人机', '播撒无人机'])
  await app.top.getByRole('button', { name: '确认' }).click()
  await expect(pickerItem('播撒无人机')).toBeHidden()
  await expect(category).toHaveValue('播撒无人机')
})
