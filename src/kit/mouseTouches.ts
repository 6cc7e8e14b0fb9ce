/** On a computer the mouse simulates touches, also if the computer has a touch screen. */
export function simulateTouches() {
  let pressed: Element | undefined
  let start = { x: 0, y: 0 }
  let hasMoved = false
  const kinds = { pointerdown: 'touchstart', pointermove: 'touchmove', pointerup: 'touchend', pointercancel: 'touchcancel' } as const
  for (const kind of Object.keys(kinds) as (keyof typeof kinds)[]) {
    window.addEventListener(kind, event => {
      if (event.pointerType !== 'mouse') return
      if (kind === 'pointerdown') pressed = event.button ? undefined : event.target as Element
      if (!pressed) return
      if (kind === 'pointerdown') [start, hasMoved] = [{ x: event.clientX, y: event.clientY }, false]
      hasMoved ||= Math.hypot(event.clientX - start.x, event.clientY - start.y) >= 15
      const { clientX, clientY, pageX, pageY, screenX, screenY } = event
      const changedTouches = [{ identifier: 1, target: pressed, clientX, clientY, pageX, pageY, screenX, screenY }]
      const touches = kind === 'pointerdown' || kind === 'pointermove' ? changedTouches : []
      const touch = new Event(kinds[kind], { bubbles: true, cancelable: true, composed: true })
      pressed.dispatchEvent(Object.assign(touch, { touches, targetTouches: touches, changedTouches }))
      if (!touches.length) pressed = undefined
    }, true)
  }
  // After a swipe, phones send no click
  window.addEventListener('click', event => {
    if (event.pointerType !== 'mouse' || !hasMoved) return
    hasMoved = false
    event.preventDefault()
    event.stopImmediatePropagation()
  }, true)
  // A picture that the browser itself drags would end them too early
  window.addEventListener('dragstart', event => event.preventDefault())
}
