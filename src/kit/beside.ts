import { getCurrentScope, onScopeDispose } from 'vue'
import { Failed } from '@/utils/outcome'
import { usePageEntry } from './page'
import { topPage } from './stack'

/**
 * Something that a page fetches beside what it lives from: choices, names, counts. What fails for want of a network is asked for
 * again by the next tap on the page, be it the one that loads the rest or the one that wants to choose.
 */
export function useBeside<A extends unknown[]>(load: (...asked: A) => Promise<unknown>) {
  const entry = usePageEntry()
  const scope = getCurrentScope()
  let again = () => {}
  const forget = () => removeEventListener('click', again)
  onScopeDispose(forget, true)

  async function ask(...asked: A) {
    forget()
    try {
      await load(...asked)
    } catch (error) {
      if (error instanceof Failed && scope?.active) {
        forget()
        again = () => void ((!entry || entry === topPage.value) && ask(...asked))
        addEventListener('click', again)
      }
      throw error
    }
  }
  return ask
}
