import { computed, reactive, type Ref, watch } from 'vue'
import { hasFile } from '@/device/files'
import { usePage } from '@/kit'
import { me } from '@/store/me'

const storageKey = 'drafts'
/** Drafts of these forms contain identity or bank card numbers, so they are only kept in memory. */
const memoryOnly = / papers: /

function remembered(): [key: string, text: string][] {
  try {
    return JSON.parse(sessionStorage.getItem(storageKey) ?? '[]')
  } catch {
    return []
  }
}
const drafts = reactive(new Map(remembered()))
const keyOf = (place: string, who: string = me.id) => `${who} ${place}`

// Cheap phones end the app while the camera is open, so drafts are also kept in the session storage
watch(drafts, () => {
  try {
    sessionStorage.setItem(storageKey, JSON.stringify([...drafts].filter(([key]) => !memoryOnly.test(key))))
  } catch {
    // Without session storage the drafts last until the app ends
  }
})

// After a login the drafts of the visitor belong to the user
watch(() => me.id, (who, before) => {
  if (before) return
  for (const [key, text] of [...drafts]) {
    if (!key.startsWith(' ')) continue
    drafts.delete(key)
    drafts.set(keyOf(key.slice(1), who), text)
  }
}, { flush: 'sync' })

/** A text that is kept until the user comes back to the same place, for example an unsent comment. */
export const useDraft = (place: string) => computed({
  get: () => drafts.get(keyOf(place)) ?? '',
  set: text => void (text ? drafts.set(keyOf(place), text) : drafts.delete(keyOf(place))),
})

/** Removes files that no longer exist after a restart of the app. */
function withoutLostFiles(_: string, value: unknown) {
  const isLost = (one: unknown) => (JSON.stringify(one).match(/blob:[^"]+/g) ?? []).some(path => !hasFile(path))
  return Array.isArray(value) ? value.filter(one => !isLost(one)) : value
}

/**
 * Keeps what the user has entered in a form until it is sent, also if the page closes. If the form edits a stored `record`, only the
 * changed fields are kept, and they are filled in once the record is loaded. Call the returned function after the form was sent.
 */
export function useFormDraft(place: string, fields: Record<string, Ref>, record?: Readonly<Ref<object | undefined>>) {
  const page = usePage()
  const draft = useDraft(place)
  let entered: Record<string, unknown> = {}
  let isFilled = false
  function fill() {
    entered = JSON.parse(draft.value || '{}', withoutLostFiles)
    for (const [name, value] of Object.entries(entered)) fields[name]!.value = value
    isFilled = true
  }
  if (!record || record.value) fill()
  else watch(record, fill, { once: true, flush: 'post' })

  // Another user may log in before this page is removed
  let writer = me.id
  for (const [name, field] of Object.entries(fields)) {
    watch(field, () => {
      // Values that the page sets itself before the first tap are no input
      if (!isFilled || !page.isTouched()) return
      for (const one of record ? [name] : Object.keys(fields)) entered[one] = fields[one]!.value
      writer ||= me.id
      if (writer === me.id) draft.value = JSON.stringify(entered)
    }, { deep: true })
  }

  return () => {
    entered = {}
    draft.value = ''
  }
}
