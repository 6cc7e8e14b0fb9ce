// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { createApp, h } from 'vue'
import { openPages, reLaunch } from '@/kit'
import { providePage } from '@/kit/page'
import { updateMe } from '@/store/me'
import { useDeviceChannel } from './deviceChannel'

const sockets = vi.hoisted(() => [] as (EventTarget & { address: string; close: () => void })[])
vi.mock('@/device/socket', () => ({
  connectSocket: (address: string) => {
    const socket = Object.assign(new EventTarget(), { address, close: () => socket.dispatchEvent(new Event('close')) })
    sockets.push(socket)
    return socket
  },
}))

it('reconnects with growing delays, at most ten times in a row, and never after the page has closed', async () => {
  vi.useFakeTimers()
  updateMe({ userNum: '1007' })
  reLaunch('/pages/mine/mybalance/scancode', { param1: '', param2: '' })
  await vi.advanceTimersByTimeAsync(10)
  const control = () => (useDeviceChannel(), () => '')
  const app = createApp({
    setup() {
      providePage(openPages.value[0]!)
      return () => h({ setup: control })
    },
  })
  app.mount(document.createElement('div'))
  expect(sockets[0]!.address).toMatch(/^ws.*\/deviceSocket\/1007$/)

  const loseAfter = async (wait: number) => {
    const count = sockets.length
    sockets.at(-1)!.close()
    await vi.advanceTimersByTimeAsync(wait - 1)
    expect(sockets).toHaveLength(count)
    await vi.advanceTimersByTimeAsync(1)
    return sockets.length - count
  }
  for (const wait of [3000, 6000, 12_000]) expect(await loseAfter(wait)).toBe(1)
  sockets.at(-1)!.dispatchEvent(new Event('open'))
  for (let attempt = 0; attempt < 10; attempt++) expect(await loseAfter(3000 * 2 ** attempt)).toBe(1)
  expect(await loseAfter(3000 * 2 ** 10)).toBe(0)

  sockets.at(-1)!.dispatchEvent(new Event('open'))
  reLaunch('/pages/index/index')
  await vi.advanceTimersByTimeAsync(10)
  const closed = vi.spyOn(sockets.at(-1)!, 'close')
  app.unmount()
  expect(closed).toHaveBeenCalledOnce()
  expect(await loseAfter(3000)).toBe(0)
})
