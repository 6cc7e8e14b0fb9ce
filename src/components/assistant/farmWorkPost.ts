import { queryByUserId as queryIdentity } from '@/api/chatBot'
import { addVoiceReleaseFarmWork } from '@/api/farmWork'
import { showToast, useAction, usePage } from '@/kit'
import { me } from '@/store/me'
import type { usePosition } from './position'

/** Posts a sentence that asks for farm labour, while the assistant answers it. */
export function useFarmWorkPost({ place, findAddress }: Pick<ReturnType<typeof usePosition>, 'place' | 'findAddress'>) {
  const page = usePage()
  let isOpen = true
  /** sentences that wait for their place: who hears nothing says it again */
  const underWay = new Set<string>()
  let posted = ''
  let knowsIdentity = false

  const post = useAction(async (farmWorkContent: string) => {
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
      const { success } = await addVoiceReleaseFarmWork({
        createBy,
        farmWorkContent,
        mapLongitude: place.longitude || '115.4673',
        mapLatitude: place.latitude || '35.2640',
        chineseAddress: place.location,
      })
      if (!success) return
      posted = farmWorkContent
      showToast('发布成功')
    } finally {
      underWay.delete(farmWorkContent)
      page.later(2000, () => (isOpen = true))
    }
  }, 'none')

  return { post, wasPosted: (sentence: string) => Boolean(sentence) && sentence === posted, hasIdentity: () => knowsIdentity }
}
