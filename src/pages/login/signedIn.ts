import { getUserSig } from '@/api/home'
import { userIsReceiveCoupon } from '@/api/login'
import { sysJpushManagementremoveToAdd } from '@/api/order'
import { config } from '@/config'
import { signInToMessaging } from '@/device/messaging'
import { platform } from '@/device/platform'
import { pushClientId } from '@/device/push'
import type { LoginReply } from '@/domain/login'
import { openPages, startAfresh, type usePage } from '@/kit'
import { loginPage } from '@/kit/pageTable'
import { claimLeftBehind } from '@/store/leftBehind'
import { me, updateMe } from '@/store/me'
import { useUserStore } from '@/store/user'
import { loadAuth } from '@/unreadChannel'
import { Failed } from '@/utils/outcome'
import { restUntilTap } from '@/utils/waitForLogin'

/* Where every way to sign in ends, and how the login pages are left. */

/** Keeps who has signed in. An answer that names nobody changes nothing on the phone. */
export function keepLogin({ token, userInfo }: LoginReply) {
  if (!token || !userInfo?.id) throw new Failed('Not the answer of a login')
  const { id, phone, realname, username, avatar, userNum, recommendSwitch, alipayName } = userInfo
  // What the pages below hold and were asked for is somebody else's
  if (claimLeftBehind(id)) startAfresh()
  restUntilTap()
  updateMe({
    id, token, phone, realname, username, avatar, userNum,
    auth: id === me.id ? me.auth : '', recommended: recommendSwitch !== 'N', alipay: alipayName ? userInfo : '',
  })
  useUserStore().isCopup = false
  void loadAuth()
  void userIsReceiveCoupon()
  // This phone's notifications are theirs from now on
  const registrationId = platform === 'android' && pushClientId()
  if (registrationId) void sysJpushManagementremoveToAdd({ createBy: id, registrationId })
}

type Page = ReturnType<typeof usePage>

/** The pages over which the login opened, and how many lie above them. */
function pagesBelow() {
  const pages = openPages.value
  const count = pages.findLastIndex(one => !one.path.startsWith('pages/login/')) + 1
  return { below: pages.slice(0, count), above: pages.length - count }
}

/** After a login one stands where one was. If the app began with the login, it goes on with a shared page or the assistant. */
export function goOn(page: Page) {
  const { below, above } = pagesBelow()
  const { isShareUrl } = useUserStore()
  if (below.length) page.navigateBack(above)
  else if (isShareUrl) page.redirectTo(isShareUrl)
  else page.reLaunch('/pages/kbot/pop')
}

/** Leaves the login pages without a login: back to where the person did something last, for what opened after that wants a login. */
export function turnAway(page: Page) {
  if (me.token) return goOn(page)
  restUntilTap()
  const { below, above } = pagesBelow()
  const place = below.findLastIndex(one => one.touched)
  if (place < 0) page.reLaunch('/pages/index/index')
  else page.navigateBack(above + below.length - 1 - place)
}

/** Somebody else's number, or a new password: the login page is where it was, and so is all below it. */
export function backToLogin(page: Page) {
  const pages = openPages.value
  const place = pages.findLastIndex(one => one.path === loginPage)
  if (place < 0) page.redirectTo(`/${loginPage}`)
  else page.navigateBack(pages.length - 1 - place)
}

/** Signs in to the instant-messaging service. Nobody waits for it, and nobody misses it here. */
export async function startMessaging() {
  const userID = me.id
  signInToMessaging({ SDKAppID: config.SDKAppID, userID, userSig: await getUserSig() })
}
