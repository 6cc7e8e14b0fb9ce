import dayjs from 'dayjs'
import { beforeEach, expect, it } from 'vitest'
import { Dimension } from '../../src/domain/statistics'
import { phone, phoneOf } from '../core/testPhone'
import { resetDatabase } from '../core/database'

beforeEach(resetDatabase)

const operator = () => phoneOf('operator')
const paths = {
  numbers: 'GET sys/user/queryUserNumber', newUsers: 'GET sys/user/selectUserGroupByDate',
  activity: 'GET sys/userBehaviorMonitoring/getDataByAWeek', shares: 'GET sys/userBehaviorMonitoring/selectPie',
}
const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0)

it('counters and charts include every registration and every opened function', async () => {
  const ask = operator()
  const look = async () => {
    const { todayNewUsers, totalUsers } = await ask(paths.numbers)
    const [days, years] = [await ask(paths.newUsers, { groupByDimension: Dimension.day }), await ask(paths.newUsers, { groupByDimension: Dimension.year })]
    expect([days.at(-1).number, sum(years.map((one: any) => one.number))]).toEqual([todayNewUsers, totalUsers])
    const uses = []
    for (const groupByDimension of [Dimension.day, Dimension.month, Dimension.year]) {
      const { value } = await ask(paths.activity, { groupByDimension })
      const shares = await ask(paths.shares, { groupByDimension })
      expect(sum(shares.map((one: any) => one.value))).toBe(sum(value))
      uses.push(sum(value), shares.find((one: any) => one.name === '找农机').value)
    }
    return [todayNewUsers, totalUsers, ...uses]
  }
  const before = await look()
  await phone()('POST sys/user/register2', { phone: '13900000001', password: 'abc12345' })
  await phone()('POST sys/userBehaviorMonitoring/add', { moduleName: '找农机', operation: 2 })
  expect(await look()).toEqual(before.map(one => one + 1))
})

const ago = (count: number, unit: 'day' | 'month' | 'year', form: string) => dayjs().subtract(count, unit).format(form)

it.each([
  ['the default days', {}, 8, ago(7, 'day', 'YYYY-MM-DD'), ago(0, 'day', 'YYYY-MM-DD')],
  ['days without a start', { endTime: '2025-03-03' }, 8, '2025-02-24', '2025-03-03'],
  ['days in the wrong order', { startTime: '2025-03-03', endTime: '2025-02-27' }, 5, '2025-02-27', '2025-03-03'],
  ['days before the app and without end', { startTime: '1000-01-01', endTime: '2010-12-31' }, 366, '2009-12-31', '2010-12-31'],
  ['invalid days', { startTime: '2025-02-31', endTime: 'Invalid Date' }, 8, ago(7, 'day', 'YYYY-MM-DD'), ago(0, 'day', 'YYYY-MM-DD')],
  ['months over a new year', { groupByDimension: 1, startTime: '2024-11', endTime: '2025-02' }, 4, '2024-11', '2025-02'],
  ['future years', { groupByDimension: 2, startTime: '2098', endTime: '2100' }, 3, '2098', '2100'],
  ['invalid years', { groupByDimension: 2, startTime: '18', endTime: '25' }, 8, ago(7, 'year', 'YYYY'), ago(0, 'year', 'YYYY')],
])('a range has an entry for each of %s', async (_, range, count, first, last) => {
  const ask = operator()
  const dates = (await ask(paths.newUsers, range)).map((one: any) => one.date)
  expect([dates.length, dates[0], dates.at(-1)]).toEqual([count, first, last])
  const { date, value } = await ask(paths.activity, range)
  expect([date.length, value.length, date[0]]).toEqual([count, count, `${first}-01-01`.slice(0, 10)])
})

it('the statistics are refused for everybody but operators', async () => {
  const farmer = phoneOf('farmer')
  for (const path of Object.values(paths)) expect(await farmer(path)).toMatch('refused')
})
