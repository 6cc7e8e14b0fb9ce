/*
 * Tests that requests with one idempotency key run once and share an answer, mostly by counting
 * records before and after. The key is the last argument of a simulated phone, or a header in
 * direct requests. Each test starts with fresh data, and real time is restored afterwards because
 * one test moves the clock.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { people } from '../seed/users'
import { operations } from './app'
import { signIn } from './session'
import { logIn, phone, phoneOf } from './testPhone'
import { db, resetDatabase } from './database'

const question = { expertId: people.expert.id, problem: '麦叶发黄怎么办？' }
const add = 'POST expert/expertConsultationSession/add'
const withdrawn = () => db().bills.filter(one => one.billStatus === 'withdrawal').length

beforeEach(resetDatabase)
afterEach(() => void vi.useRealTimers())

it('requests with the same key run once, even at the same time, and all get the first answer', async () => {
  const driver = phoneOf('driver')
  const take = (key?: string) => driver('POST wechat/withdrawalHistory/merchantRefundAmount', { amount: 100 }, key)
  const before = withdrawn()
  // Both calls start before either is awaited here. The promise of the answer is stored at once,
  // so the second call waits for the same one.
  expect(await Promise.all([take('a'), take('a')])).toEqual(Array(2).fill('提现申请已提交'))
  expect(await take('a')).toBe('提现申请已提交')
  expect(withdrawn()).toBe(before + 1)
  // One new key and two requests without a key run three times, which with the first makes four.
  for (const key of ['b', undefined, undefined]) await take(key)
  expect(withdrawn()).toBe(before + 4)
})

it('a key holds for a day, for one user of the phone and also after another login', async () => {
  // Only Date is faked, so real timers and promises keep working.
  vi.useFakeTimers({ toFake: ['Date'] })
  const ask = phone()
  const count = () => db().consultations.length
  const before = count()
  // The second farmer login still owns the key, so the count stays at 1. The neighbour has another
  // user id, so the request runs and takes over the entry.
  for (const [who, added] of [['farmer', 1], ['farmer', 1], ['neighbour', 2]] as const) {
    await logIn(ask, who)
    await ask(add, question, 'a')
    expect(count()).toBe(before + added)
  }
  // After 25 hours the entry is older than a day, and the next minute task deletes it.
  vi.setSystemTime(Date.now() + 25 * 3_600_000)
  await ask(add, question, 'a')
  expect(count()).toBe(before + 3)
})

it('a refused request runs again when it is retried', async () => {
  const farmer = phoneOf('farmer')
  // The refusal rejects the stored promise, which removes its entry, so the same key works on the
  // next line.
  expect(await farmer(add, { ...question, problem: '' }, 'a')).toMatch('refused')
  expect(await farmer(add, question, 'a')).toBeNull()
  expect(await phone('old')(add, question, 'b')).toMatch('登录已失效')
})

it('a retried change of phone number gives the new login to the same phone only', async () => {
  const number = '13900000009'
  const farmer = phone()
  const { token } = await logIn(farmer, 'farmer')
  await farmer('POST sms/BaiduSMS/sendMessage', number)
  const change = ['POST sys/user/editPhoneNumber', { phone: number, code: db().inbox[0]!.code }, 'a'] as const
  const fresh = await farmer(...change)
  expect(db().tokens.get(fresh)).toBe(people.farmer.id)
  // The change ended the old login, so this retry has no user and is matched by the client id.
  // Another phone with the same old token, below, gets no answer.
  expect(await farmer(...change)).toBe(fresh)
  expect(await phone(token)(...change)).toMatch('登录已失效')
})

it('the oldest answers are dropped above the limit, and files are never kept as answers', async () => {
  const { keyedRequests } = db()
  await operations.request('/files/default.svg', { headers: { 'Idempotency-Key': 'a' } })
  expect(keyedRequests.size).toBe(0)
  // Fills the map exactly to its limit. The next request makes 10,001 entries, and the first one
  // inserted, '0', is dropped.
  for (let count = 0; count < 10_000; count++) keyedRequests.set(String(count), { userId: '', clientId: '', time: Date.now(), answer: Promise.resolve() })
  await phoneOf('farmer')(add, question, 'a')
  expect([keyedRequests.size, keyedRequests.has('0'), [...keyedRequests.keys()].at(-1)]).toEqual([10_000, false, expect.stringMatching(/-a$/)])
})

it('a retried upload gets the same stored path, and a retry gets a whole reply again', async () => {
  const { token } = signIn(people.farmer.id)
  const send = async (path: string, body: BodyInit) => {
    // Both operations below can use the key 'a', because entries are named by operation and key.
    const headers = { 'X-Access-Token': token, 'Idempotency-Key': 'a' }
    return (await operations.request(path, { method: 'POST', headers, body })).json()
  }
  const file = () => {
    const body = new FormData()
    body.append('file', new File(['x'], 'a.jpg'))
    body.append('key', 'mag')
    return body
  }
  expect(await send('/sys/common/upload', file())).toEqual(await send('/sys/common/upload', file()))
  // Both replies are read to the end; a Response allows that only once, so doOnce hands out
  // clones.
  const say = () => send('/nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork', JSON.stringify({ farmWorkContent: '找5个人收玉米' }))
  expect([await say(), await say()]).toEqual(Array(2).fill({ success: true, message: '', code: 200 }))
})
