// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createApp, h, type App } from 'vue'
import { config } from '@/config'
import { openPages, reLaunch } from '@/kit'
import { inFront } from '@/kit/front'
import { providePage, watchPages } from '@/kit/page'
import sharedPage from './sharedPage.vue'

const openApp = vi.hoisted(() => vi.fn())
vi.mock('@/device/system', () => ({ openApp }))
// An address with only another hash, because the test can't open another document
config.downloadPage = new URL('#/download', location.href).href
watchPages()

let app: App
beforeEach(async () => {
  vi.useFakeTimers()
  openApp.mockClear()
  location.hash = ''
  reLaunch('/pages/order/order')
  await vi.advanceTimersByTimeAsync(10)
})
afterEach(() => {
  app.unmount()
  vi.useRealTimers()
})

it.each([
  ['at its start page', {}, false, '', ''],
  ['at the given page, or the download page with its address if the app is missing', { appPage: '/pages/a?id=7' }, false, '?url=/pages/a?id=7', '#/download#/pages/a?id=7'],
  ['at the given page, and the web page stays open behind it', { appPage: '/pages/a?id=7' }, true, '?url=/pages/a?id=7', ''],
])('a tap on the page opens the app %s', async (_, props, appOpens, query, hash) => {
  document.body.innerHTML = '<div id="app"></div>'
  app = createApp({
    setup() {
      providePage(openPages.value[0]!)
      return () => h(sharedPage, props, () => '麦子')
    },
  })
  app.mount('#app')
  document.querySelector<HTMLElement>('.pane')!.click()
  expect(openApp.mock.calls).toEqual([[`${config.appScheme}://${config.downloadPage}${query}`]])
  for (const front of appOpens ? [false, true] : []) {
    inFront.value = front
    await vi.advanceTimersByTimeAsync(500)
  }
  await vi.advanceTimersByTimeAsync(3000)
  expect(location.hash).toBe(hash)
})
