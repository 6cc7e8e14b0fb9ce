let lastScroll = { time: -Infinity, area: document as Node }

/**
 * The touch that comes before the next click. It is no tap if the finger stops a rolling list or wheel, or zooms a map together with another one,
 * and none once the finger has moved away, also if it comes back.
 */
let press: { time: number; x: number; y: number; byFinger: boolean; mayTap: boolean; moved: number } | undefined
function notePress(event: TouchEvent) {
  const { timeStamp: time, touches, changedTouches, target } = event
  const { clientX: x, clientY: y } = changedTouches[0]!
  const wheel = (target as Element).closest('.van-picker-column')?.firstElementChild
  const stops = (time - lastScroll.time < 100 && lastScroll.area.contains(target as Node)) || !!wheel?.getAnimations?.().length
  // A mouse simulates touches, but clicks after any press
  press = { time, x, y, byFinger: event instanceof UIEvent, mayTap: touches.length === 1 && !stops, moved: 0 }
}
function noteMove({ changedTouches }: TouchEvent) {
  const { clientX, clientY } = changedTouches[0]!
  if (press) press.moved = Math.max(press.moved, Math.hypot(clientX - press.x, clientY - press.y))
}

/** How long the finger that is lifted now has pressed one place, in milliseconds. It may tremble by this many px. */
export function pressTime(event: TouchEvent, tremble = 15) {
  // Some browsers leave out small moves, but not where the finger was lifted
  noteMove(event)
  return press?.mayTap && press.moved < tremble ? event.timeStamp - press.time : 0
}

/** What lies at this point, and what it says, also to people who can't see it. On a wheel, each tap means the next value, so all its values are one. */
function lookAt(x: number, y: number) {
  const found = document.elementFromPoint(x, y)
  const element = found?.closest('.van-picker-column') ?? found
  const states = ['aria-label', 'aria-checked', 'aria-expanded', 'aria-pressed']
  const control = element?.closest(states.map(name => `[${name}]`).join())
  return { element, text: element?.textContent ?? '', state: states.map(name => control?.getAttribute(name)).join() }
}

/** The last tap that counted, and what was under the finger. */
let last: { time: number; x: number; y: number; seen: ReturnType<typeof lookAt> } | undefined

/**
 * Many people tap everything twice. The second tap can't mean what the first one has brought under the finger, such as the next row of a
 * list: it counts only if the element there is still the same and says the same. Something may be added, as to a day that begins a range, on which
 * a second tap ends it.
 */
function isStray(time: number, x: number, y: number) {
  if (!last || time - last.time > 700 || Math.hypot(x - last.x, y - last.y) > 30) return false
  const { element, text, state } = lookAt(last.x, last.y)
  return element !== last.seen.element || !text.startsWith(last.seen.text) || state !== last.seen.state
}

/** The same for a button that is held instead of tapped. */
export const isStrayPress = () => !!press?.byFinger && isStray(press.time, press.x, press.y)

function dropStrayTap(event: MouseEvent) {
  // Keys and screen readers send clicks without a `detail`
  if (!event.detail) return
  // `timeStamp` is when the tap happened, which a slow phone reports late
  const { clientX: x, clientY: y, timeStamp: time } = event
  const begin = press?.byFinger ? press.time : time
  press = undefined
  if (isStray(begin, x, y)) {
    event.preventDefault()
    event.stopImmediatePropagation()
  } else {
    last = { time, x, y, seen: lookAt(x, y) }
  }
}

/** Milliseconds. Shorter presses become clicks by themselves. */
const slowPress = 350

/** Phones take a press of half a second for the wish to see a menu and send no click. But many people press that slowly. */
function tapSlowly(event: TouchEvent) {
  const { clientX, clientY } = event.changedTouches[0]!
  const target = event.target as HTMLElement
  // What is held or opens a menu of its own has prevented the event
  if (!press?.byFinger || pressTime(event) <= slowPress || event.defaultPrevented || !event.cancelable || target.matches(':read-write, video')) return
  // Meanwhile another page or a question may have covered the button, or the button may be locked
  if (target.closest(':disabled') || !target.contains(document.elementFromPoint(press.x, press.y))) return
  const marked = getSelection()
  if (marked && !marked.isCollapsed && marked.containsNode(target, true)) return
  event.preventDefault()

  const send = (type: string) => target.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, view: window, detail: 1, clientX, clientY }))
  // A field is left when something else is pressed, and corrects its text before the click
  const field = document.activeElement as HTMLElement | null
  if (send('mousedown') && field?.matches(':read-write')) field.blur()
  send('mouseup')
  // Vant ignores clicks until then, if the finger has trembled
  setTimeout(() => send('click'))
}

/** After a slow press, browsers mark the text or offer to save the picture under the finger. Not on a button or card, which is there to be tapped. */
function keepTappable(event: Event) {
  const element = event.target instanceof Element ? event.target : (event.target as Node).parentElement
  if (element && getComputedStyle(element).cursor === 'pointer') event.preventDefault()
}

/** Makes each tap count once, and only for what the finger meant. */
export function watchTaps() {
  // iPhones send a click only for what has such a listener below the body. But a tap anywhere loads what is missing, see `useRetryOnTap`
  document.querySelector('#app')?.addEventListener('click', () => {})
  window.addEventListener('scroll', ({ timeStamp: time, target }) => (lastScroll = { time, area: target as Node }), { capture: true, passive: true })
  window.addEventListener('touchstart', notePress, { capture: true, passive: true })
  window.addEventListener('touchmove', noteMove, { capture: true, passive: true })
  window.addEventListener('click', dropStrayTap, { capture: true })
  window.addEventListener('selectstart', keepTappable)
  window.addEventListener('contextmenu', keepTappable)
  window.addEventListener('touchend', tapSlowly)
}
