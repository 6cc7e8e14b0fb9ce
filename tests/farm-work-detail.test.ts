import { EnrolmentState } from '../src/domain/enrolment'
import { WorkState } from '../src/domain/farmWork'
import { people } from '../server/seed/users'
import { type App, expect, settled, test } from './journey'

const page = '/pages/farming/farming'
const sharedPage = '/pages/share/farmingShare'
type Village = { records: (name: 'works' | 'enrolments') => Promise<any[]> }

/** An open farm work of another publisher, for several days and paid by the day. */
const offered = async (village: Village) =>
  (await village.records('works')).find(one => one.farmState === WorkState.published && one.createBy !== people.farmer.id && one.workloadUnit === 1 && one.workloadMu > 1)
/** An open farm work of the farmer without enrolments. */
const untaken = async (village: Village) => {
  const taken = (await village.records('enrolments')).map(one => one.farmWorkNumber)
  return (await village.records('works')).find(one => one.farmState === WorkState.published && one.createBy === people.farmer.id && !taken.includes(one.id))
}

/** Collects the bodies that the page sends to an operation. */
function sent(app: App, operation: string) {
  const bodies: any[] = []
  app.page.on('request', request => {
    if (request.url().endsWith(operation)) bodies.push(request.postDataJSON())
  })
  return bodies
}
const signUps = (app: App) => sent(app, 'zidiOrderEvaluation/add')

test('a double tap signs a worker up only once, and the page of the enrolment opens', async ({ app, village }) => {
  const work = await offered(village)
  const asked = signUps(app)
  await app.page.clock.install()
  await app.signIn('worker')
  await app.start(`${page}?id=${work.id}`)
  await app.tap('立即报名')
  await expect(app.top.locator('.ask')).toContainText(`作业量：${work.workloadMu}天`)
  await app.tap('确认报名')
  await app.tap('确认报名')
  await expect(app.toast).toHaveText('报名成功')
  expect(asked).toHaveLength(1)
  expect((await village.records('enrolments'))[0]).toMatchObject({
    farmWorkNumber: work.id, workerNumber: people.worker.id, workingCondition: EnrolmentState.signedUp,
    payAmount: (work.workloadMu * work.workQuotation).toFixed(2),
  })

  await app.page.clock.runFor(3200)
  await expect.poll(app.address).toBe(`/pages/findWprk/findWprk?id=${work.id}`)
  await app.back()
  await app.tap('已报名')
  await expect(app.top.locator('.ask')).toBeHidden()
})

test('a sign-up can be repeated at once after a network error, but only after 5 seconds when it was refused', async ({ app, village }) => {
  const { id } = await offered(village)
  const asked = signUps(app)
  const answers = [undefined, 1, '1000']
  await app.page.route('**/zidiOrderEvaluation/add', route => {
    const result = answers.shift()
    return result ? route.fulfill({ json: { success: true, result } }) : route.abort()
  })
  await app.page.clock.install()
  await app.signIn('worker')
  await app.start(`${page}?id=${id}`)
  await app.tap('立即报名')
  await app.tap('确认报名')
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.tap('确认报名')
  await expect(app.toast).toHaveText('您报名的农活与您已报名的农活冲突')
  await app.page.clock.runFor(1000)
  await expect(app.top.locator('.ask')).toBeHidden()

  await app.tap('立即报名')
  await app.tap('确认报名')
  await app.page.clock.runFor(5000)
  expect(asked).toHaveLength(2)
  await app.tap('确认报名')
  await expect(app.toast).toHaveText('报名人数已满')
  await app.page.clock.runFor(5000)
  await expect.poll(app.address).toBe(`${page}?id=${id}`)
})

test('only verified users can sign up, and a farm work without a price offers only a call or a chat', async ({ app, village, neighbour }) => {
  const { id, contactPhone, createBy } = await offered(village)
  const asked = signUps(app)
  for (const way of ['立即报名', '在线沟通']) {
    await app.start(`${page}?id=${id}`)
    await app.top.getByText(way).or(app.top.getByLabel(way)).click()
    await expect.poll(app.address, way).toBe('/pages/login/login')
  }
  expect(asked).toEqual([])

  const newcomer = await neighbour('newcomer')
  await newcomer.start(`${page}?id=${id}`)
  await newcomer.tap('立即报名')
  await expect.poll(newcomer.address).toBe('/pages/setup/authentication/authentication')

  await newcomer.page.route('**/zidiFarmWork/queryById', async route => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, result: { ...reply.result, workQuotation: '' } } })
  })
  await newcomer.next('permission', 'granted')
  await newcomer.start(`${page}?id=${id}`)
  await newcomer.top.locator('footer').getByText('电话联系').click()
  await expect.poll(() => newcomer.calls('call')).toEqual([[contactPhone]])
  await expect(newcomer.top.getByText(/￥|立即报名/)).toHaveCount(0)
  await newcomer.top.getByLabel('在线沟通').click()
  await expect.poll(newcomer.address).toContain(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${createBy}&`)
})

for (const [from, to] of [['his own list', '/pages/MyFarm/MyFarm'], ['anywhere else', '/pages/MyFarm/MyFarm?indentStatus=3']] as const) {
  test(`a publisher who comes from ${from} cancels a farm work`, async ({ app, village }) => {
    const { id, workTitle, workDetails } = await untaken(village)
    await app.page.clock.install()
    await app.signIn('farmer')
    if (from === 'his own list') {
      await app.start('/pages/MyFarm/MyFarm')
      await app.top.locator('article', { hasText: workTitle }).filter({ hasText: workDetails }).first().click()
    } else await app.start(`${page}?id=${id}`)
    await app.tap('取消发布')
    await app.tap('确认')
    await expect(app.toast).toHaveText('取消成功')
    await app.page.clock.runFor(2200)
    await expect.poll(app.address).toBe(to)
    expect((await village.records('works')).find(one => one.id === id).farmState).toBe(WorkState.cancelled)
  })
}

test('a farm work can be deleted, but not while a worker is working on it', async ({ app, village }) => {
  const { id } = await untaken(village)
  await app.signIn('farmer')
  const remove = async () => {
    await app.tap('删除')
    await expect(app.dialog).toContainText('删除后不可恢复，您确定删除此农活吗?')
    await app.dialog.getByRole('button', { name: '确定' }).click()
  }
  const order = (await village.records('enrolments')).find(one => one.createBy === people.farmer.id && one.workingCondition === EnrolmentState.working)
  await app.start(`${page}?id=${order.farmWorkNumber}`)
  await remove()
  await expect(app.toast).toHaveText('还有人在干这条农活，完成后才能删除')
  await expect(app.top.getByText('查看已报名')).toBeVisible()

  await app.page.evaluate(address => (location.hash = address), `${page}?id=${id}`)
  await expect(app.top.getByText('取消发布')).toBeVisible()
  await remove()
  await expect(app.toast).toHaveText('删除成功!')
  await expect.poll(app.address).not.toContain(id)

  await app.start(`${page}?id=${id}`)
  await expect(app.toast).toHaveText('这条农活已经删除了')
  await app.top.getByLabel('返回').click()
  await expect.poll(app.address).not.toContain(id)
})

test('a page that was opened without a network loads completely after a tap', async ({ app, village }) => {
  const { id } = await untaken(village)
  await app.signIn('farmer')
  for (const [address, operation] of [[page, 'queryById'], [sharedPage, 'queryByIdH5']]) {
    await app.page.route(`**/zidiFarmWork/${operation}`, route => route.abort(), { times: 1 })
    await app.start(`${address}?id=${id}`)
    await app.tap('重新加载')
    await expect(app.top.getByText('取消发布'), address).toBeVisible()
  }
  expect(await app.calls('openapp')).toEqual([])
})

test('a farm work is shared as a card, as a link and as a poster', async ({ app, village }) => {
  const work = await offered(village)
  const posters = sent(app, 'createPosterImage')
  await app.signIn('farmer')
  await app.start(`${page}?id=${work.id}`)
  const share = app.top.getByLabel('分享')
  for (const way of ['微信', '朋友圈']) {
    for (const panel of [0, 1]) {
      await app.next('wxshare', panel ? 'fail' : 'success')
      await share.click()
      await app.top.getByRole('button', { name: way }).nth(panel).click()
      await expect(app.top.getByText('转发')).toBeHidden()
    }
  }
  const card = { title: work.workTitle, summary: '点击查看完整内容', href: expect.stringContaining(`/#/pages/share/share?infoNo=${work.id}&wxShareType=friend&resourceType=zidi_work`), imageUrl: expect.stringContaining(work.workplacePhoto) }
  const link = { title: '青垄禾', summary: work.workTitle, href: expect.stringContaining(`/#${sharedPage}?id=${work.id}`) }
  expect(await app.calls('wxshare')).toMatchObject([['friend', card], ['friend', link], ['wx_moment', card], ['wx_moment', link]])

  await share.click()
  await app.tap('生成图片')
  const saving = app.page.waitForEvent('download')
  await app.tap('保存图片')
  expect((await saving).suggestedFilename()).toMatch(/\.jpg$/)
  await expect(app.toast).toHaveText('保存成功')
  expect(posters).toEqual([{ mainImage: work.workplacePhoto, title: work.workTitle, price: work.workQuotation, originalPrice: '', openUrl: card.href }])
  await app.tap('关闭')
  await expect(app.top.getByAltText('海报')).toBeHidden()
})

test('a video of the workplace plays, and the poster shows the photo instead', async ({ app, village }) => {
  const work = await offered(village)
  const film = '/films/harvest.mp4'
  await app.page.route('**/zidiFarmWork/queryById', async route => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, result: { ...reply.result, workplacePhoto: `${film},${work.workplacePhoto}` } } })
  })
  const posters = sent(app, 'createPosterImage')
  await app.start(`${page}?id=${work.id}`)
  const [cover, photo] = [0, 1].map(place => app.top.locator('.photos > div').nth(place))
  await expect.poll(() => cover!.locator('img').evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
  await cover!.click()
  await expect.poll(app.address).toBe(`/pages/video/video?src=${film}`)
  await app.back()
  await photo!.click()
  await expect(app.page.locator('.van-image-preview__image')).toHaveCount(1)
  await app.back()

  await app.top.getByLabel('分享').click()
  await app.tap('生成图片')
  await expect.poll(() => posters).toMatchObject([{ mainImage: work.workplacePhoto }])
})

test('a shared page shows the farm work: the first taps open the app, and the buttons below the first screen work', async ({ app, village }) => {
  const work = await untaken(village)
  await app.page.route('**/zidiFarmWork/queryByIdH5', async route => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, result: {
      ...reply.result, workDetails: '地头有井。\n'.repeat(40), workQuotation: '', industryRequired: '1,3', provideMeals: '1',
    } } })
  })
  await app.signIn('farmer')
  await app.start(`${sharedPage}?id=${work.id}`)
  await expect(app.top.getByText('面议')).toBeVisible()
  for (const tag of ['种植业', '渔业', '提供餐食']) await expect(app.top.getByText(tag, { exact: true })).toBeVisible()
  await settled(app.page)
  await app.top.getByText('取消发布').click({ force: true })
  await expect.poll(() => app.calls('openapp')).toEqual([[expect.stringMatching(/^qinglonghe:\/\//)]])

  await app.top.getByText('已发布').scrollIntoViewIfNeeded()
  await app.page.mouse.wheel(0, 2000)
  await app.tap('取消发布')
  await app.tap('确认')
  await expect(app.toast).toHaveText('取消成功')
  expect(await app.calls('openapp')).toHaveLength(1)
})

test.describe('inside WeChat', () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 13) MicroMessenger/8.0' })

  test('each tap on a shared farm work asks the user to open another browser', async ({ app, village }) => {
    const work = await offered(village)
    await app.start(`${sharedPage}?id=${work.id}`)
    const hint = app.top.getByText('微信暂不支持，请用浏览器打开')
    await expect(app.top.getByText(work.workTitle)).toBeVisible()
    await settled(app.page)
    for (let tap = 0; tap < 2; tap++) {
      await app.top.getByText(work.workTitle).click({ force: true })
      await hint.click()
      await expect(hint).toBeHidden()
    }
    expect(await app.calls('openapp')).toEqual([])
  })
})
