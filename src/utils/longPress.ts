/** Listeners for `v-on` that run something when a finger rests on an element for half a second. */
export function longPress(run: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let rested = false
  const end = () => clearTimeout(timer)
  return {
    pointerdown() {
      end()
      rested = false
      timer = setTimeout(() => {
        rested = true
        run()
      }, 500)
    },
    pointerup: end,
    pointerleave: end,
    pointercancel: end,
    // The browser's own menu would take the finger away
    contextmenu: (event: Event) => event.preventDefault(),
    // Letting go is no tap, neither on this element nor on what has come up under the finger
    touchend: (event: Event) => rested && event.preventDefault(),
    click: (event: Event) => rested && event.stopPropagation(),
  }
}
