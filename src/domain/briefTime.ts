import { chinaTime } from './time'

const day = 24 * 60 * 60 * 1000

/** Short time of a message. Undefined for messages older than 24 hours, which each page formats in its own way. */
export function briefTime(text: string, now = chinaTime()): string | undefined {
  const time = chinaTime(text)
  const age = now.diff(time)
  if (age < 0) return 'Invalid time'
  if (time.isSame(now, 'day')) return time.format('HH:mm')
  return age < day ? time.format('昨天 HH:mm') : undefined
}
