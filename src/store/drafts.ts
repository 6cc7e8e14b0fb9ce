import { reactive, watch } from 'vue'
import { storage } from '@/kit/storage'
import { me } from './me'

export const draftKey = (place: string, who: string = me.id) => `${who} ${place}`
const isOfVisitor = (key: string) => key.startsWith(draftKey('', ''))

/** Each draft has an entry of its own in the storage. */
const prefix = 'draft '
const entryOf = (key: string) => `${prefix}${key}` as const
export const isDraftEntry = (entry: string) => entry.startsWith(prefix)

/**
 * What must not outlast the app stays in memory: identity and bank card numbers, a photo that the assistant is looking at, and what a visitor has
 * written, or a stranger who logs in weeks later would read it. The same goes for a user who has logged out in another window.
 */
const isStored = (key: string) => !/ (papers:|photo for the assistant)/.test(key)
  && (['userid', 'leftBy'] as const).some(name => storage.get(name) && key.startsWith(draftKey('', storage.get(name))))

/**
 * What users have entered but not sent yet, by user and place. Phones end the app whenever they need memory, so it is stored. A logout deletes it;
 * if a login expires, it waits for the same user. Change it with `setDraft`.
 */
export const drafts = reactive(new Map<string, string>())

function takeOver(entry: string) {
  if (!isDraftEntry(entry)) return
  const [key, text] = [entry.slice(prefix.length), storage.get(entry as ReturnType<typeof entryOf>)]
  if (text) drafts.set(key, text)
  else drafts.delete(key)
}
storage.keys().forEach(takeOver)
// All windows of the browser share the storage: what one has sent, the others neither offer nor store again
window.addEventListener('storage', ({ key }) => key && takeOver(key))

/** An empty text deletes the draft. */
export function setDraft(key: string, text = '') {
  if (text) drafts.set(key, text)
  else drafts.delete(key)
  if (text && isStored(key)) storage.set(entryOf(key), text)
  else storage.remove(entryOf(key))
}

/** Deletes what was entered by users before `next`. What a visitor has entered since belongs to whoever logs in next. */
export function forgetUserDrafts(next = '') {
  for (const key of [...drafts.keys()]) if (!isOfVisitor(key) && !key.startsWith(draftKey('', next))) setDraft(key)
}

// After a login the drafts of the visitor belong to the user
watch(() => me.id, (who, before) => {
  if (before) return
  for (const [key, text] of [...drafts]) {
    if (!isOfVisitor(key)) continue
    setDraft(key)
    setDraft(draftKey(key.slice(1), who), text)
  }
}, { flush: 'sync' })

// Forms are filled in with the user's phone number. After it has changed, they must not be sent with the old one
watch(() => ({ who: me.id, phone: me.phone }), ({ who, phone }, before) => {
  if (who !== before.who || !phone || !before.phone) return
  for (const [key, text] of drafts) {
    if (key.startsWith(draftKey(''))) setDraft(key, text.replaceAll(JSON.stringify(before.phone), JSON.stringify(phone)))
  }
})
