import { PostState } from '../src/domain/circle'
import { type App, chineseKeyboard, expect, waitForTransition, test } from './journey'

const postPage = '/pages/nongyouCircle/nongyouCircleDetails'
const comments = (app: App) => app.top.locator('.comment-row')
const likers = (app: App) => app.top.locator('.likers img')
const menu = (app: App) => app.top.locator('.post-menu button')
const chooseInMenu = async (app: App, entry: string) => {
  await app.top.getByLabel('更多').click()
  await menu(app).getByText(entry).click()
}

test('users like, save and comment on a post, and its author replies', async ({ app, server, openPhone }) => {
  const post = (await server.records('posts')).find(one => one.content.startsWith('地里的滴灌带铺好了'))
  const { length: commentsBefore } = (await server.records('postComments')).filter(one => one.articleId === post.id)
  const visitor = await openPhone('shopkeeper')
  await visitor.start(`${postPage}?id=${post.id}`)
  await expect(comments(visitor)).toHaveCount(commentsBefore)

  const likes = await likers(visitor).count()
  await visitor.top.getByLabel('点赞', { exact: true }).dblclick()
  await expect(likers(visitor)).toHaveCount(likes + 1)
  await expect(likers(visitor).first()).toHaveAttribute('src', /woman-2/)

  await chooseInMenu(visitor, '收藏')
  await expect(menu(visitor)).toHaveCount(0)
  await visitor.top.getByLabel('更多').click()
  await expect(menu(visitor)).toHaveText(['发起聊天', '举报', '取消收藏'])

  await visitor.top.getByLabel('评论').click()
  await visitor.top.getByPlaceholder('请输入').fill('明年我家也铺')
  await visitor.tap('发送')
  await expect(comments(visitor).last()).toHaveText(/^李桂芳：明年我家也铺\s*刚刚\s*回复\s*赞\s*删除$/)

  await app.setLogin('farmer')
  await app.start(`${postPage}?id=${post.id}`)
  await comments(app).last().getByText('回复').click()
  await app.top.getByPlaceholder('请输入').fill('到时候喊我')
  await app.tap('发送')
  await expect(comments(app).last()).toContainText(/赵春生 回复\s李桂芳：到时候喊我/)
  await comments(app).last().getByText('删除').click()
  await app.tap('确定')
  await expect(comments(app)).toHaveCount(commentsBefore + 1)

  await app.top.getByLabel('更多').click()
  await expect(menu(app)).toHaveText(['删除', '收藏'])
})

test('a comment whose response was lost appears once, and can be deleted', async ({ app, server }) => {
  const { id } = (await server.records('posts')).find(one => one.state === PostState.visible)
  const countOnServer = async () => (await server.records('postComments')).filter(one => one.comment === '长得真好').length
  await app.loseResponse('nongyouCircleComment/add')
  await app.setLogin('farmer')
  await app.start(`${postPage}?id=${id}`)
  await app.top.getByLabel('评论').click()
  await app.top.getByPlaceholder('请输入').fill('长得真好')
  await app.tap('发送')
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.top.getByLabel('评论').click()
  await app.tap('发送')
  await expect(comments(app).last()).toContainText('长得真好')
  expect(await countOnServer()).toBe(1)
  await comments(app).last().getByText('删除').click()
  await app.tap('确定')
  await expect(app.toast).toHaveText('删除成功')
  expect(await countOnServer()).toBe(0)
})

test('a comment that the phone interrupts is in the input again, and sent once, whether it has arrived or not', async ({ app, server }) => {
  const { id } = (await server.records('posts')).find(one => one.state === PostState.visible)
  const sent = async () => (await server.records('postComments')).map(one => one.comment).filter(one => ['长得真好', '浇了几遍水'].includes(one))
  const write = async ({ top, tap }: App, text: string) => {
    await top.getByLabel('评论').click()
    await top.getByPlaceholder('请输入').fill(text)
    await tap('发送')
  }
  await app.setLogin('farmer')
  await app.start(`${postPage}?id=${id}`)
  await app.holdRequests('**/SensitiveWordVerification*')
  await write(app, '长得真好')
  const second = await app.restart()
  await second.top.getByLabel('评论').click()
  await expect(second.top.getByPlaceholder('请输入')).toHaveValue('长得真好')
  await second.tap('发送')
  await expect(comments(second).last()).toContainText('长得真好')

  await second.loseResponse('nongyouCircleComment/add')
  await write(second, '浇了几遍水')
  await expect(second.toast).toHaveText('暂无网络连接')
  const third = await second.restart()
  await third.top.getByLabel('评论').click()
  await third.tap('发送')
  await expect(third.top.getByPlaceholder('请输入')).toBeHidden()
  await third.top.getByLabel('评论').click()
  await expect(third.top.getByPlaceholder('请输入')).toHaveValue('')
  expect(await sent()).toEqual(['长得真好', '浇了几遍水'])
})

test('a refused comment comes back without mixing up the words that the user is typing', async ({ app, page, server }) => {
  const { id } = (await server.records('posts')).find(one => one.state === PostState.visible)
  await app.setLogin('farmer')
  await app.start(`${postPage}?id=${id}`)
  const keyboard = await chineseKeyboard(page)
  const input = app.top.getByPlaceholder('请输入')
  const openInput = async () => {
    await app.top.getByLabel('评论').tap()
    await expect(input).toBeFocused()
  }
  await openInput()
  await keyboard.compose('来刷单')
  const releaseCheck = await app.holdRequests('**/SensitiveWordVerification')
  await app.top.getByText('发送', { exact: true }).tap()
  await expect(input).toBeHidden()
  await openInput()
  await keyboard.compose('women')
  releaseCheck()
  await expect(app.toast).toContainText('敏感词')
  await keyboard.commit('我们')
  await expect(input).toHaveValue('来刷单我们')
})

test('an unsent reply and an unsent report are kept for the comment that they are about, and not shown for another', async ({ app, server }) => {
  const { id } = (await server.records('posts')).find(one => one.content.startsWith('今早去地里转了一圈'))
  await app.setLogin('farmer')
  await app.start(`${postPage}?id=${id}`)
  const input = app.top.getByPlaceholder('请输入', { exact: true }).filter({ visible: true })
  const words = { 回复: '长得真好', 举报: '总来捣乱' }
  for (const [button, text] of Object.entries(words)) {
    const open = (index: number) => comments(app).getByText(button, { exact: true }).nth(index).click()
    await open(0)
    if (button === '举报') await app.tap('存在骚扰信息')
    await input.fill(text)
    for (const [index, shown] of [[1, ''], [0, text]] as const) {
      await app.back()
      await expect(input).toHaveCount(0)
      await open(index)
      await expect(input).toHaveValue(shown)
      if (button === '举报') await expect(app.top.getByRole('radio', { checked: true })).toHaveCount(shown ? 1 : 0)
    }
    await app.back()
    await expect(input).toHaveCount(0)
  }
})

test('a deleted post stays visible on its page until the author goes back, and is gone from the feed', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/nongyouCircle/nongyouCircle')
  const text = app.top.getByText('自家的面粉').first()
  await text.click()
  await expect.poll(app.address).toContain(postPage)
  await expect(app.top.getByText('失败原因：内容含有广告信息')).toBeVisible()
  await app.tap('删除')
  await expect(app.top.getByText('删除后不可恢复，您确定要删除此农友圈吗？')).toBeVisible()
  await app.tap('确定')
  await expect(app.toast).toHaveText('删除成功')
  await expect(text).toBeVisible()
  expect((await server.records('posts')).some(one => one.content.startsWith('自家的面粉'))).toBe(false)

  await app.back()
  await expect.poll(app.address).toBe('/pages/nongyouCircle/nongyouCircle')
  await expect(app.top.getByText('今早去地里转了一圈')).toBeVisible()
  await expect(text).toHaveCount(0)
})

test('a post reported as advertising disappears for everyone but its author', async ({ app, server, openPhone }) => {
  const post = (await server.records('posts')).find(one => one.content.startsWith('特价化肥'))
  const address = `${postPage}?id=${post.id}`
  await app.setLogin('farmer')
  await app.start(address)
  await chooseInMenu(app, '举报')
  await app.tap('存在垃圾广告信息')
  await app.tap('提交')
  await expect(app.toast).toHaveText('举报成功')
  await server.command('hurry')

  await app.page.reload()
  await expect(app.toast).toHaveText('该内容已被删除或下架')
  await expect(app.top.getByText(post.content)).toHaveCount(0)

  const author = await openPhone('shopkeeper')
  await author.start(address)
  await expect(author.top.getByText(post.content)).toBeVisible()
  await expect(author.top.getByLabel(/更多|点赞|转发/)).toHaveCount(0)
  expect((await server.records('posts')).find(one => one.id === post.id).state).toBe(PostState.takenDown)
  await expect(comments(author).first().getByText('回复')).toBeVisible()
})

test('a shared post opens without a login, and every tap on it opens the app', async ({ app, server }) => {
  const [post] = (await server.records('posts')).filter(one => one.state === PostState.visible)
  const { length: likes } = await server.records('likes')
  await app.start(`/pages/nongyouCircle/nongyouCircleDetailsShare?id=${post.id}`)
  await expect(app.top.getByText(post.content)).toBeVisible()
  await expect(comments(app).first()).toContainText('1小时前')
  await expect(comments(app).getByText('举报')).toHaveCount(await comments(app).count())

  await waitForTransition(app.page)
  const { x, y } = (await app.top.getByLabel(/点赞/).boundingBox())!
  await app.page.touchscreen.tap(x + 20, y + 20)
  await expect.poll(() => app.phoneCalls('openapp')).toEqual([[expect.stringMatching(/^qinglonghe:\/\/.*\/app\/download$/)]])
  expect(await server.records('likes')).toHaveLength(likes)
  await expect.poll(app.address).toContain('nongyouCircleDetailsShare')
})
