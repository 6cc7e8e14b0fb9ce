import { ref, shallowRef } from 'vue'
import { Failed, isOutcome, type Missed } from '@/utils/outcome'
import { useBeside } from './beside'

/** `empty`: an answer came, with nothing in it */
type LoadState = 'loading' | 'loaded' | 'empty' | Missed

/** Nothing at all, an empty list, or the bare envelope in which nothing came. */
function holdsNothing(value: unknown) {
  if (typeof value !== 'object' || value === null) return true
  return Array.isArray(value) ? !value.length : !Object.keys(value).length || ('success' in value && 'code' in value)
}

/**
 * The one record, or the few, from which a page lives. `load` fetches it, when the page opens or whenever it shows;
 * what is there stays until something newer has come. `controls/loadedPart` draws it, and how it stands until then.
 * After a lost network one tap anywhere on the page loads all that is missing.
 */
export function useLoaded<T extends object>(ask: () => Promise<T | undefined>) {
  const value = shallowRef<T>()
  const state = ref<LoadState>('loading')
  let newest = 0

  const attempt = useBeside(async () => {
    const mine = ++newest
    if (!value.value) state.value = 'loading'
    try {
      const answer = await ask()
      if (mine !== newest) return
      value.value = holdsNothing(answer) ? undefined : answer
      state.value = value.value ? 'loaded' : 'empty'
    } catch (error) {
      if (!isOutcome(error)) throw error
      if (mine !== newest || value.value) return
      state.value = error instanceof Failed ? 'offline' : 'refused'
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
