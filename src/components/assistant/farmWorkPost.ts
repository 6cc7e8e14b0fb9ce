import { queryByUserId as queryIdentity } from '@/api/chatBot'
import { addVoiceReleaseFarmWork } from '@/api/farmWork'
import { postOnce } from '@/components/farmWork/postOnce'
import { showLoading, showToast, useAction, usePage } from '@/kit'
import { Failed, LoginRequired } from '@/kit/outcome'
import { me } from '@/store/me'
import { returnToInput } from './conversation'
import type { usePosition } from './position'

async function showPosting<T>(task: Promise<T>) {
  const done = showLoading('发布中')
  try {
    return await task
  } finally {
    done()
  }
}

/** Posts a sentence such as "找5个人收玉米每天150元" as farm work, while the assistant answers it as a question. */
export function useFarmWorkPost({ place, findAddress }: Pick<ReturnType<typeof usePosition>, 'place' | 'findAddress'>) {
  const page = usePage()
  let canPost = true
  const posted = new Set<string>()
  /** sentences whose newest try hasn't succeeded yet */
  const underWay = new Set<string>()
  let isIdentityKnown = false

  async function publish(farmWorkContent: string, createBy: string) {
    const located = findAddress()
    const identity = await queryIdentity({ userId: createBy })
    isIdentityKnown = true
    const isMerchant = identity && identity !== '0'
    if (!isMerchant || !canPost) return
    await showPosting(located)
    canPost = false
    const { success } = await postOnce({ workDetails: farmWorkContent }, () => showPosting(addVoiceReleaseFarmWork({
      createBy,
      farmWorkContent,
      mapLongitude: place.longitude || '115.4673',
      mapLatitude: place.latitude || '35.2640',
      chineseAddress: place.location,
    })), { success: true })
    page.later(2000, () => (canPost = true))
    if (!success) return
    posted.add(farmWorkContent)
    underWay.delete(farmWorkContent)
    showToast('发布成功')
  }

  // The user may repeat a sentence before the position is found
  const post = useAction(async (sentence: string) => {
    const createBy = me.id
    if (canPost) underWay.add(sentence)
    try {
      await publish(sentence, createBy)
    } catch (error) {
      canPost = true
      if (error instanceof Failed || error instanceof LoginRequired) returnToInput(sentence, createBy)
      throw error
    }
  }, 'each')

  return {
    post,
    wasPosted: (sentence: string) => posted.has(sentence),
    isUnderWay: (sentence: string) => underWay.has(sentence),
    isIdentityKnown: () => isIdentityKnown,
  }
}
