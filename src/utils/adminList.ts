import { computed, shallowRef } from 'vue'
import type { PageAsked, PageResult } from '@/domain/operation'
import { onShow, usePage } from '@/kit'
import { useSearchedList } from './searchedList'

/** A list on an operator's page that can be filtered. `noFilter` is the filter that includes all records. */
export function useAdminList<T extends { id: string }, F extends object>(noFilter: F, ask: (asked: F & PageAsked) => Promise<PageResult<T>>) {
  const page = usePage()
  const filter = shallowRef(noFilter)
  const list = useSearchedList<T, F>(() => filter.value, ask, { ends: 'short' })
  const shown = computed(() => list.shown.value ?? noFilter)
  const find = (id?: string) => list.items.value.find(one => one.id === id)
  onShow(list.refresh)

  return {
    list,
    /** the current filter, or the new one while its search runs */
    filter,
    searching: computed(() => list.state.value === 'loading' && filter.value !== shown.value),
    /** Loads the list with another filter. Returns false and keeps the old filter and records if that fails. */
    async search(wanted: F) {
      filter.value = wanted
      await list.reload()
      if (shown.value === wanted) {
        page.scrollTo(0, false)
        return true
      }
      if (filter.value === wanted) filter.value = shown.value
      return false
    },
    /** Returns the record in its current state. It may be newer than the one that the user has tapped. */
    find,
    /** Reloads the list first. Another operator may have deleted the record. */
    async findAgain({ id }: { id: string }) {
      await list.refresh()
      return find(id)
    },
    drop: (id: string) => list.drop(one => one.id === id),
  }
}

export type AdminList<T extends { id: string }, F extends object> = ReturnType<typeof useAdminList<T, F>>
