import { computed, ref } from 'vue'
import { queryPeopleById } from '@/api/farmWork'
import { addPageView } from '@/api/interaction'
import type { WorkerItem } from '@/domain/feedItem'
import { FootprintKind, ViewKind } from '@/domain/mark'
import { onShow, useLoaded, usePage } from '@/kit'
import { me } from '@/store/me'

const namesOf = (text?: string) => (text ? text.split(',') : [])

/** A worker's CV, for its page in the app and for the one that shared links open; `viewer` says who looks, and from where. */
export function useWorker(viewer: () => Pick<Parameters<typeof queryPeopleById>[0] & object, 'mapLongitudePerson' | 'mapLatitudePerson' | 'createBy'>) {
  const { createBy, lookFarmPeopleId, flag } = usePage<{ createBy: string; lookFarmPeopleId: string; flag?: string }>().query
  const invited = ref(flag === '1')

  const worker = useLoaded(async () => {
    const { queryPeopleInfo: one, queryInviteStatus } = await queryPeopleById({
      viewedByid: createBy, associationNumber: lookFarmPeopleId, browseType: FootprintKind.worker, ...viewer(),
    })
    invited.value = Boolean(me.id && queryInviteStatus)
    return one && { ...one, createBy, lookFarmPeopleId, industryName: namesOf(one.industryName), masterWorkTypeName: namesOf(one.masterWorkTypeName) }
  })

  void worker.load()
  onShow(() => void addPageView({ id: lookFarmPeopleId, type: ViewKind.worker }))
  /** Whom the bar below is about: it is there before the profile has come, but not for a worker who is gone. */
  const wanted = computed((): Wanted | undefined =>
    worker.value.value ?? (worker.state.value === 'loading' ? { createBy, lookFarmPeopleId } : undefined))
  return { createBy, lookFarmPeopleId, worker, wanted, invited }
}

export type Wanted = Omit<WorkerItem, 'industryName' | 'masterWorkTypeName'> & { createBy: string; lookFarmPeopleId: string; phone?: string }
