import { expect, test, type App } from './journey'

const list = '/pages/management/management'
const shopPosition = { longitude: 115.502182, latitude: 35.230522 }

/** Uploads a demo picture through the first free picture field in this part of the page. */
async function pickPicture(app: App, part: string, file: string) {
  await app.pickFiles(app.top.locator(part).getByLabel('添加图片').first(), [`${file}.svg`])
  await expect(app.toast).toHaveText('上传成功')
  await expect(app.toast).toBeHidden()
}

const pickCategory = async (app: App, words: string) => {
  await app.top.getByPlaceholder('请选择机器类型').click()
  await app.top.getByPlaceholder('请输入关键词搜索').fill(words)
  await app.top.getByRole('button', { name: words, exact: true }).click()
}

test('a new machine owner uploads a driving licence and publishes a machine, and another user finds it in the search', async ({ app, page, openPhone, server }) => {
  await app.setLogin('farmer')
  await app.store({ driving: 1 })
  await app.start(list)
  await expect(app.top.getByText('您还没有发布农机')).toBeVisible()
  await app.tap('去发布')
  await app.dialog.getByText('添加', { exact: true }).click()

  await app.tap('一键获取')
  await expect(app.toast).toHaveText('请上传驾驶证第一页')
  await pickPicture(app, '.van-cell:nth-child(1)', 'documents/driving-licence')
  await app.tap('下一步')
  await expect(app.toast).toHaveText('请上传驾驶证第二页')
  await pickPicture(app, '.van-cell:nth-child(2)', 'documents/driving-licence')
  // The recognised picture has no vehicle class, so the typed class stays, and so does what is typed before the answer
  await app.top.getByPlaceholder('请输入准驾车型').fill('G2')
  await page.route('**/AuthenticatedIdCard', async route => {
    const reply = await (await route.fetch()).json()
    reply.result.frontDriversLicense.vehicleModel = ''
    await app.top.getByPlaceholder('请输入机关名称').fill('菏泽市公安局')
    await route.fulfill({ json: reply })
  })
  await app.tap('一键获取')
  await expect(app.top.getByPlaceholder('请输入姓名')).toHaveValue('赵春生')
  await expect(app.top.getByPlaceholder('请输入准驾车型')).toHaveValue('G2')
  await expect(app.top.getByPlaceholder('请输入机关名称')).toHaveValue('菏泽市公安局')
  await app.top.getByPlaceholder('请输入准驾车型').fill('')
  await app.tap('下一步')
  await expect(app.toast).toHaveText('请输入准驾车型')
  await app.top.getByPlaceholder('请输入准驾车型').fill('G1')
  await app.tap('下一步')
  await expect.poll(app.address).toBe('/pages/management/publishManag?checkValue=true')
  expect(await server.records('licences')).toContainEqual(expect.objectContaining({
    name: '赵春生', nationality: '中国', vehicleModel: 'G1', dateBirth: expect.stringMatching(/^\d{4}-\d\d-\d\d$/), frontPath: expect.stringMatching(/^\/drivers_license\//),
  }))

  // With the licence uploaded, switching to a drone and back to a machine no longer opens the licence form
  await app.tap('农机')
  await app.tap('农机')
  await app.top.getByPlaceholder('请输入农机名称').fill('春生家的宽幅精量花生播种收获机')
  await app.top.getByPlaceholder('请输入价格').fill('0.1')
  await app.top.getByRole('button', { name: '发布农机' }).click()
  await expect(app.toast).toHaveText('价格不可低于0.11元')
  await app.top.getByPlaceholder('请输入价格').fill('32.5')
  await app.top.getByPlaceholder('请输入作业效率').fill('80')

  // Closing the brand popup without submitting discards the chosen brand
  const brand = app.top.getByPlaceholder('请选择品牌')
  await brand.click()
  await app.tap('东方红')
  await app.top.getByLabel('关闭').click()
  await expect(brand).toHaveValue('')
  await brand.click()
  await app.tap('久保田')
  await app.tap('提交')
  await expect(brand).toHaveValue('久保田')

  await pickCategory(app, '播种机')
  await app.setOutcome('position', shopPosition)
  await app.setOutcome('position', shopPosition)
  await app.top.getByPlaceholder('请选择机器位置').click()
  await app.top.getByText('桂芳农资店').click()
  await expect(app.top.getByPlaceholder('请选择机器位置')).toHaveValue('桂芳农资店')
  await pickPicture(app, 'section:nth-child(1)', 'machines/seeder')

  // If only the response is lost, the server recognises the second try
  await app.loseResponse('agriculturalMachineryInformation/add')
  await app.top.getByRole('button', { name: '发布农机' }).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.top.getByRole('button', { name: '发布农机' }).click()
  await expect.poll(app.address).toBe(list)
  await expect(app.top.locator('article')).toHaveText(/春生家的宽幅精量花生播种收获.*待审核.*32\.5.*编辑.*删除/)
  // The older list page below this one shows the new machine too
  await app.back()
  await expect(app.top.locator('article')).toHaveCount(1)

  await server.command('hurry')
  const other = await openPhone('neighbour')
  await other.start(`/pages/searchCommon/searchCommon?searchText=${encodeURIComponent('宽幅精量花生')}`)
  await expect(other.top.locator('.record-card').first()).toContainText('春生家的宽幅精量花生播种收获')
})

test('publishing a machine with empty required fields marks these fields and sends nothing', async ({ app }) => {
  const sent = app.requests('/add')
  await app.setLogin('driver')
  await app.start('/pages/management/publishManag?checkValue=false')
  await expect(app.top.getByRole('radio', { name: '无人机' })).toBeChecked()
  await app.top.getByRole('button', { name: '发布农机' }).click()
  await expect(app.top.locator('.van-field--error')).toHaveCount(6)
  await app.top.getByPlaceholder('请输入农机名称').fill('无人机')
  await expect(app.top.locator('.van-field--error')).toHaveCount(5)
  expect(sent).toEqual([])
})

test('choosing "machine" without a driving licence opens the licence form after a moment, unless the owner switches back', async ({ app, page }) => {
  await page.clock.install()
  await app.setLogin('farmer')
  await app.store({ driving: 1 })
  await app.start('/pages/management/publishManag?checkValue=false')
  await app.tap('农机')
  await expect(app.toast).toHaveText('请先上传驾驶证')
  await app.tap('农机')
  await page.clock.runFor(1500)
  await expect.poll(app.address).toBe('/pages/management/publishManag?checkValue=false')
  await app.tap('无人机')
  await page.clock.runFor(1500)
  await expect.poll(app.address).toBe('/pages/management/steer')
  await app.tap('农机')
  await expect.poll(app.address).toBe('/pages/management/publishManag?checkValue=false')
})

test('an owner starts and pauses taking orders for a machine, changes its price and deletes it', async ({ app, server }) => {
  await app.setLogin('driver')
  await app.start(list)
  const card = app.top.locator('article', { hasText: '2204大马力拖拉机' })
  await card.getByText('接单', { exact: true }).click()
  await expect(card).toContainText('接单中')
  await card.getByText('暂停接单', { exact: true }).click()
  await expect(card.getByText('修改价格')).toBeVisible()

  // The price has the same limits as for a new machine
  await card.getByText('修改价格').click()
  for (const [price, answer] of [['0.1', '价格不可低于0.11元'], ['9999', '修改成功']] as const) {
    await app.top.getByRole('textbox').fill(price)
    await app.tap('确定')
    await expect(app.toast).toHaveText(answer)
  }
  await expect(card).toContainText('￥9999')

  // Confirming the old price doesn't undo the one that the owner has just set on another phone
  await card.getByText('修改价格').click()
  const { id } = (await server.records('machines')).find(one => one.machineryName === '2204大马力拖拉机')
  await server.requestAs('driver', 'agriculturalmachineryinformation/agriculturalMachineryInformation/edit', { id, rentalUnitPrice: 52 })
  await app.tap('确定')
  await expect(card).toContainText('￥52')

  await card.getByText('删除').click()
  await app.dialog.getByText('关闭').click()
  await card.getByText('删除').click()
  await app.dialog.getByText('删除', { exact: true }).click()
  await expect(app.toast).toHaveText('删除成功')
  await expect(card).toHaveCount(0)
})

test('on a slow line, each machine gets the price that the owner has entered for it', async ({ app, server }) => {
  await app.setLogin('driver')
  await app.start(list)
  const harvester = app.top.locator('article', { hasText: '4LZ-8自走式小麦收割机' })
  const tractor = app.top.locator('article', { hasText: '2204大马力拖拉机' })
  await harvester.getByText('暂停接单', { exact: true }).click()
  await harvester.getByText('修改价格').click()
  await app.top.getByRole('textbox').fill('31')
  const release = await app.holdRequests('**/queryById*')
  await app.tap('确定')
  await app.back()
  await tractor.getByText('修改价格').click()
  await app.top.getByRole('textbox').fill('88')
  release()
  await expect(app.toast).toHaveText('修改成功')
  await app.tap('确定')
  await expect(tractor).toContainText('￥88')
  await expect(harvester).toContainText('￥31')
  const prices = (await server.records('machines')).filter(one => [31, 88].includes(Number(one.rentalUnitPrice))).map(one => one.machineryName)
  expect(prices.sort()).toEqual(['2204大马力拖拉机', '4LZ-8自走式小麦收割机'])
})

test('a price that could not be sent stays in its field, to be sent again', async ({ app, page }) => {
  await app.setLogin('driver')
  await app.start(list)
  const harvester = app.top.locator('article', { hasText: '4LZ-8自走式小麦收割机' })
  await harvester.getByText('暂停接单', { exact: true }).click()
  await harvester.getByText('修改价格').click()
  const price = app.top.getByRole('textbox')
  await price.fill('31')
  await page.route('**/agriculturalMachineryInformation/edit', route => route.abort(), { times: 1 })
  await app.tap('确定')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(price).toHaveValue('31')

  // A price that the owner corrects while the first one is being sent waits in the field
  const release = await app.holdRequests('**/queryById*')
  await app.tap('确定')
  await price.fill('35')
  release()
  await expect(harvester).toContainText('￥31')
  await expect(price).toHaveValue('35')
  await app.tap('确定')
  await expect(harvester).toContainText('￥35')
  await expect(price).toBeHidden()
})

test('an unfinished drone is still a drone later; unfinished changes return if the owner wants to go on, and don\'t undo a price that was set since', async ({ app, page }) => {
  await app.setLogin('driver')
  await app.start('/pages/management/publishManag')
  await app.tap('无人机')
  await app.top.getByPlaceholder('请输入农机名称').fill('植保无人机')
  await app.relaunch(list)
  const card = app.top.locator('article', { hasText: '2204大马力拖拉机' })
  await card.getByText('编辑').click()
  await app.dialog.getByText('同意').click()
  await app.top.getByPlaceholder('请输入价格').click()
  await app.top.getByPlaceholder('请输入价格').fill('41')
  await app.top.getByPlaceholder('请输入作业效率').fill('77')
  const type = app.top.getByPlaceholder('请选择机器类型')
  await expect(type).toHaveValue('拖拉机')
  await pickCategory(app, '旋耕机')
  await app.back()

  await card.getByText('修改价格').click()
  await app.top.getByRole('textbox').fill('52')
  await app.tap('确定')
  await expect(app.toast).toHaveText('修改成功')
  await card.getByText('编辑').click()
  await app.dialog.getByText('同意').click()
  const question = app.dialog.getByText('上次的修改还没有保存，要接着改吗？')
  const efficiency = app.top.getByPlaceholder('请输入作业效率')
  await expect(question).toBeVisible()
  await app.back()
  await expect(question).toBeHidden()
  await expect(efficiency).not.toHaveValue('77')
  await page.reload()
  await app.dialog.getByRole('button', { name: '接着改' }).click()
  await expect(efficiency).toHaveValue('77')
  await expect(type).toHaveValue('旋耕机')
  // The phone ends the app while the user takes a picture
  const restarted = await app.restart()
  await expect(restarted.top.getByPlaceholder('请输入作业效率')).toHaveValue('77')
  await expect(restarted.dialog).toHaveCount(0)
  await expect(restarted.top.getByPlaceholder('请输入价格')).toHaveValue('52')

  await restarted.relaunch('/pages/management/publishManag')
  await expect(restarted.top.getByPlaceholder('请输入农机名称')).toHaveValue('植保无人机')
  await expect(restarted.top.getByRole('radio', { name: '无人机' })).toBeChecked()
})

test('editing the price of a machine needs a new approval and changes no other field', async ({ app, page, server }) => {
  await app.setLogin('driver')
  await app.start(list)
  const name = '2204大马力拖拉机'
  const savedMachine = async () => (await server.records('machines')).find(one => one.machineryName === name)
  const before = await savedMachine()
  await app.top.locator('article', { hasText: name }).getByText('编辑').click()
  await app.dialog.getByText('同意').click()
  await expect(app.top.getByPlaceholder('请选择机器类型')).toHaveValue('拖拉机')

  const price = app.top.getByPlaceholder('请输入价格')
  await price.fill('')
  await app.tap('提交')
  await expect(app.toast).toHaveText('价格不可低于0.11元')
  await price.fill('41')
  const release = await app.holdRequests()
  await app.tap('提交')
  // It would not be saved, but the owner would read that it was
  await price.click({ force: true })
  await page.keyboard.type('5')
  await expect(price).toHaveValue('41')
  release()
  await expect(app.toast).toHaveText('修改成功')
  await expect.poll(app.address).toBe(list)
  await expect(app.top.locator('article', { hasText: name })).toContainText('待审核')
  expect(await savedMachine()).toEqual({ ...before, rentalUnitPrice: 41, onState: 1 })
})

test('editing a machine keeps its position and its long name, until the owner picks a new position', async ({ app, server }) => {
  const name = '花生覆膜播种机'.repeat(3)
  const { id, ...before } = (await server.records('machines')).find(one => one.machineryName === '花生覆膜播种机')
  const savedMachine = async () => (await server.records('machines')).find(one => one.id === id)
  await server.requestAs('operator', 'merchant/agriculturalMachineryInformation/edit', { id, machineryName: name })

  await app.setLogin('driver')
  await app.setOutcome('position', { longitude: 115.44, latitude: 35.3 })
  await app.start('/pages/index/index')
  await expect(app.top.getByText('菏泽市').first()).toBeVisible()
  const open = () => app.relaunch(`/pages/management/newEditMachinery?id=${id}`)
  await open()
  const place = app.top.getByPlaceholder('请选择机器位置')
  await expect(place).toHaveValue(before.chineseAddress)
  await app.top.getByPlaceholder('请输入作业效率').fill('1200')
  await app.tap('提交')
  await expect.poll(app.address).toBe(list)
  expect(await savedMachine()).toEqual({ ...before, id, machineryName: name, workEfficiency: '1200' })

  await open()
  await app.setOutcome('position', shopPosition)
  await app.setOutcome('position', shopPosition)
  await place.click()
  await app.top.getByText('桂芳农资店').click()
  await expect(place).toHaveValue('桂芳农资店')
  await app.tap('提交')
  await expect.poll(app.address).toBe(list)
  const { machineryLongitude, machineryLatitude } = await savedMachine()
  expect([machineryLongitude, machineryLatitude]).not.toEqual([before.machineryLongitude, before.machineryLatitude])
})

test('the older machine form cannot be saved before the machine has loaded, and saving keeps the unchanged fields', async ({ app, page, server }) => {
  await app.setLogin('driver')
  const before = (await server.records('machines')).find(one => one.machineryName === '花生覆膜播种机')
  await page.route('**/getDictItems*', route => route.abort(), { times: 1 })
  await app.start(`/pages/management/editingMachinery?id=${before.id}`)
  await expect(app.top.getByText('保存')).toBeHidden()
  await app.tap('重新加载')
  await app.top.getByRole('textbox', { name: '机器尺寸' }).fill('3 * 2 * 1')
  await app.tap('保存')
  await expect.poll(app.address).toBe(list)
  expect((await server.records('machines')).find(one => one.id === before.id)).toMatchObject({
    ...before, machineSize: '3 * 2 * 1', applicableObjects: before.applicableObjects, onState: 1,
  })
})
