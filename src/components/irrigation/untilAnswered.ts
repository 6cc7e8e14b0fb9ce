import { usePage } from '@/kit'
import { Failed } from '@/utils/outcome'

/** Asks again and again until there is a network for it, as long as the page lives. */
export function useUntilAnswered() {
  const page = usePage()
  return async (ask: () => Promise<unknown>) => {
    for (let answered = false; !answered;) {
      try {
        await ask()
        answered = true
      } catch (error) {
        if (!(error instanceof Failed)) throw error
        await page.wait(1000)
      }
    }
  }
}
