import { expect, test } from './journey'

test('the app reloads the unread count when the server signals a change, and after each reconnect', async ({ app, page, server }) => {
  await page.clock.install()
  let requestCount = 0
  page.on('request', request => void (request.url().includes('queryUnread') && requestCount++))
  await app.setLogin('farmer')
  // The weather page, because the home page also requests the count by itself
  await app.start('/pages/weather/index')
  await expect.poll(() => requestCount).toBe(1)
  await server.command('setUnread', 'farmer', 3)
  await expect.poll(() => requestCount).toBe(2)
  await server.command('dropSockets')
  await expect.poll(async () => {
    await page.clock.runFor(3000)
    return requestCount
  }).toBeGreaterThan(2)
  expect(await app.stored('auth')).toBe('1')

  // Half a day without a network
  await page.context().setOffline(true)
  await server.command('dropSockets')
  await page.clock.runFor(12 * 3_600_000)
  const before = requestCount
  await page.context().setOffline(false)
  await expect.poll(() => requestCount).toBeGreaterThan(before)
})
