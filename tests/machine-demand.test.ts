/*
 * Follows a request for machine work from the form to its cancellation, and checks who may open
 * the form. In the long test one phone publishes, a second one calls the publisher, and the first
 * one cancels. The form is filled in step by step, with a wrong or outdated entry tried at several
 * points before the right one. The clock is installed first because the test lets two days pass
 * while the form is open. The shorter tests cover a user without a verified name and a category
 * tapped during a search.
 */
import { chineseKeyboard, expect, test, villagePosition } from './journey'

const listPage = '/pages/secondaryPage/myHoneWork/myHoneWork'

test('a farmer publishes a machine demand, a driver calls the farmer, and the farmer cancels the demand', async ({ app, page, server, openPhone }) => {
  await page.clock.install()
  await app.setLogin('expert')
  await app.start(listPage)
  await app.tap('发布农机作业')
  const publish = app.top.getByRole('button', { name: '发布' })
  await publish.click()
  // One tap on the empty form shows all six messages together, not just the first.
  for (const missing of ['请选择作物类型', '请选择作业类型', '请输入作业面积', '请输入作业单价', '请选择作业时间', '请选择作业地点']) {
    await expect(app.top.getByText(missing)).toBeVisible()
  }

  for (const [row, group, kind] of [['作物类型', '经济作物', '大蒜'], ['作业类型', '无人机', '植保无人机']] as const) {
    await app.top.getByLabel(row).click()
    await app.tap(group)
    await app.tap(kind)
    await expect(app.top.getByLabel(row)).toHaveValue(kind)
  }
  // The area is free text, so 约 is kept and appears again on the card of the finished demand.
  await app.top.getByLabel('作业面积').fill('约30')
  await app.top.getByLabel('作业单价').fill('8')

  // Days that pass while the form is open are chosen again
  await app.top.getByLabel('作业时间').click()
  // The double click sets the first and the last day to the same date, the earliest that can be
  // chosen.
  await app.top.locator('.van-calendar__day:not(.van-calendar__day--disabled)').first().dblclick()
  await app.tap('确认')
  await page.clock.fastForward('48:00:00')
  // The date was valid when it was chosen, so it must be checked again on publishing.
  await publish.click()
  await expect(app.top.getByText('作业时间已过，请重新选择')).toBeVisible()
  await app.top.getByLabel('作业时间').click()
  // The control for the next month is found by its label or by its place in the header. All days
  // of the next month lie in the future, so 10 and 12 can be chosen on any date.
  await app.top.getByLabel('下个月').or(app.top.locator('.van-calendar__header-action').nth(2)).first().click()
  const day = (number: number) => app.top.locator('.van-calendar__day').getByText(String(number), { exact: true })
  await day(10).click()
  await day(12).click()
  await app.tap('确认')
  // The `\1` requires the same year and month at both ends of the range.
  await expect(app.top.getByLabel('作业时间')).toHaveValue(/^(\S+)-10--\1-12$/)

  // Without a position the map does not open
  await app.setOutcome('position', 'denied')
  await app.top.getByLabel('作业地点').click()
  await app.setOutcome('position', { longitude: 115.56, latitude: 35.24 })
  await app.setOutcome('position', villagePosition)
  await app.top.getByLabel('作业地点').click()
  await app.tap('青禾村卫生室')
  const place = '山东省菏泽市牡丹区青禾村中心街5号青禾村卫生室'
  await expect(app.top.getByLabel('作业地点')).toHaveValue(place)

  await app.tap('集中连片')
  // Of the 310 characters entered, the field counts 300.
  await app.top.getByLabel('工作内容').fill('字'.repeat(310))
  await expect(app.top.getByText('300/300')).toBeVisible()

  // The next page asks for the position. The phone refuses at once: the back press would only close a dialog that asks for it
  await app.setOutcome('position', 'denied')
  const posts = app.requests('/agriculturalMachineryOperation/add')
  await publish.click()
  await expect.poll(app.address).toBe('/pages/secondaryPage/newMachineryMap/newMachineryMap?type=1&name=农机作业')
  // The requests were collected from before the tap, so this shows that the demand was sent only
  // once.
  expect(posts).toHaveLength(1)
  // Both days travel in `operationStartTime`, joined by a comma, whereas the field shows them with
  // two hyphens.
  expect(posts[0]!.postDataJSON()).toMatchObject({
    longitude: 115.50087, latitude: 35.23235, massifDistribution: 'sporadic', operationStartTime: expect.stringMatching(/^\S+-10,\S+-12$/),
  })

  // Back leads to the list with the new card, not to the form that was just sent.
  await app.back()
  const card = app.top.locator('.homework')
  await expect(card).toHaveCount(1)
  await expect(card).toContainText(['大蒜 - 植保无人机/约30亩'])
  const [{ id }] = await server.records('machineDemands')

  const driver = await openPhone('driver')
  await driver.setOutcome('permission', 'granted')
  await driver.start(`/pages/secondaryPage/homeDetail/homeDetail?id=${id}`)
  // The page shows the number masked, but the call below gets it in full.
  await expect(driver.top.getByText('138****0006')).toBeVisible()
  await driver.tap('电话联系')
  await expect.poll(() => driver.phoneCalls('call')).toEqual([['13800000006']])

  await card.click()
  await expect(app.top.getByText('8 元/亩')).toBeVisible()
  await app.tap('取消发布')
  await expect(app.toast).toHaveText('已取消')
  await expect(app.top.getByText('发布农机作业')).toBeVisible()
  // Cancelling returns to the list, where the card must be gone.
  await expect(card).toHaveCount(0)
})

test('only users with a verified name can open the form for a machine demand', async ({ app }) => {
  await app.setLogin('newcomer')
  await app.start(listPage)
  await app.tap('发布农机作业')
  await expect(app.toast).toHaveText('未实名认证')
  await expect.poll(app.address).toBe('/pages/setup/authentication/authentication')
})

test('a category can be tapped while the letters of a search are no words yet', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/secondaryPage/pubOperations/pubOperations')
  await app.top.getByLabel('作物类型').click()
  await app.tap('经济作物')
  await app.top.getByPlaceholder('请输入关键词搜索').focus()
  // The letters are still being composed when the category is tapped, so the tap has to work
  // although the search text is unfinished.
  await (await chineseKeyboard(page)).compose('dasuan')
  await app.top.getByText('大蒜', { exact: true }).tap()
  await expect(app.top.getByLabel('作物类型')).toHaveValue('大蒜')
})
