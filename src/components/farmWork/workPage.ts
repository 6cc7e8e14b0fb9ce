import { ref } from 'vue'
import { type faburen, queryPunlisherInfo } from '@/api/farmWork'
import { addPageView } from '@/api/interaction'
import type { Publisher } from '@/domain/farmWork'
import { onShow, storage, useLoaded, usePage } from '@/kit'

/** A farm work with who has posted it, for its page in the app and for the one that shared links open. */
export function useWork(ask: typeof faburen) {
  const { id } = usePage<{ id: string }>().query
  const work = useLoaded(() => ask({ associationNumber: id, browseType: 2, createBy: storage.get('userid') }))
  const publisher = ref<Publisher>()

  async function load() {
    await work.load()
    const publisherId = work.value.value?.createBy
    if (publisherId) publisher.value = await queryPunlisherInfo({ workId: id, publisherId })
  }

  let viewer: unknown
  onShow(() => {
    void addPageView({ id, type: 4 })
    // Whoever has signed in on the way sees what is theirs
    const userId = storage.get('userid')
    if (userId !== viewer) void load()
    viewer = userId
  })
  return { id, work, publisher, load }
}
