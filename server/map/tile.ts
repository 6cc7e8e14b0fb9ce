import { allCities, type Point } from '../seed/areas'
import { placesAround, steady, villagePlaces } from '../seed/places'

/*
 * Draws the country as squares of a map: fields, roads, villages with their houses. Everything follows from its place on
 * the earth, so that neighbours fit together and a spot looks the same at every zoom.
 */
const size = 256

type Style = 'road' | 'satellite'

interface Colours {
  ground: string
  fields: string[]
  road: string
  edge: string
  village: string
  house: string
  text: string
  halo: string
}

const colours: Record<Style, Colours> = {
  road: { ground: '#eef2e6', fields: ['#e9f0dc', '#e3edd3', '#eef1df', '#e6eed9'], road: '#fff', edge: '#d9dccf', village: '#f1ece0', house: '#d8cfbd', text: '#4b5563', halo: '#fff' },
  satellite: { ground: '#6f7f4a', fields: ['#7c8c52', '#697a45', '#8a8a58', '#5f7340'], road: '#b9b39a', edge: '#8f8a74', village: '#93916f', house: '#b8b2a4', text: '#fff', halo: '#333' },
}

/** Villages stand every so many degrees, as `placesAround` has them. */
const step = 0.02

/** The numbers of a grid's lines that cross a stretch, with a neighbour on either side. */
const lines = (from: number, to: number, width: number) => {
  const first = Math.floor(from / width) - 1
  return Array.from({ length: Math.ceil(to / width) + 2 - first }, (_, index) => first + index)
}

const ours = { name: '青禾村', centre: [115.5015, 35.2312] as Point, rows: 16 }

/** The villages whose houses may reach into a stretch of land. */
function villagesIn([west, south]: Point, [east, north]: Point) {
  const others = lines(west, east, step).flatMap(column => lines(south, north, step).map((row): Point => [column * step, row * step]))
    .filter(centre => !villagePlaces.includes(placesAround(centre)[0]!))
    .map(centre => ({ name: placesAround(centre)[0]!.name.replace('村民委员会', ''), centre, rows: 7 }))
  return [ours, ...others]
}

const escape = (text: string) => text.replace(/[<>&]/g, sign => `&#${sign.charCodeAt(0)};`)

export function drawTile(style: Style, z: number, x: number, y: number): string {
  const world = size * 2 ** z
  const paint = colours[style]
  const toX = (longitude: number) => ((longitude + 180) / 360) * world - x * size
  const toY = (latitude: number) => {
    const sin = Math.sin((latitude * Math.PI) / 180)
    return (0.5 - Math.log((1 + sin) / (1 - sin)) / (4 * Math.PI)) * world - y * size
  }
  const longitudeAt = (px: number) => ((x * size + px) / world) * 360 - 180
  const latitudeAt = (px: number) => (Math.atan(Math.sinh(Math.PI * (1 - (2 * (y * size + px)) / world))) * 180) / Math.PI
  const [west, east, north, south] = [longitudeAt(0), longitudeAt(size), latitudeAt(0), latitudeAt(size)]
  const n = (value: number) => Math.round(value * 10) / 10

  const parts: string[] = [`<rect width="${size}" height="${size}" fill="${paint.ground}"/>`]

  const label = (point: Point, text: string, height: number, weight = 400, above = 0) => parts.push(
    `<text x="${n(toX(point[0]))}" y="${n(toY(point[1]) - above)}" font-size="${height}" font-weight="${weight}" fill="${paint.text}" stroke="${paint.halo}"`
    + ` stroke-width="3" paint-order="stroke" text-anchor="middle">${escape(text)}</text>`,
  )

  if (z >= 12) {
    const width = z >= 16 ? step / 20 : z >= 14 ? step / 5 : step
    for (const column of lines(west, east, width)) {
      for (const row of lines(south, north, width)) {
        const [left, top] = [toX(column * width), toY((row + 1) * width)]
        const fill = paint.fields[Math.floor(steady('field', column, row, width) * paint.fields.length)]
        parts.push(`<rect x="${n(left)}" y="${n(top)}" width="${n(toX((column + 1) * width) - left)}" height="${n(toY(row * width) - top)}" fill="${fill}"/>`)
      }
    }
  }

  const road = (wide: number, path: string) => parts.push(
    `<path d="${path}" stroke="${paint.edge}" stroke-width="${wide + 2}"/>`, `<path d="${path}" stroke="${paint.road}" stroke-width="${wide}"/>`,
  )
  if (z >= 9) {
    // Between the villages at a distance, through each of them close by
    const [width, wide] = z >= 13 ? [step, Math.min(14, 2 ** (z - 12))] : [step * 10, 2]
    for (const column of lines(west, east, width)) road(wide, `M${n(toX(column * width))} 0V${size}`)
    for (const row of lines(south, north, width)) road(wide, `M0 ${n(toY(row * width))}H${size}`)
  }

  if (z >= 13) {
    for (const { name, centre, rows } of villagesIn([west, south], [east, north])) {
      const metre = (toX(centre[0] + 0.001) - toX(centre[0])) / 91
      const [left, top] = [toX(centre[0]) - rows * 30 * metre, toY(centre[1]) - rows * 30 * metre]
      const wide = rows * 60 * metre
      parts.push(`<rect x="${n(left)}" y="${n(top)}" width="${n(wide)}" height="${n(wide)}" rx="${n(20 * metre)}" fill="${paint.village}"/>`)
      for (let house = 0; house < rows * rows; house++) {
        const [right, down] = [(house % rows) * 60 + 12 * steady(centre, house), Math.floor(house / rows) * 60 + 14]
        const [x0, y0] = [left + right * metre, top + down * metre]
        if (x0 > -80 && x0 < size + 80 && y0 > -80 && y0 < size + 80) {
          parts.push(`<rect x="${n(x0)}" y="${n(y0)}" width="${n((28 + 16 * steady(house, centre)) * metre)}" height="${n(20 * metre)}" fill="${paint.house}"/>`)
        }
      }
      if (z < 16) label(centre, name, 13, 600)
    }
  }

  if (z >= 16) {
    const near = lines(west, east, step).flatMap(column => lines(south, north, step).flatMap(row => placesAround([column * step, row * step])))
    const places = new Map([...near, ...villagePlaces].map(place => [place.id, place]))
    for (const { name, point } of places.values()) {
      if (Math.abs(toX(point[0]) - size / 2) > size || Math.abs(toY(point[1]) - size / 2) > size) continue
      parts.push(`<circle cx="${n(toX(point[0]))}" cy="${n(toY(point[1]))}" r="4" fill="#00b578" stroke="#fff" stroke-width="1.5"/>`)
      label(point, name, 12, 400, 9)
    }
  }

  if (z < 13) {
    for (const { name, centre } of allCities) {
      if (centre[0] > west - 2 && centre[0] < east + 2 && centre[1] > south - 2 && centre[1] < north + 2) label(centre, name, z < 6 ? 10 : 13, 600)
    }
  }
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" fill="none" font-family="PingFang SC, Noto Sans CJK SC, Microsoft YaHei, sans-serif">${parts.join('')}</svg>`
}
