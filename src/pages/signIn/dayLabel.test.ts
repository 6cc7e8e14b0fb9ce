import { expect, test } from 'vitest'
import { chinaTime } from '@/domain/time'
import { dayLabel } from './dayLabel'

test.each([
  ['2025-03-12 09:30', '今天'],
  ['2025-03-11 09:31', '今天'],
  ['2025-03-11 09:30', '昨天'],
  ['2025-03-10 09:30', '2天前'],
  ['2025-03-05 09:31', '6天前'],
  ['2025-03-05 09:30', '3月5日'],
  ['2024-12-31 09:30', '12月31日'],
])('a record of %s is labelled "%s"', (time, label) => {
  expect(dayLabel(chinaTime(time), chinaTime('2025-03-12 09:30'))).toBe(label)
})
