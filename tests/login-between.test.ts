import { EnrolmentState } from '../src/domain/enrolment'
import { WorkState } from '../src/domain/farmWork'
import { people, type Person } from '../server/seed/users'
import { App, expect, waitForTransition, test, type LocalServer } from './journey'

const { farmer, worker, driver, newcomer, neighbour } = people
const loginPage = '/pages/login/login'
const tapBackArrow = (app: App) => app.top.getByLabel('返回').click()

/** The discount that the checkout shows, in yuan. */
const shownDiscount = async (app: App) => Number((await app.top.getByText(/^-￥/).textContent())!.slice(2))

/** Opens the hire checkout for a machine that brings supplies along, and chooses a plot. */
async function openHire(app: App, server: LocalServer) {
  const machine = (await server.records('machines')).find(one => one.carryingGoods && one.createBy === driver.id)
  await app.setLogin('farmer')
  await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
  await app.tap('请选择')
  await app.top.locator('.plot').nth(1).click()
  await expect(app.top.getByText('8折')).toBeVisible()
}

test('what a visitor writes after the login of another user has expired is there once they have logged in, but nothing of the other user', async ({ app }) => {
  const form = '/pages/setup/helpFeedback/helpFeedback'
  const field = (name: string) => app.top.getByPlaceholder(name)
  await app.setLogin('farmer')
  await app.start(form)
  await field('请留下您的联系方式').fill(farmer.phone)
  await app.endLoginOnServer()
  await app.relaunch('/pages/amachinery/management')
  await expect.poll(app.address).toBe(loginPage)
  await tapBackArrow(app)

  await app.relaunch(form)
  await expect(field('请留下您的联系方式')).toHaveValue('')
  await field('请详细描述您的问题').fill('司机没来')
  await app.top.getByPlaceholder('反馈类型').click()
  await app.tap('确认')
  await app.tap('提交')
  await app.logIn('driver')
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  await app.relaunch(form)
  await expect(field('请详细描述您的问题')).toHaveValue('司机没来')
  await expect(field('请留下您的联系方式')).toHaveValue('')
})

test('who has no password yet is asked for one after the login, also if the tap that needed the login opens a page', async ({ app, page, server }) => {
  await page.route('**/sys/SMSLogin', async route => {
    const response = await route.fetch()
    const reply = await response.json()
    await route.fulfill({ response, json: { ...reply, result: { ...reply.result, passwordStatus: false } } })
  })
  await app.setLogin('farmer')
  await app.start('/pages/release/release')
  await expect(app.top.getByText('发布需求')).toBeVisible()
  await app.endLoginOnServer()
  await app.tap('发布需求')
  await expect(app.top.getByPlaceholder('请输入验证码')).toBeVisible()
  await page.evaluate(body => fetch('/sms/BaiduSMS/sendMessage', { method: 'POST', body }), farmer.phone)
  await app.top.getByPlaceholder('请输入手机号').fill(farmer.phone)
  await app.top.getByPlaceholder('请输入验证码').fill(await server.lastCode())
  await app.tap('登录')
  await app.tap('同意')
  await expect.poll(app.address).toBe('/pages/farmWork/newFarmWork')
  await expect.poll(app.address).toBe(`/pages/login/setPassword/setPassword?telValue=${farmer.phone}`)
})

for (const network of ['fast', 'slow']) {
  test(`the hire checkout keeps its input and sum when the login expires on the way to the plots, on a ${network} network`, async ({ app, page, server }) => {
    await openHire(app, server)
    await app.top.locator('.supplies .row').first().click()
    await app.tap('确定下单')
    await app.top.getByPlaceholder('请输入姓名').fill('赵春')
    const sum = app.top.locator('.van-submit-bar__text')
    const sumBefore = (await sum.textContent())!
    const discount = await shownDiscount(app)

    await app.endLoginOnServer()
    const release = network === 'slow' ? await app.holdRequests() : () => {}
    await app.top.getByText('地块', { exact: true }).click()
    if (network === 'slow') {
      await expect.poll(app.address).toContain('/plotManagement')
      await waitForTransition(page)
      await page.mouse.click(180, 500)
      release()
    }
    await expect.poll(app.address).toBe(loginPage)
    await app.back()
    if (network === 'slow') {
      await expect(app.top.getByText('加载失败')).toBeVisible()
      const refused = page.waitForResponse('**/parcelInformation/list?*')
      await app.top.locator('.van-nav-bar__left').click()
      await refused
    }

    const expectUnchanged = async () => {
      await expect(app.top.getByPlaceholder('请输入姓名')).toHaveValue('赵春')
      await expect(app.top.getByRole('checkbox', { checked: true })).toHaveCount(1)
      await expect(sum).toHaveText(sumBefore)
    }
    await expectUnchanged()
    await app.top.getByPlaceholder('请输入电话').fill('13900000009')
    const refused = page.waitForResponse('**/parcelInformation/list?*')
    await app.pauseAndResume()
    await refused
    await expectUnchanged()

    await app.tap('去支付')
    await app.logIn('farmer')
    await expect.poll(app.address).toContain('/pages/identifyOrder/identifyOrder')
    await expectUnchanged()
    await expect(app.top.getByRole('button', { name: '去支付' })).toBeEnabled()
    await app.tap('去支付')
    await expect.poll(app.address).toContain(`&price=${sumBefore.replace(/[^\d.]/g, '')}&couponAmount=${discount}&`)
    expect((await server.records('hireOrders'))[0]).toMatchObject({
      orderContact: '赵春', orderTelephone: '13900000009', couponAmount: discount, machineryCarryingAgriculturalOrders: [{}],
    })
  })
}

test('the hire checkout still uses the coupon that it has shown after a login on paying', async ({ app, server }) => {
  await openHire(app, server)
  const discount = await shownDiscount(app)
  await app.endLoginOnServer()
  await app.tap('去支付')
  await app.logIn('farmer')
  await expect.poll(app.address).toContain('/pages/identifyOrder/identifyOrder')
  await expect(app.top.getByRole('button', { name: '去支付' })).toBeEnabled()
  await app.tap('去支付')
  await expect.poll(app.address).toContain(`&couponAmount=${discount}&`)
})

test('an upload that fails behind the login page offers a retry only when the user is back on its page', async ({ app, page }) => {
  const field = (label: string) => app.top.getByRole('textbox', { name: label }).filter({ visible: true })
  await app.setLogin('worker')
  await app.start('/pages/settleIn/person')
  await field('客服电话').fill(worker.phone)
  for (const [label, text] of [['商户类别', '无固定经营场所'], ['所属行业', '农产品零售']] as const) {
    await field(label).click()
    await page.locator('.van-picker').filter({ visible: true }).getByText(text, { exact: true }).click()
    await page.getByRole('button', { name: '确认', exact: true }).filter({ visible: true }).click()
  }
  await app.tap('下一步')
  await field('银行账号').fill('6299100020003000')

  await page.route('**/common/upload', route => route.abort())
  const releaseUpload = await app.holdRequests('**/common/upload')
  await app.pickFiles(app.top.getByRole('group', { name: '辅助证明材料' }).getByLabel('添加图片'), ['documents/business-licence.svg'])
  await expect(app.toast).toHaveText('上传中')
  await app.endLoginOnServer()
  await app.tap('三方协议')
  await expect.poll(app.address).toBe(loginPage)
  await expect(app.toast).toBeHidden()
  const failed = page.waitForEvent('requestfailed', one => one.url().endsWith('/upload'))
  releaseUpload()
  await failed
  await expect(app.top.getByText('第三方登录')).toBeVisible()
  await expect(app.dialog).toBeHidden()

  await tapBackArrow(app)
  await expect(app.dialog).toContainText('照片或视频还没有传上去，要再传一次吗？')
  await app.dialog.getByText('取消').click()
  await expect.poll(app.address).toBe('/pages/settleIn/person')
  await expect(field('银行账号')).toHaveValue('6299100020003000')
  await app.tap('上一步')
  await expect(field('客服电话')).toHaveValue(worker.phone)
})

test('the machine demand form keeps its input when its map needs a login and the user returns without one', async ({ app }) => {
  await app.setLogin('farmer')
  await app.setOutcome('wxlogin', 'wx-maitian')
  for (let time = 0; time < 2; time++) await app.setOutcome('position', { longitude: 115.56, latitude: 35.24 })
  await app.start('/pages/secondaryPage/pubOperations/pubOperations')
  await app.top.getByLabel('作业面积').fill('约30')
  await app.endLoginOnServer()
  await app.top.getByLabel('作业地点').click()
  await expect.poll(app.address).toBe(loginPage)
  await app.tap('我已阅读并同意')
  await app.top.getByLabel('微信登录').click()
  await expect(app.top.getByText('三方账号登录成功，请绑定手机号')).toBeVisible()
  await app.top.getByPlaceholder('请输入手机号').fill(neighbour.phone)
  await app.tap('获取验证码')
  await app.dialog.getByText('返回登录').click()
  await expect.poll(app.address).toBe(loginPage)
  await tapBackArrow(app)
  await expect(app.top.getByLabel('作业面积')).toHaveValue('约30')
})

for (const [button, goBack] of [['the back button', (app: App) => app.back()], ['the back arrow', tapBackArrow]] as const) {
  test(`when another user logs in during an upload, nothing is published in their name, and ${button} leads to a fresh page`, async ({ app, page, server }) => {
    await app.setLogin('worker')
    await app.start('/pages/farmWork/newFarmWork')
    await app.top.getByPlaceholder('例:找无人机打农药').fill('收麦子')
    await app.top.getByPlaceholder(/请输入内容/).fill('三亩地')
    await app.pickFiles(app.top.getByLabel('添加图片或视频'), ['documents/id-front.svg'], '从相册选择图片')
    // The server has stored the picture, but its response is slow
    let releaseResponse = () => {}
    const released = new Promise<void>(resolve => (releaseResponse = resolve))
    await page.route('**/common/upload', async route => {
      const response = await route.fetch()
      await released
      await route.fulfill({ response })
    })
    const posts = app.requests('/zidiFarmWork/add')

    await app.tap('立即发布')
    await expect(app.toast).toHaveText('上传中...')
    await app.endLoginOnServer()
    await app.pauseAndResume()
    await expect.poll(app.address, { timeout: 15_000 }).toBe(loginPage)
    await app.logIn('neighbour')
    await expect(app.toast).toHaveText('登录成功')

    const uploaded = page.waitForResponse('**/common/upload')
    releaseResponse()
    await uploaded
    await expect(app.toast).toHaveText('登录成功')
    await goBack(app)
    await expect.poll(app.address).toBe('/pages/kbot/pop')
    await expect(page.locator('.page')).toHaveCount(1)
    expect(posts).toEqual([])
    expect((await server.records('works')).filter(one => one.workTitle === '收麦子')).toEqual([])
  })
}

test('a photo whose upload needs a login can be uploaded again after the user has left the login page', async ({ app }) => {
  await app.setLogin('worker')
  await app.start('/pages/setup/authentication/authentication')
  await app.endLoginOnServer()
  const side = app.top.locator('.side', { hasText: '头像面' })
  await app.pickFiles(side.getByLabel('添加图片'), ['documents/id-front.svg'], '从相册选择')
  await expect.poll(app.address).toBe(loginPage)
  await tapBackArrow(app)
  await expect(app.dialog).toContainText('照片或视频还没有传上去，要再传一次吗？')
  await app.dialog.getByText('确定').click()
  await expect(side.getByLabel('删除图片')).toBeVisible()
})

test('a visitor adds photos of the ID card, logs in, and completes the verification with them', async ({ app, page, server }) => {
  await app.setOutcome('wxlogin', 'wx-maitian')
  await app.setOutcome('face', 'pass')
  await app.start('/pages/setup/authentication/authentication')
  for (const [side, file] of [['头像面', 'id-front'], ['国徽面', 'id-back']] as const) {
    await app.pickFiles(app.top.locator('.side', { hasText: side }).getByLabel('添加图片'), [`documents/${file}.svg`], '从相册选择')
    await expect(app.top.locator('.side', { hasText: side }).getByLabel('删除图片')).toBeVisible()
  }
  await app.tap('一键获取')
  await expect.poll(app.address).toBe(loginPage)

  // This user has no password yet
  await app.tap('我已阅读并同意')
  await app.top.getByLabel('微信登录').click()
  await expect(app.top.getByText('三方账号登录成功，请绑定手机号')).toBeVisible()
  await app.top.getByPlaceholder('请输入手机号').fill(newcomer.phone)
  await page.evaluate(body => fetch('/sms/BaiduSMS/sendMessage', { method: 'POST', body }), newcomer.phone)
  await app.top.getByPlaceholder('请输入验证码').fill(await server.lastCode())
  await app.tap('确定')
  await expect(app.toast).toHaveText('绑定成功')
  // The page returns by itself after some seconds, the back button at once
  await app.back()

  await app.tap('一键获取')
  await expect(app.top.getByPlaceholder('请输入姓名')).toHaveValue(newcomer.name)
  await app.tap('下一步(人脸识别)')
  await expect(app.toast).toHaveText('认证成功')
  expect((await server.records('users')).find(one => one.id === newcomer.id).verified).toBe(true)
})

for (const [who, role, button] of [['farmer', 'publisher', '查看已报名'], ['worker', 'invited worker', '查看邀请']] as const) {
  test(`a visitor who logs in on a farm work as its ${role} sees "${button}" and never the sign-up button`, async ({ app, server }) => {
    const { id } = (await server.records('works')).find(one => one.createBy === farmer.id && one.farmState === WorkState.published && Number(one.workQuotation) > 0)
    await server.requestAs('farmer', 'nmhzorderevaluation/zidiOrderEvaluation/add', {
      farmWorkNumber: id, workerNumber: worker.id, workingCondition: EnrolmentState.invited,
    })
    await app.start(`/pages/farming/farming?id=${id}`)
    await app.tap('立即报名')
    await expect.poll(app.address).toBe(loginPage)
    const release = await app.holdRequests('**/zidiFarmWork/queryById')
    await app.logIn(who)
    await expect.poll(app.address).toContain('/pages/farming/farming')
    await expect(app.top.getByText('立即报名')).toBeHidden()
    release()
    await expect(app.top.getByText(button)).toBeVisible()
  })
}

test.describe('when the login has run out, and somebody logs in in a second window of the browser', () => {
  /** Opens a farm work form in the first window and logs in in the second one. Then the user comes back to the first. */
  async function logInElsewhere(app: App, server: LocalServer, who: Person, isNoticed: boolean) {
    await app.setLogin('farmer')
    await app.start('/pages/farmWork/newFarmWork')
    await app.top.getByPlaceholder('例:找无人机打农药').fill('收麦子')
    await app.top.getByPlaceholder(/请输入内容/).fill('三亩地')
    await app.endLoginOnServer()
    await app.setVisibility('hidden')
    if (isNoticed) {
      await server.command('dropSockets')
      await expect.poll(app.address, { timeout: 15_000 }).toBe(loginPage)
    }
    const second = new App(await app.page.context().newPage(), server)
    await second.start(loginPage)
    await second.logIn(who)
    await expect(second.toast).toHaveText('登录成功')
    await app.setVisibility('visible')
    return second
  }
  const posted = async (server: LocalServer) => (await server.records('works')).filter(one => one.workTitle === '收麦子').length

  for (const isNoticed of [false, true]) {
    test(`the first one goes on with that login${isNoticed ? ', also if it has asked for a login itself' : ''}`, async ({ app, server }) => {
      const second = await logInElsewhere(app, server, 'farmer', isNoticed)
      await expect.poll(app.address).toBe('/pages/farmWork/newFarmWork')
      await expect(app.top.getByPlaceholder('例:找无人机打农药')).toHaveValue('收麦子')
      expect(await posted(server)).toBe(0)
      await expect(async () => {
        await app.tap('立即发布')
        await expect.poll(() => posted(server), { timeout: 1000 }).toBe(1)
      }).toPass()
      expect(await second.stored('token')).not.toBe('')
      expect(second.errors).toEqual([])
    })

    test(`the first one starts anew if that is another user${isNoticed ? ', also if it has asked for a login itself' : ''}`, async ({ app, page, server }) => {
      const second = await logInElsewhere(app, server, 'neighbour', isNoticed)
      await expect.poll(app.address).toBe('/pages/kbot/pop')
      await expect(page.locator('.page')).toHaveCount(1)
      expect(await second.stored('userid')).toBe(people.neighbour.id)
      expect(second.errors).toEqual([])
    })
  }
})
