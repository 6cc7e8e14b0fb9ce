// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { config } from '@/config'
import { startRecording } from './recorder'

test('without a microphone and without a simulated phone nothing is recorded', async () => {
  Object.assign(config, { simulatedPhone: false })
  expect(await startRecording().stop()).toBeUndefined()
})
