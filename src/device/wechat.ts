import { config } from '@/config'
import { reLaunch } from '@/kit'
import { fromShell, type Shell } from './shell'
import { openApp } from './system'

/** Shares a web page, or only a text, with a WeChat friend or on the user's moments. */
export const shareToWechat: Shell['shareToWechat'] = async (scene, page) => fromShell('shareToWechat')(scene, page)

/** Opens a page of our mini program. If the user finishes there, the order centre opens afterwards. */
export async function appJumpMiniPro(path: string) {
  const open = fromShell('openMiniProgram')
  if (await open({ id: config.miniProgramId, path, type: 0 })) reLaunch('/pages/order-details-list/order-details-list')
}

/** Returns from a mini program to the app that has opened it. */
export function launchApp(parameter: string) {
  if (!/miniProgram/i.test(navigator.userAgent)) throw new Error('当前环境不支持打开APP')
  openApp(`${config.appScheme}://?${encodeURIComponent(parameter)}`)
}
