import { on, refuse } from '../core/on'

/** Only removes the binding (the app sends empty fields). A new binding needs a login with Alipay, which proves who owns the account. */
on('POST sys/user/editAliPayBinding', ({ data, user, db }) => {
  if (data.openId) refuse('请用支付宝登录来绑定账号')
  for (const account of db.outsideAccounts) {
    if (account.service === 'alipay' && account.userId === user.id) account.userId = ''
  }
})
