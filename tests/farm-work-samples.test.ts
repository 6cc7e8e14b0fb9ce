import { EnrolmentState } from '../src/domain/enrolment'
import { WorkState } from '../src/domain/farmWork'
import { people } from '../server/seed/users'
import { expect, test } from './journey'

test('the static demo pages open without a login and send nothing', async ({ app, page }) => {
  const sent: string[] = []
  page.on('request', request => request.method() !== 'GET' && sent.push(request.url()))

  await app.start('/pages/evaluation/evaluation')
  const stars = app.top.locator('.stars')
  await expect(stars).toHaveText('商品评价')
  await app.top.getByRole('radio').nth(2).click()
  await expect(stars).toHaveText('商品评价正常')
  await app.top.getByPlaceholder('感觉怎么样？').fill('蒜很新鲜')
  await expect(app.top.getByText('已写4字')).toBeVisible()
  const phrase = app.top.getByRole('button', { name: '物美价廉' })
  for (const chosen of ['true', 'false']) {
    await phrase.click()
    await expect(phrase).toHaveAttribute('aria-pressed', chosen)
  }
  await app.pickFiles(app.top.getByLabel('添加图片'), ['produce/garlic.svg'])
  await expect(app.top.locator('.picture-picker figure')).toBeVisible()
  await app.tap('提交评价')

  await app.start('/pages/talentMarket/index')
  await app.setOutcome('wxshare', 'success')
  await app.top.getByLabel('分享').click()
  await expect.poll(() => app.phoneCalls('wxshare')).toEqual([['friend', { summary: '赶紧跟我一起来体验！' }]])

  await app.start('/pages/farmWork/finishWork/finishWork')
  await app.tap('电话联系')
  await expect(app.top.getByRole('button', { name: '立即拨号' })).toBeVisible()
  await app.back()
  await app.tap('确认完成')
  await expect(app.top.getByText('确认后，预付款将支付给对方')).toBeVisible()
  expect(sent).toEqual([])
  await app.back()
  await app.top.getByLabel('查看农活').click()
  await expect.poll(app.address).toBe('/pages/farming/farming')
})

test('the list of open farm works tells the next page whether the user is enrolled', async ({ app, server }) => {
  const { worker } = people
  const works = await server.records('works')
  const enrolments = (await server.records('enrolments')).filter(one => one.workerNumber === worker.id && one.workingCondition !== EnrolmentState.cancelled)
  const isEnrolled = (work: { id: string }) => enrolments.some(one => one.farmWorkNumber === work.id)
  const openWorks = works.filter(one => one.farmState === WorkState.published)
  await app.setLogin('worker')
  for (const [work, flag] of [[openWorks.find(isEnrolled), 2], [openWorks.find(one => !isEnrolled(one)), 1]]) {
    await app.start('/pages/findFarm/findFarm')
    await app.top.locator('.record-card', { hasText: work.workTitle }).filter({ hasText: work.chineseAddress }).first().click()
    await expect.poll(app.address).toBe(`/pages/farming/farming?id=${work.id}&flag=${flag}`)
  }
})
