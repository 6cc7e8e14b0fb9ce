import { getCurrentScope, onScopeDispose, watch, type WatchSource } from 'vue'
import { me } from '@/store/me'
import { Failed } from './outcome'
import { usePageEntry } from './page'
import { topPage } from './stack'

/**
 * For functions that load data. If `load` fails without a network, the next tap anywhere on the page calls it again. After a visitor has
 * logged in, the data is loaded again by `renew`, or by `load` if there is no `renew`.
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

/**
 * Loads what belongs to a record, each time that one has loaded. After a network error, the next tap loads it again. After a login, the record itself
 * loads again.
 */
export function useFollowUp<T extends object>(record: WatchSource<T | undefined>, load: (record: T) => Promise<unknown>) {
  const attempt = useRetryOnTap(load, () => {})
  watch(record, one => one && attempt(one), { immediate: true })
}
