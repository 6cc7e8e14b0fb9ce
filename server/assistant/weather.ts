import dayjs from 'dayjs'
import { type Area, districtAt, findAreas, type Point } from '../seed/areas'
import { weatherOf } from '../seed/weather'
import { say, type AnswerFunction } from './question'
import type { Keyword } from './vocabulary'

const dayWords: [RegExp, number[]][] = [
  [/大后天/, [3]], [/后天/, [2]], [/明[天早晚]/, [1]], [/今[天早晚]|夜里/, [0]], [/[这几过两]天|最近|未来|[一本这]周|什么时候/, [0, 1, 2, 3, 4]],
]

/** The days that the question asks about, as days from today. */
function daysIn(text: string): number[] {
  const today = (dayjs().day() + 6) % 7
  // On a Sunday "the weekend" is today only
  if (/周末/.test(text)) return today === 6 ? [0] : [5 - today, 6 - today].filter(ahead => ahead >= 0)
  const [, next, name] = /(下?)个?(?:周|星期|礼拜)([一二三四五六日天](?!气))?/.exec(text) ?? []
  // Weeks begin on Monday
  if (next && !name) return [0, 1, 2, 3, 4, 5, 6].map(day => 7 - today + day)
  const ahead = '一二三四五六日'.indexOf(name?.replace('天', '日') ?? '') - today
  if (name) return [next ? ahead + 7 : (ahead + 7) % 7]
  return dayWords.find(([form]) => form.test(text))?.[1] ?? [0]
}

const dayNames = ['今天', '明天', '后天', '大后天']

/** The town or district in the question. Text that belongs to keywords can't be part of its name. */
function areaIn(text: string, keywords: Keyword[]): Area | undefined {
  const others = new Set(keywords.filter(({ kind }) => kind !== 'talk').map(({ word }) => word))
  const words = [...others].reduce((rest, word) => rest.replaceAll(word, ' '), text)
  for (let length = 4; length >= 2; length--) {
    for (let start = 0; start + length <= words.length; start++) {
      const word = words.slice(start, start + length)
      const [area] = /\s/.test(word) ? [] : findAreas(word)
      if (area) return area
    }
  }
  return undefined
}

/** The city at the user's position, as on the app's weather page. */
function townAt(point?: Point): Area {
  const district = point && districtAt(point)
  return (district?.within?.level === 'city' ? district.within : district) ?? findAreas('菏泽市')[0]!
}

function workAdvice({ byDay, byNight, low, high, force }: ReturnType<typeof weatherOf>) {
  if (/[雨雪]/.test(byDay + byNight)) return '有雨雪，别打药、别施肥，晒着的粮食早点收。'
  if (force === '4-5') return '风大，不适合打药，大棚压好膜。'
  if (low <= 0) return '夜里会结冰，大棚盖好草帘，别在傍晚浇地。'
  if (high >= 33) return '中午热，打药浇地放在早晚，人也别晒着。'
  return '适合下地干活，打药也行。'
}

export const tellWeather: AnswerFunction = ({ plain, keywords, point }) => {
  const area = areaIn(plain, keywords) ?? townAt(point)
  const days = daysIn(plain)
  const lines = days.map(ahead => {
    const weather = weatherOf(area, ahead)
    const sky = weather.byDay === weather.byNight ? weather.byDay : `${weather.byDay}转${weather.byNight}`
    const name = dayNames[ahead] ?? dayjs(weather.date).format('M月D日')
    return { weather, line: `${name}${sky}，${weather.low}到${weather.high}℃，${weather.wind}风${weather.force}级` }
  })
  return say(days.length > 1
    ? `${area.name}${lines.map(one => one.line).join('；')}。`
    : `${area.name}${lines[0]!.line}。${workAdvice(lines[0]!.weather)}`)
}
