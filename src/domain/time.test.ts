/*
 * Checks that server times are read as Chinese clock time, whatever zone the process runs in. The
 * first group repeats its cases in three zones, and each case sets `process.env.TZ` before it
 * creates a date. The later cases cover the half-hour tolerance under a frozen clock, and
 * unreadable text.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { chinaTime, hasPassed, timestampOf } from './time'

const here = process.env.TZ
afterEach(() => void (process.env.TZ = here))

// New York changes its clocks on 8 March 2026
describe.each(['Asia/Shanghai', 'UTC', 'America/New_York'])('on a phone in %s', zone => {
  it('times of the server are read as Chinese time', () => {
    process.env.TZ = zone
    // `Date.UTC` counts months from 0, so this is 8 March, 04:00 UTC, or 12:00 in China.
    const noon = Date.UTC(2026, 2, 8, 4)
    const read = chinaTime('2026-03-08 12:00:00')
    expect([timestampOf('2026-03-08 12:00:00'), chinaTime(noon).format('YYYY-MM-DD HH:mm:ss'), read.diff(chinaTime(noon))]).toEqual([noon, '2026-03-08 12:00:00', 0])
    expect(timestampOf('2026-03-08T04:00:00Z')).toBe(noon)
    expect(timestampOf('2026-03-08')).toBe(noon - 12 * 3_600_000)
  })

  it('days begin and end at midnight in China', () => {
    process.env.TZ = zone
    const read = chinaTime('2026-03-08 01:30:00')
    const form = 'YYYY-MM-DD HH:mm:ss'
    expect([
      read.startOf('day').format(form), read.endOf('month').format(form), read.add(1, 'day').format(form), read.subtract(3, 'hour').format(form),
      read.hour(23).format(form), read.endOf('day').diff(chinaTime('2026-03-01 23:00'), 'day'), read.day(), read.isSame(chinaTime('2026-03-08'), 'day'),
    ]).toEqual([
      '2026-03-08 00:00:00', '2026-03-31 23:59:59', '2026-03-09 01:30:00', '2026-03-07 22:30:00', '2026-03-08 23:30:00', 7, 0, true,
    ])
  })
})

// The limit is 06:30. The timestamp is 06:20 in China, so it has passed; a bare day lasts until
// its end, and an empty start gives an invalid time, which is before nothing.
it.each([
  ['2026-03-08 07:00', false], ['2026-03-08 06:40', false], ['2026-03-08 06:20', true], [Date.UTC(2026, 2, 7, 22, 20), true],
  ['2026-03-08', false], ['2026-03-07', true], ['', false],
])('at seven o\'clock, half an hour counts as the present: %s has passed: %s', (start, passed) => {
  vi.useFakeTimers({ now: new Date('2026-03-08T07:00:00+08:00'), toFake: ['Date'] })
  expect(hasPassed(start)).toBe(passed)
  vi.useRealTimers()
})

it('invalid times stay invalid', () => {
  expect([chinaTime('').isValid(), chinaTime('昨天').isValid()]).toEqual([false, false])
})
