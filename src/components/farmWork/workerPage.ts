import { ref } from 'vue'
import { queryPeopleById } from '@/api/farmWork'
import { addPageView } from '@/api/interaction'
import { onShow, storage, useLoaded, usePage } from '@/kit'

const namesOf = (text?: string) => (text ? text.split(',') : [])

/** A worker's CV, for its page in the app and for the one that shared links open; `viewer` says who looks, and from where. */
export function useWorker(viewer: () => Pick<Parameters<typeof queryPeopleById>[0] & object, 'mapLongitudePerson' | 'mapLatitudePerson' | 'createBy'>) {
  const { createBy, lookFarmPeopleId, flag } = usePage<{ createBy: string; lookFarmPeopleId: string; flag?: string }>().query
  const invited = ref(flag === '1')

  const worker = useLoaded(async () => {
    const { queryPeopleInfo: one, queryInviteStatus } = await queryPeopleById({
      viewedByid: createBy, associationNumber: lookFarmPeopleId, browseType: 3, ...viewer(),
    })
    invited.value = Boolean(storage.get('userid')) && Number(queryInviteStatus) !== 0
    return one && { ...one, createBy, lookFarmPeopleId, industryName: namesOf(one.industryName), masterWorkTypeName: namesOf(one.masterWorkTypeName) }
  })

  let person: unknown
  onShow(() => {
    void addPageView({ id: lookFarmPeopleId, type: 5 })
    // Whoever has signed in on the way may have invited this worker before
    const userId = storage.get('userid')
    if (userId !== person) void worker.load()
    person = userId
  })
  return { createBy, lookFarmPeopleId, worker, invited }
}

export type Worker = NonNullable<ReturnType<typeof useWorker>['worker']['value']['value']>
