import { markRaw, shallowRef, type Component } from 'vue'
import { loginPage } from './pageTable'
import { closeOtherPages, isLive, topPage } from './stack'

/** A component that covers the whole app until it is done, such as a system dialog, a picture or the scanner. */
interface Overlay {
  id: number
  component: Component
  props: object
  /** It fills the screen, like a picture or the scanner. */
  isFull: boolean
  /** false while the login page is open over the page that showed the overlay */
  isShown: () => boolean
  done: (result?: unknown) => void
}

let lastId = 0

/** The last one lies on top. */
export const overlays = shallowRef<Overlay[]>([])

/** Shows a component over all pages and resolves with the value of its event `done`, or with undefined after a back press. */
export function showOverlay<Result>(component: Component, props: object, isFull = false) {
  const openedBy = topPage.value
  return new Promise<Result | undefined>(resolve => {
    const overlay: Overlay = {
      id: ++lastId,
      component: markRaw(component),
      props,
      isFull,
      isShown: () => topPage.value?.path !== loginPage || topPage.value === openedBy || !openedBy || !isLive(openedBy),
      done(result) {
        overlays.value = overlays.value.filter(one => one !== overlay)
        resolve(result as Result | undefined)
      },
    }
    overlays.value = [...overlays.value, overlay]
  })
}

/** Like `showOverlay`, for a component that fills the screen, and whose code is loaded now. Resolves with undefined if that fails. */
export async function loadOverlay<Result>(load: () => Promise<{ default: Component }>, props: object) {
  const loaded = await load().catch(() => undefined)
  return loaded && showOverlay<Result>(loaded.default, props, true)
}

/** Closes what would hide a page that opens now. Questions stay. */
export function uncoverPages() {
  for (const overlay of overlays.value) if (overlay.isFull) overlay.done()
}

/** Closes all overlays and all pages but the top one, because another user has logged in. */
export function closeAllButTopPage() {
  for (const overlay of overlays.value) overlay.done()
  closeOtherPages()
}
