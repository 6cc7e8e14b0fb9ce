const kinds = { pointerdown: 'touchstart', pointermove: 'touchmove', pointerup: 'touchend', pointercancel: 'touchcancel' } as const

/** On a computer, a pressed mouse is a finger, also if the computer has a touch screen. */
export function simulateTouches() {
  let pressed: { target: Element; x: number; y: number } | undefined
  let isSwipe = false
  for (const [kind, touch] of Object.entries(kinds) as [keyof typeof kinds, string][]) {
    window.addEventListener(kind, event => {
      const { pointerType, clientX, clientY, pageX, pageY, screenX, screenY } = event
      if (kind === 'pointerdown') {
        isSwipe = false
        pressed = pointerType === 'mouse' && !event.button ? { target: event.target as Element, x: clientX, y: clientY } : undefined
      }
      if (!pressed || pointerType !== 'mouse') return
      const { target, x, y } = pressed
      const changedTouches = [{ identifier: 1, target, clientX, clientY, pageX, pageY, screenX, screenY }]
      const touches = kind === 'pointerdown' || kind === 'pointermove' ? changedTouches : []
      const simulated = Object.assign(new Event(touch, { bubbles: true, cancelable: true, composed: true }), { touches, targetTouches: touches, changedTouches })
      // What follows the finger, such as a row that is swiped, prevents its moves
      if (!target.dispatchEvent(simulated) && Math.hypot(clientX - x, clientY - y) > 10) isSwipe = true
      if (!touches.length) pressed = undefined
    }, true)
  }
  // Phones send no click after a swipe
  window.addEventListener('click', event => {
    if (!isSwipe || !event.detail) return
    event.preventDefault()
    event.stopImmediatePropagation()
  }, true)
  // Browsers drag pictures themselves, which would end a swipe
  window.addEventListener('dragstart', event => event.preventDefault())
}
