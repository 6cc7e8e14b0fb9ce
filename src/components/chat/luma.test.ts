// @vitest-environment happy-dom
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createApp, defineComponent, h, nextTick, type App } from 'vue'
import { openPages, reLaunch, storage } from '@/kit'
import { providePage } from '@/kit/page'
import { useUserStore } from '@/store/user'
import luma from './luma.vue'

let app: App
let store: ReturnType<typeof useUserStore>

beforeEach(async () => {
  reLaunch('/pages/order/order')
  await new Promise(resolve => setTimeout(resolve, 10))
  vi.useFakeTimers()
  document.body.innerHTML = '<div id="app"></div>'
  let held = false
  Object.defineProperties(HTMLElement.prototype, { clientWidth: { value: 375, configurable: true }, clientHeight: { value: 700, configurable: true } })
  Object.assign(HTMLElement.prototype, { setPointerCapture: () => (held = true), hasPointerCapture: () => held })
  app = createApp(defineComponent(() => {
    providePage(openPages.value[0]!)
    return () => h(luma)
  }))
  const pinia = createPinia()
  app.use(pinia).mount('#app')
  store = useUserStore(pinia)
})
afterEach(() => {
  app.unmount()
  vi.useRealTimers()
})

function move(...steps: [string, number, number][]) {
  const widget = document.querySelector('button')!
  for (const [type, clientX, clientY] of steps) widget.dispatchEvent(new PointerEvent(type, { clientX, clientY, bubbles: true }))
}

it.each([[158, 0], [159, 317]])('a drag that ends at %i comes to rest at %i after three seconds', async (end, rest) => {
  move(['pointerdown', 330, 530], ['pointermove', end + 10, 400], ['pointerup', end + 10, 400])
  expect([store.x, store.y]).toEqual([end, 390])
  vi.advanceTimersByTime(2900)
  expect(store.x).toBe(end)
  vi.advanceTimersByTime(200)
  expect([store.x, store.y]).toEqual([rest, 390])
})

it('another touch keeps it where it is, and a tap opens the customer service from there', async () => {
  move(['pointerdown', 330, 530], ['pointermove', 100, 400], ['pointerup', 100, 400])
  await nextTick()
  move(['pointerdown', 100, 400], ['pointermove', 115, 400], ['pointerup', 115, 400], ['click', 115, 400])
  vi.advanceTimersByTime(5000)
  expect([store.x, storage.get('suilinger')]).toEqual([90, 1])
  vi.useRealTimers()
  await vi.waitFor(() => expect(openPages.value.at(-1))
    .toMatchObject({ path: 'pages/chatPages/chatPersonal/chatPersonal', query: { name: '青垄禾客服' } }))
})

it('a drag from the left edge is no swipe back', () => {
  const heard = vi.fn()
  document.querySelector('#app')!.addEventListener('touchstart', heard)
  document.querySelector('button')!.dispatchEvent(new Event('touchstart', { bubbles: true }))
  expect(heard).not.toHaveBeenCalled()
})
