import { expect, test } from 'vitest'
import { readDemand } from '../reading/demand'
import { toNumber } from '../reading/number'
import { filtersIn } from './searchFilters'

test.each([
  ['150', 150], ['十', 10], ['十五', 15], ['两百', 200], ['一百五', 150], ['一百零五', 105], ['二百三十', 230], ['一千二', 1200], ['一万二', 12_000],
])('%s is %i', (text, number) => {
  expect(toNumber(text)).toBe(number)
})

test.each([
  ['50元以下的旋耕机', { highest: 50 }],
  ['不超过一百块的化肥', { highest: 100 }],
  ['100到150元的活', { lowest: 100, highest: 150 }],
  ['一天两百的活', { lowest: 200 }],
  ['5公里以内100亩以上', { lowest: undefined, highest: undefined }],
  ['沙土镇便宜的玉米收割机', { place: '沙土镇', crop: '玉米', cheap: true }],
  ['牡丹花苗哪里有', { place: undefined, crop: '牡丹' }],
  ['牡丹区有活吗', { place: '牡丹区', crop: undefined }],
])('finds the search filters in "%s"', (text, filters) => {
  expect(filtersIn(text)).toMatchObject(filters)
})

test.each([
  ['我要找5个人收玉米每人一天150元', { people: 5, work: '收玉米', jobs: '0009', price: 150, unit: 1 }],
  ['找两人浇地每天80', { people: 2, work: '浇地', price: 80, unit: 1 }],
  ['需要十个人种大蒜一天二百块钱', { people: 10, work: '种大蒜', jobs: '0004', price: 200 }],
  ['找5个人收10亩玉米每亩90元', { people: 5, work: '收玉米', price: 90, unit: 2, mu: 10 }],
  ['招10人装车', { people: 10, work: '装车', price: undefined }],
  ['今天天气不错', undefined],
])('reads the demand "%s"', (text, demand) => {
  const read = readDemand(text)
  if (demand) expect(read).toMatchObject(demand)
  else expect(read).toBeUndefined()
})
