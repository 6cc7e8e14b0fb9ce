import { expect, test } from 'vitest'
import { positionOf } from './irrigationDevice'

const here = { longitude: 115.5, latitude: 35.2 }
test.each([
  ['numbers and texts', { ...here, lng: '115.500000', lat: '35.200000' }, here],
  ['only texts', { lng: '115.5', lat: '35.2' }, here],
  ['only numbers', here, here],
  ['texts that are null', { ...here, lng: null, lat: null }, undefined],
  ['texts that are zero', { ...here, lng: '0.000000', lat: '0.000000' }, undefined],
  ['no position', {}, undefined],
])('position of a device with %s', (_, device, place) => {
  expect(positionOf(device)).toEqual(place)
})
