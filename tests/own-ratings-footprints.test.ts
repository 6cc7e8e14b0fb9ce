import type { Route } from '@playwright/test'
import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

const { farmer } = people
const ownRatings = '/pages/mine/like/comment'
const follows = '/pages/mine/concernPage/concernPage'

const cards = (app: App) => app.top.locator('article')
const tab = (app: App, name: string) => app.top.getByRole('tab', { name })

test('orders of each type open their page and the rating form, and move to "已评价" after the rating', async ({ app, server }) => {
  const findRecord = async (name: 'enrolments' | 'hireOrders' | 'supplyOrders', id: string) => (await server.records(name)).find(one => one.id === id)
  await app.setLogin('farmer')
  await app.start(ownRatings)
  await expect(cards(app).first()).toBeVisible()
  const kinds = [
    { card: cards(app).filter({ hasNotText: /农.订单/ }), opens: /^\/pages\/findWprk\/findWprk\?id=\d+&orderId=(\d+)$/, type: 2, records: 'enrolments' },
    { card: cards(app).filter({ hasText: '农机订单' }), opens: /^\/pages\/identifyOrder\/orderWark\/orderWark\?id=(\d+)$/, type: 3, records: 'hireOrders' },
    { card: cards(app).filter({ hasText: '农资订单' }), opens: /^\/pages\/order\/detail\?id=(\d+)&orderStatus=&mainOrderId=\d+$/, type: 1, records: 'supplyOrders' },
  ] as const
  for (const { card, opens, type, records } of kinds) {
    const title = await card.first().locator('h3').innerText()
    await card.first().click()
    await expect.poll(app.address).toMatch(opens)
    const id = app.address().match(opens)![1]!
    expect(await findRecord(records, id)).toBeTruthy()
    await app.back()
    await card.first().getByRole('button', { name: '评价' }).click()
    await expect.poll(app.address).toMatch(new RegExp(`^/pages/appraise/newAppraise\\?img=/.+&title=${title}&orderId=${id}&type=${type}$`))

    await app.top.locator('textarea').fill(`${title}，满意`)
    await app.tap('提交')
    await expect(app.toast).toHaveText('评价成功')
    await expect.poll(app.address).toBe(ownRatings)
    await expect(tab(app, '未评价')).toHaveAttribute('aria-selected', 'true')
    await expect(cards(app).first()).toBeVisible()
    await expect(cards(app).filter({ hasText: title })).toHaveCount(0)

    await tab(app, '已评价').click()
    await expect(cards(app).first()).toContainText(`${title}，满意`)
    await cards(app).first().locator('h3').click()
    await expect.poll(app.address).toMatch(opens)
    await app.back()
    await expect(tab(app, '未评价')).toHaveAttribute('aria-selected', 'true')
    await expect(cards(app).first()).toBeVisible()
  }

  const [comment] = (await server.records('newsComments')).filter(one => one.createBy === farmer.id)
  await tab(app, '已评价').click()
  await cards(app).filter({ hasText: comment.commentContent }).locator('h3').click()
  await expect.poll(app.address).toBe(`/pages/textual/textual?id=${comment.informationNumber}`)
})

test('the newest rating comes first, and an order without text shows the default rating', async ({ app, page }) => {
  const order = { type: '5', id: '7', title: '尿素', workplacePhoto: null }
  const CommentList = [{ ...order, title: '无日期' }, { ...order, evaluationTime: '2024-05-01 08:00:00' }, { ...order, title: '种子', evaluationTime: '2024-06-01 08:00:00' }]
  await page.route('**/queryCommentInfoListByUserId*', route => route.fulfill({ json: { success: true, code: 200, result: { CommentList } } }))
  await app.setLogin('farmer')
  await app.start(ownRatings)
  await tab(app, '已评价').click()
  await expect(cards(app).locator('h3')).toHaveText(['种子', '尿素', '无日期'])
  await expect(cards(app).first()).toContainText('对方未及时给出评价，系统默认好评')
  await tab(app, '未评价').click()
  await cards(app).first().getByRole('button', { name: '评价' }).click()
  await expect.poll(app.address).toBe('/pages/appraise/newAppraise?img=&title=种子&orderId=7&type=1')
})

test('viewed pages are listed by type in the history, which loads again after a network error', async ({ app, context, server }) => {
  const first = async (name: 'news' | 'works' | 'workers' | 'machines' | 'supplies') => (await server.records(name))[0]
  const itemPage = '/pages/agricultural-machinery-details/agricultural-machinery-details'
  const [article, work, worker, machine, product] = await Promise.all((['news', 'works', 'workers', 'machines', 'supplies'] as const).map(first))
  const workerName = (await server.records('users')).find(one => one.id === worker.createBy).realname
  const viewed = [
    ['新闻资讯', article.informationName, `/pages/textual/textual?id=${article.id}`],
    ['农活', work.workTitle, `/pages/farming/farming?id=${work.id}`],
    ['农人', workerName, `/pages/findSomeone/findSomeone?createBy=${worker.createBy}&lookFarmPeopleId=${worker.id}`],
    ['农机', machine.machineryName, `${itemPage}?id=${machine.id}&type=2`],
    ['农资', product.agriculturalMaterialName, `${itemPage}?type=1&id=${product.id}`],
  ]
  await app.setLogin('farmer')
  await app.start('/pages/mine/like/footprint')
  await expect(app.top.getByText('暂无数据')).toBeVisible()
  for (const [, name, address] of viewed) {
    await app.start(address)
    await expect(app.top.getByText(name).first()).toBeVisible()
  }

  await app.start('/pages/mine/like/footprint')
  for (const [kind, name, address] of viewed) {
    await tab(app, kind).click()
    await expect(cards(app)).toHaveCount(1)
    await cards(app).getByText(name).click()
    await expect.poll(app.address).toBe(address)
    await app.back()
    await expect(tab(app, kind)).toHaveAttribute('aria-selected', 'true')
  }
  await context.setOffline(true)
  await tab(app, '农活').click()
  await expect(cards(app)).toHaveCount(0)
  await app.tap('暂无网络连接')
  await context.setOffline(false)
  await app.tap('暂无网络连接')
  await expect(cards(app)).toContainText(work.workTitle)
})

test('a followed shop can be unfollowed and followed again, and leaves the list when it stays unfollowed', async ({ app, page, server }) => {
  const machine = (await server.records('machines')).find(one => one.affiliatedCompany)
  const shop = (await server.records('enterprises')).find(one => one.id === machine.affiliatedCompany)
  await app.setLogin('farmer')
  await app.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?id=${machine.id}&type=2`)
  await app.top.getByRole('button', { name: '关注' }).click()
  await expect(app.top.getByRole('button', { name: '已关注' })).toBeVisible()

  await app.start(follows)
  await app.tap(shop.businessLicenseName)
  await expect.poll(app.address).toBe(`/pages/secondaryPage/shopStore?userId=${shop.createBy}&id=${shop.id}&eid=${shop.companyId}`)
  await app.back()
  await expect.poll(app.address).toBe(follows)

  // The button changes even if the server refuses, and is right again after a reload
  await page.route('**/storeWatchSheet/Unfollow', route => route.fulfill({ json: { success: false, code: 500, message: '稍后再试' } }), { times: 1 })
  await app.tap('已关注')
  await expect(app.toast).toHaveText('稍后再试')
  await expect(app.top.getByText('+关注')).toBeVisible()
  await page.reload()

  await expect(app.top.getByText('已关注')).toBeVisible()
  // The list reloads one second after a change. Delays these reloads, so that the test can first check the row
  const list = '**/storeWatchSheet/queryListByUserId*'
  const delayed: Route[] = []
  await page.route(list, route => void delayed.push(route))
  await app.tap('已关注')
  await expect(app.toast).toBeHidden()
  await app.tap('+关注')
  await expect(app.top.getByText('已关注')).toBeVisible()
  await expect.poll(() => delayed.length).toBe(2)
  for (const route of delayed.splice(0)) await route.continue()
  await expect(app.top.getByText('已关注')).toBeVisible()

  await app.tap('已关注')
  await expect(app.top.getByText('+关注')).toBeVisible()
  await expect.poll(() => server.records('follows')).toEqual([])
  await page.unroute(list)
  for (const route of delayed) await route.continue()
  await expect(app.top.getByText('暂无数据')).toBeVisible()
})
