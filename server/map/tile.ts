/*
 * Draws one map tile as SVG text from the generated landscape. `drawTile` turns the tile's column
 * and row into a stretch of land, fetches what lies in it, and converts each point to pixels
 * relative to the tile. The helpers inside it append elements to a shared `parts` array, so the
 * order of the calls decides what covers what: land, villages, roads, houses, then names and
 * markers. The zoom level decides which of these appear. Names may cross a tile's edge, so which
 * ones to keep is decided independently of the tile.
 */
import { allCities, districtsOf, type Point } from '../seed/areas'
import { type Place, placesAround, villagePlaces } from '../seed/places'
import { canalsIn, fieldsIn, housesOf, regionsIn, stripsOf, villagesIn, waysIn } from './landscape'
import type { Field, Stretch, Village, Way } from './landscape'

/** width and height of a tile in pixels */
const size = 256

export type Style = 'road' | 'satellite' | 'dark'

const colours = {
  road: {
    ground: '#edf2e2', crops: ['#e7f0d8', '#edf2dc', '#e1ecd0', '#f1f1dc', '#e9eed4'], track: '#dfe5cd', water: '#a9d3ec',
    village: '#f3efe6', yard: '#faf7f0', house: '#dcd2c0', wall: '#d9d0bf',
    highway: '#ffd978', road: '#fff', lane: '#fff', edge: '#d3cfc0', text: '#3f4752', halo: '#fff',
  },
  satellite: {
    ground: '#6c7d49', crops: ['#75884c', '#66793f', '#877f50', '#586c3a', '#7d8a58'], track: '#7d7d58', water: '#4a6670',
    village: '#8d8a6c', yard: '#a39b82', house: '#a9705c', wall: '#7d785f',
    highway: '#c9c3b2', road: '#b7b19e', lane: '#a39d86', edge: '#6f6c56', text: '#fff', halo: '#2b3320',
  },
  dark: {
    ground: '#0b1d3a', crops: ['#0c2040', '#0a1c38', '#0e2345', '#0b1f3f', '#0d2142'], track: '#12294d', water: '#0a3a63',
    village: '#132c52', yard: '#16315a', house: '#234a80', wall: '#1d3d6b',
    highway: '#3f74b5', road: '#2b5488', lane: '#203f69', edge: '#0a1830', text: '#a9c8ee', halo: '#08162c',
  },
} satisfies Record<Style, object>

/** The character and colour of a place's marker, by the place's name. */
const signs: [RegExp, string, string][] = [
  [/机井/, '井', '#2f88e0'],
  [/卫生|医院/, '医', '#e0574f'],
  [/小学/, '学', '#7a6ad8'],
  [/委员会|政府/, '村', '#d0483e'],
  [/农机/, '机', '#e08a2c'],
  [/农场|果园|收购/, '农', '#00a56a'],
  [/./, '店', '#e3a020'],
]

/** Converts a point to its pixel on the whole map at a zoom level (Web Mercator). */
function pixelOf([longitude, latitude]: Point, z: number): Point {
  // The equator gives a sine of 0 and a logarithm of 0, so y is half the map: 128 at zoom 0.
  // Towards the poles y grows without limit, so latitudes of exactly 90 degrees must not come in.
  const sin = Math.sin((latitude * Math.PI) / 180)
  return [((longitude + 180) / 360) * size * 2 ** z, (0.5 - Math.log((1 + sin) / (1 - sin)) / (4 * Math.PI)) * size * 2 ** z]
}

// Longitude of a tile's western edge, and latitude of its northern edge
const longitudeOf = (column: number, z: number) => (column / 2 ** z) * 360 - 180
/**
 * The inverse of the y formula in `pixelOf`. Row 0 gives about 85.05 degrees north, where the
 * square map ends.
 */
const latitudeOf = (row: number, z: number) => (Math.atan(Math.sinh(Math.PI * (1 - (2 * row) / 2 ** z))) * 180) / Math.PI

interface Named {
  name: string
  point: Point
}

/** Leaves out names that would overlap earlier names or markers, so the most important places have to come first. */
function withoutOverlap<T extends Named>(all: T[], z: number, letter: number, sign: number): T[] {
  // Pixels on the whole map, not on a tile, so that neighbouring tiles come to the same decision
  // about a name they share.
  const spots = all.map(({ point }) => pixelOf(point, z))
  const taken: { x: number; y: number; half: number }[] = []
  return all.filter(({ name }, index) => {
    const [x, y] = spots[index]!
    // Half the estimated width plus 3 pixels of space: six letters of size 12 give 39.
    const half = (name.length * letter) / 2 + 3
    const isOverName = taken.some(one => Math.abs(y - one.y) < letter * 1.6 && Math.abs(x - one.x) < half + one.half)
    // A `sign` of 0 switches this check off. Otherwise the name, centred about 18 pixels below its
    // own marker, must keep clear of all other markers, even those whose own names are left out.
    const isOverSign = sign > 0 && spots.some(([x1, y1], other) =>
      other !== index && Math.abs(x - x1) < half + sign && Math.abs(y + 18 - y1) < letter / 2 + sign)
    // `push` returns the new length, which is at least 1 and so counts as true. It runs only for a
    // name that is kept, so names left out take up no space.
    return !isOverName && !isOverSign && taken.push({ x, y, half })
  })
}

/**
 * Kept per zoom level, because the choice of names depends on the zoom but not on the tile.
 */
const towns = new Map<number, Named[]>()
function townsAt(z: number) {
  if (!towns.has(z)) {
    // Cities come before districts, so a district's name gives way to a city's where they overlap.
    const known = z < 9 ? allCities : [...allCities, ...allCities.flatMap(districtsOf)]
    towns.set(z, withoutOverlap(known.map(({ name, centre }) => ({ name, point: centre })), z, 13, 0))
  }
  return towns.get(z)!
}

/**
 * One pass replaces each sign by its character code, so the ampersands it inserts are not escaped
 * again.
 */
const escape = (text: string) => text.replace(/[<>&"]/g, sign => `&#${sign.charCodeAt(0)};`)

type Attributes = Record<string, string | number>
const element = (name: string, attributes: Attributes, inside = '') =>
  `<${name}${Object.entries(attributes).map(([key, value]) => ` ${key}="${value}"`).join('')}>${inside}</${name}>`

/**
 * In drawing order: highways come last and lie on top at crossings.
 */
const wayKinds = ['lane', 'road', 'highway'] as const

export function drawTile(style: Style, z: number, x: number, y: number): string {
  const paint = colours[style]
  // Rows count from north to south, so the southern edge is the northern edge of row `y + 1`.
  const stretch: Stretch = [longitudeOf(x, z), latitudeOf(y + 1, z), longitudeOf(x + 1, z), latitudeOf(y, z)]
  const at = (point: Point) => pixelOf(point, z).map((value, axis) => Math.round((value - [x, y][axis]! * size) * 10) / 10) as Point
  const path = (points: Point[]) => `M${points.map(point => at(point).join(' ')).join('L')}`
  // The margin lets things whose centre lies outside the tile still draw the part that reaches
  // into it.
  const isNear = (point: Point, margin: number) => at(point).every(value => value > -margin && value < size + margin)
  /** pixels per metre */
  const metre = (2 ** z * size) / 40_075_017 / Math.cos((stretch[1] * Math.PI) / 180)

  const parts: string[] = []
  const draw = (name: string, attributes: Attributes, inside?: string) => parts.push(element(name, attributes, inside))
  const line = (d: string, stroke: string, width: number) => draw('path', { d, stroke, 'stroke-width': width.toFixed(1) })
  const write = ([left, top]: Point, text: string, letter: number, more: Attributes = {}) =>
    draw('text', { x: left, y: top, 'font-size': letter, fill: paint.text, stroke: paint.halo, 'stroke-width': 3, ...more }, escape(text))

  function drawFields(fields: Field[], edge?: string) {
    for (const [index, fill] of paint.crops.entries()) {
      // One path per colour keeps the tile small. With five colours, a crop of 0.5 falls into
      // index 2.
      const same = fields.filter(({ crop }) => Math.floor(crop * paint.crops.length) === index)
      // The outline closes the thin gap between neighbouring fields
      draw('path', { d: same.map(({ corners }) => `${path(corners)}Z`).join(''), fill, stroke: edge ?? fill, 'stroke-width': 0.6 })
    }
  }

  function drawLand() {
    draw('rect', { width: size, height: size, fill: paint.ground })
    if (z >= 12) {
      const fields = fieldsIn(stretch)
      drawFields(fields)
      // The strips cover the plain fields just drawn, and the wider tracks around whole fields
      // follow on top.
      if (z >= 15) drawFields(fields.flatMap(stripsOf), paint.track)
      if (z >= 13) line(fields.map(({ corners }) => `${path(corners)}Z`).join(''), paint.track, Math.max(0.8, 4 * metre))
    } else if (z >= 6) {
      drawFields(regionsIn(stretch))
    }
    if (z >= 10) line(canalsIn(stretch).map(path).join(''), paint.water, Math.max(1.2, 22 * metre))
  }

  // Left, top, right and bottom in pixels. Pixels count downwards, so the top comes from the
  // northern latitude.
  const edgesOf = ({ centre: [longitude, latitude], reach: [wide, high] }: Village) =>
    [...at([longitude - wide, latitude + high]), ...at([longitude + wide, latitude - high])] as const

  function drawVillage(village: Village) {
    const [left, top, right, bottom] = edgesOf(village)
    draw('rect', { x: left, y: top, width: right - left, height: bottom - top, rx: (right - left) * 0.36, fill: paint.village })
  }

  function drawWays(ways: Way[]) {
    // Widths in metres, with a minimum in pixels. At zoom 13 near latitude 35 a metre is about
    // 0.064 pixels, so a lane of 7 metres would be 0.45 wide and is drawn 1 wide.
    const widths = { lane: Math.max(1, 7 * metre), road: Math.max(1.4, 13 * metre), highway: Math.max(2, 22 * metre) }
    const all = wayKinds.map(kind => ({ kind, d: ways.filter(way => way.kind === kind).map(way => path(way.points)).join('') }))
    // Draw all edges first, so that no edge crosses a road at a crossing
    for (const { kind, d } of all) line(d, paint.edge, widths[kind] + 1.6)
    // Narrower by 1.6 than the edge beneath, which leaves 0.8 pixels of it visible on either side.
    for (const { kind, d } of all) line(d, paint[kind], widths[kind])
  }

  function drawHouses(villages: Village[]) {
    // Villages out of sight are dropped first, so that their houses need not be calculated.
    const near = villages.filter(village => {
      const [left, top, right, bottom] = edgesOf(village)
      return right > -60 && bottom > -60 && left < size + 60 && top < size + 60
    })
    const houses = near.flatMap(housesOf).filter(([house]) => isNear(house, 60))
    const outline = (share: number) => houses.map(([[west, north], [wide, high]]) => {
      // `share` stretches the outline southwards from the house's northern wall: 2.1 gives a yard
      // that reaches 1.1 house heights beyond the house.
      const [[left, top], [right, bottom]] = [at([west, north]), at([west + wide, north - high * share])]
      return `M${left} ${top}H${right}V${bottom}H${left}Z`
    }).join('')
    // At close zoom levels each house has a yard to its south
    if (z >= 16) draw('path', { d: outline(2.1), fill: paint.yard, stroke: paint.wall, 'stroke-width': 0.6 })
    draw('path', { d: outline(1), fill: paint.house })
  }

  function writeStreet(name: string, from: Point, to: Point) {
    const middle: Point = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2]
    const [[x1, y1], [x2, y2], [left, top]] = [at(from), at(to), at(middle)]
    const isFree = villagePlaces.every(({ point }) => Math.hypot(at(point)[0] - left, at(point)[1] - top) > 50)
    // Skips pieces shorter than 90 pixels, and those whose middle is within 50 pixels of a marker
    // of the demo village.
    if (!isNear(middle, 60) || !isFree || Math.hypot(x2 - x1, y2 - y1) < 90) return
    // The name of a north-south street is written from top to bottom, that of an east-west street along it
    if (Math.abs(y2 - y1) > Math.abs(x2 - x1)) {
      for (const [down, letter] of [...name].entries()) write([left, top + 14 * down - 10], letter, 11)
    } else {
      // The points of such a street have to run from west to east. In the other direction the
      // angle would be near 180 degrees and the name upside down.
      const angle = Math.round((Math.atan2(y2 - y1, x2 - x1) * 180) / Math.PI)
      write([left, top + 4], name, 11, { transform: `rotate(${angle} ${left} ${top})` })
    }
  }

  function drawPlaces(places: Place[]) {
    // Chosen from all places before those far from this tile are filtered out. Otherwise a name
    // could appear on one tile and be missing from its neighbour, cut off at the edge.
    const named = withoutOverlap(places, z, 12, 8)
    for (const place of places.filter(({ point }) => isNear(point, 100))) {
      const [left, top] = at(place.point)
      // The first match wins. The last pattern fits any character, so a sign is found for every
      // name that isn't empty.
      const [, sign, colour] = signs.find(([what]) => what.test(place.name))!
      draw('circle', { cx: left, cy: top, r: 8, fill: colour, stroke: '#fff' })
      draw('text', { x: left, y: top + 3.5, 'font-size': 10, fill: '#fff' }, sign)
      if (named.includes(place)) write([left, top + 22], place.name, 12)
    }
  }

  function drawTown({ name, point }: Named) {
    const [left, top] = at(point)
    draw('circle', { cx: left, cy: top, r: 2.5, fill: paint.halo, stroke: paint.text })
    write([left, top + 16], name, 13)
  }

  const villages = z >= 12 ? villagesIn(stretch) : []
  const ways = z >= 6 ? waysIn(stretch, z >= 13 ? 'lane' : z >= 10 ? 'road' : 'highway') : []
  drawLand()
  villages.forEach(drawVillage)
  drawWays(ways)
  if (z >= 14) drawHouses(villages)
  if (z >= 16) {
    for (const { name, points } of ways) {
      // `slice(1)` shifts the indexes by one, so `points[index]` is the point before `point`, and
      // each piece of the street is considered for a name.
      if (name) points.slice(1).forEach((point, index) => writeStreet(name, points[index]!, point))
    }
  }

  // `villagesIn` puts the demo village first. It is skipped here because `villagePlaces` already
  // stands for it.
  if (z >= 15) [villagePlaces, ...villages.slice(1).map(({ centre }) => placesAround(centre))].forEach(drawPlaces)
  else if (z >= 13) for (const { name, centre } of villages) write(at(centre), name, 13, { 'font-weight': 600 })
  else townsAt(z).filter(({ point }) => isNear(point, 60)).forEach(drawTown)

  return element('svg', {
    'xmlns': 'http://www.w3.org/2000/svg', 'width': size, 'height': size, 'fill': 'none',
    'stroke-linejoin': 'round', 'stroke-linecap': 'round', 'text-anchor': 'middle', 'paint-order': 'stroke',
    'font-family': 'PingFang SC, Noto Sans CJK SC, Microsoft YaHei, sans-serif',
  }, parts.join(''))
}
