import { on, onOpen, refuse } from '../core/on'
import { hashPassword, passwordMatches } from '../core/secret'
import { endLogins, giveTicket, holdsTicket, knownUserByCode } from '../rules/accounts'
import type { User } from '../seed/users'

/** Whoever is signed in on another phone has to know the new password. */
function setPassword(user: User, password: unknown, request: Request) {
  if (!password) refuse('密码不能为空')
  user.password = hashPassword(String(password))
  endLogins(user, request.headers.get('X-Access-Token') ?? '')
}

onOpen<{ phone?: string; code?: string }>('GET sms/BaiduSMS/VerificationCodeComparison', ({ data, client }) => {
  const user = knownUserByCode(data.phone ?? '', data.code ?? '') ?? refuse('该手机号尚未注册')
  giveTicket(client, user)
})

// The number in the body says whose password it is, not who is asking
onOpen<{ username?: string; password?: string }>('PUT sys/user/changePassword', ({ data, user, db, client, request }) => {
  const owner = db.users.find(one => one.phone === data.username)
  if (!owner || (owner !== user && !holdsTicket(client, owner))) refuse('请先验证手机号或密保问题')
  setPassword(owner, data.password, request)
})

on<{ ordPassword?: string; NewPassword?: string }>('PUT sys/user/ChangePasswordByOrdPassword', ({ data, user, request }) => {
  if (!passwordMatches(String(data.ordPassword ?? ''), user.password)) refuse('旧密码错误')
  setPassword(user, data.NewPassword, request)
})
