import { beforeEach, describe, expect, it } from 'vitest'
import { phone } from '../core/testPhone'
import { resetVillage, db } from '../core/village'
import { people } from '../seed/users'

beforeEach(resetVillage)

const newNumber = '13900000009'
const lastCode = () => db().inbox[0]!.code

describe('a login by SMS code', () => {
  it('registers a new number, without a password', async () => {
    const ask = phone()
    await ask('POST sms/BaiduSMS/sendMessage', newNumber)
    const reply = await ask('POST sys/SMSLogin', { phoneNumber: newNumber, smsmode: lastCode() })
    expect(reply).toMatchObject({ token: expect.any(String), passwordStatus: false, userInfo: { phone: newNumber } })
    expect(await ask('POST sys/SMSLogin', { phoneNumber: newNumber, smsmode: lastCode() })).toMatch('refused')
    expect(await ask('POST sys/login2', { phone: newNumber, password: '' })).toBe('暂未设置密码。请使用手机号验证码登录。')
  })

  it('takes a number back from whoever had registered it unproved', async () => {
    const [stranger, owner] = [phone(), phone()]
    await stranger('POST sys/user/register2', { phone: newNumber, password: 'mine1234', sex: 1 })
    expect(db().users.at(-1)).toMatchObject({ phone: newNumber, sex: 2, verified: false })
    await stranger('POST sys/login2', { username: newNumber, password: 'mine1234' })
    await owner('POST sms/BaiduSMS/sendMessage', newNumber)
    expect(await owner('POST sys/SMSLogin', { phoneNumber: newNumber, smsmode: lastCode() })).toMatchObject({ passwordStatus: false })
    expect(await stranger('GET hierarchicalsystem/Tencent/getUserSig')).toMatch('refused')
    expect(await phone()('POST sys/login2', { phone: newNumber, password: 'mine1234' })).toMatch('暂未设置密码')
  })

  it('never registers a number that has a user', async () => {
    expect(await phone()('POST sys/user/register2', { phone: people.farmer.phone, password: 'mine1234' })).toMatch('refused')
  })
})

describe('an account of another service', () => {
  const known = { code: 'wx-youtian', openId: 'wx-id-youtian' }
  const unknown = { code: 'wx-maitian', openId: 'wx-id-maitian' }

  it('signs in only from the phone that has just shown its code', async () => {
    const [mine, other] = [phone(), phone()]
    expect(JSON.parse(await mine('GET wechat/miniProgram/getWxAccessToken', { code: known.code }))).toMatchObject({ openid: known.openId })
    expect(await other('POST sys/wxLogin', { openId: known.openId })).toMatch('refused')
    expect(await mine('POST sys/zfbLogin', { openId: known.openId })).toMatch('refused')
    expect(await mine('POST sys/wxLogin', { openId: known.openId })).toMatchObject({ userInfo: { id: people.neighbour.id } })
  })

  it.each([
    ['a new number', newNumber, 4],
    ['somebody\'s number', people.farmer.phone, 3],
    ['the number of somebody who has another account', people.neighbour.phone, 2],
    ['no number', '', 'refused: 手机号格式不正确'],
  ])('is told about %s', async (_, phoneNumber, answer) => {
    expect(await phone()('POST sys/bindingVerification', { openId: unknown.openId, wxOpenId: unknown.openId, phoneNumber })).toBe(answer)
  })

  it('is bound to a number only with its code', async () => {
    const ask = phone()
    await ask('GET wechat/miniProgram/getWxAccessToken', { code: unknown.code })
    await ask('POST sms/BaiduSMS/sendMessage', people.farmer.phone)
    const bind = (phoneNumber: string, phoneCode: string) => ask('POST sys/wxLogin', { openId: unknown.openId, phoneNumber, phoneCode })
    expect(await bind(people.farmer.phone, '')).toMatch('refused')
    expect(await bind(people.neighbour.phone, lastCode())).toMatch('refused')
    expect(await bind(people.farmer.phone, lastCode())).toMatchObject({ userInfo: { id: people.farmer.id } })
    expect(await ask('GET sys/user/getUserByWxOpenId', { wxOpenId: unknown.openId })).toBe(1)
  })

  it('is bound at once to the number with which the phone is signed in', async () => {
    const ask = phone()
    await ask('POST sys/login2', { phone: people.farmer.phone, password: people.farmer.password })
    const { openId } = await ask('POST sys/alipay/notify', { code: 'ali-qiusheng' })
    expect(await ask('POST sys/bindingVerification', { openId, phoneNumber: people.farmer.phone })).toBe(0)
    expect(await ask('POST sys/zfbLogin', { openId, phoneNumber: people.farmer.phone, phoneCode: '' })).toMatchObject({ userInfo: { alipayName: '秋生' } })
    expect(await ask('GET sys/user/determinePhoneByOpenId', { openId })).toBe(1)
  })
})
