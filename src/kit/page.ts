import { getCurrentInstance, inject, onMounted, onScopeDispose, provide, watch, type InjectionKey, type Ref } from 'vue'
import { me } from '@/store/me'
import { useRetryOnTap } from './retryOnTap'
import { inFront } from './front'
import type { PagePath, QueryOf } from './pageTable'
import { isLive, onStep, stepsFrom, topPage, type OpenPage, type PageEvents } from './stack'

const pageKey = Symbol('page') as InjectionKey<OpenPage>

export const providePage = (entry: OpenPage) => provide(pageKey, entry)

/** The page that contains the calling component; undefined for components outside of pages, such as the tab bar. */
export const usePageEntry = () => (getCurrentInstance() ? inject(pageKey, undefined) : undefined)

function currentEntry(): OpenPage {
  const entry = usePageEntry()
  if (!entry) throw new Error('Only a page and the controls on it can ask for their page')
  return entry
}

/** Calls the page's listeners for an event. */
export function tell<K extends 'show' | 'hide' | 'reachBottom' | 'scroll' | 'barButton'>(
  entry: OpenPage, event: K, ...args: Parameters<PageEvents[K]>
) {
  for (const listener of [...(entry.listeners[event] ?? [])]) {
    // The async function turns errors into rejected promises, so that one failing listener doesn't stop the others
    void (async () => (listener as (...args: unknown[]) => unknown)(...args))()
  }
}

function listen<K extends keyof PageEvents>(event: K, listener: PageEvents[K]) {
  const listeners = ((currentEntry().listeners[event] as Set<PageEvents[K]> | undefined) ??= new Set()) as Set<PageEvents[K]>
  listeners.add(listener)
  onScopeDispose(() => listeners.delete(listener))
}

/**
 * The listener runs when the page appears, comes back on top, or the app returns to the front. If it fails without a network, the next
 * tap on the page runs it again. `goesOn` is true if the user has only looked at another app, or has logged in or out since the last call:
 * pages then keep what the user has entered or chosen, and where they have scrolled.
 */
export function onShow(listener: (goesOn: boolean) => unknown) {
  const entry = currentEntry()
  let login = me.token
  const show = useRetryOnTap(async (fromOutside?: boolean) => {
    const goesOn = !!fromOutside || login !== me.token
    login = me.token
    return listener(goesOn)
  })
  listen('show', show)
  onMounted(() => {
    if (entry === topPage.value) return show()
  })
}
/** The listener runs when another page covers this one, or the app goes to the background. */
export const onHide = (listener: PageEvents['hide']) => listen('hide', listener)
export const onReachBottom = (listener: PageEvents['reachBottom']) => listen('reachBottom', listener)
export const onPullDownRefresh = (listener: PageEvents['pullDownRefresh']) => listen('pullDownRefresh', listener)
export const onBarButton = (listener: PageEvents['barButton']) => listen('barButton', listener)
export const onPageScroll = (listener: PageEvents['scroll']) => listen('scroll', listener)
/** The listener returns true if it has handled the back press, so that the page stays open. */
export const onBackPress = (listener: PageEvents['backPress']) => listen('backPress', listener)

/** Registers an open popup, so that a back press closes it before the page. */
export function useLayer(open: Ref<boolean> | (() => boolean), close: () => void) {
  const layers = usePageEntry()?.layers
  if (!layers) return
  watch(open, isOpen => (isOpen ? layers.add(close) : layers.delete(close)), { immediate: true })
  onScopeDispose(() => layers.delete(close))
}

/** Returns a getter for the page's element without the title bar. Popups attached to it cover the page, but not the bar. */
export function usePageWindow() {
  const entry = usePageEntry()
  return () => entry?.scroller?.parentElement ?? undefined
}

/** The page that contains the calling component. The type is the page's path, or what a component reads of the query of several pages. */
export function usePage<Page extends PagePath | object = object>() {
  type Query = Page extends PagePath ? QueryOf<Page> : Page
  const entry = currentEntry()
  const repeating = new Set<() => void>()
  onScopeDispose(() => repeating.forEach(stop => stop()))

  /** Like `setTimeout`, but does nothing if the page has closed by then. */
  function later(milliseconds: number, run: () => void) {
    const timer = setTimeout(() => {
      if (isLive(entry)) run()
    }, milliseconds)
    return () => clearTimeout(timer)
  }

  return {
    /** what `navigateTo` and the like passed to this page; all values are texts */
    query: entry.query as Query,
    /** The same without the values from a link. What the user has to trust, such as a price, is read here. */
    handed: entry.handed as Partial<Query>,
    ...stepsFrom(entry),

    later,
    /** Resolves after this time, or never if the page closes meanwhile. */
    wait: (milliseconds: number) => new Promise<void>(done => later(milliseconds, done)),
    /** Like `setInterval`, but ends with the component. Returns a function that stops it. */
    every(milliseconds: number, run: () => void) {
      const timer = setInterval(run, milliseconds)
      const stop = () => clearInterval(timer)
      repeating.add(stop)
      return stop
    },

    /** no other page covers this one; another app may be in front */
    isOnTop: () => entry === topPage.value,
    /** the page is on top, and the app in front */
    isVisible: () => entry === topPage.value && inFront.value,
    /** the user has tapped or typed on this page */
    isTouched: () => entry.touched,
    setTitle: (title: string) => void (entry.title = title),
    hideTabBar: () => void (entry.tabBarHidden = true),
    showTabBar: () => void (entry.tabBarHidden = false),
    /** the element that scrolls the page */
    scroller: () => entry.scroller,
    scrollTo: (top: number, smooth = true) => entry.scroller?.scrollTo({ top, behavior: smooth ? 'smooth' : 'instant' }),
  }
}

/** Hidden pages stay in the document, so their videos would go on sounding. Recordings do so on purpose. */
function hide(entry: OpenPage) {
  entry.scroller?.parentElement?.querySelectorAll('video').forEach(video => video.pause())
  tell(entry, 'hide')
}

/** Sends the events `show` and `hide` to pages. */
export function watchPages() {
  onStep((before, after) => {
    if (before === after) return
    // Closes the keyboard
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    // A tap leaves an invisible selection, which slows down every redraw
    getSelection()?.removeAllRanges()
    if (before && isLive(before)) hide(before)
    if (after) tell(after, 'show')
  })
  watch(inFront, isInFront => topPage.value && (isInFront ? tell(topPage.value, 'show', true) : hide(topPage.value)))
}
