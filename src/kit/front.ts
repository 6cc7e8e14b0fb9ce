import { ref } from 'vue'
import { chinaTime } from '@/domain/time'

/** false while another app is in front, or the phone is locked */
export const inFront = ref(true)

/** The present time in China, for ages and "today" on the screen: they are updated when the app comes back to the front. */
export function now() {
  void inFront.value
  return chinaTime()
}

let outside = 0

/**
 * For tasks that open something outside of the app, such as the camera or a system prompt. When the user comes back, `inFront` doesn't
 * change and pages don't reload, so a half-filled form keeps its values.
 */
export async function outsideTheApp<T>(task: () => Promise<T>): Promise<T> {
  outside++
  try {
    return await task()
  } finally {
    // The browser reports the return shortly after the task has ended
    setTimeout(() => outside--, 300)
  }
}

export function watchFront() {
  document.addEventListener('visibilitychange', () => {
    const isVisible = document.visibilityState === 'visible'
    // What was asked in the background, such as the position, is answered only when the user is back
    if (isVisible || !outside) inFront.value = isVisible
  })
}
