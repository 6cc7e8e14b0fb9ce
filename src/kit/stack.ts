import { computed, shallowReactive, watch } from 'vue'
import { formatAddress, parseAddress, resolvePath, toQuery, type Handover, type Query } from './address'
import { homePage, pageTable, type PageSettings } from './pageTable'

/** What the kit tells a page; its hooks listen. */
export interface PageEvents {
  show: () => unknown
  hide: () => unknown
  reachBottom: () => unknown
  /** the sign of refreshing ends with the promise */
  pullDownRefresh: () => unknown
  barButton: (text: string) => unknown
  scroll: (top: number) => unknown
  /** true: the page has seen to the press itself */
  backPress: () => boolean | void
}

/** One page on the stack. The same address can lie there twice, each with a state of its own. */
export interface Entry {
  readonly id: number
  readonly path: string
  readonly query: Query
  readonly settings: PageSettings
  /** A page that slips in under another is built when it comes on top. */
  built: boolean
  title: string
  tabBarHidden: boolean
  /** The person has done something here, which must not be lost. */
  touched: boolean
  readonly listeners: { [K in keyof PageEvents]?: Set<PageEvents[K]> }
  /** open popups, the newest last; a back press closes them one by one */
  readonly layers: Set<() => void>
  /** what scrolls the page, once it is drawn */
  scroller?: HTMLElement
}

let lastId = 0

function createEntry(path: string, query: Query): Entry {
  const settings = pageTable[path]!
  return shallowReactive({
    id: ++lastId,
    path,
    query,
    settings,
    built: false,
    title: settings.title ?? '',
    tabBarHidden: false,
    touched: false,
    listeners: {},
    layers: new Set<() => void>(),
  })
}

/** From the lowest page to the one on top. */
const stack = shallowReactive<Entry[]>([])
/** Tab pages that wait behind the chosen one. */
const otherTabs = shallowReactive<Entry[]>([])

/** All pages that live, in the order of their making, so that none is ever moved in the document. */
export const livePages = computed(() => [...otherTabs, ...stack].sort((a, b) => a.id - b.id))
export const topPage = computed(() => stack.at(-1))
export const openPages = computed<readonly Entry[]>(() => stack)

/** Reads an address for the page that asks for it; undefined if the page table has no such page. */
function find(address: string, handover: Handover, from?: Entry) {
  const { path, query } = parseAddress(address)
  const resolved = resolvePath(path, from?.path)
  return Object.hasOwn(pageTable, resolved) ? { path: resolved, query: { ...query, ...toQuery(handover) } } : undefined
}

export const isPage = (address: string) => find(address, {}) !== undefined

const steps: (() => void)[] = []
const watchers = new Set<(before: Entry | undefined, after: Entry | undefined) => void>()

/** Hears of every change of the page on top. */
export function onStep(watcher: (before: Entry | undefined, after: Entry | undefined) => void) {
  watchers.add(watcher)
}

/** Steps wait until the calling code has ended, and are then taken in the order in which they were asked. */
function ask(step: () => void) {
  if (!steps.length) queueMicrotask(takeSteps)
  steps.push(step)
}

function takeSteps() {
  const before = topPage.value
  for (const step of steps.splice(0)) step()
  const after = topPage.value
  if (after) after.built = true
  for (const watcher of watchers) watcher(before, after)
}

export const isLive = (entry: Entry) => stack.includes(entry) || otherTabs.includes(entry)

/** Waits until nothing covers a page any more; false if it has gone. */
export async function comesBack(entry: Entry) {
  while (isLive(entry) && entry !== topPage.value) await new Promise(done => watch(topPage, done, { once: true }))
  return isLive(entry)
}

// A page that is gone asks in vain. One that is covered may open a page, but it closes no other than itself:
// somebody is at work on the page above by now. A tab page that waits behind another tab closes nothing at all.
const gone = (from?: Entry) => from && !stack.includes(from)
const covered = (from?: Entry) => from && from !== topPage.value

export function navigateTo(address: string, handover: Handover = {}, from?: Entry) {
  const target = find(address, handover, from)
  if (!target || (from && !isLive(from))) return
  ask(() => stack.push(createEntry(target.path, target.query)))
}

export function redirectTo(address: string, handover: Handover = {}, from?: Entry) {
  const target = find(address, handover, from)
  if (!target || gone(from)) return
  ask(() => {
    // An earlier step of the same moment may have closed the page: then the one on top gives way
    const place = from ? stack.indexOf(from) : -1
    stack.splice(place < 0 ? stack.length - 1 : place, 1, createEntry(target.path, target.query))
  })
}

export function reLaunch(address: string, handover: Handover = {}, from?: Entry) {
  if (covered(from)) return redirectTo(address, handover, from)
  const target = find(address, handover, from)
  if (!target) return
  ask(() => {
    otherTabs.length = 0
    stack.splice(0, stack.length, createEntry(target.path, target.query))
  })
}

/** Going to a tab page from the inside of the app starts it afresh, like every relaunch. */
export const switchTab = reLaunch

export function navigateBack(count = 1, from?: Entry) {
  if (gone(from)) return
  const fromBelow = covered(from)
  ask(() => {
    if (fromBelow) {
      if (!from!.settings.root && stack.includes(from!)) stack.splice(stack.indexOf(from!), 1)
    } else if (stack.length > 1) {
      stack.splice(Math.max(1, stack.length - count))
    } else if (!topPage.value?.settings.root) {
      stack.splice(0, 1, createEntry(homePage, {}))
    }
  })
}

/** Closes all but the page on top. */
export function closeOtherPages() {
  ask(() => {
    otherTabs.length = 0
    stack.splice(0, stack.length - 1)
  })
}

/** A tap on the tab bar: the pages of the other tabs wait as they are. */
export function chooseTab(path: string) {
  ask(() => {
    const [current, ...above] = stack
    if (!current || (current.path === path && !above.length)) return
    if (current.settings.tab) otherTabs.push(current)
    const waiting = otherTabs.find(entry => entry.path === path)
    if (waiting) otherTabs.splice(otherTabs.indexOf(waiting), 1)
    stack.splice(0, stack.length, waiting ?? createEntry(path, {}))
  })
}

export const addressOf = (entry: Entry) => formatAddress(entry.path, entry.query)
