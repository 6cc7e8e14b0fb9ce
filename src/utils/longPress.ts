/** Event listeners for `v-on` that call `run` after a press of half a second. */
export function longPress(run: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isLongPress = false
  let start = { x: 0, y: 0 }
  const end = () => clearTimeout(timer)
  return {
    pointerdown({ clientX: x, clientY: y }: PointerEvent) {
      end()
      start = { x, y }
      isLongPress = false
      timer = setTimeout(() => {
        isLongPress = true
        run()
      }, 500)
    },
    // A list that is pulled down sends no `pointercancel`
    pointermove: ({ clientX: x, clientY: y }: PointerEvent) => Math.hypot(x - start.x, y - start.y) > 10 && end(),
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
