import { people } from '../server/seed/users'
import { type App, expect, test, touchScreen, villagePosition } from './journey'

const content = (app: App) => app.top.getByRole('textbox')

async function openForm(app: App) {
  await app.setLogin('farmer')
  await app.start('/pages/landRent/publishLand/publishLand')
  await expect(content(app)).toBeVisible()
}

async function pickPlace(app: App) {
  await app.setOutcome('position', villagePosition)
  await app.setOutcome('position', villagePosition)
  await app.tap('土地地址')
  await app.tap('青禾村卫生室')
  await expect(app.top.getByText('青禾村卫生室')).toBeVisible()
}

test('land that a farmer publishes can be found by others until it is cancelled', async ({ app, openPhone }) => {
  await openForm(app)
  await content(app).fill('我要出租山东省菏泽市牡丹区100亩旱地出租 5年，每年每亩价格1000元')
  await pickPlace(app)
  const sent = app.page.waitForRequest(/saveLandLease/)
  await app.top.getByRole('button', { name: '立即发布' }).dblclick()
  expect((await sent).postDataJSON()).toMatchObject({ mapLongitude: '115.50087', mapLatitude: '35.23235', chineseAddress: expect.stringContaining('青禾村卫生室') })
  await expect(app.toast).toHaveText('发布成功')
  await expect.poll(app.address).toBe('/pages/landRent/myLand/myLand')
  const title = '出租100亩旱地'
  await expect(app.top.getByText(title)).toHaveCount(1)
  await expect(app.top.locator('article').first()).toContainText(/发布中.*1000元\/亩\/年.*5年.*100亩/)

  const otherFarmer = await openPhone('neighbour')
  await otherFarmer.start('/pages/landRent/landRent')
  for (const [filter, name] of [['土地类型', '旱地'], ['流转方式', '出租']] as const) {
    await otherFarmer.tap(filter)
    await otherFarmer.top.locator('.van-picker-column').getByText(name, { exact: true }).click()
    await otherFarmer.tap('确认')
    await expect(otherFarmer.top.locator('.van-picker')).toBeHidden()
  }
  await expect(otherFarmer.top.locator('article')).toHaveText([/出租100亩旱地/, /出租14亩旱地/])
  await expect(otherFarmer.top.getByText('发布中')).toHaveCount(0)
  await otherFarmer.tap(title)
  await expect(otherFarmer.top.getByText('实名认证')).toBeVisible()
  await otherFarmer.setOutcome('permission', 'granted')
  await otherFarmer.tap('电话')
  await expect.poll(() => otherFarmer.phoneCalls('call')).toEqual([[people.farmer.phone]])
  await otherFarmer.top.getByLabel('在线沟通').click()
  await expect.poll(otherFarmer.address).toBe(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.farmer.id}&name=${people.farmer.name}`)
  await otherFarmer.back()

  await app.tap(title)
  // The delete button appears in the same place. The second tap of the double tap must not hit it
  await app.top.getByRole('button', { name: '取消发布' }).dblclick({ position: { x: 80, y: 20 } })
  await expect(app.toast).toHaveText('已取消')
  await expect(app.top.getByRole('button', { name: '删除' })).toBeVisible()
  await otherFarmer.back()
  await expect(otherFarmer.top.locator('article')).toHaveText([/出租14亩旱地/])
  await otherFarmer.tap('流转方式')
  await otherFarmer.tap('取消')
  await expect(otherFarmer.top.locator('article').nth(6)).toContainText('旱地')

  await expect(app.toast).toBeHidden()
  await app.tap('发布')
  await expect(app.toast).toHaveText('发布成功')
  await expect(app.toast).toBeHidden()
  await app.tap('取消发布')
  await expect(app.toast).toHaveText('已取消')
  await expect(app.toast).toBeHidden()
  await app.tap('删除')
  await expect(app.toast).toHaveText('删除成功')
  await expect.poll(app.address).toBe('/pages/landRent/myLand/myLand')
  await expect(app.top.getByText(title)).toHaveCount(0)
})

test('land to exchange reads "互换", also where the server calls it "呼唤"', async ({ app }) => {
  await app.start('/pages/landRent/landRent')
  await app.tap('流转方式')
  await app.top.locator('.van-picker-column').getByText('互换', { exact: true }).click()
  await app.tap('确认')
  await expect(app.top.getByRole('button', { name: '流转方式 互换' })).toBeVisible()
  await app.top.getByRole('link', { name: /^互换\d+亩/ }).first().click()
  await expect(app.top.getByText('互换', { exact: true })).toHaveCount(2)
  await expect(app.top.getByText('呼唤')).toHaveCount(0)
})

test('a refused land form keeps the typed text and can be sent again', async ({ app }) => {
  await openForm(app)
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('请输入土地内容')
  await content(app).fill('出租3亩旱地，可以高利贷')
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('请选择地理位置')
  await app.setOutcome('position', 'denied')
  await app.tap('获取地理位置')
  await expect(app.toast).toHaveText('获取位置失败，请检查权限设置')
  await pickPlace(app)
  await app.tap('立即发布')
  await expect(app.toast).toContainText('敏感词')
  await content(app).fill('出租3亩旱地')
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('发布成功')
})

test('speech replaces the text of the land form, wherever the finger is lifted from the speak button', async ({ app, page }) => {
  await openForm(app)
  await content(app).fill('我要出租')
  await app.setOutcome('permission', 'granted')
  await app.setOutcome('permission', 'granted')
  const finger = await touchScreen(page)
  const speakButton = (await app.top.getByText('按住说话').boundingBox())!
  const pageTop = (await app.top.locator('.page-window').boundingBox())!.y
  expect(speakButton.y - pageTop).toBeGreaterThan(275)
  expect(speakButton.y + speakButton.height - pageTop).toBeLessThan(345)

  await app.setOutcome('speech', '')
  await finger.press(180, speakButton.y + 20)
  await expect(app.top.getByText('上滑取消', { exact: true })).toBeVisible()
  await finger.lift()
  await expect(app.top.getByText('按住说话')).toBeVisible()
  await expect(content(app)).toHaveValue('我要出租')

  await app.setOutcome('speech', ['转让三亩', '转让三亩水田'])
  const upload = page.waitForResponse(/common\/upload/)
  await finger.press(180, speakButton.y + 20)
  await expect(content(app)).toHaveValue('转让三亩')
  await finger.move(180, 100)
  await expect(app.top.getByText('松手发送，上滑取消')).toBeVisible()
  await finger.lift()
  await expect(content(app)).toHaveValue('转让三亩水田')
  expect((await (await upload).json()).message).toMatch(/^\/user_voice\//)
})

test('an offer whose response was lost is published once, even if the server does not recognise the second request', async ({ app, server }) => {
  await openForm(app)
  await content(app).fill('出租9亩水田')
  await pickPlace(app)
  const countOnServer = async () => (await server.records('landLeases')).filter(one => one.landLeaseContent === '出租9亩水田').length
  await app.page.route('**/saveLandLease', async route => {
    await route.fetch({ headers: { ...route.request().headers(), 'idempotency-key': '' } })
    await route.abort()
  }, { times: 1 })
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('暂无网络连接')
  expect(await countOnServer()).toBe(1)
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('发布成功')
  expect(await countOnServer()).toBe(1)
})
