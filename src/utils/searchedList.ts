import { shallowRef } from 'vue'
import type { PageAsked, PageResult } from '@/domain/operation'
import { usePagedList } from '@/kit'
import type { ListOptions } from '@/kit/list'

/**
 * A paged list with a search or filter. `read` returns the current search. Later pages use the search of the first page, even if the
 * user has changed the form since.
 */
export function useSearchedList<T extends object, Wanted extends object>(
  read: () => Wanted, ask: (asked: Wanted & PageAsked) => Promise<T[] | PageResult<T>>, options: ListOptions<T> = {},
) {
  /** the search whose records are shown */
  const shown = shallowRef<Wanted>()
  let newest = 0
  const list = usePagedList<T>(async (page, isRefresh) => {
    const mine = ++newest
    const wanted = (page.pageNo > 1 || isRefresh) && shown.value ? shown.value : read()
    const reply = await ask({ ...wanted, ...page })
    if (mine === newest) shown.value = wanted
    return reply
  }, { ends: 'empty', ...options })
  return { ...list, shown }
}
