// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { type App, createApp, defineComponent, h } from 'vue'
import { useChatChannel } from '@/chatChannel'
import { config } from '@/config'
import type { ChatMessage } from '@/domain/chat'
import { navigateBack, navigateTo, openPages, reLaunch, storage } from '@/kit'
import { providePage, watchPages } from '@/kit/page'

class Socket extends EventTarget {
  static OPEN = 1
  static all: Socket[] = []
  readyState = 0
  sent: string[] = []
  constructor(readonly url: string, readonly protocols: string[]) {
    super()
    Socket.all.push(this)
  }

  send = (text: string) => void this.sent.push(text)
  become(state: 1 | 3) {
    this.readyState = state
    this.dispatchEvent(new Event(state === 1 ? 'open' : 'close'))
  }

  close = () => this.readyState < 3 && this.become(3)
}

let app: App
let channel: ReturnType<typeof useChatChannel>
const heard: unknown[] = []
watchPages()
const steps = () => vi.advanceTimersByTimeAsync(10)

beforeEach(async () => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', Socket)
  config.baseURL = 'https://example.com/'
  storage.set('userid', '7')
  storage.set('token', 'secret')
  Socket.all = []
  heard.length = 0
  reLaunch('/pages/order/order')
  await steps()
  const page = defineComponent(() => {
    channel = useChatChannel({ message: one => heard.push(one), notice: () => heard.push('notice') })
    return () => undefined
  })
  app = createApp(defineComponent(() => {
    providePage(openPages.value[0]!)
    return () => h(page)
  }))
  app.mount(document.createElement('div'))
})
afterEach(() => {
  app.unmount()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it('tells messages from notices, heartbeats and rubbish', () => {
  const [socket] = Socket.all
  expect(socket).toMatchObject({ url: 'wss://example.com/chatWebSocket/7', protocols: ['secret'] })
  for (const data of ['#q*l*m#', '通知', '{"id":"a"}', '{"id":', 'null', '5']) socket!.dispatchEvent(new MessageEvent('message', { data }))
  expect(heard).toEqual(['notice', { id: 'a' }])
})

it('sends nothing before the connection is open, and nothing later either', () => {
  const message = { id: 'a' } as ChatMessage
  const [socket] = Socket.all
  expect(channel.send(message)).toBe(false)
  socket!.become(1)
  expect(channel.send(message)).toBe(true)
  expect(socket!.sent).toEqual(['{"id":"a"}'])
})

it('holds one connection: each show makes a new one, and a lost one comes again while the page is in sight', async () => {
  const open = () => Socket.all.map(one => one.readyState < 3)
  Socket.all[0]!.become(1)
  navigateTo('/pages/weather/index')
  await steps()
  expect(open()).toEqual([true])
  Socket.all[0]!.become(3)
  await vi.advanceTimersByTimeAsync(5000)
  expect(open()).toEqual([false])
  navigateBack()
  await steps()
  expect(open()).toEqual([false, true])
  Socket.all[1]!.become(3)
  await vi.advanceTimersByTimeAsync(3000)
  expect(open()).toEqual([false, false, true])
  app.unmount()
  await vi.advanceTimersByTimeAsync(5000)
  expect(open()).toEqual([false, false, false])
})
