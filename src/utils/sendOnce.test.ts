// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Failed, Refused } from '@/kit/outcome'
import { overlays } from '@/kit/overlay'
import { drafts } from '@/store/drafts'
import { sendOnce } from './sendOnce'

beforeEach(() => {
  drafts.clear()
  vi.useFakeTimers({ now: new Date('2026-12-25T02:00:00Z') })
})
afterEach(() => void vi.useRealTimers())

test('a record that was found ends the lost request, so that the server takes the next one for a new one', async () => {
  const error = Object.assign(new Failed(), { endRequest: vi.fn() })
  const attempt = () => sendOnce('farm work', '收玉米', () => Promise.reject(error), async terms => ({ answer: '已发布', terms }))
  await expect(attempt()).rejects.toBe(error)
  expect(error.endRequest).not.toHaveBeenCalled()
  expect(await attempt()).toBe('已发布')
  expect(error.endRequest).toHaveBeenCalled()
})

test.each([
  ['is there although the answer was lost', new Failed(), ['2026-12-25 10:00:01'], 1],
  ['never arrived', new Failed(), [], 2],
  ['never arrived, but an older record has the same text', new Failed(), ['2026-12-24 10:00:00'], 2],
  ['was refused, and is the same as another new one', new Refused(), ['2026-12-25 10:00:01'], 2],
])('a second attempt for a record that %s', async (_, error, times, attempts) => {
  const send = vi.fn(() => Promise.resolve('发布成功')).mockRejectedValueOnce(error)
  const attempt = () => sendOnce('farm work', '收玉米', send, async (terms, isNew) =>
    (times.some(createTime => isNew({ createTime })) ? { answer: '已发布', terms } : undefined))
  await expect(attempt()).rejects.toBe(error)
  vi.advanceTimersByTime(90_000)
  expect(await attempt()).toBe(attempts > 1 ? '发布成功' : '已发布')
  expect(send).toHaveBeenCalledTimes(attempts)
  // The user may write the same again
  await attempt()
  expect(send).toHaveBeenCalledTimes(attempts + 1)
})

test('after a day, the same content means a new record', async () => {
  const send = vi.fn(() => Promise.resolve('发布成功')).mockRejectedValueOnce(new Failed())
  const find = vi.fn(async (terms: string) => ({ answer: '已发布', terms }))
  const attempt = () => sendOnce('farm work', '收玉米', send, find)
  await expect(attempt()).rejects.toThrow(Failed)
  vi.advanceTimersByTime(24 * 3_600_000)
  expect(await attempt()).toBe('发布成功')
  expect(find).not.toHaveBeenCalled()
  expect(drafts.size).toBe(0)
})

test.each([
  ['withdraws the first one', 0, ['60元']],
  ['wants both', 1, ['45.5元', '60元']],
  ['leaves it at that', undefined, ['45.5元']],
])('a user who corrects a record that has arrived reads its terms, and %s', async (_, choice, published) => {
  const records: string[] = []
  let isOnline = false
  const attempt = (wage: string) => sendOnce('farm work', wage, async () => {
    records.push(wage)
    if (!isOnline) throw new Failed()
  }, async terms => (records.includes(terms) ? { answer: undefined, terms, withdraw: async () => records.splice(records.indexOf(terms), 1) } : undefined))
  await expect(attempt('45.5元')).rejects.toThrow(Failed)
  isOnline = true
  const corrected = attempt('60元').catch(error => error)
  await vi.waitUntil(() => overlays.value.length)
  expect(records).toEqual(['45.5元'])
  expect(overlays.value[0]!.props).toMatchObject({ message: '45.5元' })
  overlays.value[0]!.done(choice)
  expect(await corrected).toEqual(choice === undefined ? expect.any(Refused) : undefined)
  expect(records).toEqual(published)
})
