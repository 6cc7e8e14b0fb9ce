/*
 * Checks the cards of records in lists: that long texts do not push them past the edge of the
 * screen, and that a record sent on two pages appears once. Both tests step in between app and
 * server, one with a made-up answer, the other by changing real ones.
 */
import { expect, test } from './journey'

const machine = {
  different: 3, machineryId: '1', machineryName: '自走式四行玉米收获机', rentalUnitPrice: 80,
  serviceValue: ['准时到达', '损坏包赔', '满意付款', '先看后付'], chineseAddress: '山东省菏泽市牡丹区高庄镇大李庄村东头第三个路口往北二百米',
}

test('a card with long texts is not wider than the screen, in one column or two', async ({ app, page }) => {
  await page.route('**/queryComprehensiveList*', route => route.fulfill({ json: { success: true, code: 200, result: [machine, machine] } }))
  await app.start('/pages/searchCommon/searchCommon?searchText=玉米')
  const card = app.top.locator('.record-card').last()
  const rightEdge = async () => {
    const { x, width } = (await card.boundingBox())!
    return x + width
  }
  await expect(card).toBeVisible()
  // 375 is the width of the screen in pixels, so the card must end at or before it.
  expect(await rightEdge()).toBeLessThanOrEqual(375)
  await app.top.getByLabel('两列显示').click()
  await expect(app.top.locator('.columns')).toBeVisible()
  expect(await rightEdge()).toBeLessThanOrEqual(375)
})

test('a card is shown once if newer records have moved it to the next page', async ({ app, page }) => {
  // This user has no coupons, which the home page would show in a popup first
  await app.setLogin('driver')
  await page.mouse.move(100, 600)
  for (const [address, operation] of [
    ['/pages/index/index', 'queryWorkListApp'],
    ['/pages/order-details-list/order-details-list', 'getOrderForGoods'],
    ['/pages/secondaryPage/machinery?type=3', 'queryFarmMachineryListApp'],
  ] as const) {
    const ends: unknown[] = []
    // Puts the last record of the previous answer in front of the next, as if one newer record had
    // pushed the list down by one place. The first answer stays as it is, because `ends` is still
    // empty.
    await page.route(new RegExp(`/${operation}(\\?|$)`), async route => {
      const response = await route.fetch()
      const reply = await response.json()
      // Some answers hold their records in a page object, others are a plain list.
      const records = reply.result.records ?? reply.result
      records.unshift(...ends.slice(-1))
      ends.push(records.at(-1))
      await route.fulfill({ response, json: reply })
    })
    await app.start(address)
    // Scrolls again until a second answer has been given; without one there would be no repeated
    // record.
    await expect(async () => {
      await page.mouse.wheel(0, 400)
      expect(ends.length).toBeGreaterThan(1)
    }).toPass()
    const texts = await app.top.locator('.record-card').allTextContents()
    expect(new Set(texts).size, address).toBe(texts.length)
  }
})
