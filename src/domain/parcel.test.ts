import { expect, test } from 'vitest'
import { leadingArea, parcelSteps, placeIn } from './parcel'

test('only a text with a list tells of a parcel', () => {
  const step = { context: '【菏泽市】已揽收', ftime: '2026-01-01 08:00:00' }
  expect(parcelSteps(JSON.stringify({ data: [step] }))).toEqual([step])
  for (const nothing of [undefined, '', 'null', '{}', 'gone', '{"data":{}}', { success: true }]) expect(parcelSteps(nothing)).toEqual([])
})

test.each([
  ['山东省菏泽市牡丹区青禾村', '山东省'], ['上海市闵行区', '上海市'], ['内蒙古自治区赤峰市', '内蒙古自治区'], ['青禾村中心街', ''], [undefined, ''],
])('%s begins with %s', (address, area) => expect(leadingArea(address)).toBe(area))

test('a step may name no place', () => {
  expect(placeIn('【菏泽市】已揽收，下一站【济南市】')).toBe('菏泽市')
  expect(placeIn('已揽收')).toBe('')
})
