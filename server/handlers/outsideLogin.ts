import { BindingAnswer, type AlipayProfile, type OutsideLoginReply, type WeChatProfile } from '../../src/domain/login'
import { isMobileNumber } from '../../src/domain/phoneNumber'
import { onPublic, refuse, type PublicCall } from '../core/on'
import { signIn } from '../core/session'
import { authorisedAccount, exchangeCode, holderOf } from '../rules/outsideAccounts'
import type { User } from '../seed/users'
import { holdsTicket, userByCode } from '../rules/accounts'
import type { OutsideAccount } from '../seed/outsideAccounts'

// The result is WeChat's own reply, as a JSON text
onPublic('GET wechat/miniProgram/getWxAccessToken', ({ data, client }) => {
  const { openId, name, avatar } = exchangeCode('wechat', data.code ?? '', client)
  return JSON.stringify({
    openid: openId, nickname: name, headimgurl: avatar, unionid: `union-${openId}`, province: '山东', city: '菏泽',
  } satisfies WeChatProfile)
})

// Only a page for developers sends this, and ignores the answer
onPublic('POST wechat/miniProgram/login', () => undefined)

onPublic('POST sys/alipay/notify', ({ data, client }): AlipayProfile => {
  const { openId, name, avatar } = exchangeCode('alipay', data.code ?? '', client)
  return { openId, nickName: name, avatar, province: '山东省', city: '菏泽市', gender: 'm' }
})

const isBound = ({ db }: PublicCall, service: OutsideAccount['service'], openId?: string) =>
  db.outsideAccounts.some(one => one.service === service && one.openId === openId && holderOf(one))

onPublic('GET sys/user/getUserByWxOpenId', call => (isBound(call, 'wechat', call.data.wxOpenId) ? 1 : 0))
onPublic('GET sys/user/determinePhoneByOpenId', call => (isBound(call, 'alipay', call.data.openId) ? 1 : 2))

/** Whether the user has already bound another account of this service; one is allowed. */
const hasBoundAnother = ({ db }: PublicCall, user: User, account: OutsideAccount) =>
  db.outsideAccounts.some(one => one.service === account.service && one.userId === user.id && one !== account)

onPublic('POST sys/bindingVerification', call => {
  const { data: { openId, phoneNumber = '' }, user, db, client } = call
  if (!isMobileNumber(phoneNumber)) refuse('手机号格式不正确')
  const account = db.outsideAccounts.find(one => one.openId === openId) ?? refuse('登录已过期，请返回重新登录')
  const holder = db.users.find(one => one.phone === phoneNumber)
  if (!holder) return BindingAnswer.codeNeeded
  if (hasBoundAnother(call, holder, account)) return BindingAnswer.taken
  return holder === user && holdsTicket(client, user) ? BindingAnswer.atOnce : BindingAnswer.merge
})

interface OutsideLogin {
  openId?: string
  /** this and the code only to bind a phone number */
  phoneNumber?: string
  phoneCode?: string
}

/** Logs in with a WeChat or Alipay account. A phone number with its SMS code binds that account to the number's user first. */
function signInFromOutside(call: PublicCall<OutsideLogin>, service: OutsideAccount['service']): OutsideLoginReply {
  const { data: { openId = '', phoneNumber, phoneCode = '' }, user, db, client } = call
  const account = authorisedAccount(service, openId, client)
  let holder = holderOf(account)
  if (phoneNumber !== undefined) {
    const known = db.users.find(one => one.phone === phoneNumber)
    if (holder && holder !== known) refuse('该账号已绑定其他手机号')
    if (known && hasBoundAnother(call, known, account)) refuse('该手机号已绑定其他账号')
    holder = user && user === known && holdsTicket(client, user) ? user : userByCode(phoneNumber, phoneCode, client)
    account.userId = holder.id
  }
  if (!holder) refuse('请先绑定手机号')
  const reply = signIn(holder.id, client)
  return { ...reply, userInfo: { ...reply.userInfo, alipayName: account.name, alipayAvatar: account.avatar } }
}

onPublic('POST sys/wxLogin', call => signInFromOutside(call, 'wechat'))
onPublic('POST sys/zfbLogin', call => signInFromOutside(call, 'alipay'))
