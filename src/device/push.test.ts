// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'

it('the app starts, and people can log in, although the push service fails', async () => {
  const fail = () => {
    throw new Error('No push service')
  }
  vi.stubGlobal('shell', { setNotificationChannel: fail, startPush: fail, pushClientId: fail })
  vi.stubGlobal('navigator', { ...navigator, userAgent: 'Android' })
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { pushClientId, setUpPush } = await import('./push')
  setUpPush()
  expect(pushClientId()).toBeUndefined()
  expect(log).toHaveBeenCalledTimes(3)
})
