import { computed, reactive, type Ref, watch } from 'vue'
import { hasFile } from '@/device/files'
import { usePage } from '@/kit'
import { me } from '@/store/me'

const memory = 'drafts'
/** Places that begin so hold the numbers of papers and bank cards, which are not written down anywhere. */
const unwritten = / papers: /

function remembered(): [key: string, text: string][] {
  try {
    return JSON.parse(sessionStorage.getItem(memory) ?? '[]')
  } catch {
    return []
  }
}
const drafts = reactive(new Map(remembered()))
const keyOf = (place: string, who: string = me.id) => `${who} ${place}`

// A cheap phone ends the app while it takes a photo, and starts it anew afterwards
watch(drafts, () => {
  try {
    sessionStorage.setItem(memory, JSON.stringify([...drafts].filter(([key]) => !unwritten.test(key))))
  } catch {
    // A browser that keeps nothing still has them until then
  }
})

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

/** Leaves out of lists what was made of a file that the app no longer has. */
function withoutLostFiles(_: string, value: unknown) {
  const isLost = (one: unknown) => (JSON.stringify(one).match(/blob:[^"]+/g) ?? []).some(path => !hasFile(path))
  return Array.isArray(value) ? value.filter(one => !isLost(one)) : value
}

/**
 * A form that takes minutes to fill: what somebody has entered stands there again when its page opens the next time.
 * Where the form changes a stored record, only what was changed of it does, once the record is there.
 * Call what this answers as soon as the form has arrived.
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

  // Somebody else may sign in before the page has gone
  let writer = me.id
  for (const [name, field] of Object.entries(fields)) {
    watch(field, () => {
      // Before anybody has touched the page, it fills in by itself what it knows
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
