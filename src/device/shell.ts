import { watch } from 'vue'
import { useAction } from '@/kit/action'
import { inFront } from '@/kit/front'
import { Refused } from '@/kit/outcome'
import { showToast } from '@/kit/toast'
import type { LocalNotification } from './localNotifications'
import { isSimulated } from './platform'

/** An order for WeChat Pay, signed by the app server. */
export interface WechatOrder {
  appid: string
  noncestr: string
  package: 'Sign=WXPay'
  partnerid: string
  prepayid: string
  timestamp: string
  sign: string
}

export interface SharedPage {
  href: string
  title: string
  summary: string
  imageUrl: string
}

/** Parameters of the face verification service. */
export interface FaceVerification {
  userId: string
  nonce: string
  sign: string
  appId: string
  orderNo: string
  apiVersion: string
  faceType: string
  compareType: string
  /** id of the name and identity number that the face is compared with */
  faceId: string
  sdkConfig: Record<string, string | boolean>
}

/**
 * What a web page can't do by itself. A phone app that shows these pages in a web view sets `window.shell` to an object with these
 * functions before they load. Any of them may be missing.
 *
 * The local server plays WeChat and Alipay. With it, `payByWechat` and `payByAlipay` have to send `{ order }` as JSON to `cashier/wxpay` or
 * `cashier/alipay`, which answers `{ paid }`, and a login returns the `code` of an account in `server/seed/outsideAccounts.ts`.
 */
export interface Shell {
  /** Opens WeChat Pay. Resolves with whether the user has paid, or with undefined if that is unknown: then the app server is asked. */
  payByWechat: (order: WechatOrder) => Promise<boolean | undefined>
  /** The same for Alipay, with an order text that the app server has signed. */
  payByAlipay: (order: string) => Promise<boolean | undefined>

  /** Asks the user to log in with WeChat. Resolves with the code for the app server, or with undefined if they refuse. */
  loginByWechat: () => Promise<string | undefined>
  loginByAlipay: (app: { appId: string; scheme: string }) => Promise<string | undefined>

  /** Shares a web page, or only a text, with a WeChat friend or on the user's moments. */
  shareToWechat: (scene: 'friend' | 'wx_moment', page: SharedPage | { summary: string }) => Promise<unknown>
  /** Opens a page of a WeChat mini program. Resolves with whether the user has finished there. */
  openMiniProgram: (program: { id: string; path: string; type: 0 }) => Promise<boolean>

  /** Data about the phone that the app server needs to prepare a face check. */
  faceMetaInfo: () => string
  /** Starts a face check that the app server has prepared under this id. Resolves with whether the user has passed. */
  verifyFace: (certifyId: string) => Promise<boolean>
  /** Opens the screens of the face verification service. Resolves with whether the user has passed. */
  startFaceVerification: (parameters: FaceVerification) => Promise<boolean>

  /** Id of this phone at the push service. */
  pushClientId: () => string
  /** Sets the sound and look of the app's notifications. */
  setNotificationChannel: (channel: Record<string, unknown>) => void
  /** Starts the push service. Only called on Android. */
  startPush: () => void
  /** Shows a notification at once. A tap on it opens this app, and `launchArguments` returns the given text. */
  showNotification: (notification: LocalNotification, launchArguments: string) => void
  /**
   * Arguments in JSON with which a notification or another app has opened this app. They are returned only once. The pages ask for them when
   * they start, and at each event `visibilitychange` while they are visible. After a tap on a notification while this app is in front, the phone
   * app has to send that event.
   */
  launchArguments: () => string | undefined

  /** Logs in to the external instant-messaging service. */
  signInToMessaging: (account: { SDKAppID: number; userID: string; userSig: string; uploadPlugin: boolean; profanityFilterPlugin: boolean }) => void
  /** Opens the messaging service's own page for a conversation. */
  openMessagingChat: (conversationID: string) => Promise<unknown>
}

declare global {
  var shell: Partial<Shell> | undefined
}

export const shell: Partial<Shell> = globalThis.shell ?? {}

/** What a toast says where a function is missing, and what else the user can do. */
const missingTexts = {
  payByWechat: '这里不能打开微信支付，请在青垄禾App中付款',
  payByAlipay: '这里不能打开支付宝，请在青垄禾App中付款',
  loginByWechat: '这里不能用微信登录，请用手机号登录',
  loginByAlipay: '这里不能用支付宝登录，请用手机号登录',
  shareToWechat: '这里不能分享到微信，请在青垄禾App中分享',
  openMiniProgram: '当前环境不支持微信操作!',
  verifyFace: '这里不能识别人脸，请在青垄禾App中认证',
  startFaceVerification: '这里不能识别人脸，请在青垄禾App中认证',
  openMessagingChat: '请在青垄禾App中聊天',
}

/** The simulated phone has these functions, too. */
export type Simulated = keyof typeof missingTexts

/** How long the answer may be missing once the user is back in this app, in ms. */
const longestDelay = 5000

/**
 * Passes the answer of a function that opens another app to `take`, and resolves after that. None comes if the user returns with the task switcher:
 * then `take` gets undefined a moment after the return, and again after the next one if it returns false. Who has only looked back, and finishes in the
 * other app later, still gives an answer, so `take` gets that as well.
 */
export function onAnswer<T>(answer: Promise<T>, take: (answer?: T) => Promise<unknown>) {
  return new Promise<void>((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout> | undefined
    const stop = watch(inFront, isBack => {
      clearTimeout(timer)
      if (isBack) timer = setTimeout(pass, longestDelay)
    })
    function end() {
      stop()
      clearTimeout(timer)
    }
    // The caller waits for the first call only, so errors of the network are shown here
    const act = useAction(async (given?: T) => {
      if (await take(given) !== false) end()
    }, 'none')
    const pass = (given?: T) => void act(given).then(resolve, reject)
    void answer.catch(error => void console.error(error)).then(given => {
      end()
      pass(given)
    })
  })
}

/** Returns a function of the shell or of the simulated phone, or tells the user that it is missing. */
export function fromShell<K extends Simulated>(name: K): Shell[K] {
  const found = shell[name] as Shell[K] | undefined
  if (found) return found
  if (isSimulated) {
    const simulated = async (...args: never[]) => ((await import('./simulatedShell')).simulatedShell[name] as (...args: never[]) => unknown)(...args)
    return simulated as Shell[K]
  }
  showToast(missingTexts[name])
  throw new Refused(name)
}
