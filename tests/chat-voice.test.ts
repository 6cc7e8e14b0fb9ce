import { people } from '../server/seed/users'
import { type App, expect, test, touchScreen } from './journey'

async function openVoiceInput(app: App) {
  await app.setLogin('farmer')
  await app.start(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.driver.id}`)
  await app.top.getByLabel('说话').click()
  await app.top.getByText('按住说话').hover()
  return touchScreen(app.page)
}

const screenHeight = 812
const speakButton = [185, screenHeight - 40] as const
const sendHint = '松手发送，上滑取消'
const cancelHint = '松手取消发送'

/** Connects a microphone that hears a constant tone. `unplugMicrophone` disconnects it. */
const plugInMicrophone = ({ page }: App) => page.addInitScript(() => {
  navigator.mediaDevices.getUserMedia = async () => {
    const context = new AudioContext()
    const microphone = context.createMediaStreamDestination()
    const tone = new OscillatorNode(context)
    tone.connect(microphone)
    tone.start()
    addEventListener('unplug', () => microphone.stream.getTracks().forEach(track => {
      track.stop()
      track.dispatchEvent(new Event('ended'))
    }))
    return microphone.stream
  }
})
const unplugMicrophone = ({ page }: App) => page.evaluate(() => void dispatchEvent(new Event('unplug')))

test('a voice message is recorded while the button is held, and plays on the other phone', async ({ app, openPhone }) => {
  await plugInMicrophone(app)
  const finger = await openVoiceInput(app)
  await finger.press(...speakButton)
  await expect(app.top.getByText('如拒绝将无法发送语音消息')).toBeVisible()
  await finger.lift()
  await app.dialog.getByText('允许', { exact: true }).click()
  await expect(app.dialog).toBeHidden()
  expect(await app.phoneCalls('record')).toEqual([])

  const driver = await openPhone('driver')
  await driver.start(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.farmer.id}`)
  const voices = driver.top.getByRole('button', { name: '播放语音' })
  await expect(voices).toHaveText(['2″'])

  await finger.press(...speakButton)
  await expect(app.top.getByText(sendHint)).toBeVisible()
  await app.page.waitForTimeout(1200)
  await finger.lift()
  await expect(voices).toHaveText(['2″', /^[2-9]″/])

  await voices.first().click()
  await expect(voices.first()).toHaveAttribute('aria-pressed', 'true')
  const file = driver.page.waitForResponse(/voices\/user_voice/)
  await voices.last().click()
  await expect(voices.first()).toHaveAttribute('aria-pressed', 'false')
  await expect(voices.last()).toHaveAttribute('aria-pressed', 'true')
  await expect(voices.last()).toHaveAttribute('aria-pressed', 'false')

  const loudest = await driver.page.evaluate(async address => {
    const sound = await (await fetch(address)).arrayBuffer()
    const audio = await new OfflineAudioContext(1, 1, 16_000).decodeAudioData(sound)
    return Math.max(...audio.getChannelData(0))
  }, (await file).url())
  expect(loudest).toBeGreaterThan(0.05)
})

test('what was said before the microphone is lost is sent', async ({ app }) => {
  await plugInMicrophone(app)
  await app.setOutcome('permission', 'granted')
  const voices = app.top.getByRole('button', { name: '播放语音' })
  const finger = await openVoiceInput(app)
  await finger.press(...speakButton)
  await expect(app.top.getByText(sendHint)).toBeVisible()
  await app.page.waitForTimeout(300)
  await unplugMicrophone(app)
  await expect(app.top.getByText(sendHint)).toBeHidden()
  await expect(voices).toHaveText(['2″', '1″'])
  await finger.lift()
  await expect(voices).toHaveCount(2)
})

test('a voice message that is spoken without a network waits in the chat, also if it is the first', async ({ app, page, server }) => {
  await app.setOutcome('record', { seconds: 7 })
  await app.setOutcome('permission', 'granted')
  const finger = await openVoiceInput(app)
  await page.context().setOffline(true)
  await finger.press(...speakButton)
  await expect(app.top.getByText(sendHint)).toBeVisible()
  await finger.lift()
  await expect(app.top.locator('.message-row').last()).toHaveText('7″ 未发送，点击重试')
  await page.context().setOffline(false)
  await expect.poll(async () => (await server.records('chatMessages')).at(-1)).toMatchObject({ voiceDuration: 7, content: expect.stringMatching(/\.mp3$/) })
})

test('no voice message is sent when the finger slides off the button or the recording is interrupted', async ({ app, page }) => {
  await app.setOutcome('record', { seconds: 3 })
  for (let times = 0; times < 3; times++) await app.setOutcome('permission', 'granted')
  const uploads: string[] = []
  page.on('request', request => request.url().endsWith('sys/common/upload') && uploads.push(request.url()))
  const voices = app.top.getByRole('button', { name: '播放语音' })
  const finger = await openVoiceInput(app)

  await finger.press(...speakButton)
  await expect(app.top.getByText(sendHint)).toBeVisible()
  for (const [x, fromBottom, hint] of [
    [33, 60, sendHint], [32, 40, cancelHint], [359, 18, sendHint], [360, 40, cancelHint], [185, 17, cancelHint], [185, 40, sendHint], [185, 61, cancelHint],
  ] as const) {
    await finger.move(x, screenHeight - fromBottom)
    await expect(app.top.getByText(hint), `${x}, ${fromBottom}`).toBeVisible()
  }
  await finger.lift()
  await expect(app.top.getByText(cancelHint)).toBeHidden()

  await finger.press(...speakButton)
  await expect(app.top.getByText(sendHint)).toBeVisible()
  await finger.cancel()
  await expect(app.top.getByText(sendHint)).toBeHidden()

  await app.setOutcome('record', { seconds: 12 })
  await finger.press(...speakButton)
  await expect(app.top.getByText(sendHint)).toBeVisible()
  await finger.lift()
  await expect(voices).toHaveText(['2″', '12″'])
  await expect.poll(() => uploads).toHaveLength(1)
})
