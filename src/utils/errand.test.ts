import { beforeEach, expect, it, vi } from 'vitest'
import { takeErrand } from './errand'

const add = 'nmhzfarmwork/zidiFarmWork/add'
const keyOf = (asked: unknown, path = add) => takeErrand('POST', path, asked).headers['Idempotency-Key']

beforeEach(() => void vi.useFakeTimers())

it('keeps its key until an answer has come, and for the second tap that follows at once', () => {
  const first = takeErrand('POST', add, { title: '摘棉花' })
  const key = first.headers['Idempotency-Key']
  expect(keyOf({ title: '收玉米' })).not.toBe(key)
  vi.advanceTimersByTime(70_000)
  expect(keyOf({ title: '摘棉花' })).toBe(key)
  first.end()
  vi.advanceTimersByTime(1500)
  expect(keyOf({ title: '摘棉花' })).toBe(key)
  first.end()
  vi.advanceTimersByTime(2001)
  expect(keyOf({ title: '摘棉花' })).not.toBe(key)
})

it('is a new one for whoever has taken it back in between, or has long seen what became of it', () => {
  const on = takeErrand('POST', 'machine/edit', { state: 3 })
  on.end()
  takeErrand('POST', 'machine/edit', { state: 4 }).end()
  expect(keyOf({ state: 3 }, 'machine/edit')).not.toBe(on.headers['Idempotency-Key'])

  const lost = keyOf({ title: '锄草' })
  vi.advanceTimersByTime(3_600_001)
  expect(keyOf({ title: '锄草' })).not.toBe(lost)
})

it.each([
  ['the moment of a tap', () => ({ id: '7', finishTime: Date.now() }), true],
  ['the clock as the bank reads it', () => ({ orderDate: '2026/12/24', orderTime: new Date().toISOString().slice(11, 19) }), true],
  ['a time that somebody has chosen', () => ({ startTime: Math.floor(Date.now() / 60_000) * 60_000 }), false],
  ['a day and an hour', () => ({ startTime: `${new Date().toISOString().slice(0, 16).replace('T', ' ')}:00` }), false],
])('whether it is the same one, with %s', (_, asked, isSame) => {
  vi.setSystemTime('2026-12-24T08:00:01.234Z')
  const key = keyOf(asked())
  vi.advanceTimersByTime(65_432)
  expect(keyOf(asked()) === key).toBe(isSame)
})
