import { ref } from 'vue'
import { Failed } from '@/utils/outcome'
import { showToast } from './notice'

/**
 * What a tap starts. The button stays locked while it runs, for a fixed time in milliseconds, or not at all,
 * as its feature says; a second tap in the meantime does nothing.
 */
export function useAction<A extends unknown[]>(run: (...args: A) => unknown, lock: 'running' | 'none' | number = 'running') {
  const locked = ref(false)

  async function action(...args: A) {
    if (locked.value) return
    locked.value = lock !== 'none'
    if (typeof lock === 'number') setTimeout(() => (locked.value = false), lock)
    try {
      await run(...args)
    } catch (error) {
      if (!(error instanceof Failed)) throw error
      showToast('暂无网络连接')
    } finally {
      if (lock === 'running') locked.value = false
    }
  }

  return Object.defineProperty(action, 'locked', { get: () => locked.value }) as typeof action & { readonly locked: boolean }
}
