import dayjs, { type Dayjs } from 'dayjs'
import utc from 'dayjs/plugin/utc.js'

dayjs.extend(utc)

const utcOffset = 8 * 3_600_000

/**
 * Local time in China, whatever the phone's time zone is. Takes a time of the server as text, or a timestamp; the default is now.
 * Don't call `valueOf` on the result: it is shifted by China's time zone. For a real timestamp use `timestampOf`.
 */
export function chinaTime(time: string | number | Date | Dayjs = Date.now()): Dayjs {
  if (dayjs.isDayjs(time)) return time
  const isClock = typeof time === 'string' && !/(Z|[+-]\d\d:?\d\d)$/.test(time)
  return dayjs.utc(isClock ? time : new Date(time).valueOf() + utcOffset)
}

/** Converts a time of the server to a timestamp in milliseconds. */
export const timestampOf = (time: string) => chinaTime(time).valueOf() - utcOffset

/**
 * Whether the start that a user has chosen is over, for example because the form was open overnight. It is a day, a time or a timestamp.
 * Who chooses the present minute has half an hour to fill in the rest of the form.
 */
export function hasPassed(start: string | number) {
  const isDay = /^\d+-\d+-\d+$/.test(String(start))
  return (isDay ? chinaTime(start).endOf('day') : chinaTime(start)).isBefore(chinaTime().subtract(30, 'minute'))
}
