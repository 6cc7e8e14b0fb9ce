import { watch } from 'vue'
import { inFront } from '@/kit/front'
import { loginPage } from '@/kit/pageTable'
import { isLive, navigateTo, onStep, openPages } from '@/kit/stack'
import { loseLogin } from '@/store/leftBehind'
import { forgetMe, me } from '@/store/me'

const isOpen = () => openPages.value.some(page => page.path === loginPage)

let isResting = false
export const restsUntilTap = () => isResting

/**
 * The login page closes. Until the person taps again, what pages do by themselves neither orders, pays nor publishes anything,
 * nor does it open the login page anew for somebody who has just turned away from it.
 */
export function restUntilTap() {
  isResting = true
  const over = new AbortController()
  // A finger that scrolls the page never comes up from it: the browser takes it away
  for (const event of ['pointerup', 'click', 'keydown']) {
    addEventListener(event, () => {
      // Another tap on the login page, which has done its work
      if (isOpen() && me.token) return
      isResting = false
      over.abort()
    }, { capture: true, signal: over.signal })
  }
}

// A visitor who goes back to a page, or comes back to the app, has asked for no login there
onStep((before, after) => !me.id && before && after && !isLive(before) && after.id < before.id && restUntilTap())
watch(inFront, () => !me.id && restUntilTap(), { flush: 'sync' })

let underWay: Promise<void> | undefined

/** Opens the login page, once for all who wait. Ends when somebody has signed in, or the page has closed without. */
function askForLogin() {
  if (!isOpen()) navigateTo(`/${loginPage}`)
  return new Promise<void>(resolve => {
    const stop = watch([() => me.token, isOpen], ([token, open]) => {
      if (!token && open) return
      stop()
      underWay = undefined
      if (!token) forgetMe()
      resolve()
    })
  })
}

/** The server no longer knows the login with this token. Ends once it is clear who is signed in instead. */
export async function waitForLogin(token: string) {
  // Somebody has signed in since, or is about to
  if (token !== me.token || underWay) return underWay
  loseLogin()
  if (isResting && !token) forgetMe()
  else await (underWay = askForLogin())
}
