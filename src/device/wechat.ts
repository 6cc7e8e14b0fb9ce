import { config } from '@/config'
import { reLaunch, showToast } from '@/kit'
import { simulate } from './phone'
import { openApp } from './system'

/** Services on this phone for login and sharing. */
export const services = (): string[] => (config.simulatedPhone ? ['weixin'] : [])

/** Asks the user to log in with WeChat. Returns the code with which the server gets their WeChat account, or undefined if they refuse. */
export async function authoriseWechat(): Promise<string | undefined> {
  const code = await simulate('wxlogin', [], '微信：允许“青垄禾”使用您的微信账号登录？', {
    '允许（微信号“有田”，已绑定手机号）': 'wx-youtian',
    '允许（微信号“麦田守望”，第一次登录）': 'wx-maitian',
    拒绝: 'cancel',
  })
  return code === 'cancel' ? undefined : code
}

export interface SharedPage {
  href: string
  title: string
  summary: string
  imageUrl: string
}

/** Shares a web page, or only a text, with a WeChat friend or on the user's moments. */
export function shareToWechat(scene: 'friend' | 'wx_moment', page: SharedPage | { summary: string }) {
  return simulate('wxshare', [scene, page], `微信：${scene === 'friend' ? '发送给朋友' : '分享到朋友圈'}“${'title' in page ? page.title : page.summary}”`, { 分享成功: 'success', 分享失败: 'fail' })
}

/** Opens a page of our mini program. If the user finishes there, the order centre opens afterwards. */
export async function appJumpMiniPro(path: string) {
  if (!services().includes('weixin')) {
    showToast('当前环境不支持微信操作!')
    return
  }
  const outcome = await simulate('miniprogram', [{ id: config.miniProgramId, path, type: 0 }], `微信小程序：${path}`, { 办理完成后返回: 'success', 直接返回: 'fail' })
  if (outcome === 'success') reLaunch('/pages/order-details-list/order-details-list')
}

/** Returns from a mini program to the app that has opened it. */
export function launchApp(parameter: string) {
  if (!/miniProgram/i.test(navigator.userAgent)) throw new Error('当前环境不支持打开APP')
  openApp(`${config.appScheme}://?${encodeURIComponent(parameter)}`)
}
