import { type App, expect, settled, test } from './journey'

const feed = '/pages/nongyouCircle/nongyouCircle'
const card = ({ top }: App, text = /./) => top.locator('.post-card', { hasText: text })
const chooseTab = ({ page }: App, name: string) => page.locator('.tab-bar').getByText(name).click()
const menu = ({ top }: App) => top.locator('.press-menu button')
const openMenu = async (app: App, text: RegExp, entries: string[]) => {
  const more = card(app, text).getByLabel('更多')
  // A list that still scrolls closes its menu
  await more.scrollIntoViewIfNeeded()
  await more.click()
  await expect(menu(app)).toHaveText(entries)
}

test('a post shows what its state allows; advertising that is reported goes for all but its author', async ({ app, village, neighbour }) => {
  await app.signIn('farmer')
  await app.start(feed)
  const rejected = card(app, /石磨/)
  await expect(rejected).toContainText(/审核失败.*仅自己可见.*编辑.*删除.*失败原因：内容含有广告信息/)
  await expect(rejected.getByLabel('点赞')).toHaveCount(0)

  await openMenu(app, /麦苗根扎得稳/, ['发起聊天', '举报', '收藏'])
  await menu(app).getByText('收藏').click()
  await expect(menu(app)).toHaveCount(0)
  await openMenu(app, /麦苗根扎得稳/, ['发起聊天', '举报', '取消收藏'])
  const slipped = card(app, /特价化肥/)
  await slipped.scrollIntoViewIfNeeded()
  await expect(menu(app)).toHaveCount(0)
  await openMenu(app, /特价化肥/, ['发起聊天', '举报', '收藏'])
  await menu(app).getByText('举报').click()
  await app.tap('存在垃圾广告信息')
  await app.tap('提交')
  await expect(app.toast).toHaveText('举报成功')
  await village.ask('hurry')

  const author = await neighbour('shopkeeper')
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
  await expect(slipped).toHaveCount(0)
})

test('two people talk below a post', async ({ app, neighbour }) => {
  const say = async (who: App, text: string) => {
    await who.top.getByPlaceholder('请输入').fill(text)
    await who.tap('发送')
    await expect(card(who).first().locator('.comment-row').last()).toContainText(`：${text}刚刚`)
  }
  await app.signIn('farmer')
  await app.start(feed)
  const post = card(app).first()
  const likers = post.getByText(/人赞了$/)
  const before = (await likers.textContent())!
  const count = Number(/(\d+)人赞了/.exec(before)![1])
  await post.getByLabel('点赞').dblclick()
  await expect(likers).toHaveText(`${before.split('等')[0]}、赵春生等${count + 1}人赞了`)
  const comment = app.top.getByPlaceholder('请输入')
  await post.getByLabel('评论').click()
  await comment.fill('明早一起去')
  await app.back()
  await expect(comment).toBeHidden()
  await post.getByLabel('评论').click()
  await expect(comment).toHaveValue('明早一起去')
  await say(app, '明早一起去看看？')

  const author = await neighbour('neighbour')
  await author.start(feed)
  const asked = card(author).first().locator('.comment-row', { hasText: '明早一起去看看？' })
  await asked.getByText('回复').click()
  await say(author, '六点地头见')

  await app.page.reload()
  await expect(post.locator('.comment-row').last()).toContainText('王有田 回复 赵春生：六点地头见')
  const own = post.locator('.comment-row', { hasText: '明早一起去看看？' })
  await own.getByText('删除').click()
  await app.tap('确定')
  await expect(own).toHaveCount(0)
  await post.getByLabel('取消点赞').click()
  await expect(likers).toHaveText(before)
})

test('whoever comes back reads on at their place', async ({ app, page }) => {
  const asked: string[] = []
  page.on('request', request => {
    const { pathname, searchParams } = new URL(request.url())
    if (pathname.endsWith('/queryList')) asked.push(`${searchParams.get('pageNo')}/${searchParams.get('pageSize')}`)
  })
  await app.signIn('farmer')
  await app.start(feed)
  await expect(card(app)).toHaveCount(10)
  await chooseTab(app, '我的')
  await chooseTab(app, '农友圈')
  await expect(card(app)).toHaveCount(20)

  const read = (await card(app).nth(15).elementHandle())!
  const place = () => read.evaluate(one => Math.round(one.getBoundingClientRect().top))
  await read.evaluate(one => one.scrollIntoView({ block: 'center' }))
  const before = await place()
  // Meanwhile somebody writes
  await page.route('**/nongyouCircleComment/queryList?*', async route => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, result: [{ ...reply.result[1], id: 'new', content: '刚写的' }, ...reply.result] } })
  })
  await chooseTab(app, '我的')
  await chooseTab(app, '农友圈')
  await expect(card(app, /刚写的/)).toHaveCount(1)
  expect(asked).toEqual(['1/10', '2/10', '1/20'])
  await expect.poll(place).toBe(before)
})

test('pictures that were chosen together become a post, which its author sees first and everybody after the review', async ({ app, page, village, neighbour }) => {
  await app.signIn('farmer')
  await app.start(feed)
  const files = ['apple', 'corn', 'garlic', 'peach'].map(name => `server/pictures/produce/${name}.svg`)
  const pick = async () => {
    await app.next('permission', 'granted')
    await app.top.getByLabel('发布').click()
    const chooser = page.waitForEvent('filechooser')
    await app.top.getByText('相册(照片)').click()
    await (await chooser).setFiles(files)
  }
  let uploads = 0
  await page.route('**/sys/common/upload', route => (++uploads === 2 ? route.abort() : route.fallback()))
  await pick()
  await expect(app.dialog).toContainText('文件还没有上传，是否重试？')
  await app.dialog.getByText('确定').click()
  await expect.poll(app.address).toContain('/releaseNongyouCircle?images=')
  await app.top.getByPlaceholder('请输入内容').fill('四样都收了')
  await app.top.getByRole('button', { name: '发布' }).click()
  await expect(app.toast).toHaveText('发布成功')
  await expect.poll(app.address).toBe(feed)

  // A show appends, a pull brings what is new
  await settled(page)
  const { x, y } = (await card(app).first().boundingBox())!
  const finger = await page.context().newCDPSession(page)
  for (const [type, way] of [['touchStart', 0], ['touchMove', 60], ['touchMove', 240], ['touchEnd', 240]] as const) {
    await finger.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [{ x: x + 80, y: y + 20 + way }] })
  }
  const own = card(app, /四样都收了/)
  await expect(own).toContainText(/审核中.*仅自己可见/)
  await expect(own.getByAltText('图片')).toHaveCount(4)

  const other = await neighbour('neighbour')
  await other.start(feed)
  await expect(card(other).first()).toBeVisible()
  await expect(card(other, /四样都收了/)).toHaveCount(0)
  await village.ask('hurry')
  await other.page.reload()
  await card(other, /四样都收了/).getByLabel('点赞').click()
  await expect(card(other, /四样都收了/)).toContainText('王有田等1人赞了')
})

test('an empty feed says so, and one that did not come is asked for again', async ({ app, page }) => {
  const operation = '**/nongyouCircleComment/queryList?*'
  await page.route(operation, route => route.fulfill({ json: { success: true, code: 200, result: [] } }))
  await app.signIn('farmer')
  await app.start(feed)
  await expect(app.top.getByText('暂未发布农友圈')).toBeInViewport()

  await page.route(operation, route => route.abort())
  await chooseTab(app, '我的')
  await chooseTab(app, '农友圈')
  const offline = app.top.getByText('暂无网络连接')
  await expect(offline).toBeInViewport()
  await page.unroute(operation)
  // The list may be quicker than the finger
  await expect(async () => {
    if (!await card(app).count()) await offline.click({ timeout: 500 })
    await expect(card(app)).toHaveCount(10, { timeout: 1000 })
  }).toPass()
})
