import { config } from '@/config'
import { simulate } from './phone'

/** Asks the user to log in with Alipay. Returns the code with which the server gets their Alipay account, or undefined if they refuse. */
export async function authoriseAlipay(): Promise<string | undefined> {
  const { alipayAppId, appScheme } = config
  const code = await simulate('alipaylogin', [{ appId: alipayAppId, scheme: appScheme }], '支付宝：允许“青垄禾”使用您的支付宝账号登录？', {
    '允许（支付宝账号“桂芳”，已绑定手机号）': 'ali-guifang',
    '允许（支付宝账号“秋生”，第一次登录）': 'ali-qiusheng',
    拒绝: 'cancel',
  })
  return code === 'cancel' ? undefined : code
}
