import { reactive, ref } from 'vue'
import { Failed } from './outcome'
import { showToast } from './toast'

/** A record of a list is the same one after the list was loaded again. Some have their id in another field. */
const recordOf = (args: unknown[]) => args.map(one => (one as { id?: unknown } | undefined)?.id ?? JSON.stringify(one)).join()

/**
 * Wraps the handler of a tap. `lock` says which further taps are ignored: all until the handler has finished (`running`), only those for the
 * same record of a list (`each`), all for at least this many milliseconds, or none (`none`: for what must never be ignored, like the release
 * of a button, and what may never finish, like choosing a picture). After an error the button works again at once. Without a network a
 * toast says so. A handler that closes its page a moment later waits for that moment, so that nothing is sent twice meanwhile.
 */
export function useAction<A extends unknown[]>(run: (...args: A) => unknown, lock: 'running' | 'each' | 'none' | number = 'running') {
  const running = reactive(new Set<unknown>())
  const timerRuns = ref(false)

  async function action(...args: A) {
    const tap = lock === 'none' ? Symbol() : lock === 'each' ? recordOf(args) : 'any'
    if (running.has(tap) || timerRuns.value) return
    running.add(tap)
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
      running.delete(tap)
    }
  }

  return Object.defineProperties(action, {
    running: { get: () => running.size > 0 },
    locked: { get: () => running.size > 0 || timerRuns.value },
  }) as typeof action & {
    /** the handler has not finished yet */
    readonly running: boolean
    /** another tap would be ignored */
    readonly locked: boolean
  }
}
