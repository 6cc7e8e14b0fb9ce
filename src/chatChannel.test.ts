// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { type App, createApp, defineComponent, h } from 'vue'
import { sendMessage, retryUnsent, useChatChannel } from '@/chatChannel'
import { config } from '@/config'
import { keepFile } from '@/device/files'
import { ChatKind } from '@/domain/chat'
import { navigateBack, navigateTo, openPages, reLaunch, storage } from '@/kit'
import { providePage, watchPages } from '@/kit/page'
import { updateMe } from '@/store/me'
import { inFlight, removeUnsent, type Unsent, unsent } from '@/store/unsentMessages'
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
  hears = (data: string) => void this.dispatchEvent(new MessageEvent('message', { data }))
  become(state: 1 | 3) {
    this.readyState = state
    this.dispatchEvent(new Event(state === 1 ? 'open' : 'close'))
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
  updateMe({ id: '7', token: 'secret' })
  Socket.all = []
  heard.length = 0
  reLaunch('/pages/order/order')
  await steps()
  const page = defineComponent(() => {
    useChatChannel({ message: one => heard.push(one), notice: () => heard.push('notice') })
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
  for (const { id } of unsent.value) removeUnsent(id)
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it('passes on messages and notices, and ignores heartbeats and invalid data', () => {
  const [socket] = Socket.all
  expect(socket).toMatchObject({ url: 'wss://example.com/chatWebSocket/7', protocols: ['secret'] })
  for (const data of ['#q*l*m#', '通知', '{"id":"a"}', '{"id":', 'null', '5']) socket!.hears(data)
  expect(heard).toEqual(['notice', { id: 'a' }])
})

const message = (id: string, more?: Partial<Unsent>): Unsent => ({ id, toUser: '2', fromUser: '7', realname: '赵春生', content: id, type: ChatKind.text, ...more })
const sent = () => Socket.all.map(one => one.sent.map(text => JSON.parse(text).id).join())
const waiting = () => unsent.value.map(one => one.id).join()

/** The server confirms a message, or refuses it. */
const answer = (id: string, refusal?: string) => Socket.all.at(-1)!.hears(JSON.stringify({ ...message(id), refusal }))

it('a message waits for the connection, and is kept until the server confirms it', () => {
  void sendMessage(message('a'))
  void sendMessage(message('b'))
  expect([waiting(), sent()]).toEqual(['a,b', ['']])
  expect(storage.get('unsentMessages')).toHaveLength(2)
  Socket.all[0]!.become(1)
  void sendMessage(message('c'))
  expect([waiting(), sent()]).toEqual(['a,b,c', ['a,b,c']])
  expect(Socket.all[0]!.sent[0]).toBe('{"id":"a","toUser":"2","content":"a","type":0}')
  for (const id of ['b', 'a', 'c']) answer(id)
  expect([waiting(), heard.map(one => (one as Unsent).id)]).toEqual(['', ['b', 'a', 'c']])
})

it('an unconfirmed message is sent again on new connections, also after its page has closed', async () => {
  Socket.all[0]!.become(1)
  void sendMessage(message('a'))
  answer('a')
  void sendMessage(message('b'))
  app.unmount()
  for (const seconds of [4, 45]) {
    expect(inFlight.has('b')).toBe(true)
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    expect(inFlight.has('b')).toBe(false)
    Socket.all.at(-1)!.become(1)
  }
  expect(sent()).toEqual(['a,b', 'b', 'b'])
  answer('b')
  expect([waiting(), Socket.all.every(one => one.readyState === 3)]).toEqual(['', true])
})

it('a refused message is kept with the reason, and is sent again only on retry', async () => {
  Socket.all[0]!.become(1)
  void sendMessage(message('a'))
  answer('a', '对方已注销账号')
  answer('from another phone', '对方已注销账号')
  expect([unsent.value, storage.get('unsentMessages')]).toEqual(Array(2).fill([expect.objectContaining({ id: 'a', refusal: '对方已注销账号' })]))
  Socket.all[0]!.become(3)
  await vi.advanceTimersByTimeAsync(4000)
  Socket.all[1]!.become(1)
  await retryUnsent()
  Socket.all[2]!.become(1)
  expect(sent()).toEqual(['a', '', 'a'])
})

it('a connection without heartbeats is replaced while a chat page is visible', async () => {
  Socket.all[0]!.become(1)
  for (let beats = 0; beats < 3; beats++) {
    Socket.all[0]!.hears('#q*l*m#')
    await vi.advanceTimersByTimeAsync(40_000)
  }
  expect(Socket.all).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(5000)
  expect(Socket.all.map(one => one.readyState)).toEqual([3, 0])
})

it('messages of the previous user are not sent after another user logs in', () => {
  void sendMessage(message('a'))
  updateMe({ id: '8' })
  Socket.all[0]!.become(1)
  void sendMessage(message('b', { fromUser: '8' }))
  expect([waiting(), sent()]).toEqual(['a,b', ['', '']])
  Socket.all[1]!.become(1)
  expect([waiting(), sent()]).toEqual(['a,b', ['', 'b']])
  expect(removeUnsent('a')).toBe(true)
  expect(removeUnsent('a')).toBe(false)
})

it('a message is kept if its upload fails, and removed if the server refuses the file', async () => {
  const replies = [undefined, { success: false, message: '图片太大' }, { success: true, message: '/a.jpg' }]
  vi.stubGlobal('fetch', async () => {
    const reply = replies.shift()
    if (!reply) throw new TypeError('No network')
    return new Response(JSON.stringify(reply))
  })
  const picture = (id: string) => message(id, { content: keepFile(new File([], 'a.jpg')), type: ChatKind.picture, upload: 'mag' })
  Socket.all[0]!.become(1)
  await expect(sendMessage(picture('a'))).rejects.toThrow(Failed)
  await expect(sendMessage(picture('b'))).rejects.toThrow(Refused)
  expect([waiting(), sent()]).toEqual(['a', ['']])
  await retryUnsent()
  Socket.all[1]!.become(1)
  expect([waiting(), JSON.parse(Socket.all[1]!.sent[0]!)]).toEqual(['a', { id: 'a', toUser: '2', content: '/a.jpg', type: ChatKind.picture }])
})

it('pictures are sent in the order in which they were chosen, whichever upload ends first', async () => {
  const uploads: (() => void)[] = []
  vi.stubGlobal('fetch', () => new Promise(done => {
    const name = `/${uploads.length}.jpg`
    uploads.push(() => done(new Response(JSON.stringify({ success: true, message: name }))))
  }))
  Socket.all[0]!.become(1)
  const posts = ['a', 'b'].map(id => sendMessage(message(id, { content: keepFile(new File([], 'a.jpg')), type: ChatKind.picture, upload: 'mag' })))
  await steps()
  uploads[1]!()
  await steps()
  expect([sent(), inFlight.has('b')]).toEqual([[''], true])
  uploads[0]!()
  await Promise.all(posts)
  expect(sent()).toEqual(['a,b'])
})

it('showing a page replaces the connection, and a lost connection is restored only while the page is visible', async () => {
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
  await vi.advanceTimersByTimeAsync(4000)
  expect(open()).toEqual([false, false, true])
  app.unmount()
  await vi.advanceTimersByTimeAsync(5000)
  expect(open()).toEqual([false, false, false])
})
