// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createApp, defineComponent, h, ref, type App } from 'vue'
import { pressBack } from './back'
import { showModal } from './dialog'
import { closedByBack } from './layers/closedByBack'
import { Refused } from './outcome'
import { onHide, onShow, usePage } from './page'
import phoneScreen from './phoneScreen.vue'
import { showTab, navigateBack, navigateTo, openPages } from './stack'

/**
 * The page closures hold on to this one array, so it has to be emptied in place between tests and
 * never replaced.
 */
const told: string[] = []
const events = (name: string) => {
  onShow(() => void told.push(`${name} shows`))
  onHide(() => void told.push(`${name} hides`))
}
/**
 * `records` is optional so that a test can set `{}`: the order page then reads `[0]` of undefined
 * and throws while it renders.
 */
const reply = ref<{ records?: { title: string }[] }>({ records: [{ title: '订单' }] })
const popupOpen = ref(false)
const popup = closedByBack(defineComponent({ props: { show: Boolean }, setup: props => () => props.show && h('b', '弹窗') }))

const pages: Record<string, ReturnType<typeof defineComponent>> = {
  'pages/index/index': defineComponent(() => {
    events('home')
    return () => h('p', '首页')
  }),
  'pages/mine/mine': defineComponent(() => {
    events('mine')
    return () => h('p', '我的')
  }),
  'pages/order/order': defineComponent(() => {
    events('orders')
    // The `!` marks only quiet the type checker. Writing `show` back into `popupOpen` lets a test
    // see that a back press closed the popup.
    return () => [h('p', reply.value.records![0]!.title), h(popup, { 'show': popupOpen.value, 'onUpdate:show': (show: boolean) => (popupOpen.value = show) })]
  }),
  'pages/setup/setup': defineComponent(() => {
    const page = usePage()
    page.later(1000, () => told.push('paid'))
    page.every(400, () => told.push('tick'))
    // The handler returns the rejected promise, so Vue catches the refusal and passes it through
    // its error handling.
    return () => h('button', { onClick: () => Promise.reject(new Refused()) }, '付款')
  }),
}
// Vitest hoists this call above the imports, so the factory may touch `pages` only inside the
// getter, which runs at a lookup. An unknown path gives undefined.
vi.mock('virtual:page-files', () => ({
  links: {},
  default: new Proxy({}, { get: (_, path: string) => pages[path] && (async () => ({ default: pages[path] })) }),
}))
vi.stubGlobal('IntersectionObserver', class {
  observe() {}
  disconnect() {}
})

let app: App
/**
 * Runs pending promises and timers that are already due without moving the clock, so the timer
 * test can count from zero.
 */
const settled = () => vi.advanceTimersByTimeAsync(0)
const text = () => document.querySelector('.page.on-top .page-window')!.textContent

beforeEach(async () => {
  vi.useFakeTimers()
  told.length = 0
  reply.value = { records: [{ title: '订单' }] }
  location.hash = '#/pages/index/index'
  document.body.innerHTML = '<div id="app"></div>'
  app = createApp(phoneScreen)
  app.config.errorHandler = () => {}
  app.mount('#app')
  await settled()
})
// Unmounts while the fake clock is still in place, so that cleanup clears timers on the clock that
// made them.
afterEach(() => {
  app.unmount()
  vi.useRealTimers()
})

it('calls `onShow` and `onHide`', async () => {
  navigateTo('/pages/order/order')
  await settled()
  navigateBack()
  await settled()
  showTab('pages/mine/mine')
  await settled()
  showTab('pages/index/index')
  await settled()
  expect(told).toEqual(['home shows', 'home hides', 'orders shows', 'home shows', 'home hides', 'mine shows', 'mine hides', 'home shows'])
})

it('a video doesn\'t go on under the next page', async () => {
  const video = document.querySelector('.page.on-top .page-content')!.appendChild(document.createElement('video'))
  await video.play()
  navigateTo('/pages/order/order')
  await settled()
  expect(video.paused).toBe(true)
})

it('a back press closes a dialog first, then a popup, then the page', async () => {
  navigateTo('/pages/order/order')
  await settled()
  popupOpen.value = true
  await settled()
  // Not awaited here, because the answer only comes with the back press below.
  const answer = showModal({ title: '确定吗？' })
  pressBack()
  expect(await answer).toBe(false)
  expect(popupOpen.value).toBe(true)
  pressBack()
  expect(popupOpen.value).toBe(false)
  // The popup has to render as closed before the next press, which is meant for the page.
  await settled()
  pressBack()
  await settled()
  expect(openPages.value.map(page => page.path)).toEqual(['pages/index/index'])
  expect(pressBack()).toBe(false)
})

it('shows an error instead of a white page if a response has the wrong format', async () => {
  navigateTo('/pages/order/order')
  await settled()
  reply.value = {}
  await settled()
  expect(text()).toContain('页面出错了')
  // The data has to be good before the click, or the new render would throw again.
  reply.value = { records: [{ title: '新订单' }] }
  document.querySelector<HTMLElement>('.page.on-top .page-fault button')!.click()
  await settled()
  expect(text()).toContain('新订单')
})

it("a refused request doesn't change the page", async () => {
  navigateTo('/pages/setup/setup')
  await settled()
  document.querySelector<HTMLElement>('.page.on-top button:not(.back)')!.click()
  await settled()
  expect(text()).toContain('付款')
})

it('stops the timers of a page when it closes', async () => {
  navigateTo('/pages/setup/setup')
  await settled()
  // At 900 ms the ticks of 400 and 800 have run, but `paid` is due at 1000. Without the cleanup,
  // the next 2000 ms would add `paid` and five more ticks.
  await vi.advanceTimersByTimeAsync(900)
  navigateBack()
  await vi.advanceTimersByTimeAsync(2000)
  expect(told.filter(one => one === 'tick' || one === 'paid')).toEqual(['tick', 'tick'])
})
