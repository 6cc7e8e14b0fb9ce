import { ref, watch } from 'vue'
import { type faburen, queryPunlisherInfo } from '@/api/farmWork'
import { addPageView } from '@/api/interaction'
import type { FarmWork, Publisher } from '@/domain/farmWork'
import { FootprintKind, ViewKind } from '@/domain/mark'
import { onShow, useFollowUp, useLoaded, usePage } from '@/kit'
import { me } from '@/store/me'
import { useLoginGate } from '@/utils/loginGate'

export const isVideo = (path: string) => /\.(mp4|mov|m4v|webm|3gp)$/i.test(path)

/** Opens the chat with the publisher of a farm work. The short form doesn't ask publishers for their name or phone. */
export function useWorkChat() {
  const open = useLoginGate()
  return (work: FarmWork, publisher?: Publisher) => open('/pages/chatPages/chatPersonal/chatPersonal', {
    toUser: work.createBy, name: work.contactName || publisher?.PublisherInfo?.realName, workTile: work.workTitle, phone: work.contactPhone,
    type: 'work', workId: work.id, workloadUnit: work.workloadUnit, workQuotation: work.workQuotation,
  })
}

/** Loads a farm work and its publisher, for the farm work's page in the app and for the page of shared links. */
export function useWork(request: typeof faburen) {
  const { id } = usePage<{ id: string }>().query
  const work = useLoaded(() => request({ associationNumber: id, browseType: FootprintKind.work, createBy: me.id }))

  const publisher = ref<Publisher>()
  useFollowUp(work.value, async ({ createBy }) => {
    publisher.value = await queryPunlisherInfo({ workId: id, publisherId: createBy })
  })
  // After a login the farm work reloads and may turn out to be the user's own: without `PeopleNumber` the buttons are hidden until then
  watch(() => me.id, userId => {
    if (userId) publisher.value = { ...publisher.value, PeopleNumber: undefined }
  })

  void work.load()
  onShow(() => void addPageView({ id, type: ViewKind.work }))
  return { id, work, publisher }
}
