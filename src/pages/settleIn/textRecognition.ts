import { computed, type Ref } from 'vue'
import { AuthenticatedIdCard } from '@/api/payment'
import type { Recognition } from '@/domain/identity'
import { useAction } from '@/kit'
import { Failed, LoginRequired } from '@/kit/outcome'
import { changeImageValue } from '@/utils/tools'

/** Lets the server read the text in newly uploaded pictures. `fill` gets the result, unless a picture was replaced in the meantime. */
export function useTextRecognition(hasNewPicture: Ref<boolean>, pictures: () => Record<string, string>, fill: (result: Recognition) => void) {
  const checkAuth = useAction(async () => {
    const sent = pictures()
    hasNewPicture.value = false
    const paths = Object.fromEntries(Object.entries(sent).map(([field, address]) => [field, changeImageValue([address])]))
    const result = await AuthenticatedIdCard(paths).catch(error => {
      // A picture that was uploaded meanwhile is still unread
      hasNewPicture.value ||= error instanceof Failed || error instanceof LoginRequired
      throw error
    })
    if (Object.entries(pictures()).every(([field, address]) => sent[field] === address)) fill(result)
  })
  const canRecognise = computed(() => hasNewPicture.value && Object.values(pictures()).every(Boolean))
  return { canRecognise, checkAuth }
}

export type TextRecognition = ReturnType<typeof useTextRecognition>
