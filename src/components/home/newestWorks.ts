import { reactive } from 'vue'
import { workList } from '@/api/farmWork'
import type { FeedItem } from '@/domain/feedItem'
import type { PageAsked } from '@/domain/operation'
import { me } from '@/store/me'

/** Cache of the first page of each list in `swiper-list-item.vue`, by tab. A reopened list shows it until the new page has loaded. */
export const firstPages = reactive(new Map<number, FeedItem[]>())

export const newestWorks = (request: PageAsked) => workList({ ...request, workerNumber: me.id, require: 'desc' })

/** Fills the cache before the list opens. */
export async function loadNewestWorks() {
  firstPages.set(0, await newestWorks({ pageNo: 1, pageSize: 8 }))
}
