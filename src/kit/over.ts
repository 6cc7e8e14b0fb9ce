import { markRaw, shallowRef, type Component } from 'vue'
import { addOverlay } from './back'
import { showToast } from './notice'

/** Something that lies over all pages until it is done: a question of the system, a picture, the scanner. */
interface Over {
  id: number
  component: Component
  props: object
  done: (result?: unknown) => void
}

let lastId = 0

/** the newest on top */
export const overs = shallowRef<Over[]>([])

/** Lays a control over all pages and waits for its event `done`. A back press ends it without a result. */
export function layOver<Result>(component: Component, props: object) {
  return new Promise<Result | undefined>(resolve => {
    const over: Over = {
      id: ++lastId,
      component: markRaw(component),
      props,
      done(result) {
        release()
        overs.value = overs.value.filter(one => one !== over)
        resolve(result as Result | undefined)
      },
    }
    const release = addOverlay(() => over.done())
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
