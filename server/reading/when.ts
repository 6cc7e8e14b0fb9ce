/* The days and hours of a farm work. */

import type { Dayjs } from 'dayjs'
import { spokenNumber as number, toNumber } from './number'

const link = '(?:开始|一直)?[干做忙]?[到至~—-]'
const part = '(?:早上?|上午|[中晌]午|下午|晚上?)'
const clock = `${number}(?:点半?|:[0-5]\\d)`
const day = `(?:大?后天|[今明]天|${number}月${number}[号日]|${number}号)`

/** Words that can follow when the work takes place: a pause, the search for workers, or the work itself. */
const next = '(?=[，从]|[找招雇要需][\\d一二两三四五六七八九十几人个要]|[收种栽摘掰拔剪浇挖刨装卸搬撒薅锄插砍割扒铺喂](?![购到子]|[^，]{1,2}机)|打药|干活)'
/** A day, or the first and the last one. Beside other words, as in "农历28号" or "明天下雨", it can mean anything. */
const dayForm = new RegExp([
  `(?<=[，我家人工]|师傅)从?(?<first>${day}|${number}日?(?=${link}))(?:${link}(?<last>${day}|${number}日))?`,
  `(?:开始|起|结束|止)?(?=${part}?${next}|${part}?${clock}|[来去干]?，|干?${number}天)`,
].join(''), 'g')
const otherDay = `(?:${day}|(?:周|星期|礼拜)[一二三四五六日天末])`
/** "明天和后天", "5、6号", "周一到月底": the work can take several days. */
const severalDays = new RegExp(`(?:${otherDay}|${number}(?=、))${part}?(?:[和跟与，、]|${link})?(?:${otherDay}|初|[月年]底)`)
const hourForm = new RegExp(`从?(?<fromPart>${part})?(?<from>${clock})${link}(?<toPart>${part})?(?<to>${clock})${next}`)

/** The next day with this name from `start` on, within three months. */
function findDay(name: string, start: Dayjs, today: Dayjs): Dayjs | undefined {
  const ahead = ['今天', '明天', '后天', '大后天'].indexOf(name)
  if (ahead >= 0) return today.add(ahead, 'day')
  const [date = 0, month] = name.split(/[月号日]/).filter(Boolean).map(toNumber).reverse()
  return [0, 1, 2, 3].map(later => start.date(1).add(later, 'month')).filter(first => !month || first.month() === month - 1)
    .map(first => first.date(date)).find(found => found.date() === date && !found.isBefore(start))
}

/** Hour of the day of a time such as "两点半" in the afternoon. */
function hourOf(time: string, part = '') {
  const [hour = '', minutes = ''] = time.split(/[点:]/)
  const shown = toNumber(hour) + (minutes === '半' ? 0.5 : Number(minutes) / 60)
  if (part.startsWith('晚')) return shown < 5 ? NaN : shown + 12
  return part === '下午' && shown < 12 || /[中晌]午/.test(part) && shown < 4 ? shown + 12 : shown
}

/** The hours at which each day of work starts and ends. They are clear with a part of the day, or if the last one is such as "17点". */
function hoursIn(text: string) {
  const { fromPart, from, toPart, to } = hourForm.exec(text)?.groups ?? {}
  if (!from || !to || text.match(new RegExp(clock, 'g'))!.length > 2 || !fromPart && hourOf(to) < 13) return undefined
  const start = hourOf(from, fromPart)
  const end = [hourOf(to, toPart), toPart ? NaN : hourOf(to) + 12].find(hour => hour > start && hour < 24)
  // "早上5点到6点" is when to come
  return end && end - start > 1 ? { start, end } : undefined
}

interface When {
  /** first day of the work, if it is clear */
  first?: Dayjs
  /** how many days the text names; NaN if that isn't clear */
  days?: number
  hours?: { start: number; end: number }
  /** the text without all that */
  rest: string
}

export function whenIn(text: string, now: Dayjs): When {
  const today = now.startOf('day')
  const [found, ...others] = [...text.matchAll(dayForm)].map(({ groups: { first: from = '', last: to } = {} }) => {
    const first = findDay(from, today, today)
    const last = to && first ? findDay(to, first, today) : first
    return { first, days: to ? (last?.diff(first, 'day') ?? NaN) + 1 : undefined }
  })
  const rest = text.replace(dayForm, '，').replace(hourForm, '，')
  const areSame = others.every(one => one.first?.isSame(found?.first) && one.days === found?.days)
  if (!areSame || (found?.days ?? 1) < 1 || severalDays.test(rest)) return { days: NaN, rest }
  // "明天下雨，后天收" names two days
  if (new RegExp(otherDay).test(rest)) return { days: found?.days && NaN, rest }
  return { ...found, hours: hoursIn(text), rest }
}

const laterDay = new RegExp([
  // "3号大棚" is no day, and "六年前栽的树" is long past
  `${number}(?:月|号(?!大?棚|机?井|冷?库|院|楼))`, '\\d日', '\\d[./]\\d+(?:开始|[以之]?[前后])', '[个下正冬腊]月', '月[初中底末]', '[中下]旬', '初[一二三四五六七八九十]', '[农阴老]历',
  '下个?(?:周|星期|礼拜)', '(?:[天周月]|星期|礼拜)[以之]?后(?![天晌半])', '(?<!超)过[\\d一两俩二三仨四五六七八九十几半]+个?(?:周|星期|礼拜|月)', '(?<!超)过(?:[七八九十]|二十|\\d\\d)[^，]{0,2}天',
  '年[后底]', '(?:^|\\d{4}|[^\\d一两二三四五六七八九十几多])年前', '明年', '(?:过[了完]?|来)年(?![轻龄纪])', '过[了完]?节', '节[前后]', '长期',
  // Seasons, but not "冬天冷", "去年秋天栽的" or "把麦收了"
  '开春', '入[夏秋冬伏](?!了)', '(?<![去今前]年)[春夏秋冬]天(?![冷热晒凉气])', '(?<![小大荞燕])麦收(?![了完割])', '秋收', '[寒暑]假(?!工)',
  // Holidays, but not "一百五一天", "小年轻" or "腊八蒜"
  '元旦|春节|五一(?![天亩个人工])|端午|中秋|国庆|腊八(?!蒜)|(?<!大)小年(?!轻)|除夕',
  // Solar terms. Some also mean the weather or something else: "雨水多", "大雪压塌大棚", "葱白露出来"
  '立[春夏秋冬](?![瓜葵枣])|惊蛰|[春秋]分(?![蘖株苗])|清明|谷雨|小满(?!意)|芒种|[夏冬]至|[小大处]暑|白露(?!出)|寒露|霜降|[小大]寒(?![潮流])', '(?:雨水|[小大]雪)(?:[前后以之]|那几?天|节气)|过[了完]?(?:雨水|[小大]雪)',
].join('|'))

/** Whether a text without a clear start may mean a day more than a week ahead, such as "正月十六" or "下个月15号". */
export const namesLaterDay = (text: string) => laterDay.test(text)
