import { getUserSig } from '@/api/home'
import { userIsReceiveCoupon } from '@/api/login'
import { sysJpushManagementremoveToAdd } from '@/api/order'
import { config } from '@/config'
import { signInToMessaging } from '@/device/messaging'
import { platform } from '@/device/platform'
import { pushClientId } from '@/device/push'
import type { OutsideLoginReply } from '@/domain/login'
import { closeAllButTopPage, topPage } from '@/kit'
import { Failed } from '@/kit/outcome'
import { me, updateMe } from '@/store/me'
import { clearIfOtherUser, restartAt, startLoginChange } from '@/store/session'
import { useUserStore } from '@/store/user'
import { loadAuth } from '@/utils/realNameGate'
import { pauseUntilTap } from '@/utils/waitForLogin'
import { isLoginPage } from './leaveLogin'

/**
 * Every way to log in begins with this, at the tap, and ends with the returned function, which stores the token and the user. That one throws if
 * the server's answer contains no user, or if somebody has logged in with a later tap. Who has only left the login page meanwhile is logged in.
 */
export function startLogin() {
  const takeEffect = startLoginChange()
  return (reply: OutsideLoginReply) => {
    if (!reply.token || !reply.userInfo?.id) throw new Failed('The answer to the login has no user')
    takeEffect()
    save(reply)
  }
}

function save({ token, userInfo }: OutsideLoginReply) {
  const { id, phone = '', realname = '', username = '', avatar = '', userNum = '', recommendSwitch, alipayName } = userInfo
  // The open pages still show the data of the previous user
  if (clearIfOtherUser(id)) {
    if (isLoginPage(topPage.value!)) closeAllButTopPage()
    else restartAt('/pages/kbot/pop')
  }
  pauseUntilTap()
  updateMe({
    id, token, phone, realname, username, avatar, userNum,
    auth: id === me.id ? me.auth : '', recommended: recommendSwitch !== 'N', alipay: alipayName ? userInfo : '',
  })
  useUserStore().isCopup = false
  void loadAuth()
  void userIsReceiveCoupon()
  // From now on this phone receives the notifications of this user
  const registrationId = platform === 'android' && pushClientId()
  if (registrationId) void sysJpushManagementremoveToAdd({ createBy: id, registrationId })
}

/** Logs in to the instant-messaging service. The app works without it, so callers don't wait for the result. */
export async function startMessaging() {
  const userID = me.id
  signInToMessaging({ SDKAppID: config.SDKAppID, userID, userSig: await getUserSig() })
}
