const isNeeded = () => !CSS.supports('overflow-anchor', 'auto')

/**
 * Call it before a list changes. Safari lets what the user reads slide away when something comes above it, or grows there; other browsers keep it
 * in place by themselves. This does the same until the user scrolls.
 */
export function holdPlace(list: Element | null | undefined, scroller: Element | undefined) {
  if (!list || !scroller?.scrollTop || !isNeeded()) return
  const edge = scroller.getBoundingClientRect().top
  /** the first part of the list that the user sees */
  let anchor = list
  for (let part: Element | undefined = list; part;) {
    anchor = part
    part = part.getBoundingClientRect().top < edge ? [...part.children].find(one => one.getBoundingClientRect().bottom > edge) : undefined
  }
  const { top } = anchor.getBoundingClientRect()
  let place = scroller.scrollTop
  function follow() {
    const holds = scroller!.scrollTop === place && anchor.isConnected
    if (holds) {
      scroller!.scrollTop += anchor.getBoundingClientRect().top - top
      place = scroller!.scrollTop
    } else observer.disconnect()
    return holds
  }
  const observer = new ResizeObserver(() => {
    // What isn't drawn (`content-visibility`) gets its height only after this, and without another call
    if (follow()) requestAnimationFrame(follow)
  })
  observer.observe(list)
}
