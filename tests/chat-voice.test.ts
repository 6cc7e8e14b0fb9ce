import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

/** Opens a chat with the voice button. Returns a function that touches the screen, `x` px from the left and `up` px from the lower edge. */
async function openVoice(app: App) {
  await app.signIn('farmer')
  await app.start(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.driver.id}`)
  await app.top.getByLabel('说话').click()
  await app.top.getByText('按住说话').hover()
  const session = await app.page.context().newCDPSession(app.page)
  return (type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel', x = 185, up = 40) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: /End|Cancel/.test(type) ? [] : [{ x, y: 812 - up }] })
}

const sends = '松手发送，上滑取消'
const cancels = '松手取消发送'

test('a voice message is recorded while the button is held, and plays on the other phone', async ({ app, neighbour }) => {
  // A microphone that records a whistle
  await app.page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = async () => {
      const context = new AudioContext()
      const microphone = context.createMediaStreamDestination()
      const whistle = new OscillatorNode(context)
      whistle.connect(microphone)
      whistle.start()
      return microphone.stream
    }
  })
  const finger = await openVoice(app)
  await finger('touchStart')
  await expect(app.top.getByText('如拒绝将无法发送语音消息')).toBeVisible()
  await finger('touchEnd')
  await app.dialog.getByText('允许', { exact: true }).click()
  await expect(app.dialog).toBeHidden()
  expect(await app.calls('record')).toEqual([])

  const driver = await neighbour('driver')
  await driver.start(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.farmer.id}`)
  const voices = driver.top.getByRole('button', { name: '播放语音' })
  await expect(voices).toHaveText(['2″'])

  await finger('touchStart')
  await expect(app.top.getByText(sends)).toBeVisible()
  await app.page.waitForTimeout(1200)
  await finger('touchEnd')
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
    const heard = await new OfflineAudioContext(1, 1, 16_000).decodeAudioData(sound)
    return Math.max(...heard.getChannelData(0))
  }, (await file).url())
  expect(loudest).toBeGreaterThan(0.05)
})

test('nothing is sent when the finger slides off the voice button or the recording is interrupted', async ({ app, page }) => {
  await app.next('record', { seconds: 3 })
  for (let times = 0; times < 3; times++) await app.next('permission', 'granted')
  const uploads: string[] = []
  page.on('request', request => request.url().endsWith('sys/common/upload') && uploads.push(request.url()))
  const voices = app.top.getByRole('button', { name: '播放语音' })
  const finger = await openVoice(app)

  await finger('touchStart')
  await expect(app.top.getByText(sends)).toBeVisible()
  for (const [x, up, tip] of [[33, 60, sends], [32, 40, cancels], [359, 18, sends], [360, 40, cancels], [185, 17, cancels], [185, 40, sends], [185, 61, cancels]] as const) {
    await finger('touchMove', x, up)
    await expect(app.top.getByText(tip), `${x}, ${up}`).toBeVisible()
  }
  await finger('touchEnd')
  await expect(app.top.getByText(cancels)).toBeHidden()

  await finger('touchStart')
  await expect(app.top.getByText(sends)).toBeVisible()
  await finger('touchCancel')
  await expect(app.top.getByText(sends)).toBeHidden()

  await app.next('record', { seconds: 12 })
  await finger('touchStart')
  await expect(app.top.getByText(sends)).toBeVisible()
  await finger('touchEnd')
  await expect(voices).toHaveText(['2″', '12″'])
  expect(uploads).toHaveLength(1)
})
