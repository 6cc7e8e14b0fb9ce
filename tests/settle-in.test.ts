/*
 * Takes sellers through registration as a merchant, as a person, a company or an individual
 * business, and checks what the server stores and what a buyer can do afterwards. A form has two
 * steps: the business with its documents, then the bank account, which is confirmed with a code or
 * an amount. The order of calls matters, because a code holds for the data it was sent for, so
 * changing a field between sending and submitting changes the outcome. The helpers take the `App`
 * to work on, since two tests drive a second phone next to the first.
 */
import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

const { worker } = people
const button = (app: App, name: string) => app.top.getByRole('button', { name, exact: true })
/**
 * Hidden fields with the same label are dropped, because Playwright refuses to act on a locator
 * that matches several elements.
 */
const field = (app: App, label: string) => app.top.getByRole('textbox', { name: label }).filter({ visible: true })
/**
 * The heading is built from `app.page`, since `has` searches inside the `li`. A locator that began
 * at `app.top` would look for the whole top page within the row.
 */
const rowOf = (app: App, kind: string) => app.top.locator('li').filter({ has: app.page.getByRole('heading', { name: kind }) })

/**
 * Picks a value in a picker and confirms it. The picker is searched in the whole page and not
 * under `app.top`, so it is found wherever it is mounted. The closing check waits until the field
 * shows the value, so callers can go straight on to the next field.
 */
async function choose(app: App, label: string, text: string) {
  await field(app, label).click()
  await app.page.locator('.van-picker').filter({ visible: true }).getByText(text, { exact: true }).click()
  await app.page.getByRole('button', { name: '确认', exact: true }).filter({ visible: true }).click()
  await expect(field(app, label)).toHaveValue(text)
}

/** Uploads a demo picture into the field of this document. */
async function upload(app: App, documentName: string, file: string) {
  const slot = app.top.getByRole('group', { name: documentName }).filter({ visible: true })
  await app.pickFiles(slot.getByLabel('添加图片'), [`documents/${file}.svg`])
  // Callers verify or submit right afterwards, so the picture has to be in its slot first.
  await expect(slot.getByLabel('删除图片')).toBeVisible()
}

/** The next time that the app reads its application, the server has stored a text in another way. */
const storeOtherwise = (app: App) => app.page.route('**/payMerchantManagement/list?*', async route => {
  // Passes on the server's real reply with one difference, a space after `accountName`. Both tests
  // that use this expect the submission to succeed, so such a difference must not count as a
  // change by the user. It serves one read, so it has to be set up just before the tap that causes
  // it.
  const reply = await (await route.fetch()).json()
  reply.result.records[0].accountName += ' '
  await route.fulfill({ json: reply })
}, { times: 1 })

/** Fills in the bank account. The registration forms label some of its fields differently. */
const fillAccount = async (app: App) => {
  // The bank is found by searching: 中国 narrows the list, and the exact match then picks one bank
  // out of it.
  await field(app, '开户银行').click()
  await app.top.getByPlaceholder('也可以直接输入').fill('中国')
  await app.page.locator('.matches').getByText('中国银行', { exact: true }).click()
  // `count()` answers at once instead of waiting, so a label that this form lacks is skipped
  // without a timeout. That works because the bank field, used just before, proves that the step
  // is already on the screen.
  for (const label of ['开户户名', '开户名称']) if (await field(app, label).count()) await field(app, label).fill(worker.name)
  for (const label of ['银行账号', '银行卡号']) if (await field(app, label).count()) await field(app, label).fill('6299100020003000')
  await choose(app, '账户类型', '借记卡')
  await field(app, '手机号').fill('13900000000')
}

test('buyers can pay a seller only after the seller has registered as a merchant', async ({ app, openPhone, server }) => {
  const buyer = await openPhone('farmer')
  // A product of the very user who registers below, so that the same purchase can be tried before
  // and after.
  const product = (await server.records('supplies')).find(one => one.createBy === worker.id)
  // Stops on the pay page without paying, because the first purchase is to be refused there and
  // the second one to succeed.
  const buy = async () => {
    await buyer.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id=${product.id}`)
    await buyer.tap('立即下单')
    await buyer.tap('立即购买')
    await button(buyer, '去支付').click()
    await expect.poll(buyer.address).toContain('/pages/pay/pay')
  }
  await buy()
  await button(buyer, '确认').click()
  await expect(buyer.toast).toHaveText('暂不支持下单')

  await app.setLogin('worker')
  await app.start('/pages/index/index')
  // Waits for the dialog so that `back` has something to close; otherwise it could act on the page
  // itself.
  await app.page.getByRole('dialog').getByText('优惠券').first().waitFor()
  await app.back()
  await app.tap('商家入驻')
  await rowOf(app, '个人身份').getByRole('button', { name: '立即入驻' }).click()
  await expect(field(app, '商户名称')).toHaveValue(worker.name)
  // Empty required fields show no message
  await button(app, '下一步').click()
  // Eleven digits and still refused, so the check looks at more than the length.
  await field(app, '客服电话').fill('12800000000')
  await button(app, '下一步').click()
  await expect(app.toast).toHaveText('请输入正确的手机号')
  await field(app, '客服电话').fill(worker.phone)
  await button(app, '下一步').click()
  // With the phone number corrected, the next missing value is reported: problems are shown one at
  // a time.
  await expect(app.toast).toHaveText('请选择商品类别')
  await choose(app, '商户类别', '无固定经营场所')
  await choose(app, '所属行业', '农产品零售')
  await button(app, '下一步').click()

  await fillAccount(app)
  await app.tap('发送验证码')
  await expect(app.top.getByText('再次获取')).toBeVisible()
  await field(app, '验证码').fill('000')
  await upload(app, '辅助证明材料', 'business-licence')
  await button(app, '提交').click()
  // The code '000' is wrong too, but the agreement is checked first. Once the box is ticked, the
  // same code gets its own message.
  await expect(app.toast).toHaveText('请确认阅读三方协议')
  // Reading the agreement does not tick its checkbox
  await app.tap('三方协议')
  await expect.poll(app.address).toContain('/pages/agreement/agreement')
  await app.back()
  await expect(app.top.getByRole('checkbox')).not.toBeChecked()
  await app.tap('已签署')
  await button(app, '提交').click()
  await expect(app.toast).toHaveText('验证码不正确，请核对后重试')

  // Going back to the first step keeps the typed values, and a change there requires a new SMS code
  await button(app, '上一步').click()
  await expect(field(app, '客服电话')).toHaveValue(worker.phone)
  await field(app, '客服电话').fill('13900000009')
  // The button may stay disabled for some time after the refused submission, hence the longer
  // limit.
  await expect(button(app, '下一步')).toBeEnabled({ timeout: 12_000 })
  await button(app, '下一步').click()
  // This is the right code, but it was sent for the old service number. The submission must
  // therefore ask for a new one instead of accepting it.
  await field(app, '验证码').fill(await server.lastCode())
  await button(app, '提交').click()
  await expect(app.toast).toHaveText('信息已修改，请重新发送验证码')
  await app.tap('发送验证码')
  await expect(app.top.getByText('再次获取')).toBeVisible()
  await field(app, '验证码').fill(await server.lastCode())
  await storeOtherwise(app)
  await button(app, '提交').click()
  await expect(app.toast).toHaveText('提交成功')
  await expect.poll(app.address).toBe('/pages/mine/mine')
  await expect(app.top.getByText('账单', { exact: true })).toBeVisible()

  // After this command the row is expected to say 已入驻. The company test does not send it and ends
  // at 待审核.
  await server.command('hurry')
  await app.start('/pages/settleIn/settleIn')
  await expect(rowOf(app, '个人身份')).toContainText('已入驻')
  await rowOf(app, '个人身份').getByRole('button', { name: '查看详情' }).click()
  await expect(field(app, '商户名称')).toHaveValue(worker.name)
  await expect(field(app, '客服电话')).toHaveValue('13900000009')

  // The seller can open "我的商品" from this page, and from the Mine page as the SMS says
  await app.back()
  await app.tap('我的商品')
  await expect(app.top.locator('article').first()).toBeVisible()
  expect((await server.records('inbox'))[0].text).toContain('“我的”里的“我的商品”')
  await app.start('/pages/mine/mine')
  await app.tap('我的商品')
  await expect.poll(app.address).toBe('/pages/agriculturalMaterialManagement/agriculturalMaterialManagement')

  // Now the buyer can pay for a product of the seller
  await buy()
  await buyer.tap('支付宝支付')
  // Has to be set before 确认, which starts the payment that takes this answer.
  await buyer.setOutcome('alipay', 'success')
  await button(buyer, '确认').click()
  await expect(buyer.toast).toHaveText('支付成功')
  await expect.poll(async () => (await server.records('supplyOrders'))[0])
    .toMatchObject({ agriculturalMaterialName: product.agriculturalMaterialName, agriculturalOrderStatus: 2 })
})

test('a company registration that was started on one phone is finished on another, with the verification amount', async ({ app, openPhone, server }) => {
  await app.setLogin('worker')
  await app.start('/pages/settleIn/enterprise')
  await choose(app, '所属行业', '农产品零售')
  await field(app, '客服电话').fill(worker.phone)
  await choose(app, '证件类型', '企业营业执照')
  await upload(app, '营业执照', 'business-licence')
  await button(app, '下一步').click()
  // An uploaded licence is not enough; it has to be verified before the second step opens.
  await expect(app.toast).toHaveText('请验证证件信息')
  // The login ends in the middle of the form. The first 验证 leads to a new login, and the second
  // one works without another upload, so the form has to keep its picture.
  await app.endLoginOnServer()
  await button(app, '验证').click()
  await app.logIn('worker')
  await button(app, '验证').click()
  await expect(app.top.getByText(`牡丹区${worker.name}农业服务部`)).toBeVisible()

  // The beneficial owner is first another person, whose identity card is uploaded, then the legal representative
  const owner = app.top.locator('.van-cell-group', { hasText: '店铺受益人' })
  for (const [side, file] of [['身份证人像面', 'id-front'], ['身份证国徽面', 'id-back']] as const) {
    const slot = owner.getByRole('group', { name: side })
    await app.pickFiles(slot.getByLabel('添加图片'), [`documents/${file}.svg`])
    await expect(slot.getByLabel('删除图片')).toBeVisible()
  }
  await owner.getByRole('button', { name: '验证' }).click()
  // The uploaded card belongs to somebody else. Ticking the box below must replace that person
  // with the legal representative, without a further upload.
  await expect(owner.locator('.paper-rows')).not.toContainText(worker.name)
  await owner.getByText('法人/经营者为受益所有人').click()
  await expect(owner.locator('.paper-rows')).toContainText(worker.name)

  await button(app, '下一步').click()
  await fillAccount(app)
  await button(app, '提交').click()
  await expect(app.toast).toHaveText('请先发送验资额')
  // Listening and tapping start together so that the request cannot slip by. Its body is kept as
  // the base for the change made further down.
  const [sent] = await Promise.all([app.page.waitForRequest('**/payMerchantManagement/add'), app.tap('发送验资额')])
  await expect(app.top.getByText('再次获取')).toBeVisible()

  // The owner is the legal person, so the server may have no fields of the owner
  const other = await openPhone('worker')
  await other.page.route('**/payMerchantManagement/list?*', async route => {
    const reply = await (await route.fetch()).json()
    // Blanks two owner fields in each reply that this phone reads, and the form still has to open
    // and go on.
    Object.assign(reply.result.records[0], { controllerName: '', controllerCertFront: '' })
    await route.fulfill({ json: reply })
  })
  await other.start('/pages/settleIn/settleIn')
  // The application is saved but not submitted, so the row still offers 立即入驻, and the form
  // continues with the values from the first phone.
  await rowOf(other, '企业店铺').getByRole('button', { name: '立即入驻' }).click()
  await expect(field(other, '客服电话')).toHaveValue(worker.phone)
  await button(other, '下一步').click()
  await expect(field(other, '银行卡号')).toHaveValue('6299100020003000')

  await field(other, '验资额').fill('0')
  await other.tap('已签署')
  await button(other, '提交').click()
  await expect(other.toast).toHaveText('验资额不正确，请核对后重试')

  // The first phone changes the account and another field. The bank gets the account as this phone shows it, and the other field from there
  const changed = { ...sent.postDataJSON(), servicePhone: '13900000002', mobilePhone: '13900000001', accountName: '钱大海' }
  // Goes straight to the server, so the second phone is not told that the stored application has
  // changed.
  await server.requestAs('worker', 'payMerchantManagement/payMerchantManagement/add', changed)
  await field(other, '银行卡号').fill('6299100020003001')
  await other.tap('发送验资额')
  // The result is a mix: `servicePhone` ends in 2 as the first phone stored it, while
  // `mobilePhone`, `accountName` and `account` are those on this screen, including the account
  // number that has just been changed to end in 3001.
  await expect.poll(async () => (await server.records('settleIns'))[0])
    .toMatchObject({ servicePhone: '13900000002', mobilePhone: '13900000000', accountName: worker.name, account: '6299100020003001' })
  // The amount is read from the same place as SMS codes.
  await field(other, '验资额').fill(await server.lastCode())
  await expect(button(other, '提交')).toBeEnabled({ timeout: 12_000 })
  await other.page.context().setOffline(true)
  await button(other, '提交').click()
  await expect(other.toast).toHaveText('暂无网络连接')
  await other.page.context().setOffline(false)
  // The submission that failed offline must not use up the amount: the same form goes through
  // unchanged.
  await button(other, '提交').click()
  await expect(other.toast).toHaveText('提交成功')
  await expect.poll(other.address).toBe('/pages/mine/mine')
  await other.start('/pages/settleIn/settleIn')
  await expect(rowOf(other, '企业店铺')).toContainText('待审核')
})

test('an individual business goes on after a detour: with a licence that was not read yet, and with the code from the bank', async ({ app, server }) => {
  const form = '/pages/settleIn/businesses'
  // Leaves the form and opens it again. The list in between must still offer 立即入驻, as nothing has
  // been submitted.
  const detour = async () => {
    await app.relaunch('/pages/settleIn/settleIn')
    await expect(rowOf(app, '个体工商户')).toContainText('立即入驻')
    await app.relaunch(form)
  }
  await app.setLogin('worker')
  await app.start(form)
  await choose(app, '所属行业', '农产品零售')
  await field(app, '客服电话').fill(worker.phone)
  await choose(app, '证件类型', '个体工商户营业执照')
  await upload(app, '营业执照', 'business-licence')
  await detour()
  const company = app.top.getByText(`牡丹区${worker.name}农业服务部`)
  // Nothing is uploaded again after the detour, so the picture that was not verified yet has to
  // have survived it.
  await button(app, '验证').click()
  await expect(company).toBeVisible()
  // What was read from a replaced picture doesn't go to the bank with the new one
  await app.top.getByRole('group', { name: '营业执照' }).getByLabel('删除图片').click()
  await upload(app, '营业执照', 'business-licence')
  // The new picture is the same file, yet the result read from the old one has to disappear until
  // 验证 is tapped again.
  await expect(company).toHaveCount(0)
  await button(app, '下一步').click()
  await expect(app.toast).toHaveText('请验证证件信息')
  await button(app, '验证').click()
  await expect(company).toBeVisible()
  // The same goes for a picture that arrives on the second step
  const front = app.top.getByRole('group', { name: '身份证人像面' })
  await front.getByLabel('删除图片').click()
  // Holds the upload so that the picture arrives when the form is already on its second step.
  const release = await app.holdRequests('**/upload*')
  await app.pickFiles(front.getByLabel('添加图片'), ['documents/id-front.svg'])
  await button(app, '下一步').click()
  release()
  await expect(app.toast).toHaveText('上传成功')
  await fillAccount(app)
  await app.tap('发送验证码')
  // The late picture has made the earlier verification void, so no code may be sent until it is
  // verified on the first step.
  await expect(app.toast).toHaveText('请验证法人/经营者信息')
  await button(app, '上一步').click()
  await button(app, '验证').click()
  await expect(app.top.getByText('居民身份证')).toBeVisible()
  await button(app, '下一步').click()
  await app.tap('发送验证码')
  await expect(app.top.getByText('再次获取')).toBeVisible()
  await field(app, '验证码').fill(await server.lastCode())
  await app.tap('已签署')

  // After this detour the code is not typed and the box not ticked again, yet the submission
  // succeeds. Both therefore have to survive it.
  await detour()
  await button(app, '下一步').click()
  // After a refused change the first code still holds for what it was sent for
  const account = field(app, '银行卡号')
  // The list has to keep growing after this call. It starts here, so the first code is not
  // counted, and the two taps below with the same wrong account may add just one request.
  const sends = app.requests('/payMerchantManagement/add')
  await account.fill('6299')
  await app.tap('发送验证码')
  await expect(app.toast).toHaveText('银行账号不正确，请核对后重试')
  await app.tap('发送验证码')
  // Back to the account that the first code was sent for, so that code is valid again and no new
  // one is needed.
  await account.fill('6299100020003000')
  await storeOtherwise(app)
  await button(app, '提交').click()
  await expect(app.toast).toHaveText('提交成功')
  expect(sends).toHaveLength(1)
})

test('a code whose request got no answer confirms what it was sent for, and nothing else', async ({ app, server }) => {
  await app.setLogin('worker')
  await app.start('/pages/settleIn/person')
  await expect(field(app, '商户名称')).toHaveValue(worker.name)
  await field(app, '客服电话').fill(worker.phone)
  await choose(app, '商户类别', '无固定经营场所')
  await choose(app, '所属行业', '农产品零售')
  await button(app, '下一步').click()
  await fillAccount(app)
  await upload(app, '辅助证明材料', 'business-licence')
  await app.tap('已签署')
  // The server handles the request and only its answer is lost, as the code read further down
  // shows.
  await app.loseResponse('payMerchantManagement/add')
  const release = await app.holdRequests('**/payMerchantManagement/list?*')
  await app.tap('发送验证码')
  // Typed while the tap on 发送验证码 still waits for the held read. The code belongs to the name
  // before this change, so it is refused with the new name and accepted once the old one is back.
  await field(app, '开户户名').fill('钱大海')
  release()
  await expect(app.toast).toHaveText('暂无网络连接')
  await field(app, '验证码').fill(await server.lastCode())
  // The delayed reply must not overwrite what was typed in the meantime.
  await expect(field(app, '开户户名')).toHaveValue('钱大海')
  await button(app, '提交').click()
  await expect(app.toast).toHaveText('信息已修改，请重新发送验证码')
  await field(app, '开户户名').fill(worker.name)
  await button(app, '提交').click()
  await expect(app.toast).toHaveText('提交成功')
})
