/*
 * Starts at the page for publishing and checks where its buttons lead for a visitor and for
 * different users, then how agreements are shown. For the agreements the server's answer is
 * replaced, once with content that carries scripts and once with something that is not JSON.
 */
import { expect, test } from './journey'

test('a visitor who wants to publish a demand comes to the login page, without a request for a profile', async ({ app, page }) => {
  const requestedUrls: string[] = []
  // Listens before the app starts, so requests made during loading are recorded too.
  page.on('request', request => requestedUrls.push(request.url()))
  await app.start('/pages/release/release')
  await app.tap('发布需求')
  await expect.poll(app.address).toBe('/pages/login/login')
  expect(requestedUrls.filter(url => url.includes('getUserProfile'))).toEqual([])
})

test('a double tap opens the demand form once', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/release/release')
  await app.top.getByText('发布需求').dblclick()
  await expect.poll(app.address).toBe('/pages/farmWork/newFarmWork')
  // The page underneath and one form make two; a form opened twice would make three.
  await expect(page.locator('.page')).toHaveCount(2)
})

test('an agreement from the server is shown without its scripts', async ({ app, page }) => {
  // Both the broken image and the script element would set `window.hurt` if they ran. The visible
  // heading shows that the rest of the content did reach the page.
  await page.route('**/system_settings/systemSettings/list?category=privacy_policy', route => route.fulfill({
    json: { success: true, result: { records: [{ content: '<h2>隐私</h2><img src="x" onerror="window.hurt = 1"><script>window.hurt = 1</script>' }] } },
  }))
  await app.start(`/pages/agreement/agreement?id=${encodeURIComponent('隐私政策')}`)
  await expect(app.top.getByRole('heading', { name: '隐私', exact: true })).toBeVisible()
  expect(await page.evaluate(() => 'hurt' in window)).toBe(false)
})

test('an agreement that fails to load still shows a page with a working back button', async ({ app, page }) => {
  await page.route('**/system_settings/systemSettings/list*', route => route.fulfill({ body: '<html>502</html>' }))
  await app.start(`/pages/agreement/agreement?id=${encodeURIComponent('用户协议')}`)
  // The app was started on this page, so there is no earlier one to return to, and the button
  // leads to the home page.
  await app.top.getByLabel('返回').click()
  await expect.poll(app.address).toBe('/pages/index/index')
})

test.describe('publishing a machine', () => {
  for (const [who, form, driving] of [['farmer', '/pages/management/steer', 1], ['driver', '/pages/management/publishManag', 2]] as const) {
    test(`opens ${form} for the ${who}`, async ({ app }) => {
      await app.setLogin(who)
      await app.start('/pages/release/release')
      await app.tap('发布农机')
      await expect.poll(app.address).toBe(form)
      // The stored value must fit the form that opens: 1 for the farmer's, 2 for the driver's.
      expect(await app.stored('driving')).toBe(driving)
    })
  }
})
