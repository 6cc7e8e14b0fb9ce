import { computed, ref, type Ref } from 'vue'
import { Failed, isOutcome } from '@/utils/outcome'

export interface PageAsked {
  pageNo: number
  pageSize: number
}

/** `refused` and `offline` ask again for the same page at the next pull or scroll */
type ListState = 'waiting' | 'loading' | 'ended' | 'refused' | 'offline'

/** Operations answer a page with its records, a plain list, or nothing at all. */
function read(reply: unknown, asked: PageAsked): { records: unknown[]; last: boolean } {
  const page = (Array.isArray(reply) ? { records: reply } : reply) as { records?: unknown; pages?: unknown } | null | undefined
  const records = Array.isArray(page?.records) ? page.records : []
  return { records, last: records.length < asked.pageSize || Number(page?.pages ?? Infinity) <= asked.pageNo }
}

/**
 * A list that comes page by page. `reload` starts it anew, `more` brings the next page;
 * `components/pagedList` draws it and asks for more by itself.
 */
export function usePagedList<T extends object>(ask: (page: PageAsked) => Promise<unknown>, { pageSize = 10 } = {}) {
  const items = ref([]) as Ref<T[]>
  const state = ref<ListState>('waiting')
  let pageNo = 0
  let newest = 0

  async function load(page: number) {
    const mine = ++newest
    state.value = 'loading'
    let next: ListState = 'refused'
    try {
      const asked = { pageNo: page, pageSize }
      const { records, last } = read(await ask(asked), asked)
      if (mine !== newest) return
      if (page === 1) items.value = records as T[]
      else items.value.push(...(records as T[]))
      pageNo = page
      next = last ? 'ended' : 'waiting'
    } catch (error) {
      if (error instanceof Failed) next = 'offline'
      if (!isOutcome(error)) throw error
    } finally {
      if (mine === newest) state.value = next
    }
  }

  return {
    items,
    state,
    /** nothing came, and nothing is under way */
    empty: computed(() => state.value !== 'loading' && !items.value.length),
    reload: () => load(1),
    more: async () => {
      if (state.value !== 'loading' && state.value !== 'ended') await load(pageNo + 1)
    },
  }
}

export type PagedList<T extends object = object> = ReturnType<typeof usePagedList<T>>
