import { openId as isHeld, sign, SMSLogin, wxLogin, zfbLogin, zhiFuBao } from '@/api/login'
import { getUserByWxOpenId, getWxAccessToken } from '@/api/payment'
import { authoriseAlipay } from '@/device/alipay'
import { authoriseWechat, services } from '@/device/wechat'
import { recordIn } from '@/domain/fields'
import { noPasswordYet, type LoginReply, type WeChatProfile } from '@/domain/login'
import { showToast, useAction, usePage } from '@/kit'
import { goOn, keepLogin, startMessaging } from './signedIn'

/** The ways to sign in. Each leads on by itself once the server agrees; a second tap has to wait until then. */
export function useSignIn() {
  const page = usePage()

  async function enter(reply: LoginReply, andThen = () => {}) {
    keepLogin(reply)
    showToast('登录成功', { icon: 'success' })
    await page.wait(2000)
    goOn(page)
    andThen()
  }

  const signInByCode = useAction(async (phoneNumber: string, smsmode: string) => {
    const reply = await SMSLogin({ phoneNumber, smsmode })
    await enter(reply, () => {
      if (reply.passwordStatus === false) page.navigateTo('/pages/login/setPassword/setPassword', { telValue: phoneNumber })
    })
  })

  const signInByPassword = useAction(async (phone: string, password: string) => {
    const reply = await sign({ phone, password })
    if (reply === noPasswordYet) showToast(reply)
    else await enter(reply as LoginReply)
  })

  async function enterByWechat({ openid, nickname, headimgurl, unionid }: Partial<WeChatProfile>) {
    keepLogin(await wxLogin({ openId: openid, nickName: nickname, headImgUrl: headimgurl, unionId: unionid }))
    showToast('登录成功', { icon: 'success', duration: 1000 })
    goOn(page)
    void startMessaging()
  }

  const signInByWechat = useAction(async () => {
    if (!services().includes('weixin')) return
    const code = await authoriseWechat()
    if (!code) {
      page.later(500, () => showToast('登录授权失败', { duration: 3000 }))
      return
    }
    const profile = recordIn<WeChatProfile>(await getWxAccessToken({ code }))
    if (!profile?.openid) return showToast('登录授权失败', { duration: 3000 })
    if (await getUserByWxOpenId({ wxOpenId: profile.openid }) === 1) {
      await enterByWechat(profile)
      return
    }
    const { openid, province, city, nickname, headimgurl, unionid } = profile
    page.navigateTo('/pages/login/alipay', { openId: openid, province, city, alipayName: nickname, avatar: headimgurl, weixin: 1, unionid })
  })

  const signInByAlipay = useAction(async () => {
    const code = await authoriseAlipay()
    if (!code) return
    const { openId, province, city, gender, nickName, avatar } = await zhiFuBao({ code })
    const held = await isHeld({ openId })
    if (held === 1) await enter(await zfbLogin({ openId }))
    if (held === 2) page.navigateTo('/pages/login/alipay', { openId, province, city, gender, alipayName: nickName, avatar })
  })

  return { signInByCode, signInByPassword, signInByWechat, signInByAlipay }
}
