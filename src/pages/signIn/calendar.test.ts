import { afterEach, expect, test, vi } from 'vitest'
import { chinaTime } from '@/domain/time'
import { buildCalendar } from './calendar'

afterEach(() => void vi.restoreAllMocks())

const mockRandom = (value: number) => vi.spyOn(Math, 'random').mockReturnValue(value)
const signedDays = (month: string, now: string) =>
  buildCalendar(chinaTime(month), chinaTime(now)).daysInMonth.filter(day => day.signed).map(day => day.date)

test.each([
  ['2024-02-10', '2024年2月', 4, 29],
  ['2025-02-28', '2025年2月', 6, 28],
  ['2025-06-30', '2025年6月', 0, 30],
  ['2025-12-31', '2025年12月', 1, 31],
])('the calendar for %s starts on the right weekday and has all days of the month', (month, heading, blanks, length) => {
  const calendar = buildCalendar(chinaTime(month))
  expect(calendar).toMatchObject({ currentMonth: heading, emptyDaysBefore: blanks })
  expect(calendar.daysInMonth.map(day => day.date)).toEqual(Array.from({ length }, (_, index) => index + 1))
})

test('today and yesterday always have a check-in, earlier days have one at random, future days never', () => {
  mockRandom(0.6)
  expect(signedDays('2025-03-01', '2025-03-12 09:30')).toEqual([11, 12])
  expect(signedDays('2025-02-01', '2025-03-01 09:30')).toEqual([28])
  expect(signedDays('2025-03-01', '2025-03-12 00:00:00.000')).toEqual([10, 11])
  mockRandom(0.61)
  expect(signedDays('2025-03-01', '2025-03-03 09:30')).toEqual([1, 2, 3])
  expect(signedDays('2025-04-01', '2025-03-31 23:59')).toEqual([])
})

test('only the current month marks today and the future days', () => {
  const marks = (month: string) => buildCalendar(chinaTime(month), chinaTime('2025-03-30 09:30')).daysInMonth.filter(day => day.isToday || day.isFuture)
  expect(marks('2025-03-01')).toMatchObject([{ date: 30, isToday: true, isFuture: false }, { date: 31, isToday: false, isFuture: true }])
  expect(marks('2025-04-01')).toEqual([])
  expect(marks('2024-03-01')).toEqual([])
})
