/*
 * Tests chats from both ends: messages go in by a direct call of `receiveMessage` or through real
 * WebSocket connections, and the results are read by the phones' requests or from the database.
 * The database is reset before each test, whereas one socket server is shared and stays open until
 * the end. Automatic answers wait in timers, so a test that needs them calls `runPendingTimers`
 * before it reads the chat.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import { type AddressInfo, connect } from 'node:net'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { WebSocket } from 'ws'
import { ChatKind, type ChatListEntry, type ChatMessage, agentConnectedText, type PickedOrder } from '../../src/domain/chat'
import { closeAccount } from '../core/closing'
import { signIn } from '../core/session'
import { serveSockets } from '../core/sockets'
import { phone, phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'
import { receiveMessage } from '../rules/chats'
import { people, type Person } from '../seed/users'

beforeEach(resetDatabase)

const { farmer, shopkeeper, operator, service } = people
const user = (who: Person) => db().users.find(one => one.id === people[who].id)!

/**
 * Goes on counting from test to test, so generated ids differ within a run. A message with an id
 * that is taken would be refused.
 */
let lastId = 0
/**
 * `message` is spread last, so a test can replace the id and type, or add fields such as
 * `fromUser` that the server has to overrule.
 */
const say = (from: Person, to: Person, message: Partial<ChatMessage>) =>
  receiveMessage(db(), user(from), { id: `m${++lastId}`, toUser: people[to].id, type: ChatKind.text, ...message })
const historyOf = (ask: ReturnType<typeof phone>, who: Person, pageNo = 1) =>
  ask('GET livechat/chatMessage/getChatRecords', { toUser: people[who].id, pageNo, pageSize: 30 }) as Promise<ChatMessage[]>
const unread = (ask: ReturnType<typeof phone>) => ask('GET livechat/chatList/queryUnread')
const enter = (ask: ReturnType<typeof phone>, who: Person) => ask('GET livechat/chatMessage/inWindows', { toUser: people[who].id })

it('a message counts as unread unless the receiver has the chat open', async () => {
  const ask = phoneOf('shopkeeper')
  say('farmer', 'shopkeeper', { content: '在吗？' })
  expect(await unread(ask)).toBe(1)
  const [first] = await ask('GET livechat/chatList/getList')
  expect(first).toMatchObject({ toUser: farmer.id, content: '在吗？', unread: 1 })

  await enter(ask, 'farmer')
  // The shopkeeper has this chat open now, so the message counts as read at once. Entering has
  // also cleared the 1 from before.
  say('farmer', 'shopkeeper', { content: '还有化肥吗？' })
  expect(await unread(ask)).toBe(0)
  await ask('GET livechat/chatList/resetWindows')
  // With the window closed, the next message counts again, starting from 0.
  say('farmer', 'shopkeeper', { content: '我要十袋' })
  expect(await unread(ask)).toBe(1)

  await ask('DELETE livechat/chatList/deleteById', { id: first.id })
  expect(await ask('GET livechat/chatList/getList')).toEqual([])
  // Deleting only hides the chat, and a new message brings it back into the list.
  say('farmer', 'shopkeeper', { content: '您好' })
  expect(await ask('GET livechat/chatList/getList')).toHaveLength(1)
})

it('the history is paged from the newest message, and deleting a message hides it on one side only', async () => {
  const [mine, theirs] = [phoneOf('farmer'), phoneOf('shopkeeper')]
  const pages = await Promise.all([1, 2, 3, 4, 5].map(page => historyOf(mine, 'shopkeeper', page)))
  // The seeded chat has 99 messages: three full pages of 30, then 9. A page beyond the end is
  // empty and not an error.
  expect(pages.map(page => page.length)).toEqual([30, 30, 30, 9, 0])
  // Page 1 is the newest, but within a page the oldest message comes first. Reversing the order of
  // the pages alone therefore gives the whole history in order of time.
  const times = [...pages].reverse().flat().map(one => one.sendTime!)
  expect(times).toEqual([...times].sort())

  // Takes the second newest message and leaves the newest for the check of the chat list below.
  // Once both are deleted, the list has to fall back to the third newest, `at(-3)`.
  const last = pages[0]!.at(-2)!
  await mine('DELETE livechat/chatMessage/updateByIdAndUserId', { id: last.id })
  // Somebody outside the chat gets the same refusal as for a message that doesn't exist.
  expect(await phoneOf('worker')('DELETE livechat/chatMessage/updateByIdAndUserId', { id: last.id })).toContain('没有找到')
  expect((await historyOf(mine, 'shopkeeper')).find(one => one.id === last.id)).toMatchObject({ toDelete: 'Y' })
  expect((await historyOf(theirs, 'farmer')).find(one => one.id === last.id)!.fromDelete).toBeUndefined()

  // The list of chats doesn't show the deleted message either
  const newest = pages[0]!.at(-1)!
  const shownOf = async (ask: typeof mine, who: Person) => (await ask('GET livechat/chatList/getList')).find((one: ChatListEntry) => one.toUser === people[who].id)
  expect(await shownOf(mine, 'shopkeeper')).toMatchObject({ type: newest.type, sendTime: newest.sendTime })
  await mine('DELETE livechat/chatMessage/updateByIdAndUserId', { id: newest.id })
  expect(await shownOf(mine, 'shopkeeper')).toMatchObject({ sendTime: pages[0]!.at(-3)!.sendTime, content: pages[0]!.at(-3)!.content })
  // The other side's list still shows the newest message, as deletion works for each side
  // separately.
  expect(await shownOf(theirs, 'farmer')).toMatchObject({ sendTime: newest.sendTime })
})

it('an agent can delete an automatic message of customer service', async () => {
  say('farmer', 'service', { content: '在吗？' })
  runPendingTimers()
  const agent = phoneOf('operator')
  const automatic = async (ask: typeof agent, who: Person) => (await historyOf(ask, who)).find(one => one.fromUser === service.id)!
  // The operator wrote none of this, but belongs to the same party as customer service and may
  // therefore delete its messages.
  const { id } = await automatic(agent, 'farmer')
  await agent('DELETE livechat/chatMessage/updateByIdAndUserId', { id })
  // The agent's phone takes itself for the receiver, so it reads `toDelete`
  expect((await automatic(agent, 'farmer')).toDelete).toBe('Y')
  expect((await automatic(phoneOf('farmer'), 'service')).toDelete).toBeUndefined()
})

it('only the receiver can report a message', async () => {
  say('farmer', 'driver', { id: 'rude', content: '骗子' })
  // The sender, an outsider and the receiver send the same report in turn. Only the last may be
  // stored, so the order shows that the first two left nothing behind.
  for (const who of ['farmer', 'worker', 'driver'] as const) {
    await phoneOf(who)('POST report/userReporting/add', { orderId: 'rude', reason: '存在骚扰信息', reportContent: '', type: 5 })
  }
  expect(db().reports).toMatchObject([{ orderId: 'rude', createBy: people.driver.id }])
})

it('cards, quotes and senders come from the server\'s records, not from the message', () => {
  const order = db().hireOrders.find(one => one.createBy === farmer.id && one.sellerId === people.driver.id)!
  const machine = db().machines[0]!
  const newest = () => db().chatMessages.at(-1)!
  // The order name and the sender in this message are false, and both have to be replaced.
  say('farmer', 'driver', { type: ChatKind.order, businessId: order.id, orderName: '别的', fromUser: 'x' })
  expect(newest()).toMatchObject({ fromUser: farmer.id, businessType: 1, orderName: order.machine.machineryName })
  say('farmer', 'driver', { type: ChatKind.product, businessId: machine.id, price: 0.01 })
  expect(newest()).toMatchObject({ orderName: machine.machineryName, price: machine.rentalUnitPrice })
  // The quote is looked up by `referenceId`, so the invented content must not appear in the stored
  // message.
  say('farmer', 'driver', { content: '多少钱？', referenceId: newest().id, referenceMessage: { content: '假的' } as ChatMessage })
  expect(newest().referenceMessage).toMatchObject({ orderName: machine.machineryName })
  // Otherwise each answer of a long talk would hold all before it, until it's too long to send
  say('driver', 'farmer', { content: '八百', referenceId: newest().id })
  expect(newest().referenceMessage).toMatchObject({ content: '多少钱？', referenceMessage: undefined })
})

// Each row has a name for the test, the sender, the receiver and a message with a single flaw. In
// the first row, spaces within the forbidden word must not hide it.
it.each<[string, Person, Person, Partial<ChatMessage>]>([
  ['forbidden words', 'farmer', 'driver', { content: '来 刷 单吗' }],
  ['an id that is taken', 'farmer', 'driver', { id: 'taken', content: '你好' }],
  ['the fixed text by which customer service hands over to an agent', 'farmer', 'driver', { content: agentConnectedText }],
  ['an order of other users', 'worker', 'expert', { type: ChatKind.order, businessId: '1870000000000000001' }],
  ['a web address as a picture', 'farmer', 'driver', { type: ChatKind.picture, content: 'https://example.com/a.png' }],
  ['a message to oneself', 'farmer', 'farmer', { content: '你好' }],
])('refuses %s', (_, from, to, message) => {
  // Stored before every case, but it matters for the second one, which sends the same id again.
  say('worker', 'expert', { id: 'taken', content: '在吗' })
  expect(() => say(from, to, message)).toThrow()
})

it('customer service answers automatically first, then an agent who sees the whole chat', async () => {
  const [ask, agent] = [phoneOf('farmer'), phoneOf('operator')]
  await enter(ask, 'service')
  say('farmer', 'service', { content: '我的订单一直没有发货' })
  runPendingTimers()
  const said = (messages: ChatMessage[]) => messages.map(one => [one.fromUser, one.content])
  // The farmer wrote to customer service but asks for the chat with the operator, and gets the
  // same messages, because both count as one party. Their order is fixed: question, automatic
  // answer, handover text, and then the agent's own greeting.
  expect(said(await historyOf(ask, 'operator'))).toEqual([
    [farmer.id, '我的订单一直没有发货'], [service.id, expect.any(String)], [operator.id, agentConnectedText], [operator.id, expect.stringContaining('周明')],
  ])
  expect((await agent('GET livechat/chatList/getList'))[0]).toMatchObject({ toUser: farmer.id })
  expect(await historyOf(agent, 'farmer')).toHaveLength(4)
  // The farmer's list shows the chat under the name of customer service, although an agent wrote
  // last.
  expect((await ask('GET livechat/chatList/getList'))[0]).toMatchObject({ toUser: service.id, realname: '青垄禾客服' })
})

it('users can\'t take the name of customer service', async () => {
  expect(await phoneOf('newcomer')('POST sys/user/editBasicInformation', { realname: '青垄禾客服' })).toContain('客服')
})

it('a chat offers the orders between the two users, and the products that one has viewed of the other', async () => {
  const ask = phoneOf('shopkeeper')
  const { machineryOrder } = await ask('POST sys/userOrder/queryOrders', { merchantId: farmer.id })
  expect(machineryOrder.length).toBeGreaterThan(1)
  const hires = (await phoneOf('driver')('POST sys/userOrder/queryOrders', { merchantId: farmer.id })).machineryOrder as PickedOrder[]
  // Orders with the same status fall together into one entry, so this checks that the two users
  // share orders in all nine listed statuses and that each has its text.
  expect(Object.fromEntries(hires.map(one => [one.orderStatus, one.orderStatusText]))).toEqual({
    1: '未付款', 2: '待到达', 3: '工作中', 4: '待确认', 5: '已完成', 6: '已取消', 7: '退款/售后', 8: '售后中', 10: '交易关闭',
  })
  // The search words can also be an order's id, which leaves exactly that order.
  expect((await ask('POST sys/userOrder/queryOrders', { merchantId: farmer.id, condition: machineryOrder[0].id })).machineryOrder).toHaveLength(1)
  const product = db().supplies.find(one => one.createBy === shopkeeper.id && one.productStatus === 3)!
  // Stores the view by hand, as the farmer is offered only products of the shopkeeper that the
  // farmer has looked at.
  db().footprints.unshift({ createBy: farmer.id, kind: 'supply', id: product.id, createTime: '' })
  const goods = (type: number) => phoneOf('farmer')('GET sys/userOrder/SearchProducts', { type, merchantId: shopkeeper.id, pageNo: 1, pageSize: 20 })
  expect([(await goods(1))[0], await goods(3)]).toMatchObject([{ id: product.id }, []])
})

const server = createServer()
serveSockets(server)
// Port 0 lets the system pick a free port, which `open` then reads from the server's address.
beforeAll(() => new Promise<void>(resolve => void server.listen(0, resolve)))
afterAll(() => void server.close())

/**
 * Signs the person in and hands the token over as the WebSocket subprotocol. It waits for the
 * connection to open, because `ws` throws if something is sent while still connecting.
 */
async function open(who: Person, channel: string, options = {}) {
  const { token } = signIn(people[who].id)
  const socket = new WebSocket(`ws://localhost:${(server.address() as AddressInfo).port}/${channel}/${people[who].id}`, token, options)
  await once(socket, 'open')
  return socket
}

it('a message reaches only the other side, and only once', async () => {
  const [from, to, bell] = await Promise.all([open('farmer', 'chatWebSocket'), open('driver', 'chatWebSocket'), open('driver', 'websocket')])
  // The listeners are attached before anything is sent, so no frame can be missed.
  const frames: string[][] = [from, to, bell].map(socket => {
    const texts: string[] = []
    socket.on('message', data => texts.push(String(data)))
    return texts
  })
  // Text that isn't JSON must not end the connection, as the messages below use the same one.
  from.send('not json')
  // Of these four messages two arrive: the second repeats the id `a`, and the third contains a
  // forbidden word.
  for (const [id, content] of [['a', '到哪了？'], ['a', '到哪了？'], ['refused', '来刷单'], ['b', '在吗？']]) {
    from.send(JSON.stringify({ id, toUser: people.driver.id, type: 0, content }))
  }
  // `b` was sent last on the same connection, so once it has arrived the duplicate and the refused
  // message have been dealt with as well.
  await vi.waitFor(() => expect(frames[1]).toHaveLength(2))
  const [own, theirs, rung] = frames.map(texts => texts.map(text => JSON.parse(text)))
  expect(own).toEqual([])
  expect(theirs).toMatchObject([{ id: 'a', fromUser: farmer.id, realname: '赵春生' }, { id: 'b' }])
  // `between` is the key by which the server stores a chat, and it isn't passed on to phones.
  expect(theirs![0]).not.toHaveProperty('between')
  expect(rung).toEqual([{ id: 'a', title: '赵春生', content: '到哪了？' }, { id: 'b', title: '赵春生', content: '在吗？' }])
  for (const one of [from, to, bell]) one.close()
})

it('whoever writes to a closed account gets an automatic reply', async () => {
  closeAccount(user('driver'))
  say('farmer', 'driver', { content: '到哪了？' })
  runPendingTimers()
  // The seeded chat may hold older messages, so only the last two are compared. The reply still
  // carries the id of the closed account.
  const [question, reply] = (await historyOf(phoneOf('farmer'), 'driver')).slice(-2)
  expect([question, reply]).toMatchObject([{ content: '到哪了？' }, { fromUser: people.driver.id, content: expect.stringContaining('注销') }])
})

it('a phone that stops answering pings is disconnected, and messages since then are unread', async () => {
  // Only intervals and the date are faked, so the network and other timers go on working. The date
  // has to move along with the intervals, because the time of the message is compared with the
  // time since which the phone has been silent.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] })
  const deaf = await open('driver', 'chatWebSocket', { autoPong: false })
  const ask = phoneOf('driver')
  await enter(ask, 'farmer')
  vi.advanceTimersByTime(20_000)
  // After 20 seconds the phone still counts as connected with the chat open, so the message is
  // taken as read. Another 20 seconds without an answer end the connection, and the same message
  // becomes unread.
  say('farmer', 'driver', { content: '到哪了？' })
  expect(await unread(ask)).toBe(0)
  // Starts listening before the time moves on, as the close event could otherwise pass unnoticed.
  const gone = once(deaf, 'close')
  vi.advanceTimersByTime(20_000)
  await gone
  expect(await unread(ask)).toBe(1)
  vi.useRealTimers()
})

it('a refused connection that is reset doesn\'t stop the server', async () => {
  const caller = connect((server.address() as AddressInfo).port)
  // Writes the handshake by hand on a plain TCP socket, without a token, so that it's refused and
  // the connection can then be reset abruptly.
  caller.write('GET /chatWebSocket/1 HTTP/1.1\r\nHost: village\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n')
  expect(String(await once(caller, 'data'))).toContain('401')
  caller.resetAndDestroy()
  // A connection that still opens proves that the server survived the reset.
  const socket = await open('farmer', 'chatWebSocket')
  socket.close()
})
