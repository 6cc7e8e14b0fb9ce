import { computed, onScopeDispose, ref } from 'vue'

/** All numbers from `from` down to `to`. */
export const numbersDown = (from: number, to: number) => Array.from({ length: from - to + 1 }, (_, index) => from - index)

/**
 * Shows the given numbers for a second each. `left` is undefined before and after that.
 * Vant's `useCountDown` would keep slow phones busy: it checks the time for each frame of the screen.
 */
export function useCountdown() {
  const numbers = ref<number[]>([])
  let clock: ReturnType<typeof setInterval> | undefined
  const stop = () => {
    clearInterval(clock)
    numbers.value = []
  }
  onScopeDispose(stop)

  return {
    left: computed(() => numbers.value[0]),
    start(all: number[], ended?: () => void) {
      stop()
      numbers.value = all
      const started = Date.now()
      clock = setInterval(() => {
        // Phones stop the clock while the user reads the SMS in another app
        numbers.value = all.slice(Math.round((Date.now() - started) / 1000))
        if (numbers.value.length) return
        stop()
        ended?.()
      }, 1000)
    },
    stop,
  }
}
