import type { Page } from '@playwright/test'
import { readFileSync } from 'node:fs'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { expect, test } from './journey'

/** A real finger: what appears under it gets the tap when it is lifted, unlike with a mouse. */
async function press(page: Page) {
  const code = page.locator('.page.on-top figure')
  const { x, y } = (await code.boundingBox())!
  const finger = await page.context().newCDPSession(page)
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + 40, y: y + 40 }] })
  await page.waitForTimeout(650)
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await page.waitForTimeout(100)
}

test('a shared machine shows itself, and leads into the app or to its download', async ({ app, page }) => {
  await app.start('/pages/share/share?infoNo=1001&resourceType=AgrMachine')
  await expect(app.top.getByText('小麦联合收割机')).toBeVisible()
  await expect(app.top.getByText('￥65.00')).toBeVisible()
  await expect(app.top.locator('del')).toHaveCount(0)
  await press(page)
  expect(await app.calls('openapp')).toEqual([[expect.stringContaining('?url=/pages/agricultural-machinery-details/agricultural-machinery-details?id=1001&type=2')]])
  await expect.poll(app.address).toBe('/pages/index/welcome')
})

test('an item without a picture says so', async ({ app }) => {
  await app.start('/pages/share/share?infoNo=gone&resourceType=knowledge')
  await expect(app.top.getByText('暂无图片')).toBeVisible()
})

test('the code leads to this very page, also under a tall picture', async ({ app, page }) => {
  await page.route('**/files/machines/*', route => route.fulfill({
    contentType: 'image/svg+xml', body: '<svg xmlns="http://www.w3.org/2000/svg" width="750" height="2400" />',
  }))
  await app.start('/pages/share/share?infoNo=1001&resourceType=AgrMachine')
  await expect(app.top.getByText('￥65.00')).toBeAttached()
  const code = app.top.getByAltText('二维码')
  await expect(code).not.toBeInViewport()
  await code.scrollIntoViewIfNeeded()
  await expect(code).toBeInViewport({ ratio: 1 })

  const wasmBinary = new Uint8Array(readFileSync('node_modules/zxing-wasm/dist/reader/zxing_reader.wasm')).buffer
  prepareZXingModule({ overrides: { wasmBinary } })
  const [read] = await readBarcodes(await code.screenshot())
  expect(read?.text).toBe(page.url())
})

test.describe('inside WeChat', () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 13) MicroMessenger/8.0' })

  test('a long press asks for another browser', async ({ app, page }) => {
    await app.start('/pages/share/share?infoNo=1001&resourceType=zidi_work')
    await expect(app.top.getByText('招人掰玉米')).toBeVisible()
    await press(page)
    await app.tap('微信暂不支持，请用浏览器打开')
    await expect(app.top.getByText('微信暂不支持，请用浏览器打开')).toHaveCount(0)
    expect(await app.calls('openapp')).toEqual([])
  })
})

test('a note explains a permission while the phone asks for it', async ({ app }) => {
  await app.start('/pages/permissionRequ/permissonReque')
  const note = app.top.locator('aside')
  await expect(note).toHaveAttribute('aria-hidden', 'true')
  await app.tap('点击申请日历权限')
  await expect(note).toHaveAttribute('aria-hidden', 'false')
  await app.dialog.getByText('允许', { exact: true }).click()
  await expect(note).toHaveAttribute('aria-hidden', 'true')
})

test('the mini-program hands back to the order centre when all is done', async ({ app }) => {
  await app.next('miniprogram', 'success')
  await app.start('/pages/test/index/index')
  await app.tap('跳转')
  await expect.poll(app.address).toBe('/pages/order-details-list/order-details-list')
})
