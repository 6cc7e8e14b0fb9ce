import { usePage } from '@/kit'
import { Failed } from './outcome'

/** Repeats a request until there is a network, or the page closes. */
export function useUntilAnswered(wait = 1000) {
  const page = usePage()
  return async function untilAnswered<T>(ask: () => Promise<T>): Promise<T> {
    try {
      return await ask()
    } catch (error) {
      if (!(error instanceof Failed)) throw error
      await page.wait(wait)
      return untilAnswered(ask)
    }
  }
}
