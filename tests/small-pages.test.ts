/*
 * Short tests for pages with little on them: an agreement, the flagship shop, a video and a button
 * that leads back to the app. They check what a page makes of its address, and what it requests or
 * hands over to the phone.
 */
import { expect, test } from './journey'

// Each pair becomes a test of its own. null fits the check below, because searchParams.get returns
// null for a parameter that is absent.
for (const [title, category] of [['入驻协议', 'bank_enter_agree'], ['别的协议', null]] as const) {
  test(`the agreement page with the title ${title} requests ${category ?? 'no category'}`, async ({ app, page }) => {
    const request = page.waitForRequest('**/system_settings/systemSettings/list*')
    await app.start(`/pages/agreement/agreement?id=${encodeURIComponent(title)}`)
    expect(new URL((await request).url()).searchParams.get('category')).toBe(category)
    // The page doesn't repeat a title that somebody has written into a link
    await expect(app.top.getByRole('heading', { name: title })).toHaveCount(category ? 1 : 0)
  })
}

test('the page of the flagship shop shows its own picture, and a tap on the address opens the map app there', async ({ app }) => {
  // The address names a foreign picture, which the page has to ignore in favour of its own.
  await app.start('/pages/webView/webView?url=https://stranger.example/a.png')
  await expect(app.top.locator('img')).toHaveAttribute('src', /\/places\/shop\.svg$/)
  await app.top.getByLabel('导航到旗舰店').click()
  expect(await app.phoneCalls('openmap')).toEqual([[35.230522, 115.502182, expect.stringContaining('青垄禾旗舰店')]])
})

test('the video page loads its video from the file storage', async ({ app, page }) => {
  // The wait starts before the page opens, or the request could pass unnoticed. The path from src
  // is expected behind /files.
  const request = page.waitForRequest('**/files/circle/harvest.mp4')
  await app.start('/pages/video/video?src=/circle/harvest.mp4')
  await request
})

test('the "back to the app" button says that it only works in a mini-program', async ({ app }) => {
  await app.start('/pages/test/index/index')
  await app.tap('返回APP')
  await expect(app.toast).toHaveText('当前环境不支持打开APP')
})
