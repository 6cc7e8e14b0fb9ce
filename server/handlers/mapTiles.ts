import { onOutside } from '../core/on'
import { drawTile } from '../map/tile'

/** The squares of which the app's maps are made: style/zoom/column/row. */
onOutside('GET map/tiles/*', ({ rest }) => {
  const [, style, ...numbers] = /^(road|satellite)\/(\d{1,2})\/(\d{1,7})\/(\d{1,7})$/.exec(rest) ?? []
  if (!style) return new Response(undefined, { status: 404 })
  const [z, x, y] = numbers.map(Number) as [number, number, number]
  const headers = { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' }
  return new Response(drawTile(style as 'road' | 'satellite', z, x, y), { headers })
})
