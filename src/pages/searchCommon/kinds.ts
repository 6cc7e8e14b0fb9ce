import { peopleList, workList } from '@/api/farmWork'
import { queryComprehensiveList } from '@/api/homeSearch'
import { mationList } from '@/api/machinery'
import { amachineryList } from '@/api/order'
import { SearchStore } from '@/api/storeSearch'
import type { FeedItem } from '@/domain/feedItem'
import { FilterForm, type ListFilter } from '@/domain/listFilter'
import { me } from '@/store/me'
import { personPosition } from '@/utils/personPosition'

interface Kind {
  label: string
  code: number
  /** The filter sheet's form. A kind without it has no filter button. */
  filter?: FilterForm
  find: (asked: ListFilter) => Promise<FeedItem[]>
}

/** The kinds of search results. Fields that a kind adds to the filter stay there until the user resets the filter. */
export const kinds: Kind[] = [
  {
    label: '综合',
    code: 0,
    // The server takes `pageNo` as the number of results
    find: asked => queryComprehensiveList({ searchTerm: asked.searchValue, userId: me.id, pageSize: 1, pageNo: 40 }),
  },
  { label: '农活', code: 4, filter: FilterForm.price, find: asked => workList(Object.assign(asked, { workerNumber: me.id })) },
  {
    label: '农人',
    code: 3,
    filter: FilterForm.price,
    find: asked => peopleList(Object.assign(asked, { createBy: me.id })),
  },
  { label: '农机', code: 6, filter: FilterForm.priceAndDistance, find: asked => mationList(Object.assign(asked, { createBy: me.id, ...personPosition() })) },
  { label: '农资', code: 5, filter: FilterForm.price, find: asked => amachineryList(asked) },
  { label: '店铺', code: 7, find: asked => SearchStore({ searchTerm: asked.searchValue, pageSize: 40, pageNo: 1 }) },
]
