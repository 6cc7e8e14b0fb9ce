import { people } from '../server/seed/users'
import { ApprovalState } from '../src/domain/circle'
import { WorkState } from '../src/domain/farmWork'
import { expect, test } from './journey'

const villageCommittee = { longitude: 115.502182, latitude: 35.230522 }
const noticesPage = '/pages/mine/auditView/examine/examine'

test('an operator can scroll through all notices, also after a network error, and sees how many posts wait for approval', async ({ app, context, server }) => {
  await app.setLogin('operator')
  await app.start('/pages/mine/mine')
  await app.tap('数据')
  await app.tap('审核信息')
  await expect.poll(app.address).toBe(noticesPage)
  const cards = app.top.locator('article')
  await expect(cards).toHaveCount(10)
  await expect(cards.filter({ hasText: '3号机井水泵停转' })).toHaveText(/^提醒紧急.*\d{4}-\d\d-\d\d \d\d:\d\d$/)

  // A message that comes in now moves the others to later pages. It shows after the next reload
  await server.requestAs('farmer', 'system/nongyouCircle/add', { content: '麦子出苗了', images: '/mag/a.jpg' })

  const end = app.top.getByText('已显示全部内容')
  await context.setOffline(true)
  await cards.last().scrollIntoViewIfNeeded()
  await expect(app.toast).toHaveText('加载失败，请重试')
  await expect(cards).toHaveCount(10)
  await context.setOffline(false)
  await expect(async () => {
    await cards.first().scrollIntoViewIfNeeded()
    await cards.last().scrollIntoViewIfNeeded()
    await expect(end).toBeVisible({ timeout: 500 })
  }).toPass()
  const [submissions, notices] = await Promise.all([server.records('submissions'), server.records('operatorNotices')])
  await expect(cards).toHaveCount(submissions.length - 1 + notices.length)

  await app.back()
  await app.tap('数据管理')
  const waiting = (await server.records('postApprovals')).filter(one => one.state === ApprovalState.waiting).length
  await expect(app.top.locator('.van-badge')).toHaveText([String(waiting)])
  await app.tap('农友圈审核')
  await expect.poll(app.address).toBe('/pages/nongyouCircle/index')
})

test('the operator pages refuse other users and send visitors to the login page', async ({ app, page }) => {
  const functions = '/pages/tabBar/function/function'
  await app.start(functions)
  await expect.poll(app.address).toBe('/pages/login/login')

  await app.setLogin('farmer')
  await page.reload()
  for (const address of [noticesPage, functions]) {
    await app.start(address)
    await expect(app.toast).toHaveText('您没有权限使用此功能')
    await expect(app.top.locator('article, .van-badge')).toHaveCount(0)
  }
})

test('an operator publishes a farm work as free text; a refusal keeps the text, and a double tap publishes once', async ({ app, page, server }) => {
  const works = async () => (await server.records('works')).filter(one => one.createBy === people.operator.id)
  const before = (await works()).length
  await app.setLogin('operator')
  await app.start('/pages/farmingBusy/addFarm/addFarm')
  const publish = app.top.getByRole('button', { name: '立即发布' })
  const text = '我需要3人种蒜，每天300元，包午饭，当天结算工资'
  await app.top.getByRole('textbox').fill(text)
  await expect(publish).toBeDisabled()

  await app.setOutcome('position', 'denied')
  await app.tap('获取地理位置')
  await expect(app.toast).toHaveText('获取位置失败，请检查权限设置')
  for (let times = 0; times < 2; times++) await app.setOutcome('position', villageCommittee)
  await app.tap('获取地理位置')
  await app.tap('青禾村卫生室')
  await expect(app.top.getByText('青禾村卫生室')).toBeVisible()

  await page.route(/addVoiceReleaseFarmWork/, route => route.fulfill({ json: { success: false, message: '内容含有敏感词' } }), { times: 1 })
  await publish.click()
  await expect(app.toast).toHaveText('内容含有敏感词')
  await publish.dblclick()
  await expect(app.toast).toHaveText('发布成功')
  await expect.poll(app.address).toBe('/pages/farmingBusy/farmingBusy')
  const [work, ...others] = await works()
  expect(others).toHaveLength(before)
  expect(work).toMatchObject({
    workDetails: text, farmState: WorkState.published,
    chineseAddress: expect.stringMatching(/^山东省菏泽市.*青禾村卫生室$/), mapLongitude: 115.50087, mapLatitude: 35.23235,
  })

  await app.back()
  await expect(app.top.getByRole('textbox')).toHaveValue(text)
  await expect(app.top.getByText('青禾村卫生室')).toBeVisible()
})
