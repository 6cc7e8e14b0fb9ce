import { ref } from 'vue'

/** false while another app is in front, or the phone is locked */
export const inFront = ref(true)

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
    if (!outside) inFront.value = document.visibilityState === 'visible'
  })
}
