import { nextTick, onScopeDispose, watch } from 'vue'

const inTextField = () => document.activeElement?.matches(':read-write')

/**
 * Moves the focus into a popup when it opens, so that screen readers go on there, and back when it closes. Text fields neither lose nor
 * get the focus, because that would close or open the keyboard.
 */
export function usePopupFocus(open: () => boolean, popup: () => HTMLElement | null) {
  let before: Element | null = null
  const focus = (element: Element | null) => (element as HTMLElement | null)?.focus({ preventScroll: true })

  function giveBack() {
    // The focus may be in another popup or text field by now
    const place = document.activeElement?.closest('[role=dialog], :read-write')
    if (!place || popup()?.contains(place)) focus(before)
    before = null
  }
  watch(open, async isOpen => {
    if (!isOpen) return giveBack()
    // In case a field of the popup takes the focus first
    if (!inTextField()) before = document.activeElement
    await nextTick()
    if (inTextField()) return
    // Another popup that closed in the same moment has given the focus back
    before = document.activeElement
    focus(popup())
  }, { immediate: true })
  onScopeDispose(giveBack)
}
