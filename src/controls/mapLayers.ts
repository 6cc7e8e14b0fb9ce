import { bounds, circleMarker, divIcon, featureGroup, icon, LineUtil, marker, point, polygon, polyline } from 'leaflet'
import type { Bounds, LatLng, LatLngTuple, Layer, Map as LeafletMap, Renderer } from 'leaflet'
import here from '@/static/img/map/here.svg'
import pin from '@/static/img/map/pin.svg'
import type { MapLine, MapMarker, MapPoint } from './mapView.vue'

/** Positions in records can be texts. Missing ones can be empty, 0 or unreadable. */
type Position = { [axis in keyof MapPoint]?: number | string }

export function isPlace({ longitude, latitude }: Position) {
  const [x, y] = [Math.abs(Number(longitude)), Math.abs(Number(latitude))]
  return x > 0 && x <= 180 && y > 0 && y <= 90
}

export const toLatLng = ({ longitude, latitude }: Position): LatLngTuple => [Number(latitude), Number(longitude)]

/** Keeps the layers of a map in step with a list: adds layers for new items, removes those of missing ones, and keeps the rest. */
export function keepDrawn<T>(create: (one: T, map: LeafletMap) => Layer) {
  const drawn = new Map<string, Layer>()
  return (list: T[], map: LeafletMap) => {
    const wanted = new Map(list.map(one => [JSON.stringify(one), one]))
    for (const [key, layer] of drawn) {
      if (wanted.has(key)) continue
      layer.remove()
      drawn.delete(key)
    }
    for (const [key, one] of wanted) {
      if (!drawn.has(key)) drawn.set(key, create(one, map).addTo(map))
    }
  }
}

/** Turns markers that would cover each other at the current zoom into small points, and removes the labels that would overlap. */
export function withoutOverlap(markers: MapMarker[], map: LeafletMap) {
  const taken: Bounds[] = []
  const places = markers.map(one => map.project(toLatLng(one), map.getZoom()))
  return markers.map((one, index) => {
    const { callout, width = 32, height = 32 } = one
    const { x, y } = places[index]!
    const isCovered = places.some((other, otherIndex) => otherIndex !== index && Math.abs(other.x - x) < width && Math.abs(other.y - y) < height)
    if (isCovered) return { ...one, isPoint: true }
    if (!callout) return one
    const half = callout.length * 6 + 8
    const label = bounds([x - half, y - height - 22], [x + half, y - height])
    if (taken.some(other => other.overlaps(label))) return { ...one, callout: undefined }
    taken.push(label)
    return one
  })
}

/** Creates a marker with its label. Both are one element, so that they move together. */
export function createMarker({ iconPath = pin, width = 32, height = 32, title = '', callout, onTop, ...place }: MapMarker) {
  const look = document.createElement('div')
  const picture = new Image(width, height)
  picture.src = iconPath
  picture.alt = title
  look.append(picture)
  if (callout) {
    const label = document.createElement('span')
    label.textContent = callout
    look.append(label)
  }
  const drawn = marker(toLatLng(place), {
    icon: divIcon({ html: look, className: 'marker', iconSize: [width, height], iconAnchor: [width / 2, height] }),
    autoPanOnFocus: false,
  })
  // Markers further south lie in front, and labels in front of pictures. The order doesn't depend on the zoom, so zooming repaints nothing
  const order = onTop ? 360 : 90 - Number(place.latitude) + (callout ? 180 : 0)
  return drawn.on('add', () => drawn.getElement()!.style.setProperty('--order', String(Math.round(order * 1e4))))
}

/** Hundreds of points are quick only on one canvas. */
export const createPoint = ({ color, ...place }: MapMarker, renderer: Renderer) =>
  circleMarker(toLatLng(place), { renderer, radius: 3, stroke: false, fillColor: color, fillOpacity: 1, bubblingMouseEvents: false })

export const createPerson = (place: MapPoint) =>
  marker(toLatLng(place), { icon: icon({ iconUrl: here, iconSize: [22, 22] }), interactive: false, keyboard: false, zIndexOffset: 1e7 })

/** Distance between two arrowheads of a line, in px. */
const step = 80

function arrowsAlong(path: LatLngTuple[], size: number, map: LeafletMap) {
  const corners = path.map(one => map.latLngToLayerPoint(one))
  const view = bounds(map.containerPointToLayerPoint([0, 0]), map.containerPointToLayerPoint(map.getSize()))
  const arrows: LatLng[][] = []
  let walked = 0
  for (const [index, to] of corners.slice(1).entries()) {
    const from = corners[index]!
    const length = from.distanceTo(to)
    const visible = length > 0 && LineUtil.clipSegment(from, to, view)
    if (visible) {
      const ahead = to.subtract(from).divideBy(length)
      const aside = point(-ahead.y, ahead.x)
      const [first, last] = visible.map(end => walked + from.distanceTo(end)) as [number, number]
      // Distances are counted from the start of the line, so that the arrowheads stay in place when the user drags the map
      for (let at = (Math.ceil(first / step - 0.5) + 0.5) * step; at <= last; at += step) {
        const middle = from.add(ahead.multiplyBy(at - walked))
        const outline = [[1, 0], [-1, 0.9], [-0.5, 0], [-1, -0.9]] as const
        arrows.push(outline.map(([x, y]) => map.layerPointToLatLng(middle.add(ahead.multiplyBy(x * size)).add(aside.multiplyBy(y * size)))))
      }
    }
    walked += length
  }
  return arrows.map(one => [one])
}

export function createLine(given: MapLine, map: LeafletMap) {
  const { points, color = '#00B578', width = 3, borderColor = '#fff', borderWidth = 0, arrows, fillColor, fillOpacity = 0.2 } = given
  const path = points.filter(isPlace).map(toLatLng)
  const look = { color, weight: width, interactive: false }
  const line = featureGroup()
  if (borderWidth) line.addLayer(polyline(path, { ...look, color: borderColor, weight: width + 2 * borderWidth }))
  line.addLayer(fillColor ? polygon(path, { ...look, fillColor, fillOpacity }) : polyline(path, look))
  if (arrows) {
    const heads = polygon([], { color: borderColor, weight: 1, fillColor: color, fillOpacity: 1, interactive: false })
    const draw = () => heads.setLatLngs(arrowsAlong(path, width + borderWidth + 2, map))
    draw()
    heads.getEvents = () => ({ moveend: draw })
    line.addLayer(heads)
  }
  return line
}
