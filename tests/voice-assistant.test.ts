import { expect, test, touchScreen } from './journey'

test('in the voice chat, speech is answered when the button is released, and discarded after sliding to the left', async ({ app, page }) => {
  await app.setLogin('farmer')
  for (const words of ['不要发出去', '小麦什么时候浇水']) {
    await app.setOutcome('speech', words)
    await app.setOutcome('record', { seconds: 2 })
  }
  await app.start('/pages/kbot/chat')
  const finger = await touchScreen(page)
  const { y } = (await app.top.getByText('按住说话').boundingBox())!

  await finger.press(185, y + 10)
  await expect(app.top.getByText('松手发送')).toBeVisible()
  await finger.move(70, y - 100)
  await finger.lift()
  await expect(app.top.locator('.van-overlay')).toBeHidden()
  await expect(app.top.getByText('Hi，你好')).toBeVisible()

  await finger.press(185, y + 10)
  await expect(app.top.getByText('松手发送')).toBeVisible()
  await finger.lift()
  await expect(app.top.locator('.answer')).toContainText('小麦主要浇三水', { timeout: 15_000 })
  await app.top.getByLabel('打字').click()
  await expect(app.top.locator('.bubble')).toHaveText('小麦什么时候浇水')
})

test('in the voice chat, who asks again before the first recording is uploaded asks both questions, and the second one to its end', async ({ app, page }) => {
  await app.setLogin('farmer')
  for (const words of ['小麦什么时候浇水', ['玉米', '玉米什么时候收']]) {
    await app.setOutcome('speech', words)
    await app.setOutcome('record', { seconds: 2 })
  }
  const upload = await app.holdRequests('**/sys/common/upload')
  const questions = app.requests('/askAQuestion')
  const asked = () => questions.map(one => new URL(one.url()).searchParams.get('problem'))
  await app.start('/pages/kbot/chat')
  const finger = await touchScreen(page)
  const { x, y } = (await app.top.getByText('按住说话').boundingBox())!
  await finger.press(x + 20, y + 10)
  await finger.lift()
  await expect(app.top.getByText('松手发送')).toBeHidden()

  await finger.press(x + 20, y + 10)
  await upload()
  await expect.poll(asked).toEqual(['小麦什么时候浇水'])
  await expect(app.top.getByText('松手发送')).toBeVisible()
  await finger.lift()
  await expect.poll(asked).toEqual(['小麦什么时候浇水', '玉米什么时候收'])
})

test('in the voice chat, speech can be turned into text on a phone that lies on its side', async ({ app, page }) => {
  await page.setViewportSize({ width: 812, height: 375 })
  await app.setLogin('farmer')
  await app.setOutcome('speech', '小麦什么时候浇水')
  await app.start('/pages/kbot/chat')
  const finger = await touchScreen(page)
  const { x, y } = (await app.top.getByText('按住说话').boundingBox())!
  await finger.press(x + 20, y + 10)
  const toText = app.top.getByText('转文字')
  await expect(toText).toBeInViewport()
  const circle = (await toText.boundingBox())!
  await finger.move(circle.x + circle.width / 2, circle.y + circle.height / 2)
  await finger.lift()
  await expect(app.top.locator('.recording-popup .bubble')).toHaveText('小麦什么时候浇水')
})

test('in the voice chat, a question that fails to send stays visible and is kept in the text field', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.setOutcome('speech', '小麦什么时候浇水')
  await app.setOutcome('record', { seconds: 2 })
  await app.start('/pages/kbot/chat')
  await page.route('**/askAQuestion*', route => route.abort())
  const finger = await touchScreen(page)
  const { x, y } = (await app.top.getByText('按住说话').boundingBox())!
  await finger.press(x + 20, y + 10)
  await expect(app.top.getByText('松手发送')).toBeVisible()
  await finger.lift()
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(app.top.getByText('小麦什么时候浇水')).toBeVisible()
  await app.top.getByLabel('打字').click()
  await expect(app.top.getByPlaceholder('有什么问题尽管问我~')).toHaveValue('小麦什么时候浇水')
})

test('a reported answer appears in the list of own reports', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/kbot/kbotReport?slrRecId=7')
  await app.tap('提交')
  await expect(app.toast).toHaveText('请选择举报内容问题')
  await app.tap('其他')
  await app.tap('答非所问')
  await app.top.getByPlaceholder('请描述您举报的原因').fill('问的是小麦，答的是玉米')
  await app.tap('提交')
  await expect(app.toast).toHaveText('您的反馈已收到，感谢您的关注')
  expect((await server.records('answerReports'))[0]).toMatchObject({ reportContentType: '1,6', slrRecId: '7', reportPic: '' })

  await app.start('/pages/kbot/reportLiat/reportLiat')
  await app.top.getByText('问的是小麦').click()
  await expect(app.top.getByText('答非所问、其他')).toBeVisible()
})
