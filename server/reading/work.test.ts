import { expect, test } from 'vitest'
import { mealForms, readWork } from './work'

/** A Friday */
const told = '2026-12-25 06:00:00'

function read(text: string) {
  const { startTime, endTime, workloadMu, workQuotation, peopleNumber } = readWork(text, told)
  return [startTime, endTime, workloadMu, workQuotation, peopleNumber]
}

test.each([
  ['明天', '2026-12-26', '2026-12-26', '1'],
  ['后天起，干两天', '2026-12-27', '2026-12-28', '2'],
  ['1月5日到8日', '2027-01-05', '2027-01-08', '4'],
  ['从4日到7日', '2027-01-04', '2027-01-07', '4'],
  ['12月31号至1月2号', '2026-12-31', '2027-01-02', '3'],
  ['从明天干到大后天', '2026-12-26', '2026-12-28', '3'],
  ['明天早上7点到11点半', '2026-12-26 07:00:00', '2026-12-26 11:30:00', '1'],
  ['明天上午8点到5点', '2026-12-26 08:00:00', '2026-12-26 17:00:00', '1'],
  ['28号早上7:30-下午2点', '2026-12-28 07:30:00', '2026-12-28 14:00:00', '1'],
  // No hours are said, or not both
  ['明天晌午，晚上结账', '2026-12-26', '2026-12-26', '1'],
  ['明天早上六点来', '2026-12-26', '2026-12-26', '1'],
  ['明天上午8点到12点，下午2点到6点', '2026-12-26', '2026-12-26', '1'],
  ['明天晚上10点到6点', '2026-12-26', '2026-12-26', '1'],
])('"%s" is from %s to %s, %s days', (when, start, end, days) => {
  expect(read(`找3个人收玉米，${when}，每人每天150元`)).toEqual([start, end, days, '150', '3'])
  expect(read(`${when}找3个人收玉米，每人每天150元，电话13812345678，60岁以下`)).toEqual([start, end, days, '150', '3'])
})

test.each([
  // The start isn't clear. Work without a length takes one day
  ...['下周', '月底', '过两天', '隔两天', '明天或者后天', '明天下雨，后天', '2月30号', '腊月二十', '老历28号', '种山农28号小麦'].map(when => [when, '1']),
  // The length isn't clear
  ...['干个把星期', '干两三天', '明天和后天', '5号、6号', '周一到周五', '干到月底', '30号之前收完', '干一天半', '长期'].map(when => [when, '']),
])('the start of "%s" is open, the work takes "%s" days', (when, days) => {
  expect(read(`找3个人收玉米，${when}，一天150`)).toEqual(['', undefined, days, '150', '3'])
})

test.each([
  ['一天一百五', '150', '1'],
  ['每人150元', '150', '1'],
  ['150块钱一个工', '150', '1'],
  ['干三天，一人一天给200', '200', '3'],
  ['一共6亩，每亩80', '80', '2'],
  ...[
    '一天150到180', '一天一百五六', '一天150左右', '一天150打底', '一天150，干得好180', '男的一天200女的一天150', '5个人一天600', '一小时15块', '一布袋3块', '装一车化肥，300元',
    '一共1800',
  ].map(pay => [pay, '', '']),
  ['干三天，每人500', '', '3'],
  ['收6亩，500元', '', '2'],
])('the wage of "%s" is "%s"', (pay, price, load) => {
  expect(read(`找3个人收玉米，${pay}`).slice(2, 4)).toEqual([load, price])
})

test.each([
  ['找仨人', '3'], ['要5名女工', '5'], ['就要1个人', '1'], ['找3个50岁以下的', '3'],
  ...['找三四个人', '找十来个人', '找3、4个人', '至少要5个人', '找5个人，不对，找6个人', '男工2名，女工3名', '找5个人，男的3个女的2个'].map(who => [who, '']),
])('"%s" looks for "%s" workers', (who, people) => {
  expect(read(`明天收玉米，${who}，每天150`)[4]).toBe(people)
})

test.each<[text: string, meals: number]>([
  ...mealForms.flatMap(([, ...examples]) => examples.map((text): [string, number] => [text, 1])),
  ['不管饭', 0], ['没有饭', 0], ['收包菜', 0], ['管接送，自己带饭', 0],
])('"%s": meals %i', (text, meals) => {
  expect(readWork(text).provideMeals).toBe(meals)
})
