/*
 * Checks that taps, slow presses, slips and scrolls of a finger have the effect the user meant,
 * and only once. Some gestures are sent as browser input, others are built as touch events inside
 * the page, where short times and small moves can be controlled better. Tests that must not profit
 * from the browser's own click hold it back before the app starts. Something that must not happen
 * is checked after a pause, because its absence right after the gesture would prove nothing.
 */
import type { Locator, Page } from '@playwright/test'
import { people } from '../server/seed/users'
import { PostState } from '../src/domain/circle'
import { EnrolmentState } from '../src/domain/enrolment'
import { WorkState } from '../src/domain/farmWork'
import { DeliveryType, SupplyOrderState } from '../src/domain/supplyOrder'
import { type App, expect, test, touchScreen } from './journey'

/* Many people tap everything twice, or press slowly. */

/** Taps a button twice at the same place, half a second apart, but waits in between until `changed` is true. The browser takes the time of each tap from here. */
async function tapTwice(button: Locator, changed: () => Promise<unknown>) {
  // The touch points are relative to the visible area, so the button has to be in view before it
  // is measured.
  await button.scrollIntoViewIfNeeded()
  // Measured once only: the second tap goes to the same point, whatever has moved there in the
  // meantime.
  const { x, y, width, height } = (await button.boundingBox())!
  const session = await button.page().context().newCDPSession(button.page())
  // The protocol takes seconds, while Date.now gives milliseconds.
  const begin = Date.now() / 1000
  const tap = async (timestamp: number) => {
    // A touch starts with one point on the screen and ends with none. The end is stamped 0.05
    // seconds later, which makes it a short tap.
    await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + width / 2, y: y + height / 2 }], timestamp })
    await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp: timestamp + 0.05 })
  }
  await tap(begin)
  await changed()
  // If `changed` takes two seconds on a slow machine, the page still sees the taps half a second
  // apart.
  await tap(begin + 0.5)
}

/** Long enough for a request that must not be sent. */
const settle = (app: App) => app.page.waitForTimeout(700)

/** Opens a tab of the farmer's order centre with only these orders, one below the other. */
async function openOrders(app: App, name: string, isWanted: (item: any) => boolean) {
  // Has to be set before the page loads its list. The filter runs on each reply, so an order whose
  // state has changed no longer passes when the list loads again, and the next one moves up into
  // its place.
  await app.page.route('**/getOrderForGoods?**', async route => {
    const response = await route.fetch()
    const reply = await response.json()
    // Keeps the status and headers of the real reply and replaces only its body.
    await route.fulfill({ response, json: { ...reply, result: reply.result.filter(isWanted) } })
  })
  await app.setLogin('farmer')
  await app.start('/pages/order-details-list/order-details-list')
  await app.top.getByRole('navigation').getByRole('button', { name }).click()
}

test('a double tap confirms the receipt of one order only', async ({ app, server }) => {
  const { paid, shipped, received } = SupplyOrderState
  const ordersIn = async (state: SupplyOrderState) => (await server.records('supplyOrders')).filter(one =>
    one.createBy === people.farmer.id && one.product.createBy === people.shopkeeper.id && one.deliveryType === DeliveryType.express && one.agriculturalOrderStatus === state)
  const [{ id }] = await ordersIn(paid)
  const parcel = { logisticsCompany: '中通快递', trackingNumber: '735500001111' }
  // Ships one more order directly on the server, so that the tab has the two orders the test
  // needs.
  await server.requestAs('shopkeeper', 'agricultural_material_order/agriculturalMaterialOrder/edit', { id, agriculturalOrderStatus: shipped, ...parcel })
  const before = (await ordersIn(received)).length
  await openOrders(app, '待收货/使用', one => one.agriculturalOrderStatus === shipped && one.deliveryType === DeliveryType.express)
  const buttons = app.top.getByRole('button', { name: '确认收货' })
  await expect(buttons).toHaveCount(2)
  // Once the first order has left the list, the button of the second lies where the finger taps
  // again. Waiting for a count of one makes sure that it is there before the second tap.
  await tapTwice(buttons.first(), () => expect(buttons).toHaveCount(1))
  await settle(app)
  // If the second tap counted too, there would be two more than before.
  expect(await ordersIn(received)).toHaveLength(before + 1)
})

test('a double tap refuses one worker only', async ({ app, server }) => {
  // Counted on the server before and after, because the screen alone can't show whether a second
  // refusal was sent.
  const refused = async () => (await server.records('enrolments')).filter(one => one.workingCondition === EnrolmentState.cancelled).length
  const before = await refused()
  await openOrders(app, '待付款', one => one.workingCondition === '对方已报名，待同意')
  const buttons = app.top.getByRole('button', { name: '拒绝' })
  await expect(buttons).toHaveCount(2)
  // The remaining worker moves up under the finger, as in the test above, and must stay in the
  // list.
  await tapTwice(buttons.first(), () => expect(buttons).toHaveCount(1))
  await settle(app)
  expect(await refused()).toBe(before + 1)
})

test('a double tap pauses a machine, and one on "删除" does not confirm the question that has come under the finger', async ({ app, page, server }) => {
  await app.setLogin('driver')
  await app.start('/pages/management/management')
  const pause = app.top.getByRole('button', { name: '暂停接单' })
  await expect(pause.first()).toBeVisible()
  const count = await pause.count()
  // A paused machine's button no longer has this name, so the count falls by one. The second tap
  // then hits whatever is in its place.
  await tapTwice(pause.first(), () => expect(pause).toHaveCount(count - 1))
  await settle(app)
  // The second tap must not have opened a question either.
  await expect(app.dialog).toHaveCount(0)

  const remove = app.top.getByRole('button', { name: '删除' }).first()
  const confirm = app.dialog.getByRole('button', { name: '删除' })
  // Opens the question once only to learn where its confirming button appears, then closes it
  // again.
  await remove.click()
  const target = (await confirm.boundingBox())!
  await app.dialog.getByRole('button', { name: '关闭' }).click()
  // The row may lie at any height
  await remove.evaluate((button, { x, y }) => {
    // Moves the button of the row to exactly that place: if it lies at 20 and the target at 220,
    // it is shifted by 200. The z-index keeps it above the other rows, so that the tap reaches it.
    const { left, top } = button.getBoundingClientRect()
    Object.assign(button.style, { position: 'relative', zIndex: 9, left: `${x - left}px`, top: `${y - top}px` })
  }, target)
  await page.waitForTimeout(800)
  const machines = (await server.records('machines')).length
  // The first tap opens the question and the second lands on its confirming button. The question
  // must stay open and the number of machines must stay the same.
  await tapTwice(remove, () => expect(confirm).toBeVisible())
  await settle(app)
  await expect(confirm).toBeVisible()
  expect(await server.records('machines')).toHaveLength(machines)
})

/** Presses the middle of an element for longer than phones take for a tap. */
async function pressSlowly(element: Locator) {
  await element.scrollIntoViewIfNeeded()
  // Otherwise the finger would only stop the list
  await element.page().waitForTimeout(200)
  const finger = await touchScreen(element.page())
  // Measured after the scroll and the pause, because the element may have moved until then.
  const { x, y, width, height } = (await element.boundingBox())!
  await finger.press(x + width / 2, y + height / 2)
  await element.page().waitForTimeout(600)
  await finger.lift()
}

/** Phones send no click after a slow press, but Chromium on a computer does. */
const keepClicksBack = (page: Page) =>
  page.addInitScript(() => addEventListener('click', event => event.isTrusted && event.stopImmediatePropagation(), { capture: true }))

test('a slow press counts as a tap on a card, a tab, a button and in a dialog', async ({ app, page }) => {
  await keepClicksBack(page)
  await app.setLogin('driver')
  await app.start('/pages/management/management')
  await pressSlowly(app.top.getByRole('button', { name: '删除' }).first())
  await pressSlowly(app.dialog.getByRole('button', { name: '关闭' }))
  await expect(app.dialog).toHaveCount(0)
  await pressSlowly(app.top.getByRole('link').first())
  await expect.poll(app.address).toContain('/pages/agricultural-machinery-details/agricultural-machinery-details')
  await app.relaunch('/pages/order-details-list/order-details-list')
  const tab = app.top.getByRole('navigation').getByRole('button', { name: '待付款' })
  await pressSlowly(tab)
  await expect(tab).toHaveAttribute('aria-pressed', 'true')
})

test('a slow press counts once, also where the browser sends a click', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/setup/general')
  const offers = app.top.getByRole('switch', { name: '允许推荐' })
  await expect(offers).toBeChecked()
  // Clicks are not held back here, so both the press and the browser's click arrive. If both
  // counted, the switch would be on again at the end.
  await pressSlowly(offers)
  await settle(app)
  await expect(offers).not.toBeChecked()
})

test('a finger that stops a rolling list opens nothing', async ({ app, page }) => {
  await keepClicksBack(page)
  await app.start('/pages/index/index')
  const card = app.top.getByRole('link').first()
  await card.scrollIntoViewIfNeeded()
  const finger = await touchScreen(page)
  const { x, y } = (await card.boundingBox())!
  // Scrolls by one pixel every 10 ms, like a list that is still rolling, until a finger touches
  // the screen.
  await app.top.locator('.page-scroller').evaluate(scroller => {
    const rolling = setInterval(() => scroller.scrollBy(0, 1), 10)
    addEventListener('touchstart', () => clearInterval(rolling))
  })
  // It has to be rolling already
  await page.waitForTimeout(200)
  await finger.press(x + 20, y + 10)
  await page.waitForTimeout(600)
  await finger.lift()
  await settle(app)
  // Compared at once instead of polled: a poll would succeed on the first look, and the pause
  // before has already left time for a page to open.
  expect(app.address()).toBe('/pages/index/index')
})

test('a slow press that trembles opens a chat and turns a wheel', async ({ app, page }) => {
  await keepClicksBack(page)
  /** iPhones report each small move of a finger, but Chromium leaves them out. */
  const pressTrembling = (element: Locator) => element.evaluate(async target => {
    // Runs inside the page and sends the events directly to the element.
    const { x, y, width, height } = target.getBoundingClientRect()
    const send = (type: string, distance: number) => {
      const touch = new Touch({ identifier: 1, target, clientX: x + width / 2 + distance, clientY: y + height / 2 })
      // At the end of a touch the list of touches is empty, and only changedTouches still names
      // the finger.
      target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches: type === 'touchend' ? [] : [touch], changedTouches: [touch] }))
    }
    send('touchstart', 0)
    send('touchmove', 3)
    // Holds for half a second after a move of 3 pixels, so the press is slow but has not become a
    // swipe.
    await new Promise(resolve => setTimeout(resolve, 500))
    send('touchend', 3)
  })
  await app.setLogin('farmer')
  await app.start('/pages/chatPages/chatPages')
  await pressTrembling(app.top.locator('.inbox-row .inside').last())
  await expect.poll(app.address).not.toContain('chatPages/chatPages')

  await app.relaunch('/pages/farmWork/farmWork')
  await pressTrembling(app.top.getByText('开始时间').first())
  const column = app.top.locator('.van-picker-column').first()
  const chosen = column.locator('[class*=selected]')
  // Reading stops at the first character that isn't a digit, so a unit behind the year does no
  // harm.
  const year = Number.parseInt(await chosen.innerText())
  await pressTrembling(column.getByText(String(year + 1)))
  await expect(chosen).toContainText(String(year + 1))
})

test('quick taps on the next value of a wheel turn it each time', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/farmWork/farmWork')
  await app.top.getByText('开始时间').first().click()
  const column = app.top.locator('.van-picker-column').first()
  const chosen = column.locator('[class*=selected]')
  const year = Number.parseInt(await chosen.innerText())
  // From 2025, the first tap brings 2026 to the middle. Then 2027 lies where 2026 was, and the
  // second tap at the same point must choose it.
  await tapTwice(column.getByText(String(year + 1)), () => expect(chosen).toContainText(String(year + 1)))
  await expect(chosen).toContainText(String(year + 2))
})

test('a wheel that is stopped beside its middle, and held to be read, keeps the value that it shows', async ({ app, page }) => {
  await keepClicksBack(page)
  await app.setLogin('farmer')
  await app.start('/pages/farmWork/farmWork')
  await pressSlowly(app.top.getByText('开始时间').first())
  const column = app.top.locator('.van-picker-column').first()
  await expect(column).toBeVisible()
  // In the browser, because a slow test machine would swipe too slowly to set the wheel rolling
  const [read, taken] = await column.evaluate(async wheel => {
    const { x, y, width, height } = wheel.getBoundingClientRect()
    const [left, middle] = [x + width / 2, y + height / 2]
    const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time))
    const send = (type: string, clientY: number) => {
      // Looks up the element under the finger anew for each event, because the wheel has turned
      // since the last one.
      const target = document.elementFromPoint(left, middle + 50)!
      const touch = new Touch({ identifier: 1, target, clientX: left, clientY })
      target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches: type === 'touchend' ? [] : [touch], changedTouches: [touch] }))
    }
    send('touchstart', middle + 50)
    // Moves up 40 pixels in about 30 ms and lets go at once, which is fast enough to keep the
    // wheel rolling.
    for (const distance of [10, 25, 40]) {
      await wait(10)
      send('touchmove', middle + 50 - distance)
    }
    send('touchend', middle + 10)
    await wait(200)
    // Touches the wheel 200 ms later, while it is still rolling, and so stops it wherever it
    // happens to be.
    send('touchstart', middle + 50)
    await wait(600)
    // Read while the finger is still down: this is the value the user sees, and lifting the finger
    // must not change it.
    const shown = document.elementFromPoint(left, middle)!.textContent
    send('touchend', middle + 50)
    // Leaves time for the wheel to come to rest before the chosen value is read.
    await wait(500)
    return [shown, wheel.querySelector('[class*=selected]')!.textContent]
  })
  expect(taken).toBe(read)
})

test('a finger that scrolls slowly from "+" adds nothing', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/farmWork/farmWork')
  const button = app.top.getByRole('button', { name: '增加' })
  const count = app.top.getByLabel('数量')
  await expect(count).toHaveValue('1')
  await button.scrollIntoViewIfNeeded()
  const finger = await touchScreen(page)
  const { x, y } = (await button.boundingBox())!
  await finger.press(x + 10, y + 10)
  // Moves up 100 pixels in ten steps of 100 ms. The touch lasts about a second, longer than a slow
  // press, and only the distance shows that it is a scroll.
  for (let distance = 10; distance <= 100; distance += 10) {
    await finger.move(x + 10, y + 10 - distance)
    await page.waitForTimeout(100)
  }
  await finger.lift()
  await expect(count).toHaveValue('1')
})

test('a slow press closes a picture, also one of the mouse', async ({ app, page, server }) => {
  const works = await server.records('works')
  const { id } = works.find(one => one.workplacePhoto && one.farmState === WorkState.published)
  const picture = page.locator('.van-image-preview__image')
  await app.start(`/pages/farming/farming?id=${id}`)
  // The same picture is opened twice, first for the finger and then for the mouse, so the second
  // round also shows that it can be opened again.
  for (const isMouse of [false, true]) {
    await app.top.locator('.photos > div').first().click()
    await expect(picture).toHaveCount(1)
    await page.waitForTimeout(800)
    // Holds the mouse button down for 600 ms, as long as pressSlowly holds the finger.
    if (isMouse) await picture.click({ delay: 600 })
    else await pressSlowly(picture)
    await expect(picture).toHaveCount(0)
  }
})

test('an enlarged picture can be moved slowly without closing', async ({ app, page, server }) => {
  const { id } = (await server.records('works')).find(one => one.workplacePhoto && one.farmState === WorkState.published)
  const picture = page.locator('.van-image-preview__image')
  await app.start(`/pages/farming/farming?id=${id}`)
  await app.top.locator('.photos > div').first().click()
  await page.waitForTimeout(800)
  // Two quick taps at the same point enlarge the picture. The scale of 2 in its style proves it
  // before the test goes on.
  for (let tap = 0; tap < 2; tap++) await page.touchscreen.tap(180, 400)
  await expect(picture).toHaveAttribute('style', /matrix\(2/)
  await page.waitForTimeout(800)
  const finger = await touchScreen(page)
  await finger.press(180, 400)
  // Moves by only 10 pixels in about 300 ms. That must count as moving the picture and not as a
  // press that closes it.
  for (const distance of [3, 6, 10]) {
    await page.waitForTimeout(100)
    await finger.move(180 + distance, 400)
  }
  await finger.lift()
  await page.waitForTimeout(500)
  await expect(picture).toHaveCount(1)
  // A press without a move still closes the picture, even when it is enlarged.
  await pressSlowly(picture)
  await expect(picture).toHaveCount(0)
})

test('a click counts that an iPhone sends although the finger has slipped on the button', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/setup/general')
  const offers = app.top.getByRole('switch', { name: '允许推荐' })
  await expect(offers).toBeChecked()
  await offers.evaluate(target => {
    const { x, y } = target.getBoundingClientRect()
    // The finger ends 20 pixels beside its start, so the touch alone may not look like a tap.
    for (const [type, distance] of [['touchstart', 0], ['touchmove', 20], ['touchend', 20]] as const) {
      const touch = new Touch({ identifier: 1, target, clientX: x + 5 + distance, clientY: y + 5 })
      target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches: type === 'touchend' ? [] : [touch], changedTouches: [touch] }))
    }
    // Follows the end of the touch at once and at the same point. The switch must turn once:
    // ignoring the click would leave it on, and counting both would turn it back.
    target.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX: x + 25, clientY: y + 5 }))
  })
  await expect(offers).not.toBeChecked()
})

test('a chat list that is pulled down slowly doesn\'t offer to delete a chat', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/message/message')
  const { x, y } = (await app.top.locator('.page-content button').first().boundingBox())!
  const finger = await touchScreen(page)
  await finger.press(x + 20, y + 10)
  // Pulls down 80 pixels in eight steps of 100 ms, so the finger stays down for about as long as a
  // slow press.
  for (let distance = 10; distance <= 80; distance += 10) {
    await finger.move(x + 20, y + 10 + distance)
    await page.waitForTimeout(100)
  }
  // Checked before the finger is lifted, since a question after a long press could appear while it
  // is still down.
  await expect(app.top.getByText('是否删除')).toHaveCount(0)
  await finger.lift()
})

test('on a computer with a touch screen, the mouse holds the button to speak and drags pictures', async ({ app, page, server }) => {
  await app.setOutcome('permission', 'granted')
  await app.setOutcome('speech', '你好')
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  await app.top.getByText('按住说话').hover()
  // The mouse button stays down until the hint has been seen, as the hint belongs to the time of
  // holding.
  await page.mouse.down()
  await expect(app.top.getByText('松手发送，上滑取消')).toBeVisible()
  await page.mouse.up()

  // The pictures are one text with commas between them. A post without pictures gives undefined,
  // which is not greater than 1, so it is passed over.
  const { id, images } = (await server.records('posts')).find(one => one.state === PostState.visible && one.images?.split(',').length > 1)
  await app.relaunch(`/pages/nongyouCircle/nongyouCircleDetails?id=${id}`)
  await app.top.getByAltText('图片').first().click()
  const place = page.locator('.van-image-preview__index')
  await expect(place).toHaveText(`1 / ${images.split(',').length}`)
  // The picture is still opening
  await page.waitForTimeout(500)
  await page.mouse.move(300, 400)
  await page.mouse.down()
  // Drags 240 pixels to the left in eight steps. With two pictures the counter goes from "1 / 2"
  // to "2 / 2", and letting go must not count as a click that closes the preview.
  await page.mouse.move(60, 400, { steps: 8 })
  await page.mouse.up()
  await expect(place).toHaveText(`2 / ${images.split(',').length}`)
  await expect(page.locator('.van-image-preview')).toBeVisible()
})
