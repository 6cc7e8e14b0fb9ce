/*
 * Follows ratings from the form to the lists that show them, with likes and replies. The tests
 * take finished orders from the server's records, open the matching page by its address, and
 * compare what the page shows, the request it sends and the record that results. Several tests cut
 * the network or hold a request back, to check that typed text survives and that a late answer
 * does not disturb what the user does meanwhile. Stars on the page become points in an order, two
 * for a star.
 */
import { EnrolmentState } from '../src/domain/enrolment'
import { HireState } from '../src/domain/hireOrder'
import { SupplyOrderState } from '../src/domain/supplyOrder'
import { people } from '../server/seed/users'
import { type App, chineseKeyboard, expect, test, type LocalServer } from './journey'

const { farmer, worker } = people

/**
 * Reads the records on each call and gives the first match, or undefined if the seed has no
 * confirmed hire of the farmer.
 */
const finishedHire = async (server: LocalServer) =>
  (await server.records('hireOrders')).find(one => one.createBy === farmer.id && one.orderStatus === HireState.confirmed)
/** The enrolment of the worker on a finished farm work of the farmer. */
const finishedEnrolment = async (server: LocalServer) =>
  (await server.records('enrolments')).find(one => one.createBy === farmer.id && one.workerNumber === worker.id && one.workingCondition === EnrolmentState.confirmed)

/**
 * The stars count from zero here: nth(2) is the third star.
 */
const stars = (app: App, title: string) => app.top.getByRole('radiogroup', { name: title }).getByRole('radio')
const submit = (app: App) => app.top.getByRole('button', { name: '提交' })

test('a worker rates a finished farm work with pictures, and can submit again after a network error', async ({ app, page, context, server }) => {
  await app.setOutcome('position', 'denied')
  await app.setLogin('worker')
  const order = await finishedEnrolment(server)
  await app.start(`/pages/findWprk/findWprk?id=${order.farmWorkNumber}&orderId=${order.id}`)
  await app.tap('去评价')
  await expect(submit(app)).toBeDisabled()
  await expect(app.top.getByText('物流服务')).toBeHidden()
  await app.pickFiles(app.top.getByText('添加图或视频'), ['works/load-truck.svg', 'works/harvest-corn.svg'], '从相册选择')
  await expect(app.toast).toHaveText('上传成功')
  // Six pictures are the limit: two uploads leave room for 4, and removing one makes it 5.
  await expect(app.top.getByText('可再加4张')).toBeVisible()
  await app.top.getByLabel('删除图片').first().click()
  await expect(app.top.getByText('可再加5张')).toBeVisible()
  const text = app.top.locator('textarea')
  // One character more than the limit; the counter must stop at 300.
  await text.fill('好'.repeat(301))
  await expect(app.top.getByText('300/300')).toBeVisible()
  await text.fill('管饭，工钱准时')
  await stars(app, '描述相符').nth(2).click()
  await expect(app.top.getByText('中评')).toBeVisible()

  // The first attempt fails offline. The request after it must carry the same text, stars and
  // picture without the user entering them again.
  await context.setOffline(true)
  await submit(app).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await context.setOffline(false)
  // Waiting and clicking start together, so the request cannot pass before anyone listens.
  const [request] = await Promise.all([page.waitForRequest('**/orderComment/add'), submit(app).click()])
  // Stars that were not set go out as 0. The pattern for the images admits no comma, so it matches
  // a single path and fails if the removed picture is still sent.
  expect(request.postDataJSON()).toMatchObject({
    commentContent: '管饭，工钱准时', describeScore: 3, serviceScore: 0, flowScore: 0, images: expect.stringMatching(/^\/[^,]+$/), orderId: order.id, orderType: '2',
  })
  await expect(app.toast).toHaveText('评价成功')
  await expect.poll(app.address).toContain('/pages/findWprk/findWprk')
  await expect(app.top.getByText('申请平台介入>')).toBeVisible()
  await expect(app.top.getByText('去评价')).toBeHidden()
  // Three stars are stored as 6 points. The helper finds the same enrolment again because a rating
  // leaves its working condition as it was.
  expect(await finishedEnrolment(server)).toMatchObject({ evaluationStateLive: 2, evaluationScoreLive: 6 })
})

test('the newest rating of a machine comes first, and a like reloads the list with all ratings', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  const { id, machineryId } = await finishedHire(server)
  await app.start(`/pages/identifyOrder/orderWark/orderWark?id=${id}`)
  await app.tap('评价')
  await app.top.locator('textarea').fill('地头也收得干净')
  // One star makes this a bad rating, the one that the tab for bad ratings counts below.
  await stars(app, '描述相符').nth(0).click()
  await submit(app).click()
  await expect.poll(app.address).toBe('/pages/order-details-list/order-details-list')

  await app.start(`/pages/order/assessment?id=${machineryId}&type=2`)
  const ratings = app.top.locator('article')
  // Counted after the submission, so the new rating is included. There must be more than one, or
  // the list of bad ratings could not be told from the full list.
  const count = (await server.records('ratings')).filter(one => one.itemId === machineryId).length
  expect(count).toBeGreaterThan(1)
  await expect(ratings).toHaveCount(count)
  await expect(ratings.first()).toContainText(`${farmer.name}`)
  const bad = app.top.getByRole('tab', { name: '差评 1' })
  await bad.click()
  await expect(ratings).toHaveCount(1)
  // The like is given in the list of bad ratings, yet the reload brings back all ratings while
  // that tab stays selected.
  await app.tap('点赞0')
  await expect(ratings).toHaveCount(count)
  await expect(bad).toHaveAttribute('aria-selected', 'true')
  // A second tap on the same rating takes the like back.
  await app.tap('点赞1')
  await expect(app.top.getByText('点赞1')).toBeHidden()

  // On a slow network, the user may go on to another category
  const release = await app.holdRequests('**/likesRecord/add')
  // The like is still held here, so the tab for bad ratings is opened before the reload that the
  // like causes.
  await app.top.getByText('点赞0').first().click()
  await bad.click()
  await expect(ratings).toHaveCount(1)
  // Set up after the list of the tab has arrived and before the release, so it catches the reload
  // and not the request of the tab.
  const reload = page.waitForRequest('**/queryEvaluateInfo?*')
  release()
  expect((await reload).url()).not.toContain('type=1')
})

test('the replies to a rating load page by page, and a new reply comes first', async ({ app, context, page, server }) => {
  await app.setLogin('farmer')
  const replies = await server.records('ratingReplies')
  // A reply points to its rating by the order id of that rating, not by the rating's own id.
  const countReplies = (id: string) => replies.filter(one => one.correlationId === id).length
  const products = (await server.records('supplies')).map(one => one.id)
  // Takes a rating of a product, not of a machine, with more than ten replies, so that scrolling
  // has something left to load.
  const { orderId, itemId } = (await server.records('ratings')).find(one => products.includes(one.itemId) && countReplies(one.orderId) > 10)
  const count = countReplies(orderId)
  await app.start(`/pages/order/assessment?id=${itemId}&type=1`)
  await app.top.getByText(`评论${count}`, { exact: true }).first().click()
  const thread = app.top.locator('.replies article')
  await expect(thread.first()).toBeVisible()
  await thread.last().scrollIntoViewIfNeeded()
  await expect(thread).toHaveCount(count)

  const field = app.top.getByPlaceholder('写下您的评论吧')
  await field.fill('明天就去买')
  await context.setOffline(true)
  await field.press('Enter')
  await expect(app.toast).toHaveText('暂无网络连接')
  // A failed reply stays in the field, and the next Enter sends it; the field is emptied after
  // success.
  await expect(field).toHaveValue('明天就去买')
  await context.setOffline(false)
  await field.press('Enter')
  await expect(thread.first()).toContainText('明天就去买')
  await expect(field).toHaveValue('')

  // Typed while the reply before is sent
  const keyboard = await chineseKeyboard(page)
  const release = await app.holdRequests('**/commentManagement/add')
  // This Enter confirms a word in the Chinese keyboard and must not send the reply. The text goes
  // on to 真便宜, and the Enter after that sends it.
  await keyboard.commitWithEnter('真')
  await keyboard.commit('便宜')
  await field.press('Enter')
  // Leaves a word half composed while the reply before is still on its way. Its success must clear
  // the sent text without breaking the composition.
  await keyboard.compose('woye')
  release()
  await expect(thread.first()).toContainText('真便宜')
  await keyboard.commit('我也要')
  await expect(field).toHaveValue('我也要')
  await field.press('Enter')
  // The character before the text must not be 便 or 宜, which would mean that the sent reply was
  // still in front of the new one.
  await expect(thread.first()).toContainText(/[^便宜]我也要$/)
  await expect(field).toHaveValue('')
  await field.focus()
  await page.keyboard.insertText('好'.repeat(2001))
  await expect(field).toHaveValue('好'.repeat(2000))
  await field.fill('')
  await app.top.getByLabel('关闭').click()
  // Three replies were sent: 明天就去买, 真便宜 and 我也要. The offline attempt and the text of 2000
  // characters add nothing.
  await expect(app.top.getByText(`评论${count + 3}`, { exact: true })).toBeVisible()
})

test('each type of order stores its rating in its own fields, with two points for a star', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  const hire = await finishedHire(server)
  const enrolment = await finishedEnrolment(server)
  const ownEnrolment = (await server.records('enrolments')).find(one => one.workerNumber === farmer.id && one.workingCondition === EnrolmentState.confirmed)
  const purchase = (await server.records('supplyOrders')).find(one => one.createBy === farmer.id && one.agriculturalOrderStatus === SupplyOrderState.received)

  // The typed text and the chosen phrase are joined with #: 2 + 1 + 4 characters give the 7 that
  // the page counts.
  const rating = { evaluationLabel: '值得推荐', evaluationContent: '很好#值得推荐', evaluationChartView: '', evaluationScore: 7 }
  // Each entry gives the query that opens the form, a text the form must show, the page that
  // follows, and the exact body of the request. The bodies are compared with toEqual, so an extra
  // field fails as well as a missing one.
  const kinds = [
    {
      query: `flag=4&id=${purchase.id}`, shows: purchase.agriculturalMaterialName, nextPage: `/pages/order/detail?id=${purchase.id}`,
      body: { id: purchase.id, userId: farmer.id, agriculturalOrderStatus: 4, evaluationStatus: 2, ...rating, service_rating: 0, description_evaluation: 0 },
    },
    {
      query: `flag=3&machineryId=${hire.id}`, shows: '工作时间：', nextPage: `/pages/identifyOrder/orderWark/orderWark?id=${hire.id}`,
      body: { id: hire.id, userId: farmer.id, evaluationStatus: 2, ...rating, evaluationTime: expect.any(Number) },
    },
    {
      query: `flag=1&id=${ownEnrolment.id}&byId=${ownEnrolment.farmWorkNumber}&name=春生`, shows: '已完成',
      nextPage: `/pages/findWprk/findWprk?id=${ownEnrolment.farmWorkNumber}&name=春生`,
      body: {
        id: ownEnrolment.id, reviewerId: farmer.id, evaluationStateLive: 2, evaluationLabelLive: '值得推荐', evaluationContentLive: '很好#值得推荐',
        evaluationPictorialViewLive: '', evaluationScoreLive: 7, evaluationTimeWork: expect.any(Number),
      },
    },
    {
      query: `flag=0&orderId=${enrolment.id}&byId=${enrolment.farmWorkNumber}&id=${worker.id}`, shows: worker.name,
      nextPage: `/pages/farmWork/postWork/postWork?id=${enrolment.farmWorkNumber}&workId=${worker.id}`,
      body: {
        id: enrolment.id, reviewerId: farmer.id, evaluationStateLive: 2, evaluationStatePeople: 2, evaluationLabelPeople: '值得推荐', evaluationContentPeople: '很好#值得推荐',
        evaluationPictorialViewPeople: '', evaluationScorePeople: 7, evaluationTimePeople: expect.any(Number),
      },
    },
  ]

  for (const { query, shows, nextPage, body } of kinds) {
    await app.start(`/pages/appraise/appraise?${query}`)
    await expect(app.top.getByText(shows).first()).toBeVisible()
    await app.top.locator('textarea').fill('很好')
    const phrases = app.top.locator('[aria-pressed]')
    // The first phrase is pressed twice and so is off again; the last one stays chosen and ends up
    // in the body.
    for (const one of [phrases.first(), phrases.last(), phrases.first()]) await one.click()
    await expect(app.top.getByText('已写7字')).toBeVisible()
    // The left half of the fourth star
    await stars(app, query.startsWith('flag=4') ? '商品评价' : '工作评价').nth(3).click({ position: { x: 6, y: 14 } })
    await expect(app.top.getByText('正常')).toBeVisible()
    const [request] = await Promise.all([page.waitForRequest(one => one.method() === 'POST' && one.url().endsWith('/edit')), submit(app).click()])
    expect(request.postDataJSON()).toEqual(body)
    await expect(app.toast).toHaveText('评价成功')
    await expect.poll(app.address).toBe(nextPage)
  }
  // The purchase was rated first and the hire second, and the newest record comes first. The two
  // enrolments rated after them put no record on top of this list.
  expect((await server.records('ratings')).slice(0, 2))
    .toMatchObject([hire.machineryId, purchase.amId].map(itemId => ({ itemId, stars: 3.5, evaluationContent: '很好#值得推荐' })))
})
