// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { startIdempotentRequest } from './idempotencyKey'

const add = 'nmhzfarmwork/zidiFarmWork/add'
const keyOf = (asked: unknown) => startIdempotentRequest('POST', add, asked).headers['Idempotency-Key']

beforeEach(() => void vi.useFakeTimers())

it('the same request has the same key until it is answered or ten minutes have passed', () => {
  const cotton = startIdempotentRequest('POST', add, { title: '摘棉花' })
  const key = cotton.headers['Idempotency-Key']
  expect(keyOf({ title: '收玉米' })).not.toBe(key)
  vi.advanceTimersByTime(70_000)
  expect(keyOf({ title: '摘棉花' })).toBe(key)
  cotton.end()
  const next = keyOf({ title: '摘棉花' })
  expect(next).not.toBe(key)
  vi.advanceTimersByTime(3_600_001)
  expect(keyOf({ title: '摘棉花' })).not.toBe(next)
})

it('a lost request counts as a new one after the same records were changed in another way', () => {
  const send = (path: string, cmdCode: string) => startIdempotentRequest('POST', path, { mcuId: '7', cmdCode })
  const keyOfStop = () => send('pumps/switch', 'CLOSE_PUMP').headers['Idempotency-Key']
  const lost = keyOfStop()
  send('cards/add', '').end()
  expect(keyOfStop()).toBe(lost)
  send('pumps/switch', 'OPEN_PUMP').end()
  expect(keyOfStop()).not.toBe(lost)
})

it.each([
  ['the time of the tap', () => ({ id: '7', finishTime: Date.now() }), true],
  ['the time of the tap in the bank\'s format', () => ({ orderDate: '2026/12/24', orderTime: new Date().toISOString().slice(11, 19) }), true],
  ['another time', () => ({ startTime: Date.now() }), false],
])('a request with %s: is it the same one a minute later?', (_, asked, isSame) => {
  vi.setSystemTime('2026-12-24T08:00:01.234Z')
  const key = keyOf(asked())
  vi.advanceTimersByTime(65_432)
  expect(keyOf(asked()) === key).toBe(isSame)
})
