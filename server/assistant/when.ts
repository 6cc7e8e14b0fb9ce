import dayjs, { type Dayjs } from 'dayjs'
import { spokenNumber, toNumber } from '../../src/domain/spokenNumber'

const days: [RegExp, number][] = [[/大后天/, 3], [/后天/, 2], [/明[天早晚日儿]/, 1], [/今[天早晚日儿]|马上|现在/, 0]]

/** The day that a text names, seen from `now`. */
function dayIn(text: string, now: Dayjs): Dayjs | undefined {
  const today = now.startOf('day')
  const near = days.find(([form]) => form.test(text))
  if (near) return today.add(near[1], 'day')
  const [, next, name] = /(下?)个?(?:周|星期|礼拜)([一二三四五六日天])/.exec(text) ?? []
  if (name) {
    // Weeks begin on Monday
    const weekday = '一二三四五六日天'.indexOf(name) % 7
    const monday = today.subtract((today.day() + 6) % 7, 'day')
    const day = monday.add(weekday + (next ? 7 : 0), 'day')
    return day.isBefore(today) ? day.add(7, 'day') : day
  }
  const [, month, date] = new RegExp(`(?:${spokenNumber}月)?${spokenNumber}[号日](?!楼|[地棚])`).exec(text) ?? []
  if (!date || toNumber(date) < 1 || toNumber(date) > 31) return undefined
  const day = (month ? today.month(toNumber(month) - 1) : today).date(toNumber(date))
  return day.isBefore(today) ? day.add(1, month ? 'year' : 'month') : day
}

/** The hour and minute that a text names. "一点" alone may also mean "a little". */
function clockIn(text: string): [hour: number, minute: number] | undefined {
  const [, digital, minutes] = /(\d{1,2})[:：](\d\d)/.exec(text) ?? []
  if (digital) return [Number(digital), Number(minutes)]
  const [, part = '', hour, rest = ''] = new RegExp(`(凌晨|早上?|清[早晨]|上午|中午|下午|傍晚|晚上?|夜里)?(?!一点(?!钟|半))${spokenNumber}点(半|${spokenNumber}分)?`).exec(text) ?? []
  if (!hour) return undefined
  const isLate = /[下晚夜]/.test(part) || part === '中午' && toNumber(hour) < 6
  return [toNumber(hour) + (isLate && toNumber(hour) < 12 ? 12 : 0), rest === '半' ? 30 : toNumber(rest.slice(0, -1) || '0')]
}

/** When a work begins by the words of its publisher, and whether they have named the day. Without any it is the next morning. */
export function beginIn(text: string, now = dayjs()): { start: Dayjs; isNamed: boolean } {
  const day = dayIn(text, now)
  const [hour, minute] = clockIn(text) ?? [7, 0]
  return { start: (day ?? now.startOf('day').add(1, 'day')).hour(hour).minute(minute), isNamed: Boolean(day) }
}
