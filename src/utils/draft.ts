import { computed, reactive } from 'vue'
import { storage } from '@/kit'

const drafts = reactive(new Map<string, string>())

/** What somebody writes at a place: it stands there again when the page opens the next time. */
export function useDraft(place: string) {
  const key = `${storage.get('userid')} ${place}`
  return computed({
    get: () => drafts.get(key) ?? '',
    set: text => void (text ? drafts.set(key, text) : drafts.delete(key)),
  })
}
