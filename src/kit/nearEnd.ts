import { onBeforeUnmount, watch, type Ref } from 'vue'

/**
 * Calls `reached` when the element `end` comes near the lower edge of its scroller. The returned function checks again, which is needed
 * when the content has grown but `end` is still visible.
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
