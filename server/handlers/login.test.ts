import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { phone } from '../core/testPhone'
import { resetDatabase, db } from '../core/database'
import { createUser } from '../rules/accounts'
import { people } from '../seed/users'

beforeEach(resetDatabase)
afterEach(() => void vi.useRealTimers())

const minute = 60_000
const newNumber = '13900000009'
const lastCode = () => db().inbox[0]!.code

it('new users have different names, and nobody\'s number is an insult', () => {
  const names = Array.from({ length: 15 }, (_, index) => createUser(`139000001${10 + index}`).realname)
  expect(new Set(names).size).toBe(15)
  expect(names.join()).not.toMatch('三八')
})

describe('a login by SMS code', () => {
  it('registers a new number without a password', async () => {
    const ask = phone()
    await ask('POST sms/BaiduSMS/sendMessage', newNumber)
    const reply = await ask('POST sys/SMSLogin', { phoneNumber: newNumber, smsmode: lastCode() })
    expect(reply).toMatchObject({ token: expect.any(String), passwordStatus: false, userInfo: { phone: newNumber } })
    expect(await ask('POST sys/SMSLogin', { phoneNumber: newNumber, smsmode: lastCode() })).toMatch('refused')
    expect(await ask('POST sys/login2', { phone: newNumber, password: '' })).toBe('暂未设置密码。请使用手机号验证码登录。')
  })

  it('gives an account to the owner of its number, and logs out a stranger who had registered it', async () => {
    const [stranger, owner] = [phone(), phone()]
    await stranger('POST sys/user/register2', { phone: newNumber, password: 'mine1234', sex: 1 })
    expect(db().users.at(-1)).toMatchObject({ phone: newNumber, sex: 2, verified: false })
    await stranger('POST sys/login2', { username: newNumber, password: 'mine1234' })
    await owner('POST sms/BaiduSMS/sendMessage', newNumber)
    expect(await owner('POST sys/SMSLogin', { phoneNumber: newNumber, smsmode: lastCode() })).toMatchObject({ passwordStatus: false })
    expect(await stranger('GET hierarchicalsystem/Tencent/getUserSig')).toMatch('refused')
    expect(await phone()('POST sys/login2', { phone: newNumber, password: 'mine1234' })).toMatch('暂未设置密码')
  })

  describe('to an account that was registered without an SMS code', () => {
    const codeLogin = async (ask: ReturnType<typeof phone>) => {
      await ask('POST sms/BaiduSMS/sendMessage', newNumber)
      return ask('POST sys/SMSLogin', { phoneNumber: newNumber, smsmode: lastCode() })
    }
    /** Registers the number and adds an identity, a bank card and a merchant account. */
    async function settle(ask: ReturnType<typeof phone>) {
      await ask('POST sys/user/register2', { phone: newNumber, password: 'mine1234' })
      const user = db().users.at(-1)!
      Object.assign(user, { verified: true, realname: '张三' })
      db().identities.push({ ...db().identities[0]!, userId: user.id })
      db().bankCards.push({ userId: user.id, bankName: '', bank: '', accountHolder: '', cardNumber: '', validDate: '', bankCardType: '', cardPath: '' })
      db().settleIns.push({ ...db().settleIns.find(one => one.examineStatus === 1)!, createBy: user.id })
    }
    const proofs = async (ask: ReturnType<typeof phone>) => [
      (await ask('GET sys/user/getAuthenticationInformation')).identity,
      Boolean(await ask('GET merchant/sysUserIdentity/queryByUserId')),
      Boolean(await ask('GET userBankCard/sysUserBankCard/queryByUserId')),
      Boolean(await ask('GET payMerchantManagement/payMerchantManagement/queryByUserId')),
    ]

    it('removes identity, bank card and merchant account if a stranger had added them', async () => {
      const owner = phone()
      await settle(phone())
      expect(await codeLogin(owner)).toMatchObject({ passwordStatus: false, userInfo: { realname: expect.stringMatching(/^新农友[〇一二三四五六七八九]+$/) } })
      expect(await proofs(owner)).toEqual(['未认证', false, false, false])
    })

    it('keeps them if it is the same phone, also for later logins on other phones', async () => {
      const [mine, other] = [phone(), phone()]
      await settle(mine)
      for (const ask of [mine, other]) {
        expect(await codeLogin(ask)).toMatchObject({ passwordStatus: true, userInfo: { realname: '张三' } })
        expect(await proofs(ask)).toEqual(['已认证', true, true, true])
      }
    })
  })

  it('doesn\'t register a number twice', async () => {
    expect(await phone()('POST sys/user/register2', { phone: people.farmer.phone, password: 'mine1234' })).toMatch('refused')
  })
})

describe('SMS codes', () => {
  const askFor = (number: string) => phone()('POST sms/BaiduSMS/sendMessage', number)

  it('are limited to ten a day and five in a short time for each number', async () => {
    vi.useFakeTimers({ toFake: ['Date'] })
    for (let code = 1; code <= 10; code++) {
      expect(await askFor(newNumber)).toBeNull()
      if (code === 5) {
        expect(await askFor(newNumber)).toContain('太频繁')
        vi.advanceTimersByTime(10 * minute)
      }
    }
    vi.advanceTimersByTime(10 * minute)
    expect(await askFor(newNumber)).toContain('请明天再试')
    vi.advanceTimersByTime(1440 * minute)
    expect(await askFor(newNumber)).toBeNull()
  })

  it('are limited for new numbers from one network, but not for existing users', async () => {
    const replies: unknown[] = []
    for (let number = 0; number < 31; number++) replies.push(await askFor(String(13900000100 + number)))
    expect(replies.map(reply => reply === null)).toEqual([...Array(30).fill(true), false])
    expect(await askFor(people.farmer.phone)).toBeNull()
  })
})

describe('wrong passwords', () => {
  const { farmer, worker, expert } = people
  const signIn = (ask: ReturnType<typeof phone>, who: { phone: string }, password = farmer.password) => ask('POST sys/login2', { phone: who.phone, password })
  const guess = async (ask: ReturnType<typeof phone>, who: { phone: string }, times: number) => {
    for (let time = 0; time < times; time++) expect(await signIn(ask, who, 'wrong123')).toBe('refused: 手机号或密码错误')
  }

  it('lead to longer and longer waits, until a login succeeds', async () => {
    vi.useFakeTimers({ toFake: ['Date'] })
    await guess(phone(), farmer, 5)
    for (const wait of [1, 2, 4, 8, 16, 32, 60, 60]) {
      expect(await signIn(phone(), farmer)).toBe(`refused: 密码错误次数太多，请${wait}分钟后再试`)
      vi.advanceTimersByTime(wait * minute)
      await guess(phone(), farmer, 1)
    }
    expect(await signIn(phone(), worker)).toHaveProperty('token')
    vi.advanceTimersByTime(60 * minute)
    expect(await signIn(phone(), farmer)).toHaveProperty('token')
    await guess(phone(), farmer, 5)
  })

  it('on a stranger\'s phone don\'t lock the user\'s own phone', async () => {
    const mine = phone()
    await signIn(mine, farmer)
    await guess(phone(), farmer, 5)
    expect(await signIn(mine, farmer)).toHaveProperty('token')
    await guess(mine, farmer, 5)
    expect(await signIn(mine, farmer)).toContain('请1分钟后再试')
  })

  it('for many accounts block the network address, except for known phones', async () => {
    const mine = phone()
    await signIn(mine, expert)
    for (let number = 0; number < 30; number++) await guess(phone(), { phone: String(13900000100 + number) }, 1)
    expect(await signIn(phone(), worker)).toContain('请1分钟后再试')
    expect(await signIn(mine, expert)).toHaveProperty('token')
  })

  it('also count when the password is changed', async () => {
    const mine = phone()
    await signIn(mine, farmer)
    const change = (ordPassword: string) => mine('PUT sys/user/ChangePasswordByOrdPassword', { ordPassword, NewPassword: 'fresh123' })
    for (let time = 0; time < 5; time++) expect(await change('wrong123')).toBe('refused: 旧密码错误')
    expect(await change(farmer.password)).toContain('请1分钟后再试')
  })
})

describe('a WeChat or Alipay account', () => {
  const known = { code: 'wx-youtian', openId: 'wx-id-youtian' }
  const unknown = { code: 'wx-maitian', openId: 'wx-id-maitian' }

  it('can log in only on the phone that has just authorised it', async () => {
    const [mine, other] = [phone(), phone()]
    expect(JSON.parse(await mine('GET wechat/miniProgram/getWxAccessToken', { code: known.code }))).toMatchObject({ openid: known.openId })
    expect(await other('POST sys/wxLogin', { openId: known.openId })).toMatch('refused')
    expect(await mine('POST sys/zfbLogin', { openId: known.openId })).toMatch('refused')
    expect(await mine('POST sys/wxLogin', { openId: known.openId })).toMatchObject({ userInfo: { id: people.neighbour.id } })
  })

  it.each([
    ['a new number', newNumber, 4],
    ['another user\'s number', people.farmer.phone, 3],
    ['the number of a user who has bound another account', people.neighbour.phone, 2],
    ['no number', '', 'refused: 手机号格式不正确'],
  ])('gets the right answer on binding %s', async (_, phoneNumber, answer) => {
    expect(await phone()('POST sys/bindingVerification', { openId: unknown.openId, wxOpenId: unknown.openId, phoneNumber })).toBe(answer)
  })

  it('is bound to a number only with an SMS code', async () => {
    const ask = phone()
    await ask('GET wechat/miniProgram/getWxAccessToken', { code: unknown.code })
    await ask('POST sms/BaiduSMS/sendMessage', people.farmer.phone)
    const bind = (phoneNumber: string, phoneCode: string) => ask('POST sys/wxLogin', { openId: unknown.openId, phoneNumber, phoneCode })
    expect(await bind(people.farmer.phone, '')).toMatch('refused')
    expect(await bind(people.neighbour.phone, lastCode())).toMatch('refused')
    expect(await bind(people.farmer.phone, lastCode())).toMatchObject({ userInfo: { id: people.farmer.id } })
    expect(await ask('GET sys/user/getUserByWxOpenId', { wxOpenId: unknown.openId })).toBe(1)
  })

  it('needs no SMS code for the number of the current login, if that is recent', async () => {
    vi.useFakeTimers({ toFake: ['Date'] })
    const ask = phone()
    const phoneNumber = people.farmer.phone
    const signIn = () => ask('POST sys/login2', { phone: phoneNumber, password: people.farmer.password })
    await signIn()
    vi.advanceTimersByTime(10 * minute)
    const { openId } = await ask('POST sys/alipay/notify', { code: 'ali-qiusheng' })
    const bind = () => ask('POST sys/zfbLogin', { openId, phoneNumber, phoneCode: '' })
    expect(await ask('POST sys/bindingVerification', { openId, phoneNumber })).toBe(3)
    expect(await bind()).toMatch('refused')
    await signIn()
    expect(await ask('POST sys/bindingVerification', { openId, phoneNumber })).toBe(0)
    expect(await bind()).toMatchObject({ userInfo: { alipayName: '秋生' } })
    expect(await ask('GET sys/user/determinePhoneByOpenId', { openId })).toBe(1)
  })
})
