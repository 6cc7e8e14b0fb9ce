/*
 * Tests when a village's regular tasks first run, and that an error in a timer is only logged.
 */
import { expect, test, vi } from 'vitest'
import { after, asTimePasses, db, seed } from './village'

test('a village whose making takes more than a minute is whole before time passes there', () => {
  vi.useFakeTimers()
  seed('banners', () => {
    vi.setSystemTime(Date.now() + 90_000)
    // Calls `db` while the village is still being built: `isBuilt` is false then, so no task may
    // run yet.
    return db() && []
  })
  const seen: unknown[] = []
  asTimePasses(village => seen.push(village.banners))
  db()
  expect(seen).toEqual([[]])
})

test('what fails by itself ends nothing for the others', async () => {
  vi.useRealTimers()
  const written = vi.spyOn(console, 'error').mockImplementation(() => {})
  after(0, () => { throw new Error('No such order') })
  await expect.poll(() => written.mock.calls).toEqual([[expect.any(String), new Error('No such order')]])
  written.mockRestore()
})
