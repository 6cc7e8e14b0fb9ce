import { ref } from 'vue'

/** On a wide screen the app stands in a column of a phone's width: that column is the phone's screen. */
const column = () => document.querySelector('.phone')?.getBoundingClientRect() ?? new DOMRect(0, 0, innerWidth, innerHeight)

export function windowSize() {
  const { width, height } = column()
  return { width, height }
}

/** Where a finger or a pressed mouse is, from the top left corner of the phone's screen. */
export function touchPoint(event: MouseEvent | TouchEvent) {
  const { left, top } = column()
  const finger = 'changedTouches' in event ? event.changedTouches[0]! : event
  return { x: finger.clientX - left, y: finger.clientY - top }
}

/** How far an element lies below the top of the phone's screen. */
export const topOf = (element: Element) => element.getBoundingClientRect().top - column().top

/** What the status bar covers at the top. */
export function statusBarHeight(): number {
  const probe = document.createElement('div')
  probe.style.cssText = 'position:fixed;height:env(safe-area-inset-top,0px)'
  document.body.append(probe)
  const height = probe.offsetHeight
  probe.remove()
  return height
}

/** How much of the screen the keyboard covers. */
export const keyboardHeight = ref(0)

export function watchKeyboard() {
  const view = window.visualViewport
  if (!view) return
  const measure = () => {
    // A page that was enlarged with two fingers shows less too, without any keyboard
    const covered = view.scale > 1.05 ? 0 : innerHeight - view.height
    keyboardHeight.value = covered > 100 ? Math.round(covered) : 0
    if (!keyboardHeight.value) return
    // Some browsers push the whole document up as well
    scrollTo(0, 0)
    // The page is smaller now: what the person types into must stay in sight
    requestAnimationFrame(() => document.activeElement?.scrollIntoView({ block: 'nearest' }))
  }
  view.addEventListener('resize', measure)
  view.addEventListener('scroll', measure)
}
