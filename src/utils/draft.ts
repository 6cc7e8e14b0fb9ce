import { computed, type MaybeRefOrGetter, nextTick, type Ref, toValue, watch } from 'vue'
import { hasFile } from '@/device/files'
import { fieldsWith } from '@/domain/fields'
import { untilOnTop, usePage } from '@/kit'
import dialogBox from '@/kit/dialogBox.vue'
import { showOverlay } from '@/kit/overlay'
import { usePageEntry } from '@/kit/page'
import { holdsNothing } from '@/kit/records'
import { draftKey, drafts, setDraft } from '@/store/drafts'
import { me } from '@/store/me'

/**
 * A text that is kept until the user comes back to the same place, for example an unsent comment. It belongs to `writer`, or else to
 * whoever is logged in at the moment.
 */
export function useDraft(place: MaybeRefOrGetter<string>, writer?: MaybeRefOrGetter<string>) {
  const key = () => draftKey(toValue(place), toValue(writer))
  return computed({
    get: () => drafts.get(key()) ?? '',
    set: text => setDraft(key(), text),
  })
}

/** Removes files that no longer exist after a restart of the app. */
function withoutLostFiles(_: string, value: unknown) {
  const isLost = (one: unknown) => (JSON.stringify(one)?.match(/blob:[^"]+/g) ?? []).some(path => !hasFile(path))
  return Array.isArray(value) ? value.filter(one => !isLost(one)) : value
}

interface Entered {
  value: unknown
  /** The stored values that the user's one replaces, as JSON. If the record holds another one now, that is newer. Empty for a new form. */
  replaces: string[]
  /** The user has left the form with this, and hasn't said yet whether to go on. Until then it isn't filled in. */
  isUndecided?: boolean
}

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : typeof value === 'object' ? 'record' : 'single value')

/** Reads a draft. Another version of the app may have written it, so what these fields can't show is left out. */
function readEntered(draft: string, fields: Record<string, Ref>): Record<string, Entered> {
  const fits = ([name, one]: [string, Entered]) => {
    const field = fields[name]
    return field && Array.isArray(one?.replaces) && ((field.value ?? undefined) === undefined || kindOf(one.value) === kindOf(field.value))
  }
  try {
    return Object.fromEntries(Object.entries<Entered>(JSON.parse(draft || '{}', withoutLostFiles)).filter(fits))
  } catch {
    return {}
  }
}

/** Asks whether to go on with an earlier edit. Unlike `showModal` it tells "不要了" from a back press, which decides nothing and gives undefined. */
async function askToGoOn() {
  let answer: boolean | undefined
  await showOverlay(dialogBox, {
    message: '上次的修改还没有保存，要接着改吗？', confirmText: '接着改', cancelText: '不要了',
    onDone: (choice?: number) => (answer = choice === 0),
  })
  return answer
}

/**
 * Keeps what the user has entered in a form until it is sent, also if the page closes. A new form shows it again when it opens.
 * If the form edits a stored `record`, only the changed fields are kept. Once the record is loaded, the user is asked whether to go on with
 * them, because otherwise a change that was given up would be saved along with the next one. If `asks` is false, they are filled in unasked.
 * Fields that were saved elsewhere in the meantime are left out. Their names tell which ones belong together, see `fieldsWith`. An empty
 * `record` means that the form is a new one.
 * Call the returned function after the form was sent, or its `noteSaved` if the user still has to go on with the saved form.
 */
export function useFormDraft(place: string, fields: Record<string, Ref>, record?: Readonly<Ref<object | undefined>>, asks = true) {
  const page = usePage()
  const entry = usePageEntry()!
  // What a visitor has written belongs to whoever logs in next. Otherwise a form keeps its writer, also after the login has expired
  let writer = me.id
  watch(() => me.id, id => void (writer ||= id), { flush: 'sync' })
  const draft = useDraft(place, () => writer || me.id)
  const current = () => Object.fromEntries(Object.entries(fields).map(([name, { value }]) => [name, JSON.stringify(value) ?? '']))
  let entered: Record<string, Entered> = {}
  let stored: ReturnType<typeof current> | undefined
  let isNew = false
  /** what this form has last put into the draft */
  let kept = ''
  const asText = () => (Object.keys(entered).length ? JSON.stringify(entered) : '')
  function keep() {
    // Another user may log in before this page is removed
    if (!me.id || me.id === writer) draft.value = kept = asText()
  }
  const drop = (isUnwanted: (name: string) => boolean) => Object.keys(entered).filter(isUnwanted).forEach(name => delete entered[name])
  const undecided = () => Object.entries(entered).filter(([, { isUndecided }]) => isUndecided)

  function fill() {
    isNew = !record || holdsNothing(record.value)
    stored = current()
    entered = readEntered(draft.value, fields)
    /** The record holds neither what the user has replaced nor, after a lost answer, what they have entered. */
    const isOutdated = (name: string) => {
      const { value, replaces = [] } = entered[name] ?? {}
      return !isNew && replaces.length && ![...replaces, JSON.stringify(value)].includes(stored![name]!)
    }
    drop(name => fieldsWith(name).some(isOutdated))

    // Only what the fields make of the draft shows whether it would still change anything
    const before = Object.entries(fields).map(([name, { value }]) => [name, value] as const)
    for (const [name, { value }] of Object.entries(entered)) fields[name]!.value = value
    if (!isNew) {
      const filled = current()
      drop(name => fieldsWith(name).every(one => filled[one] === stored![one]))
      // If the app has started with this form, the user hasn't left it: the phone ended the app while the camera was open, for example
      if (asks && entry.id > 1) for (const one of Object.values(entered)) one.isUndecided = true
      for (const [name, value] of before) if (entered[name]?.isUndecided) fields[name]!.value = value
      if (undecided().length) void offerToGoOn()
    }
    keep()
  }
  async function offerToGoOn() {
    const goesOn = await untilOnTop(entry) ? await askToGoOn() : undefined
    if (goesOn === undefined) return
    for (const [name, one] of undecided()) {
      if (goesOn) fields[name]!.value = one.value
      else delete entered[name]
      delete one.isUndecided
    }
    keep()
  }
  if (!record || record.value) fill()
  else watch(record, fill, { once: true, flush: 'post' })

  for (const [name, field] of Object.entries(fields)) {
    watch(() => JSON.stringify(field.value), () => {
      // Values that the page sets itself before the first tap are no input
      if (!stored || !page.isTouched()) return
      for (const one of Object.keys(fields).filter(other => !record || fieldsWith(name).includes(other))) {
        entered[one] = { value: fields[one]!.value, replaces: entered[one]?.replaces ?? (isNew ? [] : [stored[one]!]) }
      }
      keep()
    })
  }

  function clear() {
    const sent = kept
    entered = Object.fromEntries(undecided())
    stored = current()
    kept = asText()
    // The user may have left the form before the answer, opened it again and changed something
    if (draft.value === sent) draft.value = kept
  }
  // A new form can be open twice, here or in another window, with the same text. Once one of them has sent it, the other must not send it again
  watch(draft, (text, sent) => {
    if (text || !isNew || !kept || kept !== sent) return
    entered = {}
    kept = ''
    const initial = stored!
    // What the fields get now is no input
    stored = undefined
    for (const [name, value] of Object.entries(initial)) fields[name]!.value = value ? JSON.parse(value) : undefined
    void nextTick(() => (stored = initial))
  })
  function noteSaved() {
    const now = current()
    for (const [name, { replaces }] of Object.entries(entered)) replaces.push(now[name]!)
    keep()
  }
  return Object.assign(clear, { noteSaved })
}
