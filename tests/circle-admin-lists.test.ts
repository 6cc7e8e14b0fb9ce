import { type App, expect, test } from './journey'

const card = ({ top }: App, text: string | RegExp = /./) => top.locator('.record-card', { hasText: text })
const menu = ({ top }: App) => top.locator('menu button')

test('an operator filters the approvals, scrolls to the end, and returns from a post to the same scroll position', async ({ app, page, server }) => {
  const approvals = await server.records('postApprovals')
  const passed = approvals.filter(one => one.state === 2)
  await app.setLogin('operator')
  await app.start('/pages/nongyouCircle/index')
  await expect(app.top.locator('.van-badge')).toHaveText(String(approvals.filter(one => one.state === 1).length))
  await app.tap('农友圈审核')
  await expect(card(app).first()).toContainText(approvals[0].content)

  await app.tap('筛选')
  await app.tap('审核状态：')
  await app.top.locator('.van-picker').getByText('通过').click()
  await app.tap('确认')
  await expect(app.top.locator('.van-picker')).toBeHidden()
  await app.tap('查询')
  await expect(app.top.locator('form')).toBeHidden()

  const queries: string[] = []
  page.on('request', request => {
    const { pathname, searchParams } = new URL(request.url())
    if (pathname.endsWith('reviewRecordNongyouCircle/list')) queries.push(['state', 'pageNo', 'pageSize'].map(name => searchParams.get(name)).join())
  })
  const last = card(app, passed.at(-1).content)
  await expect(async () => {
    await app.top.locator('.page-scroller').evaluate(one => one.scrollTo(0, one.scrollHeight))
    await expect(app.top.getByText('已经没有了')).toBeInViewport({ timeout: 500 })
    await expect(last).toBeInViewport({ timeout: 500 })
  }).toPass()
  const pages = Math.ceil(passed.length / 10)
  expect(queries.at(-1)).toBe(`2,${pages},10`)

  const positionBefore = await last.boundingBox()
  await last.click()
  await expect.poll(app.address).toBe(`/pages/nongyouCircle/nongyouCircleDetailssp?id=${passed.at(-1).id}`)
  await app.back()
  await expect.poll(() => queries.at(-1)).toBe(`2,1,${pages}0`)
  await expect(app.top.getByText('已经没有了')).toBeInViewport()
  await expect.poll(() => last.boundingBox()).toEqual(positionBefore)

  await last.getByLabel('删除').click()
  await app.tap('取消')
  await expect(app.top.getByText('是否确认删除?')).toBeHidden()
  await last.getByLabel('删除').click()
  await app.tap('确定')
  await expect(app.toast).toHaveText('删除成功')
  await expect(last).toHaveCount(0)
  expect((await server.records('postApprovals')).length).toBe(approvals.length - 1)
})

test('a post that an operator takes down is missing in the feed until it is published again', async ({ app, openPhone }) => {
  const reader = await openPhone('neighbour')
  const expectInFeed = async (count: number) => {
    await reader.start('/pages/nongyouCircle/nongyouCircle')
    await reader.page.reload()
    await expect(reader.top.locator('.post-card').first()).toBeVisible()
    await expect(reader.top.locator('.post-card', { hasText: '玉米收割机下地试了试' })).toHaveCount(count)
  }
  await expectInFeed(1)

  await app.setLogin('operator')
  await app.start('/pages/nongyouCircle/nongyouCircleManage')
  const post = card(app, '玉米收割机下地试了试')
  await post.getByText('操作').click()
  await expect(menu(app)).toHaveText(['编辑', '下架'])
  // While a menu is open, the button of another card only closes it
  await card(app).first().getByText('操作').click()
  await expect(menu(app)).toHaveCount(0)

  await post.getByText('操作').click()
  await menu(app).getByText('下架').click()
  await expect(post).toContainText('已下架')
  await expect(menu(app)).toHaveCount(0)
  await expectInFeed(0)

  await post.getByText('操作').click()
  await expect(menu(app)).toHaveText(['编辑', '上架'])
  await menu(app).getByText('上架').click()
  await expect(post).toContainText('审核通过')
  await expectInFeed(1)
})

test('a refused search keeps the list and the entered filter', async ({ app, page }) => {
  await app.setLogin('operator')
  await app.start('/pages/nongyouCircle/nongyouCircleManage')
  await expect(card(app).first()).toBeVisible()
  const texts = await card(app).locator('.content').allTextContents()
  await app.tap('筛选')
  const content = app.top.getByLabel('内容：')
  await content.fill('大蒜')
  await page.route(/nongyouCircle\/list.*content=%/, route => route.fulfill({ json: { success: false, code: 500, message: '服务繁忙' } }), { times: 1 })
  await app.tap('查询')
  await expect(app.toast).toHaveText('服务繁忙')
  await expect(content).toHaveValue('大蒜')
  await app.tap('筛选')
  await expect(content).toBeHidden()

  // The next page still belongs to the unfiltered list
  const next = page.waitForRequest(/nongyouCircle\/list.*pageNo=2/)
  await app.top.locator('.page-scroller').evaluate(one => one.scrollTo(0, one.scrollHeight))
  expect((await next).url()).toContain('content=&')
  await app.top.locator('.page-scroller').evaluate(one => one.scrollTo(0, 0))
  await expect(card(app).first()).toContainText(texts[0]!)

  await app.tap('筛选')
  await app.tap('查询')
  await expect(content).toBeHidden()
  await expect(card(app).first()).toContainText('大蒜')
})
