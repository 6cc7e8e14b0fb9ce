import { people } from '../server/seed/users'
import { rechargeTotal } from '../src/domain/waterCard'
import { type App, expect, test } from './journey'

const users = '/pages/mine/usermanagement/usermanagement'
const records = (app: App) => app.top.locator('article')
const total = (app: App) => app.top.locator('.filter b')

test('the area administrator sees the recharges of today with the total of all loaded ones; other users see none', async ({ app, openPhone, server }) => {
  await app.setLogin('operator')
  await app.start(`${users}?param1=371702001`)
  await expect(app.top.getByText('当前区域：371702001')).toBeVisible()
  const today = (await server.records('recharges')).slice(0, 26)
  for (const count of [10, 20, 26]) {
    await expect(records(app)).toHaveCount(count)
    await expect(total(app)).toHaveText(`¥${rechargeTotal(today.slice(0, count)).toFixed(2)}`)
    await app.top.locator('.end').scrollIntoViewIfNeeded()
  }
  await expect(app.top.getByText('没有更多数据了')).toBeVisible()

  const farmer = await openPhone('farmer')
  await farmer.start(users)
  await expect(farmer.toast).toHaveText('只有区域管理员可以查看充值记录')
  await expect(farmer.top.getByText('当前区域：--')).toBeVisible()
  await expect(farmer.top.getByText('加载失败')).toBeVisible()
})

test('the recharges of a day in the last month can be loaded; a failed request leaves an empty list with a reload button', async ({ app, page }) => {
  const recharge = { id: '1', realname: '', username: people.farmer.phone, money: '1000', createTime: '2026-06-15 08:05:09', orderStatus: 2 }
  let reply: unknown = [recharge]
  const requestedDays: string[] = []
  await page.route('**/selectListByAdminCard?*', route => {
    requestedDays.push(new URL(route.request().url()).searchParams.get('createTime')!)
    return reply ? route.fulfill({ json: { success: true, code: 200, result: reply } }) : route.abort()
  })
  await page.clock.install({ time: new Date('2026-06-15T09:00:00+08:00') })
  await app.setLogin('operator')
  await app.start(users)
  await expect(records(app)).toHaveText([/^未知用户#13800000001\+¥1000\.00\s*08:05:09\s*处理中$/])
  await expect(total(app)).toHaveText('¥0.00')

  reply = { records: 'none' }
  await app.top.getByPlaceholder('选择日期').click()
  const wheel = (index: number) => app.top.locator('.van-picker-column').nth(index).getByRole('button')
  await wheel(1).filter({ hasText: '05' }).click()
  await expect(wheel(2).first()).toHaveText('16')
  await app.tap('确认')
  await expect(app.toast).toHaveText('数据格式错误')
  await expect(records(app)).toHaveCount(0)

  reply = undefined
  await app.tap('重新加载')
  await expect(app.toast).toHaveText('网络错误')
  // Money that has to be paid out stays in the list after its day
  reply = [recharge]
  await app.tap('重新加载')
  await expect(records(app)).toContainText('06-15 08:05')
  expect(requestedDays).toEqual(['2026-06-15 00:00:00', ...Array(3).fill('2026-05-16 00:00:00')])
})

test('a recharge that two pages contain is listed and counted once', async ({ app, page }) => {
  const day = Array.from({ length: 11 }, (_, id) => ({ id, money: '10.00', createTime: '2026-06-15 08:05:09', orderStatus: null }))
  await page.route('**/selectListByAdminCard?*', route =>
    route.fulfill({ json: { success: true, code: 200, result: route.request().url().includes('pageNo=1&') ? day.slice(0, 10) : day.slice(9) } }))
  await app.setLogin('operator')
  await app.start(users)
  await expect(total(app)).toHaveText('¥100.00')
  await app.top.locator('.end').click()
  await expect(app.top.getByText('没有更多数据了')).toBeVisible()
  await expect(records(app)).toHaveCount(11)
  await expect(total(app)).toHaveText('¥110.00')
})

test('the tutorial plays only one of its four videos at a time', async ({ app }) => {
  await app.start('/pages/useWaterCard/index')
  const videos = app.top.locator('video')
  await expect(videos).toHaveCount(4)
  const playing = () => videos.evaluateAll(all => all.map(video => !(video as HTMLVideoElement).paused))
  for (const index of [0, 1, 2, 3, 0]) {
    await videos.nth(index).evaluate((video: HTMLVideoElement) => video.play())
    await expect.poll(playing).toEqual([0, 1, 2, 3].map(one => one === index))
  }
})
