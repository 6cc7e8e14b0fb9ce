import { ref } from 'vue'
import type { queryPeopleById } from '@/api/farmWork'
import { addPageView } from '@/api/interaction'
import { onShow, storage, useLoaded, usePage } from '@/kit'

type Worker = { viewedByid: string; associationNumber: string; browseType: number }

const names = (joined?: string) => joined?.split(',').filter(Boolean) ?? []

/** A worker's profile, for its page in the app and for the one that shared links open; each says more of who asks. */
export function useWorker(ask: (worker: Worker) => ReturnType<typeof queryPeopleById>) {
  const { createBy, lookFarmPeopleId } = usePage().query as { createBy: string; lookFarmPeopleId: string }

  const worker = useLoaded(async () => {
    const { queryPeopleInfo: one, queryInviteStatus } = await ask({ viewedByid: createBy, associationNumber: lookFarmPeopleId, browseType: 3 })
    return one && {
      ...one,
      industryName: names(one.industryName),
      masterWorkTypeName: names(one.masterWorkTypeName),
      isInvited: Boolean(Number(queryInviteStatus)),
    }
  })

  /** user id of whoever looks; empty when signed out */
  const viewer = ref<string>()
  onShow(() => {
    void addPageView({ id: lookFarmPeopleId, type: 5 })
    // Whoever has signed in on the way is somebody else to this page
    const userId = storage.get('userid')
    if (userId !== viewer.value) void worker.load()
    viewer.value = userId
  })
  return { createBy, lookFarmPeopleId, worker, viewer }
}
