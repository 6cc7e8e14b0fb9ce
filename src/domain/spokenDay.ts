/* Days and times of day. `dayForm` and `hourForm` serve step 2 of reading a spoken sentence, `startIn` and `hoursBetween` step 4, see demand.ts. */

import type { Dayjs } from 'dayjs'
import type { Piece } from './spokenPieces'
import { numberAt, toNumber } from './spokenNumber'
import { chinaTime } from './time'

/** Numbers up to 39, for dates and hours. */
const small = '(\\d{1,2}|[一二三]?十[一二三四五六七八九]?|[一二两三四五六七八九])'
const some = '(\\d{1,2}|[一二两三四五六七八九十几]{1,3})'
const week = '(?:周|星期|礼拜)'
const month = `(?:(下个?|这个?|本|${small.slice(1, -1)})月份?)`

/** First day of a month such as "下个月" or "三月". A month that is over means next year's. */
function monthOf(said = '', today: Dayjs) {
  const first = today.date(1)
  if (!said || /^[这本]/.test(said)) return first
  if (said.startsWith('下')) return first.add(1, 'month')
  const named = first.month(toNumber(said) - 1)
  return named.isBefore(first) ? named.add(1, 'year') : named
}

/**
 * Expressions for days, each with a function that calculates the date. It gets the groups of the expression, and returns the first
 * and, if there are several days, the last one. An empty list means that the date is open, as in "过几天".
 */
const days: [string, (today: Dayjs, ...said: (string | undefined)[]) => Dayjs[]][] = [
  ['大后天', today => [today.add(3, 'day')]],
  ['后(?:天|儿个?)', today => [today.add(2, 'day')]],
  ['明后两天', today => [today.add(1, 'day'), today.add(2, 'day')]],
  ['明后天', () => []],
  ['赶?明(?:[天早晚日]|儿个?)', today => [today.add(1, 'day')]],
  ['今(?:[天早晚日]|儿个?)|马上|现在|立[刻马]', today => [today]],
  [`再?[过隔]${some}天[之以]?(?:后(?!天))?|${some}天[之以]?后(?!天)`, (today, passed, later) => {
    const count = numberAt((passed ?? later)!, 0)?.low
    return count ? [today.add(count, 'day')] : []
  }],
  [`(?:这个?|本|(下{1,2})个?)?${week}([一二三四五六日天末])|(下{1,2})个?${week}`, (today, next, name, nextOnly) => {
    // Weeks begin on Monday
    const monday = today.subtract((today.day() + 6) % 7, 'day').add(7 * (next ?? nextOnly ?? '').length, 'day')
    const day = monday.add(name ? '一二三四五六日'.indexOf({ 天: '日', 末: '六' }[name] ?? name) : 0, 'day')
    return [day.isBefore(today) ? day.add(7, 'day') : day]
  }],
  [`(?:${month}|月)(底|末|初|中旬?)`, (today, which, part) => {
    const first = monthOf(which, today)
    const day = first.date({ 初: 1, 中: 15 }[part![0]!] ?? first.daysInMonth())
    return [day.isBefore(today) ? day.add(1, 'month') : day]
  }],
  [`${month}?${small}[号日]?(?:到|至|[-~—、])${small}号|${month}?${small}号|${month}${small}日|(\\d\\d)日`, (today, ...said) => {
    const [which, from, to] = [said[0] ?? said[3] ?? said[5], said[1] ?? said[4] ?? said[6] ?? said[7], said[2]]
    const dates = [from, to].flatMap(date => (date ? toNumber(date) : []))
    if (dates.some(date => !date || date > 31)) return []
    const found = dates.map(date => monthOf(which, today).date(date))
    const isOver = found[0]!.isBefore(today)
    return found.map(day => (isOver ? day.add(1, which ? 'year' : 'month') : day))
  }],
  ['(元旦|五一(?![百千个天亩人元块])|国庆)', (today, feast) => {
    const day = monthOf({ 元旦: '1', 五一: '5', 国庆: '10' }[feast!], today)
    return [day.isBefore(today) ? day.add(1, 'year') : day]
  }],
  [`这一?[两几]天|[过近]几天|最近|[年节][前后底]|过[了完]年|[明来]年|开春|[腊正]月|[阴农]历|初[一二三四五六七八九十]|${month}`, () => []],
]

/** Matches any of these expressions, with all groups turned into non-capturing ones. */
export const dayForm = new RegExp(days.map(([form]) => form).join('|').replace(/\((?!\?)/g, '(?:'), 'y')
const dayForms = days.map(([form, read]) => [new RegExp(`^(?:${form})$`), read] as const)

const part = '(凌晨|清早|清晨|一早|早[上晨]?|上午|中午|下午|傍晚|晚上?|夜里|黑[家了夜])'
const clock = `${part}?(?:(\\d{1,2})[:：](\\d\\d)|(?!一点(?!钟|半))${small}点(?:钟|(半)|${small}分|(\\d\\d)(?![\\d元块亩天人个斤]))?)`
/** Matches a time of day such as "下午两点半". "一点" alone is left out, because it also means "a little". */
export const hourForm = new RegExp(`${clock}|${part}`.replace(/\((?!\?)/g, '(?:'), 'y')
const clockForm = new RegExp(`^${clock}$`)

/** Usual start of the work, by the first character of the part of the day. */
const hours: Record<string, number> = { 上: 8, 中: 12, 下: 14, 傍: 17, 晚: 19, 夜: 20, 黑: 20 }

/** The times in a sentence, such as 14.5 for "下午两点半", with the index of their piece. */
function clocksIn(pieces: Piece[]): { at: number; hour: number }[] {
  return pieces.flatMap(({ kind, said }, at) => {
    const [, named = '', digital, minutes, spoken, half, counted, shown] = (kind === 'hour' && clockForm.exec(said)) || []
    const hour = toNumber(digital ?? spoken ?? '零')
    if (!hour) return []
    const isLate = /[下晚夜傍黑]/.test(named || pieces[at - 1]?.said || '') || named === '中午' && hour < 6
    return [{ at, hour: hour + (isLate && hour < 12 ? 12 : 0) + (half ? 30 : toNumber(minutes ?? counted ?? shown ?? '零')) / 60 }]
  })
}

/** Hour at which the work begins. It follows from a time, or from the part of the day as in "明天下午"; the default is 7. */
function hourIn(pieces: Piece[]): number {
  const part = pieces.find(({ kind }, at) => kind === 'hour' && pieces[at - 1]?.kind === 'date')?.said[0]
  const isEvening = pieces.some(({ kind, said }) => kind === 'date' && said.includes('晚'))
  return clocksIn(pieces)[0]?.hour ?? hours[part ?? (isEvening ? '晚' : '')] ?? 7
}

/** Hours from one time to another, as in "早上七点到下午五点". */
export function hoursBetween(pieces: Piece[]): number | undefined {
  const clocks = clocksIn(pieces)
  const end = clocks.findIndex(({ at }, index) => clocks[index - 1]?.at === at - 2 && /^干?[到至]$/.test(pieces[at - 1]!.said))
  if (end < 0) return undefined
  const length = clocks[end]!.hour - clocks[end - 1]!.hour
  return length > 0 ? length : length + 12
}

/** Words after a day on which the work does not take place: "明天有雨，后天收". */
const isExcluded = /^(?:是|都|怕|说|可能|预报|要)?(?:来不及|不行|不干|没空|[有下][雨雪](?!顺延|也|照)|刮风|降温|有事|刚)/
/** Words around the last day of the work: "干到30号", "30号之前收完", "到30号干完". */
const [isUntil, isBefore] = [/[干忙做收]到$/, /^(?:之前|以前|前|[^，。]{0,3}完)/]
/** Words around a day on which the wage is paid: "工钱月底结". */
const [isPay, isPaid] = [/(?:工[钱资]|钱)[^，。]?$/, /^[再才就一]?(?:结|发|付|给(?:工?钱|工资))/]

/**
 * Start of the work, and its number of days if the sentence names the last day, too. Without a day it starts tomorrow at 7.
 * `isNamed`: the sentence names the day; `isOpen`: it names a vague day, too many days, or only days on which the work doesn't start.
 */
export function startIn(pieces: Piece[], now = chinaTime()) {
  const today = now.startOf('day')
  const dates = pieces.flatMap(({ kind, said }, index) => {
    if (kind !== 'date') return []
    const [before, after] = [pieces[index - 1]?.said ?? '', pieces[index + 1]?.said ?? '']
    const [form, read] = dayForms.find(([form]) => form.test(said))!
    const role = isPay.test(before) || isPaid.test(after) ? 'pay' : isExcluded.test(after) ? 'other' : isUntil.test(before) || isBefore.test(after) ? 'end' : 'day'
    return [{ index, role, days: read(today, ...form.exec(said)!.slice(1)) }]
  })
  const named = dates.filter(one => one.role === 'day' || one.role === 'end' && dates.some(({ role }) => role === 'day'))
  // "从明天干到周日" has a last day, "到后天再来" has not
  const last = named.length > 1 ? named.find(({ index, role }) => role === 'end' || /到$/.test(pieces[index - 1]?.said ?? '')) : undefined
  const first = named.find(one => one !== last)
  const next = named.find(({ index }) => first && (index === first.index + 1 || index === first.index + 2 && /^[和跟、]$/.test(pieces[index - 1]!.said)))
  const day = first?.days[0]
  const end = first?.days[1] ?? (last ?? next)?.days[0]
  const start = (day ?? today.add(1, 'day')).add(Math.round(60 * hourIn(pieces)), 'minute')
  return {
    start: start.isBefore(now) && start.isSame(now, 'day') ? now.startOf('minute') : start,
    isNamed: Boolean(day),
    isOpen: named.some(one => !one.days.length) || named.length > (end ? 2 : 1) || !named.length && dates.length > 0 || dates.some(one => one.role === 'pay'),
    days: day && end?.isAfter(day) ? end.diff(day, 'day') + 1 : undefined,
  }
}
