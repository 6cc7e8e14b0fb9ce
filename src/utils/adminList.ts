import { computed, shallowRef } from 'vue'
import { onShow, usePage } from '@/kit'
import type { PageAsked } from '@/kit/list'
import type { PageResult } from './request'
import { useSearchedList } from './searchedList'

/** A list that operators filter and change. `noFilter` is one that narrows nothing. */
export function useAdminList<T extends { id: string }, F extends object>(noFilter: F, ask: (asked: F & PageAsked) => Promise<PageResult<T>>) {
  const page = usePage()
  const filter = shallowRef(noFilter)
  const list = useSearchedList<T, F>(() => filter.value, ask, { ends: 'short' })
  const shown = computed(() => list.shown.value ?? noFilter)
  onShow(list.refresh)

  return {
    list,
    /** the filter in force, or the one that is being tried */
    filter,
    searching: computed(() => list.state.value === 'loading' && filter.value !== shown.value),
    /** Starts anew under another filter, and answers whether that was possible. */
    async search(wanted: F) {
      filter.value = wanted
      await list.reload()
      if (shown.value === wanted) {
        page.scrollTo(0, false)
        return true
      }
      // After a refused search the records of before are still there, and go on as they began
      if (filter.value === wanted) filter.value = shown.value
      return false
    },
    /** The record as it now stands: the list may have been loaded anew since somebody tapped. */
    find: (id?: string) => list.items.value.find(one => one.id === id),
    drop: (id: string) => list.drop(one => one.id === id),
  }
}

export type AdminList<T extends { id: string }, F extends object> = ReturnType<typeof useAdminList<T, F>>
