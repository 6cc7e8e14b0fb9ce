import { shallowRef, watch } from 'vue'
import { inFront } from './front'

export interface Toast {
  text: string
  kind: 'none' | 'success' | 'error' | 'loading'
  /** how much is done, between 0 and 1 */
  share?: () => number
}

/** The toast or loading notice that is shown; there is only one at a time. It stays when its page closes. */
export const toast = shallowRef<Toast>()

/** Such as " 45%". Empty at first, and when only the server's answer is missing. */
export function percentText(share = 0) {
  const percent = Math.floor(100 * share) % 100
  return percent ? ` ${percent}%` : ''
}

let timer: ReturnType<typeof setTimeout> | undefined
let startTimer = () => {}
// Nobody can read it while another app is in front, so its time begins anew when they are back
watch(inFront, () => startTimer())

function fill(next: Toast) {
  clearTimeout(timer)
  startTimer = () => {}
  toast.value = next
  return () => {
    if (toast.value === next) toast.value = undefined
  }
}

/** Slow readers need 0.3 s for a character. A server's technical error text would cover the page for minutes. */
const readingTime = (text: string) => (text.length > 10 ? Math.min(300 * text.length, 15_000) : 2000)

export function showToast(text: string, { icon = 'none', duration = readingTime(text) }: { icon?: Exclude<Toast['kind'], 'loading'>; duration?: number } = {}) {
  const hide = fill({ text, kind: icon })
  startTimer = () => {
    clearTimeout(timer)
    if (inFront.value) timer = setTimeout(hide, duration)
  }
  startTimer()
}

/** Returns a function that hides the notice, unless a toast has replaced it. */
export function showLoading(text = '加载中', share?: Toast['share']) {
  return fill({ text, kind: 'loading', share })
}
