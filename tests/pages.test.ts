/*
 * Drives the app in a browser and checks how pages open, stack up and close. A test starts the app
 * at an address, usually with `app.start`, acts on the uppermost page through `app.top`, and then
 * polls `app.address`, because the address changes some time after the tap. The number of `.page`
 * elements tells how many pages are open, which shows whether a page was replaced or covered. Some
 * tests alter the surroundings first: the clock, the network, the browser's history or the visible
 * height.
 */
import { expect, test, touchScreen, waitForTransition } from './journey'

test('the start page opens the assistant after three seconds', async ({ app, page }) => {
  // With a running clock a slow machine would miss the countdown
  await page.clock.install({ time: '2026-01-01' })
  // An installed clock still runs. Pausing it at a later date stops it, and from then on time
  // passes only through `runFor`.
  await page.clock.pauseAt('2026-01-02')
  await app.start()
  await expect(app.top.getByText('跳过3')).toBeVisible()
  // Two of the three seconds pass, so the counter goes from 3 to 1.
  await page.clock.runFor(2000)
  await expect(app.top.getByText('跳过1')).toBeVisible()
  // Together with the two seconds before, this makes 3.2 seconds, just past the end of the
  // countdown.
  await page.clock.runFor(1200)
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  // A single page means that the assistant has replaced the start page; on top of it there would
  // be two.
  await expect(page.locator('.page')).toHaveCount(1)
})

test('a tap on the start picture opens its page and stops the countdown; back on the start page, "skip" opens the assistant', async ({ app, page }) => {
  // The clock stands still, so that the tap always comes before the three seconds are over
  await page.clock.install({ time: '2026-01-01' })
  await page.clock.pauseAt('2026-01-02')
  // The phone refuses at once: the back press would only close a dialog that asks for the permission
  await app.setOutcome('permission', 'denied')
  await app.start()
  await app.top.locator('.splash').click()
  // The tap is done, so time may go on for the page that opens.
  await page.clock.resume()
  await expect.poll(app.address).toContain('/pages/secondaryPage/')
  // Five seconds are longer than the whole countdown. If its timer had survived the tap, it would
  // open the assistant now, and the next check would fail.
  await page.clock.runFor(5000)
  await expect.poll(app.address).toContain('/pages/secondaryPage/')
  await app.back()
  // The text matches as a part, so it doesn't matter which number stands behind it.
  await app.top.getByText('跳过').click()
  await expect.poll(app.address).toBe('/pages/kbot/pop')
})

test('a double tap on the middle of the tab bar opens the assistant once, on top of the tab page', async ({ app, page }) => {
  await app.start('/pages/mine/mine')
  await page.getByLabel('穗灵儿').dblclick()
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  // The tab page and one assistant. A second assistant from the second tap would make three.
  await expect(page.locator('.page')).toHaveCount(2)
  await app.back()
  await expect.poll(app.address).toBe('/pages/mine/mine')
  await expect(page.locator('.tab-bar .selected')).toHaveText('我的')
})

test('the second tap of a double tap does nothing on the page that is opening', async ({ app, page }) => {
  // With motion allowed, the change of pages can take a while, and the second tap falls into that
  // time.
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await app.setLogin('farmer')
  await app.start('/pages/setup/setup')
  await waitForTransition(page)
  // The place is measured before the first tap, because afterwards the text may have moved or be
  // covered.
  const { x, y } = (await app.top.getByText('账号与安全').boundingBox())!
  // Taps on bare coordinates don't wait for an element to be ready, unlike taps on a locator. The
  // second one therefore hits whatever lies there at that moment.
  for (let tap = 0; tap < 2; tap++) await page.touchscreen.tap(x, y)
  await expect(page.locator('.page')).toHaveCount(2)
  // The count of two is reached before a wrongly opened third page would appear, so the check is
  // repeated after a pause.
  await page.waitForTimeout(400)
  await expect(page.locator('.page')).toHaveCount(2)
})

test('a shared address opens its page; the back button leads to the home page, and from there out of the app', async ({ app, page, server }) => {
  const helpPage = '/pages/order/complaints/comPlainDetail?title=多久发货'
  // The phone refuses at once: the back press would only close a dialog that asks for the permission
  await app.setOutcome('position', 'denied')
  // Puts a web page below the app in the browser's history; the last back press has to arrive
  // there.
  await page.goto(`${server.address}/inbox`)
  await app.start(helpPage)
  await expect(app.top.getByRole('heading', { name: '常见问题' }).first()).toBeVisible()
  // The address must hold all that the page needs, so a reload ends up on the same page.
  await page.reload()
  await expect.poll(app.address).toBe(helpPage)
  await app.back()
  // The home page wasn't visited before. It appears because the shared page was the first one
  // opened.
  await expect.poll(app.address).toBe('/pages/index/index')
  await app.back()
  await expect(page).toHaveURL(`${server.address}/inbox`)
})

for (const [what, address, button, entry] of [
  ['the menu of a post', '/pages/nongyouCircle/nongyouCircle', '更多', '发起聊天'],
  ['the menu of the assistant', '/pages/kbot/pop', '更多', '历史记录'],
  ['the input menu of the assistant', '/pages/kbot/pop', '更多方式', '叶镜识物'],
  ['the tools of a chat', '/pages/chatPages/chatPersonal/chatPersonal?toUser=1', '更多', '相册'],
] as const) {
  test(`the back button closes ${what} and keeps the page open`, async ({ app }) => {
    await app.setLogin('farmer')
    // The phone refuses at once: the back press would only close a dialog that asks for the permission
    await app.setOutcome('position', 'denied')
    await app.start(address)
    // Without `exact`, "更多" would also match "更多方式", and the wrong menu of the assistant could
    // open.
    await app.top.getByLabel(button, { exact: true }).first().click()
    // An entry of the menu stands for the whole menu: it is visible while the menu is open.
    const open = app.top.getByRole('button', { name: entry })
    await expect(open).toBeVisible()
    await app.back()
    await expect(open).toBeHidden()
    // The press was used up by the menu, so the address is unchanged, including its query.
    await expect.poll(app.address).toBe(address)
  })
}

test('long forms keep the typed text when their page is left', async ({ app, page }) => {
  const forms = [
    '/pages/farmWork/farmWork', '/pages/farmWork/newFarmWork', '/pages/farmingBusy/addFarm/addFarm', '/pages/landRent/publishLand/publishLand',
    '/pages/secondaryPage/pubOperations/pubOperations', '/pages/management/publishManag', '/pages/management/steer',
    '/pages/identifyOrder/addLand/addLand', '/pages/amachinery/addOrders', '/pages/mine/curriculumVitae/curriculumVitae',
    '/pages/settleIn/person', '/pages/setup/authentication/authentication', '/pages/setup/helpFeedback/helpFeedback',
    '/pages/appraise/newAppraise?orderId=1&type=1', '/pages/kbot/kbotReport', '/pages/secure/tip/tip?id=1',
    '/pages/medical/advisory/advisory?id=1',
  ]
  const open = async (address: string) => {
    // A new hash doesn't load the document again, so the app keeps running while it changes from
    // form to form.
    await page.evaluate(hash => (location.hash = hash), address)
    await expect.poll(app.address).toBe(address)
  }
  // Picks the last visible field that takes free text. Read-only fields, boxes to tick, phone
  // numbers and fields with an `inputmode` are left out, as they may not accept these words. The
  // locator is looked up anew at each use, so it serves all the forms.
  const field = app.top.locator('textarea:not([readonly]), input:not([readonly], [type=checkbox], [type=radio], [type=tel], [inputmode])').filter({ visible: true }).last()
  await app.setLogin('farmer')
  await app.start('/pages/mine/mine')
  for (const form of forms) {
    await open(form)
    await field.click()
    await field.fill('写到一半')
  }
  // A second loop, so that every form has been left for another one before its text is checked.
  for (const form of forms) {
    await open(form)
    // The address is given as the message, so a failure names the form.
    await expect(field, form).toHaveValue('写到一半')
  }
})

test('quick back presses close one page each and never leave the app', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/mine/mine')
  // Three taps put three pages on top of the tab page, four in all.
  for (const [place, opened] of [['设置', 'setup/setup'], ['账号与安全', 'setup/helpFeedback/accountSecurity'], ['手机号', 'setup/helpFeedback/mobile']]) {
    await app.top.getByText(place!).first().click()
    await expect.poll(app.address).toContain(opened)
  }
  // Like the phone's back key, this does not wait for the page to react
  const press = () => page.evaluate(() => history.back())
  // The second press is sent without waiting for the first page to close. Two of the four pages
  // must go, which leaves the tab page and the settings.
  await Promise.all([press(), press()])
  await expect.poll(app.address).toContain('/pages/setup/setup')
  await expect(page.locator('.page')).toHaveCount(2)
  // Asks for two steps back although just one page lies above the tab page. The surplus step must
  // not leave the app.
  await page.evaluate(() => history.go(-2))
  await expect.poll(app.address).toBe('/pages/mine/mine')
})

test('without a web page before the app, a back press on the home page ends it, also as a gesture, which begins like a touch', async ({ app, page, server }) => {
  const browser = await page.context().newCDPSession(page)
  /** How many entries of the browser's history lie below the present one. At the lowest one, the phone ends the app. */
  const entriesBelow = async () => (await browser.send('Page.getNavigationHistory')).currentIndex
  await page.goto(`${server.address}/inbox`)
  // Forgets the entries below the present one, as if the browser had been opened with this page.
  await browser.send('Page.resetNavigationHistory')
  // `replace` adds no entry to the history, so the inbox doesn't remain below the app.
  await page.evaluate(address => location.replace(address), `${server.address}/#/pages/mine/mine`)
  await page.getByLabel('穗灵儿').click()
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  await app.back()
  await expect.poll(app.address).toBe('/pages/mine/mine')
  // An entry must still lie below the tab page. The next back press needs it to have somewhere to
  // go.
  expect(await entriesBelow()).toBeGreaterThan(0)
  await app.back()
  // This press leads down to the lowest entry, from where the phone ends the app with a further
  // one.
  await expect.poll(entriesBelow).toBe(0)
  const finger = await touchScreen(page)
  await finger.press(2, 400)
  // The touch is cancelled instead of lifted, as happens when the system takes it over for its own
  // gesture.
  await finger.cancel()
  // The count is 0 already, so a check without a pause would pass before a late reaction to the
  // touch could add an entry.
  await page.waitForTimeout(300)
  expect(await entriesBelow()).toBe(0)

  // A page that a notification opens then still closes first
  await page.evaluate(() => navigator.serviceWorker.dispatchEvent(new MessageEvent('message', { data: '/pages/setup/setup' })))
  await expect.poll(app.address).toBe('/pages/setup/setup')
  await app.back()
  await expect.poll(app.address).toBe('/pages/mine/mine')
})

test('typing an address restarts the app on that page, and an unknown address changes nothing', async ({ app, page }) => {
  await app.start('/pages/mine/mine')
  await page.evaluate(() => void (location.hash = '/pages/setup/setup'))
  await expect.poll(app.address).toBe('/pages/setup/setup')
  // The tab page is gone rather than covered, which is what tells a restart from an ordinary
  // opening.
  await expect(page.locator('.page')).toHaveCount(1)
  await page.evaluate(() => void (location.hash = '/pages/nowhere'))
  // The unknown address is in the address bar for a moment, then the one of the open page returns.
  await expect.poll(app.address).toBe('/pages/setup/setup')
  await app.back()
  // The tab page was dropped by the restart, so back leads to the home page and not to it.
  await expect.poll(app.address).toBe('/pages/index/index')
})

test('a swipe from the left edge goes back one page', async ({ app, page }) => {
  await app.start('/pages/mine/mine')
  await page.getByLabel('穗灵儿').click()
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  await page.locator('.phone').evaluate(phone => {
    const touch = (type: string, clientX: number) => {
      const finger = new Touch({ identifier: 1, target: phone, clientX, clientY: 400 })
      // When a finger is lifted, it is no longer in `touches`, just in `changedTouches`. The
      // made-up events follow this rule of the browser.
      phone.dispatchEvent(new TouchEvent(type, { touches: type === 'touchend' ? [] : [finger], changedTouches: [finger], bubbles: true }))
    }
    // The finger starts 5 pixels from the left edge and is lifted 195 pixels further right.
    touch('touchstart', 5)
    touch('touchend', 200)
  })
  await expect.poll(app.address).toBe('/pages/mine/mine')
})

test('a tapped notification opens its product once, whether it starts the app or brings the app to the front', async ({ app }) => {
  const product = (id: number) => `/pages/agricultural-machinery-details/agricultural-machinery-details?id=${id}&type=1`
  // Has to be set before the start, because the app looks for the tapped notification while it
  // starts.
  await app.setOutcome('launch', '{"type":"1","id":"42"}')
  await app.start('/pages/index/index')
  await expect.poll(app.address).toBe(product(42))
  await app.back()
  await expect.poll(app.address).toBe('/pages/index/index')
  // Comes to the front without a new notification. If product 42 opened again here, it would lie
  // below product 43 and show up at the last back press.
  await app.pauseAndResume()
  await app.setOutcome('launch', '{"type":"1","id":"43"}')
  // While a permission dialog is open, the app doesn't notice that it comes to the front, so this may need a second try
  await expect(async () => {
    await app.pauseAndResume()
    await expect.poll(app.address, { timeout: 500 }).toBe(product(43))
  }).toPass()
  // One press must be enough to reach the home page, so product 43 was opened once, even if
  // several tries were needed.
  await app.back()
  await expect.poll(app.address).toBe('/pages/index/index')
})

test('a page whose code cannot be loaded shows a network error, and opens after a reload', async ({ app, page, context }) => {
  await app.start('/pages/index/index')
  // The app is running by now, but the code of the page opened next has yet to be fetched.
  await context.setOffline(true)
  await page.evaluate(() => void (location.hash = '/pages/release/release'))
  await expect(app.top.getByText('暂无网络连接')).toBeVisible()
  await context.setOffline(false)
  await app.tap('重新加载')
  await expect(app.top.getByText('发布需求')).toBeVisible()
})

test('the code of linked pages is loaded in advance, so that they open without a network', async ({ app, page, context }) => {
  // The waiting begins before the start; otherwise the request could be over before anyone
  // listens.
  const code = page.waitForEvent('requestfinished', request => /\/assets\/accountSecurity-.*js$/.test(request.url()))
  await app.start('/pages/setup/setup')
  await code
  // From here on, the page can open only with code that has arrived already.
  await context.setOffline(true)
  await app.tap('账号与安全')
  await expect(app.top.getByText('密码设置')).toBeVisible()
})

test('opening a page after the app was updated on the server asks the user to reload', async ({ app, page }) => {
  await app.start('/pages/index/index')
  // After an update the server no longer has the files of the old build, so the page's code is
  // answered with 404.
  await page.route(/\/assets\/release-/, route => route.fulfill({ status: 404 }))
  // The start document now names another script, which tells an update apart from a failed
  // connection.
  await page.route(/\/$/, route => route.fulfill({ body: '<script type="module" src="/assets/newer.js"></script>' }))
  await page.evaluate(() => void (location.hash = '/pages/release/release'))
  await expect(app.top.getByText('应用已更新，请重新加载')).toBeVisible()
  // The reload has to get the real document and code again, or it would load the made-up one.
  await page.unrouteAll()
  await app.top.getByRole('button', { name: '重新加载' }).click()
  await expect(app.top.getByText('发布需求')).toBeVisible()
})

test('title, background and buttons of the title bar follow the page table', async ({ app, page }) => {
  const bar = app.top.locator('.platform-bar')
  await app.start('/pages/order/order')
  await expect(bar.locator('h1')).toHaveText('')
  await expect(bar).toHaveCSS('background-color', 'rgb(248, 248, 248)')
  await app.start('/pages/kbot/kbotReport')
  await expect(bar.getByRole('button', { name: '我的反馈' })).toHaveCSS('font-size', '14px')
  await app.start('/pages/setup/setup')
  await expect(bar).toHaveCSS('background-color', 'rgb(255, 255, 255)')
  await app.start('/pages/release/release')
  // An alpha of 0 is a transparent bar: what lies behind it shows through.
  await expect(bar).toHaveCSS('background-color', 'rgba(0, 0, 0, 0)')
  await expect(page.locator('.tab-bar')).toHaveCount(0)
})

test('the open keyboard shrinks a page, or pushes the page up if the page table says so', async ({ app, page }) => {
  // Plays the keyboard by a smaller visible height. The own property hides the browser's, and it
  // is `configurable` so that a later call can change it again. Nobody notices the new value
  // without the `resize` event.
  const setVisibleHeight = (height: number) => page.evaluate(value => {
    Object.defineProperty(window.visualViewport, 'height', { value, configurable: true })
    window.visualViewport!.dispatchEvent(new Event('resize'))
  }, height)
  await app.start('/pages/mine/mine')
  await setVisibleHeight(512)
  await expect(page.locator('.tab-bar')).toHaveCount(0)
  // The page takes the 512 pixels left of 812, and the tab bar gives way.
  expect((await app.top.boundingBox())!.height).toBe(512)
  await setVisibleHeight(812)
  await expect(page.locator('.tab-bar')).toBeVisible()
  await app.start('/pages/kbot/kbot')
  await setVisibleHeight(512)
  // The keyboard takes 812 - 512 = 300 pixels, so the page moves up by 300 and keeps its full
  // height.
  await expect.poll(async () => (await app.top.boundingBox())!.y).toBe(-300)
  expect((await app.top.boundingBox())!.height).toBe(812)

  // A toast stands in the middle of what the keyboard leaves
  await app.start('/pages/secure/tip/tip?id=77')
  await setVisibleHeight(400)
  await app.top.getByRole('button', { name: '提交' }).click()
  await expect(app.toast).toHaveText('请选择举报原因')
  const { y, height } = (await app.toast.boundingBox())!
  // Half of the 400 visible pixels is 200. With 0 digits, `toBeCloseTo` accepts a difference below
  // half a pixel.
  expect(y + height / 2).toBeCloseTo(200, 0)
})
