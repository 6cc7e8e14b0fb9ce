// @vitest-environment happy-dom
import type { Map } from 'leaflet'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, reactive, type App } from 'vue'
import mapView from './mapView.vue'

let map: Map
vi.mock('leaflet', async load => {
  const leaflet = await load<typeof import('leaflet')>()
  return { ...leaflet, map: (...given: Parameters<typeof leaflet.map>) => (map = leaflet.map(...given)) }
})

const shop = { id: 7, longitude: 115.5, latitude: 35.23, title: '农资店', callout: '<b>种子</b>' }
const given = reactive({ longitude: 115.5, latitude: 35.23, scale: 15, satellite: false, markers: [shop] })
const heard: unknown[] = []
let app: App
beforeEach(() => {
  heard.length = 0
  document.body.innerHTML = '<div id="app"></div>'
  const listeners = { onMarkertap: (id: unknown) => heard.push(['marker', id]), onTap: (point: unknown) => heard.push(['map', point]) }
  app = createApp(() => h(mapView, { ...given, ...listeners }))
  app.mount('#app')
})
afterEach(() => app.unmount())

test('a marker tells who it is, and is no tap on the map; what it says is text', () => {
  document.querySelector<HTMLElement>('[alt=农资店]')!.click()
  expect(heard).toEqual([['marker', 7]])
  expect(document.querySelector('.leaflet-tooltip')!.textContent).toBe('<b>种子</b>')
})

test('it stays as the person has moved it until its centre changes, and keeps their zoom then', async () => {
  map.setView([35.3, 115.6], 12, { animate: false })
  given.markers = [{ ...shop, id: 8 }]
  await nextTick()
  expect(map.getCenter()).toMatchObject({ lat: 35.3, lng: 115.6 })
  given.longitude = 115.7
  await nextTick()
  expect([map.getCenter().lng, map.getZoom()]).toEqual([115.7, 12])
})
