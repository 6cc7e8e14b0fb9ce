import { on, onOpen, refuse } from '../core/on'
import { hashPassword } from '../core/secret'
import { checkTicket, endLogins, giveTicket, knownUserByCode, unbindAccounts } from '../rules/accounts'
import { checkPassword } from '../rules/passwords'
import type { User } from '../seed/users'

/** Whoever is signed in on another phone has to know the new password. */
function setPassword(user: User, password: unknown, request: Request) {
  if (!password) refuse('密码不能为空')
  // Whoever replaces a password may fear that somebody else got in
  if (user.password) unbindAccounts(user)
  user.password = hashPassword(String(password))
  endLogins(user, request.headers.get('X-Access-Token') ?? '')
}

onOpen<{ phone?: string; code?: string }>('GET sms/BaiduSMS/VerificationCodeComparison', ({ data, client }) => {
  const user = knownUserByCode(data.phone ?? '', data.code ?? '', client) ?? refuse('该手机号尚未注册')
  giveTicket(client, user, true)
})

// The number in the body says whose password it is, not who is asking
onOpen<{ username?: string; password?: string }>('PUT sys/user/changePassword', ({ data, db, client, request }) => {
  const owner = db.users.find(one => one.phone === data.username)
  // Without the old one only while there is none, or after a reset
  setPassword(checkTicket(client, owner, Boolean(owner?.password)), data.password, request)
})

on<{ ordPassword?: string; NewPassword?: string }>('PUT sys/user/ChangePasswordByOrdPassword', ({ data, user, client, request }) => {
  checkPassword(user, data.ordPassword, client, '旧密码错误')
  setPassword(user, data.NewPassword, request)
})
