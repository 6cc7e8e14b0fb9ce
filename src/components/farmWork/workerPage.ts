import { computed, ref } from 'vue'
import { queryPeopleById } from '@/api/farmWork'
import { addPageView } from '@/api/interaction'
import type { WorkerItem } from '@/domain/feedItem'
import { FootprintKind, ViewKind } from '@/domain/mark'
import { onShow, useLoaded, usePage } from '@/kit'
import { me } from '@/store/me'

const namesOf = (text?: string) => (text ? text.split(',') : [])

/** Loads a worker's profile, for its page in the app and for the page of shared links. `viewer` returns the user's id and position. */
export function useWorker(viewer: () => Pick<Parameters<typeof queryPeopleById>[0] & object, 'mapLongitudePerson' | 'mapLatitudePerson' | 'createBy'>) {
  const { createBy, lookFarmPeopleId, flag } = usePage<{ createBy: string; lookFarmPeopleId: string; flag?: string }>().query
  const invited = ref(flag === '1')

  const worker = useLoaded(async () => {
    const { queryPeopleInfo: profile, queryInviteStatus } = await queryPeopleById({
      viewedByid: createBy, associationNumber: lookFarmPeopleId, browseType: FootprintKind.worker, ...viewer(),
    })
    invited.value = Boolean(me.id && queryInviteStatus)
    return profile && {
      ...profile, createBy, lookFarmPeopleId, industryName: namesOf(profile.industryName), masterWorkTypeName: namesOf(profile.masterWorkTypeName),
    }
  })

  void worker.load()
  onShow(() => void addPageView({ id: lookFarmPeopleId, type: ViewKind.worker }))
  /** Worker for the bar at the bottom. The bar shows while the profile loads, but not if the worker no longer exists. */
  const contactWorker = computed((): ContactWorker | undefined =>
    worker.value.value ?? (worker.state.value === 'loading' ? { createBy, lookFarmPeopleId } : undefined))
  return { createBy, lookFarmPeopleId, worker, contactWorker, invited }
}

export type ContactWorker = Omit<WorkerItem, 'industryName' | 'masterWorkTypeName'> & { createBy: string; lookFarmPeopleId: string; phone?: string }
