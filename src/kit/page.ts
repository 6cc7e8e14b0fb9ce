import { getCurrentInstance, inject, onMounted, onScopeDispose, provide, watch, type InjectionKey, type Ref } from 'vue'
import type { Handover } from './address'
import { me } from '@/store/me'
import { useBeside } from './beside'
import { inFront } from './front'
import { isLive, navigateBack, navigateTo, onStep, redirectTo, reLaunch, switchTab, topPage, type Entry, type PageEvents } from './stack'

const pageKey = Symbol('page') as InjectionKey<Entry>

export const providePage = (entry: Entry) => provide(pageKey, entry)

/** The page that holds this component; undefined in what lies outside the pages, such as the tab bar. */
export const usePageEntry = () => (getCurrentInstance() ? inject(pageKey, undefined) : undefined)

function currentEntry(): Entry {
  const entry = usePageEntry()
  if (!entry) throw new Error('Only a page and the controls on it can ask for their page')
  return entry
}

/** Tells the page's listeners; what they throw is reported like every other error of a page. */
export function tell<K extends 'show' | 'hide' | 'reachBottom' | 'scroll' | 'barButton'>(
  entry: Entry, event: K, ...args: Parameters<PageEvents[K]>
) {
  for (const listener of [...(entry.listeners[event] ?? [])]) {
    // A promise that fails must not hide from the app's error handler, nor one listener from the next
    void (async () => (listener as (...args: unknown[]) => unknown)(...args))()
  }
}

function listen<K extends keyof PageEvents>(event: K, listener: PageEvents[K]) {
  const listeners = ((currentEntry().listeners[event] as Set<PageEvents[K]> | undefined) ??= new Set()) as Set<PageEvents[K]>
  listeners.add(listener)
  onScopeDispose(() => listeners.delete(listener))
}

/**
 * When the page has appeared, and whenever it comes on top again or the app returns to the front.
 * What a listener answers may fail for want of a network: the next tap on the page asks it once more.
 * After a login that came between, what the person has chosen on the page stands.
 */
export function onShow(listener: (afterLogin: boolean) => unknown) {
  const entry = currentEntry()
  let login = me.token
  const show = useBeside(async () => {
    const afterLogin = login !== me.token
    login = me.token
    return listener(afterLogin)
  })
  listen('show', show)
  onMounted(() => {
    if (entry === topPage.value) return show()
  })
}
/** When another page covers this one, or the app goes to the back. */
export const onHide = (listener: PageEvents['hide']) => listen('hide', listener)
export const onReachBottom = (listener: PageEvents['reachBottom']) => listen('reachBottom', listener)
export const onPullDownRefresh = (listener: PageEvents['pullDownRefresh']) => listen('pullDownRefresh', listener)
export const onBarButton = (listener: PageEvents['barButton']) => listen('barButton', listener)
export const onPageScroll = (listener: PageEvents['scroll']) => listen('scroll', listener)
/** Answering true means that the page has seen to the back press itself. */
export const onBackPress = (listener: PageEvents['backPress']) => listen('backPress', listener)

/** Lets a back press close what lies open over the page: it closes the newest layer first. */
export function useLayer(open: Ref<boolean> | (() => boolean), close: () => void) {
  const layers = usePageEntry()?.layers
  if (!layers) return
  watch(open, isOpen => (isOpen ? layers.add(close) : layers.delete(close)), { immediate: true })
  onScopeDispose(() => layers.delete(close))
}

/** The window of this component's page, once it is drawn: what lies in it covers all of the page but its bar. */
export function usePageWindow() {
  const entry = usePageEntry()
  return () => entry?.scroller?.parentElement ?? undefined
}

/** The page that this component is on: what it was handed, its steps to other pages, its timers and its window. */
export function usePage<Q extends object = Record<string, string>>() {
  const entry = currentEntry()
  const repeating = new Set<() => void>()
  onScopeDispose(() => repeating.forEach(stop => stop()))

  /** Runs something later, unless the page is gone by then. */
  function later(milliseconds: number, run: () => void) {
    const timer = setTimeout(() => {
      if (isLive(entry)) run()
    }, milliseconds)
    return () => clearTimeout(timer)
  }

  return {
    /** texts, as every page gets them; a value that was not handed over is missing */
    query: entry.query as Q,
    navigateTo: (address: string, handover?: Handover) => navigateTo(address, handover, entry),
    redirectTo: (address: string, handover?: Handover) => redirectTo(address, handover, entry),
    reLaunch: (address: string, handover?: Handover) => reLaunch(address, handover, entry),
    switchTab: (address: string, handover?: Handover) => switchTab(address, handover, entry),
    navigateBack: (count?: number) => navigateBack(count, entry),

    later,
    /** Lets a moment pass; when the page is gone by then, what follows does not run. */
    wait: (milliseconds: number) => new Promise<void>(done => later(milliseconds, done)),
    /** Runs something again and again until it is stopped, or the control that asked for it is gone. */
    every(milliseconds: number, run: () => void) {
      const timer = setInterval(run, milliseconds)
      const stop = () => clearInterval(timer)
      repeating.add(stop)
      return stop
    },

    /** whether the person sees this page: nothing covers it, and the app is in front */
    inSight: () => entry === topPage.value && inFront.value,
    /** whether the person has done anything here */
    isTouched: () => entry.touched,
    setTitle: (title: string) => void (entry.title = title),
    hideTabBar: () => void (entry.tabBarHidden = true),
    showTabBar: () => void (entry.tabBarHidden = false),
    /** what scrolls this page */
    scroller: () => entry.scroller,
    scrollTo: (top: number, smooth = true) => entry.scroller?.scrollTo({ top, behavior: smooth ? 'smooth' : 'instant' }),
  }
}

/** Tells the pages when they come and go. */
export function watchPages() {
  onStep((before, after) => {
    if (before === after) return
    // The keyboard goes with the page that asked for it
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    // A tap leaves a caret, for which the browser would search every page at every frame
    getSelection()?.removeAllRanges()
    if (before && isLive(before)) tell(before, 'hide')
    if (after) tell(after, 'show')
  })
  watch(inFront, isInFront => topPage.value && tell(topPage.value, isInFront ? 'show' : 'hide'))
}
