// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { type App, createApp, defineComponent, h } from 'vue'
import { post, retryUnsent, type Unsent, unsent, useChatChannel, withdraw } from '@/chatChannel'
import { config } from '@/config'
import { keepFile } from '@/device/files'
import { ChatKind } from '@/domain/chat'
import { navigateBack, navigateTo, openPages, reLaunch, storage } from '@/kit'
import { providePage, watchPages } from '@/kit/page'
import { Failed, Refused } from '@/utils/outcome'

class Socket extends EventTarget {
  static CONNECTING = 0
  static OPEN = 1
  static all: Socket[] = []
  readyState = 0
  sent: string[] = []
  constructor(readonly url: string, readonly protocols: string[]) {
    super()
    Socket.all.push(this)
  }

  send = (text: string) => void this.sent.push(text)
  become(state: 1 | 3, wasClean = true) {
    this.readyState = state
    this.dispatchEvent(Object.assign(new Event(state === 1 ? 'open' : 'close'), { wasClean }))
  }

  close = () => this.readyState < 3 && this.become(3)
}

let app: App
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
    useChatChannel({ message: one => heard.push(one), notice: () => heard.push('notice'), sent: ({ id }) => heard.push(`sent ${id}`) })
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
  for (const { id } of unsent.value) withdraw(id)
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it('tells messages from notices, heartbeats and rubbish', () => {
  const [socket] = Socket.all
  expect(socket).toMatchObject({ url: 'wss://example.com/chatWebSocket/7', protocols: ['secret'] })
  for (const data of ['#q*l*m#', '通知', '{"id":"a"}', '{"id":', 'null', '5']) socket!.dispatchEvent(new MessageEvent('message', { data }))
  expect(heard).toEqual(['notice', { id: 'a' }])
})

const message = (id: string, more?: Partial<Unsent>): Unsent => ({ id, toUser: '2', fromUser: '7', realname: '赵春生', content: id, type: ChatKind.text, ...more })
const sent = () => Socket.all.map(one => one.sent.map(text => JSON.parse(text).id).join())
const waiting = () => unsent.value.map(one => one.id).join()

it('a message waits for the connection, keeps its place, and goes out once', () => {
  void post(message('a'))
  void post(message('b'))
  expect([waiting(), sent()]).toEqual(['a,b', ['']])
  expect(storage.get('unsentMessages')).toHaveLength(2)
  Socket.all[0]!.become(1)
  void post(message('c'))
  expect([waiting(), sent(), heard]).toEqual(['', ['a,b,c'], ['sent a', 'sent b', 'sent c']])
  expect(Socket.all[0]!.sent[0]).toBe('{"id":"a","toUser":"2","content":"a","type":0}')
})

it('a message outlives its page and a broken connection', async () => {
  Socket.all[0]!.become(1)
  void post(message('a'))
  await vi.advanceTimersByTimeAsync(61_000)
  void post(message('b'))
  app.unmount()
  // The last one may never have left the phone
  Socket.all[0]!.become(3, false)
  expect(waiting()).toBe('b')
  void post(message('c'))
  Socket.all.at(-1)!.become(3, false)
  await vi.advanceTimersByTimeAsync(3000)
  Socket.all.at(-1)!.become(1)
  expect([waiting(), sent().at(-1)]).toEqual(['', 'b,c'])
  expect(Socket.all.every(one => one.readyState === 3)).toBe(true)
})

it('what one person has written does not go out in the name of the next', () => {
  void post(message('a'))
  storage.set('userid', '8')
  Socket.all[0]!.become(1)
  void post(message('b', { fromUser: '8' }))
  expect([waiting(), sent()]).toEqual(['a,b', ['', '']])
  Socket.all[1]!.become(1)
  expect([waiting(), sent()]).toEqual(['a', ['', 'b']])
  expect(withdraw('a')).toBe(true)
  expect(withdraw('a')).toBe(false)
})

it('a file that did not get through stays, and one that the server refuses goes', async () => {
  const replies = [undefined, { success: false, message: '图片太大' }, { success: true, message: '/a.jpg' }]
  vi.stubGlobal('fetch', async () => {
    const reply = replies.shift()
    if (!reply) throw new TypeError('No network')
    return new Response(JSON.stringify(reply))
  })
  const picture = (id: string) => message(id, { content: keepFile(new File([], 'a.jpg')), type: ChatKind.picture, upload: 'mag' })
  Socket.all[0]!.become(1)
  await expect(post(picture('a'))).rejects.toThrow(Failed)
  await expect(post(picture('b'))).rejects.toThrow(Refused)
  expect([waiting(), sent()]).toEqual(['a', ['']])
  await retryUnsent()
  Socket.all[1]!.become(1)
  expect([waiting(), JSON.parse(Socket.all[1]!.sent[0]!)]).toEqual(['', { id: 'a', toUser: '2', content: '/a.jpg', type: ChatKind.picture }])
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
