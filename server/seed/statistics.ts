import dayjs, { type Dayjs } from 'dayjs'
import { stableRandom } from './places'

/*
 * Made-up statistics of how the app is used in the whole county. They depend on the date alone, so they are the same
 * after every start.
 */

interface CountyDay {
  date: string
  newUsers: number
  /** which functions were opened, and how often */
  uses: [name: string, times: number][]
}

const functions: [name: string, share: number, busiestMonth: number][] = [
  ['天气预报', 26, 7], ['找农机', 22, 6], ['农忙互助', 19, 9], ['买农资', 16, 4], ['穗灵儿', 13, 8],
  ['今日行情', 10, 10], ['灌溉井房', 9, 5], ['农业资讯', 4, 1], ['知识库', 2, 3], ['陌上问诊', 2, 7], ['找地种', 1, 11], ['农产品', 1, 10],
]

/** The statistics begin in the spring of seven years ago. */
const openingDay = dayjs().subtract(7, 'year').month(2).startOf('month')

function countyDay(day: Dayjs): CountyDay {
  const date = day.format('YYYY-MM-DD')
  const years = day.diff(openingDay, 'year', true)
  const season = (month: number) => 1 + 0.4 * Math.cos(((day.month() + 1 - month) * Math.PI) / 6)
  return {
    date,
    newUsers: Math.round((0.8 + 0.5 * years) * season(5) * (0.4 + 1.2 * stableRandom('newUsers', date))),
    uses: functions.map(([name, share, month]) => [name, Math.round(share * (0.1 + 0.25 * years) * season(month) * (0.7 + 0.6 * stableRandom(name, date)))]),
  }
}

const knownDays: CountyDay[] = []

/** Every day from the opening day until today. */
export function countyDays() {
  for (let day = openingDay.add(knownDays.length, 'day'); day.isBefore(dayjs()); day = day.add(1, 'day')) knownDays.push(countyDay(day))
  return knownDays
}
