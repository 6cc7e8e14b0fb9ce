import { reactive, watch } from 'vue'
import { storage } from '@/kit/storage'
import { me } from './me'

export const draftKey = (place: string, who: string = me.id) => `${who} ${place}`
const isOfVisitor = (key: string) => key.startsWith(draftKey('', ''))

/** Some forms ask for identity or bank card numbers. And what a visitor has written must not wait for a stranger who logs in weeks later. */
const isMemoryOnly = (key: string) => key.includes(' papers: ') || isOfVisitor(key)

function stored(): Map<string, string> {
  try {
    return new Map(storage.get('drafts') || [])
  } catch {
    return new Map()
  }
}

/** the stored drafts as this window of the browser knows them */
let known = stored()

/**
 * What users have entered but not sent yet, by user and place. Phones end the app whenever they need memory, so it is stored. A logout deletes it;
 * if a login expires, it waits for the same user.
 */
export const drafts = reactive(new Map(known))

/** All windows share the storage: stores what has changed in this one, and takes over what others have written, sent or deleted. */
function synchronise() {
  const all = stored()
  let hasChanged = false
  for (const key of new Set([...known.keys(), ...all.keys(), ...drafts.keys()])) {
    if (isMemoryOnly(key)) continue
    const isOwnChange = drafts.get(key) !== known.get(key)
    hasChanged ||= isOwnChange
    const [from, to] = isOwnChange ? [drafts, all] : [all, drafts]
    const text = from.get(key)
    if (text === undefined) to.delete(key)
    else to.set(key, text)
  }
  known = all
  // What was only taken over may have changed again in the other window
  if (hasChanged) storage.set('drafts', [...all])
}
watch(drafts, synchronise)
window.addEventListener('storage', ({ key }) => key === 'drafts' && synchronise())

/** Deletes what was entered by users before `next`. What a visitor has entered since belongs to whoever logs in next. */
export function forgetUserDrafts(next = '') {
  for (const key of [...drafts.keys()]) if (!isOfVisitor(key) && !key.startsWith(draftKey('', next))) drafts.delete(key)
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
