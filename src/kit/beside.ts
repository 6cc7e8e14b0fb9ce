import { getCurrentScope, onScopeDispose, watch } from 'vue'
import { me } from '@/store/me'
import { Failed } from '@/utils/outcome'
import { usePageEntry } from './page'
import { topPage } from './stack'

/**
 * Something that a page fetches beside what it lives from: choices, names, counts. What fails for want of a network is asked for
 * again by the next tap on the page, be it the one that loads the rest or the one that wants to choose. What was asked for a visitor
 * is asked for anew, or by `renew`, once they are back from the login.
 */
export function useBeside<A extends unknown[]>(load: (...asked: A) => Promise<unknown>, renew?: () => unknown) {
  const entry = usePageEntry()
  const scope = getCurrentScope()
  let again = () => {}
  const forget = () => removeEventListener('click', again)
  onScopeDispose(forget, true)

  let askedForVisitor: A | undefined
  if (scope) {
    watch(() => me.token && (!entry || entry === topPage.value), isBack => {
      if (isBack && askedForVisitor) void (renew ? renew() : ask(...askedForVisitor))
    })
  }

  async function ask(...asked: A) {
    forget()
    askedForVisitor = me.token ? undefined : asked
    try {
      await load(...asked)
    } catch (error) {
      if (error instanceof Failed && scope?.active) {
        forget()
        again = () => void ((!entry || entry === topPage.value) && ask(...asked))
        addEventListener('click', again)
      }
      throw error
    } finally {
      // Or for somebody who has turned away from the login meanwhile
      if (!me.token) askedForVisitor = asked
    }
  }
  return ask
}
