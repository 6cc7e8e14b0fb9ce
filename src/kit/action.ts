import { ref } from 'vue'
import { Failed } from '@/utils/outcome'
import { showToast } from './notice'

/**
 * What a tap starts. The button stays locked while it runs, or for a fixed time in milliseconds and at least as long as it runs,
 * or not at all, as its feature says; a second tap in the meantime does nothing. A refusal or a failure opens every lock.
 */
export function useAction<A extends unknown[]>(run: (...args: A) => unknown, lock: 'running' | 'none' | number = 'running') {
  const running = ref(false)
  const held = ref(false)

  async function action(...args: A) {
    if (running.value || held.value) return
    running.value = lock !== 'none'
    held.value = typeof lock === 'number'
    const letGo = () => (held.value = false)
    const timer = held.value ? setTimeout(letGo, lock as number) : undefined
    try {
      await run(...args)
    } catch (error) {
      clearTimeout(timer)
      letGo()
      if (!(error instanceof Failed)) throw error
      showToast('暂无网络连接')
    } finally {
      running.value = false
    }
  }

  return Object.defineProperties(action, {
    running: { get: () => running.value },
    locked: { get: () => running.value || held.value },
  }) as typeof action & {
    /** the answer is still out */
    readonly running: boolean
    /** another tap would do nothing */
    readonly locked: boolean
  }
}
