import { bankIsSettling, EnrolmentState, listStateText, publisherStateText } from '../src/domain/enrolment'
import { payOf } from '../src/domain/farmWork'
import { people } from '../server/seed/users'
import { type App, expect, swipeLeft, test, type LocalServer } from './journey'

const { signedUp, working, finished, confirmed, cancelled } = EnrolmentState
const { farmer, worker, neighbour } = people

const enrolmentsOf = async (server: LocalServer, who = worker) =>
  (await server.records('enrolments')).filter(one => one.createBy === farmer.id && one.workerNumber === who.id)
const enrolmentIn = async (server: LocalServer, state: EnrolmentState, who = worker) =>
  (await enrolmentsOf(server, who)).find(one => one.workingCondition === state)

const heading = (app: App) => app.top.getByRole('heading', { level: 2 }).first()
const cards = (app: App) => app.top.locator('article')
/** The card of a worker in the list of enrolments. */
const card = (app: App, who = worker) => cards(app).filter({ hasText: who.name })
const openList = (app: App, enrolment: { farmWorkNumber: string }) => app.start(`/pages/MyFarm/farmDetail?id=${enrolment.farmWorkNumber}`)
const openEnrolment = (app: App, enrolment: { farmWorkNumber: string; workerNumber: string }) =>
  app.start(`/pages/farmWork/postWork/postWork?id=${enrolment.farmWorkNumber}&workId=${enrolment.workerNumber}`)

test('publishers delete a farm work with a swipe in their list, unless a worker is working on it', async ({ app, server }) => {
  const works = (await server.records('works')).filter(one => one.createBy === farmer.id)
  const enrolment = await enrolmentIn(server, working)
  const index = works.findIndex(one => one.id === enrolment.farmWorkNumber)
  await app.setLogin('farmer')
  await app.start('/pages/MyFarm/MyFarm')
  await expect(cards(app)).toHaveCount(works.length)

  const answer = (text: string) => app.dialog.getByRole('button', { name: text }).click()

  const withWorker = cards(app).nth(index)
  await swipeLeft(withWorker)
  await withWorker.getByText('删除').click()
  await expect(app.dialog).toContainText('删除后不可恢复，您确定删除此农活吗?')
  await answer('确定')
  await expect(app.toast).toHaveText('还有人在干这条农活，完成后才能删除')
  await expect(cards(app)).toHaveCount(works.length)

  const withoutWorker = cards(app).first()
  await swipeLeft(withoutWorker)
  await withoutWorker.getByText('删除').click()
  await answer('取消')
  await swipeLeft(withoutWorker)
  // The first tap only closes the swiped card
  await withoutWorker.getByRole('link').click()
  await expect(withoutWorker.getByText('删除')).not.toBeInViewport()
  await expect.poll(app.address).toBe('/pages/MyFarm/MyFarm')
  await withoutWorker.getByRole('link').click()
  await expect.poll(app.address).toBe(`/pages/farming/farming?id=${works[0].id}&status=1&farm=1`)
  await app.back()

  await swipeLeft(withoutWorker)
  await withoutWorker.getByText('删除').click()
  await answer('确定')
  await expect(app.toast).toHaveText('删除成功!')
  await expect(cards(app)).toHaveCount(works.length - 1)
  expect((await server.records('works')).find(one => one.id === works[0].id).deleted).toBe(true)
})

test('a publisher accepts a sign-up by paying for it, or refuses it', async ({ app, context, server }) => {
  await app.setOutcome('position', 'denied')
  const { id, farmWorkNumber: work } = await enrolmentIn(server, signedUp)
  const posted = (await server.records('works')).find(one => one.id === work)
  const price = payOf(posted)
  await app.setLogin('farmer')
  await openList(app, { farmWorkNumber: work })
  await expect(app.top.getByText(/^当前报名人数：2 \/ \d+$/)).toBeVisible()
  await app.setOutcome('permission', 'denied')
  await card(app).getByText('电话联系').click()
  await expect(app.toast).toHaveText('请开启拨号权限')
  await card(app).getByText('同意报名').click()
  await expect.poll(app.address).toBe(`/pages/pay/pay?orderId=${id}&farmWorkNumber=${worker.id}&flag=1&id=${work}&price=${price}&type=work&title=${posted.workTitle}`)

  await openList(app, { farmWorkNumber: work })
  await card(app).getByText(worker.name).click()
  await expect(heading(app)).toHaveText('对方已报名，待同意')
  await app.tap('同意报名')
  await expect.poll(app.address).toBe(`/pages/pay/pay?flag=1&orderId=${id}&id=${work}&price=${price}&type=work&title=${posted.workTitle}`)

  await openEnrolment(app, { farmWorkNumber: work, workerNumber: worker.id })
  await app.tap('在线联系')
  await expect.poll(app.address).toBe(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${worker.id}&name=${worker.name}`)
  await app.back()

  await context.setOffline(true)
  await app.tap('拒绝')
  await expect(app.toast).toHaveText('暂无网络连接')
  await context.setOffline(false)
  await app.tap('拒绝')
  await expect(app.toast).toHaveText('已拒绝')
  await expect(heading(app)).toHaveText('已取消')
  await expect(app.top.getByText('同意报名')).toBeHidden()
  await openList(app, { farmWorkNumber: work })
  await expect(card(app)).toContainText('已取消')
  await expect(card(app, neighbour)).toContainText('同意报名')
  expect((await enrolmentsOf(server)).find(one => one.id === id).workingCondition).toBe(cancelled)
})

test('an enrolment without an agreed pay costs what its farm work offers', async ({ app, page, server }) => {
  const enrolment = await enrolmentIn(server, signedUp)
  const work = (await server.records('works')).find(one => one.id === enrolment.farmWorkNumber)
  await page.route(/queryWorkerNumber|queryfarmWorkerNumber/, async route => {
    const { result } = await (await route.fetch()).json()
    await route.fulfill({ json: { success: true, result: result.map((one: object) => ({ ...one, payAmount: null })) } })
  })
  await app.setOutcome('position', 'denied')
  await app.setLogin('farmer')
  for (const open of [openList, openEnrolment]) {
    await open(app, enrolment)
    await app.top.getByText('同意报名').first().click()
    await expect(app.top.getByText(`￥${work.workQuotation * work.workloadMu}`, { exact: true })).toBeVisible()
  }
  // The payment page still reads the enrolment
  await page.unrouteAll({ behavior: 'wait' })
})

test('a refused worker can sign up again, and the list opens the old and the new enrolment', async ({ app, openPhone, server }) => {
  const { id, farmWorkNumber } = await enrolmentIn(server, signedUp)
  await app.setOutcome('position', 'denied')
  await app.setLogin('farmer')
  await openEnrolment(app, { farmWorkNumber, workerNumber: worker.id })
  await app.tap('拒绝')
  await expect(heading(app)).toHaveText('已取消')

  const workerPhone = await openPhone('worker')
  await workerPhone.setOutcome('position', 'denied')
  await workerPhone.start(`/pages/farming/farming?id=${farmWorkNumber}`)
  await workerPhone.tap('立即报名')
  await workerPhone.tap('确认报名')
  await expect(workerPhone.toast).toHaveText('报名成功')

  for (const [stateInList, stateOnPage, isOld] of [['已取消', '已取消', true], ['等待您的同意', '对方已报名，待同意', false]] as const) {
    await openList(app, { farmWorkNumber })
    await card(app).filter({ hasText: stateInList }).getByRole('link').click()
    await expect(heading(app)).toHaveText(stateOnPage)
    await expect(app.top.getByText(id)).toHaveCount(isOld ? 1 : 0)
  }
})

test('finished work is confirmed in the list or on its own page, as soon as the bank has processed the payment', async ({ app, page, server }) => {
  const enrolment = await enrolmentIn(server, finished)
  const { workloadMu, workQuotation } = (await server.records('works')).find(one => one.id === enrolment.farmWorkNumber)
  const popup = app.top.locator('.ask')
  const confirm = async () => {
    await popup.getByRole('button', { name: '确认完成' }).click()
    await expect(popup).toBeHidden()
  }
  await app.setLogin('farmer')
  await openList(app, enrolment)

  // The first confirmation is refused, because the bank is still processing the payment
  for (const [toast, state] of [[bankIsSettling, finished], ['确认成功', confirmed]] as const) {
    await card(app, neighbour).getByText('确认完成').click()
    await expect(popup).toContainText(`工作者姓名：${neighbour.name}工作量：${workloadMu}天`)
    await expect(popup).toContainText(`总价：${workloadMu * workQuotation}元`)
    await confirm()
    await expect(app.toast).toHaveText(toast)
    await expect(card(app, neighbour)).toContainText(listStateText[state]!)
    expect((await enrolmentIn(server, state, neighbour)).farmWorkNumber).toBe(enrolment.farmWorkNumber)
  }

  await page.route('**/zidiOrderEvaluation/edit', route => route.fulfill({ json: { success: true, result: bankIsSettling } }), { times: 1 })
  await card(app).getByText(worker.name).click()
  for (const [toast, state] of [[bankIsSettling, finished], ['已确认', confirmed]] as const) {
    await app.tap('确认完成')
    await expect(popup).toContainText(`订单工作量：${workloadMu}天`)
    await confirm()
    await expect(app.toast).toHaveText(toast)
    await expect(heading(app)).toHaveText(publisherStateText[state]!)
  }
  await expect(app.top.getByText(`实际付款金额:${enrolment.payAmount} 元`)).toBeVisible()
  await expect(app.top.getByText('确认完成')).toBeHidden()
  expect(await enrolmentIn(server, confirmed)).toMatchObject({ confirmTime: expect.any(String) })
})

test('the list and the page of an enrolment show its state, and the buttons that the publisher can use in it', async ({ app, page, server }) => {
  const buttons: Record<EnrolmentState, { list?: string; page: string[] }> = {
    1: { list: '同意报名', page: ['在线联系', '导航去目的地', '电话沟通', '拒绝', '同意报名'] },
    2: { page: ['在线联系', '导航去目的地', '电话沟通'] },
    3: { list: '支付', page: ['在线联系', '导航去目的地', '电话沟通', '支付'] },
    4: { page: ['在线联系', '导航去目的地', '申请售后', '电话沟通'] },
    5: { page: ['电话联系', '在线联系', '导航去目的地', '申请售后'] },
    6: { list: '确认完成', page: ['在线联系', '导航去目的地', '申请售后', '确认完成'] },
    7: { page: ['在线联系', '去评价'] },
    8: { page: ['在线联系'] },
    9: { page: ['在线联系'] },
    10: { page: ['在线联系'] },
  }
  await app.setOutcome('position', 'denied')
  await app.setLogin('farmer')
  const orders = await enrolmentsOf(server)
  for (const order of orders) {
    const state: EnrolmentState = order.workingCondition
    await openEnrolment(app, order)
    await expect(heading(app)).toHaveText(publisherStateText[state]!)
    await expect(app.top.locator('.van-button')).toHaveText(buttons[state].page)
    await expect(app.top.locator('.map-view .marker')).toHaveCount([finished, confirmed].includes(state) ? 0 : 1)
  }

  await page.route('**/queryfarmWorkerNumber?*', route => route.fulfill({ json: { success: true, result: orders } }))
  const { id: farmWorkNumber } = (await server.records('works')).find(one => one.createBy === farmer.id && one.provideTransportation === '1')
  await openList(app, { farmWorkNumber })
  await expect(cards(app)).toHaveCount(1 + orders.length)
  await expect(cards(app).first()).toContainText('只接不送')
  for (const [index, { workingCondition: state }] of orders.entries()) {
    const shown = cards(app).nth(1 + index)
    await expect(shown).toContainText(`${listStateText[state]} 详情>`)
    await expect(shown.getByRole('button')).toHaveText(['电话联系', '在线联系', buttons[state as EnrolmentState].list ?? []].flat())
  }

  // Without a workload the price of one unit stands there
  const hasTerms = (terms: object) => page.route('**/zidiFarmWork/queryById', async route => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, result: { ...reply.result, ...terms } } })
  })
  await hasTerms({ workQuotation: '90', workloadMu: null })
  await page.reload()
  await expect(cards(app).first()).toContainText(/￥90\/[天亩]/)

  // Without a price there are no buttons to pay
  for (const one of orders) delete one.payAmount
  await hasTerms({ workQuotation: '' })
  await page.reload()
  await expect(app.top.getByText('确认完成')).toBeVisible()
  await expect(app.top.getByText(/^(同意报名|支付)$/)).toHaveCount(0)
})

test('the page of an enrolment shows the rating of the worker, and is empty if the enrolment no longer exists', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  const enrolment = await enrolmentIn(server, confirmed)
  let result = [{ ...enrolment, evaluationStatePeople: 2, evaluationScorePeople: 8, evaluationContentPeople: '干活利索' }]
  await page.route('**/queryWorkerNumber?*', route => route.fulfill({ json: { success: true, result } }))
  await openEnrolment(app, enrolment)
  await expect(app.top.getByText('干活利索')).toBeVisible()
  await expect(app.top.locator('.van-rate__icon--full')).toHaveCount(4)
  result = []
  await page.reload()
  await expect(app.top.getByText('暂无数据')).toBeVisible()
  await expect(heading(app)).toHaveText('')
})
