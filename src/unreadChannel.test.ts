// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { storage } from '@/kit'
import { useStore } from '@/store'

class Socket extends EventTarget {
  close = () => void this.dispatchEvent(new Event('close'))
}
const sockets: Socket[] = []
const phone = { connects: true, asked: [] as string[][] }
vi.mock('@/device/socket', () => ({
  connectSocket: (...args: string[]) => {
    phone.asked.push(args)
    if (!phone.connects) return undefined
    const socket = new Socket()
    sockets.push(socket)
    return socket
  },
}))

const answers: Record<string, unknown> = {
  'livechat/chatList/queryUnread': 7,
  'nmhzfarmpeople/zidiFarmPeople/dictionaryValues': { industry: [{ value: '1', text: '种植业' }], job_type: [] },
  'sys/user/getUserProfile': { sysUser: { identity: '已认证' } },
}
const called: string[] = []
vi.stubGlobal('fetch', vi.fn(async (url: string) => {
  const path = new URL(url).pathname.slice(1)
  called.push(path)
  return new Response(JSON.stringify({ success: true, result: answers[path] }))
}))

async function fresh() {
  vi.resetModules()
  const module = await import('./unreadChannel')
  return module
}

beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  storage.clear()
  sockets.length = called.length = phone.asked.length = 0
  phone.connects = true
})

it('loads the data that all pages need, and the unread count with every message', async () => {
  storage.set('userid', '42')
  storage.set('token', 'T')
  const { webSocketConfig } = await fresh()
  webSocketConfig()
  sockets[0]!.dispatchEvent(new Event('open'))
  await vi.advanceTimersByTimeAsync(0)
  expect(phone.asked).toEqual([[expect.stringMatching(/^ws:.*\/websocket\/42$/), 'T']])
  expect([storage.get('auth'), storage.get('industry')]).toEqual(['1', [{ value: '1', text: '种植业' }]])
  sockets[0]!.dispatchEvent(new MessageEvent('message', { data: 'anything' }))
  await vi.advanceTimersByTimeAsync(0)
  expect(called.filter(path => path.endsWith('queryUnread'))).toHaveLength(2)
  expect(useStore().unreadMessage).toBe(7)
})

it("doesn't load the real-name state for visitors", async () => {
  const { webSocketConfig } = await fresh()
  webSocketConfig()
  await vi.advanceTimersByTimeAsync(0)
  expect([storage.get('auth'), called.includes('sys/user/getUserProfile')]).toEqual(['', false])
})

it('waits longer before each new attempt to connect', async () => {
  const { webSocketConfig } = await fresh()
  webSocketConfig()
  for (const [wait, count] of [[3000, 2], [6000, 3], [12000, 4]] as const) {
    sockets.at(-1)!.dispatchEvent(new Event('error'))
    sockets.at(-1)!.dispatchEvent(new Event('close'))
    await vi.advanceTimersByTimeAsync(wait - 1)
    expect(sockets).toHaveLength(count - 1)
    await vi.advanceTimersByTimeAsync(1)
    expect(sockets).toHaveLength(count)
  }
})

it('gives up after ten failed attempts', async () => {
  phone.connects = false
  const { webSocketConfig } = await fresh()
  webSocketConfig()
  await vi.runAllTimersAsync()
  expect(phone.asked).toHaveLength(11)
})

it('a connection that may be dead is replaced, and the unread messages are counted anew', async () => {
  const { keepConnected, webSocketConfig } = await fresh()
  const { inFront } = await import('@/kit/front')
  const { myRequest } = await import('@/utils/request')
  const { updateMe } = await import('@/store/me')
  updateMe({ id: '42', token: 'T' })
  keepConnected()
  webSocketConfig()
  const counts: number[] = []
  async function open() {
    await vi.advanceTimersByTimeAsync(0)
    called.length = 0
    sockets.at(-1)!.dispatchEvent(new Event('open'))
    await vi.advanceTimersByTimeAsync(0)
    counts.push(sockets.length, called.filter(path => path.endsWith('queryUnread')).length)
  }
  await open()

  inFront.value = false
  await vi.advanceTimersByTimeAsync(600_000)
  inFront.value = true
  await open()

  vi.mocked(fetch).mockRejectedValueOnce(new TypeError('No network'))
  await expect(myRequest({ url: 'lost' })).rejects.toThrow()
  await myRequest({ url: 'answered' })
  await open()

  await vi.advanceTimersByTimeAsync(120_000)
  await open()
  expect(counts).toEqual([1, 1, 2, 1, 3, 1, 4, 1])
})

it('while a part of the server fails, the connection is replaced only twice a minute, but at once for a user who comes back', async () => {
  const { keepConnected, webSocketConfig } = await fresh()
  const { inFront } = await import('@/kit/front')
  const { myRequest } = await import('@/utils/request')
  keepConnected()
  webSocketConfig()
  await vi.advanceTimersByTimeAsync(0)
  async function failFor(seconds: number) {
    for (let second = 0; second < seconds; second++) {
      vi.mocked(fetch).mockRejectedValueOnce(new TypeError('Cut off'))
      await expect(myRequest({ url: 'cut' })).rejects.toThrow()
      await myRequest({ url: 'answered' })
      await vi.advanceTimersByTimeAsync(1000)
    }
    return sockets.length
  }
  expect([await failFor(1), await failFor(28), await failFor(2), await failFor(28)]).toEqual([2, 2, 3, 3])
  inFront.value = false
  await vi.advanceTimersByTimeAsync(0)
  inFront.value = true
  await vi.advanceTimersByTimeAsync(0)
  expect(sockets).toHaveLength(4)
})

it('ends when another user logs in, and opens again for them', async () => {
  const { keepConnected, unreadChannel, webSocketConfig } = await fresh()
  const { forgetMe, updateMe } = await import('@/store/me')
  updateMe({ id: '42', token: 'T' })
  const heard: unknown[] = []
  unreadChannel.listeners.add({ message: ({ data }) => heard.push(data) })
  const tell = (data: string) => sockets.at(-1)!.dispatchEvent(new MessageEvent('message', { data }))
  keepConnected()
  webSocketConfig()
  tell('for 42')
  forgetMe()
  tell('for 42, who has gone')
  await vi.advanceTimersByTimeAsync(0)
  updateMe({ id: '43', token: 'U' })
  await vi.advanceTimersByTimeAsync(0)
  tell('for 43')
  await vi.advanceTimersByTimeAsync(100_000)
  expect(heard).toEqual(['for 42', 'for 43'])
  expect(phone.asked.map(([url]) => url!.split('/').at(-1))).toEqual(['42', '', '43'])
})
