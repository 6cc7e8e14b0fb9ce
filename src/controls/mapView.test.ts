// @vitest-environment happy-dom
import type { Map } from 'leaflet'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, reactive, type App } from 'vue'
import mapView, { type MapInfo, type MapLine, type MapMarker } from './mapView.vue'

let map: Map
vi.mock('leaflet', async load => {
  const leaflet = await load<typeof import('leaflet')>()
  return { ...leaflet, map: (...given: Parameters<typeof leaflet.map>) => (map = leaflet.map(...given)) }
})

const shop: MapMarker = { id: 7, longitude: 115.5, latitude: 35.23, title: '农资店', callout: '<b>种子</b>' }
const given = reactive({
  longitude: 115.5, latitude: 35.23, scale: 15, sparse: false, markers: [] as MapMarker[], lines: [] as MapLine[], info: undefined as MapInfo | undefined,
})
const heard: unknown[] = []
let app: App
beforeEach(() => {
  Object.assign(given, { longitude: 115.5, scale: 15, sparse: false, markers: [shop], lines: [], info: undefined })
  heard.length = 0
  document.body.innerHTML = '<div id="app"></div>'
  // The map only draws markers near its visible part, so it needs a size
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(375)
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(400)
  const hear = (name: string) => (value?: unknown) => heard.push([name, value])
  const listeners = {
    'onMarkertap': hear('marker'), 'onTap': hear('map'), 'onInfotap': hear('info'), 'onRegionchange': hear('region'),
    'onUpdate:info': (value?: MapInfo) => (given.info = value),
  }
  app = createApp(() => h(mapView, { ...given, ...listeners }))
  app.mount('#app')
})
afterEach(() => {
  app.unmount()
  vi.restoreAllMocks()
})

const marker = (title: string) => document.querySelector<HTMLElement>(`[alt=${title}]`)

test('a tap on a marker sends its id and no tap on the map; its label is not read as HTML', () => {
  marker('农资店')!.click()
  expect(heard).toEqual([['marker', 7]])
  expect(document.querySelector('.marker')!.textContent).toBe('<b>种子</b>')
})

test("stays where the user has moved it until the page changes the centre, and keeps the user's zoom", async () => {
  map.setView([35.3, 115.6], 12, { animate: false })
  given.markers = [{ ...shop, id: 8 }]
  await nextTick()
  expect(map.getCenter()).toMatchObject({ lat: 35.3, lng: 115.6 })
  given.longitude = 115.7
  await nextTick()
  expect(map.getCenter().lng).toBeCloseTo(115.7, 3)
  expect(map.getZoom()).toBe(12)
})

test('sends its centre when a move by the user has ended, but not for moves by the page', async () => {
  given.longitude = 115.51
  await nextTick()
  given.scale = 16
  await nextTick()
  expect(heard).toEqual([])

  // The user has let go, but the map still glides on
  map.fire('dragend').panBy([90, 0], { animate: true, duration: 0.1, noMoveStart: true })
  expect(heard).toEqual([])
  await vi.waitFor(() => expect(heard).toHaveLength(1))
  const { lng, lat } = map.getCenter()
  expect(lng).toBeGreaterThan(115.511)
  expect(heard).toEqual([['region', { longitude: lng, latitude: lat }]])
})

test('keeps the elements of unchanged markers', async () => {
  const far = { ...shop, id: 9, title: '远处', longitude: 116 }
  const path = [{ longitude: 115.5, latitude: 35.23 }, { longitude: 115.505, latitude: 35.23 }]
  given.markers = [{ ...shop }, { ...shop, id: 8, title: '机井' }, far]
  given.lines = [{ points: path }, { points: path, color: 'red' }]
  await nextTick()
  const [before, well] = [marker('农资店'), marker('机井')]
  const line = document.querySelector('path')
  expect(marker('远处')).toBeNull()

  given.markers = [{ ...shop }, { ...shop, id: 8, title: '机井', callout: '停' }]
  given.lines = [{ points: [...path] }]
  await nextTick()
  expect(marker('农资店')).toBe(before)
  expect(marker('机井')).not.toBe(well)
  expect([...document.querySelectorAll('path')]).toEqual([line])
})

test('hides overlapping labels until the user zooms in', async () => {
  given.sparse = true
  given.markers = [{ ...shop, callout: '1号机井' }, { ...shop, id: 8, longitude: 115.5016, callout: '2号机井' }, { ...shop, id: 9, longitude: 115.52, callout: '3号机井' }]
  await nextTick()
  const labels = () => [...document.querySelectorAll('.marker')].map(one => one.textContent).sort()
  expect(labels()).toEqual(['', '1号机井', '3号机井'])
  map.setZoom(17, { animate: false })
  expect(labels()).toContain('2号机井')
})

test.each([
  ['nothing', undefined], ['no number', NaN], ['0', 0], ['latitude and longitude in each other\'s place', 115.5],
])('leaves out a marker with the latitude %s', async (_, latitude) => {
  given.markers = [{ ...shop, latitude: latitude as number }]
  await nextTick()
  expect(marker('农资店')).toBeNull()
})

test('draws arrowheads on the visible part of a line', async () => {
  // Heze to Beijing
  given.lines = [{ points: [{ longitude: 115.5, latitude: 35.23 }, { longitude: 116.4, latitude: 39.9 }], arrows: true }]
  await nextTick()
  const arrows = document.querySelectorAll('path')[1]!.getAttribute('d')!.match(/M/g)!
  expect(arrows.length).toBeGreaterThan(1)
  expect(arrows.length).toBeLessThan(6)
})

test('an info window reports taps, and a tap on the map closes it', async () => {
  given.info = { longitude: 115.5, latitude: 35.23, title: '<i>收割机</i>', lines: ['80元'] }
  await nextTick()
  const words = await vi.waitFor(() => document.querySelector<HTMLElement>('.words')!)
  expect(words.textContent).toBe('<i>收割机</i>80元')
  words.click()
  expect(heard).toEqual([['info', undefined]])
  document.querySelector<HTMLElement>('.leaflet-container')!.click()
  await nextTick()
  expect(document.querySelector('.words')).toBeNull()
})
