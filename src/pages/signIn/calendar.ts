import type { Dayjs } from 'dayjs'
import { chinaTime } from '@/domain/time'

export interface CalendarDay {
  /** Day of the month, starting at 1. */
  date: number
  signed: boolean
  isToday: boolean
  isFuture: boolean
}

/** A day that has begun counts as a whole day. */
const daysSince = (time: Dayjs, now: Dayjs) => Math.ceil(now.diff(time, 'hour', true) / 24)

/** The check-ins of a month. They are made up: today and yesterday always have one, earlier days have one at random. */
export function buildCalendar(month: Dayjs, now = chinaTime()) {
  const first = month.startOf('month')
  const isCurrentMonth = first.isSame(now, 'month')
  return {
    currentMonth: first.format('YYYY年M月'),
    isCurrentMonth,
    emptyDaysBefore: first.day(),
    daysInMonth: Array.from({ length: first.daysInMonth() }, (_, index): CalendarDay => {
      const start = first.add(index, 'day')
      return {
        date: index + 1,
        signed: !start.isAfter(now) && ([1, 2].includes(daysSince(start, now)) || Math.random() > 0.6),
        isToday: start.isSame(now, 'day'),
        isFuture: isCurrentMonth && start.isAfter(now),
      }
    }),
  }
}
