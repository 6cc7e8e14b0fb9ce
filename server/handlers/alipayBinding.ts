import { on, refuse } from '../core/on'

/** Empty fields end the binding. A new one comes with a login by Alipay, which proves whose account it is. */
on<{ openId?: string }>('POST sys/user/editAliPayBinding', ({ data, user, db }) => {
  if (data.openId) refuse('请用支付宝登录来绑定账号')
  for (const account of db.outsideAccounts) {
    if (account.service === 'alipay' && account.userId === user.id) account.userId = ''
  }
})
