import { expect, test, vi } from 'vitest'
import { asTimePasses, db, seed } from './village'

test('a village whose making takes more than a minute is whole before time passes there', () => {
  vi.useFakeTimers()
  seed('banners', () => {
    vi.setSystemTime(Date.now() + 90_000)
    return db() && []
  })
  const seen: unknown[] = []
  asTimePasses(village => seen.push(village.banners))
  db()
  expect(seen).toEqual([[]])
})
