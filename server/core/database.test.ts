/*
 * Tests that minute tasks wait for the seeds, and that a failing timer is only logged.
 */
import { expect, test, vi } from 'vitest'
import { after, everyMinute, db, seed } from './database'

test('the tasks of each minute wait until all seeds are built, however long that takes', () => {
  vi.useFakeTimers()
  seed('banners', () => {
    // Building takes 90 seconds on the fake clock, so a minute passes; the nested db() returns the
    // unfinished database without running tasks.
    vi.setSystemTime(Date.now() + 90_000)
    return db() && []
  })
  const seen: unknown[] = []
  everyMinute(db => seen.push(db.banners))
  db()
  expect(seen).toEqual([[]])
})

test('an error in a timer is logged and doesn\'t stop the server', async () => {
  vi.useRealTimers()
  const written = vi.spyOn(console, 'error').mockImplementation(() => {})
  after(0, () => { throw new Error('No such order') })
  await expect.poll(() => written.mock.calls).toEqual([[expect.any(String), new Error('No such order')]])
  written.mockRestore()
})
