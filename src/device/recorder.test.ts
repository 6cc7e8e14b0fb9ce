// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest'
import { startRecording } from './recorder'

afterEach(() => void vi.useRealTimers())

test.each([[400, 1], [2500, 3]])('a recording of %i ms counts as %i s', async (held, duration) => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const recording = startRecording()
  vi.advanceTimersByTime(held)
  expect(await recording.stop()).toMatchObject({ duration })
})

test('records nothing without a microphone and a simulated phone', async () => {
  vi.resetModules()
  globalThis.shell = {}
  const recorder = await import('./recorder')
  expect(await recorder.startRecording().stop()).toBeUndefined()
})
