/*
 * What users type with a Chinese keyboard stands in the field as an unfinished composition until they choose the words. `v-model` and Vant's fields
 * only take it over when the composition ends, and mark the field as `composing` until then.
 */
import type { Ref } from 'vue'

/** Makes sure that Enter only reaches a field if it doesn't confirm a word, and that the field's text is complete then. */
export function checkEnter(event: KeyboardEvent) {
  if (event.key !== 'Enter') return
  // The key code of keys that the keyboard uses itself. `isComposing` isn't enough: in Safari the composition has already ended
  if (event.keyCode === 229) event.stopPropagation()
  // Keyboards of Android may send without an end of the composition
  else if (event.isComposing) event.target!.dispatchEvent(new Event('compositionend'))
}

/** Changes a text that the user may be typing in. During a composition that would mix up the letters, so it waits for the end. */
export function afterComposition(change: () => void) {
  const field = document.activeElement as HTMLElement & { composing?: boolean } | null
  // The end causes another `input` event
  if (field?.composing) field.addEventListener('input', () => afterComposition(change), { once: true })
  else change()
}

/** Removes what was sent from the start of its text. What the user has typed since then stays. */
export const removeSent = (text: Ref<string>, sent: string) => afterComposition(() => {
  if (text.value.startsWith(sent)) text.value = text.value.slice(sent.length)
})
