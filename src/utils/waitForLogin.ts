import { watch } from 'vue'
import { inFront } from '@/kit/front'
import { loginPage } from '@/kit/pageTable'
import { isLive, navigateTo, onStep, openPages } from '@/kit/stack'
import { forgetMe, me } from '@/store/me'
import { expireLogin, takeOverLogin } from '@/store/session'

const isLoginOpen = () => openPages.value.some(page => page.path === loginPage)

/*
 * When the login page closes, the page below appears again and sends its requests by itself. Until the user's next tap such
 * requests must neither change anything on the server (place an order, pay, publish), nor open the login page again.
 */
let paused = false
export const isPausedUntilTap = () => paused

export const pauseUntilTap = () => void (paused = true)

// Scrolling is no tap: it ends with a pointercancel event
for (const event of ['pointerup', 'click', 'keydown']) {
  addEventListener(event, () => {
    // Ignore a second tap on the login page while it closes
    if (!isLoginOpen() || !me.token) paused = false
  }, { capture: true })
}

// Going back to a page, or returning to the app, doesn't mean that a visitor wants to log in. Who returns to the login page does: WeChat was in front
onStep((before, after) => {
  const wentBack = before && after && !isLive(before) && after.id < before.id
  if (wentBack && !me.token) pauseUntilTap()
})
watch(inFront, () => !me.id && !isLoginOpen() && pauseUntilTap(), { flush: 'sync' })

/** If somebody has logged in in another window of the browser, this one goes on with that login. Returns whether it does. */
export function joinOtherWindow() {
  if (!takeOverLogin()) return false
  pauseUntilTap()
  return true
}

let currentLogin: Promise<void> | undefined

/** Opens the login page. Resolves when the user has logged in or has closed the page. */
function askForLogin() {
  if (!isLoginOpen()) navigateTo(`/${loginPage}`)
  return new Promise<void>(resolve => {
    const stop = watch([() => me.token, isLoginOpen], ([token, isOpen]) => {
      if (!token && isOpen) return
      stop()
      currentLogin = undefined
      if (!token && !joinOtherWindow()) forgetMe()
      resolve()
    })
  })
}

/**
 * For a request that the server has refused with 401. `refusedToken` is the token that it was sent with, empty for a visitor. All such
 * requests wait for the same login; afterwards `me` says who is logged in, if anybody.
 */
export async function waitForLogin(refusedToken: string) {
  // Another request has already opened the login page, or the user has logged in meanwhile
  if (refusedToken !== me.token || currentLogin) return currentLogin
  if (joinOtherWindow()) return
  expireLogin()
  if (paused && !refusedToken) forgetMe()
  else await (currentLogin = askForLogin())
}
