import { entryPage } from './pageTable'
import { addressOf, isPage, onStep, reLaunch, topPage } from './stack'

/*
 * Turns back presses of the browser or the phone into calls of `pressBack`, and keeps the address line up to date.
 *
 * The browser's history knows nothing of the page stack. It has a few entries that all belong to the app, and the browser stands
 * on the highest. A back press moves it one entry down, after which the app decides what to close. At the next touch the browser
 * returns to the highest entry. Adding a new entry instead wouldn't work, because browsers skip entries that were added without a tap.
 */
const spareEntries = 4

/** Each entry's state holds its place in the history, counted from 0. */
interface EntryState {
  place?: number
}

let highest = 0
let current = 0
let pressBack: () => boolean

const stateOf = (place: number): EntryState => ({ place })

function showAddress() {
  if (topPage.value) history.replaceState(stateOf(current), '', `#${addressOf(topPage.value)}`)
}

let addressTimer: ReturnType<typeof setTimeout> | undefined

/** Waits until the new page is drawn, because browsers load the app's icon again with every new address. */
function showAddressSoon() {
  clearTimeout(addressTimer)
  addressTimer = setTimeout(showAddress, 200)
}

function addEntries(wanted: number) {
  while (highest < wanted) history.pushState(stateOf(current = ++highest), '')
}

let returnTimer: ReturnType<typeof setTimeout> | undefined

function returnToHighest() {
  clearTimeout(returnTimer)
  // `history.go(0)` would reload the app
  if (current !== highest) history.go(highest - current)
}

function onTouch() {
  returnToHighest()
  // Safari skips the entries that were added without a touch, so there are as many again
  if (current === highest) addEntries(2 * spareEntries)
}

/** The user has typed an address or followed a link, for which the browser has added an entry without a state. */
function openTypedAddress() {
  clearTimeout(returnTimer)
  highest = ++current
  history.replaceState(stateOf(current), '')
  addEntries(spareEntries)
  if (isPage(location.hash)) reLaunch(location.hash)
  // An unknown address opens nothing, so the address line has to show the old address again
  showAddressSoon()
}

async function onPopState({ state }: PopStateEvent) {
  const place = (state as EntryState | null)?.place
  if (place === undefined) return openTypedAddress()
  // Quick presses can arrive together as one event. The number is negative when the browser returns to the highest entry
  const presses = current - place
  current = place
  for (let press = 0; press < presses; press++) {
    if (!pressBack()) {
      if (press === 0) return leaveApp()
      break
    }
    // Lets the page close, so that the next press goes to the page below
    await Promise.resolve()
  }
  showAddress()
  clearTimeout(returnTimer)
  // Returning to the highest entry now would cancel a quick second press. The next touch does it, unless the entries run out before
  if (presses > 0 && highest - current > 2) returnTimer = setTimeout(returnToHighest, 100)
}

/**
 * Returns to the web page that the browser showed before the app. Without such a page, the next back press ends the app: an installed app, or a
 * browser inside another one, closes at the lowest entry.
 */
export function leaveApp() {
  clearTimeout(returnTimer)
  history.go(-current - 1)
  const page = topPage.value
  returnTimer = setTimeout(() => {
    // Another page has opened by itself
    if (page !== topPage.value) return
    // `history.go(0)` would reload the app
    if (current) history.go(-current)
    current = 0
  }, 200)
  window.addEventListener('beforeunload', () => clearTimeout(returnTimer), { once: true })
}

/** Opens the page in the address line, or else the entry page. `onBack` returns false if a back press has to leave the app. */
export function startHistory(onBack: () => boolean) {
  pressBack = onBack
  const place = (history.state as EntryState | null)?.place
  if (place === undefined) history.replaceState(stateOf(0), '')
  highest = current = place ?? 0
  addEntries(spareEntries)
  window.addEventListener('popstate', onPopState)
  // A back gesture begins like a touch, and is cancelled then
  window.addEventListener('pointerup', onTouch, true)
  onStep(() => {
    // A page that opens by itself, such as that of a notification, must close at the next back press instead of the app
    if (!current) returnToHighest()
    showAddressSoon()
  })
  reLaunch(isPage(location.hash) ? location.hash : `/${entryPage}`)
}
