import { computed, type MaybeRefOrGetter, type Ref, toValue, watch } from 'vue'
import { hasFile } from '@/device/files'
import { fieldsWith } from '@/domain/fields'
import { usePage } from '@/kit'
import { draftKey, drafts } from '@/store/drafts'
import { me } from '@/store/me'

/**
 * A text that is kept until the user comes back to the same place, for example an unsent comment. It belongs to `writer`, or else to
 * whoever is logged in at the moment.
 */
export const useDraft = (place: MaybeRefOrGetter<string>, writer?: string) => computed({
  get: () => drafts.get(draftKey(toValue(place), writer)) ?? '',
  set: text => void (text ? drafts.set(draftKey(toValue(place), writer), text) : drafts.delete(draftKey(toValue(place), writer))),
})

/** Removes files that no longer exist after a restart of the app. */
function withoutLostFiles(_: string, value: unknown) {
  const isLost = (one: unknown) => (JSON.stringify(one)?.match(/blob:[^"]+/g) ?? []).some(path => !hasFile(path))
  return Array.isArray(value) ? value.filter(one => !isLost(one)) : value
}

interface Entered {
  value: unknown
  /** The stored values that the user's one replaces, as JSON. If the record holds another one now, that is newer. */
  replaces: string[]
}

/**
 * Keeps what the user has entered in a form until it is sent, also if the page closes. If the form edits a stored `record`, only the
 * changed fields are kept. They are filled in once the record is loaded, except for fields that were saved elsewhere in the meantime. Their
 * names tell which ones belong together, see `fieldsWith`.
 * Call the returned function after the form was sent, or its `noteSaved` if the user still has to go on with the saved form.
 */
export function useFormDraft(place: string, fields: Record<string, Ref>, record?: Readonly<Ref<object | undefined>>) {
  const page = usePage()
  const draft = useDraft(place)
  const current = () => Object.fromEntries(Object.entries(fields).map(([name, { value }]) => [name, JSON.stringify(value) ?? '']))
  let entered: Record<string, Entered> = {}
  let stored: ReturnType<typeof current> | undefined
  const keep = () => void (draft.value = Object.keys(entered).length ? JSON.stringify(entered) : '')
  function fill() {
    stored = current()
    entered = JSON.parse(draft.value || '{}', withoutLostFiles)
    /** The record holds neither what the user has replaced nor, after a lost answer, what they have entered. */
    const isOutdated = (name: string) =>
      record && entered[name] && ![...entered[name].replaces, JSON.stringify(entered[name].value)].includes(stored![name]!)
    for (const name of Object.keys(entered).filter(one => fieldsWith(one).some(isOutdated))) delete entered[name]
    for (const [name, { value }] of Object.entries(entered)) fields[name]!.value = value
    keep()
  }
  if (!record || record.value) fill()
  else watch(record, fill, { once: true, flush: 'post' })

  // Another user may log in before this page is removed
  let writer = me.id
  for (const [name, field] of Object.entries(fields)) {
    watch(field, () => {
      // Values that the page sets itself before the first tap are no input
      if (!stored || !page.isTouched()) return
      for (const one of Object.keys(fields).filter(other => !record || fieldsWith(name).includes(other))) {
        entered[one] = { value: fields[one]!.value, replaces: entered[one]?.replaces ?? [stored[one]!] }
      }
      writer ||= me.id
      if (writer === me.id) keep()
    }, { deep: true })
  }

  function clear() {
    entered = {}
    stored = current()
    keep()
  }
  function noteSaved() {
    const now = current()
    for (const [name, { replaces }] of Object.entries(entered)) replaces.push(now[name]!)
    keep()
  }
  return Object.assign(clear, { noteSaved })
}
