import type { Route } from '@playwright/test'
import { expect, smallPhoto, test } from './journey'

test('a photo of a leaf is recognised, can be saved as a card and appears in the history', async ({ app, page }) => {
  await app.setLogin('neighbour')
  await app.setOutcome('permission', 'granted')
  await app.start('/pages/photoRecognition/photoRecognition')
  const count = app.top.getByText('今日已识别')
  await expect(count).toHaveText('今日已识别0/3次')

  const chooser = page.waitForEvent('filechooser')
  await app.top.getByLabel('从相册选择').click()
  await (await chooser).setFiles(smallPhoto)
  await app.tap('查看详情')
  await expect(app.top.getByText('照片里')).toBeVisible()
  await app.top.getByLabel('关闭').click()
  await app.tap('生成卡片')
  await expect(app.top.getByAltText('海报')).toBeVisible()
  await app.tap('保存图片')
  await expect(app.toast).toHaveText('保存成功')
  expect(await app.phoneCalls('save')).toHaveLength(1)

  await expect(count).toHaveText('今日已识别1/3次')
  await app.top.getByLabel('搜索历史').click()
  await expect(app.top.locator('h2 + img')).toBeVisible()
})

test('nothing is uploaded if the user refuses the album', async ({ app }) => {
  await app.setLogin('neighbour')
  await app.setOutcome('permission', 'denied')
  await app.start('/pages/photoRecognition/photoRecognition')
  await app.top.getByLabel('从相册选择').click()
  await expect(app.toast).toHaveText('请开启相册权限')
})

test('a photo that arrives after a newer one does not take its place', async ({ app, page }) => {
  await app.setLogin('neighbour')
  await app.start('/pages/photoRecognition/photoRecognition')
  const album = app.top.getByLabel('从相册选择')
  const uploads: Route[] = []
  await page.route('**/sys/common/upload', route => void (uploads.push(route) > 1 && route.continue()))
  await app.pickFiles(album, [smallPhoto])
  await expect.poll(() => uploads.length).toBe(1)
  await app.pickFiles(album, [{ ...smallPhoto, name: 'better.png' }])
  await expect(app.top.getByText('查看详情')).toBeVisible()
  const shown = await app.top.getByAltText('拍摄的照片').getAttribute('src')
  await uploads[0]!.continue()
  await expect(app.toast).toHaveText('上传成功')
  await expect(app.top.getByAltText('拍摄的照片')).toHaveAttribute('src', shown!)
  await expect(app.top.getByText('查看详情')).toBeVisible()
})

test('a late result for a closed photo is not shown for the next photo', async ({ app, page }) => {
  await app.setLogin('neighbour')
  await app.setOutcome('permission', 'granted')
  await app.setOutcome('permission', 'granted')
  const sendResult: (() => void)[] = []
  await page.route('**/imageUnderstanding/imageUnderstanding/add', async route => {
    await new Promise<void>(resolve => sendResult.push(resolve))
    await route.fulfill({ json: { success: true, code: 200, result: '一片叶子' } })
  })
  await app.start('/pages/photoRecognition/photoRecognition')
  for (const photo of [1, 2]) {
    const chooser = page.waitForEvent('filechooser')
    await app.top.getByLabel('从相册选择').click()
    await (await chooser).setFiles(smallPhoto)
    await expect(app.top.getByAltText('拍摄的照片')).toBeVisible()
    await expect.poll(() => sendResult.length).toBe(photo)
    if (photo === 1) {
      await app.back()
      await expect(app.top.getByAltText('拍摄的照片')).toBeHidden()
      await expect(app.toast).toBeHidden()
    }
  }
  sendResult[0]!()
  await expect(app.top.getByText('今日已识别')).toBeHidden()
  await expect(app.top.getByText('查看详情')).toBeHidden()
  sendResult[1]!()
  await expect(app.top.getByText('查看详情')).toBeVisible()
})
