import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { inFront } from './front'
import { showToast, toast } from './toast'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test.each([
  ['保存成功', undefined, 2000],
  ['订单已付款或已取消，这笔钱已原路退回', undefined, 5400],
  ['订单已付款或已取消，这笔钱已原路退回', 2000, 2000],
  ['错误'.repeat(500), undefined, 15_000],
])('a toast stands as long as it takes to read, or as its page says (%#)', (text, duration, time) => {
  showToast(text, { duration })
  vi.advanceTimersByTime(time - 1)
  expect(toast.value?.text).toBe(text)
  vi.advanceTimersByTime(1)
  expect(toast.value).toBeUndefined()
})

test('a toast waits until the user is back from another app', async () => {
  inFront.value = false
  await nextTick()
  showToast('暂无网络连接')
  vi.advanceTimersByTime(60_000)
  inFront.value = true
  await nextTick()
  vi.advanceTimersByTime(1999)
  expect(toast.value?.text).toBe('暂无网络连接')
  vi.advanceTimersByTime(1)
  expect(toast.value).toBeUndefined()
})
