import { computed, reactive, watch } from 'vue'
import { me } from '@/store/me'

const drafts = reactive(new Map<string, string>())
const keyOf = (place: string, who: string = me.id) => `${who} ${place}`

// What a visitor has written is theirs when they sign in
watch(() => me.id, (who, before) => {
  if (before) return
  for (const [key, text] of [...drafts]) {
    if (!key.startsWith(' ')) continue
    drafts.delete(key)
    drafts.set(keyOf(key.slice(1), who), text)
  }
}, { flush: 'sync' })

/** What somebody writes at a place: it stands there again when the page opens the next time. */
export const useDraft = (place: string) => computed({
  get: () => drafts.get(keyOf(place)) ?? '',
  set: text => void (text ? drafts.set(keyOf(place), text) : drafts.delete(keyOf(place))),
})
