import { EnrolmentState, workerStateText } from '../src/domain/enrolment'
import { people } from '../server/seed/users'
import { type App, expect, test, type LocalServer } from './journey'

const { invited, accepted, paid, working, finished, confirmed, cancelled, afterSales, closed } = EnrolmentState
const profilePage = '/pages/mine/curriculumVitae/curriculumVitae'
const { farmer, worker } = people

const enrolmentIn = async (server: LocalServer, state: EnrolmentState) =>
  (await server.records('enrolments')).find(one => one.workingCondition === state && one.workerNumber === worker.id)
const stateOf = async (server: LocalServer, id: string) => (await server.records('enrolments')).find(one => one.id === id).workingCondition
const profileOf = async (server: LocalServer, id: string) => (await server.records('workers')).find(one => one.createBy === id)

const heading = (app: App) => app.top.getByRole('heading', { level: 2 }).first()
const openEnrolment = (app: App, enrolment: { id: string; farmWorkNumber: string }) =>
  app.start(`/pages/findWprk/findWprk?id=${enrolment.farmWorkNumber}&orderId=${enrolment.id}`)

test('a farmer creates a worker profile, whose form names missing and wrong fields, and edits it later', async ({ app, page, context, server }) => {
  await app.setLogin('farmer')
  // The server may also refuse to answer for somebody without a profile
  await page.route('**/getZidiFarmPeopleByUserId*', route => route.fulfill({ json: { success: false, message: '未找到对应数据' } }))
  await app.start(profilePage)
  const save = app.top.getByRole('button', { name: '保存' })
  const expectRefusal = async (text: string) => {
    await save.click()
    await expect(app.toast).toHaveText(text)
  }

  await expectRefusal('请选择行业')
  await app.top.getByLabel('选择行业').click()
  for (const name of ['林业', '种植业', '渔业', '设施']) await app.tap(name)
  await expect(app.toast).toHaveText('最多只能选三个行业~')
  await app.tap('林业')
  await app.tap('林业')
  // The sheet stays open, because no job type is chosen
  await app.tap('提交')
  await app.back()
  await expect(app.top.getByLabel('选择行业')).toHaveValue('种植业、渔业、林业')
  await expectRefusal('请选择工种')
  await app.top.getByLabel('选择工种').click()
  for (const name of ['收割', '杂工', '植保', '栽培', '种植', '造林']) await app.tap(name)
  await expect(app.toast).toHaveText('最多只能选五个工种~')
  await app.tap('提交')

  await expectRefusal('请填写您的年龄')
  const age = app.top.getByLabel('请输入年龄')
  for (const wrong of ['17', '81']) {
    await age.fill(wrong)
    await expectRefusal('年龄不得小于18岁或者大于80岁')
    await expect(age).toHaveValue('')
  }
  await age.fill('80')
  await expectRefusal('请填写个人描述')
  await app.top.getByLabel('个人描述').fill('会开收割机')
  await expectRefusal('请选择工资标准')
  await app.top.getByLabel('期望单日工资标准').click()
  await app.tap('100')
  await app.tap('确认')

  await context.setOffline(true)
  await expectRefusal('暂无网络连接')
  await context.setOffline(false)
  const [request] = await Promise.all([page.waitForRequest('**/zidiFarmPeople/add'), save.click()])
  expect(request.postDataJSON()).toMatchObject({
    industry: '1,3,2', masterWorkType: '0009,0001,0002,0003,0004', ageRange: '80', receiveOrderRequirement: '会开收割机',
    receiveOrderPrice: '100', receiveOrderStatus: '', workAddress: '', peopleLongitude: 115.502182, peopleLatitude: 35.230522,
  })
  await expect(app.toast).toHaveText('发布成功')
  await expect.poll(app.address).not.toContain(profilePage)

  await page.unroute('**/getZidiFarmPeopleByUserId*')
  await app.start(profilePage)
  await expect(age).toHaveValue('80')
  await app.top.getByRole('switch').click()
  await app.tap('完成')
  await expect(app.toast).toHaveText('简介编辑成功')
  expect(await profileOf(server, farmer.id)).toMatchObject({ receiveOrderStatus: 1, industry: '1,3,2', receiveOrderPrice: '100' })
})

test('a worker profile whose answer was lost is not added twice, and keeps what was typed since', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.start(profilePage)
  await app.top.getByLabel('选择行业').click()
  for (const name of ['种植业', '收割', '提交']) await app.tap(name)
  await app.top.getByLabel('请输入年龄').fill('45')
  await app.top.getByLabel('个人描述').fill('会开收割机')
  await app.top.getByLabel('期望单日工资标准').click()
  await app.tap('确认')
  await app.loseResponse('nmhzfarmpeople/zidiFarmPeople/add')
  await app.tap('保存')
  await expect(app.toast).toHaveText('暂无网络连接')

  await app.top.getByLabel('请输入年龄').fill('46')
  const added = app.requests('zidiFarmPeople/add')
  await app.tap('保存')
  await expect(app.toast).toHaveText('您已有简历，请核对后再提交')
  await app.tap('完成')
  await expect(app.toast).toHaveText('简介编辑成功')
  expect(added).toEqual([])
  expect(await profileOf(server, farmer.id)).toMatchObject({ ageRange: '46', receiveOrderRequirement: '会开收割机' })
})

test('a worker profile that failed to load cannot be overwritten', async ({ app, page, server }) => {
  const stored = await profileOf(server, worker.id)
  await page.route('**/dictionaryValues*', route => route.fulfill({ json: { success: false, message: '服务器正忙' } }))
  await page.route('**/getZidiFarmPeopleByUserId*', route => route.abort(), { times: 1 })
  await app.setLogin('worker')
  await app.start(profilePage)
  const age = app.top.getByLabel('请输入年龄')
  await expect(app.top.getByText('重新加载')).toBeVisible()
  await expect(age).toBeHidden()

  await app.tap('重新加载')
  await expect(app.top.getByLabel('个人描述')).toHaveValue(stored.receiveOrderRequirement)
  await age.fill('45')
  await app.tap('完成')
  await expect(app.toast).toHaveText('简介编辑成功')
  expect(await profileOf(server, worker.id)).toMatchObject({ ...stored, ageRange: '45', peopleLongitude: expect.any(Number), peopleLatitude: expect.any(Number) })
})

test('unsaved changes of a worker profile return if the worker wants to go on, except where others were saved since', async ({ app, server }) => {
  const stored = await profileOf(server, worker.id)
  const age = app.top.getByLabel('请输入年龄')
  const description = app.top.getByLabel('个人描述')
  await app.setLogin('worker')
  await app.start(profilePage)
  await expect(description).toHaveValue(stored.receiveOrderRequirement)
  await age.click()
  await age.fill('45')
  await description.fill('会修农机')
  await app.relaunch('/pages/setup/setup')
  await expect(app.top.getByText('退出登录')).toBeVisible()

  const notInForm = { createBy: undefined, createTime: undefined, receiveOrderRange: undefined }
  await server.requestAs('worker', 'nmhzfarmpeople/zidiFarmPeople/edit', { ...stored, ...notInForm, ageRange: '46' })
  await app.relaunch(profilePage)
  await expect(age).toHaveValue('46')
  await expect(description).toHaveValue(stored.receiveOrderRequirement)
  await app.dialog.getByRole('button', { name: '接着改' }).click()
  await expect(description).toHaveValue('会修农机')
  await expect(age).toHaveValue('46')
})

test('a worker accepts an invitation, and reports arrival and completion of a paid farm work, also after network errors', async ({ app, context, server }) => {
  await app.setOutcome('position', 'denied')
  await app.setLogin('worker')
  const invitation = await enrolmentIn(server, invited)
  const paidEnrolment = await enrolmentIn(server, paid)
  for (const [enrolment, name, state] of [[invitation, '同意', accepted], [paidEnrolment, '我已到达', working], [paidEnrolment, '我已完成工作', finished]] as const) {
    await openEnrolment(app, enrolment)
    const button = app.top.getByRole('button', { name })
    await expect(button).toBeVisible()
    await context.setOffline(true)
    await button.click()
    await expect(app.toast).toHaveText('暂无网络连接')
    await context.setOffline(false)
    await button.click()
    await expect(app.toast).toHaveText('确认成功')
    await expect(heading(app)).toHaveText(workerStateText[state]!)
    expect(await stateOf(server, enrolment.id)).toBe(state)
  }
})

test('a worker declines an invitation', async ({ app, server }) => {
  await app.setOutcome('position', 'denied')
  await app.setLogin('worker')
  const { id, farmWorkNumber } = await enrolmentIn(server, invited)
  // Without the id of the enrolment, as after a sign-up
  await app.start(`/pages/findWprk/findWprk?id=${farmWorkNumber}`)
  await app.tap('拒绝')
  await expect(app.toast).toHaveText('拒绝成功')
  await expect(heading(app)).toHaveText('订单已取消')
  expect(await stateOf(server, id)).toBe(cancelled)
})

test('an enrolment offers the buttons that fit its state', async ({ app, server }) => {
  await app.setOutcome('position', 'denied')
  await app.setLogin('worker')
  const contact = ['电话联系', '在线沟通']
  const buttons: Record<EnrolmentState, string[]> = {
    1: contact,
    2: [...contact, '导航去目的地', '拒绝', '同意'],
    3: [...contact, '导航去目的地'],
    4: [...contact, '导航去目的地', '申请售后', '我已到达'],
    5: [...contact, '导航去目的地', '申请售后', '我已完成工作'],
    6: [...contact, '导航去目的地', '申请售后'],
    7: [...contact, '查看账单', '去评价'],
    8: contact,
    9: [...contact, '取消售后'],
    10: contact,
  }
  for (const [state, names] of Object.entries(buttons)) {
    await openEnrolment(app, await enrolmentIn(server, Number(state)))
    await expect(heading(app)).toHaveText(workerStateText[Number(state)]!)
    await expect(app.top.locator('.van-button')).toHaveText(names)
  }
})

test('a finished enrolment leads to its bill, to the rating form and to the phone number of the platform', async ({ app, page, server }) => {
  await app.setLogin('worker')
  const enrolment = await enrolmentIn(server, confirmed)
  await app.start(`/pages/findWprk/findWprk?id=${enrolment.farmWorkNumber}&raisetype=all`)
  await expect(app.top.getByText('支付方式：微信支付')).toBeVisible()
  await app.tap('查看账单')
  const bill = (await server.records('bills')).find(one => one.orderId === enrolment.id && one.billStatus === 'revenue')
  await expect.poll(app.address).toContain(`/pages/mine/bill/billDetail?id=${bill.id}&payAmount=${bill.collectAmount}&`)
  await app.back()
  await app.tap('去评价')
  await expect.poll(app.address).toMatch(new RegExp(`^/pages/appraise/newAppraise\\?img=[^&]*&title=.+&orderId=${enrolment.id}&type=2&raisetype=all$`))
  await app.back()
  await app.tap('申请平台介入>')
  await expect(app.top.getByText('400****0000')).toBeVisible()
  await app.back()

  const changeEnrolment = (fields: object) => page.route('**/queryWorkerNumber?*', async route => {
    const response = await route.fetch()
    await route.fulfill({ json: { success: true, result: [{ ...(await response.json()).result[0], ...fields }] } })
  })
  // After the rating
  await changeEnrolment({ evaluationStateLive: 2 })
  await page.reload()
  await expect(app.top.locator('.van-button')).toHaveText(['查看账单'])
  await expect(app.top.getByText('申请平台介入>')).toBeVisible()

  // The time for after-sales ends while the page still offers it
  await changeEnrolment({ workingCondition: finished })
  await page.reload()
  await expect(app.top.getByText('申请售后')).toBeVisible()
  await changeEnrolment({ workingCondition: closed })
  await app.tap('申请售后')
  await expect(app.toast).toHaveText('超出售后时间，不可发起售后')
})

test('after-sales and the way of payment: a worker reads nothing untrue', async ({ app, page, server }) => {
  await app.setOutcome('position', 'denied')
  await app.setLogin('worker')
  const enrolment = await enrolmentIn(server, finished)
  await openEnrolment(app, enrolment)
  await expect(app.top.getByText('申请售后')).toBeVisible()

  // The publisher opens a case meanwhile
  await server.requestAs('farmer', 'nmhzfarmwork/afterFarmwork/add', { workOrderId: enrolment.id, description: '没有干完' })
  await app.tap('申请售后')
  await expect(app.toast).toHaveText('订单正在售后中，请等待处理结果')

  await page.route('**/queryBillDetailsByOrder?*', route => route.fulfill({ json: { success: false, message: '没有账单' } }))
  await openEnrolment(app, await enrolmentIn(server, confirmed))
  await expect(app.top.getByText('支付方式：--')).toBeVisible()
  await expect(app.toast).toBeHidden()
})

test('a worker opens the after-sales form from an enrolment, and cancels an after-sales case', async ({ app, server }) => {
  await app.setOutcome('position', 'denied')
  await app.setLogin('worker')
  const enrolment = await enrolmentIn(server, working)
  await openEnrolment(app, enrolment)
  await app.tap('申请售后')
  await expect.poll(app.address).toBe(`/pages/appraise/applySales?type=1&id=${enrolment.farmWorkNumber}&workId=${enrolment.id}`)

  const { id, farmWorkNumber } = await enrolmentIn(server, afterSales)
  const { stateBefore } = (await server.records('afterSales')).find(one => one.orderId === id)
  await openEnrolment(app, { id, farmWorkNumber })
  await app.tap('取消售后')
  await app.tap('确认')
  await expect(app.toast).toHaveText('取消售后成功')
  await expect(heading(app)).toHaveText(workerStateText[stateBefore]!)
})
