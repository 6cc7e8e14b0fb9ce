/*
 * Simulates what happens to a running or starting app when the files on the server change, are
 * cached, fail or lie in a folder. The tests put routes between browser and server, so the real
 * server stays as it is. They tell apart the app's reactions: it offers a reload if there is a
 * newer version, tries another address if the page itself is old, and reports a network error if
 * the server is down.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './journey'

/** Replaces all files of the app on the server. Returns a function that makes the old ones available again, as if they were the new ones. */
async function putNewVersionOnline(page: Page) {
  // The code files are missing, while the start page still loads and names a script that the
  // running app doesn't know. unrouteAll also removes any other routes of the page, so tests
  // shouldn't add their own before calling the returned function.
  await page.route(/\/assets\//, route => route.fulfill({ status: 404 }))
  await page.route(/\/$/, route => route.fulfill({ body: '<script type="module" src="./assets/newer.js"></script>' }))
  return () => page.unrouteAll()
}

test('after an update on the server, an answer whose card is missing asks the user to reload, which keeps the typed question', async ({ app, page }) => {
  const input = app.top.getByPlaceholder('有什么问题尽管问我~')
  await app.setLogin('worker')
  await app.start('/pages/kbot/pop')
  await app.top.getByLabel('打字').click()
  await input.fill('小麦什么时候浇水')
  await input.press('Enter')
  await expect(app.top.locator('.answer')).toContainText('小麦')

  const finishUpdate = await putNewVersionOnline(page)
  // This answer needs a card whose code hasn't been loaded yet, unlike the one about wheat.
  await input.fill('找收割机')
  await input.press('Enter')
  const notice = app.top.getByText('应用已更新，请重新加载')
  await expect(notice).toBeVisible()
  // Typing goes on while the notice is shown. No dialog may get in the way, and the new text has
  // to survive the reload.
  await input.fill('明天会下')
  await expect(app.dialog).toBeHidden()

  // Has to come before the reload, which would otherwise load the page with the missing script.
  await finishUpdate()
  const reload = page.waitForEvent('domcontentloaded')
  await notice.click()
  await reload
  await expect(app.top.getByText('约机').first()).toBeVisible()
  await expect(input).toHaveValue('明天会下')
})

test('after an update on the server, a tap that needs more code offers to reload', async ({ app, page }) => {
  // The scanner, which only opens on phones
  await page.addInitScript(() => Object.defineProperty(navigator, 'userAgent', { value: 'Android' }))
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'granted')
  await app.start('/pages/mine/mine')
  // Waits until the page has drawn its contents, so that its own code is there before the files
  // disappear.
  await expect(app.top.getByText('286.50')).toBeVisible()
  const finishUpdate = await putNewVersionOnline(page)
  await app.tap('扫码浇地')
  await expect(app.dialog).toContainText('应用已更新，请重新加载')
  await expect(app.toast).toBeHidden()

  await finishUpdate()
  const reload = page.waitForEvent('domcontentloaded')
  await app.dialog.getByRole('button', { name: '重新加载' }).click()
  await reload
  await expect(app.top.getByText('286.50')).toBeVisible()
})

test('if a cache hands out the page of an old version, the app tries another address, but not all the time', async ({ app, page, server }) => {
  // Takes the real start page and lets it point to a script that doesn't exist, as a page from
  // before an update would.
  const oldPage = (await (await fetch(server.address)).text()).replace(/index-[\w-]+\.js/, 'index-old.js')
  const asked: string[] = []
  // At first the cache knows every address without the word retried, so the second attempt reaches
  // the server. It is a variable because the test later makes all addresses cached.
  let isCached = (address: URL) => !address.search.includes('retried')
  await page.route(/localhost:\d+\/(\?.*)?$/, route => {
    const address = new URL(route.request().url())
    asked.push(address.search)
    return isCached(address) ? route.fulfill({ contentType: 'text/html', body: oldPage }) : route.fallback()
  })
  await page.route('**/assets/index-old.js', route => route.fulfill({ status: 404 }))
  await page.goto(`${server.address}/?from=9999999999999#/pages/index/index`)
  await expect(app.top.getByText('找农机', { exact: true })).toBeVisible()
  // The second attempt keeps the existing parameter and adds its own to it.
  expect(asked).toEqual(['?from=9999999999999', expect.stringMatching(/^\?from=9999999999999&retried=\d{13}$/)])

  // The reload uses the address that already has the retried parameter and gets the old page
  // again. The app must give up there, or it would reload endlessly.
  isCached = () => true
  asked.length = 0
  await page.reload()
  // A further request would come without any sign to wait for, so the test gives it a fixed time.
  await page.waitForTimeout(1500)
  expect(asked).toHaveLength(1)
})

test('while the server only sends error pages, missing code is a network error', async ({ app, page }) => {
  await app.start('/pages/index/index')
  await expect(app.top.getByText('找农机', { exact: true })).toBeVisible()
  // Unlike after an update, the start page fails as well, so nothing shows that there is a newer
  // version.
  await page.route(/\/(assets\/.*)?$/, route => route.fulfill({ status: 502, body: '<html>Bad Gateway</html>' }))
  // Missing code makes the app ask for the start page. The wait is set up before the navigation
  // that triggers this.
  const check = page.waitForResponse(response => response.url().endsWith('/'))
  await page.evaluate(() => void (location.hash = '/pages/release/release'))
  await check
  await expect(app.top.getByText('暂无网络连接')).toBeVisible()
})

test('the app works in a folder of a web server, also on old phones', async ({ app, page, server }) => {
  const folder = `${server.address}/village/`
  const outside: string[] = []
  // Matches files directly below the server's root, not those in the folder. Any such request
  // means that an address in the app ignores the folder; it is noted and fails.
  await page.route(/:\d+\/(assets|static|src|logo|manifest)/, route => {
    outside.push(route.request().url())
    return route.fulfill({ status: 404 })
  })
  // The server has no such folder, so the route fetches the same file from the root and hands it
  // out under the folder's address.
  await page.route(`${folder}**`, async route => {
    const url = route.request().url().replace(folder, `${server.address}/`)
    await route.fulfill({ response: await route.fetch({ url }) })
  })
  // Old phones lack this method. If it exists again after loading, the script with the
  // replacements was found in the folder too.
  await page.addInitScript(() => Reflect.deleteProperty(Array.prototype, 'toSpliced'))
  const hasOldPhoneScript = () => page.evaluate(() => 'toSpliced' in Array.prototype)

  await page.goto(`${folder}static/amap/`)
  await expect(page.locator('.marker').first()).toBeVisible()
  expect(await hasOldPhoneScript()).toBe(true)

  const [machine] = await server.records('machines')
  await app.setOutcome('wxshare', 'success')
  await page.goto(`${folder}#/pages/agricultural-machinery-details/agricultural-machinery-details?id=${machine.id}&type=2`)
  await expect(app.top.getByText(machine.machineryName).first()).toBeVisible()
  expect(await hasOldPhoneScript()).toBe(true)
  await app.top.getByLabel('分享').click()
  await app.tap('朋友圈')
  await expect.poll(() => app.phoneCalls('wxshare')).toMatchObject([['wx_moment', { href: expect.stringContaining(`${folder}#/pages/share/`) }]])

  const manifest = new URL(await page.locator('link[rel=manifest]').evaluate((link: HTMLLinkElement) => link.href))
  // This fetch runs in the test and not in the page, so the routes don't apply and the folder has
  // to be taken out of the address.
  const { start_url, icons } = await (await fetch(manifest.href.replace(folder, `${server.address}/`))).json()
  // Both addresses are resolved against the manifest's own, as browsers do, and have to end up
  // inside the folder.
  expect([start_url, icons[0].src].map(address => new URL(address, manifest).href)).toEqual([folder, `${folder}logo.svg`])
  expect(outside).toEqual([])
})
