import { overlays } from './overlay'
import { navigateBack, openPages, topPage } from './stack'

/** Takes a back press: closes the topmost overlay, or else the topmost popup of the page, or else the page. Returns false if it should leave the app. */
export function pressBack(): boolean {
  const overlay = overlays.value.findLast(one => one.isShown())
  if (overlay) {
    overlay.done()
    return true
  }
  const page = topPage.value
  const closePopup = page && [...page.layers].at(-1)
  if (closePopup) {
    closePopup()
    return true
  }
  for (const listener of page?.listeners.backPress ?? []) if (listener()) return true
  if (page?.settings.root && openPages.value.length === 1) return false
  navigateBack()
  return true
}
