import { ref } from 'vue'

/** The person is looking at the app. */
export const inFront = ref(true)

let outside = 0

/**
 * Runs something for which the person leaves the app for a moment: a picker, the camera, a system prompt.
 * Coming back from there is no return to the front, so no page loads itself anew over a half-filled form.
 */
export async function outsideTheApp<T>(task: () => Promise<T>): Promise<T> {
  outside++
  try {
    return await task()
  } finally {
    // The browser reports the return a moment after the picker has answered
    setTimeout(() => outside--, 300)
  }
}

export function watchFront() {
  document.addEventListener('visibilitychange', () => {
    if (!outside) inFront.value = document.visibilityState === 'visible'
  })
}
