import { EnrolmentState } from '../src/domain/enrolment'
import { payOf, WorkState } from '../src/domain/farmWork'
import { people } from '../server/seed/users'
import { type App, expect, waitForTransition, test, type LocalServer } from './journey'

const { farmer, worker, expert, neighbour } = people

async function profileAddress(server: LocalServer, { id }: { id: string }) {
  const profile = (await server.records('workers')).find(one => one.createBy === id)
  return `/pages/findSomeone/findSomeone?createBy=${id}&lookFarmPeopleId=${profile.id}`
}

/** The farmer's newest farm work. Nobody has been invited to it yet. */
const openWork = async (server: LocalServer) =>
  (await server.records('works')).find(one => one.createBy === farmer.id && one.farmState === WorkState.published)

async function invite(app: App, { workTitle }: { workTitle: string }) {
  await app.tap('立即邀请')
  await app.top.getByRole('radio', { name: workTitle }).click()
  await app.tap('确定')
  await app.tap('同意')
  await expect(app.toast).toHaveText('已邀请')
}

test('a visitor logs in and invites a worker; a refused invitation shows its reason and can be sent again', async ({ app, page, server }) => {
  const profile = await profileAddress(server, expert)
  await app.start(profile)
  await app.tap('立即邀请')
  await expect.poll(app.address).toBe('/pages/login/login')
  await app.logIn('farmer')
  await expect.poll(app.address).toBe(profile)

  const work = await openWork(server)
  await app.tap('立即邀请')
  const row = app.top.getByRole('radio', { name: work.workTitle })
  await row.click()
  await row.click()
  await app.tap('确定')
  await expect(app.toast).toHaveText('请选择农活')
  await row.click()
  await app.tap('确定')
  await expect(app.top.getByText(`您确定要邀请${expert.name}加入${work.workTitle}农活吗？`)).toBeVisible()
  await app.back()

  for (const [result, reason] of [[1000, '报名人数已满'], [1, '对方已报名，或那几天有别的活']] as const) {
    await page.route('**/zidiOrderEvaluation/add', route => route.fulfill({ json: { success: true, result } }), { times: 1 })
    await app.tap('确定')
    await app.tap('同意')
    await expect(app.toast).toHaveText(reason)
    await app.tap('立即邀请')
  }
  await app.tap('确定')
  await app.tap('同意')
  await expect(app.toast).toHaveText('已邀请')
  await app.top.getByRole('button', { name: '已邀请' }).click()
  await expect(app.toast).toHaveText('您已邀请过')
  expect((await server.records('enrolments'))[0]).toMatchObject({
    farmWorkNumber: work.id, workerNumber: expert.id, createBy: farmer.id, workingCondition: EnrolmentState.invited,
    originalPrice: work.workQuotation, payAmount: payOf(work).toFixed(2),
  })
})

test('when a worker declines an invitation, the farmer can invite another worker', async ({ app, openPhone, server }) => {
  const work = await openWork(server)
  await app.setLogin('farmer')
  await app.start(await profileAddress(server, neighbour))
  await invite(app, work)

  const invited = await openPhone('neighbour')
  await invited.setOutcome('position', 'denied')
  await invited.start(`/pages/farming/farming?id=${work.id}`)
  await invited.tap('查看邀请')
  await expect(invited.top.getByText('对方已邀请，待您同意')).toBeVisible()
  await invited.tap('拒绝')
  await expect(invited.toast).toHaveText('拒绝成功')

  await app.page.reload()
  await expect(app.top.getByRole('button', { name: '立即邀请' })).toBeVisible()
  await app.start(await profileAddress(server, expert))
  await expect(app.top.getByText(expert.name)).toBeVisible()
  await invite(app, work)
  await app.start(`/pages/MyFarm/farmDetail?id=${work.id}`)
  await expect(app.top.getByText('等待对方同意')).toBeVisible()
  await expect(app.top.getByText('已取消', { exact: false })).toBeVisible()
})

test('a user who has just published a first farm work can invite a worker to it at once', async ({ app, server }) => {
  await app.setLogin('worker')
  await app.start(await profileAddress(server, expert))
  await app.tap('立即邀请')
  await expect(app.top.getByText('未查到您的农活~')).toBeVisible()
  await app.top.getByLabel('关闭').click()
  await server.requestAs('worker', 'nmhzfarmwork/zidiFarmWork/add', {
    workTitle: '拔草', workQuotation: '90', workloadMu: '3', peopleNumber: '2', farmState: WorkState.published,
  })
  await app.tap('立即邀请')
  await expect(app.top.getByRole('radio', { name: '拔草' })).toContainText('￥90/亩')
})

test('a worker is offered the pay for the whole workload, also if the list of farm works lacks it', async ({ app, page, server }) => {
  const work = await openWork(server)
  await page.route('**/queryMyFarmWorkByViewedBy?*', async route => {
    const { result } = await (await route.fetch()).json()
    await route.fulfill({ json: { success: true, result: result.map((one: object) => ({ ...one, workloadMu: null })) } })
  })
  await app.setLogin('farmer')
  await app.start(await profileAddress(server, expert))
  const request = page.waitForRequest('**/zidiOrderEvaluation/add')
  await invite(app, work)
  expect((await request).postDataJSON()).toMatchObject({ originalPrice: work.workQuotation, payAmount: payOf(work).toFixed(2) })
})

test('workers cannot invite themselves, and a profile that no longer exists leads back to the home page', async ({ app, page, server }) => {
  await app.setLogin('worker')
  await app.start(await profileAddress(server, worker))
  await expect(app.top.getByText(worker.name)).toBeVisible()
  await expect(app.top.getByRole('button', { name: /电话联系|邀请/ })).toHaveCount(0)

  await page.route('**/queryPeopleById', route => route.fulfill({ json: { success: false, message: '这位农人已经关闭了简历' } }))
  await app.start(await profileAddress(server, neighbour))
  await expect(app.toast).toHaveText('这位农人已经关闭了简历')
  await expect(app.top.getByRole('button', { name: /电话联系|邀请/ })).toHaveCount(0)
  await app.top.getByLabel('返回').click()
  await expect.poll(app.address).toBe('/pages/index/index')
})

test('on the shared page of a worker, a tap on the first screen opens the app, and no button calls the worker', async ({ app, openPhone, server }) => {
  await app.setLogin('farmer')
  await app.setOutcome('wxshare', 'success')
  await app.start(await profileAddress(server, worker))
  await expect(app.top.getByText(worker.name)).toBeVisible()
  await app.top.getByLabel('分享').click()
  await app.tap('微信')
  await expect.poll(() => app.phoneCalls('wxshare')).toEqual([['friend', expect.objectContaining({ title: '青垄禾', summary: expect.stringContaining('大棚') })]])
  const [[, card]] = await app.phoneCalls('wxshare') as [[string, { href: string }]]

  const reader = await openPhone('expert')
  const request = reader.page.waitForRequest('**/queryPeopleById')
  // A long text moves the buttons below the first screen, where taps no longer open the app
  await reader.page.route('**/queryPeopleById', async route => {
    const response = await route.fetch()
    const reply = await response.json()
    reply.result.queryPeopleInfo.receiveOrderRequirement = '什么都会干。'.repeat(400)
    await route.fulfill({ response, json: reply })
  })
  await reader.page.goto(card.href)
  await expect(reader.top.getByText(worker.name)).toBeVisible()
  expect((await request).postDataJSON()).toMatchObject({
    viewedByid: worker.id, associationNumber: expect.any(String), browseType: 3, mapLongitudePerson: expect.any(String),
  })
  await waitForTransition(reader.page)
  await reader.top.getByText('电话联系').click({ force: true })
  await expect.poll(() => reader.phoneCalls('openapp')).toEqual([[expect.stringMatching(/^qinglonghe:\/\//)]])

  await reader.top.getByText('安全防范知识').scrollIntoViewIfNeeded()
  await reader.tap('电话联系')
  await expect(reader.top.getByText(worker.phone)).toBeVisible()
  await expect(reader.top.getByText('您的电话可能会被录音')).toBeInViewport({ ratio: 1 })
  await reader.setOutcome('permission', 'granted')
  await reader.top.getByText('立即呼叫').click({ force: true })
  await reader.page.waitForTimeout(200)
  expect(await reader.phoneCalls('call')).toEqual([])
})
