import { computed, ref, type Ref } from 'vue'
import type { PageAsked } from '@/domain/operation'
import { Failed, isOutcome, type LoadFault } from './outcome'
import { recordsOf } from './records'
import { useRetryOnTap } from './retryOnTap'
import { showToast } from './toast'
import { usePageEntry } from './page'

/** After `refused` and `offline` the next scroll or pull-down requests the same page again. */
type ListState = 'waiting' | 'loading' | 'ended' | LoadFault

export interface ListOptions<T> {
  pageSize?: number
  /**
   * Which response ends the list: a page with fewer records than requested or with the last page number (`short`), an `empty` page, or
   * already the first response, because it has the `whole` list.
   */
  ends?: 'short' | 'empty' | 'whole'
  /** Returns what tells a record from all others; without it, the record's `id` does. */
  idOf?: (record: T) => PropertyKey | undefined
}

/**
 * A list that is loaded page by page. `controls/pagedList` draws it and calls `more` when the user scrolls near its end.
 *
 * - `reload` loads the first page again.
 * - `restart` does the same for other records, such as those of another tab: it removes the old ones first and scrolls up to `top`.
 * - `refresh` loads all pages so far again in one request, so that the scroll position stays.
 */
export function usePagedList<T extends object>(
  ask: (page: PageAsked, isRefresh: boolean) => Promise<unknown>,
  { pageSize = 10, ends = 'short', idOf = record => (record as { id?: string }).id }: ListOptions<T> = {},
) {
  const entry = usePageEntry()
  const items = ref([]) as Ref<T[]>
  const state = ref<ListState>('waiting')
  let pageNo = 0
  let newest = 0
  /** ids of the last page if it had no new records */
  let known = ''
  /** number of records that the server had at the last request, if it says so */
  let total = NaN

  function isLast(reply: unknown, count: number, asked: PageAsked, hadEnded: boolean) {
    // After a refresh of an ended list, a full page means that records were added and more may follow
    if (ends === 'empty') return !count || (hadEnded && count < asked.pageSize)
    if (ends === 'whole') return true
    const pages = (reply as { pages?: unknown } | null | undefined)?.pages
    return count < asked.pageSize || Number(pages ?? Infinity) <= asked.pageNo
  }

  /** Whether the list, or `added`, already holds this record. */
  const has = (record: T, added: T[] = []) => [...items.value, ...added].some(one => idOf(one) === idOf(record))

  /** Requests page `page`, or the first `pages` pages at once. */
  const attempt = useRetryOnTap(async (page: number, pages: number, isRefresh: boolean) => {
    const mine = ++newest
    const hadEnded = state.value === 'ended'
    state.value = 'loading'
    let next: ListState = 'refused'
    try {
      const asked = { pageNo: page, pageSize: pageSize * pages }
      const reply = await ask(asked, isRefresh)
      if (mine !== newest) return
      const records = recordsOf<T>(reply)
      // The next page repeats records if the server has added new ones on top
      const added = page === 1 ? records : records.filter(one => !idOf(one) || !has(one))
      const count = Number((reply as { total?: unknown } | null | undefined)?.total)
      // Records have left the list, so that later ones have moved up to the pages before this one
      for (let before = Math.min(page - 1, Math.ceil(count / pageSize)); before > 0 && count < total; before--) {
        const earlier = recordsOf<T>(await ask({ pageNo: before, pageSize }, true))
        if (mine !== newest) return
        added.unshift(...earlier.filter(one => !has(one, added)))
        if (earlier[0] && has(earlier[0])) break
      }
      total = count
      if (page === 1) items.value = records
      else items.value.push(...added)
      pageNo = page + pages - 1
      const repeated = added.length ? '' : records.map(idOf).sort().join()
      // A server that ignores the page number would be asked for ever
      const isStuck = repeated && repeated === known
      known = repeated
      next = isStuck || isLast(reply, records.length, asked, hadEnded && pages > 1) ? 'ended' : 'waiting'
    } catch (error) {
      if (mine !== newest && isOutcome(error)) return
      if (error instanceof Failed) next = 'offline'
      throw error
    } finally {
      if (mine === newest) state.value = next
    }
  }, () => refresh())
  async function load(page: number, pages = 1, isRefresh = false) {
    try {
      await attempt(page, pages, isRefresh)
    } catch (error) {
      if (!isOutcome(error)) throw error
    }
  }

  async function reload() {
    await load(1)
    // The list still shows the old records, so tell the user that the reload has failed
    if (state.value === 'offline' && items.value.length) showToast('暂无网络连接')
  }

  const refresh = () => load(1, Math.max(1, pageNo), true)

  return {
    items,
    idOf,
    state,
    /** there are no records, and none are being loaded */
    empty: computed(() => state.value !== 'loading' && !items.value.length),
    reload,
    restart(top = 0) {
      const scroller = entry?.scroller
      scroller?.scrollTo({ top: Math.min(scroller.scrollTop, top), behavior: 'instant' })
      items.value = []
      return reload()
    },
    refresh,
    /** Removes records that were deleted. The later pages have moved up by that, so the list is loaded again. */
    drop(isGone: (record: T) => boolean) {
      items.value = items.value.filter(one => !isGone(one))
      if (state.value !== 'ended') void refresh()
    },
    more: async () => {
      if (state.value !== 'loading' && state.value !== 'ended') await load(items.value.length ? pageNo + 1 : 1)
    },
  }
}

export type PagedList<T extends object = object> = ReturnType<typeof usePagedList<T>>
