/*
 * Fixes the current time at 08:00 to check `briefTime` around midnight, the 24-hour limit and a
 * message from the future.
 */
import { expect, it } from 'vitest'
import { briefTime } from './briefTime'
import { chinaTime } from './time'

it.each([
  ['2026-06-15 00:01:00', '00:01'],
  ['2026-06-14 23:00:00', '昨天 23:00'],
  ['2026-06-14 07:59:00', undefined],
  ['2026-06-15 08:00:01', 'Invalid time'],
])('at eight in the morning, a message from %s shows the time %s', (text, brief) => {
  expect(briefTime(text, chinaTime('2026-06-15 08:00:00'))).toBe(brief)
})
