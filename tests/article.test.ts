/*
 * Checks the article page and its shared version: likes and favourites, reading aloud, comments,
 * sharing, and loading while requests are slow or fail. The tests take an article from the
 * server's records, open it by its id, and compare the page with those records or with the calls
 * that reached the simulated phone. Delayed, held and aborted requests force an order of events
 * that would otherwise depend on chance. They are set before the step whose requests they should
 * affect.
 */
import { people } from '../server/seed/users'
import { expect, test } from './journey'

const articlePage = '/pages/textual/textual'

test('a double tap likes an article only once, and a like or favourite is removed only after a confirmation', async ({ app, server }) => {
  const [article] = await server.records('news')
  // A like or favourite is stored with the id of its article, so counting records with this id
  // gives the number on the button. Each call asks the server again, which allows a comparison
  // before and after a tap.
  const countOf = async (name: 'likes' | 'favourites') => (await server.records(name)).filter(one => one.id === article.id).length
  const likes = await countOf('likes')
  const favourites = await countOf('favourites')
  // Delays the response, so that the second tap of the double tap comes first
  await app.page.route('**/informationLikes/add', async route => {
    await app.page.waitForTimeout(300)
    await route.continue()
  })
  await app.setLogin('newcomer')
  await app.start(`${articlePage}?id=${article.id}`)

  const like = app.top.getByRole('button', { name: '点赞' })
  await expect(like).toHaveText(`点赞${likes}`)
  await like.dblclick()
  await expect(app.toast).toHaveText('已点赞')
  await expect(like).toHaveText(`点赞${likes + 1}`)
  // The button could show the right number while the server has stored two likes, so both are
  // compared.
  expect(await countOf('likes')).toBe(likes + 1)

  const favourite = app.top.getByRole('button', { name: '收藏' })
  await favourite.click()
  await expect(app.toast).toHaveText('收藏成功')
  await expect(favourite).toHaveText(`收藏${favourites + 1}`)

  await like.click()
  await app.dialog.getByText('取消', { exact: true }).click()
  // Waits until the dialog has closed. Otherwise the next check could pass before the cancelled
  // removal had any chance to change the number.
  await expect(app.dialog).toHaveCount(0)
  await expect(like).toHaveText(`点赞${likes + 1}`)
  await favourite.click()
  await expect(app.dialog).toContainText('确定取消收藏吗?')
  await app.dialog.getByText('确定', { exact: true }).click()
  await expect(app.toast).toHaveText('已取消')
  await expect(favourite).toHaveText(`收藏${favourites}`)
  // On the server too, the like has survived the cancelled dialog and the confirmed removal has
  // deleted the favourite.
  expect([await countOf('likes'), await countOf('favourites')]).toEqual([likes + 1, favourites])

  // A failed request removes nothing
  await app.page.route('**/deleteCollectOrFollowOrLike', route => route.abort())
  await like.click()
  await app.dialog.getByText('确定', { exact: true }).click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(like).toHaveText(`点赞${likes + 1}`)
  await expect(like).toHaveAttribute('aria-pressed', 'true')
})

test('tapping like before an earlier like has loaded does not count it twice', async ({ app, server }) => {
  // Picks an article that the farmer has already liked. Likes also exist for other kinds of
  // records, hence the check of the kind.
  const { id } = (await server.records('likes')).find(one => one.kind === 'news' && one.createBy === people.farmer.id)
  const likes = (await server.records('likes')).filter(one => one.id === id).length
  await app.setLogin('farmer')
  // Holds the response that tells whether the user has liked the article, so the button still
  // looks unpressed when it is tapped.
  const release = await app.holdRequests('**/queryIsCollectOrIsFollowOrIsLike*')
  await app.start(`${articlePage}?id=${id}`)
  const like = app.top.getByRole('button', { name: '点赞' })
  await expect(like).toHaveText(`点赞${likes}`)
  await like.click()
  await expect(app.toast).toHaveText('已点赞')
  release()
  await expect(like).toHaveAttribute('aria-pressed', 'true')
  // Waiting for the message to go gives a wrong extra like time to appear before the number is
  // compared. The number already includes the farmer's earlier like, so it has to stay the same.
  await expect(app.toast).toBeHidden()
  await expect(like).toHaveText(`点赞${likes}`)
})

test('reading aloud continues while other pages cover the article, and stops when it closes', async ({ app, server }) => {
  // Replaces Audio before the page's own scripts run, so that each player the page creates is
  // recorded. Such a player need not be part of the document, where a locator could find it. The
  // class still extends the browser's Audio, because it is evaluated before the assignment.
  await app.page.addInitScript(() => {
    const readings: HTMLAudioElement[] = []
    Object.assign(window, { readings, Audio: class extends Audio {
      constructor(src?: string) {
        super(src)
        readings.push(this)
      }
    } })
  })
  // Gives one value for each player, so [true] also means that no second player was created.
  const isPlaying = () => app.page.evaluate(() => (window as never as { readings: HTMLAudioElement[] }).readings.map(one => !one.paused))
  const [article] = await server.records('news')
  // This user has written no comments, so every comment can be reported
  await app.setLogin('newcomer')
  await app.start()
  // Changing only the hash opens the article above the start page without reloading the document.
  // This keeps the recorded players and leaves a page to return to.
  await app.page.evaluate(address => (location.hash = address), `${articlePage}?id=${article.id}`)
  await app.top.getByLabel('朗读').click()
  await expect.poll(isPlaying).toEqual([true])

  await app.top.getByLabel('更多').first().click()
  await app.tap('举报')
  await expect.poll(app.address).toContain('/report')
  expect(await isPlaying()).toEqual([true])

  await app.back()
  await app.top.getByLabel('暂停朗读').click()
  await expect.poll(isPlaying).toEqual([false])
  await app.top.getByLabel('朗读').click()
  await expect.poll(isPlaying).toEqual([true])
  await app.top.getByLabel('返回').click()
  await expect.poll(isPlaying).toEqual([false])
})

test('an article waits ten seconds at most for what cleans its text, and shows plain words until it comes', async ({ app, page, server }) => {
  // An image shows which version is visible: the plain words have none, the cleaned text does.
  const article = (await server.records('news')).find(one => one.informationalContent.includes('<img'))
  const release = await app.holdRequests('**/purify*')
  // The clock has to be replaced before the page starts its timers.
  await page.clock.install()
  await app.start(`${articlePage}?id=${article.id}`)
  const text = app.top.locator('.rich-text')
  // The page may start its timer later than the first jump of the clock, so each try moves the
  // clock ten seconds further until some text appears.
  await expect(async () => {
    await page.clock.runFor(10_000)
    await expect(text).toHaveText(/./, { timeout: 500 })
  }).toPass()
  await expect(text.locator('img')).toHaveCount(0)
  release()
  await expect(text.locator('img').first()).toBeVisible()
})

test('a shared article opens without a login, and every tap on it opens the app', async ({ app, server, openPhone }) => {
  const article = (await server.records('news')).find(one => one.informationalContent.includes('<video'))
  // A second phone shares the article with a login, while the first one stays a visitor and opens
  // the link.
  const reader = await openPhone('farmer')
  await reader.start(`${articlePage}?id=${article.id}`)
  await reader.setOutcome('wxshare', 'success')
  await reader.top.getByLabel('分享').click()
  await reader.tap('微信')
  await expect.poll(() => reader.phoneCalls('wxshare')).toMatchObject([['friend', { title: '青垄禾', summary: article.informationName }]])
  const [[, { href }]] = await reader.phoneCalls('wxshare') as [[string, { href: string }]]

  await app.page.goto(href)
  await expect(app.top.locator('h1')).toHaveText(article.informationName)
  await expect(app.top.locator('video')).toHaveCount(1)
  const end = app.top.getByText('已显示全部评论')
  await expect(end).toBeVisible()
  // The end has to be out of view at first, or the scrolling below would prove nothing.
  await expect(end).not.toBeInViewport()
  // The wheel scrolls whatever lies under the mouse, so the mouse has to be over the page.
  await app.page.mouse.move(180, 400)
  // Content that loads late pushes the end down again
  await expect(async () => {
    await app.page.mouse.wheel(0, 5000)
    await expect(end).toBeInViewport({ timeout: 500 })
  }).toPass()
  // With force, Playwright does not insist that the element itself receives the tap, which matters
  // if something lies above it.
  await end.click({ force: true })
  await app.top.locator('video').click({ force: true })
  // Two taps give two equal calls. The pattern leaves the host open, since it depends on where the
  // server runs.
  expect(await app.phoneCalls('openapp')).toEqual(Array(2).fill([expect.stringMatching(/^qinglonghe:\/\/.+\/app\/download$/)]))
  await expect.poll(app.address).toBe(`/pages/share/textualShare?id=${article.id}`)
})

test('an official announcement has no comments and no likes, neither in the app nor on its shared page', async ({ app, server }) => {
  const notice = (await server.records('news')).find(one => one.informationName.includes('谨防冒充客服'))
  for (const address of [articlePage, '/pages/share/textualShare']) {
    await app.start(`${address}?id=${notice.id}`)
    // The title and the label have to be visible first, because a page that is still loading shows
    // no comments or likes either.
    await expect(app.top.locator('h1', { hasText: notice.informationName })).toBeVisible()
    await expect(app.top.getByText('官方发布')).toBeVisible()
    await expect(app.top.getByText(/评论|点赞/)).toHaveCount(0)
  }
})

test('an article loads after a network error, and visitors have to log in to comment or like', async ({ app, server }) => {
  const [article] = await server.records('news')
  const operations = /newsInformation|getDictValue/
  await app.page.route(operations, route => route.abort())
  await app.start(`${articlePage}?id=${article.id}`)
  await expect(app.top.getByText('重新加载')).toBeVisible()
  await app.page.unroute(operations)
  await app.tap('重新加载')
  await expect(app.top.getByText('头条', { exact: true })).toBeVisible()

  const comment = app.top.getByPlaceholder('写下您的评论吧')
  await comment.fill('说得明白')
  await comment.press('Enter')
  await expect(app.toast).toHaveText('请先登录')
  // The refused comment stays in the field, so the visitor does not have to type it again.
  await expect(comment).toHaveValue('说得明白')
  await app.top.getByRole('button', { name: '点赞' }).click()
  await expect.poll(app.address).toBe('/pages/login/login')
})
