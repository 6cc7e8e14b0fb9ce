// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { storage } from './storage'

beforeEach(() => storage.clear())

it('returns values with their type, and an empty text for a missing key', () => {
  const values = { recommended: true, logout: 1, suilinger: 0, city: '2', alipay: { id: '1600000000000000001' }, list: [] }
  for (const [key, value] of Object.entries(values)) storage.set(key, value)
  expect(Object.keys(values).map(key => storage.get(key))).toEqual(Object.values(values))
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
