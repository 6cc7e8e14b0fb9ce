import { computed, ref, shallowRef } from 'vue'
import type { CircleFilter, ManagedPost } from '@/domain/circle'
import { onShow, usePage, usePagedList } from '@/kit'
import type { PageAsked } from '@/kit/list'
import { newestOnly } from '@/utils/newest'

/** What the cards of posts and of reviews tell alike. */
export type AdminRecord = Pick<ManagedPost, 'id' | 'content' | 'images' | 'videos' | 'phone' | 'approvalTime' | 'createTime'>

export const emptyFilter = (): CircleFilter => ({ createTimeBegin: '', createTimeEnd: '', state: '', content: '', dataId: '', createBy: '', phone: '' })

/** A list that operators filter and delete from; `adminList.vue` draws it. */
export function useAdminList<T extends AdminRecord>(ask: (asked: CircleFilter & PageAsked) => Promise<unknown>) {
  const page = usePage()
  const newest = newestOnly()
  const wanted = shallowRef(emptyFilter())
  /** what the records on the screen came by */
  const shown = shallowRef(wanted.value)
  const list = usePagedList<T>(async asked => {
    const filter = wanted.value
    try {
      const reply = await newest(ask({ ...filter, ...asked }))
      shown.value = filter
      return reply
    } finally {
      // After a refused search the records of before are still there, and go on as they began
      wanted.value = shown.value
    }
  }, { byId: true })

  const filtering = ref(false)
  /** id of the record that is about to be deleted */
  const doomed = ref('')

  onShow(() => {
    filtering.value = false
    return list.refresh()
  })

  return {
    list,
    filtering,
    searching: computed(() => list.state.value === 'loading' && wanted.value !== shown.value),
    doomed,
    async search(filter: CircleFilter) {
      wanted.value = filter
      await list.reload()
      if (shown.value !== filter) return
      page.scrollTo(0, false)
      filtering.value = false
    },
    drop(id: string) {
      list.items.value = list.items.value.filter(one => one.id !== id)
      // All that follows has moved up by one: the next page would leave one out
      if (list.state.value !== 'ended') void list.refresh()
    },
  }
}

export type AdminList<T extends AdminRecord> = ReturnType<typeof useAdminList<T>>
