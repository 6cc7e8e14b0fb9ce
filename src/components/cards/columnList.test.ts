// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { createApp, defineComponent, h } from 'vue'
import { openPages, reLaunch, usePagedList } from '@/kit'
import { providePage } from '@/kit/page'
import columnList from './columnList.vue'

vi.stubGlobal('IntersectionObserver', class { observe() {} disconnect() {} })
// happy-dom has no layout, so a click stands in for pulling the list down
vi.mock('@/kit/pullDown.vue', () => ({
  default: (props: { refresh: () => void; disabled: boolean }) => h('button', { disabled: props.disabled, onClick: props.refresh }),
}))

test.each([[{}, 1], [{ pull: false }, 0]])('pulling down the list with the props %o reloads it %i times', async (props, times) => {
  reLaunch('/pages/order/order')
  await new Promise(resolve => setTimeout(resolve, 10))
  const request = vi.fn(() => Promise.resolve([]))
  document.body.innerHTML = '<div id="app"></div>'
  const app = createApp(defineComponent(() => {
    providePage(openPages.value[0]!)
    const list = usePagedList(request)
    return () => h(columnList, { list, ...props })
  }))
  app.mount('#app')
  document.querySelector('button')!.click()
  expect(request).toHaveBeenCalledTimes(times)
  app.unmount()
})
