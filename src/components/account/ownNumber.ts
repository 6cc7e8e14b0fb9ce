import { editPhoneNumber } from '@/api/accountSecurity'
import { getUserByPhone } from '@/api/login'
import { reLaunch, showToast } from '@/kit'
import { Failed, LoginRequired, Refused } from '@/kit/outcome'
import { loginPage } from '@/kit/pageTable'
import { me, updateMe } from '@/store/me'
import { untilAnswered } from '@/utils/untilAnswered'

const isSomeoneElse = (id: string) => me.id !== '' && me.id !== id

/**
 * Sends a request that takes the phone number from the account, and ends the login. If its answer is lost, the user would think that nothing
 * has changed, and a login with the old number would create a new account. So the server is asked whether the number still has an account.
 * Returns undefined if it has none. An account without a picture can't be told from a missing one.
 */
export async function giveUpNumber<T>(send: () => Promise<T>): Promise<T | undefined> {
  const { id, phone, avatar } = me
  try {
    return await send()
  } catch (error) {
    if (error instanceof Failed) showToast('暂无网络连接')
    const hasAccount = async () => Boolean((await getUserByPhone({ phone })).avatar)
    if (!avatar || await untilAnswered(hasAccount).catch(() => true) || isSomeoneElse(id)) throw error
    return undefined
  }
}

/** Changes the user's phone number and returns the new token. */
export async function changeNumber(phone: string, code: string): Promise<string> {
  const { id, token } = me
  const change = () => editPhoneNumber({ phone, code })
  const answer = await giveUpNumber(change)
  if (answer) return answer
  try {
    // Servers that recognise the request send the lost token again
    return await untilAnswered(change)
  } catch (error) {
    if (!(error instanceof Refused) || isSomeoneElse(id)) throw error
    if (!(error instanceof LoginRequired)) return token
    // The login page offers the number that is stored
    updateMe({ phone })
    reLaunch(`/${loginPage}`)
    showToast(`手机号更改成功，请用${phone}登录`, { icon: 'success', duration: 5000 })
    throw error
  }
}
