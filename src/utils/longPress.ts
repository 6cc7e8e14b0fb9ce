/** Event listeners for `v-on` that call `run` after a press of half a second. */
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
    // Otherwise the browser's context menu would open
    contextmenu: (event: Event) => event.preventDefault(),
    // Prevents the click that would follow
    touchend: (event: Event) => rested && event.preventDefault(),
    click: (event: Event) => rested && event.stopPropagation(),
  }
}
