import { expect, test } from './journey'

test('the app fetches the unread count when the server calls, also after a lost connection', async ({ app, page, village }) => {
  await page.clock.install()
  let asked = 0
  page.on('request', request => void (request.url().includes('queryUnread') && asked++))
  await app.signIn('farmer')
  // The home page counts by itself as well
  await app.start('/pages/weather/index')
  await expect.poll(() => asked).toBe(1)
  await village.ask('setUnread', 'farmer', 3)
  await expect.poll(() => asked).toBe(2)
  await village.ask('dropSockets')
  await expect.poll(async () => {
    await page.clock.runFor(3000)
    return asked
  }).toBeGreaterThan(2)
  expect(await app.stored('auth')).toBe('1')

  // Half a day without a network
  await page.context().setOffline(true)
  await village.ask('dropSockets')
  await page.clock.runFor(12 * 3_600_000)
  const before = asked
  await page.context().setOffline(false)
  await expect.poll(() => asked).toBeGreaterThan(before)
})
