import { expect, test } from './journey'

test('a farmer searches the knowledge base and shares an entry, which opens without a login', async ({ app, page, browser }) => {
  const queries: string[] = []
  page.on('request', request => {
    const { pathname, searchParams: fields } = new URL(request.url())
    if (pathname.endsWith('/technicalLibrary/list')) queries.push(`${fields.get('name')} ${fields.get('pageNo')}`)
  })
  await app.setLogin('farmer')
  await app.start('/pages/knowledge/knowledge-base/knowledge-base')
  await app.tap('种植技术')
  const rows = app.top.locator('button:has(strong)')
  const field = app.top.getByPlaceholder('请输入搜索内容')
  /** Scrolls until all entries have loaded. */
  const readAll = (count: number) => expect(async () => {
    await rows.last().scrollIntoViewIfNeeded()
    await expect(rows).toHaveCount(count, { timeout: 500 })
    await expect(app.top.getByText('没有更多了')).toBeVisible({ timeout: 500 })
  }).toPass()
  await readAll(23)
  await expect(rows.filter({ hasText: '花生起垄' })).toContainText('5厘米地温连续五天>15℃')

  queries.length = 0
  await field.fill(' 每亩 ')
  await field.press('Enter')
  await expect(rows).not.toHaveCount(23)
  // Typed text only counts after Enter
  await field.fill('苹果')
  await readAll(12)
  expect(queries).toEqual(['每亩 ', '每亩 2', '每亩 3'])
  await field.fill('')
  await readAll(23)
  await field.fill('苹果')

  await page.route('**/technicalLibrary/list*', route => route.abort(), { times: 1 })
  await field.press('Enter')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(field).toHaveValue('苹果')
  await field.press('Enter')
  await expect(rows.first()).toContainText('苹果树冬剪')
  await rows.first().click()

  await expect(app.top.locator('li').first()).toContainText('先去病枝')
  await app.setOutcome('wxshare', 'success')
  await app.top.getByLabel('分享').click()
  await app.tap('微信')
  await expect.poll(() => app.phoneCalls('wxshare')).toMatchObject([['friend', {
    title: '苹果树冬剪，先看树再动剪', summary: '点击查看完整内容', imageUrl: expect.stringMatching(/\/works\/prune\.svg$/),
  }]])
  await app.top.getByLabel('分享').click()
  await app.tap('生成图片')
  await app.tap('保存图片')
  await expect(app.toast).toHaveText('保存成功')

  const [[, { href }]] = await app.phoneCalls('wxshare') as [[string, { href: string }]]
  const visitor = await (await browser.newContext()).newPage()
  await visitor.goto(href)
  await expect(visitor.getByRole('heading', { name: '苹果树冬剪' })).toBeVisible()
  await visitor.goto(`${new URL(href).origin}/#/pages/knowledge/breed/breed?id=${/infoNo=(\d+)/.exec(href)![1]}`)
  await expect(visitor.getByText('先去病枝')).toBeVisible()
  await visitor.context().close()
})

test('visitors have to log in to open a category', async ({ app }) => {
  await app.start('/pages/knowledge/knowledge-base/knowledge-base')
  await app.tap('品种库')
  await expect.poll(app.address).toBe('/pages/login/login')
})
