import { expect, test } from 'vitest'
import cities from '@/static/dataJson/city.json'
import { groupByLetter, letterOf } from './letters'

test('names are sorted under the first letter of their pinyin', () => {
  expect(['北京市', 'Apple', 'apple', '3号地', '（新）品种', '重庆市', '番茄', '厦门市'].map(letterOf)).toEqual(['B', 'A', 'A', '#', '#', 'C', 'F', 'X'])
  // The list of cities has its own pinyin, which only differs for 长治
  expect(cities.data.list.filter(one => letterOf(one.name) !== one.pinyin[0]).map(one => one.name)).toEqual(['长治'])
})

test('records are grouped by the name field of the first record, and keep their order', () => {
  const records = [{ approvedName: '济南市' }, { approvedName: '3号地' }, { approvedName: '济宁市' }, { approvedName: '' }, { approvedName: '菏泽市' }]
  expect(groupByLetter(records).map(({ letter, data }) => letter + data.map(one => one.name).join())).toEqual(['H菏泽市', 'J济南市,济宁市', '#3号地'])
  expect(groupByLetter([{ name: '郑单958' }, { approvedName: '登海605' }])).toHaveLength(1)
  expect(groupByLetter([])).toEqual([])
})
