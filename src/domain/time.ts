import dayjs, { type Dayjs } from 'dayjs'
import utc from 'dayjs/plugin/utc.js'

dayjs.extend(utc)

const ahead = 8 * 3_600_000

/**
 * China's calendar and clock, wherever the phone is: the server's times and days are China's, and so is what people read.
 * Takes such a time as text, or a moment in milliseconds; without anything it is now. What it gives is to be shown, reckoned
 * with and compared with its like; the moment behind it is `momentOf`.
 */
export function chinaTime(time: string | number | Date | Dayjs = Date.now()): Dayjs {
  if (dayjs.isDayjs(time)) return time
  const isClock = typeof time === 'string' && !/(Z|[+-]\d\d:?\d\d)$/.test(time)
  return dayjs.utc(isClock ? time : new Date(time).valueOf() + ahead)
}

/** In milliseconds, as the server takes the times at which something has happened. */
export const momentOf = (time: string) => chinaTime(time).valueOf() - ahead
