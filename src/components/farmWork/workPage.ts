import { ref, watch } from 'vue'
import { type faburen, queryPunlisherInfo } from '@/api/farmWork'
import { addPageView } from '@/api/interaction'
import type { Publisher } from '@/domain/farmWork'
import { FootprintKind, ViewKind } from '@/domain/mark'
import { onShow, useLoaded, usePage } from '@/kit'
import { me } from '@/store/me'

/** Whether a stored file is a film rather than a picture. */
export const isFilm = (path: string) => /\.(mp4|mov|m4v|webm|3gp)$/i.test(path)

/** A farm work with who has posted it, for its page in the app and for the one that shared links open. */
export function useWork(ask: typeof faburen) {
  const { id } = usePage<{ id: string }>().query
  const work = useLoaded(() => ask({ associationNumber: id, browseType: FootprintKind.work, createBy: me.id }))

  const publisher = ref<Publisher>()
  watch(work.value, async one => {
    if (one) publisher.value = await queryPunlisherInfo({ workId: id, publisherId: one.createBy })
  })
  // The work is asked for anew, and may be their own: until then whoever has signed in is offered nothing
  watch(() => me.id, person => {
    if (person) publisher.value = { ...publisher.value, PeopleNumber: undefined }
  })

  void work.load()
  onShow(() => void addPageView({ id, type: ViewKind.work }))
  return { id, work, publisher }
}
