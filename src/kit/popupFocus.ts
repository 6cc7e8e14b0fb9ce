import { nextTick, onScopeDispose, watch } from 'vue'

/** The element that gets the focus back later. A text field doesn't, because the keyboard would open. */
const focused = () => (document.activeElement?.matches(':read-write') ? null : document.activeElement)

/** Moves the focus into a popup when it opens, so that screen readers go on there, and back when it closes. A field in the popup may have it instead. */
export function usePopupFocus(open: () => boolean, popup: () => HTMLElement | null) {
  let before: Element | null = null
  function focus(element: Element | null) {
    (element as HTMLElement | null)?.focus({ preventScroll: true })
    // Older iPhones scroll all the same, to a popup that still lies outside of the screen
    element?.closest('.phone')?.scrollTo(0, 0)
  }

  function giveBack() {
    // The focus may be in another popup or text field by now
    const place = document.activeElement?.closest('[role=dialog], :read-write')
    if (!place || popup()?.contains(place)) focus(before)
    before = null
  }
  watch(open, async isOpen => {
    if (!isOpen) return giveBack()
    // In case a field of the popup takes the focus first
    before = focused()
    await nextTick()
    if (popup()?.contains(document.activeElement)) return
    // Another popup that closed in the same moment has given the focus back
    before = focused()
    focus(popup())
  }, { immediate: true })
  onScopeDispose(giveBack)
}
