import type { Dayjs } from 'dayjs'
import { chinaTime } from '@/domain/time'

/** How long ago a day was, in words for the last week, as a date before that. */
export function dayLabel(time: Dayjs, now = chinaTime()) {
  const days = now.diff(time, 'day')
  if (days >= 7) return time.format('M月D日')
  return ['今天', '昨天'][days] ?? `${days}天前`
}
