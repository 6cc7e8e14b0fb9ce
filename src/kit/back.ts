import { entryPage } from './pageTable'
import { addressOf, isPage, navigateBack, onStep, openPages, reLaunch, topPage } from './stack'

/*
 * The browser's history does not mirror the stack. It holds some steps and, above them, the page on top.
 * Every back press of the browser or the phone goes one step further down; the press is taken here. As soon as the person
 * touches the page, the browser is sent forward again to the place of the page on top. Only below the last step lies
 * whatever was there before the app.
 */
const steps = 4

interface Place {
  place?: number
}

/** the place of the page on top, and where the browser stands: below it after back presses */
let top = steps
let here = steps

/** Something that lies over all pages, such as a system dialog, and is closed by a back press first. */
interface Overlay {
  close: () => void
  isShown: () => boolean
}
const overlays = new Set<Overlay>()

export function addOverlay(overlay: Overlay) {
  overlays.add(overlay)
  return () => void overlays.delete(overlay)
}

/** A back press; false if nothing is left to go back to, so that the app is left. */
export function pressBack(): boolean {
  const page = topPage.value
  const close = [...overlays].findLast(one => one.isShown())?.close ?? (page && [...page.layers].at(-1))
  if (close) {
    close()
    return true
  }
  for (const listener of page?.listeners.backPress ?? []) if (listener()) return true
  if (page?.settings.root && openPages.value.length === 1) return false
  navigateBack()
  return true
}

function showAddress() {
  if (topPage.value) history.replaceState({ place: here } satisfies Place, '', `#${addressOf(topPage.value)}`)
}

let soon: ReturnType<typeof setTimeout> | undefined
let returning: ReturnType<typeof setTimeout> | undefined

/** The browser fetches and draws the app's icon anew with every address, so the page comes first. */
function showAddressSoon() {
  clearTimeout(soon)
  soon = setTimeout(showAddress, 200)
}

async function onHistory({ state }: PopStateEvent) {
  const place = (state as Place | null)?.place
  if (place === undefined) {
    // Somebody typed an address, or followed a link to one
    clearTimeout(returning)
    // Its page is only on top in a moment; until then the address stays as it was typed
    history.replaceState({ place: here + 1 } satisfies Place, '')
    standOn(here + 1)
    reLaunch(location.hash)
    // One that the app does not know has changed nothing
    showAddressSoon()
    return
  }
  const presses = here - place
  here = place
  if (place === top) return showAddress()
  // On its way up again the browser passes the steps once more
  for (let press = 0; press < presses; press++) {
    if (!pressBack()) {
      // What was meant for a page does not leave the app
      if (!press) return leaveApp()
      break
    }
    // The next press is for the page that is on top then
    await Promise.resolve()
  }
  // Somebody may follow a link before the browser is up again
  showAddress()
  clearTimeout(returning)
  if (here < 2) returning = setTimeout(goUp, 100)
}

/**
 * The way up again would call off a press that is still on its way down. So it waits for a finger on the page, which is not on
 * the back key then, unless there are hardly any steps left.
 */
function goUp() {
  clearTimeout(returning)
  // A step of none would load the app anew
  if (here !== top) history.go(top - here)
}

/** The browser has come to this place by itself; the app goes on from there, with enough steps below. */
function standOn(place: number) {
  here = top = place
  while (top < steps) history.pushState({ place: here = ++top } satisfies Place, '')
}

/** Goes to what the browser showed before the app; where there was nothing, the app stays as it is. */
export function leaveApp() {
  history.go(-here - 1)
  const stay = setTimeout(goUp, 1000)
  // What lies before the app may take its time to load
  window.addEventListener('beforeunload', () => clearTimeout(stay), { once: true })
}

/** Opens the page that the address names, or the entry page, and keeps the address in step from then on. */
export function startHistory() {
  const place = (history.state as Place | null)?.place
  if (place === undefined) history.replaceState({ place: 0 } satisfies Place, '')
  standOn(place ?? 0)
  window.addEventListener('popstate', onHistory)
  window.addEventListener('pointerdown', goUp, true)
  onStep(showAddressSoon)
  reLaunch(isPage(location.hash) ? location.hash : entryPage)
}
