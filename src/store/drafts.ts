import { reactive, watch } from 'vue'
import { me } from './me'

const storageKey = 'drafts'
/** Drafts of these forms contain identity or bank card numbers, so they are only kept in memory. */
const memoryOnly = / papers: /

function remembered(): Map<string, string> {
  try {
    return new Map(JSON.parse(sessionStorage.getItem(storageKey) ?? '[]'))
  } catch {
    return new Map()
  }
}

/** What users have entered but not sent yet, by user and place. A logout deletes it; if a login expires, it waits for the same user. */
export const drafts = reactive(remembered())
export const draftKey = (place: string, who: string = me.id) => `${who} ${place}`

// Cheap phones end the app while the camera is open, so drafts are also kept in the session storage
watch(drafts, () => {
  try {
    sessionStorage.setItem(storageKey, JSON.stringify([...drafts].filter(([key]) => !memoryOnly.test(key))))
  } catch {
    // Without session storage the drafts last until the app ends
  }
})

const isOfVisitor = (key: string) => key.startsWith(draftKey('', ''))

/** Deletes what was entered by users who were logged in. What a visitor has entered since belongs to whoever logs in next. */
export function forgetUserDrafts() {
  for (const key of [...drafts.keys()]) if (!isOfVisitor(key)) drafts.delete(key)
}

// After a login the drafts of the visitor belong to the user
watch(() => me.id, (who, before) => {
  if (before) return
  for (const [key, text] of [...drafts]) {
    if (!isOfVisitor(key)) continue
    drafts.delete(key)
    drafts.set(draftKey(key.slice(1), who), text)
  }
}, { flush: 'sync' })

// Forms are filled in with the user's phone number. After it has changed, they must not be sent with the old one
watch(() => ({ who: me.id, phone: me.phone }), ({ who, phone }, before) => {
  if (who !== before.who || !phone || !before.phone) return
  for (const [key, text] of drafts) {
    if (key.startsWith(draftKey(''))) drafts.set(key, text.replaceAll(JSON.stringify(before.phone), JSON.stringify(phone)))
  }
})
