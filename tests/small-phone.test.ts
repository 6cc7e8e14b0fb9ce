/*
 * These tests measure the layout in the browser, on a viewport of 320 × 568 pixels unless a test
 * sets its own. Ranges around text give the size of the letters themselves, apart from the box of
 * their element. A DevTools session emulates the text size of the phone or its notch, and does so
 * before the page opens. Checks of positions after a resize are polled or wait for a drawn frame,
 * because the page needs a moment to react.
 */
import { people } from '../server/seed/users'
import { expect, test } from './journey'

test.use({ viewport: { width: 320, height: 568 } })

test('on a small phone the buttons of a product have space around their texts', async ({ app, server }) => {
  const { id } = (await server.records('supplies')).find(one => one.createBy === people.shopkeeper.id)
  await app.setLogin('farmer')
  await app.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?id=${id}&type=1`)
  for (const name of ['加入购物车', '立即下单']) {
    // The button's box minus the box of its letters is the space on both sides together, hence the
    // half below. A room of 14 pixels leaves 7 on each side and passes, while 12 leaves 6 and
    // fails.
    const room = await app.top.getByText(name, { exact: true }).evaluate(button => {
      const text = document.createRange()
      text.selectNodeContents(button)
      return button.getBoundingClientRect().width - text.getBoundingClientRect().width
    })
    expect(room / 2).toBeGreaterThan(6)
  }
})

// The text width is computed as characters × font size, because the test machine may have no Chinese font to measure
test('on a small phone placeholders fit into their fields', async ({ app, server }) => {
  const [{ id }] = await server.records('news')
  await app.setLogin('farmer')
  for (const [address, hint] of [
    ['/pages/mine/mybalance/scancode?param1=MCU371702001', '请输入浇地金额'],
    [`/pages/textual/textual?id=${id}`, '写下您的评论吧'],
    ['/pages/setup/helpFeedback/helpFeedback', '请留下您的联系方式，手机号、邮箱或其他'],
  ] as const) {
    await app.start(address)
    // A hint of 7 characters at 16 pixels needs 112 pixels; in a field of 100 the result would be
    // -12, which fails. parseFloat drops the unit from the font size.
    const spare = await app.top.getByPlaceholder(hint).evaluate((field: HTMLInputElement) =>
      field.clientWidth - field.placeholder.length * parseFloat(getComputedStyle(field, '::placeholder').fontSize))
    expect(spare, hint).toBeGreaterThanOrEqual(0)
  }
})

test('the keyboard and the buttons at the bottom leave the field visible in which the user types', async ({ app, page }) => {
  await app.setLogin('farmer')
  for (const [address, hint] of [
    ['/pages/amachinery/addOrders?count=1', '请输入详细地址'],
    ['/pages/settleIn/person', '请输入客服电话'],
  ] as const) {
    // The round before has ended with the low viewport, so each round has to set the full height
    // again.
    await page.setViewportSize({ width: 360, height: 640 })
    await app.start(address)
    const field = app.top.getByPlaceholder(hint)
    await field.evaluate(element => element.scrollIntoView({ block: 'center' }))
    await field.focus()
    // The lower viewport imitates the keyboard, which takes 300 of the 640 pixels. The field has
    // the focus by then, as it would on a phone.
    await page.setViewportSize({ width: 360, height: 340 })
    // The distance from the field's lower edge to the top of the buttons: with the field at y =
    // 200, 40 high, and the buttons at 290, it is 50. A negative number means that the buttons
    // cover the field.
    await expect.poll(async () => {
      const { y, height } = (await field.boundingBox())!
      return (await app.top.locator('.fix-button').boundingBox())!.y - y - height
    }, hint).toBeGreaterThan(0)
  }

  // When the keyboard closes, the user stays where they have scrolled to
  const scroller = app.top.locator('.page-scroller')
  const position = () => scroller.evaluate(element => element.scrollTop)
  await scroller.evaluate(element => element.scrollTo(0, element.scrollHeight))
  const end = await position()
  await page.setViewportSize({ width: 360, height: 360 })
  // The callback of the first frame still runs before that frame is painted. Waiting for a second
  // one gives the page a complete frame with the new size.
  await page.evaluate(() => new Promise(drawn => requestAnimationFrame(() => requestAnimationFrame(drawn))))
  // The viewport has grown by 20 pixels, so the greatest possible scroll position may shrink by
  // about as much without any jump. The tolerance of 40 allows for that.
  expect(await position()).toBeGreaterThan(end - 40)
})

test('a form whose empty field lies above the screen scrolls there', async ({ app, server }) => {
  const [{ id }] = (await server.records('supplies')).filter(one => one.createBy === people.shopkeeper.id)
  await app.setLogin('shopkeeper')
  for (const [address, label, button] of [
    ['/pages/settleIn/enterprise', '经营名称', '下一步'],
    [`/pages/agriculturalMaterialManagement/agriculturalMaterialManagementEdit?id=${id}`, '商品名称', '保存'],
  ] as const) {
    await app.start(address)
    const field = app.top.getByLabel(label)
    await field.fill('')
    if (button === '下一步') {
      await app.tap('所属行业')
      await app.tap('确认')
    }
    await app.top.locator('.page-scroller').evaluate(element => element.scrollTo(0, element.scrollHeight))
    // Without this check the last one could pass although nothing has scrolled.
    await expect(field).not.toBeInViewport()
    await app.tap(button)
    // A ratio of 1 demands the whole field, not just an edge of it.
    await expect(field).toBeInViewport({ ratio: 1 })
  }
})

test('a stepper shows all digits, also with large letters', async ({ app, page }) => {
  await (await page.context().newCDPSession(page)).send('Emulation.setEmulatedOSTextScale', { scale: 1.3 })
  await app.setLogin('farmer')
  await app.start('/pages/identifyOrder/addLand/addLand?type=1&id=1&plotSize=12800.5')
  const field = app.top.getByLabel('数量')
  await expect(field).toHaveValue('12800.5')
  // scrollWidth exceeds clientWidth as soon as the digits need more room than the field has, so a
  // difference of zero means that none is cut.
  expect(await field.evaluate(input => input.scrollWidth - input.clientWidth)).toBeLessThanOrEqual(0)
  // Everything stands in one line
  const [unit, number] = [await app.top.getByText('亩').boundingBox(), await field.boundingBox()]
  // A unit that had wrapped into the next line would begin at or below the lower edge of the
  // number.
  expect(unit!.y).toBeLessThan(number!.y + number!.height)
})

test('letters are as large as on the rest of the phone, up to 130 %', async ({ app, page }) => {
  const session = await page.context().newCDPSession(page)
  const textWidth = () => app.top.getByText('第三方登录').evaluate(line => {
    const text = document.createRange()
    text.selectNodeContents(line)
    return text.getBoundingClientRect().width
  })
  const widths: number[] = []
  // The last scale lies beyond the limit: 2 must give the same width as 1.3.
  for (const scale of [1, 1.3, 2]) {
    await session.send('Emulation.setEmulatedOSTextScale', { scale })
    await app.start('/pages/login/login')
    // The reload builds the page from scratch under the scale that was just set.
    await page.reload()
    widths.push(await textWidth())
  }
  // With a precision of 1 the difference must stay below 0.05, so ratios between 1.25 and 1.35
  // pass.
  expect(widths[1]! / widths[0]!).toBeCloseTo(1.3, 1)
  expect(widths[2]).toBe(widths[1])

  // The user sets usual letters and comes back to the app
  await session.send('Emulation.setEmulatedOSTextScale', { scale: 1 })
  // The property is overwritten and the event sent by hand to imitate leaving the app and coming
  // back. A frame passes after each state, so the page can react to one before the next.
  await page.evaluate(async () => {
    for (const state of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
      await new Promise(requestAnimationFrame)
    }
  })
  await expect.poll(textWidth).toBe(widths[0])
})

test('with large letters no text is cut or covered', async ({ app, page, server }) => {
  const [{ id }] = await server.records('news')
  await page.setViewportSize({ width: 360, height: 640 })
  await (await page.context().newCDPSession(page)).send('Emulation.setEmulatedOSTextScale', { scale: 1.3 })
  await app.setLogin('expert')
  for (const [address, ...texts] of [
    ['/pages/index/index', '农忙互助', '农业保险'],
    [`/pages/textual/textual?id=${id}`, '分享', '点赞'],
    ['/pages/signIn/signIn', '每日签到', '1250 积分'],
    ['/pages/settleIn/person', '商户信息', '银行账户', '商户类别'],
  ] as const) {
    await app.start(address)
    for (const text of texts) {
      // What lies at the corners of the letters is the text itself, nothing above it or around it
      await expect.poll(() => app.top.getByText(text).first().evaluate(element => {
        const letters = document.createRange()
        // Takes the first text node that isn't blank, because the element may also contain other
        // elements or white space.
        letters.selectNodeContents([...element.childNodes].find(node => node.nodeType === Node.TEXT_NODE && node.textContent!.trim())!)
        const lines = [...letters.getClientRects()]
        // A second rectangle would mean that the text has wrapped. For letters from (10, 20) to
        // (90, 44) the points (12, 23), (12, 41), (88, 23) and (88, 41) are probed.
        // elementFromPoint gives the topmost element there, or null outside the viewport, and
        // contains(null) is false, so text off the screen fails too.
        return lines.length === 1 && lines.every(({ left, right, top, bottom }) =>
          [left + 2, right - 2].every(x => [top + 3, bottom - 3].every(y => element.contains(document.elementFromPoint(x, y)))))
      }), `${address} ${text}`).toBe(true)
    }
  }
})

test('the end of a well code is visible even on a very narrow phone', async ({ app, page }) => {
  await page.setViewportSize({ width: 240, height: 568 })
  await app.setLogin('farmer')
  await app.start('/pages/mine/wellmanagement/wellmanagement')
  const code = app.top.locator('article p').first()
  await expect(code).toContainText('设备编码:')
  expect(await code.evaluate(line => {
    const number = document.createTreeWalker(line, NodeFilter.SHOW_TEXT)
    // Runs to the last text node: when nextNode finds no more, currentNode stays where it was.
    while (number.nextNode());
    const end = document.createRange()
    // The range covers the last three characters. If their right edge lies beyond that of the
    // line, the result is negative and the end of the code is cut off.
    end.setStart(number.currentNode, number.currentNode.textContent!.length - 3)
    end.setEndAfter(number.currentNode)
    return line.getBoundingClientRect().right - end.getBoundingClientRect().right
  })).toBeGreaterThanOrEqual(0)
})

test('on a phone held sideways, the notch covers nothing', async ({ app, page }) => {
  await page.setViewportSize({ width: 812, height: 375 })
  const browser = await page.context().newCDPSession(page)
  await browser.send('Emulation.setSafeAreaInsetsOverride', { insets: { left: 44, right: 44 } })
  await app.start('/pages/index/index')
  // 44 pixels on each side leave 812 - 88 = 724, beginning at x = 44.
  expect(await page.locator('.phone').boundingBox()).toMatchObject({ x: 44, width: 724 })
})
