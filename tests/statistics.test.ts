/*
 * The tests open the statistics page as an operator and check its counters, charts and date
 * fields. Some control the order of events by holding back or aborting single requests, so that an
 * outdated reply or a failure meets a newer choice. Expected values are derived from what the page
 * showed before, or from the current year, because the numbers change with time and data.
 */
import { expect, test } from './journey'

const address = '/pages/mine/auditView/download/download'

test('the statistics include new users when the operator returns to the app', async ({ app, page, server }) => {
  await app.setLogin('operator')
  await app.start(address)
  const counts = app.top.locator('dl div').filter({ hasText: '今日新增' }).locator('dd')
  // Waits for the real count. Reading a 0 here would make the percentage below a division by zero.
  await expect(counts.first()).not.toHaveText('0')
  await expect(counts.last()).toHaveText('↓ 0%')
  const before = Number(await counts.first().textContent())

  // The user is registered directly at the server, so the page can learn of it only by loading its
  // numbers again.
  const reply = await page.request.post(`${server.address}/sys/user/register2`, { data: { phone: '13900000001', password: 'abc12345' } })
  expect(await reply.json()).toMatchObject({ success: true })
  await app.pauseAndResume()
  // If the count was 4, it becomes 5, and the growth is 100 / 4 = 25 %.
  await expect(counts).toHaveText([String(before + 1), `↑ ${Math.round(100 / before)}%`])
})

test('each chart shows the range that was chosen last, and keeps its data when a request fails', async ({ app, page }) => {
  const [line, columns, rose] = [0, 1, 2].map(index => app.top.locator('section').nth(index))
  // Only requests for days are held, and the hold must exist before the page starts. The rose
  // chart has to appear meanwhile, so the charts mustn't wait for each other.
  const sendDays = await app.holdRequests('**/selectUserGroupByDate*groupByDimension=0*')
  await app.setLogin('operator')
  await app.start(address)
  await expect(rose!).toContainText('天气预报')
  await expect(line!).toContainText('加载中...')

  await app.tap('按日查询')
  await app.dialog.getByText('按年查询').click()
  const year = String(new Date().getFullYear())
  await expect(line!).toContainText(year)
  // back runs from 0 to 7, so the columns cover eight years, the current one included.
  for (let back = 0; back < 8; back++) await expect(columns!.getByText(String(Number(year) - back), { exact: true })).toBeVisible()
  const lateResponse = page.waitForResponse(/selectUserGroupByDate.*groupByDimension=0/)
  sendDays()
  // finished() resolves when the whole body has arrived. From then on the outdated days could
  // replace the year in the chart, which the next check rules out.
  await (await lateResponse).finished()
  await expect(line!).toContainText(year)

  await page.route(/getDataByAWeek/, route => route.abort())
  await app.top.getByPlaceholder('请输入开始年份').fill('2021')
  await app.top.getByPlaceholder('请输入结束年份').fill('2022')
  await app.tap('查询')
  await expect(app.toast).toHaveText('柱状图数据加载失败')
  // The two charts fare differently: the line shows the new years, while the columns lost their
  // request and keep the old drawing.
  await expect(line!.getByText('2021')).toBeVisible()
  await expect(line!.getByText(year)).toHaveCount(0)
  await expect(columns!.locator('svg')).toBeVisible()
  await expect(columns!).not.toContainText('加载中...')

  await app.top.getByPlaceholder('请输入开始年份').fill('2010')
  await page.unroute(/getDataByAWeek/)
  await app.tap('查询')
  // From 2010 to 2022 are 12 years, which is more than the allowed 7. The page then puts the
  // current year back into the end field and into the line chart.
  await expect(app.toast).toHaveText('输入的年份差距不能超过7年')
  await expect(app.top.getByPlaceholder('请输入结束年份')).toHaveValue(year)
  await expect(line!.getByText(year)).toBeVisible()
})

test('choosing a start date clears the end date, and choosing an end date loads the days in between', async ({ app, page }) => {
  await app.setLogin('operator')
  await app.start(address)
  const [start, end] = [0, 1].map(index => app.top.locator('form button').nth(index))
  const first = await start!.textContent()
  await start!.click()
  await app.tap('确认')
  await expect(end!).toHaveText('结束时间')
  await end!.click()
  // The start date was confirmed without a change, so the text read from its button before is the
  // startTime to expect.
  const rangeRequest = page.waitForRequest(request => request.url().includes('selectPie') && request.url().includes(`startTime=${first}`))
  await app.tap('确认')
  await rangeRequest
  await expect(end!).toHaveText(/^\d{4}-\d\d-\d\d$/)

  await app.top.locator('section').nth(1).locator('.chart').click()
  await expect(app.top.locator('.van-toast')).toHaveText(/^\d\d: \d+$/)
})

test('the charts fit the screen again after the phone was turned to its side and back', async ({ app, page }) => {
  await app.setLogin('operator')
  await app.start(address)
  const drawing = app.top.locator('.chart svg').first()
  // The drawing is 56 pixels narrower than the screen in both positions: 812 - 56 = 756 and 375 -
  // 56 = 319. The wide one comes first, so the chart also has to shrink again.
  for (const [width, height, drawn] of [[812, 375, 756], [375, 812, 319]] as const) {
    await page.setViewportSize({ width, height })
    await expect(drawing).toHaveAttribute('width', String(drawn))
  }
})
