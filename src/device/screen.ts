import { ref } from 'vue'

/** On wide screens the app is shown in a column, which counts as the phone's screen. */
const column = () => document.querySelector('.phone')?.getBoundingClientRect() ?? new DOMRect(0, 0, innerWidth, innerHeight)

export function windowSize() {
  const { width, height } = column()
  return { width, height }
}

/** Position of a finger or the mouse, relative to the phone's screen. */
export function touchPoint(event: MouseEvent | TouchEvent) {
  const { left, top } = column()
  const finger = 'changedTouches' in event ? event.changedTouches[0]! : event
  return { x: finger.clientX - left, y: finger.clientY - top }
}

/** Distance of an element from the top of the phone's screen. */
export const topOf = (element: Element) => element.getBoundingClientRect().top - column().top

/** Height of the screen keyboard. */
export const keyboardHeight = ref(0)

/** Scrolls only as far as necessary. */
export const showFocusedField = () => document.activeElement?.scrollIntoView({ block: 'nearest' })

export function watchKeyboard() {
  const view = window.visualViewport
  if (!view) return
  let { height } = view
  const measure = () => {
    // Zooming with two fingers also reduces the visible height
    const isZoomed = view.scale > 1.05
    const covered = isZoomed ? 0 : innerHeight - view.height
    keyboardHeight.value = covered > 100 ? Math.round(covered) : 0
    // In some web views the keyboard makes the window itself smaller
    const isSmaller = !isZoomed && view.height < height
    height = view.height
    if (!keyboardHeight.value && !isSmaller) return
    // Some browsers also scroll the document when the keyboard opens
    scrollTo(0, 0)
    requestAnimationFrame(showFocusedField)
  }
  view.addEventListener('resize', measure)
  view.addEventListener('scroll', measure)
}
