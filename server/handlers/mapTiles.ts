/*
 * Serves drawn map tiles as SVG, which clients may cache for a day.
 */
import { onExternal } from '../core/on'
import { drawTile, type Style } from '../map/tile'

/** Map tiles; the path is style/zoom/column/row. */
onExternal('GET map/tiles/*', ({ rest }) => {
  const [, style, ...numbers] = /^(road|satellite|dark)\/(\d{1,2})\/(\d{1,7})\/(\d{1,7})$/.exec(rest) ?? []
  const [z, x, y] = numbers.map(Number) as [number, number, number]
  // Zoom z has 2 ** z columns and rows counted from 0, so zoom 1 accepts only 0 and 1. A path that
  // does not match leaves style undefined and ends here too.
  if (!style || z > 18 || Math.max(x, y) >= 2 ** z) return new Response(undefined, { status: 404 })
  const headers = { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' }
  return new Response(drawTile(style as Style, z, x, y), { headers })
})
