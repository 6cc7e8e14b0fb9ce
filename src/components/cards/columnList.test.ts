// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { createApp, defineComponent, h } from 'vue'
import { openPages, reLaunch, usePagedList } from '@/kit'
import { providePage } from '@/kit/page'
import columnList from './columnList.vue'

vi.stubGlobal('IntersectionObserver', class { observe() {} disconnect() {} })
// Without a layout nothing can be pulled: a click stands for it
vi.mock('@/kit/pullDown.vue', () => ({
  default: (props: { refresh: () => void; disabled: boolean }) => h('button', { disabled: props.disabled, onClick: props.refresh }),
}))

test.each([[{}, 1], [{ pull: false }, 0]])('pulled down with %o, it loads anew %i times', async (given, times) => {
  reLaunch('/pages/order/order')
  await new Promise(resolve => setTimeout(resolve, 10))
  const ask = vi.fn(() => Promise.resolve([]))
  document.body.innerHTML = '<div id="app"></div>'
  const app = createApp(defineComponent(() => {
    providePage(openPages.value[0]!)
    const list = usePagedList(ask)
    return () => h(columnList, { list, ...given })
  }))
  app.mount('#app')
  document.querySelector('button')!.click()
  expect(ask).toHaveBeenCalledTimes(times)
  app.unmount()
})
