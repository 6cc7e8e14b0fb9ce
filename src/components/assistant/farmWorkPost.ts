import { queryByUserId as queryIdentity } from '@/api/chatBot'
import { addVoiceReleaseFarmWork } from '@/api/farmWork'
import { showToast, useAction, usePage } from '@/kit'
import { me } from '@/store/me'
import { Failed } from '@/utils/outcome'
import type { usePosition } from './position'

/** What no answer has come for. Sent again it is the same work, though the phone finds itself a few steps away. */
let lost: Record<string, string | number> = {}

/** Posts a sentence that asks for farm labour, while the assistant answers it. `giveBack` gets one that did not get through. */
export function useFarmWorkPost(
  { place, findAddress }: Pick<ReturnType<typeof usePosition>, 'place' | 'findAddress'>, giveBack: (sentence: string) => void = () => {},
) {
  const page = usePage()
  let isOpen = true
  /** sentences that wait for their place: who hears nothing says it again */
  const underWay = new Set<string>()
  let posted = ''
  let knowsIdentity = false

  async function publish(farmWorkContent: string) {
    const createBy = me.id
    const located = findAddress()
    const identity = await queryIdentity({ userId: createBy })
    knowsIdentity = true
    // Only merchants post in this way
    if (!identity || identity === '0' || !isOpen || underWay.has(farmWorkContent)) return
    underWay.add(farmWorkContent)
    try {
      await located
      isOpen = false
      if (lost.createBy !== createBy || lost.farmWorkContent !== farmWorkContent) {
        lost = {
          createBy,
          farmWorkContent,
          mapLongitude: place.longitude || '115.4673',
          mapLatitude: place.latitude || '35.2640',
          chineseAddress: place.location,
        }
      }
      const { success } = await addVoiceReleaseFarmWork(lost)
      lost = {}
      page.later(2000, () => (isOpen = true))
      if (!success) return
      posted = farmWorkContent
      showToast('发布成功')
    } finally {
      underWay.delete(farmWorkContent)
    }
  }

  const post = useAction((sentence: string) => publish(sentence).catch((error: unknown) => {
    isOpen = true
    if (error instanceof Failed) giveBack(sentence)
    throw error
  }), 'none')

  return { post, wasPosted: (sentence: string) => Boolean(sentence) && sentence === posted, hasIdentity: () => knowsIdentity }
}
