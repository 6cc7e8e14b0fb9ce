import type { Locator } from '@playwright/test'
import { people } from '../server/seed/users'
import { type App, expect, smallPhoto, test } from './journey'

/** Makes a photo with as many details as leaves have. `turned` is one that the camera took upright, and stored lying on its side. */
async function takePhoto({ page }: App, { turned = false } = {}) {
  const data = await page.evaluate(async () => {
    const canvas = new OffscreenCanvas(4000, 3000)
    const context = canvas.getContext('2d')!
    for (let leaf = 0; leaf < 90_000; leaf++) {
      context.fillStyle = `hsl(${60 + leaf % 90} 50% ${20 + leaf % 60}%)`
      context.fillRect((leaf * 977) % 4000, (leaf * 1409) % 3000, 10 + leaf % 60, 10 + leaf % 40)
    }
    const photo = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.95 })
    return Array.from(new Uint8Array(await photo.arrayBuffer()), byte => String.fromCharCode(byte)).join('')
  })
  const photo = Buffer.from(data, 'latin1')
  // The camera's note on how it was held, behind the first two bytes
  const note = Buffer.from('ffe100224578696600004d4d002a00000008000101120003000000010006000000000000', 'hex')
  return { name: 'IMG_1.jpeg', mimeType: 'image/jpeg', buffer: turned ? Buffer.concat([photo.subarray(0, 2), note, photo.subarray(2)]) : photo }
}

test('photos are uploaded small and upright, and what is no photo is not taken', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/nongyouCircle/nongyouCircle')
  const photos = [await takePhoto(app), { name: 'broken.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('not a photo') }, await takePhoto(app, { turned: true })]
  await app.top.getByLabel('发布').click()
  await app.pickFiles(app.top.getByRole('button', { name: '相册(照片)' }), photos)
  await expect(app.dialog.getByText('1张图片打不开，请重新选择')).toBeVisible()
  await app.dialog.getByText('知道了').click()
  await expect.poll(app.address).toContain('releaseNongyouCircle')
  const paths: string[] = JSON.parse(new URLSearchParams(app.address().split('?')[1]).get('images')!)
  const uploaded = await page.evaluate(addresses => Promise.all(addresses.map(async address => {
    const photo = await (await fetch(address)).blob()
    const { width, height } = await createImageBitmap(photo)
    return { width, height, isSmall: photo.size < 400_000 }
  })), paths.map(path => `${server.address}/files${path}`))
  expect(uploaded).toEqual([{ width: 1920, height: 1440, isSmall: true }, { width: 1440, height: 1920, isSmall: true }])
})

test('the pictures of a machine that an operator edits are uploaded as they are', async ({ app, server }) => {
  await app.setLogin('operator')
  const [{ id }] = await server.records('machines')
  await app.start(`/pages/agriculturalMachinery/agriculturalMachineryEdit?id=${id}`)
  const photo = await takePhoto(app)
  const uploaded = app.page.waitForRequest('**/merchant/common/upload')
  await app.pickFiles(app.top.getByLabel('添加图片').last(), [photo], '从相册选择')
  expect(Number(await (await uploaded).headerValue('content-length'))).toBeGreaterThan(photo.buffer.length)
})

test('a form waits for the photos that were just picked, also while others arrive', async ({ app, server }) => {
  await app.start('/pages/secure/tip/tip?id=77')
  const photo = await takePhoto(app)
  await app.tap('请选择举报原因>')
  await app.tap('存在垃圾广告信息')
  await app.tap('确认')
  await app.top.getByPlaceholder('请详细描述您的问题').fill('卖假种子')
  const finishUpload = await app.holdRequests('**/sys/common/upload')
  const add = app.top.getByLabel('添加图片')
  await app.pickFiles(add, [smallPhoto])
  await app.pickFiles(add, [photo, photo, photo])
  finishUpload()
  await app.tap('提交')
  await expect(app.toast).toHaveText('提交成功')
  expect((await server.records('reports'))[0].fileAddress.split(',')).toHaveLength(4)
})

const upload = '**/sys/common/upload'
const places: Record<string, { address: string; pick: (app: App) => Promise<unknown>; shown: (app: App) => Locator; enlarges?: true }> = {
  'a form': {
    address: '/pages/secure/tip/tip?id=77',
    pick: app => app.pickFiles(app.top.getByLabel('添加图片'), [smallPhoto]),
    shown: app => app.top.locator('figure:not(.under-way) img'),
    enlarges: true,
  },
  'a chat': {
    address: `/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.shopkeeper.id}`,
    async pick(app) {
      await app.top.getByLabel('更多').click()
      await app.pickFiles(app.top.getByText('相册', { exact: true }), [smallPhoto], '从相册选择')
      await expect(app.top.getByText('上传中')).toBeHidden()
    },
    shown: app => app.top.getByAltText('图片'),
    enlarges: true,
  },
  'the profile': {
    address: '/pages/setup/account',
    pick: app => app.pickFiles(app.top.getByText('头像'), [smallPhoto]),
    shown: app => app.top.getByAltText('我的头像'),
  },
  'the photo recognition': {
    address: '/pages/photoRecognition/photoRecognition',
    pick: app => app.pickFiles(app.top.getByLabel('从相册选择'), [smallPhoto]),
    shown: app => app.top.getByAltText('拍摄的照片'),
  },
}

for (const [place, { address, pick, shown, enlarges }] of Object.entries(places)) {
  test(`${place} shows a photo that was just uploaded without downloading it`, async ({ app, page }) => {
    await app.setLogin('farmer')
    await app.start(address)
    const answer = page.waitForResponse(upload)
    const downloads: string[] = []
    page.on('request', request => request.resourceType() === 'image' && downloads.push(new URL(request.url()).pathname))
    await pick(app)
    const { message: path } = await (await answer).json()
    await expect(shown(app)).toHaveAttribute('src', new RegExp(`${path}$`))
    await expect(shown(app)).toHaveJSProperty('naturalWidth', 1)
    if (enlarges) {
      await shown(app).click()
      await expect(page.locator('.van-image-preview img')).toHaveJSProperty('naturalWidth', 1)
    }
    expect(downloads).not.toContain(`/files${path}`)
  })
}
