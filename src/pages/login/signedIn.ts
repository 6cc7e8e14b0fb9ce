import { getUserSig } from '@/api/home'
import { userIsReceiveCoupon } from '@/api/login'
import { sysJpushManagementremoveToAdd } from '@/api/order'
import { config } from '@/config'
import { signInToMessaging } from '@/device/messaging'
import { platform } from '@/device/platform'
import { pushClientId } from '@/device/push'
import type { LoginReply } from '@/domain/login'
import { openPages, storage, type usePage } from '@/kit'
import { claimLeftBehind } from '@/store/leftBehind'
import { useUserStore } from '@/store/user'
import { connectUnread, loadAuth } from '@/unreadChannel'
import { Failed } from '@/utils/outcome'

/* What follows a login, whichever way the person took. */

type Page = ReturnType<typeof usePage>

/** The page over which the login opened, and how far back it lies. */
function pageBelow() {
  const pages = openPages.value
  const index = pages.findLastIndex(one => !one.path.startsWith('pages/login/'))
  return { below: pages[index], steps: pages.length - 1 - index }
}

/** After a login one stands where one was, with all that was entered; false if the app began with the login. */
export function backToPage(page: Page) {
  const { below, steps } = pageBelow()
  if (!below) return false
  page.navigateBack(steps)
  // What it has asked for was refused, or was for everybody
  if (!below.touched) page.redirectTo(`/${below.path}`, below.query)
  return true
}

/** Goes back without a login. A page that asks for one as soon as it shows would only lead here again. */
export function giveUpLogin(page: Page) {
  const { below, steps } = pageBelow()
  if (below?.touched) {
    below.touched = false
    page.navigateBack(steps)
  } else {
    page.reLaunch('/pages/index/index')
  }
}

/** Keeps who has signed in: what is new comes to them from now on. An answer that names nobody changes nothing on the phone. */
export function keepLogin({ token, userInfo }: LoginReply) {
  if (!token || !userInfo?.id) throw new Failed('Not the answer of a login')
  storage.set('realname', userInfo.realname)
  claimLeftBehind(userInfo.id)
  storage.set('userid', userInfo.id)
  storage.set('phone', userInfo.phone)
  storage.set('token', token)
  connectUnread()
  return userInfo
}

/** Says that this phone's notifications are for the person who has just signed in. */
export function registerForPush() {
  const registrationId = platform === 'android' && pushClientId()
  if (registrationId) void sysJpushManagementremoveToAdd({ createBy: storage.get('userid'), registrationId })
}

/** Whether the person has proved who they are, and what the home page may show them once more. */
export function loadRights() {
  useUserStore().isCopup = false
  void loadAuth()
  void userIsReceiveCoupon()
}

/** Signs in to the instant-messaging service. Nobody waits for it, and nobody misses it here. */
export async function startMessaging() {
  const userID = storage.get('userid')
  signInToMessaging({ SDKAppID: config.SDKAppID, userID, userSig: await getUserSig() })
}
