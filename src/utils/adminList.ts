import { computed, shallowRef } from 'vue'
import { onShow, usePage, usePagedList } from '@/kit'
import type { PageAsked } from '@/kit/list'
import { newestOnly } from './newest'

/** A list that operators filter and change. `noFilter` is one that narrows nothing. */
export function useAdminList<T extends { id: string }, F extends object>(noFilter: F, ask: (asked: F & PageAsked) => Promise<unknown>) {
  const page = usePage()
  const newest = newestOnly()
  const filter = shallowRef(noFilter)
  /** what the records on the screen came by */
  const shown = shallowRef(noFilter)
  const list = usePagedList<T>(async asked => {
    const wanted = filter.value
    try {
      const reply = await newest(ask({ ...wanted, ...asked }))
      shown.value = wanted
      return reply
    } finally {
      // After a refused search the records of before are still there, and go on as they began
      filter.value = shown.value
    }
  }, { byId: true })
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
      if (shown.value !== wanted) return false
      page.scrollTo(0, false)
      return true
    },
    /** The record as it now stands: the list may have been loaded anew since somebody tapped. */
    find: (id?: string) => list.items.value.find(one => one.id === id),
    drop(id: string) {
      list.items.value = list.items.value.filter(one => one.id !== id)
      // All that follows has moved up by one: the next page would leave one out
      if (list.state.value !== 'ended') void list.refresh()
    },
  }
}

export type AdminList<T extends { id: string }, F extends object> = ReturnType<typeof useAdminList<T, F>>
