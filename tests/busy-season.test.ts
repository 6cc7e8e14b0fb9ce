/*
 * Follows one published farm work on two phones: a reader sees it in the list, an operator finds
 * and cancels it, and it disappears for the reader. The work and the expected counts come from the
 * server's records, taken before anything changes. The operator's filter is set by dates and then
 * by title, and has to survive the return to the list.
 */
import { WorkState } from '../src/domain/farmWork'
import { type App, expect, test, villagePosition } from './journey'

const listPage = '/pages/farmingBusy/farmingBusy'
const cards = ({ top }: App) => top.locator('.record-card')

test('an operator finds a farm work by date and title and cancels it, and other users no longer see it', async ({ app, server, page, openPhone }) => {
  const works = await server.records('works')
  const { id, workTitle, releaseTime, startTime, contactName, contactPhone, mapLatitude, mapLongitude, chineseAddress } = works.find(one => one.farmState === WorkState.published)
  // The first ten characters are the date: '2025-03-14 08:00:00' gives '2025-03-14'.
  const day = releaseTime.slice(0, 10)
  // A work without a release time counts by its creation time.
  const worksOfDay = works.filter(one => (one.releaseTime || one.createTime).startsWith(day))

  const reader = await openPhone('neighbour')
  await reader.setOutcome('position', villagePosition)
  await reader.start('/pages/index/index')
  const farmWork = cards(reader).filter({ hasText: workTitle }).filter({ hasText: contactName })
  await expect(farmWork).toHaveCount(1)

  // The date picker starts at the current day
  await page.clock.setFixedTime(new Date(`${releaseTime}+08:00`))
  await app.setLogin('operator')
  await app.start(listPage)
  await expect(cards(app).first()).toBeVisible()
  const picker = app.top.locator('.van-picker')
  // Waits until the picker has closed, so that it doesn't cover the next button.
  const pick = async (date: string, answer: string) => {
    await app.tap(date)
    await picker.getByText(answer).click()
    await expect(picker).toBeHidden()
  }
  await app.tap('农资查询')
  await pick('开始时间', '确认')
  await pick('结束时间', '确认')
  await app.tap('确定')
  await expect(cards(app)).toHaveCount(worksOfDay.length)

  await app.top.getByRole('button', { name: '农资查询' }).click()
  // Both date buttons show the same day; the last one is the end date. Cancelling its picker
  // clears it, which is why releaseTimeEnd is empty below.
  await app.top.getByRole('button', { name: day }).last().click()
  await picker.getByText('取消').click()
  await expect(app.top.getByText('结束时间').filter({ visible: true })).toHaveCount(1)
  await app.top.getByPlaceholder('请输入内容').fill(workTitle)
  const search = page.waitForRequest(/queryWorkListApp/)
  await app.tap('确定')
  expect((await search).postDataJSON()).toMatchObject({ pageNo: 1, pageSize: 15, type: 0, releaseTimeBegin: day, releaseTimeEnd: '', searchValue: workTitle })
  await cards(app).filter({ hasText: contactName }).click()

  await expect(app.top.getByText(`工作时间：${startTime}`)).toBeVisible()
  await app.top.getByLabel('拨打电话').click()
  await app.tap('去导航')
  expect([await app.phoneCalls('call'), await app.phoneCalls('openmap')]).toEqual([[[contactPhone]], [[mapLatitude, mapLongitude, chineseAddress]]])
  // Starts before the double tap, because the list reloads as soon as the work is cancelled.
  const reloaded = page.waitForRequest(/queryWorkListApp/)
  await app.top.getByRole('button', { name: '取消发布' }).dblclick()
  await expect(app.toast).toHaveText('取消成功')
  await expect.poll(app.address).toBe(listPage)
  expect((await reloaded).postDataJSON()).toMatchObject({ searchValue: workTitle })
  expect((await server.records('works')).find(one => one.id === id).farmState).toBe(WorkState.cancelled)

  await reader.page.reload()
  // Some card has to be there first, or the count of 0 would also hold for a list still loading.
  await expect(cards(reader).first()).toBeVisible()
  await expect(farmWork).toHaveCount(0)
})
