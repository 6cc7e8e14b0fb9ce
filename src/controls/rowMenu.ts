import { ref } from 'vue'
import { onPageScroll, useLayer, usePage } from '@/kit'

/** State of the popup menu for the rows of a list; `rowMenu.vue` draws it. */
export function useRowMenu() {
  const page = usePage()
  /** id of the row whose menu is open, and the menu's position */
  const row = ref<{ id: string; place: { top: string } | { bottom: string } }>()
  const close = () => void (row.value = undefined)
  /** A list can send a last scroll event right after the tap, which must not close the menu again. */
  let openedAt = 0
  onPageScroll(top => top !== openedAt && close())
  useLayer(() => !!row.value, close)

  return {
    row,
    close,
    /** Opens the menu below the tapped button, or above it in the lower half of the screen. If a menu is open, it closes instead. */
    toggle(id: string, { currentTarget }: MouseEvent) {
      if (row.value) return close()
      const button = (currentTarget as HTMLElement).getBoundingClientRect()
      const scroller = page.scroller()!
      const screen = scroller.getBoundingClientRect()
      openedAt = scroller.scrollTop
      const isUpperHalf = button.top < screen.top + screen.height / 2
      row.value = { id, place: isUpperHalf ? { top: `${button.bottom - screen.top}px` } : { bottom: `${screen.bottom - button.top}px` } }
    },
  }
}

export type RowMenu = ReturnType<typeof useRowMenu>
