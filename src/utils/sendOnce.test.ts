import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Failed, Refused } from './outcome'
import { sendOnce } from './sendOnce'

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-12-25T02:00:00Z') }))
afterEach(() => void vi.useRealTimers())

test('a record that was found ends the lost request, so that the server takes the next one for a new one', async () => {
  const error = Object.assign(new Failed(), { endRequest: vi.fn() })
  const attempt = () => sendOnce('收玉米', () => Promise.reject(error), async () => '已发布')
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
])('a second attempt for a record that %s', async (name, error, times, attempts) => {
  const send = vi.fn(() => Promise.resolve('发布成功')).mockRejectedValueOnce(error)
  const attempt = () => sendOnce(name, send, async isNew => times.some(createTime => isNew({ createTime })) && '已发布')
  await expect(attempt()).rejects.toBe(error)
  vi.advanceTimersByTime(90_000)
  expect(await attempt()).toBe(attempts > 1 ? '发布成功' : '已发布')
  expect(send).toHaveBeenCalledTimes(attempts)
  // The user may write the same again
  await attempt()
  expect(send).toHaveBeenCalledTimes(attempts + 1)
})
