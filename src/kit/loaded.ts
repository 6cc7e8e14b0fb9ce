import { ref, shallowRef } from 'vue'
import { Failed, isOutcome, type LoadFault } from './outcome'
import { holdsNothing } from './records'
import { useRetryOnTap } from './retryOnTap'

/** `empty`: the server has answered without a record */
type LoadState = 'loading' | 'loaded' | 'empty' | LoadFault

/**
 * Loads the record that a page shows, or a short list without pages. The old value stays until a newer one has arrived.
 * `controls/loadedPart` draws the value, or a placeholder while it is missing. After a network error the next tap on the page loads it again.
 */
export function useLoaded<T extends object>(ask: () => Promise<T | undefined>) {
  const value = shallowRef<T>()
  const state = ref<LoadState>('loading')
  let newest = 0

  const attempt = useRetryOnTap(async () => {
    const mine = ++newest
    if (!value.value) state.value = 'loading'
    try {
      const answer = await ask()
      if (mine !== newest) return
      value.value = holdsNothing(answer) ? undefined : answer
      state.value = value.value ? 'loaded' : 'empty'
    } catch (error) {
      if (!isOutcome(error)) throw error
      if (mine !== newest) return
      if (!value.value) state.value = error instanceof Failed ? 'offline' : 'refused'
      throw error
    }
  })
  async function load() {
    try {
      await attempt()
    } catch (error) {
      if (!isOutcome(error)) throw error
    }
  }

  return { value, state, load }
}

export type Loaded<T extends object> = ReturnType<typeof useLoaded<T>>
