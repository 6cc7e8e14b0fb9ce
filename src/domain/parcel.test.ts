/*
 * Tests how a courier's reply becomes a list of events, and how those events become the markers of
 * a route. The lists of events run from latest to earliest, as in the reply, while the expected
 * routes run the other way.
 */
import { expect, test } from 'vitest'
import { leadingArea, parcelSteps, placeIn, routeOf } from './parcel'

test('any answer without a list of events gives an empty list', () => {
  const step = { context: '【菏泽市】已揽收', ftime: '2026-01-01 08:00:00' }
  expect(parcelSteps(JSON.stringify({ data: [step] }))).toEqual([step])
  // Covers a missing reply, text that isn't JSON, and replies whose `data` is absent or not a
  // list.
  for (const nothing of [undefined, '', 'null', '{}', 'gone', '{"data":{}}', { success: true }]) expect(parcelSteps(nothing)).toEqual([])
})

test.each([
  ['山东省菏泽市牡丹区青禾村', '山东省'], ['上海市闵行区', '上海市'], ['内蒙古自治区赤峰市', '内蒙古自治区'], ['青禾村中心街', ''], [undefined, ''],
])('the first area of the address %s is "%s"', (address, area) => expect(leadingArea(address)).toBe(area))

test('the place of an event may be missing', () => {
  // Only the first pair of brackets counts; the second names the next stop.
  expect(placeIn('【菏泽市】已揽收，下一站【济南市】')).toBe('菏泽市')
  expect(placeIn('已揽收')).toBe('')
})

const signed = { context: '【定陶区】快件已签收', ftime: '', areaCenter: '115.57,35.07' }
const sorted = { context: '【济南市】已到达转运中心', ftime: '', areaCenter: '117.12,36.65' }
/**
 * Has no coordinates, so it gives no marker, but it still counts as an event.
 */
const left = { context: '【济南市】已离开转运中心', ftime: '' }
const taken = { context: '【牡丹区】已揽收', ftime: '', areaCenter: '115.5,35.23' }
const unplaced = { ...taken, areaCenter: undefined }
// With a single known place, the same marker is first set to "start" and then overwritten with
// "newest", because there are three events.
test.each([
  ['just picked up', [taken], [['start', '发牡丹区', 115.5, 35.23]]],
  ['picked up at an unknown place', [unplaced], []],
  ['on its way', [left, sorted, taken], [['start', '发牡丹区', 115.5, 35.23], ['newest', '运输中', 117.12, 36.65]]],
  ['delivered', [signed, left, sorted, taken], [['start', '发牡丹区', 115.5, 35.23], [undefined, undefined, 117.12, 36.65], ['newest', '已签收', 115.57, 35.07]]],
  ['delivered, with only one known place', [signed, left, unplaced], [['newest', '已签收', 115.57, 35.07]]],
  ['without events', [], []],
])('route of a parcel: %s', (_, steps, way) => {
  expect(routeOf(steps).map(one => [one.end, one.callout, one.longitude, one.latitude])).toEqual(way)
})
