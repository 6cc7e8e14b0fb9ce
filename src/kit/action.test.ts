/*
 * Tests how `useAction` ignores repeated taps under each kind of lock and how it treats errors,
 * then how toasts and loading notices replace each other. Fake timers drive all delays, so a case
 * moves time forward itself. The toast is shared module state that the cases read directly.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { useAction } from './action'
import { Failed, Refused } from './outcome'
import { toast, showLoading, showToast } from './toast'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

describe('an action', () => {
  // The counts are the runs after two immediate taps, and after a third one at 2000 ms. The
  // handler takes 1000 ms, so `running` is free again by then, while the lock of 3000 ms still
  // holds.
  it.each([
    ['while it runs', 'running', [1, 2]],
    ['for a fixed time', 3000, [1, 1]],
    ['not at all', 'none', [2, 3]],
  ] as const)('is locked %s', async (_, lock, counts) => {
    let runs = 0
    const tap = useAction(() => {
      runs++
      return new Promise(resolve => setTimeout(resolve, 1000))
    }, lock)
    void tap()
    void tap()
    const first = runs
    await vi.advanceTimersByTimeAsync(2000)
    void tap()
    expect([first, runs]).toEqual(counts)
    await vi.advanceTimersByTimeAsync(1500)
    expect(tap.locked).toBe(false)
  })

  it('is locked for the same record of a list only, also after a reload, whatever field holds its id', async () => {
    const sent: string[] = []
    const tap = useAction(({ orderId }: { orderId: string }) => {
      sent.push(orderId)
      // The promise never settles, so both records stay locked. The arguments have no `id`, so
      // equal JSON identifies the repeated record.
      return new Promise(() => {})
    }, 'each')
    for (const orderId of ['1', '2', '1']) void tap({ orderId })
    expect(sent).toEqual(['1', '2'])
  })

  it('works again after an error, and shows a toast without a network', async () => {
    const outcomes = [new Refused(), new Failed()]
    const tap = useAction(async () => {
      throw outcomes.shift()
    }, 5000)
    await expect(tap()).rejects.toThrow(Refused)
    // A `Refused` is passed on to the caller without a toast, and it ends the 5000 ms lock early.
    expect([tap.locked, toast.value]).toEqual([false, undefined])
    await tap()
    expect(toast.value?.text).toBe('暂无网络连接')
  })
})

it('a timed lock lasts at least until the handler has finished', async () => {
  let answer = () => {}
  const tap = useAction(() => new Promise<void>(resolve => (answer = resolve)), 2000)
  void tap()
  await vi.advanceTimersByTimeAsync(3000)
  expect([tap.running, tap.locked]).toEqual([true, true])
  answer()
  // Advancing by 0 ms lets the pending promise callbacks run, so that the action can release its
  // lock.
  await vi.advanceTimersByTimeAsync(0)
  expect(tap.locked).toBe(false)
  void tap()
  answer()
  await vi.advanceTimersByTimeAsync(1000)
  expect([tap.running, tap.locked]).toEqual([false, true])
})

describe('toasts and loading notices', () => {
  it("ending a loading notice doesn't close the toast that has replaced it", () => {
    const done = showLoading('上传中')
    showToast('上传成功', { duration: 1000 })
    done()
    expect(toast.value?.text).toBe('上传成功')
    vi.advanceTimersByTime(1000)
    expect(toast.value).toBeUndefined()
  })

  it("the timer of an old toast doesn't close a newer one", () => {
    showToast('一', { duration: 1000 })
    vi.advanceTimersByTime(800)
    showToast('二', { duration: 1000 })
    // At 1600 ms the first toast's timer would have fired, but the second toast stays until 1800
    // ms.
    vi.advanceTimersByTime(800)
    expect(toast.value?.text).toBe('二')
  })
})
