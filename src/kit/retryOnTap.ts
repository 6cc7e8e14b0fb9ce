import { getCurrentScope, onScopeDispose, watch } from 'vue'
import { me } from '@/store/me'
import { Failed } from '@/utils/outcome'
import { usePageEntry } from './page'
import { topPage } from './stack'

/**
 * For requests whose result a page can do without at first, such as options, names or counts. If one fails for want of a network,
 * the next tap anywhere on the page sends it again. If it was sent for a visitor, it is sent again, or `renew` is called, after a login.
 */
export function useRetryOnTap<A extends unknown[]>(load: (...asked: A) => Promise<unknown>, renew?: () => unknown) {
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
      // The user may also have logged out, or closed the login page, while the request ran
      if (!me.token) askedForVisitor = asked
    }
  }
  return ask
}
