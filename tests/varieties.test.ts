import { chineseKeyboard, expect, test } from './journey'

const library = '/pages/knowledge/knowledge-base/new-base'

test('a farmer filters and searches the crop varieties, opens one and shares it', async ({ app, page }) => {
  const requests: Record<string, string>[] = []
  page.on('request', request => {
    const { pathname, searchParams } = new URL(request.url())
    if (pathname.endsWith('/varietyDetail/getList')) requests.push(Object.fromEntries(searchParams))
  })
  await app.setLogin('farmer')
  await app.start(library)
  const rows = app.top.locator('.van-cell--clickable')
  const openFilter = app.top.getByRole('button', { name: '筛选' })
  const all = { cropVariety: '小麦', varietyType: '1', date: '', exitNot: '', geneticallyModified: '', approvedName: '' }
  await expect(rows).toHaveCount(15)
  expect(requests[0]).toMatchObject({ ...all, pageNo: '1', pageSize: '15' })

  await openFilter.click()
  const [from, to] = await app.top.getByPlaceholder('时间区间').all()
  await app.tap('更早-2000')
  await expect(to!).toBeDisabled()
  await app.tap('更早-2000')
  await from!.fill('2005')
  await app.tap('2020-至今')
  await expect(app.toast).toHaveText('您已输入审定年份')
  await app.tap('完成')
  await expect(rows.first()).toHaveText('济麦22')
  expect(requests.at(-1)).toMatchObject({ ...all, date: '2005-', pageNo: '1' })

  // A filter that is closed without confirming does not affect the next page of the list
  await openFilter.click()
  await app.tap('退出审定')
  await app.top.getByLabel('关闭').click()
  await rows.last().scrollIntoViewIfNeeded()
  await expect.poll(() => requests.at(-1)).toMatchObject({ ...all, date: '2005-', pageNo: '2' })
  await openFilter.click()
  await app.tap('重置')
  await expect.poll(() => requests.at(-1)).toMatchObject({ ...all, pageNo: '1' })

  // A late response for the crop that was chosen before is dropped
  let sendLateResponse = () => {}
  const mayRespond = new Promise<void>(resolve => (sendLateResponse = resolve))
  await page.route(url => url.searchParams.get('cropVariety') === '玉米', async route => {
    await mayRespond
    await route.continue()
  })
  await app.tap('玉米')
  await app.tap('大豆')
  await expect(rows.first()).toHaveText('中黄13')
  const lateResponse = page.waitForResponse(response => response.url().includes(encodeURIComponent('玉米')))
  sendLateResponse()
  await (await lateResponse).finished()
  await expect(rows.first()).toHaveText('中黄13')

  await app.top.getByPlaceholder('请输入品种名称/审定编号').fill(' 国审豆2013 ')
  await page.keyboard.press('Enter')
  await expect(rows).toHaveText(['齐黄34'])
  await rows.click()
  await expect(app.top.locator('.van-cell').filter({ hasText: '是否退出' })).toContainText('否')
  await expect(app.top.getByText('退出批次')).toHaveCount(0)
  await app.tap('特征特性')
  await expect(app.top.getByText('高蛋白，耐涝')).toBeVisible()
  await app.tap('确定')

  await app.setOutcome('wxshare', 'success')
  await app.top.getByLabel('分享').click()
  await app.tap('微信')
  await expect.poll(() => app.phoneCalls('wxshare')).toMatchObject([['friend', { title: '齐黄34', imageUrl: expect.stringContaining('%E9%BB%98%E8%AE%A4%E5%9B%BE.png') }]])
  await app.top.getByLabel('分享').click()
  const poster = page.waitForRequest('**/createPosterImage')
  await app.tap('生成图片')
  expect((await poster).postDataJSON()).toMatchObject({ mainImage: '/produce/soybean.svg', title: '齐黄34' })
  await app.tap('保存图片')
  await expect(app.toast).toHaveText('保存成功')
})

test('a visitor can browse the crop varieties, but has to log in to open one', async ({ app }) => {
  await app.start(library)
  await app.tap('引用备案品种')
  await app.tap('水稻')
  await app.tap('青禾稻303')
  await expect.poll(app.address).toBe('/pages/login/login')
})

test('the variety index lists the names of all crops, of one crop or of a search', async ({ app }) => {
  await app.start('/pages/knowledge/knowledge?id=1&name=作物品种库')
  const names = app.top.locator('.letter-names button')
  await expect(names.first()).toHaveText('百农207')
  await app.top.getByLabel('选择品种').click()
  await app.top.locator('.van-popup').getByText('大豆').click()
  await app.tap('确认')
  await expect(names.last()).toHaveText('中黄13')
  await expect(app.top.locator('nav').getByText('大豆')).toHaveAttribute('aria-pressed', 'true')
  await app.top.getByPlaceholder('搜索知识库').fill('登海')
  await expect(names).toHaveText(['登海605'])
  await app.tap('全部')
  await expect(names.first()).toHaveText('百农207')
  await names.first().click()
  await expect(app.top.getByText('国审麦2013010')).toBeVisible()
})

test('a variety far down the list can be tapped while the letters of a search are no words yet', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/knowledge/knowledge?id=1&name=作物品种库')
  const last = app.top.locator('.letter-names button').last()
  await last.scrollIntoViewIfNeeded()
  await app.top.getByPlaceholder('搜索知识库').focus()
  await (await chineseKeyboard(page)).compose('xiaomai')
  await last.tap()
  await expect.poll(app.address).toContain('/pages/knowledge/breed/breed')
})

test('sliding along the letter index shows the letter under the finger, and nothing beyond the last letter', async ({ app }) => {
  await app.start('/pages/knowledge/nodeKnow/nodeKnow')
  const index = app.top.locator('nav')
  const touch = (type: string, y: number) => index.evaluate((nav, [name, below]) => {
    const finger = new Touch({ identifier: 1, target: nav, clientX: 350, clientY: nav.getBoundingClientRect().top + below })
    nav.dispatchEvent(new TouchEvent(name, { changedTouches: [finger], cancelable: true }))
  }, [type, y] as const)
  const bubble = app.top.locator('output')
  await touch('touchstart', 0)
  for (const [y, letter] of [[45, 'C'], [-5, 'C'], [519, 'Z'], [521, 'Z']] as const) {
    await touch('touchmove', y)
    await expect(bubble).toHaveText(letter)
  }
  await touch('touchend', 521)
  await expect(bubble).toBeHidden()
})
