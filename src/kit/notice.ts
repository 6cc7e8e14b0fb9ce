import { shallowRef } from 'vue'

export interface Notice {
  text: string
  kind: 'none' | 'success' | 'error' | 'loading'
}

/** The toast or loading notice that is shown; there is only one at a time. It stays when its page closes. */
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

/** Returns a function that hides the notice, unless a toast has replaced it. */
export function showLoading(text = '加载中') {
  return fill({ text, kind: 'loading' })
}
