import { expect, test } from './journey'

test('a visitor who wants to publish signs in first', async ({ app, page }) => {
  const asked: string[] = []
  page.on('request', request => asked.push(request.url()))
  await app.start('/pages/release/release')
  await app.tap('发布需求')
  await expect.poll(app.address).toBe('/pages/login/login')
  expect(asked.filter(url => url.includes('getUserProfile'))).toEqual([])
})

test('two quick taps open the form once', async ({ app, page }) => {
  await app.signIn('farmer')
  await app.start('/pages/release/release')
  await app.top.getByText('发布需求').dblclick()
  await expect.poll(app.address).toBe('/pages/farmWork/newFarmWork')
  await expect(page.locator('.page')).toHaveCount(2)
})

test('an agreement comes from the server, without its scripts', async ({ app, page }) => {
  await page.route('**/system_settings/systemSettings/list?category=privacy_policy', route => route.fulfill({
    json: { success: true, result: { records: [{ content: '<h2>隐私</h2><img src="x" onerror="window.hurt = 1"><script>window.hurt = 1</script>' }] } },
  }))
  await app.start(`/pages/agreement/agreement?id=${encodeURIComponent('隐私政策')}`)
  await expect(app.top.getByRole('heading', { name: '隐私', exact: true })).toBeVisible()
  expect(await page.evaluate(() => 'hurt' in window)).toBe(false)
})

test('an agreement that is no reply leaves a page from which one can go back', async ({ app, page }) => {
  await page.route('**/system_settings/systemSettings/list*', route => route.fulfill({ body: '<html>502</html>' }))
  await app.start(`/pages/agreement/agreement?id=${encodeURIComponent('用户协议')}`)
  await app.top.getByLabel('返回').click()
  await expect.poll(app.address).toBe('/pages/index/index')
})

test.describe('publishing a machine', () => {
  for (const [who, form, driving] of [['farmer', '/pages/management/steer', 1], ['driver', '/pages/management/publishManag', 2]] as const) {
    test(`leads the ${who} to ${form}`, async ({ app }) => {
      await app.signIn(who)
      await app.start('/pages/release/release')
      await app.tap('发布农机')
      await expect.poll(app.address).toBe(form)
      expect(await app.stored('driving')).toBe(driving)
    })
  }
})
