import { isPage, openPages, type usePage } from '@/kit'
import { loginPage } from '@/kit/pageTable'
import type { OpenPage } from '@/kit/stack'
import { me } from '@/store/me'
import { useUserStore } from '@/store/user'
import { pauseUntilTap } from '@/utils/waitForLogin'

type Page = ReturnType<typeof usePage>

export const isLoginPage = (entry: OpenPage) => entry.path.startsWith('pages/login/')

/** Goes back to the topmost open page that `isTarget` accepts. Returns false if there is none. */
function goBackTo(page: Page, isTarget: (entry: OpenPage) => boolean) {
  const target = openPages.value.findLastIndex(isTarget)
  if (target >= 0) page.navigateBack(openPages.value.length - 1 - target)
  return target >= 0
}

/** After a login: back to the page that needed it. If the app was started with the login page, a shared page or the assistant opens. */
export function continueAfterLogin(page: Page) {
  const { isShareUrl } = useUserStore()
  if (goBackTo(page, entry => !isLoginPage(entry))) return
  if (isPage(isShareUrl)) page.redirectTo(isShareUrl)
  else page.reLaunch('/pages/kbot/pop')
}

/** Leaves without a login. Pages that were opened since the user's last tap need the login, so they close, too. */
export function cancelLogin(page: Page) {
  if (me.token) return continueAfterLogin(page)
  pauseUntilTap()
  if (!goBackTo(page, entry => entry.touched && !isLoginPage(entry))) page.reLaunch('/pages/index/index')
}

/** Returns to the login page from a page that belongs to it, such as the one for a new password. */
export function backToLogin(page: Page) {
  if (!goBackTo(page, entry => entry.path === loginPage)) page.redirectTo(`/${loginPage}`)
}
