// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { createApp, defineComponent, h } from 'vue'
import type { useChatChannel } from '@/chatChannel'
import { config } from '@/config'
import { agentConnectedText, type ChatMessage } from '@/domain/chat'
import { openPages, reLaunch } from '@/kit'
import { Failed } from '@/kit/outcome'
import { providePage } from '@/kit/page'
import { updateMe } from '@/store/me'
import { addUnsent, removeUnsent, unsent } from '@/store/unsentMessages'
import { type Chat, numberOrText, useChat } from './chat'

const { stored, fromAgent, fails, told, phone } = vi.hoisted(() => ({
  stored: [] as string[], fromAgent: [] as string[], fails: [] as Error[], told: [] as string[],
  phone: {} as { hears: Parameters<typeof useChatChannel>[0]; isConnected?: Promise<void> },
}))
vi.mock('@/chatChannel', () => ({ useChatChannel: (hears: typeof phone.hears) => void (phone.hears = hears) }))
vi.mock('@/unreadChannel', () => ({ countUnread: () => {} }))
vi.mock('@/api/chat', () => ({
  resetWindows: async () => void told.push('closed'),
  inWindows: async ({ toUser }: { toUser: string }) => {
    await phone.isConnected
    told.push(toUser)
  },
  getChatRecords: async ({ toUser, pageNo, pageSize }: { toUser: string; pageNo: number; pageSize: number }) => {
    if (fails.length) throw fails.pop()
    const ids = toUser === '2' ? stored : fromAgent
    return ids.slice(-pageNo * pageSize, ids.length - (pageNo - 1) * pageSize || undefined).map(id => ({ id, fromUser: toUser }))
  },
}))

let talk: Chat
const ids = () => talk.shown.value.map(one => one.id)
const numbers = (from: number, to: number) => Array.from({ length: to - from }, (_, index) => `m${from + index}`)
const settled = () => new Promise(resolve => setTimeout(resolve, 5))

function openChat() {
  const page = defineComponent(() => {
    talk = useChat({ toUser: '2' }, () => {})
    return () => undefined
  })
  const app = createApp(defineComponent(() => {
    providePage(openPages.value[0]!)
    return () => h(page)
  }))
  app.mount(document.createElement('div'))
  return app
}

beforeEach(async () => {
  updateMe({ id: '7' })
  config.serviceUserId = '2'
  stored.splice(0, Infinity, ...numbers(0, 70))
  reLaunch('/pages/order/order')
  await settled()
  openChat()
  phone.hears.open!()
  await settled()
  told.length = 0
})

it('after a reconnect, missed messages are inserted in their order', async () => {
  stored.push(...numbers(70, 75))
  phone.hears.message!({ id: 'm72', fromUser: '2' } as ChatMessage)
  phone.hears.open!()
  await settled()
  expect(ids()).toEqual(numbers(40, 75))
})

it('after a reconnect, more than a page of missed messages is loaded without a gap', async () => {
  stored.push(...numbers(70, 140), 'mine', 'theirs')
  phone.hears.open!()
  // Both sides write before the response arrives
  for (const [id, fromUser] of [['mine', '7'], ['theirs', '2']] as const) phone.hears.message!({ id, fromUser, toUser: '2' } as ChatMessage)
  await settled()
  expect(ids()).toEqual([...numbers(40, 140), 'mine', 'theirs'])
  for (let page = 0; page < 2; page++) await talk.loadOlder()
  expect(ids()).toEqual([...numbers(0, 140), 'mine', 'theirs'])
})

it('a failed request for missed messages is retried', async () => {
  vi.useFakeTimers()
  stored.push('m70')
  fails.push(new Failed())
  phone.hears.open!()
  await vi.advanceTimersByTimeAsync(100)
  expect(ids()).toEqual(numbers(40, 70))
  await vi.advanceTimersByTimeAsync(3000)
  vi.useRealTimers()
  expect(ids()).toEqual(numbers(40, 71))
})

it('a message in the records of the server counts as sent, even without a confirmation', async () => {
  addUnsent({ id: 'm70', toUser: '2', fromUser: '7', content: '', type: 0 })
  expect(ids().at(-1)).toBe('m70')
  stored.push('m70', 'm71')
  phone.hears.open!()
  await settled()
  expect([ids(), unsent.value]).toEqual([numbers(40, 72), []])
})

it('older messages load although new ones have shifted the pages', async () => {
  for (const id of numbers(70, 110)) {
    stored.push(id)
    phone.hears.message!({ id, fromUser: '2' } as ChatMessage)
  }
  await talk.loadOlder()
  expect(ids().length).toBeGreaterThan(70)
  await talk.loadOlder()
  expect(ids()).toEqual(numbers(0, 110))
})

it('an answer stays behind the message that it answers, although the records with that message come later', () => {
  addUnsent({ id: 'mine', toUser: '2', fromUser: '7', content: '', type: 0 })
  phone.hears.message!({ id: 'answer', fromUser: '2' } as ChatMessage)
  phone.hears.message!({ id: 'mine', fromUser: '7', toUser: '2', sendTime: '2026-05-01 08:00:00' } as ChatMessage)
  removeUnsent('mine')
  expect(ids().slice(-2)).toEqual(['mine', 'answer'])
})

it('after an agent has taken over, messages missed from them are loaded, but not their earlier chats with the user', async () => {
  fromAgent.push(...Array.from({ length: 50 }, (_, index) => `old${index}`), 'handover', 'a1', 'a2')
  phone.hears.message!({ id: 'handover', fromUser: '5', content: agentConnectedText } as ChatMessage)
  phone.hears.message!({ id: 'a1', fromUser: '5', content: '您好' } as ChatMessage)
  phone.hears.open!()
  await settled()
  expect(ids()).toEqual([...numbers(40, 70), 'handover', 'a1', 'a2'])
  expect(told).toEqual(['5', '5'])
  await talk.loadOlder()
  expect(ids().slice(0, 30)).toEqual(numbers(10, 40))
})

it('on a slow line the server hears that a chat was opened, also if its socket never opens, and only then that it was closed', async () => {
  let connect = () => {}
  phone.isConnected = new Promise(resolve => (connect = resolve))
  const app = openChat()
  await settled()
  app.unmount()
  await settled()
  connect()
  await settled()
  expect(told).toEqual(['2', 'closed'])
})

it.each([['12', 12], ['1600000000000000001', '1600000000000000001'], [undefined, null]])('link id %s is sent as %s', (id, sent) => expect(numberOrText(id)).toBe(sent))
