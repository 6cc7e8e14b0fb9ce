import { longestLine, longestText } from '@/domain/limits'

/** Gives a text field without a `maxlength` the limit of the server. */
export function limitText({ target }: FocusEvent) {
  if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement) || target.maxLength >= 0) return
  target.maxLength = target instanceof HTMLInputElement ? longestLine : longestText
}

/** Removes what only groups a number, such as a pasted "+86 139-0000 0009". It may include invisible characters. */
const withoutGroups = (number: string) => number.replace(/[\s\p{Cf}\p{Pd}]/gu, '').replace(/^\+86/, '')

/** Cleans what was entered into a field for a number, before the field cuts it at its `maxlength`. */
export function ungroupNumber({ target: field }: Event) {
  if (!(field instanceof HTMLInputElement) || !(field.type === 'tel' || field.inputMode === 'numeric')) return
  const number = withoutGroups(field.value)
  if (number === field.value) return
  const cursor = withoutGroups(field.value.slice(0, field.selectionEnd ?? undefined)).length
  field.value = number
  field.setSelectionRange(cursor, cursor)
}
