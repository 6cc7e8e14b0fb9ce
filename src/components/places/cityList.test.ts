import { expect, test } from 'vitest'
import { alphabet, cityList, findCities } from './cityList'

test('the list holds every city once, grouped by the letters of the index bar', () => {
  expect(cityList.map(group => group.nameType)).toEqual(alphabet.slice(2))
  const cities = cityList.flatMap(group => group.list)
  expect(new Set(cities.map(one => one.citycode)).size).toBe(338)
})

test.each([
  ['hz', '杭州,惠州,湖州,贺州,菏泽,汉中,石河子'],
  ['菏', '菏泽'],
  ['天津市', '天津'],
  [' 山东省菏泽市 ', '菏泽'],
  [' ', ''],
  ['.', ''],
])('a search for "%s" finds %s', (text, names) => {
  expect(findCities(text).map(one => one.name).join()).toBe(names)
})
