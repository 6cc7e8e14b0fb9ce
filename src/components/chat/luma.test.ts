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
  let isCaptured = false
  Object.defineProperties(HTMLElement.prototype, { clientWidth: { value: 375, configurable: true }, clientHeight: { value: 700, configurable: true } })
  Object.assign(HTMLElement.prototype, { setPointerCapture: () => (isCaptured = true), hasPointerCapture: () => isCaptured })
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

it.each([[158, 0], [159, 317]])('the button dragged to x = %i snaps to x = %i after three seconds', async (end, snapped) => {
  move(['pointerdown', 330, 530], ['pointermove', end + 10, 400], ['pointerup', end + 10, 400])
  expect([store.x, store.y]).toEqual([end, 390])
  vi.advanceTimersByTime(2900)
  expect(store.x).toBe(end)
  vi.advanceTimersByTime(200)
  expect([store.x, store.y]).toEqual([snapped, 390])
})

it('touching the button again cancels the snap, and a tap opens the customer service', async () => {
  move(['pointerdown', 330, 530], ['pointermove', 100, 400], ['pointerup', 100, 400])
  await nextTick()
  move(['pointerdown', 100, 400], ['pointermove', 115, 400], ['pointerup', 115, 400], ['click', 115, 400])
  vi.advanceTimersByTime(5000)
  expect([store.x, storage.get('suilinger')]).toEqual([90, 1])
  vi.useRealTimers()
  await vi.waitFor(() => expect(openPages.value.at(-1))
    .toMatchObject({ path: 'pages/chatPages/chatPersonal/chatPersonal', query: { name: '青垄禾客服' } }))
})

it('dragging the button from the left edge does not count as a swipe back', () => {
  const listener = vi.fn()
  document.querySelector('#app')!.addEventListener('touchstart', listener)
  document.querySelector('button')!.dispatchEvent(new Event('touchstart', { bubbles: true }))
  expect(listener).not.toHaveBeenCalled()
})
