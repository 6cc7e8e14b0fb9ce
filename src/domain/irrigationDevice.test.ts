import { expect, test } from 'vitest'
import { placeOf } from './irrigationDevice'

const here = { longitude: 115.5, latitude: 35.2 }
test.each([
  ['both pairs', { ...here, lng: '115.500000', lat: '35.200000' }, here],
  ['texts alone', { lng: '115.5', lat: '35.2' }, here],
  ['numbers alone', here, here],
  ['a device without a place', { ...here, lng: null, lat: null }, undefined],
  ['one whose place reads 0', { ...here, lng: '0.000000', lat: '0.000000' }, undefined],
  ['neither pair', {}, undefined],
])('where a device stands: %s', (_, device, place) => {
  expect(placeOf(device)).toEqual(place)
})
