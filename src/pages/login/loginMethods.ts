import { openId as accountState, sign, SMSLogin, wxLogin, zfbLogin, zhiFuBao } from '@/api/login'
import { getUserByWxOpenId, getWxAccessToken } from '@/api/payment'
import { config } from '@/config'
import { fromShell, onAnswer } from '@/device/shell'
import { recordIn } from '@/domain/fields'
import { noPasswordYet, type LoginReply, type WeChatProfile } from '@/domain/login'
import { navigateTo, showToast, useAction, usePage } from '@/kit'
import { continueAfterLogin } from './leaveLogin'
import { startLogin, startMessaging } from './saveLogin'

/** The ways to log in. After a successful login each of them leaves the login page by itself. */
export function useLoginMethods() {
  const page = usePage()

  async function showSuccess() {
    showToast('登录成功', { icon: 'success' })
    await page.wait(2000)
  }

  const loginByCode = useAction(async (phoneNumber: string, smsmode: string) => {
    const save = startLogin()
    const reply = await SMSLogin({ phoneNumber, smsmode })
    save(reply)
    await showSuccess()
    continueAfterLogin(page)
    // Not page.navigateTo(): the tap that needed the login may have opened another page above this one
    if (reply.passwordStatus === false) navigateTo('/pages/login/setPassword/setPassword', { telValue: phoneNumber })
  })

  const loginByPassword = useAction(async (phone: string, password: string) => {
    const save = startLogin()
    const reply = await sign({ phone, password })
    if (reply === noPasswordYet) showToast(reply, { duration: 2000 })
    else {
      save(reply as LoginReply)
      await showSuccess()
      continueAfterLogin(page)
    }
  })

  const loginByWechat = useAction(() => {
    const save = startLogin()
    return onAnswer(fromShell('loginByWechat')(), async code => {
      if (!code) {
        page.later(500, () => showToast('登录授权失败', { duration: 3000 }))
        return
      }
      const profile = recordIn<WeChatProfile>(await getWxAccessToken({ code }))
      if (!profile?.openid) return showToast('登录授权失败', { duration: 3000 })
      const { openid, province, city, nickname, headimgurl, unionid } = profile
      if (await getUserByWxOpenId({ wxOpenId: openid }) === 1) {
        save(await wxLogin({ openId: openid, nickName: nickname, headImgUrl: headimgurl, unionId: unionid }))
        showToast('登录成功', { icon: 'success', duration: 1000 })
        continueAfterLogin(page)
        void startMessaging()
      } else if (page.isOnTop()) page.navigateTo('/pages/login/alipay', { openId: openid, province, city, alipayName: nickname, avatar: headimgurl, weixin: 1, unionid })
    })
  })

  const loginByAlipay = useAction(() => {
    const save = startLogin()
    return onAnswer(fromShell('loginByAlipay')({ appId: config.alipayAppId, scheme: config.appScheme }), async code => {
      if (!code) return
      const { openId, province, city, gender, nickName, avatar } = await zhiFuBao({ code })
      const state = await accountState({ openId })
      if (state === 1) {
        save(await zfbLogin({ openId }))
        await showSuccess()
        continueAfterLogin(page)
      } else if (state === 2) page.navigateTo('/pages/login/alipay', { openId, province, city, gender, alipayName: nickName, avatar })
    })
  })

  return { loginByCode, loginByPassword, loginByWechat, loginByAlipay }
}
