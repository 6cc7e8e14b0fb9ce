import type { Locator } from '@playwright/test'
import { EnrolmentState } from '../src/domain/enrolment'
import { WorkState } from '../src/domain/farmWork'
import { people } from '../server/seed/users'
import { type App, expect, settled, test, type Village } from './journey'

const { farmer, worker, driver, newcomer, neighbour } = people
const loginPage = '/pages/login/login'
const arrow = (app: App) => app.top.getByLabel('返回').click()

/** The phone goes into the pocket and comes out again. */
async function lookAway(app: App) {
  for (const state of ['hidden', 'visible']) {
    await app.page.evaluate(value => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
  }
}

/** Picks a picture; the phone has allowed it before. */
async function pick(app: App, add: Locator, file: string, from = '') {
  await app.next('permission', 'granted')
  const chooser = app.page.waitForEvent('filechooser')
  await add.click()
  if (from) await app.dialog.getByText(from, { exact: true }).click()
  await (await chooser).setFiles(`server/pictures/documents/${file}.svg`)
}

/** Opens the hire checkout for a machine that brings supplies along, and chooses a plot. */
async function openHire(app: App, village: Village) {
  const machine = (await village.records('machines')).find(one => one.carryingGoods && one.createBy === driver.id)
  await app.signIn('farmer')
  await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
  await app.tap('请选择')
  await app.top.locator('.plot').nth(1).click()
  await expect(app.top.getByText('-￥30')).toBeVisible()
}

for (const signal of ['good', 'weak']) {
  test(`a login runs out on the way to the plots, with a ${signal} signal: who turns away finds the order as it was, and pays what it said`, async ({ app, page, village }) => {
    await openHire(app, village)
    await app.top.locator('.supplies .row').first().click()
    await app.tap('确定下单')
    await app.top.getByPlaceholder('请输入姓名').fill('赵春')
    const sum = app.top.locator('.van-submit-bar__text')
    const shown = (await sum.textContent())!

    await app.expireLogin()
    const arrive = signal === 'weak' ? await app.holdBack() : () => {}
    await app.top.getByText('地块', { exact: true }).click()
    if (signal === 'weak') {
      await expect.poll(app.address).toContain('/plotManagement')
      await settled(page)
      await page.mouse.click(180, 500)
      arrive()
    }
    await expect.poll(app.address).toBe(loginPage)
    await app.back()
    if (signal === 'weak') {
      await expect(app.top.getByText('加载失败')).toBeVisible()
      const refused = page.waitForResponse('**/parcelInformation/list?*')
      await app.top.locator('.van-nav-bar__left').click()
      await refused
    }
    const isAsItWas = async () => {
      await expect(app.top.getByPlaceholder('请输入姓名')).toHaveValue('赵春')
      await expect(app.top.getByRole('checkbox', { checked: true })).toHaveCount(1)
      await expect(sum).toHaveText(shown)
    }
    await isAsItWas()
    await app.top.getByPlaceholder('请输入电话').fill('13900000009')
    const refused = page.waitForResponse('**/parcelInformation/list?*')
    await lookAway(app)
    await refused
    await isAsItWas()

    await app.tap('去支付')
    await app.logIn('farmer')
    await expect.poll(app.address).toContain('/pages/identifyOrder/identifyOrder')
    await isAsItWas()
    await expect(app.top.getByRole('button', { name: '去支付' })).toBeEnabled()
    await app.tap('去支付')
    await expect.poll(app.address).toContain(`&price=${shown.replace(/[^\d.]/g, '')}&couponAmount=30&`)
    expect((await village.records('hireOrders'))[0]).toMatchObject({
      orderContact: '赵春', orderTelephone: '13900000009', couponAmount: 30, machineryCarryingAgriculturalOrders: [{}],
    })
  })
}

test('who only pays once more after the login pays with the coupon that they were shown', async ({ app, village }) => {
  await openHire(app, village)
  await app.expireLogin()
  await app.tap('去支付')
  await app.logIn('farmer')
  await expect.poll(app.address).toContain('/pages/identifyOrder/identifyOrder')
  await expect(app.top.getByRole('button', { name: '去支付' })).toBeEnabled()
  await app.tap('去支付')
  await expect.poll(app.address).toContain('&couponAmount=30&')
})

test('a picture is on its way when the login page opens: nothing is said of it there, and on its own page it is asked for again', async ({ app, page }) => {
  const field = (label: string) => app.top.getByRole('textbox', { name: label }).filter({ visible: true })
  await app.signIn('worker')
  await app.start('/pages/settleIn/person')
  await field('客服电话').fill(worker.phone)
  for (const [label, text] of [['商户类别', '无固定经营场所'], ['所属行业', '农产品零售']] as const) {
    await field(label).click()
    await page.locator('.van-picker').filter({ visible: true }).getByText(text, { exact: true }).click()
    await page.getByRole('button', { name: '确认', exact: true }).filter({ visible: true }).click()
  }
  await app.tap('下一步')
  await field('银行账号').fill('6299100020003000')

  let lose = () => {}
  const lost = new Promise<void>(resolve => (lose = resolve))
  await page.route('**/common/upload', async route => {
    await lost
    await route.abort()
  })
  await pick(app, app.top.getByRole('group', { name: '辅助证明材料' }).getByLabel('添加图片'), 'business-licence')
  await expect(app.toast).toHaveText('上传中')
  await app.expireLogin()
  await app.tap('三方协议')
  await expect.poll(app.address).toBe(loginPage)
  await expect(app.toast).toBeHidden()
  const failed = page.waitForEvent('requestfailed', one => one.url().endsWith('/upload'))
  lose()
  await failed
  await expect(app.top.getByText('第三方登录')).toBeVisible()
  await expect(app.dialog).toBeHidden()

  await arrow(app)
  await expect(app.dialog).toContainText('文件还没有上传，是否重试？')
  await app.dialog.getByText('取消').click()
  await expect.poll(app.address).toBe('/pages/settleIn/person')
  await expect(field('银行账号')).toHaveValue('6299100020003000')
  await app.tap('上一步')
  await expect(field('客服电话')).toHaveValue(worker.phone)
})

test('the map of a demand asks for a login: back on the form all is there, also after an account that could not be bound', async ({ app }) => {
  await app.signIn('farmer')
  await app.next('wxlogin', 'wx-maitian')
  for (let time = 0; time < 2; time++) await app.next('position', { longitude: 115.56, latitude: 35.24 })
  await app.start('/pages/secondaryPage/pubOperations/pubOperations')
  await app.top.getByLabel('作业面积').fill('约30')
  await app.expireLogin()
  await app.top.getByLabel('作业地点').click()
  await expect.poll(app.address).toBe(loginPage)
  await app.tap('我已阅读并同意')
  await app.top.getByLabel('微信登录').click()
  await expect(app.top.getByText('三方账号登录成功，请绑定手机号')).toBeVisible()
  await app.top.getByPlaceholder('请输入手机号').fill(neighbour.phone)
  await app.tap('获取验证码')
  await app.dialog.getByText('返回登录').click()
  await expect.poll(app.address).toBe(loginPage)
  await arrow(app)
  await expect(app.top.getByLabel('作业面积')).toHaveValue('约30')
})

for (const [way, leave] of [['a back press', (app: App) => app.back()], ['the arrow', arrow]] as const) {
  test(`a photo is on its way when somebody else signs in: nothing is posted in their name, and ${way} leads to a fresh page`, async ({ app, page, village }) => {
    await app.signIn('worker')
    await app.start('/pages/farmWork/newFarmWork')
    await app.top.getByPlaceholder('例:找无人机打农药').fill('收麦子')
    await app.top.getByPlaceholder(/请输入内容/).fill('三亩地')
    await pick(app, app.top.getByLabel('添加图片或视频'), 'id-front', '从相册选择图片')
    // The picture is there, but its answer takes its time
    let answer = () => {}
    const slow = new Promise<void>(resolve => (answer = resolve))
    await page.route('**/common/upload', async route => {
      const response = await route.fetch()
      await slow
      await route.fulfill({ response })
    })
    const posts: string[] = []
    page.on('request', request => request.url().includes('/zidiFarmWork/add') && posts.push(request.url()))
    await app.tap('立即发布')
    await expect(app.toast).toHaveText('上传中...')
    await app.expireLogin()
    await lookAway(app)
    await expect.poll(app.address, { timeout: 15_000 }).toBe(loginPage)
    await app.logIn('neighbour')
    await expect(app.toast).toHaveText('登录成功')
    const arrived = page.waitForResponse('**/common/upload')
    answer()
    await arrived
    await expect(app.toast).toHaveText('登录成功')
    await leave(app)
    await expect.poll(app.address).toBe('/pages/kbot/pop')
    await expect(page.locator('.page')).toHaveCount(1)
    expect(posts).toEqual([])
    expect((await village.records('works')).filter(one => one.workTitle === '收麦子')).toEqual([])
  })
}

test('a picture waits for the login; who turns away keeps it', async ({ app }) => {
  await app.signIn('worker')
  await app.start('/pages/setup/authentication/authentication')
  await app.expireLogin()
  const side = app.top.locator('.side', { hasText: '头像面' })
  await pick(app, side.getByLabel('添加图片'), 'id-front', '从相册选择')
  await expect.poll(app.address).toBe(loginPage)
  await arrow(app)
  await expect(app.dialog).toContainText('文件还没有上传，是否重试？')
  await app.dialog.getByText('确定').click()
  await expect(side.getByLabel('删除图片')).toBeVisible()
})

test('a visitor has taken pictures of their card: once signed in, they go on to the face check', async ({ app, page, village }) => {
  await app.next('wxlogin', 'wx-maitian')
  await app.next('face', 'pass')
  await app.start('/pages/setup/authentication/authentication')
  for (const [side, file] of [['头像面', 'id-front'], ['国徽面', 'id-back']] as const) {
    await pick(app, app.top.locator('.side', { hasText: side }).getByLabel('添加图片'), file, '从相册选择')
    await expect(app.top.locator('.side', { hasText: side }).getByLabel('删除图片')).toBeVisible()
  }
  await app.tap('一键获取')
  await expect.poll(app.address).toBe(loginPage)

  // She has no password yet
  await app.tap('我已阅读并同意')
  await app.top.getByLabel('微信登录').click()
  await expect(app.top.getByText('三方账号登录成功，请绑定手机号')).toBeVisible()
  await app.top.getByPlaceholder('请输入手机号').fill(newcomer.phone)
  await page.evaluate(body => fetch('/sms/BaiduSMS/sendMessage', { method: 'POST', body }), newcomer.phone)
  await app.top.getByPlaceholder('请输入验证码').fill(await village.lastCode())
  await app.tap('确定')
  await expect(app.toast).toHaveText('绑定成功')
  // Who does not wait for the way on comes there at once
  await app.back()

  await app.tap('一键获取')
  await expect(app.top.getByPlaceholder('请输入姓名')).toHaveValue(newcomer.name)
  await app.tap('下一步(人脸识别)')
  await expect(app.toast).toHaveText('认证成功')
  expect((await village.records('users')).find(one => one.id === newcomer.id).verified).toBe(true)
})

for (const [who, button] of [['farmer', '查看已报名'], ['worker', '查看邀请']] as const) {
  test(`a visitor who signs in over a farm work as its ${who} is never offered to sign up for it, and reads ${button}`, async ({ app, request, village }) => {
    const { id } = (await village.records('works')).find(one => one.createBy === farmer.id && one.farmState === WorkState.published && Number(one.workQuotation) > 0)
    const { token } = await village.ask('signIn', 'farmer')
    await request.post(`${village.address}/nmhzorderevaluation/zidiOrderEvaluation/add`, {
      headers: { 'X-Access-Token': token }, data: { farmWorkNumber: id, workerNumber: worker.id, workingCondition: EnrolmentState.invited },
    })
    await app.start(`/pages/farming/farming?id=${id}`)
    await app.tap('立即报名')
    await expect.poll(app.address).toBe(loginPage)
    const arrive = await app.holdBack('**/zidiFarmWork/queryById')
    await app.logIn(who)
    await expect.poll(app.address).toContain('/pages/farming/farming')
    await expect(app.top.getByText('立即报名')).toBeHidden()
    arrive()
    await expect(app.top.getByText(button)).toBeVisible()
  })
}
