import { config } from '@/config'
import { services, shareToWechat } from '@/device/wechat'

/** Passes on a page that opens in any browser, to a chat or to the moments. */
export function forwardPage(scene: 'friend' | 'wx_moment', address: string, summary: string) {
  if (!services().includes('weixin')) return
  void shareToWechat(scene, { href: `${config.shareHost}/#${address}`, title: '青垄禾', summary, imageUrl: config.shareLogo })
}
