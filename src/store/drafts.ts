import { reactive, watch } from 'vue'
import { storage } from '@/kit/storage'
import { me } from './me'

export const draftKey = (place: string, who: string = me.id) => `${who} ${place}`
const isOfVisitor = (key: string) => key.startsWith(draftKey('', ''))

/**
 * What must not outlast the app: identity and bank card numbers, a photo that the assistant is looking at, and what a visitor has written, or a
 * stranger who logs in weeks later would read it.
 */
const isMemoryOnly = (key: string) => isOfVisitor(key) || / (papers:|photo for the assistant)/.test(key)

function stored(): Map<string, string> {
  try {
    return new Map(storage.get('drafts') || [])
  } catch {
    return new Map()
  }
}

/**
 * What users have entered but not sent yet, by user and place. Phones end the app whenever they need memory, so it is stored. A logout deletes it;
 * if a login expires, it waits for the same user. Change it with `setDraft`.
 */
export const drafts = reactive(stored())

// All windows of the browser share the storage: what one has sent, the others neither offer nor store again
window.addEventListener('storage', ({ key }) => {
  if (key !== 'drafts') return
  const all = stored()
  for (const one of [...drafts.keys()]) if (!isMemoryOnly(one) && !all.has(one)) drafts.delete(one)
  for (const [one, text] of all) drafts.set(one, text)
})

/** An empty text deletes the draft. */
export function setDraft(key: string, text = '') {
  if (text) drafts.set(key, text)
  else drafts.delete(key)
  if (isMemoryOnly(key)) return
  const all = stored()
  // The user may have logged out in another window
  const isOfUser = (['userid', 'leftBy'] as const).some(name => storage.get(name) && key.startsWith(draftKey('', storage.get(name))))
  if (text && isOfUser) all.set(key, text)
  else all.delete(key)
  storage.set('drafts', [...all])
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
