import { shallowRef } from 'vue'
import { usePagedList } from '@/kit'
import type { ListOptions, PageAsked } from '@/kit/list'
import type { PageResult } from './request'

/**
 * A paged list that can be searched or filtered. `read` says what is wanted when it starts anew; its later pages are asked for
 * with the same words and filters, whatever was typed or picked since.
 */
export function useSearchedList<T extends object, Wanted extends object>(
  read: () => Wanted, ask: (asked: Wanted & PageAsked) => Promise<T[] | PageResult<T>>, options: ListOptions = {},
) {
  /** what the records on the screen came by */
  const shown = shallowRef<Wanted>()
  let newest = 0
  const list = usePagedList<T>(async (page, isRefresh) => {
    const mine = ++newest
    const wanted = (page.pageNo > 1 || isRefresh) && shown.value ? shown.value : read()
    const reply = await ask({ ...wanted, ...page })
    if (mine === newest) shown.value = wanted
    return reply
  }, { ends: 'empty', byId: true, ...options })
  return { ...list, shown }
}
