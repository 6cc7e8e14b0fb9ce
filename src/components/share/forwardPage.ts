import { config } from '@/config'
import { shareToWechat } from '@/device/wechat'

/** Shares a link to a page of the web app in WeChat, with a friend or in the user's moments. */
export function forwardPage(scene: 'friend' | 'wx_moment', address: string, summary: string) {
  void shareToWechat(scene, { href: `${config.shareHost}/#${address}`, title: '青垄禾', summary, imageUrl: config.shareLogo })
}
