const kinds = { pointerdown: 'touchstart', pointermove: 'touchmove', pointerup: 'touchend', pointercancel: 'touchcancel' } as const

/** On a computer, a pressed mouse is a finger, also if the computer has a touch screen. */
export function simulateTouches() {
  let pressed: Element | undefined
  for (const [kind, touch] of Object.entries(kinds) as [keyof typeof kinds, string][]) {
    window.addEventListener(kind, event => {
      if (event.pointerType !== 'mouse') return
      if (kind === 'pointerdown') pressed = event.button ? undefined : event.target as Element
      if (!pressed) return
      const { clientX, clientY, pageX, pageY, screenX, screenY } = event
      const changedTouches = [{ identifier: 1, target: pressed, clientX, clientY, pageX, pageY, screenX, screenY }]
      const touches = kind === 'pointerdown' || kind === 'pointermove' ? changedTouches : []
      pressed.dispatchEvent(Object.assign(new Event(touch, { bubbles: true, cancelable: true, composed: true }), { touches, targetTouches: touches, changedTouches }))
      if (!touches.length) pressed = undefined
    }, true)
  }
  // Browsers drag pictures themselves, which would end a swipe
  window.addEventListener('dragstart', event => event.preventDefault())
}
