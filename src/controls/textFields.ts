import { longestLine, longestText } from '@/domain/limits'

/** Gives a text field without a `maxlength` the limit of the server. In a `van-field` with `data-long`, one line may be as long as a text. */
export function limitText({ target }: FocusEvent) {
  if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement) || target.maxLength >= 0) return
  target.maxLength = target instanceof HTMLInputElement && !target.closest('[data-long]') ? longestLine : longestText
}

const isForNumber = (field: unknown): field is HTMLInputElement =>
  field instanceof HTMLInputElement && (field.type === 'tel' || ['numeric', 'decimal'].includes(field.inputMode))

/** Turns the "１２。５" of a Chinese keyboard into "12.5", and removes what only groups a number, such as a pasted "+86 139-0000 0009". */
function clean(number: string, isAmount: boolean) {
  const plain = number.normalize('NFKC').replace(/。/g, '.')
  // Pasted numbers may include invisible characters
  return isAmount ? plain : plain.replace(/[\s\p{Cf}\p{Pd}]/gu, '').replace(/^\+86/, '')
}

/** Cleans what was entered into a field for a number, before the field cuts it at its `maxlength`. */
export function cleanNumber(event: Event) {
  const field = event.target
  if (!isForNumber(field)) return
  // A keyboard repeats its composition if the text changes meanwhile. Some fields would change it, so they only hear of the end
  if ((event as InputEvent).isComposing) return event.stopPropagation()
  const isAmount = field.inputMode === 'decimal'
  const number = clean(field.value, isAmount)
  if (number === field.value) return
  const cursor = clean(field.value.slice(0, field.selectionEnd ?? undefined), isAmount).length
  field.value = number
  field.setSelectionRange(cursor, cursor)
}

/** Tells a field for a number that a composition has ended. */
export function enterNumber({ target }: Event) {
  if (isForNumber(target)) target.dispatchEvent(new Event('input'))
}

/**
 * Listeners, for `v-on`, of a list that changes or scrolls with the text in a field. A tap ends a composition in the field when the finger
 * presses, so the list would change before the finger lifts. With these listeners the composition ends with the click, just before the
 * row hears of it. Rows that change at once need a `key` of their own.
 */
export const rowsWhileTyping = {
  mousedown: (event: Event) => event.preventDefault(),
  clickCapture: () => (document.activeElement as HTMLElement | null)?.blur(),
}
