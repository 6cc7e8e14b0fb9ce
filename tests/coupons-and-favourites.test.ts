/*
 * Checks three lists on the user's own pages: coupons, likes and favourites. The tests act on the
 * screen and compare the result with the records of the local server, so the expected counts
 * follow from the seed data instead of being fixed numbers. Besides the contents, they cover how
 * lists load: page by page until one is empty, and with a response that arrives after the user has
 * switched to another tab.
 */
import { people } from '../server/seed/users'
import { PostState } from '../src/domain/circle'
import { type App, expect, test } from './journey'

/**
 * Cards that are in the page but hidden, such as those of another tab, don't count.
 */
const cards = (app: App) => app.top.getByRole('article').filter({ visible: true })

test('the coupon list loads until a page is empty; coupons about to expire show a countdown, and expired ones cannot be used', async ({ app, page, server }) => {
  const requests: string[] = []
  page.on('request', request => {
    const { pathname, searchParams } = new URL(request.url())
    // Notes the page number followed by the expire parameter, if there is one: '1' for the first
    // page of the whole list, '1on' for the first page of the coupons about to expire.
    if (pathname.endsWith('/queryPageListByCreateBy')) requests.push(`${searchParams.get('pageNo')}${searchParams.get('expire') ?? ''}`)
  })
  await app.setLogin('neighbour')
  await app.start('/pages/mine/coupon/coupon')
  await expect(async () => {
    await cards(app).last().scrollIntoViewIfNeeded()
    await expect(app.top.getByText('没有更多了')).toBeVisible({ timeout: 300 })
  }).toPass()
  // With 23 coupons there would be three pages with contents and an empty one, so requests 1 to 4;
  // with 20 it would be 1 to 3.
  const held = (await server.records('coupons')).filter(one => one.createBy === people.neighbour.id)
  await expect(cards(app)).toHaveCount(held.length)
  // The last page is empty
  const pages = Array.from({ length: Math.ceil(held.length / 10) + 1 }, (_, index) => `${index + 1}`)
  expect(requests).toEqual(pages)
  await expect(cards(app).last().getByRole('button', { name: '已过期' })).toBeDisabled()
  await expect(app.top.getByRole('timer')).toHaveCount(0)

  await app.tap('即将过期')
  const coupon = cards(app).filter({ hasText: '农产品尝鲜' })
  // The lookahead rejects a countdown that has already run out.
  await expect(coupon.getByRole('timer')).toHaveText(/^(?!00:00:00)\d\d:\d\d:\d\d$/)
  // Any other coupon would show no time left
  await expect(cards(app).filter({ hasText: '00:00:00' })).toHaveCount(0)
  // The whole list made pages.length requests, so this index is the first request after switching
  // the filter.
  expect(requests[pages.length]).toBe('1on')
  await coupon.getByText('立即使用').click()
  await expect.poll(app.address).toBe('/pages/secondaryPage/machinery?type=2')
})

test('liked articles that load late do not appear among the liked posts', async ({ app, page, server }) => {
  // Has to be in place before the page opens, because the articles are requested before the tap on
  // the other tab.
  const sendArticles = await app.holdRequests('**/getLikeListApp?*')
  await app.setLogin('farmer')
  await app.start('/pages/mine/like/like')
  await app.tap('农友圈')
  const [likes, posts] = await Promise.all([server.records('likes'), server.records('posts')])
  // The likes aren't all for posts. One without a visible post of the same id isn't expected in
  // this tab.
  const liked = likes.filter(one => one.createBy === people.farmer.id && posts.some(post => post.id === one.id && post.state === PostState.visible))
  await expect(cards(app)).toHaveCount(liked.length)
  const lateResponse = page.waitForResponse('**/getLikeListApp?*')
  sendArticles()
  // Waits for the whole body, so that the late articles are there before the cards are counted
  // again. Otherwise the check could pass too early.
  await (await lateResponse).finished()
  await expect(cards(app).getByText('转发')).toHaveCount(liked.length)
  await expect(cards(app)).toHaveCount(liked.length)

  await app.tap('农业资讯')
  await cards(app).first().click()
  await expect.poll(app.address).toContain('/pages/textual/textual?id=')
})

test('a favourite post can be shared, and can be removed from the favourites on its own page or in the list', async ({ app, server }) => {
  const posts = (await server.records('posts')).filter(one => one.state === 2 && one.createBy !== people.farmer.id).slice(0, 2)
  const chooseFromMenu = async (entry: string) => {
    await app.top.getByLabel('更多').click()
    await app.top.locator('.press-menu').getByText(entry, { exact: true }).click()
    // The next step starts after the menu has gone, so a later call can't hit an entry of the old
    // one.
    await expect(app.top.locator('.press-menu')).toHaveCount(0)
  }
  await app.setLogin('farmer')
  for (const { id, content } of posts) {
    await app.start(`/pages/nongyouCircle/nongyouCircleDetails?id=${id}`)
    await expect(app.top.getByText(content)).toBeVisible()
    await chooseFromMenu('收藏')
  }
  const [first, last] = posts
  await app.start('/pages/mine/like/collect')
  await app.tap('农友圈')
  // The post that was added last comes first.
  await expect(cards(app)).toContainText([last.content, first.content])

  // Even a failed share is recorded as a phone call, so its contents can be compared. The link has
  // to lead to the share page of the post, not to the page the user sees.
  await app.setOutcome('wxshare', 'fail')
  await cards(app).first().locator('.actions').getByText('转发').click()
  await app.tap('微信')
  await expect.poll(() => app.phoneCalls('wxshare')).toEqual([['friend', {
    href: expect.stringMatching(`/#/pages/nongyouCircle/nongyouCircleDetailsShare\\?id=${last.id}$`),
    title: '青垄禾', summary: last.content, imageUrl: expect.any(String),
  }]])
  await app.tap('取消')

  await cards(app).first().click()
  await chooseFromMenu('取消收藏')
  // Back in the list, the post that was removed on its own page must be gone without opening the
  // list anew.
  await app.back()
  await expect(cards(app)).toHaveCount(1)
  await expect(cards(app)).toContainText(first.content)
  await cards(app).locator('.actions').getByText('删除').click()
  await app.tap('确定')
  await expect(app.toast).toHaveText('已取消收藏')
  await expect(app.top.getByText('暂无数据').filter({ visible: true })).toBeVisible()
  expect((await server.records('favourites')).filter(one => one.createBy === people.farmer.id && one.kind === 'post')).toEqual([])
})
