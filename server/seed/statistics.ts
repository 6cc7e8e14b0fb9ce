import dayjs, { type Dayjs } from 'dayjs'
import { steady } from './places'

/*
 * The app is used in the whole county, by far more people than have a name here. What all the others do
 * depends on the day alone, so every start finds the same past.
 */

interface CountyDay {
  date: string
  newUsers: number
  /** which functions were opened, and how often */
  uses: [name: string, times: number][]
}

/** The functions, with their share of all use and the month in which they are used most. */
const functions: [name: string, share: number, month: number][] = [
  ['天气预报', 26, 7], ['找农机', 22, 6], ['农忙互助', 19, 9], ['买农资', 16, 4], ['穗灵儿', 13, 8],
  ['今日行情', 10, 10], ['灌溉井房', 9, 5], ['农业资讯', 4, 1], ['知识库', 2, 3], ['陌上问诊', 2, 7], ['找地种', 1, 11], ['农产品', 1, 10],
]

/** The app opened in the spring of seven years ago. */
const openingDay = dayjs().subtract(7, 'year').month(2).startOf('month')

function tell(day: Dayjs): CountyDay {
  const date = day.format('YYYY-MM-DD')
  const years = day.diff(openingDay, 'year', true)
  const season = (month: number) => 1 + 0.4 * Math.cos(((day.month() + 1 - month) * Math.PI) / 6)
  return {
    date,
    newUsers: Math.round((0.8 + 0.5 * years) * season(5) * (0.4 + 1.2 * steady('newUsers', date))),
    uses: functions.map(([name, share, month]) => [name, Math.round(share * (0.1 + 0.25 * years) * season(month) * (0.7 + 0.6 * steady(name, date)))]),
  }
}

const ledger: CountyDay[] = []

/** Every day since the app opened, up to today. */
export function countyDays() {
  for (let day = openingDay.add(ledger.length, 'day'); day.isBefore(dayjs()); day = day.add(1, 'day')) ledger.push(tell(day))
  return ledger
}
