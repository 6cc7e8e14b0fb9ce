import type { Dayjs } from 'dayjs'
import { chinaTime } from '@/domain/time'

/** Text for a day: "昨天" or "3天前" within the last week, a date for earlier days. */
export function dayLabel(time: Dayjs, now = chinaTime()) {
  const days = now.diff(time, 'day')
  if (days >= 7) return time.format('M月D日')
  return ['今天', '昨天'][days] ?? `${days}天前`
}
