import { type App, expect, test, touchScreen } from './journey'

const feed = '/pages/nongyouCircle/nongyouCircle'
const card = ({ top }: App, text = /./) => top.locator('.post-card', { hasText: text })
const chooseTab = ({ page }: App, name: string) => page.locator('.tab-bar').getByText(name).click()
const menu = ({ top }: App) => top.locator('.press-menu button')
const openMenu = async (app: App, text: RegExp, entries: string[]) => {
  const moreButton = card(app, text).getByLabel('更多')
  // Scrolling closes the menu, so the button has to be in view before the tap
  await moreButton.scrollIntoViewIfNeeded()
  await moreButton.click()
  await expect(menu(app)).toHaveText(entries)
}

test('a post offers the actions that its state allows, and a reported advertisement disappears for everyone but its author', async ({ app, server, openPhone }) => {
  await app.setLogin('farmer')
  await app.start(feed)
  const rejected = card(app, /石磨/)
  await expect(rejected).toContainText(/审核失败.*仅自己可见.*编辑.*删除.*失败原因：内容含有广告信息/)
  await expect(rejected.getByLabel('点赞')).toHaveCount(0)

  await openMenu(app, /麦苗根扎得稳/, ['发起聊天', '举报', '收藏'])
  await menu(app).getByText('收藏').click()
  await expect(menu(app)).toHaveCount(0)
  await openMenu(app, /麦苗根扎得稳/, ['发起聊天', '举报', '取消收藏'])
  const advertisement = card(app, /特价化肥/)
  await advertisement.scrollIntoViewIfNeeded()
  await expect(menu(app)).toHaveCount(0)
  await openMenu(app, /特价化肥/, ['发起聊天', '举报', '收藏'])
  await menu(app).getByText('举报').click()
  await app.tap('存在垃圾广告信息')
  await app.tap('提交')
  await expect(app.toast).toHaveText('举报成功')
  await server.command('hurry')

  const author = await openPhone('shopkeeper')
  await author.start(feed)
  const takenDown = card(author, /特价化肥/)
  await expect(takenDown).toBeVisible()
  await expect(takenDown.getByText(/仅自己可见|浏览/)).toHaveCount(0)
  await openMenu(author, /特价化肥/, ['删除', '举报', '收藏'])
  await menu(author).getByText('删除').click()
  await author.tap('确定')
  await expect(author.toast).toHaveText('删除成功')
  await expect(takenDown).toHaveCount(0)

  await app.page.reload()
  await expect(card(app).first()).toBeVisible()
  await expect(advertisement).toHaveCount(0)
})

test('users like a post, comment on it and reply, and an unsent comment is kept', async ({ app, openPhone }) => {
  const comment = async (who: App, text: string) => {
    await who.top.getByPlaceholder('请输入').fill(text)
    await who.tap('发送')
    await expect(card(who).first().locator('.comment-row').last()).toContainText(`：${text}刚刚`)
  }
  await app.setLogin('farmer')
  await app.start(feed)
  const post = card(app).first()
  const likers = post.getByText(/人赞了$/)
  const before = (await likers.textContent())!
  const count = Number(/(\d+)人赞了/.exec(before)![1])
  await post.getByLabel('点赞').dblclick()
  await expect(likers).toHaveText(`${before.split('等')[0]}、赵春生等${count + 1}人赞了`)
  const input = app.top.getByPlaceholder('请输入')
  await post.getByLabel('评论').click()
  await input.fill('明早一起去')
  await app.back()
  await expect(input).toBeHidden()
  await post.getByLabel('评论').click()
  await expect(input).toHaveValue('明早一起去')
  await comment(app, '明早一起去看看？')

  const author = await openPhone('neighbour')
  await author.start(feed)
  const asked = card(author).first().locator('.comment-row', { hasText: '明早一起去看看？' })
  await asked.getByText('回复').click()
  await comment(author, '六点地头见')

  await app.page.reload()
  await expect(post.locator('.comment-row').last()).toContainText('王有田 回复 赵春生：六点地头见')
  const ownComment = post.locator('.comment-row', { hasText: '明早一起去看看？' })
  await ownComment.getByText('删除').click()
  await app.tap('确定')
  await expect(ownComment).toHaveCount(0)
  await post.getByLabel('取消点赞').click()
  await expect(likers).toHaveText(before)
})

test('ages in the feed are right again when the app comes back to the front, even without a network', async ({ app, page, context }) => {
  await page.clock.install()
  await app.setLogin('farmer')
  await app.start(feed)
  const post = card(app).first()
  await post.getByLabel('评论').click()
  await app.top.getByPlaceholder('请输入').fill('明早去看看')
  await app.tap('发送')
  const commentAge = post.locator('.comment-row time').last()
  await expect(commentAge).toHaveText('刚刚')
  const postAge = post.locator('footer span').first()
  const before = (await postAge.textContent())!
  await context.setOffline(true)
  for (const [hours, text] of [['00:45:00', '45分钟前'], ['24:00:00', /^[12]天前$/]] as const) {
    await page.clock.fastForward(hours)
    await app.pauseAndResume()
    await expect(commentAge).toHaveText(text)
  }
  await expect(postAge).not.toHaveText(before)
})

test('the feed keeps its scroll position when the user returns and a new post has come', async ({ app, page }) => {
  const queries: string[] = []
  page.on('request', request => {
    const { pathname, searchParams } = new URL(request.url())
    if (pathname.endsWith('/queryList')) queries.push(`${searchParams.get('pageNo')}/${searchParams.get('pageSize')}`)
  })
  await app.setLogin('farmer')
  await app.start(feed)
  await expect(card(app)).toHaveCount(10)
  await chooseTab(app, '我的')
  await chooseTab(app, '农友圈')
  await expect(card(app)).toHaveCount(20)

  const visibleCard = (await card(app).nth(15).elementHandle())!
  const position = () => visibleCard.evaluate(one => Math.round(one.getBoundingClientRect().top))
  await visibleCard.evaluate(one => one.scrollIntoView({ block: 'center' }))
  const before = await position()
  // A new post arrives meanwhile
  await page.route('**/nongyouCircleComment/queryList?*', async route => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, result: [{ ...reply.result[1], id: 'new', content: '刚写的' }, ...reply.result] } })
  })
  await chooseTab(app, '我的')
  await chooseTab(app, '农友圈')
  await expect(card(app, /刚写的/)).toHaveCount(1)
  expect(queries).toEqual(['1/10', '2/10', '1/20'])
  await expect.poll(position).toBe(before)
})

test('a post with several pictures is visible to its author at once, and to everyone after its approval', async ({ app, page, server, openPhone }) => {
  await app.setLogin('farmer')
  await app.start(feed)
  // The second upload fails once
  let uploads = 0
  await page.route('**/sys/common/upload', route => (++uploads === 2 ? route.abort() : route.fallback()))
  await app.top.getByLabel('发布').click()
  await app.pickFiles(app.top.getByText('相册(照片)'), ['apple', 'corn', 'garlic', 'peach'].map(name => `produce/${name}.svg`))
  await expect(app.dialog).toContainText('照片或视频还没有传上去，要再传一次吗？')
  await app.dialog.getByText('确定').click()
  await expect.poll(app.address).toContain('/releaseNongyouCircle?images=')
  await app.top.getByPlaceholder('请输入内容').fill('四样都收了')
  await app.top.getByRole('button', { name: '发布' }).click()
  await expect(app.toast).toHaveText('发布成功')
  await expect.poll(app.address).toBe(feed)

  // Pulls the list down to refresh it, because returning to the page only loads older posts
  const finger = await touchScreen(page)
  const { x, y } = (await card(app).first().boundingBox())!
  await finger.press(x + 80, y + 20)
  for (const distance of [60, 240]) await finger.move(x + 80, y + 20 + distance)
  await finger.lift()

  const ownPost = card(app, /四样都收了/)
  await expect(ownPost).toContainText(/审核中.*仅自己可见/)
  await expect(ownPost.getByAltText('图片')).toHaveCount(4)

  const reader = await openPhone('neighbour')
  await reader.start(feed)
  await expect(card(reader).first()).toBeVisible()
  await expect(card(reader, /四样都收了/)).toHaveCount(0)
  await server.command('hurry')
  await reader.page.reload()
  await card(reader, /四样都收了/).getByLabel('点赞').click()
  await expect(card(reader, /四样都收了/)).toContainText('王有田等1人赞了')
})

test('an empty feed says so, and a feed that failed to load is loaded again by a tap', async ({ app, page }) => {
  const operation = '**/nongyouCircleComment/queryList?*'
  await page.route(operation, route => route.fulfill({ json: { success: true, code: 200, result: [] } }))
  await app.setLogin('farmer')
  await app.start(feed)
  await expect(app.top.getByText('暂未发布农友圈')).toBeInViewport()

  await page.route(operation, route => route.abort())
  await chooseTab(app, '我的')
  await chooseTab(app, '农友圈')
  const offline = app.top.getByText('暂无网络连接')
  await expect(offline).toBeInViewport()
  await page.unroute(operation)
  // The feed may load by itself before the tap
  await expect(async () => {
    if (!await card(app).count()) await offline.click({ timeout: 500 })
    await expect(card(app)).toHaveCount(10, { timeout: 1000 })
  }).toPass()
})
