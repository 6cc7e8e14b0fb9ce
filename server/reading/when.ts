/* Days and hours. `dayAt` and `hourAt` find them in a sentence (step 2), `whenIn` tells when the work is done (step 4), see demand.ts. */

import type { Dayjs } from 'dayjs'
import type { Piece } from './pieces'
import { isRoughAfter, toNumber } from './number'

/** A number up to 39, for dates and hours. */
const small = '(\\d{1,2}|[一二三]?十[一二三四五六七八九]?|[一二两三四五六七八九])'
const anySmall = small.replace('(', '(?:')
const link = '(?:到|至|[-~～—])'
const week = '(?:周|星期|礼拜)'

/** The first day from `from` on with this date, in any month or in the given one (from 1). */
function dateFrom(from: Dayjs, date: number, month?: number): Dayjs | undefined {
  const months = Array.from({ length: 13 }, (_, ahead) => from.date(1).add(ahead, 'month'))
  return months.filter(first => !month || first.month() === month - 1).map(first => first.date(date))
    .find((day, at) => day.date() === date && !day.isBefore(from) && (month || at < 3))
}

const feasts: Record<string, [month: number, date: number]> = { 元旦: [1, 1], 五一: [5, 1], 国庆: [10, 1] }

/**
 * Expressions for days, each with a function that calculates the day. It gets the day from which to search (today, or the first day of
 * "5号到8号") and the groups of the expression. It returns nothing if the words can mean several days. The first match counts.
 */
const dayForms: [form: string, find?: (from: Dayjs, today: Dayjs, ...said: (string | undefined)[]) => Dayjs | undefined][] = [
  // Vague days, and days of the lunar calendar
  [`这一?[两几]天|[过近前头]几天|过[两俩]天|明后天|最近|[年节][前后底]|过[了完]?(?:年|元旦|国庆|五一)|开春|[入立][春夏秋冬]|[腊正]月(?:初?${small})?|[阴农]历(?:${small}月)?(?:初?${small})?|初[一二三四五六七八九十]`],
  [`(?:元旦|五一|国庆节?)(?:前|后|期间|放假|假期|左右)|清明|端午|中秋|八月十五|冬至|(?:这个?|本|下个?)?${week}(?:末|中|内)|(?:(?:这个?|本|下个?|${small})月份?|月)(?:底|末|初|中旬?|上旬|下旬)`],
  ['大后天', (_, today) => today.add(3, 'day')],
  ['(?<![前年节秋])后天', (_, today) => today.add(2, 'day')],
  ['明(?:[天日]|(?=[早晚]))', (_, today) => today.add(1, 'day')],
  ['今(?:[天日]|(?=[早晚]))', (_, today) => today],
  [`(?:再?过)?${small}天[之以]?后(?!天)|再?过${small}天`, (_, today, later, passed) => today.add(toNumber((later ?? passed)!), 'day')],
  [`(?:(这个?|本)|(下{1,2})个?)?${week}([一二三四五六日天])`, (from, today, isThis, next, name) => {
    // Weeks begin on Monday
    const monday = (day: Dayjs) => day.subtract((day.day() + 6) % 7, 'day')
    const at = '一二三四五六日'.indexOf(name!.replace('天', '日'))
    if (isThis || next) return monday(today).add(7 * (next ?? '').length + at, 'day')
    const day = monday(from).add(at, 'day')
    // On a Monday "周一" can be today or in a week
    return day.isSame(today) ? undefined : day.isBefore(from) ? day.add(7, 'day') : day
  }],
  [`(?:(\\d{4}|[今明])年)?(?:(下个?|这个?|本|${small})月份?|(\\d{1,2})[./](?=\\d{1,2}[号日]))${small}(?:[号日]|(?![\\d一二三四五六七八九十百千个人名位天亩元块点大]))`, (from, today, year, which, named, digital, date) => {
    const first = year && year !== '今' ? today.month(0).date(1).year(year === '明' ? today.year() + 1 : Number(year)) : from
    const month = named ?? digital
    if (month) return dateFrom(first, toNumber(date!), toNumber(month))
    const itsFirst = today.date(1).add(which!.startsWith('下') ? 1 : 0, 'month')
    return dateFrom(itsFirst, toNumber(date!), itsFirst.month() + 1)
  }],
  // "5号", also "5" in "5到8号" and "5、6号"; "干5日" is a length
  [`${small}(?:号|(?=(?:${link}|[、和\\s])${anySmall}[号日]))|(?<![干做忙期共每续])(?!一日)${small}日(?!内)`, (from, _, ...said) => dateFrom(from, toNumber(said[0] ?? said[1] ?? ''))],
  [`(元旦|五一(?![百千个天亩人元块])|国庆)`, (from, _, feast) => dateFrom(from, feasts[feast!]![1], feasts[feast!]![0])],
  [`(?:下个?|这个?|本)(?:月|${week})|${small}月份?|[明来]年`],
]
const stickyDays = dayForms.map(([form, find]) => [new RegExp(form, 'y'), find] as const)

/** The day that begins at position `at` of a text. */
export function dayAt(text: string, at: number): Piece | undefined {
  for (const [form, find] of stickyDays) {
    form.lastIndex = at
    const [said, ...groups] = form.exec(text) ?? []
    if (!said) continue
    const [rough = ''] = /^(?:左右|前后|上下|[以之往过]后)/.exec(text.slice(at + said.length)) ?? []
    const isRough = rough || isRoughAfter.test(text.slice(0, at))
    return { kind: 'day', said: said + rough, find: (from, today) => (isRough ? undefined : find?.(from, today, ...groups)) }
  }
  return undefined
}

/** Parts of the day with the usual hours of the work. In the last ones "6点" means 18:00. */
const parts: [form: RegExp, start: number, end: number][] = [
  [/上午|头午|前晌/, 8, 12], [/早|凌晨|清晨/, 7, 18], [/中午|晌午/, 12, 18], [/下午|后晌|过午/, 14, 18], [/傍/, 17, 24], [/晚|夜|黑/, 19, 24],
]
const partForm = '凌晨|清晨|大?清早|一?大早|一早|早[上晨起]|头午|前晌|上午|中午|晌午头?|下午|后晌|过午|傍晚|晚上|夜里|黑[家夜]'
const hourForm = new RegExp([
  `(${partForm}|早|(?<!最)晚)?(?:(\\d{1,2})[:：](\\d\\d)|${small}(?:点(?:钟|(半)|([一三])刻|零?${small}分|([0-5]\\d)(?![\\d元块亩天人个斤]))?|(?=${link}(?:${partForm})?${anySmall}点)))`,
  `(${partForm}|(?<=[今明])[早晚])`,
].join('|'), 'y')
/** Times that are not exact: "七八点", "7点左右", "天亮". */
const vagueHour = new RegExp(`(?:${partForm}|[早晚])?(?:[一二三四五六七八九]{2}点|\\d{1,2}[、 ]\\d{1,2}点|${small}点半?(?:多|来?钟?左右|前后|[之以]?前))|天[一不]?亮|天黑|吃[了完过][早午晚]?饭|[早午晚]饭[之以]?[前后]`, 'y')

/** The time that begins at position `at` of a text, such as "下午两点半", or a part of the day. */
export function hourAt(text: string, at: number): Piece | undefined {
  vagueHour.lastIndex = hourForm.lastIndex = at
  const [vague] = vagueHour.exec(text) ?? []
  if (vague) return { kind: 'hour', said: vague, part: '', clock: NaN }
  const [said, part = '', digital, minutes, spoken, half, quarter, counted, shown, partAlone] = hourForm.exec(text) ?? []
  // "一点" alone means "a little"
  if (!said || said === '一点') return undefined
  if (partAlone) return { kind: 'hour', said, part: partAlone }
  const minute = half ? 30 : quarter ? 15 * toNumber(quarter) : toNumber(minutes ?? counted ?? shown ?? '零')
  return { kind: 'hour', said, part, clock: isRoughAfter.test(text.slice(0, at)) ? NaN : toNumber((digital ?? spoken)!) + minute / 60 }
}

/** Hour from 0 to 24 of a time on a clock. NaN if it isn't clear, as "3点" without a part of the day, or if it doesn't fit the part. */
function hourOf(clock: number, part: string): number {
  if (clock >= 13 || !part) return clock >= 5 && clock <= 24 ? clock : NaN
  const [from, to] = /晚|夜|黑/.test(part) ? [17, 24] : /[下后过傍]/.test(part) ? [12, 20] : /中午|晌午/.test(part) ? [11, 16] : [3, 13]
  return [clock, clock + 12].find(hour => hour >= from && hour < to) ?? NaN
}

const wordsAt = (pieces: Piece[], at: number) => (pieces[at]?.kind === 'words' ? pieces[at].said : '')
const isAfter = /(?:到|至|[-~～—])$/
/** Words around the last day of the work: "干到30号", "到30号为止". */
const [isUntil, isLast] = [/[干忙做收弄]到$/, /^(?:为?止|截止|结束|完工|收工)/]
/** Words after a day by which the work is done, however long it takes: "30号之前收完". */
const isDeadline = /^(?:[之以]?前(?!晌)|[^，。]{0,3}完)/
/** Words around a day on which the work doesn't take place: "明天有雨，后天收", "下雨就改后天". */
const [isForRain, isExcluded] = [/[雨雪][^，。]{0,4}(?:改|推|延|换)[^，。]?$/, /^(?:是|都|怕|说|可能|预报|要)?(?:来不及|不行|不干|没空|[有下][雨雪](?!顺延|也|照)|刮风|降温|有事|刚)/]
/** Words around a day that takes the place of another one, or that can be chosen: "改到7号", "5号6号都行". */
const [isChanged, isChoice] = [/(?:改|推迟|换)[到成]?$/, /^(?:都|也)(?:行|可以|中|成)/]
/** Words after a day on which the wage is paid: "工钱月底结". */
const isPaid = /^[再才就一]?(?:结(?!束)|发|付|给(?:工?钱|工资))/
/** Words between the days of a list: "周六和周日". */
const isListed = /^[，,、和跟与]?$/

/**
 * First and last day of the work, and how many days that are. All are missing if the sentence names no day. If it is not clear which
 * day is meant, `first` is missing and `days` is NaN.
 */
function daysIn(pieces: Piece[], today: Dayjs): { first?: Dayjs; last?: Dayjs; days?: number } {
  const starts: { at: number; day?: Dayjs }[] = []
  const ends: (Dayjs | undefined)[] = []
  for (const [at, piece] of pieces.entries()) {
    if (piece.kind !== 'day') continue
    const [before, after] = [wordsAt(pieces, at - 1), wordsAt(pieces, at + 1)]
    if (isPaid.test(after) || isExcluded.test(after) || isForRain.test(before)) continue
    const previous = starts.at(-1)
    const day = piece.find(previous?.day ?? today, today)
    if (isChanged.test(before) || isChoice.test(after) || day?.isBefore(today)) starts.push({ at })
    else if (isUntil.test(before) || isLast.test(after) || previous && isAfter.test(before)) ends.push(day)
    else if (isDeadline.test(after)) ends.push(undefined)
    // "1月5号周二" is one day, "周六和周日" are two, but "明天或者后天" can be either
    else if (!previous || !day || !previous.day || !day.isSame(previous.day)) {
      const isClear = !previous || day?.isAfter(previous.day) && isListed.test(pieces.slice(previous.at + 1, at).map(one => one.said).join(''))
      starts.push({ at, day: isClear ? day : undefined })
    }
  }
  const first = starts[0]?.day
  if (!starts.length && !ends.length) return {}
  if (!first || starts.some(one => !one.day)) return { days: NaN }
  if (!ends.length) return { first, last: starts.at(-1)!.day, days: starts.length > 1 ? starts.length : undefined }
  const [last] = ends
  return last && ends.length === 1 && starts.length === 1 && !last.isBefore(first) ? { first, last, days: last.diff(first, 'day') + 1 } : { first, days: NaN }
}

/** Words after an hour at which the work begins or ends, and after one that is about meals or a break. */
const [begins, finishes, isMeal] = [/^(?:开始|开工|上工|上班)/, /^(?:就|能)?(?:[下收散放]工|下班|完工|结束|送?回[家来]|歇工|为?止)/, /^(?:就|都|还|我|给)?(?:不?[管包供]|有[饭吃]|吃|开饭)/]
const isBreak = /^(?:午?休息?|歇(?!工))/

/**
 * Hours at which the work begins and ends, and how many hours that are. What isn't said is missing, what isn't clear is NaN.
 * `part` is the part of the day if the sentence names no hour.
 */
function hoursIn(pieces: Piece[]): { from?: number; to?: number; hours?: number; part?: string } {
  const times: { hour: number; isEnd: boolean }[] = []
  let part = ''
  for (const [at, piece] of pieces.entries()) {
    if (piece.kind !== 'hour') continue
    const [before, after] = [wordsAt(pieces, at - 1), wordsAt(pieces, at + 1)]
    if (isMeal.test(after) && !isAfter.test(before) && (piece.clock === undefined || piece.clock === 12)) continue
    if (isBreak.test(after)) {
      // "中午12点到1点休息"
      if (isAfter.test(before)) times.pop()
      continue
    }
    const start = times.at(-1)?.hour
    const isEnd = !begins.test(after) && (isAfter.test(before) || finishes.test(after) || start !== undefined && after.startsWith('走'))
    if (piece.clock === undefined) {
      if (isEnd) times.push({ hour: /中午|晌午/.test(piece.part) ? 12 : NaN, isEnd })
      else part ||= piece.part
    } else if (isEnd && !piece.part) {
      // "早上7点到5点" ends in the afternoon, and so does "5点下工"
      const from = start ?? 10
      times.push({ hour: [piece.clock, piece.clock + 12].find(hour => hour > from && hour <= 24) ?? NaN, isEnd })
    } else {
      times.push({ hour: hourOf(piece.clock, piece.part || part), isEnd })
    }
  }
  if (!times.length) return { part }
  // Several shifts are clear if each has a start and an end: "上午8点到12点，下午2点到6点"
  const isInOrder = times.every(({ hour, isEnd }, at) => !at || hour > times[at - 1]!.hour && isEnd !== times[at - 1]!.isEnd)
  if (!isInOrder) return { from: NaN, to: NaN, hours: NaN }
  const [first, last] = [times[0]!, times.at(-1)!]
  const isWhole = !first.isEnd && last.isEnd
  return {
    from: first.isEnd ? undefined : first.hour,
    to: last.isEnd ? last.hour : times.length > 1 ? NaN : undefined,
    hours: isWhole ? times.reduce((sum, { hour, isEnd }) => sum + (isEnd ? hour : -hour), 0) : undefined,
    part,
  }
}

export interface When {
  /** first day of the work; missing if it isn't said or isn't clear */
  day?: Dayjs
  /** the day with the hour; missing if one of them isn't clear */
  start?: Dayjs
  /** number of days from the first to the last one; NaN if that isn't clear */
  days?: number
  /** hours of work on each day */
  hours?: number
  /** The sentence names a day. */
  isNamed: boolean
  /** End of the work if it takes this many days, which may be NaN. Without an hour the day ends as usual. */
  endAfter: (days: number) => Dayjs | undefined
  /** The sentence names the last day or the hour at which the work ends. */
  hasEnd: boolean
}

/** When the work is done. An hour that isn't said is the usual one: a day of work begins at 7 and ends at 18. */
export function whenIn(pieces: Piece[], now: Dayjs): When {
  const { first, last, ...dates } = daysIn(pieces, now.startOf('day'))
  const { from, to, hours, part = '' } = hoursIn(pieces)
  // "今晚10点到明早6点" is one night
  const days = dates.days && Number.isNaN(hours) ? NaN : dates.days
  const [, usualStart, usualEnd] = parts.find(([form]) => form.test(part)) ?? [/$/, 7, 18]
  // Work of half a day or of 4 hours doesn't end as usual
  const isShort = pieces.some(one => one.kind === 'amount' && (one.unit === 'day' && one.count < 1 || one.unit === 'hour' && one.count !== 1))
  const at = (day: Dayjs | undefined, hour: number) => (day && hour ? day.add(Math.round(60 * hour), 'minute') : undefined)
  const start = at(first, from ?? usualStart)
  return {
    day: first,
    start: from === undefined && start?.isBefore(now) && start.isSame(now, 'day') ? now.startOf('minute') : start,
    days,
    hours,
    isNamed: Boolean(first) || days !== undefined,
    endAfter(count) {
      const day = !count ? undefined : days === undefined ? first?.add(Math.ceil(count) - 1, 'day') : last
      const hour = to ?? (isShort ? NaN : from === undefined ? usualEnd : from >= 16 ? 24 : 18)
      return hour === 24 ? day?.endOf('day') : at(day, hour)
    },
    hasEnd: to !== undefined || days !== undefined,
  }
}
