/*
 * Covers identity verification with ID card photos and a face check, then the enterprise licence
 * page and the certification form. Most verification tests log in as the newcomer, set face
 * outcomes or replace server answers, and call readCard, which uses addPhoto for both sides and
 * waits for the recognised name. The result is then checked where it matters: in the toast, in the
 * app's storage and, in some tests, in the server's records. Routes and outcomes have to be in
 * place before the step that uses them.
 */
import { expect, test, type App } from './journey'

/**
 * Finds the upload box by its side label and picks the matching picture from the album. The type
 * limits callers to the two labels on the page.
 */
const addPhoto = (app: App, side: '头像面' | '国徽面') => {
  const file = side === '头像面' ? 'id-front' : 'id-back'
  return app.pickFiles(app.top.locator('.side', { hasText: side }).getByLabel('添加图片'), [`documents/${file}.svg`], '从相册选择')
}

/** Opens the verification page and lets the server read both sides of the ID card. */
async function readCard(app: App) {
  await app.start('/pages/setup/authentication/authentication')
  await addPhoto(app, '头像面')
  // Waiting for the delete button makes sure the first photo is listed before the second is added,
  // and that both are there before the card is read.
  await expect(app.top.getByLabel('删除图片')).toHaveCount(1)
  await addPhoto(app, '国徽面')
  await expect(app.top.getByLabel('删除图片')).toHaveCount(2)
  await app.tap('一键获取')
  await expect(app.top.getByPlaceholder('请输入姓名')).toHaveValue('郑小雨')
}

test('a user verifies her name with photos of both sides of her ID card and a face check', async ({ app, page, server }) => {
  await app.setLogin('newcomer')
  // The outcomes are used in order: the first click on the button fails and the second passes.
  await app.setOutcome('face', 'fail')
  await app.setOutcome('face', 'pass')
  await app.start('/pages/setup/authentication/authentication')
  const next = app.top.getByRole('button', { name: '下一步(人脸识别)' })

  await app.tap('一键获取')
  await expect(app.toast).toHaveText('请上传身份证正面图片')
  // The app's messages call the emblem side 正面, although its file here is id-back. Adding it
  // therefore settles the first message, and the next tap asks for 反面.
  await addPhoto(app, '国徽面')
  await expect(app.toast).toHaveText('上传成功')
  await app.tap('一键获取')
  await expect(app.toast).toHaveText('请上传身份证反面图片')
  await addPhoto(app, '头像面')
  await expect(app.toast).toHaveText('上传成功')
  await expect(next).toBeDisabled()
  // Held before the tap, so that the address is typed while the answer is still on its way.
  const release = await app.holdRequests('**/sys/common/AuthenticatedIdCard')
  await app.tap('一键获取')
  // On a slow network, the user types on, which the late answer must not replace
  await app.top.getByPlaceholder('请输入家庭地址').fill('牡丹区青禾村9号')
  release()
  await expect(app.top.getByPlaceholder('请输入姓名')).toHaveValue('郑小雨')

  await next.click()
  await expect(app.toast).toHaveText('认证失败')
  // A failed check must leave the stored state unverified, and the same form must allow another
  // try.
  expect(await app.stored('auth')).toBe('0')
  await next.click()
  await expect(app.toast).toHaveText('认证成功')
  await expect.poll(app.address).toBe('/pages/mine/mine')
  // One remaining page means the finished form is no longer below the current one.
  await expect(page.locator('.page')).toHaveCount(1)

  expect([await app.stored('auth'), await app.stored('realname')]).toEqual(['1', '郑小雨'])
  // Takes the latest record. It must hold the typed address, a birth date with dashes, and a
  // period of two plain dates such as 20200101-20400101.
  expect((await server.records('identities')).at(-1)).toMatchObject({
    name: '郑小雨', address: '牡丹区青禾村9号', birthDate: expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
    validPeriod: expect.stringMatching(/^\d{8}-\d{8}$/), cardFront: expect.stringMatching(/^\/id_card\//), cardOpposite: expect.stringMatching(/^\/id_card\//),
  })

  // Each call is recorded as a list of arguments, of which the first holds the parameters.
  const [first, second] = (await app.phoneCalls('face')).map(([parameters]) => parameters as Record<string, string>)
  expect(first).toMatchObject({ nonce: expect.stringMatching(/^[a-z\d]{32}$/), orderNo: expect.stringMatching(/^[a-z\d]{24}$/), faceType: '1', compareType: '0' })
  expect([second!.nonce, second!.orderNo]).not.toEqual([first!.nonce, first!.orderNo])
})

test('photos that do not load back on a weak signal stay visible, also enlarged', async ({ app, page }) => {
  await page.route('**/files/id_card/**', route => route.abort())
  await app.setLogin('newcomer')
  await readCard(app)
  // A broken image also counts as complete, so only a natural width above zero proves that a
  // picture is shown.
  const hasLoaded = (image: HTMLImageElement) => image.complete && image.naturalWidth > 0
  const photo = app.top.locator('.side', { hasText: '头像面' }).locator('figure img')
  await expect.poll(() => photo.evaluate(hasLoaded)).toBe(true)
  await photo.click()
  await expect.poll(() => page.locator('.van-image-preview img').first().evaluate(hasLoaded)).toBe(true)
})

test('photos of the ID card are still there after the user was on another page', async ({ app }) => {
  await app.setLogin('newcomer')
  await readCard(app)
  await app.relaunch('/pages/setup/setup')
  // Waits until the other page is really shown, so that the form has been left before it is opened
  // again.
  await expect(app.top.getByText('退出登录')).toBeVisible()
  await app.relaunch('/pages/setup/authentication/authentication')
  await expect(app.top.getByPlaceholder('请输入姓名')).toHaveValue('郑小雨')
  await expect(app.top.getByLabel('删除图片')).toHaveCount(2)
})

test('a user who changes the name that was read from the ID card is not verified', async ({ app, server }) => {
  await app.setLogin('newcomer')
  await app.setOutcome('face', 'pass')
  await readCard(app)
  // Changed only after readCard has seen the recognised name, so the late answer can't overwrite
  // it.
  await app.top.getByPlaceholder('请输入姓名').fill('赵春生')
  await app.tap('下一步(人脸识别)')
  await expect(app.toast).toHaveText('姓名与身份证不一致，请重新获取身份信息')
  expect([await app.stored('auth'), await app.stored('realname'), app.address()]).toEqual(['0', '郑小雨', '/pages/setup/authentication/authentication'])
  expect((await server.records('users')).find(one => one.realname === '郑小雨').verified).toBe(false)
})

test('a face check that the face service does not confirm does not verify the user', async ({ app, page }) => {
  await app.setLogin('newcomer')
  await app.setOutcome('face', 'pass')
  // The phone reports a pass, but the service's answer refuses it, so the app must not rely on the
  // phone alone.
  await page.route('**/api/server/report', route => route.fulfill({ json: { code: '400', msg: '签名错误' } }))
  await readCard(app)
  await app.tap('下一步(人脸识别)')
  await expect(app.toast).toHaveText('认证失败')
  expect(await app.stored('auth')).toBe('0')
})

test('a browser that can\'t check faces says so', async ({ app, page }) => {
  // Runs before the page's own scripts at every load, so the app finds a shell without any
  // functions from the start.
  await page.addInitScript(() => void (globalThis.shell = {}))
  await app.setLogin('newcomer')
  await readCard(app)
  await app.tap('下一步(人脸识别)')
  await expect(app.toast).toHaveText('这里不能识别人脸，请在青垄禾App中认证')
})

test('an unreadable ID card keeps the face check disabled, and the typed address as it is', async ({ app, page }) => {
  await app.setLogin('newcomer')
  // The answer contains no address, so reading the card again has nothing to put in place of the
  // typed one.
  await page.route('**/sys/common/AuthenticatedIdCard', route => route.fulfill({
    json: { success: true, result: { frontIDCard: { name: '郑小雨', cardNumber: '', birthDate: '' }, oppositeIDCard: { releaseTime: '20200101', validPeriod: '长期' } } },
  }))
  await readCard(app)
  await expect(app.top.getByRole('button', { name: '下一步(人脸识别)' })).toBeDisabled()
  const address = app.top.getByPlaceholder('请输入家庭地址')
  await address.fill('牡丹区青禾村9号')
  // Starts listening before the tap, as a quick answer could otherwise be missed. Without this
  // wait, the address would be checked before the second reading had arrived.
  await Promise.all([page.waitForResponse('**/sys/common/AuthenticatedIdCard'), app.tap('一键获取')])
  await expect(address).toHaveValue('牡丹区青禾村9号')
})

test('the licence page shows the data of an enterprise, or a message if it does not exist', async ({ app }) => {
  await app.start('/pages/authentication/authentication?id=1700000000000000001')
  for (const text of ['菏泽青垄禾农业科技有限公司', '500万', '在业', '农忙、农活发布人', '周明']) await expect(app.top.getByText(text, { exact: true })).toBeVisible()
  // The image element is there even if its file fails to load, so the width is checked.
  await expect.poll(() => app.top.getByAltText('营业执照').evaluate((picture: HTMLImageElement) => picture.naturalWidth)).toBeGreaterThan(0)
  await app.start('/pages/authentication/authentication?id=1')
  await expect(app.toast).toHaveText('没有找到这家企业')
  await expect(app.top.getByText('加载失败')).toBeVisible()
})

test('the certification form has four steps, each with its own input', async ({ app }) => {
  await app.start('/pages/setup/companyInformation/companyInformation')
  await app.top.getByRole('button', { name: '企业认证' }).click()
  await app.top.getByPlaceholder('请输入企业简介').fill('种地的')
  // The three characters typed above give 3/1000. The next step has to begin at 0/1000, which
  // shows that its counter doesn't share that text.
  await expect(app.top.getByText('3/1000')).toBeVisible()
  await app.tap('下一步')
  await app.top.getByPlaceholder('请输入注册资本').fill('20')
  // The capital typed just before must not show up in another field of the same step.
  await expect(app.top.getByPlaceholder('请输入组织机构代码')).toHaveValue('')
  await expect(app.top.getByText('0/1000')).toBeVisible()
  await app.tap('下一步')
  await app.tap('下一步')
  // Submits twice to show that the form still works after confirming. The dialog must be gone
  // before the next round, or the old one would pass for the new.
  for (let time = 0; time < 2; time++) {
    await app.tap('完成')
    await expect(app.top.getByText('企业认证信息提交成功')).toBeVisible()
    await app.tap('确认')
    await expect(app.top.getByText('企业认证信息提交成功')).toBeHidden()
  }
  await expect(app.top.getByPlaceholder('请输入资质照名称')).toBeVisible()
})
