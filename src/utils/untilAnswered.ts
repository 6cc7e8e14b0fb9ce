import { usePage } from '@/kit'
import { Failed } from '@/kit/outcome'

/** Repeats a request until there is a network. */
export async function untilAnswered<T>(ask: () => Promise<T>, wait = () => new Promise<void>(done => setTimeout(done, 3000))): Promise<T> {
  try {
    return await ask()
  } catch (error) {
    if (!(error instanceof Failed)) throw error
    await wait()
    return untilAnswered(ask, wait)
  }
}

/** The same, but it ends when the page closes. */
export function useUntilAnswered() {
  const page = usePage()
  return <T>(ask: () => Promise<T>) => untilAnswered(ask, () => page.wait(1000))
}
