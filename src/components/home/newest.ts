import { reactive } from 'vue'
import { workList } from '@/api/farmWork'
import type { FeedItem } from '@/domain/feedItem'
import type { PageAsked } from '@/kit/list'
import { me } from '@/store/me'

/** The first page of each kind of record as it came last: a host that is opened anew shows it until the next one is there. */
export const newest = reactive(new Map<number, FeedItem[]>())

export const newestWorks = (asked: PageAsked) => workList({ ...asked, workerNumber: me.id, require: 'desc' })

/** Asks before there is a host, so that its first records stand there when it opens. */
export async function loadNewestWorks() {
  newest.set(0, await newestWorks({ pageNo: 1, pageSize: 8 }))
}
