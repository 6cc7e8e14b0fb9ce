import { expect, it } from 'vitest'
import { phone } from '../core/testPhone'

it('a text that opens a tag again and again holds nobody up', async () => {
  const start = performance.now()
  await phone()('POST chatBot/slrContToSpeech', { text: '<'.repeat(300_000) })
  expect(performance.now() - start).toBeLessThan(3000)
})
