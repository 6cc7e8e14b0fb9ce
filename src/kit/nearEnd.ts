import { onBeforeUnmount, watch, type Ref } from 'vue'

/**
 * Calls when the end of something long comes near the lower edge of what scrolls it.
 * The answer looks again: needed after the content has grown and the end is still in sight.
 */
export function useNearEnd(end: Ref<HTMLElement | null | undefined>, scroller: () => HTMLElement | undefined, distance: number, reached: () => void) {
  let observer: IntersectionObserver | undefined
  const look = () => {
    observer?.disconnect()
    if (!end.value) return
    observer = new IntersectionObserver(entries => entries.at(-1)!.isIntersecting && reached(), {
      root: scroller(),
      rootMargin: `0px 0px ${distance}px 0px`,
    })
    observer.observe(end.value)
  }
  watch(end, look, { flush: 'post' })
  onBeforeUnmount(() => observer?.disconnect())
  return look
}
