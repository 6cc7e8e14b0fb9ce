import type { Locator } from '@playwright/test'
import { people, type Person } from '../server/seed/users'
import { SupplyOrderState } from '../src/domain/supplyOrder'
import { type App, expect, test, touchScreen } from './journey'

const touch = (app: App) => app.top.dispatchEvent('pointerdown')

/** Taps a button after the login has expired, touches the page again before the response comes, and logs in. */
async function tapAndLogIn(app: App, who: Person, button: Locator) {
  await app.endLoginOnServer()
  const release = await app.holdRequests()
  await button.click()
  await touch(app)
  release()
  await app.logIn(who)
}

const pages: [content: string, address: string, who: Person, expected: (app: App) => Locator][] = [
  ['the reasons for closing an account', '/pages/setup/helpFeedback/cancellation', 'farmer', app => app.top.getByText('暂时用不到了')],
  ['the bills', '/pages/mine/bill/bill', 'worker', app => app.top.getByText(/^收入 ￥\d{3}/)],
  ['the numbers of orders', '/pages/order-details-list/order-details-list', 'farmer', app => app.top.locator('.van-badge').first()],
  ['the addresses', '/pages/amachinery/management', 'farmer', app => app.top.getByText('赵春生').first()],
]
for (const [content, address, who, expected] of pages) {
  for (const isVisitor of [false, true]) {
    test(`on a slow network, ${content} load after ${isVisitor ? 'the login of a visitor' : 'a login that has expired'}`, async ({ app }) => {
      if (!isVisitor) {
        await app.setLogin(who)
        await app.store({ token: 'expired' })
      }
      const release = await app.holdRequests()
      await app.start(address)
      await touch(app)
      release()
      await app.logIn(who)
      await expect.poll(app.address).toBe(address)
      await expect(expected(app)).toBeVisible()
      await expect(app.top.getByText('加载失败')).toBeHidden()
    })
  }
}

test('on a slow network, the worker profile loads after a login that has expired', async ({ app, server }) => {
  const { receiveOrderRequirement } = (await server.records('workers')).find(one => one.createBy === people.worker.id)
  await app.setLogin('worker')
  await app.store({ token: 'expired' })
  const release = await app.holdRequests()
  await app.start('/pages/mine/curriculumVitae/curriculumVitae')
  await touch(app)
  release()
  await app.logIn('worker')
  await expect(app.top.getByRole('textbox', { name: '个人描述' })).toHaveValue(receiveOrderRequirement)
})

test('a page that failed because the user left the login page loads after a later login', async ({ app }) => {
  await app.setLogin('worker')
  await app.store({ token: 'expired' })
  const release = await app.holdRequests()
  await app.start('/pages/mine/bill/bill')
  await touch(app)
  release()
  await expect.poll(app.address).toBe('/pages/login/login')
  await app.back()
  await expect(app.top.getByText('加载失败')).toBeVisible()
  await app.tap('提现')
  await app.logIn('worker')
  await expect(app.top.getByText(/^收入 ￥\d{3}/)).toBeVisible()
})

test('a tab that was tapped with an expired login shows its own records after the login', async ({ app }) => {
  const chosen = app.top.getByRole('tab', { selected: true })
  await app.setLogin('worker')
  await app.start('/pages/mine/bill/bill')
  await expect(app.top.getByText(/^收入 ￥\d{3}/)).toBeVisible()
  await tapAndLogIn(app, 'worker', app.top.getByRole('tab', { name: '企业' }))
  await expect(app.top.getByText('收入 ￥0')).toBeVisible()
  await expect(chosen).toHaveText('企业')

  await app.start('/pages/mine/like/comment')
  await expect(chosen).toHaveText('未评价')
  await tapAndLogIn(app, 'worker', app.top.getByRole('tab', { name: '已评价' }))
  await expect(app.top.locator('.said').first()).toBeVisible()
  await expect(chosen).toHaveText('已评价')
})

test('a pump does not start by itself after a login: the form keeps the amount, and the next tap starts it', async ({ app, server }) => {
  const button = (name: string) => app.top.getByRole('button', { name, exact: true })
  const runs = async () => (await server.records('irrigationRuns')).filter(one => one.money === 20)
  await app.setLogin('farmer')
  await app.start('/pages/mine/mybalance/scancode?param1=MCU371702001')
  await expect(app.top.getByText('286.50')).toBeVisible()
  const sum = app.top.getByPlaceholder('请输入浇地金额')
  await sum.fill('20')
  await tapAndLogIn(app, 'farmer', button('开始灌溉'))
  await expect(sum).toHaveValue('20')
  expect(await runs()).toHaveLength(0)
  await button('开始灌溉').click()
  await expect.poll(runs).toHaveLength(1)
})

test('the popup to start a pump keeps the name during a login, and the next tap starts the pump', async ({ app, server }) => {
  const button = (name: string) => app.top.getByRole('button', { name, exact: true })
  const { id } = (await server.records('irrigationDevices')).find(one => one.devSn === '1005')
  await app.setLogin('driver')
  await app.start(`/pages/mine/map/details?id=${id}&sn=1005&online=1`)
  await button('打开开关').click()
  const name = app.top.getByPlaceholder('请输入使用者姓名')
  await name.fill('钱秀兰')
  await tapAndLogIn(app, 'driver', button('确定'))
  await expect(name).toHaveValue('钱秀兰')
  await button('确定').click()
  await expect(button('关闭开关')).toBeVisible()
  await expect(button('查看电表明细')).toBeVisible()
})

async function scrollDown({ page }: App) {
  const finger = await touchScreen(page)
  await finger.press(180, 500)
  for (const y of [480, 440, 400]) await finger.move(180, y)
  await finger.lift()
}

test('neither a payment nor the closing of an account starts by itself after a login, even if the user scrolls', async ({ app, server }) => {
  const order = (await server.records('supplyOrders')).find(one => one.createBy === people.farmer.id && one.agriculturalOrderStatus === SupplyOrderState.unpaid)
  const pay = app.top.getByRole('button', { name: '确认' })
  await app.setLogin('farmer')
  await app.start(`/pages/order/detail?id=${order.id}`)
  await app.tap('去付款')
  await app.tap('微信支付')
  await app.endLoginOnServer()
  const release = await app.holdRequests()
  await pay.click()
  release()
  await expect.poll(app.address).toBe('/pages/login/login')
  const releaseAccountState = await app.holdRequests('**/getEntryStatus?*')
  await app.logIn('farmer')
  await expect.poll(app.address).toContain('/pages/pay/pay')
  await scrollDown(app)
  releaseAccountState()
  await expect(pay).toBeEnabled()
  await expect(pay.locator('.van-loading')).toBeHidden()
  expect(await app.phoneCalls('wxpay')).toEqual([])
  await app.setOutcome('wxpay', 'cancel')
  await pay.click()
  await expect.poll(() => app.phoneCalls('wxpay')).toHaveLength(1)

  await app.start('/pages/setup/helpFeedback/cancellation')
  await app.tap('暂时用不到了')
  await tapAndLogIn(app, 'farmer', app.top.getByRole('button', { name: '狠心注销' }))
  await expect(app.top.getByRole('radio').first()).toBeChecked()
  expect((await server.records('users')).map(one => one.id)).toContain(people.farmer.id)
})

const product = '/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id='
const marks: [mark: string, address: string, button: string, kind: 'likes' | 'favourites' | 'follows', activeMark: (app: App) => Locator][] = [
  ['a like', '/pages/order/assessment?type=1&id=', '点赞', 'likes', app => app.top.getByRole('button', { name: '点赞', pressed: true })],
  ['a favourite', product, '收藏', 'favourites', app => app.top.locator('.kept')],
  ['a followed seller', product, '+ 关注', 'follows', app => app.top.getByText('已关注')],
]
for (const [mark, address, button, kind, activeMark] of marks) {
  test(`${mark} is set after the login if the user was logged in before, but not for a visitor`, async ({ app, server }) => {
    const supplies = await server.records('supplies')
    const { itemId } = (await server.records('ratings')).find(one => supplies.some(({ id }) => id === one.itemId))
    const count = async () => (await server.records(kind)).filter(one => one.createBy === people.farmer.id).length
    const before = await count()
    const control = app.top.getByRole('button', { name: button }).first()

    await app.start(address + itemId)
    await control.click()
    await app.logIn('farmer')
    await expect(control).toBeVisible()
    await expect(activeMark(app)).toHaveCount(0)
    expect(await count()).toBe(before)

    await tapAndLogIn(app, 'farmer', control)
    await expect(activeMark(app)).toHaveCount(1)
    await expect.poll(count).toBe(before + 1)
  })
}

test('the follow button of a shop shows the state on the server after a login, also if the user first left the login page', async ({ app, server }) => {
  const [follow, followed] = [app.top.getByText('+ 关注'), app.top.getByText('已关注')]
  await app.setLogin('farmer')
  await app.start('/pages/secondaryPage/shopStore?id=1700000000000000004')
  await follow.click()
  await tapAndLogIn(app, 'farmer', followed)
  await expect(follow).toBeVisible()
  await expect.poll(() => server.records('follows')).toEqual([])

  await follow.click()
  await expect(followed).toBeVisible()
  await app.endLoginOnServer()
  await followed.click()
  await expect.poll(app.address).toBe('/pages/login/login')
  await app.back()
  await follow.click()
  await app.logIn('farmer')
  await expect(followed).toBeVisible()
  expect(await server.records('follows')).toHaveLength(1)
})

test('"我的" ignores a late response for a user who is logged out by then', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/mine/mine')
  await expect(app.top.getByText('286.50')).toBeVisible()
  await app.tap('设置')
  await expect.poll(app.address).toBe('/pages/setup/setup')

  let releaseResponse = () => {}
  const released = new Promise<void>(resolve => (releaseResponse = resolve))
  // The server responds before the login ends, but the response arrives later
  await page.route('**/getUserProfile?*', async route => {
    const response = await route.fetch()
    await released
    await route.fulfill({ response })
  })
  const late = page.waitForRequest('**/getUserProfile?*')
  await app.back()
  await late
  await app.endLoginOnServer()
  await app.tap('优惠券')
  await expect.poll(app.address).toBe('/pages/login/login')
  // Before its code has loaded, the login page would close alone
  await app.top.getByLabel('返回').click()
  await expect.poll(app.address).toBe('/pages/mine/mine')

  const answered = page.waitForResponse('**/getUserProfile?*')
  releaseResponse()
  await answered
  await expect(app.top.getByText('去登录')).toBeVisible()
  await expect(app.top.locator('.marks b')).toHaveText(['0', '0', '0', '0', '0'])
  await expect(app.top.getByText('286.50')).toBeHidden()
})

test('when another user logs in during the change of a phone number, no number changes, and the page shows their own', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/setup/helpFeedback/editMobile')
  await app.top.getByPlaceholder('请输入手机号').fill('13900000009')
  await app.tap('下一步')
  await expect(app.toast).toHaveText('验证码已发送！')
  for (const digit of await server.lastCode()) await app.top.getByRole('button', { name: digit, exact: true }).click()
  await tapAndLogIn(app, 'driver', app.top.getByRole('button', { name: '确定' }))
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  await app.start('/pages/setup/helpFeedback/editMobile')
  await expect(app.top.getByText(`当前手机号：${people.driver.phone}`)).toBeVisible()
  expect((await server.records('users')).map(one => one.phone)).not.toContain('13900000009')
})
