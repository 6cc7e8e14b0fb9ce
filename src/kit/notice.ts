import { shallowRef } from 'vue'

export interface Notice {
  text: string
  kind: 'none' | 'success' | 'error' | 'loading'
}

/** One slot for toasts and loading notices alike; it outlives the page that filled it. */
export const notice = shallowRef<Notice>()

let timer: ReturnType<typeof setTimeout> | undefined

function fill(next: Notice) {
  clearTimeout(timer)
  notice.value = next
  return () => {
    if (notice.value === next) notice.value = undefined
  }
}

export function showToast(text: string, { icon = 'none', duration = 2000 }: { icon?: Exclude<Notice['kind'], 'loading'>; duration?: number } = {}) {
  timer = setTimeout(fill({ text, kind: icon }), duration)
}

/** Shows that something is under way. The answer ends it, and leaves a toast alone that took its place. */
export function showLoading(text = '加载中') {
  return fill({ text, kind: 'loading' })
}
