import { computed, ref, type Ref } from 'vue'
import { Failed, isOutcome, type Missed } from '@/utils/outcome'
import { recordsOf } from '@/utils/records'
import { useBeside } from './beside'
import { showToast } from './notice'
import { usePageEntry } from './page'

export interface PageAsked {
  pageNo: number
  pageSize: number
}

/** `refused` and `offline` ask again for the same page at the next pull or scroll */
type ListState = 'waiting' | 'loading' | 'ended' | Missed

export interface ListOptions {
  pageSize?: number
  /** What ends the list: a `short` page or the last page number, only an `empty` page, or the first answer, which brings it `whole`. */
  ends?: 'short' | 'empty' | 'whole'
  /** Records that `id` tells apart: what was added on top since has moved some on to the next page, where they come once more. */
  byId?: boolean
}

/**
 * A list that comes page by page. `reload` starts it anew; `restart` does so for other records: it clears away those that show, and the
 * page goes back to its top, or to `top` where the list begins further down.
 * `more` brings the next page, `refresh` fetches what is there once more, in one request, so that the person stays at their place.
 * `controls/pagedList` draws it and asks for more by itself.
 */
export function usePagedList<T extends object>(ask: (page: PageAsked, isRefresh: boolean) => Promise<unknown>, { pageSize = 10, ends = 'short', byId = false }: ListOptions = {}) {
  const entry = usePageEntry()
  const items = ref([]) as Ref<T[]>
  const state = ref<ListState>('waiting')
  let pageNo = 0
  let newest = 0

  function isLast(reply: unknown, count: number, asked: PageAsked, hadEnded: boolean) {
    // A list that had ended goes on only once it has outgrown what was asked for
    if (ends === 'empty') return !count || (hadEnded && count < asked.pageSize)
    if (ends === 'whole') return true
    const pages = (reply as { pages?: unknown } | null | undefined)?.pages
    return count < asked.pageSize || Number(pages ?? Infinity) <= asked.pageNo
  }

  const isNew = (record: { id?: unknown }) => !byId || record.id === undefined || !items.value.some((one: { id?: unknown }) => one.id === record.id)

  /** Asks for the next page, or for `pages` of them at once from the start. */
  const attempt = useBeside(async (page: number, pages: number, isRefresh: boolean) => {
    const mine = ++newest
    const hadEnded = state.value === 'ended'
    state.value = 'loading'
    let next: ListState = 'refused'
    try {
      const asked = { pageNo: page, pageSize: pageSize * pages }
      const reply = await ask(asked, isRefresh)
      if (mine !== newest) return
      const records = recordsOf<T>(reply)
      if (page === 1) items.value = records
      else items.value.push(...records.filter(isNew))
      pageNo = page + pages - 1
      next = isLast(reply, records.length, asked, hadEnded && pages > 1) ? 'ended' : 'waiting'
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
    // The records of before would pass for what was asked for
    if (state.value === 'offline' && items.value.length) showToast('暂无网络连接')
  }

  const refresh = () => load(1, Math.max(1, pageNo), true)

  return {
    items,
    state,
    /** nothing came, and nothing is under way */
    empty: computed(() => state.value !== 'loading' && !items.value.length),
    reload,
    restart(top = 0) {
      const scroller = entry?.scroller
      scroller?.scrollTo({ top: Math.min(scroller.scrollTop, top), behavior: 'instant' })
      items.value = []
      return reload()
    },
    refresh,
    /** Takes out what is gone. All that follows has moved up by one, and the next page would leave one out. */
    drop(isGone: (record: T) => boolean) {
      items.value = items.value.filter(one => !isGone(one))
      if (state.value !== 'ended') void refresh()
    },
    more: async () => {
      // An emptied list whose first page has not come yet begins with it
      if (state.value !== 'loading' && state.value !== 'ended') await load(items.value.length ? pageNo + 1 : 1)
    },
  }
}

export type PagedList<T extends object = object> = ReturnType<typeof usePagedList<T>>
