/*
 * Follows farm works through their approval: a farmer publishes them, an operator corrects,
 * approves or rejects them, and others see the outcome. The first test uses a phone for each of
 * three users at the same time, all on one server, so a decision on one phone can be checked on
 * the others. The remaining tests deal with the operator's list alone: switching filters while
 * responses are late or fail, loading further pages while records leave the list, and users
 * without the permission.
 */
import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

const approvalList = '/pages/mine/mybalance/lrrigationquery'
const cards = (app: App) => app.top.getByRole('article')
const filter = (app: App, name: string) => app.top.getByRole('button', { name, exact: true })
const badge = (app: App, title: string) => cards(app).filter({ hasText: title }).locator('.badge')

/**
 * Returns after the app has moved on to the farm page, so the next call doesn't interrupt a
 * submission that is still running.
 */
async function publish(app: App, title: string, details: string) {
  await app.start('/pages/farmWork/newFarmWork')
  await app.top.getByPlaceholder('例:找无人机打农药').fill(title)
  await app.top.getByPlaceholder('请输入内容').fill(details)
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('发布成功')
  await expect.poll(app.address).toBe('/pages/MyFarm/MyFarm')
}

/**
 * Expects the page of one farm work to be open, and ends back on the approval list.
 */
async function decide(app: App, comment: string, button: string, result: string) {
  await app.top.getByPlaceholder('请输入审核意见').fill(comment)
  await app.tap(button)
  await expect(app.top.getByText(result)).toBeVisible()
  await app.tap('确定')
  await expect.poll(app.address).toBe(approvalList)
}

test('a farm work that an operator corrects and approves appears in the feed; a rejected one does not, and its publisher reads the reason', async ({ app, openPhone, server }) => {
  await app.setLogin('farmer')
  await app.setOutcome('position', 'denied')
  await app.setOutcome('position', 'denied')
  await publish(app, '找人', '来了再说')
  // Contains characters with a meaning in addresses (&, %, =, #) and a line break. The text must
  // reach the operator's page and come back in the request unchanged.
  const details = '每人每天160元 & 管饭，成熟=90%\n#先到先得'
  await publish(app, '剪普萄', details)

  const operator = await openPhone('operator')
  await operator.start(approvalList)
  await expect(badge(operator, '剪普萄')).toHaveText('待审核')
  await cards(operator).first().click()
  await expect(operator.top.getByText('成熟=90%')).toBeVisible()
  // No comment has been entered yet, so the approval must stop with a message.
  await operator.tap('通过')
  await expect(operator.toast).toHaveText('请输入审核意见')
  // Tapping the title turns it into a focused input field.
  await operator.tap('剪普萄')
  const title = operator.top.getByLabel('标题')
  await expect(title).toBeFocused()
  await title.fill('找2个人剪葡萄')
  // Another operator changes the description meanwhile, but this one approves what the screen shows
  const { id: workId } = (await server.records('works')).find(one => one.workTitle === '剪普萄')
  // After this, the server holds another description and another state than the operator's screen.
  await server.requestAs('operator', 'nmhzfarmwork/zidiFarmWork/edit', { id: workId, workDetails: '不管饭', approvalComments: '请改标题', farmState: 4 })
  // The wait for the request starts together with the decision, so it can't miss it. The comment
  // is a single space, which is enough to pass the check that stopped the empty one above.
  const [sent] = await Promise.all([operator.page.waitForRequest('**/zidiFarmWork/edit'), decide(operator, ' ', '通过', '审核通过')])
  // The request carries the description from the screen, not the one that was stored meanwhile.
  // That way the operator approves exactly the text they have read.
  expect(sent.postDataJSON()).toMatchObject({ workTitle: '找2个人剪葡萄', workDetails: details, workplacePhoto: '', approvalComments: ' ', farmState: 1 })

  // The list shows the new title at once, but the new state only after a reload
  await expect(badge(operator, '找2个人剪葡萄')).toHaveText('待审核')
  // Opens the approved work again from its new title; its description must still be the one that
  // was approved.
  await operator.tap('找2个人剪葡萄')
  await expect(operator.top.getByText('成熟=90%')).toBeVisible()
  await operator.tap('取消')
  await operator.tap('来了再说')
  await decide(operator, '请写清楚干什么活', '驳回', '审核驳回')
  await filter(operator, '已驳回').click()
  await expect(cards(operator).first()).toContainText('来了再说')

  const reader = await openPhone('neighbour')
  await reader.setOutcome('position', 'denied')
  await reader.start('/pages/index/index')
  await expect(reader.top.locator('.record-card').first()).toContainText('找2个人剪葡萄')
  // The rejected work must not be anywhere in the feed, while the approved one is on top.
  await expect(reader.top.getByText('来了再说')).toHaveCount(0)

  // The farmer's phone is still on the farm page where the second publish ended.
  await app.tap('来了再说')
  await expect(app.top.getByText('请写清楚干什么活')).toBeVisible()
  const { id } = (await server.records('noticeLists')).find(one => one.owner === people.farmer.id)
  await app.start(`/pages/notice/orderNotice/orderNotice?id=${id}`)
  const notice = app.top.getByRole('article').first()
  await expect(notice).toContainText('找人。审核意见：请写清楚干什么活')
  // The notice of a rejection just informs, with nothing to press.
  await expect(notice.getByRole('button')).toHaveCount(0)
})

test('the list always shows the records of the chosen filter, despite late responses and network errors', async ({ app, context, page }) => {
  await app.setLogin('operator')
  // Holds the request of the unfiltered list, whose farmState is empty. The answer for the chosen
  // filter therefore arrives first, and the held one comes when it no longer fits.
  const releaseAll = await app.holdRequests('**/zidiFarmWork/list?farmState=&*')
  await app.start(approvalList)
  await filter(app, '待审核').click()
  await expect(cards(app).first()).toBeVisible()
  const lateResponse = page.waitForResponse('**/zidiFarmWork/list?farmState=&*')
  releaseAll()
  await lateResponse
  await expect(app.top.getByText('已经到底啦')).toBeVisible()
  // The set reduces the badges to their distinct texts. A single work from the late response in
  // another state would add a second one.
  expect(new Set(await app.top.locator('.badge').allTextContents())).toEqual(new Set(['待审核']))

  await cards(app).first().click()
  await app.top.getByPlaceholder('请输入审核意见').fill('好')
  await context.setOffline(true)
  await app.tap('通过')
  await expect(app.toast).toHaveText('网络异常，请重试')
  await app.tap('取消')
  await filter(app, '已驳回').click()
  await expect(app.toast).toHaveText('网络异常，请重试')
  await context.setOffline(false)
  // Answers one request with a success that contains no list. This has to count as a failure too,
  // and the next filter, which gets a real answer, must work again.
  await page.route('**/zidiFarmWork/list*', route => route.fulfill({ json: { success: true, result: {} } }), { times: 1 })
  await filter(app, '已发布').click()
  await expect(app.toast).toHaveText('数据加载失败')
  await filter(app, '全部').click()
  await expect(cards(app).first()).toBeVisible()
})

test('an operator gets to see every farm work in review, although those that are decided leave the list meanwhile', async ({ app, server }) => {
  for (let plot = 1; plot <= 20; plot++) {
    await server.requestAs('farmer', 'nmhzfarmwork/zidiFarmWork/add', { workTitle: `${plot}号地找人剪枝`, workDetails: '一天100元' })
  }
  const inReview = (await server.records('works')).filter(one => one.farmState === 0)
  await app.setLogin('operator')
  await app.start(approvalList)
  await filter(app, '待审核').click()
  await expect(cards(app).first()).toContainText('20号地')
  await expect(badge(app, '20号地')).toHaveText('待审核')
  // Eight works leave the filter after the first page has been loaded. If the next page were
  // simply counted from the start, the works behind them would move up by eight and some would be
  // skipped.
  for (const { id } of inReview.slice(0, 8)) {
    await server.requestAs('operator', 'nmhzfarmwork/zidiFarmWork/edit', { id, approvalComments: '请写清楚', farmState: 4 })
  }

  // Cards far from the screen are not drawn
  const seen = new Set<string>()
  // Collects the titles at every step, as cards scrolled out of reach can't be read at the end.
  // The attempts repeat until the end of the list is on the screen.
  await expect(async () => {
    for (const title of await cards(app).getByRole('link').allTextContents()) seen.add(title)
    await app.top.locator('.page-scroller').evaluate(one => one.scrollBy(0, 400))
    await expect(app.top.getByText('已经到底啦')).toBeInViewport({ timeout: 300 })
  }).toPass()
  // The eight decided works must have been seen too, and further titles would do no harm.
  expect([...seen]).toEqual(expect.arrayContaining(inReview.map(one => one.workTitle)))
})

test('users who are not operators see a message instead of the list', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start(approvalList)
  await expect(app.toast).toHaveText('您没有权限使用此功能')
  await expect(app.top.getByText('加载失败')).toBeVisible()
})
