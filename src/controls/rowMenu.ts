import { ref } from 'vue'
import { onPageScroll, useLayer, usePage } from '@/kit'

/** The menu of one row of a list; `rowMenu.vue` draws it. */
export function useRowMenu() {
  const page = usePage()
  /** whose menu is open, and where */
  const row = ref<{ id: string; place: { top: string } | { bottom: string } }>()
  const close = () => void (row.value = undefined)
  /** A list that had only just come to rest may still tell of it. */
  let openedAt = 0
  onPageScroll(top => top !== openedAt && close())
  useLayer(() => !!row.value, close)

  return {
    row,
    close,
    /** Opens the menu under the button that was tapped, or above it in the lower half of the screen. Any tap closes an open one. */
    toggle(id: string, { currentTarget }: MouseEvent) {
      if (row.value) return close()
      const button = (currentTarget as HTMLElement).getBoundingClientRect()
      const scroller = page.scroller()!
      const screen = scroller.getBoundingClientRect()
      openedAt = scroller.scrollTop
      const isAbove = button.top < screen.top + screen.height / 2
      row.value = { id, place: isAbove ? { top: `${button.bottom - screen.top}px` } : { bottom: `${screen.bottom - button.top}px` } }
    },
  }
}

export type RowMenu = ReturnType<typeof useRowMenu>
