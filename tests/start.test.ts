/*
 * These tests cover the start of the app: the size of its code, old browsers, slow requests and
 * files that fail to load. Some read dist/index.html, so the app must have been built before, with
 * a .br file beside each script that is measured. Others abort or replace single requests; where
 * they lift the route again, the app has to recover without a new start of the test.
 */
import { readFileSync, statSync } from 'node:fs'
import { expect, test } from './journey'

/** Total size of the compressed files in KB. */
const compressedSize = (files: string[]) => files.reduce((sum, file) => sum + statSync(`dist/${file}.br`).size / 1000, 0)

test('the code of the start page, the assistant and the home page stays small enough for a weak signal', () => {
  const start = readFileSync('dist/index.html', 'utf8')
  // The start page contains a line that assigns a JSON list of file lists to parts. The dot
  // doesn't match a line break, so exactly the rest of that line is parsed; a semicolon at its end
  // would make JSON.parse throw.
  const [assistant, home] = JSON.parse(/const parts = (.+)/.exec(start)![1]!) as string[][]
  expect(compressedSize([...start.matchAll(/(?:src|href)="\.\/(assets[^"]+\.js)"/g)].map(([, file]) => file!))).toBeLessThan(75)
  expect(compressedSize(assistant!)).toBeLessThan(35)
  expect(compressedSize(home!)).toBeLessThan(30)
})

test('an old phone gets the functions that its browser lacks, and nobody else loads them', async ({ app, page }) => {
  const loaded: string[] = []
  page.on('request', request => loaded.push(request.url()))
  await app.start('/pages/index/index')
  await expect(app.top.getByText('找农机', { exact: true })).toBeVisible()
  // The list is checked after the home page has been drawn, so the requests needed for that are
  // already in it.
  expect(loaded.filter(url => url.includes('oldPhones'))).toEqual([])

  // An init script runs before the page's own scripts, but only on later loads. The reload below
  // is therefore the first one on which the app meets a browser without these functions.
  await page.addInitScript(() => {
    for (const name of ['at', 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced']) Reflect.deleteProperty(Array.prototype, name)
    for (const name of ['at', 'replaceAll']) Reflect.deleteProperty(String.prototype, name)
    Reflect.deleteProperty(Object, 'hasOwn')
    Reflect.deleteProperty(window, 'ResizeObserver')
    Reflect.deleteProperty(HTMLElement.prototype, 'inert')
    // The browser still knows its CSS features, but the app is told that it lacks them and has to
    // use its replacements.
    CSS.supports = () => false
  })
  await page.reload()
  await app.tap('找农机')
  await expect(app.top.getByText(/￥\s*\d/).first()).toBeVisible()
  // --cqh is a hundredth of the window's height: for 640 pixels it must be 6.4px, and 6.4 × 100 -
  // 640 = 0.
  expect(await app.top.locator('.page-window').evaluate(({ style, clientHeight }: HTMLElement) => parseFloat(style.getPropertyValue('--cqh')) * 100 - clientHeight)).toBeCloseTo(0)
  // Here a form that is being sent has this attribute, and keeps it as "false" afterwards
  await app.top.evaluate(top => top.insertAdjacentHTML('beforeend', '<p inert="true"></p><p inert="false"></p>'))
  // The value of the attribute must decide. A rule that only asks whether the attribute exists
  // would also block the element with "false".
  for (const [value, events] of [['true', 'none'], ['false', 'auto']] as const) {
    await expect(app.top.locator(`[inert=${value}]`)).toHaveCSS('pointer-events', events)
  }
})

test('the home page shows its tiles and first offers at once, even while its own requests are slow', async ({ app, page }) => {
  const answers = ['getListByState', 'queryWorkListApp'].map(name => page.waitForResponse(response => response.url().includes(name)))
  await app.start()
  // Both replies have to be in before all requests are held. What the home page shows afterwards
  // can then only come from data that is already loaded.
  await Promise.all(answers)
  const sendResponses = await app.holdRequests()
  await app.top.getByText('跳过').click()
  await app.top.getByLabel('首页').click()
  await expect(app.top.getByText('找农机', { exact: true })).toBeVisible()
  await expect(app.top.getByText(/￥\s*\d/).first()).toBeVisible()
  sendResponses()
})

test('the home page works without any offers', async ({ app, page }) => {
  await page.route('**/queryWorkListApp*', route => route.fulfill({ json: { success: true, code: 200, result: [] } }))
  await app.start('/pages/index/index')
  await expect(app.top.getByText('暂无数据')).toBeVisible()
  await app.tap('找农机')
  await expect.poll(app.address).toContain('machinery')
})

test('if the first styles get lost on the way, the app asks for them again', async ({ app, page }) => {
  // The name of the file contains a part that changes with the build, so it is read from the start
  // page.
  const [styles] = /assets\/index-[\w-]+\.css/.exec(readFileSync('dist/index.html', 'utf8'))!
  // Two requests are aborted, then the route no longer applies and the next one gets through.
  await page.route(`**/${styles}`, route => route.abort(), { times: 2 })
  await app.start('/pages/index/index')
  await expect(page.locator('.phone')).toHaveCSS('position', 'fixed')
})

test('the assistant shows a network error if its code fails to load, and opens after a reload', async ({ app, page }) => {
  await page.route(/\/assets\/(conversation|answers)-/, route => route.abort())
  await app.setLogin('worker')
  await app.start('/pages/kbot/pop')
  await expect(app.top.getByText('返回')).toBeVisible()
  await expect(app.top.getByText('暂无网络连接')).toBeVisible()
  // unroute needs the same pattern as route above, or the files would stay blocked and the reload
  // would fail again.
  await page.unroute(/\/assets\/(conversation|answers)-/)
  await app.tap('重新加载')
  await expect(app.top.getByText('按住说话')).toBeVisible()
})

test('if the code that shows answers fails to load, the next tap loads it', async ({ app, page }) => {
  await page.route(/\/assets\/answers-/, route => route.abort())
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  await app.top.getByLabel('打字').click()
  // The wait begins before the question is sent. The route is lifted only after the request has
  // failed, or the code might arrive at the first attempt and nothing would be tested.
  const lost = page.waitForEvent('requestfailed', request => request.url().includes('/assets/answers-'))
  await app.top.getByPlaceholder('有什么问题尽管问我~').fill('小麦什么时候浇水')
  await page.keyboard.press('Enter')
  await lost
  await page.unroute(/\/assets\/answers-/)
  await app.top.getByText('我是穗灵儿！').click()
  await expect(app.top.getByText('小麦什么时候浇水')).toBeVisible()
})
