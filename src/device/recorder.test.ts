// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest'
import { fileToUpload } from './files'
import { startRecording } from './recorder'

afterEach(() => void vi.useRealTimers())

test.each([[400, 1], [2500, 3]])('a recording of %i ms counts as %i s', async (held, duration) => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const recording = startRecording()
  vi.advanceTimersByTime(held)
  expect(await recording.stop()).toMatchObject({ duration })
})

test('a recording is kept if the encoder can not be loaded, and is uploaded as MP3 as soon as it can', async () => {
  vi.doMock('@breezystack/lamejs', () => {
    throw new Error('No network')
  })
  const { tempFilePath } = (await startRecording().stop())!
  const wave = await fileToUpload(tempFilePath)
  const header = new DataView(await wave.arrayBuffer())
  expect([wave.name, header.getUint32(0), header.getUint32(4, true), header.getUint32(40, true)]).toEqual(['voice.wav', 0x52494646, wave.size - 8, wave.size - 44])
  vi.doUnmock('@breezystack/lamejs')
  const mp3 = await fileToUpload(tempFilePath)
  expect([mp3.name, await fileToUpload(tempFilePath)]).toEqual(['voice.mp3', mp3])
  expect(mp3.size).toBeLessThan(wave.size / 5)
})

test('records nothing without a microphone and a simulated phone', async () => {
  vi.resetModules()
  globalThis.shell = {}
  const recorder = await import('./recorder')
  expect(await recorder.startRecording().stop()).toBeUndefined()
})
