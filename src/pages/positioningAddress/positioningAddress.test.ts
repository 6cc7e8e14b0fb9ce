// @vitest-environment happy-dom
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, defineComponent, h, type App } from 'vue'
import { emitAppEvent, onAppEvent, openPages, reLaunch } from '@/kit'
import { providePage } from '@/kit/page'
import positioningAddress from './positioningAddress.vue'

// Vitest hoists this call above the imports, so the page already gets the empty element in place
// of the real map.
vi.mock('@/controls/mapView.vue', () => ({ default: { template: '<i/>' } }))

const shop = { name: '桂芳农资店', address: '中心街12号', location: '115.50126,35.23148' }
const hall = { name: '市政府', address: '中华路', location: '117.1,36.6', pname: '山东省', cityname: '济南市', adname: '历下区' }
const searches: URLSearchParams[] = []
// Stands in for both map requests: a text search is recorded and finds the hall, while any other
// address gets the phone's region with the shop nearby.
vi.stubGlobal('fetch', async (url: string) => {
  const { pathname, searchParams } = new URL(url)
  if (pathname.endsWith('place/text')) {
    searches.push(searchParams)
    return Response.json({ pois: [hall] })
  }
  return Response.json({ status: '1', regeocode: { addressComponent: { province: '天津市', city: [], district: '蓟州区' }, pois: [shop] } })
})

let app: App
const events: unknown[][] = []
beforeEach(async () => {
  // Emptied in place, because the stub and the listeners below keep pushing to these same two
  // arrays.
  events.length = searches.length = 0
  reLaunch('/pages/order/order')
  await new Promise(resolve => setTimeout(resolve, 10))
  window.phone!.next!('position', { longitude: 117.4, latitude: 40 })
  document.body.innerHTML = '<div id="app"></div>'
  app = createApp(defineComponent(() => {
    // Needs the page that `reLaunch` has opened above, and runs in the setup of a parent so that
    // the tested component finds it.
    providePage(openPages.value[0]!)
    for (const name of ['detailAddress', 'selectAddress', 'detailAddressed', 'detailAdd1'] as const) onAppEvent(name, value => events.push([name, value]))
    return () => h(positioningAddress)
  }))
  app.use(createPinia()).mount('#app')
  // The tests tap at once, so the nearby place must be in the list before they start.
  await vi.waitFor(() => expect(document.body.textContent).toContain(shop.name))
})
afterEach(() => app.unmount())

const tap = (text: string) => [...document.querySelectorAll<HTMLElement>('.van-cell')].find(one => one.textContent!.includes(text))!.click()

test('the form gets a nearby place with the phone\'s region, even if another city is chosen for the search', () => {
  emitAppEvent('city', { name: '济南' })
  tap(shop.name)
  // Compares the whole list, so a missing, additional or reordered event fails too. The region is
  // that of the stubbed answer, not 济南.
  expect(events).toEqual([
    ['detailAddress', '中心街12号桂芳农资店'],
    // A municipality has no city, so its own name takes that place
    ['selectAddress', '天津市-天津市-蓟州区'],
    ['detailAddressed', '天津市蓟州区中心街12号桂芳农资店'],
    ['detailAdd1', shop],
  ])
})

test('a search covers the chosen city, and the form gets the found place with its own region', async () => {
  emitAppEvent('city', { name: '济南' })
  const field = document.querySelector('input')!
  field.dispatchEvent(new Event('focus'))
  field.value = '政府'
  field.dispatchEvent(new Event('input'))
  await vi.waitFor(() => expect(document.body.textContent).toContain(hall.name))
  // Looks at the first request, so the city chosen before typing must already be in it.
  expect([searches[0]!.get('keywords'), searches[0]!.get('city')]).toEqual(['政府', '济南'])
  tap(hall.name)
  // The region now comes from the hall's own `pname`, `cityname` and `adname`, though the phone is
  // still in 天津市.
  expect(events.map(([, value]) => value)).toEqual(['中华路市政府', '山东省-济南市-历下区', '山东省济南市历下区中华路市政府', hall])
})
