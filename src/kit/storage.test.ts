// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { type AppStorage, storage } from './storage'

beforeEach(() => storage.clear())

it('returns values with their type, and an empty text for a missing key', () => {
  const values: Partial<AppStorage> = { recommended: true, logout: 1, suilinger: 0, city: '2', alipay: { alipayName: '桂芳' }, industry: [] }
  const keys = Object.keys(values) as (keyof AppStorage)[]
  for (const key of keys) storage.set(key, values[key]!)
  expect(keys.map(storage.get)).toEqual(Object.values(values))
  expect(storage.get('token')).toBe('')
  expect(localStorage.getItem('city')).toBe('"2"')
})

it('keeps values in memory if the phone is full', () => {
  storage.set('city', '1')
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  storage.set('city', '2')
  expect(storage.get('city')).toBe('2')
  storage.remove('city')
  expect(storage.get('city')).toBe('')
  vi.restoreAllMocks()
})
