/** Listeners for `v-on` that run something when a finger rests on an element for half a second. */
export function longPress(run: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const end = () => clearTimeout(timer)
  return {
    pointerdown() {
      end()
      timer = setTimeout(run, 500)
    },
    pointerup: end,
    pointerleave: end,
    pointercancel: end,
    // The browser's own menu would take the finger away
    contextmenu: (event: Event) => event.preventDefault(),
  }
}
