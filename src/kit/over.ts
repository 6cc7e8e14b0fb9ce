import { defineAsyncComponent, markRaw, shallowRef, type Component } from 'vue'
import { addOverlay } from './back'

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

/**
 * Makes a function that lays a control over all pages and waits for its event `done`.
 * The control is loaded when it is first needed; a back press ends it without a result.
 */
export function laidOver<Props extends object, Result>(load: () => Promise<{ default: Component }>) {
  const component = markRaw(defineAsyncComponent(load))
  return (props: Props) => new Promise<Result | undefined>(resolve => {
    const over: Over = {
      id: ++lastId,
      component,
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
