import { ref } from 'vue'
import { Failed } from '@/utils/outcome'
import { showToast } from './toast'

/**
 * Wraps the handler of a tap. `lock` says how long further taps are ignored: until the handler has finished (`running`), at least this many
 * milliseconds, or not at all (`none`). After an error the button works again at once. Without a network a toast says so.
 */
export function useAction<A extends unknown[]>(run: (...args: A) => unknown, lock: 'running' | 'none' | number = 'running') {
  const running = ref(false)
  const timerRuns = ref(false)

  async function action(...args: A) {
    if (running.value || timerRuns.value) return
    running.value = lock !== 'none'
    timerRuns.value = typeof lock === 'number'
    const endTimer = () => (timerRuns.value = false)
    const timer = timerRuns.value ? setTimeout(endTimer, lock as number) : undefined
    try {
      await run(...args)
    } catch (error) {
      clearTimeout(timer)
      endTimer()
      if (!(error instanceof Failed)) throw error
      showToast('暂无网络连接')
    } finally {
      running.value = false
    }
  }

  return Object.defineProperties(action, {
    running: { get: () => running.value },
    locked: { get: () => running.value || timerRuns.value },
  }) as typeof action & {
    /** the handler has not finished yet */
    readonly running: boolean
    /** another tap would be ignored */
    readonly locked: boolean
  }
}
