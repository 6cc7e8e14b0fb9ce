import { ref } from 'vue'
import { showModal } from './dialog'
import { Failed } from './outcome'
import { showToast, toast } from './toast'

/*
 * The code of pages and their parts is loaded when it is needed. That fails without a network, and also after a new version of the app was
 * published, because the server may no longer have the files of this one. Then only a reload helps. The user decides when, because it
 * closes the pages below the current one.
 */

/** Whether the server has a newer version of the app. The app finds this out when code is missing. */
export const isReplaced = ref(false)

async function findNewerVersion() {
  const start = document.querySelector('script[type=module]')?.getAttribute('src')
  const response = await fetch(location.pathname, { cache: 'no-store' })
  return response.ok && !!start && !(await response.text()).includes(start)
}

const quiet = new WeakSet<object>()
/** For errors of code that the user has not asked for yet, or whose place on the page says what is wrong. */
export const keepQuiet = (error: object) => void quiet.add(error)

let isAsking = false

/** Called for all code that can't be loaded. Says why, unless `keepQuiet` is called as well. */
export async function explainMissingCode(error: object) {
  // The app handles this like a failed request
  Object.setPrototypeOf(error, Failed.prototype)
  if (await findNewerVersion().catch(() => false)) isReplaced.value = true
  if (quiet.has(error) || isAsking) return
  if (!isReplaced.value) return showToast('暂无网络连接')
  // The function that needed the code may have shown a network error
  toast.value = undefined
  isAsking = true
  if (await showModal({ message: '应用已更新，请重新加载', confirmText: '重新加载' })) location.reload()
  isAsking = false
}
