import { usePagedList } from '@/kit'
import type { PageAsked } from '@/kit/list'
import { newestOnly } from '@/utils/newest'

/**
 * A paged list that can be searched or filtered. `read` says what is wanted when it starts anew; its later pages are asked for
 * with the same words and filters, whatever was typed or picked since.
 */
export function useSearchedList<T extends object, Wanted extends object>(read: () => Wanted, ask: (asked: Wanted & PageAsked) => Promise<T[]>, pageSize = 10) {
  const newest = newestOnly()
  let shown: Wanted
  return usePagedList<T>(async page => {
    const wanted = page.pageNo === 1 ? read() : shown
    const records = await newest(ask({ ...wanted, ...page }))
    shown = wanted
    return records
  }, { pageSize, ends: 'empty', byId: true })
}
