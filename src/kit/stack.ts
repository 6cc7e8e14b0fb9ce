import { computed, shallowReactive, watch } from 'vue'
import { formatAddress, parseAddress, toQuery, type Handover, type Query } from './address'
import { homePage, loginPage, pageTable, type HandoverTo, type PageAddress, type PageSettings } from './pageTable'

/** Events of a page; the hooks in `page.ts` listen to them. */
export interface PageEvents {
  /** `fromOutside`: another app was in front, and this page has stayed on top */
  show: (fromOutside?: boolean) => unknown
  hide: () => unknown
  reachBottom: () => unknown
  /** The loading sign disappears when the returned promise ends. */
  pullDownRefresh: () => unknown
  barButton: (text: string) => unknown
  scroll: (top: number) => unknown
  /** Returns true if the listener has handled the press. */
  backPress: () => boolean | void
}

/** An open page. The same address can be open several times, each with its own state. */
export interface OpenPage {
  readonly id: number
  readonly path: string
  readonly query: Query
  /** the part of `query` that comes from the app's own pages, and not from a link, which anybody can write */
  readonly handed: Query
  readonly settings: PageSettings
  /** false until the page comes on top for the first time: pages opened below another one are not drawn yet */
  built: boolean
  title: string
  tabBarHidden: boolean
  /** The user has tapped or typed on this page. */
  touched: boolean
  readonly listeners: { [K in keyof PageEvents]?: Set<PageEvents[K]> }
  /** functions that close the open popups, the newest last */
  readonly layers: Set<() => void>
  /** the element that scrolls, once the page is drawn */
  scroller?: HTMLElement
}

let lastId = 0

function createEntry(address: string, handover: Handover = {}): OpenPage {
  const { path, query } = parseAddress(address)
  const handed = toQuery(handover)
  const settings = pageTable[path]!
  return shallowReactive({
    id: ++lastId,
    path,
    query: { ...query, ...handed },
    handed,
    settings,
    built: false,
    title: settings.title ?? '',
    tabBarHidden: false,
    touched: false,
    listeners: {},
    layers: new Set<() => void>(),
  })
}

/** The last page lies on top. */
const stack = shallowReactive<OpenPage[]>([])
/** Pages of the other tabs, which keep their state. */
const otherTabs = shallowReactive<OpenPage[]>([])

/** The open pages and those of the hidden tabs in a fixed order, so that Vue never moves their elements, which would reload iframes and reset scrolling. */
export const livePages = computed(() => [...otherTabs, ...stack].sort((a, b) => a.id - b.id))
export const topPage = computed(() => stack.at(-1))
export const openPages = computed<readonly OpenPage[]>(() => stack)

/** Tells whether a text from the server or from a link is the address of a page. */
export const isPage = (address = ''): address is PageAddress => Object.hasOwn(pageTable, parseAddress(address).path)

const steps: (() => void)[] = []
const watchers = new Set<(before: OpenPage | undefined, after: OpenPage | undefined) => void>()

/** Calls `watcher` after each change of the page stack. */
export function onStep(watcher: (before: OpenPage | undefined, after: OpenPage | undefined) => void) {
  watchers.add(watcher)
}

/** Steps run after the calling code has ended, in the order in which they were requested. */
function enqueue(step: () => void) {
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

export const isLive = (entry: OpenPage) => stack.includes(entry) || otherTabs.includes(entry)

/** Waits until the page is on top again. Resolves with false if it was closed. */
export async function untilOnTop(entry: OpenPage) {
  while (isLive(entry) && entry !== topPage.value) await new Promise(done => watch(topPage, done, { once: true }))
  return isLive(entry)
}

/** The compiler checks the address, and that the page gets what it needs. */
type Step = <Address extends PageAddress>(address: Address, ...[handover]: HandoverTo<Address>) => void

// Late code of pages that are closed or covered must not disturb the user. A closed page can't navigate at all. A covered page opens nothing above
// the one that the user has gone on to, unless that belongs to the login, which is about to close, and closes only itself. A page of a hidden tab can't
// close anything.
const gone = (from?: OpenPage) => from && !stack.includes(from)
const covered = (from?: OpenPage) => from && from !== topPage.value
const loginPages = [loginPage, 'pages/login/alipay']

/** Steps that the page `from` takes, or a module without a page. */
export function stepsFrom(from?: OpenPage) {
  function navigateTo(address: string, handover?: Handover) {
    if (from && (!isLive(from) || (covered(from) && !loginPages.includes(topPage.value!.path)))) return
    const entry = createEntry(address, handover)
    enqueue(() => stack.push(entry))
  }

  function redirectTo(address: string, handover?: Handover) {
    if (gone(from)) return
    const entry = createEntry(address, handover)
    enqueue(() => {
      // If an earlier step has closed the page, the new one replaces the top page
      const index = from ? stack.indexOf(from) : -1
      stack.splice(index < 0 ? stack.length - 1 : index, 1, entry)
    })
  }

  function reLaunch(address: string, handover?: Handover) {
    if (covered(from)) return redirectTo(address, handover)
    const entry = createEntry(address, handover)
    enqueue(() => {
      otherTabs.length = 0
      stack.splice(0, stack.length, entry)
    })
  }

  function navigateBack(count = 1) {
    if (gone(from)) return
    const fromBelow = covered(from)
    enqueue(() => {
      if (fromBelow) {
        if (!from!.settings.root && stack.includes(from!)) stack.splice(stack.indexOf(from!), 1)
      } else if (stack.length > 1) {
        stack.splice(Math.max(1, stack.length - count))
      } else if (!topPage.value?.settings.root) {
        stack.splice(0, 1, createEntry(homePage))
      }
    })
  }

  return {
    navigateTo: navigateTo as Step,
    redirectTo: redirectTo as Step,
    reLaunch: reLaunch as Step,
    /** Opens a tab page with a fresh state, unlike a tap on the tab bar. */
    switchTab: reLaunch as Step,
    navigateBack,
  }
}
export const { navigateTo, redirectTo, reLaunch, switchTab, navigateBack } = stepsFrom()

/** Closes all pages except the top one. */
export function closeOtherPages() {
  enqueue(() => {
    otherTabs.length = 0
    stack.splice(0, stack.length - 1)
  })
}

/** Opens a tab page after a tap on the tab bar. Unlike `switchTab` this keeps the state of both pages. */
export function showTab(path: string) {
  enqueue(() => {
    const [current, ...above] = stack
    if (!current || (current.path === path && !above.length)) return
    if (current.settings.tab) otherTabs.push(current)
    const waiting = otherTabs.find(entry => entry.path === path)
    if (waiting) otherTabs.splice(otherTabs.indexOf(waiting), 1)
    stack.splice(0, stack.length, waiting ?? createEntry(path))
  })
}

export const addressOf = (entry: OpenPage) => formatAddress(entry.path, entry.query)
