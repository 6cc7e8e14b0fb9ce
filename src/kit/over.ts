import { markRaw, shallowRef, type Component } from 'vue'
import { addOverlay } from './back'
import { showToast } from './notice'
import { loginPage } from './pageTable'
import { closeOtherPages, isLive, topPage } from './stack'

/** Something that lies over all pages until it is done: a question of the system, a picture, the scanner. */
interface Over {
  id: number
  component: Component
  props: object
  /** A login that comes between hides what the page below has asked: its person answers when they are back. */
  isShown: () => boolean
  done: (result?: unknown) => void
}

let lastId = 0

/** the newest on top */
export const overs = shallowRef<Over[]>([])

/** Lays a control over all pages and waits for its event `done`. A back press ends it without a result. */
export function layOver<Result>(component: Component, props: object) {
  const asking = topPage.value
  return new Promise<Result | undefined>(resolve => {
    const over: Over = {
      id: ++lastId,
      component: markRaw(component),
      props,
      isShown: () => topPage.value?.path !== loginPage || topPage.value === asking || !asking || !isLive(asking),
      done(result) {
        release()
        overs.value = overs.value.filter(one => one !== over)
        resolve(result as Result | undefined)
      },
    }
    const release = addOverlay({ close: () => over.done(), isShown: over.isShown })
    overs.value = [...overs.value, over]
  })
}

/** The same for a control that is loaded when it is needed; without a network it ends at once. */
export async function loadOver<Result>(load: () => Promise<{ default: Component }>, props: object) {
  const loaded = await load().catch(() => undefined)
  if (loaded) return layOver<Result>(loaded.default, props)
  showToast('暂无网络连接')
  return undefined
}

/** The page on top goes on with somebody else, who finds nothing of the person before: neither their pages nor what those have asked. */
export function startAfresh() {
  for (const over of overs.value) over.done()
  closeOtherPages()
}
