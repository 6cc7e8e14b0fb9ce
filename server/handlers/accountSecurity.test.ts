/*
 * Tests how passwords, security questions, phone numbers and whole accounts are changed or given
 * up, through the same requests that the app sends. Each `phone()` is a separate device with its
 * own id and login, so a test can let an owner and a stranger act side by side. The helpers below
 * wrap single requests; a refusal comes back as a text that starts with `refused`, not as an
 * exception. The database is reset before each test, because the tests change the seeded users.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { operations } from '../core/app'
import { phone } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)
// Some tests fake the date, and a clock left in the future would upset the tests after them.
afterEach(() => void vi.useRealTimers())

const { farmer, worker, neighbour } = people
const newNumber = '13900000009'

type Phone = ReturnType<typeof phone>
const signIn = (ask: Phone, who: { phone: string; password: string }) => ask('POST sys/login2', { phone: who.phone, password: who.password })
/**
 * Asks for something that is refused without a login. The answer itself doesn't matter, and
 * `String` makes a text of whatever comes back.
 */
const isSignedIn = async (ask: Phone) => !String(await ask('GET marketingsubsidy/sysCouponReceiver/userIsReceiveCoupon')).startsWith('refused')

/**
 * Reads the code from the server's own inbox, where the newest message comes first. The phone that
 * asks for a code needn't be the one that enters it.
 */
async function codeFor(ask: Phone, number: string) {
  await ask('POST sms/BaiduSMS/sendMessage', number)
  return db().inbox[0]!.code
}
const proveByCode = async (ask: Phone, number: string) =>
  ask('GET sms/BaiduSMS/VerificationCodeComparison', { phone: number, code: await codeFor(ask, number) })

/**
 * Sends no old password and needs no login: what counts is the proof that the server has noted for
 * this phone and number.
 */
const reset = (ask: Phone, username: string, password = 'fresh123') => ask('PUT sys/user/changePassword', { username, password })

const setQuestions = (ask: Phone) => ask('POST SecurityManagement/userSecurity/addSecurity',
  ['稻', '麦', '豆'].map((answer, index) => ({ id: '', problem: `问题${index}`, answer })))
/**
 * Sends the questions back as they were received, with an answer added to each by position. If the
 * server lists no questions, an empty list is sent.
 */
async function answerQuestions(ask: Phone, number: string, answers: string[]) {
  const questions: object[] = await ask('GET SecurityManagement/userSecurity/selectSecurityIssues', { phone: number })
  return ask('POST SecurityManagement/userSecurity/SecurityVerification', questions.map((one, index) => ({ ...one, answer: answers[index] })))
}

describe('a forgotten password', () => {
  it('can be reset once, only on the phone that entered the SMS code and only for that number', async () => {
    const [mine, other] = [phone(), phone()]
    expect(await reset(mine, farmer.phone)).toMatch('refused')
    await proveByCode(mine, farmer.phone)
    expect(await reset(other, farmer.phone)).toMatch('refused')
    // Neither the wrong number here nor the empty password below uses up the proof, as the reset
    // after them still succeeds. That reset does use it up, so `again123` is refused.
    expect(await reset(mine, worker.phone)).toMatch('refused')
    expect(await reset(mine, farmer.phone, '')).toMatch('refused')
    expect(await reset(mine, farmer.phone)).toBeNull()
    expect(await reset(mine, farmer.phone, 'again123')).toMatch('refused')
    expect(await signIn(phone(), farmer)).toMatch('refused')
    expect(await signIn(phone(), { ...farmer, password: 'fresh123' })).toHaveProperty('token')
  })

  it('can be reset by a client without idempotency keys only at the address where it entered the SMS code', async () => {
    // Goes round `phone()`, which would add an idempotency key. The third argument stands in for
    // the network connection from which the server reads the address.
    const send = async (address: string, path: string, init: RequestInit = {}) =>
      (await operations.request(path, init, { incoming: { socket: { remoteAddress: address } } })).json()
    const change = (address: string) => send(address, '/sys/user/changePassword', { method: 'PUT', body: JSON.stringify({ username: farmer.phone, password: 'fresh123' }) })
    // This proof belongs to a phone with a key, so it must not help a client that is known only by
    // its address.
    await proveByCode(phone(), farmer.phone)
    expect(await change('10.0.0.1')).toMatchObject({ success: false, message: '请先验证手机号' })
    const code = await codeFor(phone(), farmer.phone)
    expect(await send('10.0.0.1', `/sms/BaiduSMS/VerificationCodeComparison?phone=${farmer.phone}&code=${code}`)).toMatchObject({ success: true })
    expect(await change('10.0.0.2')).toMatchObject({ success: false, message: '请先验证手机号' })
    expect(await change('10.0.0.1')).toMatchObject({ success: true })
  })

  it('can be reset for ten minutes after the SMS code', async () => {
    // Only the date is faked. Real timers keep running, so requests that wait for one don't hang.
    vi.useFakeTimers({ toFake: ['Date'] })
    const mine = phone()
    await proveByCode(mine, farmer.phone)
    // Exactly ten minutes is already too late: the limit itself no longer counts as within it.
    vi.advanceTimersByTime(10 * 60_000)
    expect(await reset(mine, farmer.phone)).toMatch('refused')
  })

  it('can be reset with the security answers, which are locked for an hour after five wrong tries', async () => {
    vi.useFakeTimers({ toFake: ['Date'] })
    const [mine, other] = [phone(), phone()]
    await signIn(mine, farmer)
    await setQuestions(mine)
    // The answers may not be stored in readable form, and the next line makes sure that even their
    // owner gets only the ids and the questions.
    expect(JSON.stringify(db().securityQuestions)).not.toMatch('稻')
    expect(Object.keys((await mine('GET SecurityManagement/userSecurity/getSecurityDetails'))[0])).toEqual(['id', 'problem'])

    for (let time = 0; time < 5; time++) expect(await answerQuestions(other, farmer.phone, ['稻', '麦', ''])).toBe('refused: 密保答案不正确')
    // The sixth try has the right answers and is still refused, so the lock is checked whatever
    // the answers are. It also gives no proof for a reset.
    expect(await answerQuestions(other, farmer.phone, ['稻', '麦', '豆'])).toMatch('错误次数太多')
    expect(await reset(other, farmer.phone)).toMatch('refused')
    vi.advanceTimersByTime(60 * 60_000)
    // After exactly an hour the lock is gone. The space after the second answer is deliberate: it
    // must not make the answer wrong.
    expect(await answerQuestions(other, farmer.phone, ['稻', '麦 ', '豆'])).toBe('ok')
    expect(await reset(other, farmer.phone)).toBeNull()
  })

  it('can\'t be reset by a stranger who had registered the number before its owner logged in', async () => {
    const [stranger, owner] = [phone(), phone()]
    await stranger('POST sys/user/register2', { phone: newNumber, password: 'mine1234' })
    await signIn(stranger, { phone: newNumber, password: 'mine1234' })
    await setQuestions(stranger)
    // Entering the code shows who really holds the number. From then on the stranger's login and
    // security questions must be gone, or they would be a way back into the account.
    await proveByCode(owner, newNumber)
    expect(await isSignedIn(stranger)).toBe(false)
    expect(await phone()('GET SecurityManagement/userSecurity/selectSecurityIssues', { phone: newNumber })).toEqual([])
    expect(await reset(owner, newNumber)).toBeNull()
  })
})

describe('a first password', () => {
  const number = people.newcomer.phone
  const signInByCode = async (ask: Phone, phoneNumber: string) => ask('POST sys/SMSLogin', { phoneNumber, smsmode: await codeFor(ask, phoneNumber) })

  it('can be set within ten minutes of a login by SMS code', async () => {
    vi.useFakeTimers({ toFake: ['Date'] })
    const mine = phone()
    await signInByCode(mine, number)
    // The login by code is ten minutes old here, so it no longer serves as proof. The second login
    // below starts a new period.
    vi.advanceTimersByTime(10 * 60_000)
    expect(await reset(mine, number)).toBe('refused: 请先验证手机号')
    await signInByCode(mine, number)
    expect(await reset(mine, number)).toBeNull()
  })

  it('doesn\'t replace an existing password: a login isn\'t enough for that', async () => {
    const mine = phone()
    // Farmer already has a password, so neither way of logging in may open the reset. Otherwise
    // anyone holding a phone that is logged in could replace the password.
    for (const enter of [() => signInByCode(mine, farmer.phone), () => signIn(mine, farmer)]) {
      await enter()
      expect(await reset(mine, farmer.phone)).toBe('refused: 请先验证手机号')
    }
  })

  it('can\'t be set on the phone after a logout', async () => {
    const mine = phone()
    await signInByCode(mine, number)
    await mine('GET sys/logout')
    expect(await reset(mine, number)).toMatch('refused')
  })
})

it('after a change of the phone number, farm works and products show the new one; the number of a relative stays', async () => {
  const mine = phone()
  await signIn(mine, neighbour)
  for (const contactPhone of [neighbour.phone, worker.phone]) await mine('POST nmhzfarmwork/zidiFarmWork/add', { workTitle: '找人摘梨', contactPhone })
  await mine('POST sys/user/editPhoneNumber', { phone: newNumber, code: await codeFor(mine, newNumber) })
  const own = <T extends { createBy: string }>(records: T[]) => records.filter(one => one.createBy === neighbour.id)
  // New works come first: the one with the relative's number was added last and leads the list.
  // Only the other one, which had the user's old number, has changed.
  expect(own(db().works).slice(0, 2).map(one => one.contactPhone)).toEqual([worker.phone, newNumber])
  expect(new Set(own(db().supplies).map(one => one.telephoneContact))).toEqual(new Set([newNumber]))
})

it.each<[string, (ask: Phone) => unknown]>([
  ['the security questions', setQuestions],
  ['the phone number', async ask => ask('POST sys/user/editPhoneNumber', { phone: newNumber, code: await codeFor(ask, newNumber) })],
])('changing %s needs a new SMS code if the login is old', async (_, change) => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const mine = phone()
  await signIn(mine, farmer)
  vi.advanceTimersByTime(10 * 60_000)
  expect(await change(mine)).toBe('refused: 请先验证手机号')
  await proveByCode(mine, farmer.phone)
  expect(String(await change(mine))).not.toMatch('refused')
})

it('a new password logs out other phones and unbinds WeChat and Alipay', async () => {
  const [mine, other, known] = [phone(), phone(), phone()]
  await signIn(mine, neighbour)
  await signIn(other, neighbour)
  const openId = 'wx-id-youtian'
  // The third phone comes in through WeChat, without a password. The same `openId` is refused at
  // the end, which shows that the binding is gone and not just the login.
  await known('GET wechat/miniProgram/getWxAccessToken', { code: 'wx-youtian' })
  expect(await known('POST sys/wxLogin', { openId })).toHaveProperty('token')
  const change = (ordPassword: string) => mine('PUT sys/user/ChangePasswordByOrdPassword', { ordPassword, NewPassword: 'fresh123' })
  expect(await change('abc12346')).toBe('refused: 旧密码错误')
  // A wrong old password must change nothing, so the other phone is still logged in.
  expect(await isSignedIn(other)).toBe(true)
  expect(await change(neighbour.password)).toBeNull()
  expect([await isSignedIn(mine), await isSignedIn(other)]).toEqual([true, false])
  expect(await known('POST sys/wxLogin', { openId })).toMatch('refused')
})

it('the phone number can be changed with an SMS code, to a number that nobody uses', async () => {
  const mine = phone()
  const { token } = await signIn(mine, farmer)
  const move = (number: string, code: string) => mine('POST sys/user/editPhoneNumber', { phone: number, code })
  expect(await move(worker.phone, await codeFor(mine, worker.phone))).toMatch('该手机号已被使用')
  // The newest code in the inbox was sent to the worker's number, so it must not confirm a
  // different one.
  expect(await move(newNumber, db().inbox[0]!.code)).toMatch('refused')
  // The answer is a new token as plain text, 24 bytes in hex and so 48 characters. `phone()` only
  // takes over a token from a field, so `mine` still holds the old one, which has ended.
  expect(await move(newNumber, await codeFor(mine, newNumber))).toMatch(/^\w{48}$/)
  expect(db().tokens.has(token)).toBe(false)
  expect(await signIn(phone(), farmer)).toMatch('refused')
  expect(await signIn(phone(), { ...farmer, phone: newNumber })).toMatchObject({ userInfo: { id: farmer.id } })
})

it('closing an account deletes that of the logged-in user, whatever id is sent', async () => {
  const mine = phone()
  await signIn(mine, neighbour)
  expect(await mine('GET sys/user/LogicalLogout')).toMatch('您还有未完成的订单')
  // Open orders and the like stood in the way of closing. With these lists empty the same request
  // goes through, and the foreign id sent with it must have no effect.
  Object.assign(db(), { hireOrders: [], supplyOrders: [], enrolments: [], bills: [], afterSales: [], irrigationRuns: [] })
  await mine('GET sys/user/LogicalLogout', { userId: farmer.id })
  expect(db().users.map(one => one.id)).toContain(farmer.id)
  expect(db().users.map(one => one.id)).not.toContain(neighbour.id)
  expect(await isSignedIn(mine)).toBe(false)
  expect(await phone()('GET sys/user/getUserByWxOpenId', { wxOpenId: 'wx-id-youtian' })).toBe(0)
  const again = phone()
  // The number is free again: logging in with it leads to an account without a password, not to
  // the old one.
  expect(await again('POST sys/SMSLogin', { phoneNumber: neighbour.phone, smsmode: await codeFor(again, neighbour.phone) }))
    .toMatchObject({ passwordStatus: false })
})
