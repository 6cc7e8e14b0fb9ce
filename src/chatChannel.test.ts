// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { type App, createApp, defineComponent, h } from 'vue'
import { retryUnsent, sendMessage, useChatChannel, withdraw } from '@/chatChannel'
import { config } from '@/config'
import { keepFile } from '@/device/files'
import { ChatKind, type Unsent } from '@/domain/chat'
import { navigateBack, navigateTo, openPages, reLaunch, storage } from '@/kit'
import { Failed, Refused } from '@/kit/outcome'
import { providePage, watchPages } from '@/kit/page'
import { updateMe } from '@/store/me'
import { inFlight, removeUnsent, unsent } from '@/store/unsentMessages'
import { TestUpload } from '@/utils/testUpload'

/** The server's records, oldest first, and the partners for whose chat it was asked. */
const server = vi.hoisted(() => ({ records: [] as Unsent[], asked: [] as string[], isDown: false, isSilent: false }))
vi.mock('@/api/chat', () => ({
  getChatRecords: async ({ toUser, pageNo, pageSize }: { toUser: string; pageNo: number; pageSize: number }) => {
    // `isDown` fails at once like a missing network, while `isSilent` never answers. Neither gets
    // as far as `asked`, which therefore holds only the requests that got records.
    if (server.isDown) throw new Failed()
    if (server.isSilent) await new Promise(() => {})
    server.asked.push(toUser)
    const all = server.records.filter(one => one.toUser === toUser)
    // Page 1 has the newest records, but each page is in order, oldest first. With 72 records and
    // 30 per page, page 1 has the indexes 42 to 71, page 2 has 12 to 41 and page 3 the remaining 0
    // to 11.
    return all.slice(-pageNo * pageSize, all.length - (pageNo - 1) * pageSize || undefined)
  },
}))

/**
 * Replaces the browser's WebSocket. It stays in the connecting state until a test calls `become`,
 * so each test decides when a connection opens or is lost.
 */
class Socket extends EventTarget {
  /**
   * The channel compares `readyState` with `WebSocket.CONNECTING`, which is this class during a
   * test.
   */
  static CONNECTING = 0
  static OPEN = 1
  static all: Socket[] = []
  /** The server answers when a connection is closed. */
  static answersClosing = false
  readyState = 0
  sent: string[] = []
  constructor(readonly url: string, readonly protocols: string[]) {
    super()
    Socket.all.push(this)
  }

  send = (text: string) => void this.sent.push(text)
  hears = (data: string) => void this.dispatchEvent(new MessageEvent('message', { data }))
  become(state: 1 | 3) {
    // Set before the event, because the listeners run within `dispatchEvent` and may already look
    // at the state.
    this.readyState = state
    this.dispatchEvent(state === 1 ? new Event('open') : Object.assign(new Event('close'), { wasClean: Socket.answersClosing }))
  }

  /**
   * The channel also closes a socket that the server has closed before. The check keeps that from
   * firing a second close event.
   */
  close = () => this.readyState < 3 && this.become(3)
}

let app: App
const heard: unknown[] = []
watchPages()
/**
 * Lets pending promises finish. 10 ms are far less than the 500 ms after which the records are
 * read, so no check starts by accident.
 */
const steps = () => vi.advanceTimersByTimeAsync(10)
/** The newest connection opens. */
async function open() {
  Socket.all.at(-1)!.become(1)
  await steps()
}

beforeEach(async () => {
  vi.useFakeTimers()
  // Has to come before the mounting, because the channel connects as soon as its page is shown.
  vi.stubGlobal('WebSocket', Socket)
  config.baseURL = 'https://example.com/'
  updateMe({ id: '7', token: 'secret' })
  Object.assign(Socket, { all: [], answersClosing: false })
  Object.assign(server, { records: [], asked: [], isDown: false, isSilent: false })
  heard.length = 0
  reLaunch('/pages/order/order')
  await steps()
  // `useChatChannel` asks for its page, so it is called in a child of the component that provides
  // one.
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
  // Unsent messages outlive their page. Left here, they would be sent over the connection of the
  // next test.
  for (const { id } of unsent.value) removeUnsent(id)
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it('passes on messages and notices, and ignores heartbeats and invalid data', () => {
  const [socket] = Socket.all
  expect(socket).toMatchObject({ url: 'wss://example.com/chatWebSocket/7', protocols: ['secret'] })
  // The last three are JSON that is cut off, and valid JSON that is no record. None of them may
  // reach the page.
  for (const data of ['#q*l*m#', '通知', '{"id":"a"}', '{"id":', 'null', '5']) socket!.hears(data)
  expect(heard).toEqual(['notice', { id: 'a' }])
})

const message = (id: string, more?: Partial<Unsent>): Unsent => ({ id, toUser: '2', fromUser: '7', realname: '赵春生', content: id, type: ChatKind.text, ...more })
/**
 * One text per connection, oldest first: `['', 'a,b']` means that the first sent nothing and the
 * second sent a, then b.
 */
const sent = () => Socket.all.map(one => one.sent.map(text => JSON.parse(text).id).join())
const waiting = () => unsent.value.map(one => one.id).join()

it('messages wait for the connection, and count as sent once the records of their chat have them', async () => {
  const quoted: Unsent = message('q', { tries: 1 })
  void sendMessage(message('a', { referenceId: 'q', referenceMessage: quoted }))
  void sendMessage(message('b', { toUser: '3' }))
  // Nothing is sent yet, but both messages are already in the storage.
  expect([waiting(), sent(), storage.get('unsentMessages').length]).toEqual(['a,b', [''], 2])
  await open()
  void sendMessage(message('c'))
  // No records were read, because a message that was never sent before can't have arrived.
  expect([waiting(), sent(), server.asked]).toEqual(['a,b,c', ['a,b,c'], []])
  // The message itself loses its sender, but the quoted one keeps it and loses only `tries`.
  expect(JSON.parse(Socket.all[0]!.sent[0]!)).toEqual({ id: 'a', toUser: '2', content: 'a', type: 0, referenceId: 'q', referenceMessage: message('q') })
  server.records = [message('a'), message('b', { toUser: '3' }), message('c')]
  await vi.advanceTimersByTimeAsync(3000)
  expect([waiting(), sent(), server.asked]).toEqual(['', ['a,b,c'], ['2', '3']])
  // The chats are read one after the other, so both messages to user 2 come before the one to user
  // 3.
  expect(heard.map(one => (one as Unsent).id)).toEqual(['a', 'c', 'b'])
})

it('what a lost connection has not delivered is sent again, in its order, also after its page has closed', async () => {
  await open()
  for (const id of ['a', 'b', 'c']) void sendMessage(message(id))
  app.unmount()
  server.records = [message('b')]
  // The messages still need a connection, so it was kept without a page until now.
  Socket.all[0]!.become(3)
  expect(inFlight.has('a')).toBe(false)
  await vi.advanceTimersByTimeAsync(2000)
  // Opens the next connection at once, although the pause of 3 seconds isn't over.
  void sendMessage(message('d'))
  await open()
  // The new connection finds b in the records, so it sends only a and c again, and then d.
  expect([sent(), inFlight.has('a')]).toEqual([['a,b,c', 'a,c,d'], true])
  server.records = ['a', 'b', 'c', 'd'].map(id => message(id))
  await vi.advanceTimersByTimeAsync(3000)
  // With no message and no page left, the channel closes the connection by itself.
  expect([waiting(), Socket.all.every(one => one.readyState === 3)]).toEqual(['', true])
})

it('without a network the records can not be read, so nothing is sent again', async () => {
  await open()
  void sendMessage(message('a'))
  server.isDown = true
  for (let times = 0; times < 3; times++) {
    await vi.advanceTimersByTimeAsync(3000)
    await open()
  }
  // Three more connections have opened, but each failed to read the records and so didn't dare to
  // send.
  expect(sent().join('')).toBe('a')
  server.isDown = false
  await vi.advanceTimersByTimeAsync(3000)
  await open()
  expect(sent().join('')).toBe('aa')
})

it('while the network is silent, a message is marked as being sent, and as unsent once not even a connection opens', async () => {
  await open()
  void sendMessage(message('a'))
  server.isSilent = true
  // `false` means just sent. The first check after 500 ms turns it into `true`.
  expect(inFlight.get('a')).toBe(false)
  await vi.advanceTimersByTimeAsync(500)
  expect(inFlight.get('a')).toBe(true)
  await vi.advanceTimersByTimeAsync(44_500)
  // The first connection had opened, so its replacement after 45 seconds of silence doesn't change
  // the mark.
  expect([Socket.all.length, inFlight.get('a')]).toEqual([2, true])
  await vi.advanceTimersByTimeAsync(45_000)
  // The second one never opened, so now the mark is removed, but the message is kept.
  expect([Socket.all.length, inFlight.has('a'), waiting()]).toEqual([3, false, 'a'])
})

it('a message is found although many others have come after it', async () => {
  await open()
  void sendMessage(message('m5'))
  // The ids must sort after "m5", because the search ends at a page that begins with a smaller id.
  // Here m5 is on the third page.
  server.records = ['m1', 'm5', ...Array.from({ length: 70 }, (_, index) => `n${index}`)].map(id => message(id))
  await vi.advanceTimersByTimeAsync(3000)
  expect([waiting(), server.asked]).toEqual(['', ['2', '2', '2']])
})

it('a message that never arrives is sent three times, and then only if the user asks for it', async () => {
  await open()
  void sendMessage(message('a'))
  for (let times = 0; times < 5; times++) {
    await vi.advanceTimersByTimeAsync(3000)
    // From the fourth round on there is no new connection, so this opens the last one again, which
    // finds nothing to send.
    await open()
  }
  expect([sent().join(''), inFlight.has('a'), unsent.value]).toEqual(['aaa', false, [expect.objectContaining({ failed: true })]])
  // Forgets the failure, so the message gets another try on a new connection.
  await retryUnsent()
  await open()
  expect(sent().join('')).toBe('aaaa')
})

it('whoever deletes a message at once learns whether the server has it already', async () => {
  await open()
  for (const id of ['a', 'b']) void sendMessage(message(id))
  server.records = [message('a')]
  // The first is found in the records and the second isn't, but both are gone from the unsent
  // messages.
  expect([await withdraw('a'), await withdraw('b'), waiting()]).toEqual([true, false, ''])
})

it('a silent connection is replaced while a chat page is visible, also if it never opened or never brought anything', async () => {
  await open()
  for (let beats = 0; beats < 3; beats++) {
    Socket.all[0]!.hears('#q*l*m#')
    // Each heartbeat starts the 45 seconds anew, so 40 seconds of silence are harmless. The 5
    // seconds below complete them.
    await vi.advanceTimersByTimeAsync(40_000)
  }
  expect(Socket.all).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(5000)
  expect(Socket.all.map(one => one.readyState)).toEqual([3, 0])
  await vi.advanceTimersByTimeAsync(45_000)
  expect(Socket.all).toHaveLength(3)
  await open()
  await vi.advanceTimersByTimeAsync(45_000)
  expect(Socket.all).toHaveLength(4)

  // This one was alive, so the server has just less to say
  Socket.answersClosing = true
  // The answered closing doubles the permitted silence from 45 to 90 seconds, so the 89 seconds
  // below replace nothing. The channel keeps this value for the tests that follow.
  await vi.advanceTimersByTimeAsync(45_000)
  expect(Socket.all).toHaveLength(5)
  await open()
  await vi.advanceTimersByTimeAsync(89_000)
  expect(Socket.all).toHaveLength(5)
})

it('a refused connection is tried again, and another network gets a new one; each message is sent once', async () => {
  void sendMessage(message('a'))
  Socket.all[0]!.become(3)
  await vi.advanceTimersByTimeAsync(3000)
  await open()
  server.records = [message('a')]
  // Replaces a connection that is open and has given no error. The next one first finds a in the
  // records, then sends only b.
  dispatchEvent(new Event('online'))
  void sendMessage(message('b'))
  await open()
  expect([sent(), waiting()]).toEqual([['', 'a', 'b'], 'b'])
})

it('messages of the previous user are not sent after another user logs in', async () => {
  void sendMessage(message('a'))
  updateMe({ id: '8' })
  // The change of user has already dropped this connection, so its late opening must not send
  // anything.
  Socket.all[0]!.become(1)
  void sendMessage(message('b', { fromUser: '8' }))
  expect([waiting(), sent()]).toEqual(['a,b', ['', '']])
  await open()
  expect([waiting(), sent()]).toEqual(['a,b', ['', 'b']])
  expect(removeUnsent('a')).toBe(true)
  // The second call returns false. `withdraw` relies on this to tell whether a message had already
  // arrived.
  expect(removeUnsent('a')).toBe(false)
})

const picture = (id: string) => message(id, { content: keepFile(new File([], 'a.jpg')), type: ChatKind.picture, upload: 'mag' })
/** The server's replies to the next uploads; `undefined` is a lost one. */
function setReplies(...replies: (object | undefined)[]) {
  vi.stubGlobal('XMLHttpRequest', TestUpload)
  vi.stubGlobal('fetch', async () => {
    const reply = replies.shift()
    // This is how `fetch` reports a lost network. It also happens once the replies are used up.
    if (!reply) throw new TypeError('No network')
    return new Response(JSON.stringify(reply))
  })
}

it('a message is kept if its upload fails, and removed if the server refuses the file', async () => {
  setReplies({ success: false, message: '图片太大' }, undefined, { success: true, message: '/a.jpg' })
  await open()
  await expect(sendMessage(picture('b'))).rejects.toThrow(Refused)
  await expect(sendMessage(picture('a'))).rejects.toThrow(Failed)
  // The refused picture is gone, and the one with the lost reply is kept for the third reply.
  expect([waiting(), sent()]).toEqual(['a', ['']])
  await retryUnsent()
  await open()
  // The stored path has replaced the phone's file, and `upload` is not sent.
  expect([waiting(), JSON.parse(Socket.all[1]!.sent[0]!)]).toEqual(['a', { id: 'a', toUser: '2', content: '/a.jpg', type: ChatKind.picture }])
})

it('pictures are sent in the order in which they were chosen, also if the first can not be uploaded at once', async () => {
  setReplies(undefined, ...['/a.jpg', '/b.jpg', '/c.jpg'].map(path => ({ success: true, message: path })))
  await open()
  const outcomes = await Promise.allSettled(['a', 'b'].map(id => sendMessage(picture(id))))
  // The second picture fails together with the first, without an upload of its own, so it uses up
  // no reply.
  expect([outcomes.map(one => one.status), sent(), inFlight.size]).toEqual([['rejected', 'rejected'], [''], 0])
  // Sending the third first repeats the uploads before it, which is why a gets "/a.jpg" and b gets
  // "/b.jpg".
  await sendMessage(picture('c'))
  expect([sent(), unsent.value.map(one => one.content)]).toEqual([['a,b,c'], ['/a.jpg', '/b.jpg', '/c.jpg']])
})

it('showing a page replaces the connection, and a lost connection is restored only while the page is visible', async () => {
  const areOpen = () => Socket.all.map(one => one.readyState < 3)
  Socket.all[0]!.become(1)
  navigateTo('/pages/weather/index')
  await steps()
  // A covered page keeps its connection unless it uses `closesOnHide`.
  expect(areOpen()).toEqual([true])
  Socket.all[0]!.become(3)
  await vi.advanceTimersByTimeAsync(5000)
  // The 3 seconds are over, but no visible page and no message needs a connection.
  expect(areOpen()).toEqual([false])
  navigateBack()
  await steps()
  expect(areOpen()).toEqual([false, true])
  Socket.all[1]!.become(3)
  await vi.advanceTimersByTimeAsync(4000)
  // The page is visible again, so this time the loss is followed by a new connection.
  expect(areOpen()).toEqual([false, false, true])
  app.unmount()
  await vi.advanceTimersByTimeAsync(5000)
  expect(areOpen()).toEqual([false, false, false])
})
