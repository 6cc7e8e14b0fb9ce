import dayjs from 'dayjs'
import { dimensions, type Range } from '../../src/domain/statistics'
import { stamp, type Database } from '../core/database'
import type { Received } from '../core/data'
import { onOperator } from '../rules/operators'
import { countyDays } from '../seed/statistics'

/** A longer range is cut to its latest periods. */
const maxPeriods = 366

/** The days, months or years of a range, oldest first. */
function periodsOf({ startTime, endTime, groupByDimension }: Received<Range>): string[] {
  const { unit, form, before } = dimensions[Number(groupByDimension)] ?? dimensions[0]
  const read = (text = '') => (dayjs(text).isValid() && dayjs(text).format(form) === text ? dayjs(text) : undefined)
  const end = read(endTime) ?? dayjs().startOf(unit)
  const start = read(startTime) ?? end.subtract(before, unit)
  const last = start.isAfter(end) ? start : end
  const count = Math.min(Math.abs(end.diff(start, unit)) + 1, maxPeriods)
  return Array.from({ length: count }, (_, index) => last.subtract(count - 1 - index, unit).format(form))
}

const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0)

// Below, a `period` is the start of a date such as "2026-03"; an empty one means all time

const newUsersIn = (db: Database, period: string) =>
  sum(countyDays().filter(({ date }) => date.startsWith(period)).map(one => one.newUsers))
  + db.users.filter(one => one.createTime.startsWith(period)).length

const usesIn = (db: Database, period: string): [name: string, times: number][] => [
  ...countyDays().filter(({ date }) => date.startsWith(period)).flatMap(one => one.uses),
  ...db.visits.filter(one => one.createTime.startsWith(period)).map((one): [string, number] => [one.moduleName, 1]),
]

onOperator('GET sys/user/queryUserNumber', ({ db }) =>
  ({ todayNewUsers: newUsersIn(db, stamp().slice(0, 10)), totalUsers: newUsersIn(db, '') }))

onOperator('GET sys/user/selectUserGroupByDate', ({ data, db }) =>
  periodsOf(data).map(date => ({ date, number: newUsersIn(db, date) })))

onOperator('GET sys/userBehaviorMonitoring/getDataByAWeek', ({ data, db }) => {
  const periods = periodsOf(data)
  return {
    date: periods.map(period => dayjs(period).format('YYYY-MM-DD')),
    value: periods.map(period => sum(usesIn(db, period).map(([, times]) => times))),
  }
})

/** How many functions the pie chart names; the others are summed up. */
const namedShares = 7

onOperator('GET sys/userBehaviorMonitoring/selectPie', ({ data, db }) => {
  const shares = new Map<string, number>()
  for (const [name, times] of periodsOf(data).flatMap(period => usesIn(db, period))) shares.set(name, (shares.get(name) ?? 0) + times)
  const all = [...shares].filter(([, value]) => value).sort(([, one], [, other]) => other - one).map(([name, value]) => ({ name, value }))
  const others = sum(all.slice(namedShares).map(one => one.value))
  return [...all.slice(0, namedShares), ...(others ? [{ name: '其他', value: others }] : [])]
})
