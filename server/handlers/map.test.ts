/*
 * Checks the map service through its HTTP routes, from the query string to the JSON reply, using
 * the seeded areas and places. The cases pin the reply format that callers depend on: numbers sent
 * as text, empty lists for missing names, and status "0" for bad parameters. Only the weather test
 * touches the clock.
 */
import dayjs from 'dayjs'
import { afterEach, expect, test, vi } from 'vitest'
import { operations } from '../core/app'
import { villagePlaces } from '../seed/places'

/**
 * The refusals tested below come from the handlers' parameters, since a key is sent with each
 * request.
 */
const ask = async (path: string, data: Record<string, string>) =>
  (await operations.request(`/map/${path}?${new URLSearchParams({ key: 'k', ...data })}`)).json()

// Restores the clock even if the weather test fails halfway, so the fixed date cannot leak into
// the next test.
afterEach(() => {
  vi.useRealTimers()
})

// A missing name is expected as an empty list, not as an empty text: the city of a municipality,
// the city of a county directly under its province, and everything abroad.
test.each([
  ['the village', '115.502182,35.230522', ['山东省', '菏泽市', '牡丹区', '371702'], '山东省菏泽市牡丹区青禾村中华路66号'],
  ['a municipality', '116.41,39.9', ['北京市', [], '东城区', '110101'], expect.stringMatching(/^北京市东城区/)],
  ['a county without a city', '112.6,35.07', ['河南省', [], '济源市', '419001'], expect.stringMatching(/^河南省济源市/)],
  ['abroad', '126.98,37.57', [[], [], [], []], []],
])('finds the address of a point in %s', async (_, location, [province, city, district, adcode], address) => {
  const { status, regeocode } = await ask('geocode/regeo', { location })
  expect(status).toBe('1')
  expect(regeocode.addressComponent).toMatchObject({ province, city, district, adcode })
  expect(regeocode.formatted_address).toEqual(address)
})

test('places near a point are in the same district and come nearest first', async () => {
  for (const { name, point } of villagePlaces) {
    const { regeocode } = await ask('geocode/regeo', { location: point.join(), extensions: 'all' })
    expect(regeocode.addressComponent.adcode).toBe('371702')
    // Asking at a place's own point must return that place first with distance "0", which fails if
    // the places are not sorted.
    expect(regeocode.pois[0]).toMatchObject({ name, location: point.join(), distance: '0' })
  }
})

// Covers absent and malformed parameters alike, as both info texts contain PARAMS.
test.each([
  ['geocode/regeo', {}],
  ['geocode/regeo', { location: '115.5' }],
  ['weather/weatherInfo', {}],
  ['weather/weatherInfo', { city: '371702', extensions: 'some' }],
  ['config/district', {}],
  ['place/text', { city: '菏泽' }],
])('refuses %s with %o', async (path, data) => {
  expect(await ask(path, data)).toMatchObject({ status: '0', info: expect.stringMatching(/PARAMS/) })
})

test('the weather fits the season and stays the same all day', async () => {
  // Only Date is faked, so timers that the request may depend on keep running.
  vi.useFakeTimers({ toFake: ['Date'] })
  const temperatures = async (day: string, city: string) => {
    vi.setSystemTime(`${day}T08:00`)
    const { lives: [live] } = await ask('weather/weatherInfo', { city })
    // The live weather is read at 08:00 and the forecast at 20:00. Weather that changed during the
    // day would break the comparison with the first cast.
    vi.setSystemTime(`${day}T20:00`)
    const { forecasts: [{ casts }] } = await ask('weather/weatherInfo', { city, extensions: 'all' })
    const dates = [0, 1, 2, 3].map(ahead => dayjs(day).add(ahead, 'day').format('YYYY-MM-DD'))
    expect(casts.map((cast: { date: string }) => cast.date)).toEqual(dates)
    expect(casts[0]).toMatchObject({ daytemp: live.temperature, dayweather: live.weather })
    return Number(live.temperature)
  }
  expect(await temperatures('2026-07-20', '371702')).toBeGreaterThan(25)
  expect(await temperatures('2026-01-20', '菏泽市')).toBeLessThan(12)
  expect(await temperatures('2026-01-20', '哈尔滨')).toBeLessThan(0)
})

// Names work with or without their suffix, and codes work too. 110100 leads to the municipality's
// own entry, 110000.
test.each([
  ['菏泽市', '371700', 'city', '115.48,35.23'],
  ['371702', '371702', 'district', '115.5,35.23'],
  ['吉林', '220200', 'city', '126.55,43.84'],
  ['海南', '460000', 'province', '110.2,20.04'],
  ['110100', '110000', 'province', '116.41,39.9'],
])('finds the district %s', async (keywords, adcode, level, center) => {
  const { districts } = await ask('config/district', { keywords })
  expect(districts[0]).toMatchObject({ adcode, level, center })
})

test('a district comes with the requested number of levels below it', async () => {
  // Level 1 must still give its areas a districts field, but an empty one.
  const below = async (subdistrict: string) => (await ask('config/district', { keywords: '山东省', subdistrict })).districts[0].districts
  expect(await below('0')).toEqual([])
  expect((await below('1')).at(-1)).toMatchObject({ name: '菏泽市', districts: [] })
  expect((await below('2')).at(-1).districts[0]).toMatchObject({ name: '牡丹区', adcode: '371702' })
})

test('the place search stays in its city and is paged', async () => {
  // Three wells at two per page leave one for page 2, while count still gives all three.
  const wells = await ask('place/text', { keywords: '机井', city: '菏泽市', offset: '2', page: '2' })
  expect(wells).toMatchObject({ count: '3', pois: [{ name: '青禾村3号机井', pname: '山东省', cityname: '菏泽市', adname: '牡丹区' }] })
  expect((await ask('place/text', { keywords: '机井', city: '济南' })).pois).toEqual([])
  expect((await ask('place/text', { keywords: 'city', city: '北京' })).pois[0]).toMatchObject({ location: '116.41,39.9', cityname: '北京市' })
})
