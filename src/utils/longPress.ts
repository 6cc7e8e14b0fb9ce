/** Event listeners for `v-on` that call `run` after a press of half a second. */
export function longPress(run: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isLongPress = false
  const end = () => clearTimeout(timer)
  return {
    pointerdown() {
      end()
      isLongPress = false
      timer = setTimeout(() => {
        isLongPress = true
        run()
      }, 500)
    },
    pointerup: end,
    pointerleave: end,
    pointercancel: end,
    // Keeps the browser's context menu closed
    contextmenu: (event: Event) => event.preventDefault(),
    // Prevents the click that would follow
    touchend: (event: Event) => isLongPress && event.preventDefault(),
    click: (event: Event) => isLongPress && event.stopPropagation(),
  }
}
