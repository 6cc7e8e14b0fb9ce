import { chinaTime } from './time'

const day = 24 * 60 * 60 * 1000

/** When a message came, in few words; nothing for what is older than a day, which each page says in its own way. */
export function briefTime(text: string, now = chinaTime()): string | undefined {
  const time = chinaTime(text)
  const age = now.diff(time)
  if (age < 0) return 'Invalid time'
  if (time.isSame(now, 'day')) return time.format('HH:mm')
  return age < day ? time.format('昨天 HH:mm') : undefined
}
