/*
 * Checks for which day and city the price board asks, when it asks again, and how it shows the
 * reply. Where the date matters, the clock is fixed before the page starts, and the header, the
 * rows and the requests are compared with it. Dates come in two forms: the board's own day is
 * padded, as in 2026-03-05, while a picked day is not, as in 2025-8-9.
 */
import { expect, test } from './journey'

const board = '/pages/agriculturalProducts/agriculturalProducts'
const noPrices = '本日暂无农产品统计,请耐心等待'

test('the price board shows the prices of a day and a city, and loads new prices when the user changes either', async ({ app, page }) => {
  // Grows during the whole test, and the checks below rely on positions: 0 and 1 are the first
  // load, 2 and 3 the changed date, 4 the changed city.
  const requests: Record<string, string>[] = []
  page.on('request', request => {
    const { pathname, searchParams } = new URL(request.url())
    if (pathname.endsWith('/agriculturalProducts/list')) requests.push(Object.fromEntries(searchParams))
  })
  const rows = app.top.locator('tbody tr')
  const head = app.top.locator('header').last()
  // Playwright cannot scroll to the outer rows of a picker column, so the click is sent directly
  const chooseInPicker = (words: string) => app.top.getByText(words, { exact: true }).dispatchEvent('click')

  await page.clock.setFixedTime('2026-03-05T10:00:00+08:00')
  // The text 'null' in the address has to count as no date, so the fixed day is asked for.
  await app.start(`${board}?releaseDate=null`)
  await expect(rows).toHaveCount(18)
  await expect(app.top.getByText('没有更多了')).toBeVisible()
  // 18 rows at 10 per page take two requests. toMatchObject also compares the array length, so a
  // third would fail.
  expect(requests).toMatchObject([
    { pageNo: '1', pageSize: '10', releaseDate: '2026-03-05', productsState: '1', areaProvince: '370000000000', areaCity: '371700000000' },
    { pageNo: '2' },
  ])

  await app.tap('2026-03-05')
  const wheels = app.top.locator('.van-picker-column')
  await expect(wheels.nth(1).getByRole('button').last()).toHaveText('3月')
  await expect(wheels.nth(2).getByRole('button').last()).toHaveText('5日')
  await chooseInPicker('2025年')
  await chooseInPicker('8月')
  await chooseInPicker('9日')
  await app.tap('确定')
  await expect(head).toHaveText('菏泽市2025-8-9')
  await expect(rows).toHaveCount(18)
  expect(requests[2]).toMatchObject({ pageNo: '1', releaseDate: '2025-8-9' })

  await app.tap('菏泽市')
  await app.top.getByRole('tab', { name: '山东省' }).click()
  await app.tap('河南省')
  await expect(app.top.getByRole('tab', { name: '请选择' })).toBeVisible()
  await app.back()
  await expect(app.top.getByRole('tab')).toHaveCount(0)
  await app.tap('菏泽市')
  await expect(app.top.getByRole('menuitemradio', { checked: true }).filter({ visible: true })).toHaveText('菏泽市')
  // Still two loads of two pages: looking at another province and closing the picker must not ask
  // for prices.
  expect(requests).toHaveLength(4)
  await app.tap('济南市')
  await expect(head).toHaveText('济南市2025-8-9')
  await expect(rows).toHaveCount(18)
  expect(requests[4]).toMatchObject({ pageNo: '1', releaseDate: '2025-8-9', areaProvince: '370000000000', areaCity: '370100000000' })
})

test('who comes back to the price board on the next day sees the new prices, unless another day was chosen', async ({ app, page }) => {
  // The fixed clock stands still, so the day changes only while the page is hidden, and the page
  // has to notice it when it is shown again.
  const returnOn = async (day: string) => {
    await app.setVisibility('hidden')
    await page.clock.setFixedTime(`${day}T08:00:00+08:00`)
    await app.setVisibility('visible')
  }
  const head = app.top.locator('header').last()
  await page.clock.setFixedTime('2026-02-28T20:00:00+08:00')
  await app.start(board)
  await expect(head).toHaveText('菏泽市2026-02-28')
  const asked = page.waitForRequest(/agriculturalProducts\/list.*releaseDate=2026-03-01/)
  await returnOn('2026-03-01')
  await asked
  await expect(head).toHaveText('菏泽市2026-03-01')

  await app.tap('2026-03-01')
  await app.top.getByText('2月', { exact: true }).dispatchEvent('click')
  await app.tap('确定')
  await expect(head).toHaveText('菏泽市2026-2-1')
  await returnOn('2026-03-02')
  await expect(head).toHaveText('菏泽市2026-2-1')

  // Who has gone back to the present day by hand sees the next one, too
  await app.tap('2026-2-1')
  // The picked day equals the fixed day, 2 March, so the board follows the calendar again and the
  // next return moves it to 3 March.
  for (const part of ['3月', '2日']) await app.top.getByText(part, { exact: true }).dispatchEvent('click')
  await app.tap('确定')
  await expect(head).toHaveText('菏泽市2026-3-2')
  await returnOn('2026-03-03')
  await expect(head).toHaveText('菏泽市2026-03-03')
})

test('a day without prices says so, and a region list that failed to load is loaded again when the region picker opens', async ({ app, page }) => {
  // The first two requests for the region list fail and later ones get through, so the second
  // opening of the picker has to recover without a restart of the page.
  await page.route('**/provincialMunicipalLevel*', route => route.abort(), { times: 2 })
  await app.start(`${board}?releaseDate=2025-2-31`)
  await expect(app.top.getByText(noPrices)).toBeVisible()
  await expect(app.top.getByText('没有更多了')).toBeHidden()

  await app.tap('菏泽市')
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.back()
  await app.tap('菏泽市')
  await expect(app.top.getByRole('tab', { name: '菏泽市' })).toBeVisible()
})

test('the price board marks rising and falling prices with an arrow', async ({ app, page }) => {
  const records = ['1.5', '-3.2', '0', '--', 2].map((productsPictureContrast, index) => ({ id: index, productsPictureContrast }))
  await page.route('**/agriculturalProducts/list?*', route => route.fulfill({ json: { success: true, code: 200, result: { records, pages: 1 } } }))
  await app.start(board)
  const changes = app.top.locator('td:last-child')
  await expect(changes).toHaveText(['1.5%', '-3.2%', '0%', '--%', '2%'])
  // The arrow is a CSS pseudo-element, which toHaveText does not see. The browser reports its
  // content with quotes, and 'none' where there is no arrow. This read does not retry, so the text
  // check before it has to wait for the rows.
  expect(await changes.evaluateAll(cells => cells.map(cell => getComputedStyle(cell, '::before').content))).toEqual(['"↑"', '"↓"', 'none', 'none', '"↑"'])
})
