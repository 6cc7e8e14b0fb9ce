import { getUserSig } from '@/api/home'
import { userIsReceiveCoupon } from '@/api/login'
import { sysJpushManagementremoveToAdd } from '@/api/order'
import { config } from '@/config'
import { signInToMessaging } from '@/device/messaging'
import { platform } from '@/device/platform'
import { pushClientId } from '@/device/push'
import type { OutsideLoginReply } from '@/domain/login'
import { closeAllButTopPage } from '@/kit'
import { Failed, LoginRequired } from '@/kit/outcome'
import { me, updateMe } from '@/store/me'
import { clearIfOtherUser } from '@/store/session'
import { useUserStore } from '@/store/user'
import { loadAuth } from '@/utils/realNameGate'
import { pauseUntilTap } from '@/utils/waitForLogin'

/** Every way to log in ends here: stores the token and the user. Throws if the server's answer contains no user. */
export function saveLogin({ token, userInfo }: OutsideLoginReply) {
  if (!token || !userInfo?.id) throw new Failed('The answer to the login has no user')
  const { id, phone = '', realname = '', username = '', avatar = '', userNum = '', recommendSwitch, alipayName } = userInfo
  // The open pages still show the data of the previous user
  if (clearIfOtherUser(id)) closeAllButTopPage()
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

/** Waits for the answer to a login, which no longer counts if somebody has logged in meanwhile. */
export async function unlessOvertaken<T>(answer: Promise<T>): Promise<T> {
  const { token } = me
  const reply = await answer
  if (me.token !== token) throw new LoginRequired()
  return reply
}
