// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { inFront, outsideTheApp, watchFront } from './front'

test('a system prompt leaves the app in front, unless it only appears when the user comes back', async () => {
  watchFront()
  const setVisibility = (value: string) => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }
  void outsideTheApp(() => new Promise(() => {}))
  setVisibility('hidden')
  expect(inFront.value).toBe(true)

  inFront.value = false
  setVisibility('visible')
  expect(inFront.value).toBe(true)
})
