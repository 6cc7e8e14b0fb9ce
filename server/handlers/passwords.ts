import { on, onPublic, refuse } from '../core/on'
import { hashPassword } from '../core/secret'
import { checkTicket, endLogins, giveTicket, knownUserByCode, unbindAccounts } from '../rules/accounts'
import { checkPassword } from '../rules/passwords'
import type { User } from '../seed/users'

/** Sets a new password and ends the user's logins on other phones. */
function setPassword(user: User, password: unknown, request: Request) {
  if (!password) refuse('密码不能为空')
  // The old password may have been stolen, so WeChat and Alipay logins are unbound too
  if (user.password) unbindAccounts(user)
  user.password = hashPassword(String(password))
  endLogins(user, request.headers.get('X-Access-Token') ?? '')
}

onPublic('GET sms/BaiduSMS/VerificationCodeComparison', ({ data, client }) => {
  const user = knownUserByCode(data.phone ?? '', data.code ?? '', client) ?? refuse('该手机号尚未注册')
  giveTicket(client, user, true)
})

// The phone number only names the account: `checkTicket` checks that this phone may change its password
onPublic('PUT sys/user/changePassword', ({ data, db, client, request }) => {
  const owner = db.users.find(one => one.phone === data.username)
  // An account that already has a password needs a ticket from the password reset
  setPassword(checkTicket(client, owner, Boolean(owner?.password)), data.password, request)
})

on('PUT sys/user/ChangePasswordByOrdPassword', ({ data, user, client, request }) => {
  checkPassword(user, data.ordPassword, client, '旧密码错误')
  setPassword(user, data.NewPassword, request)
})
