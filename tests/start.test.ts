import { expect, test } from './journey'

test('the entry page gives way to the assistant after three seconds', async ({ app, page }) => {
  await page.clock.install()
  await app.start()
  await expect(app.top.getByText('跳过3')).toBeVisible()
  await page.clock.runFor(2000)
  await expect(app.top.getByText('跳过1')).toBeVisible()
  await page.clock.runFor(1000)
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  await expect(page.locator('.page')).toHaveCount(1)
})
