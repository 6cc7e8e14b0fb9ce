/*
 * Checks what people reach through a shared link or a stored text: the page of a shared item, the
 * download page, the saved poster, and HTML from the server, followed by two flows that depend on
 * the phone. QR codes are decoded and colours are measured, so a picture passes for what it holds,
 * not for how it was drawn. Effects outside the page are read from `app.phoneCalls`. The download
 * tests serve a page from `dist`, so the app has to be built before they run.
 */
import type { Page } from '@playwright/test'
import { readFileSync } from 'node:fs'
import { build, type Rolldown } from 'vite'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { expect, test, touchScreen, type App } from './journey'

/** Long press on the QR code. With touch events, unlike with a mouse, an element that appears under the finger gets the tap. */
async function longPress(page: Page) {
  const finger = await touchScreen(page)
  // The timers of the press run on this clock, so it has to be installed before the finger goes
  // down.
  await page.clock.install()
  // `boundingBox` gives null for an element that is not visible, so callers first wait until the
  // page shows its item. The press lands 40 pixels inside the corner.
  const { x, y } = (await page.locator('.page.on-top figure').boundingBox())!
  await finger.press(x + 40, y + 40)
  // Runs the timers due within 650 ms while the finger is still down. The shorter run after
  // lifting lets through what the lift itself sets off.
  await page.clock.runFor(650)
  await finger.lift()
  await page.clock.runFor(100)
}

/** Reads the QR code in a picture, as a phone camera does. */
async function readCode(picture: Uint8Array): Promise<string | undefined> {
  // Taken from the disk so that the reader downloads nothing; the path expects the project root as
  // working directory. Copying into a new `Uint8Array` gives a buffer with just this file, whereas
  // a Node buffer can be part of a larger one.
  const wasmBinary = new Uint8Array(readFileSync('node_modules/zxing-wasm/dist/reader/zxing_reader.wasm')).buffer
  prepareZXingModule({ overrides: { wasmBinary } })
  // Gives undefined if no code is found, which fails the comparison in the tests.
  return (await readBarcodes(picture))[0]?.text
}

test('the page of a shared machine shows the machine, and a long press opens the app or the machine in the browser', async ({ app, page, server }) => {
  const [machine] = await server.records('machines')
  await app.start(`/pages/share/share?infoNo=${machine.id}&resourceType=AgrMachine`)
  await expect(app.top.getByText(machine.machineryName)).toBeVisible()
  await expect(app.top.getByText(`￥${machine.rentalUnitPrice}`)).toBeVisible()
  await expect(app.top.locator('del')).toHaveCount(0)
  await longPress(page)
  // The phone is asked to open the app with the page in `url`, and the browser goes to the same
  // page as well, for people without the app.
  expect(await app.phoneCalls('openapp')).toEqual([[expect.stringContaining(`?url=/pages/agricultural-machinery-details/agricultural-machinery-details?id=${machine.id}&type=2`)]])
  await expect.poll(app.address).toBe(`/pages/agricultural-machinery-details/agricultural-machinery-details?id=${machine.id}&type=2`)
  await expect(app.top.getByText(machine.machineryName).first()).toBeVisible()
})

// Pairs the address of the download page with the app that it has to open:
// '/village/app/download/' loses its last two parts and gives '/village/'. The last pair starts
// with two slashes, which a browser would read as another host if the path were used as a link on
// its own. The result has to stay on example.com.
for (const [address, app] of [
  ['/app/download', '/'], ['/app/download/', '/'], ['/village/app/download/', '/village/'], ['//example.org/app/download/', '//example.org/'],
] as const) {
  test(`the download page at ${address} opens the app at ${app}, with the address of the item`, async ({ page }) => {
    // Answers every https request itself, so nothing reaches the network: the built page at the
    // tested address, an empty page elsewhere.
    await page.route(/^https:/, route => {
      const isPage = new URL(route.request().url()).pathname === address
      return route.fulfill(isPage ? { path: 'dist/app/download/index.html' } : { contentType: 'text/html', body: '' })
    })
    const item = '#/pages/farming/farming?id=7'
    await page.goto(`https://example.com${address}${item}`)
    await expect(page).toHaveURL(`https://example.com${app}${item}`)
  })
}

test('the page of a shared item without a picture says so', async ({ app }) => {
  await app.start('/pages/share/share?infoNo=gone&resourceType=knowledge')
  await expect(app.top.getByText('暂无图片')).toBeVisible()
})

test('the QR code on the page of a shared item holds the address of that page, and can be reached below a tall picture', async ({ app, page, server }) => {
  // A picture 2400 pixels high pushes the code below the visible part of the page.
  await page.route('**/files/machines/*', route => route.fulfill({
    contentType: 'image/svg+xml', body: '<svg xmlns="http://www.w3.org/2000/svg" width="750" height="2400" />',
  }))
  const [machine] = await server.records('machines')
  await app.start(`/pages/share/share?infoNo=${machine.id}&resourceType=AgrMachine`)
  await expect(app.top.getByText(machine.machineryName)).toBeAttached()
  const code = app.top.getByAltText('二维码')
  await expect(code).not.toBeInViewport()
  await code.scrollIntoViewIfNeeded()
  // The full ratio matters, as a code that is partly cut off could not be read from the
  // screenshot.
  await expect(code).toBeInViewport({ ratio: 1 })

  expect(await readCode(await code.screenshot())).toBe(page.url())
})

test('a saved poster is a photo with the picture of the item and a readable QR code', async ({ app, page }) => {
  // Loads `tools.ts` on its own, to call `saveBaseImgFile` with a poster that no page creates
  const bundles = await build({
    logLevel: 'error',
    define: { 'process.env.NODE_ENV': '"production"' },
    build: { write: false, lib: { entry: 'src/utils/tools.ts', formats: ['es'] }, rolldownOptions: { output: { codeSplitting: false } } },
  })
  const { code } = (bundles as Rolldown.RolldownOutput[])[0]!.output[0]
  await page.route('**/tools.js', route => route.fulfill({ contentType: 'text/javascript', body: code }))
  // Opens the app first, because the relative addresses below need its origin.
  await app.start()

  const openUrl = 'https://example.com/#/pages/share/share?infoNo=1830000000000009999&wxShareType=friend&resourceType=zidi_work'
  const saving = page.waitForEvent('download')
  await page.evaluate(async link => {
    // A plain red picture makes the result measurable: wherever the poster shows it, the pixels
    // have to be red.
    const red = Object.assign(document.createElement('canvas'), { width: 60, height: 40 })
    const brush = red.getContext('2d')!
    brush.fillStyle = '#f00'
    brush.fillRect(0, 0, 60, 40)
    const file = new FormData()
    file.append('file', await new Promise<Blob>(resolve => red.toBlob(blob => resolve(blob!))), 'red.png')
    const { message: mainImage } = await (await fetch('/sys/common/upload', { method: 'POST', body: file })).json()
    // The title is long and mixes markup characters, quotes and a control character, all of which
    // must neither break the poster nor its QR code.
    const { result } = await (await fetch('/agricultural_material_information/agriculturalMaterialInformation/createPosterImage', {
      method: 'POST', body: JSON.stringify({ mainImage, title: '<招人> & "掰玉米"\u0007，'.repeat(20), price: '150', originalPrice: '', openUrl: link }),
    })).json()
    // Kept in a variable because TypeScript would try to resolve a literal path as a module of the
    // project.
    const tools = '/tools.js'
    await (await import(tools)).saveBaseImgFile(`/files${result}`)
  }, openUrl)
  const saved = await saving
  expect(saved.suggestedFilename()).toMatch(/^\w+\.jpg$/)
  expect(await readCode(readFileSync(await saved.path()))).toBe(openUrl)

  const address = (await app.phoneCalls('save'))[0]![0] as string
  expect(await page.evaluate(async picture => {
    const photo = await createImageBitmap(await (await fetch(picture)).blob())
    const canvas = Object.assign(document.createElement('canvas'), { width: photo.width, height: photo.height })
    canvas.getContext('2d')!.drawImage(photo, 0, 0)
    // Samples one pixel halfway across the photo, which is 1500 wide. The limits of 240 and 20
    // leave room for the small colour shifts of JPEG.
    const [red, green] = canvas.getContext('2d')!.getImageData(750, 750, 1, 1).data
    return { wide: photo.width, isRed: red! > 240 && green! < 20 }
  }, address)).toEqual({ wide: 1500, isRed: true })
})

test.describe('inside WeChat', () => {
  // `MicroMessenger` in the user agent is how a page recognises WeChat's built-in browser.
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 13) MicroMessenger/8.0' })

  test('a long press on the QR code asks the user to open another browser', async ({ app, page, server }) => {
    const notice = app.top.getByText('微信暂不支持，请用浏览器打开')
    const [work] = await server.records('works')
    await app.start(`/pages/share/share?infoNo=${work.id}&resourceType=zidi_work`)
    await expect(app.top.getByText(work.workTitle)).toBeVisible()
    await longPress(page)
    await notice.tap()
    await expect(notice).toHaveCount(0)
    // In WeChat the long press must stop at the notice and not try to open the app.
    expect(await app.phoneCalls('openapp')).toEqual([])
  })
})

test.describe('stored HTML', () => {
  const show = async (app: App, content: string) => {
    // Registered before the page opens, so the agreement shows this content in place of the
    // server's.
    await app.page.route('**/system_settings/systemSettings/list*', route => route.fulfill({ json: { success: true, result: { records: [{ content }] } } }))
    await app.start(`/pages/agreement/agreement?id=${encodeURIComponent('隐私政策')}`)
  }

  test('opens its links outside of the app', async ({ app, page }) => {
    // Set on the context and not on the page, because a route of the page would not cover a new
    // window.
    await page.context().route('https://example.com/**', route => route.fulfill({ body: '外面' }))
    // The first paragraph is one word of 800 letters, which has to wrap: the last check expects no
    // overflow to the side.
    await show(app, `<p>${'long'.repeat(200)}</p><p><a href="https://example.com/a">网页</a> <a href="#/pages/order/order">别处</a> <a href="tel:4000000000">电话</a></p>`)
    await app.setOutcome('permission', 'granted')
    const address = page.url()
    // 别处 points into the app and must do nothing, 电话 places a call, and 网页 is the one address
    // handed to the phone. The page itself stays where it was.
    for (const link of ['别处', '电话', '网页']) await app.tap(link)
    await expect.poll(() => app.phoneCalls('openapp')).toEqual([['https://example.com/a']])
    expect(await app.phoneCalls('call')).toEqual([['4000000000']])
    expect(page.url()).toBe(address)
    const text = app.top.locator('.rich-text')
    expect(await text.evaluate(one => one.scrollWidth - one.clientWidth)).toBe(0)
  })

  test('is shown as plain text if the sanitizer cannot be loaded', async ({ app, page }) => {
    await page.route('**/assets/purify*', route => route.abort())
    // Expected is the bare text: tags go, `&lt;` becomes '<', and the content of the script is
    // left out. Had the image's handler or the script run, `hurt` would exist on `window`.
    await show(app, '<h2>隐私</h2><p>一 &lt; 二<img src="x" onerror="window.hurt = 1"></p><script>window.hurt = 1</script>')
    await expect(app.top.locator('.rich-text')).toHaveText('隐私 一 < 二')
    expect(await page.evaluate(() => 'hurt' in window)).toBe(false)
  })
})

test('a note explains a permission while the phone asks for it', async ({ app }) => {
  await app.start('/pages/permissionRequ/permissonReque')
  // The note stays in the document all the time, so its state is read from `aria-hidden` and not
  // from its presence.
  const note = app.top.locator('aside')
  await expect(note).toHaveAttribute('aria-hidden', 'true')
  await app.tap('点击申请日历权限')
  await expect(note).toHaveAttribute('aria-hidden', 'false')
  // No outcome is queued in this test, so the question stays open until it is answered here, which
  // gives time to see the note.
  await app.dialog.getByText('允许', { exact: true }).click()
  await expect(note).toHaveAttribute('aria-hidden', 'true')
})

test('the order centre opens after the mini-program has finished', async ({ app }) => {
  await app.setLogin('farmer')
  // Queued before the tap, so the mini-program reports success, and only then is the order centre
  // expected.
  await app.setOutcome('miniprogram', 'success')
  await app.start('/pages/test/index/index')
  await app.tap('跳转')
  await expect.poll(app.address).toBe('/pages/order-details-list/order-details-list')
})
