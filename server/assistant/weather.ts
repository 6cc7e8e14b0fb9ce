import dayjs from 'dayjs'
import { type Area, districtAt, findAreas, type Point } from '../seed/areas'
import { weatherOf } from '../seed/weather'
import { say, type Thought } from './question'

const dayWords: [RegExp, number[]][] = [
  [/大后天/, [3]], [/后天/, [2]], [/明天|明儿|明早|明晚/, [1]], [/这几天|这两天|最近|未来|一周|这周|几天/, [0, 1, 2, 3, 4]],
]
const weekdays = '日一二三四五六'

/** How many days ahead the question looks. */
function daysIn(text: string): number[] {
  const until = (weekday: number) => (weekday - dayjs().day() + 7) % 7
  // On a Sunday the weekend is nearly over
  if (/周末/.test(text)) return dayjs().day() === 0 ? [0] : [until(6), until(6) + 1]
  const [, weekday] = /(?:周|星期|礼拜)([一二三四五六日天])/.exec(text) ?? []
  if (weekday) return [until(weekdays.indexOf(weekday.replace('天', '日')))]
  return dayWords.find(([form]) => form.test(text))?.[1] ?? [0]
}

const dayNames = ['今天', '明天', '后天', '大后天']

/** A town that the question names. */
function areaIn(text: string): Area | undefined {
  const words = text.replace(/天气|预报|今天|明天|大?后天|这几天|这两天|最近|未来|一周|周末|星期.|礼拜.|周[一二三四五六日]|怎么样|会不会|有没有|下雨|下雪|气温|温度|多少度/g, ' ')
  for (let length = 4; length >= 2; length--) {
    for (let start = 0; start + length <= words.length; start++) {
      const word = words.slice(start, start + length)
      const [area] = /\s/.test(word) ? [] : findAreas(word)
      if (area) return area
    }
  }
  return undefined
}

/** The forecast pages know towns, so the assistant speaks of the same one. */
function townAt(point?: Point): Area {
  const district = point && districtAt(point)
  return (district?.within?.level === 'city' ? district.within : district) ?? findAreas('菏泽市')[0]!
}

function hint({ byDay, byNight, low, high, force }: ReturnType<typeof weatherOf>) {
  if (/[雨雪]/.test(byDay + byNight)) return '有雨雪，别打药、别施肥，晒着的粮食早点收。'
  if (force === '4-5') return '风大，不适合打药，大棚压好膜。'
  if (low <= 0) return '夜里会结冰，大棚盖好草帘，别在傍晚浇地。'
  if (high >= 33) return '中午热，打药浇地放在早晚，人也别晒着。'
  return '适合下地干活，打药也行。'
}

const asksWeather = /天气|下雨|下雪|有雨|有雪|刮风|大风|气温|多少度|几度|降温|冷不冷|热不热|(冷|热)吗|(今天|明天|后天|能|适合).{0,4}(打药|浇地|晒粮)/

export const tellWeather: Thought = ({ text, point }) => {
  if (!asksWeather.test(text) || /怎么办|咋办|怎么治|咋治|倒了|淹了|冻了/.test(text)) return undefined
  const area = areaIn(text) ?? townAt(point)
  const days = daysIn(text)
  const lines = days.map(ahead => {
    const weather = weatherOf(area, ahead)
    const sky = weather.byDay === weather.byNight ? weather.byDay : `${weather.byDay}转${weather.byNight}`
    const name = dayNames[ahead] ?? dayjs(weather.date).format('M月D日')
    return { weather, line: `${name}${sky}，${weather.low}到${weather.high}℃，${weather.wind}风${weather.force}级` }
  })
  return say(days.length > 1
    ? `${area.name}${lines.map(one => one.line).join('；')}。`
    : `${area.name}${lines[0]!.line}。${hint(lines[0]!.weather)}`)
}
