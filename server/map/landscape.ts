import { allCities, metres, type Point } from '../seed/areas'
import { placesAround, stableRandom, villagePlaces } from '../seed/places'

/*
 * The made-up landscape of the map: fields, roads, villages and canals. Everything is calculated from its coordinates alone,
 * so that it fits together across tiles and zoom levels.
 */

/** west, south, east, north */
export type Stretch = [number, number, number, number]

/** Distance between neighbouring villages in degrees, the same as in `placesAround`. */
const villageDistance = 0.02

/** The indexes of the grid lines between `from` and `to`, and one more on either side. */
const lines = (from: number, to: number, width: number) => {
  const first = Math.floor(from / width) - 1
  return Array.from({ length: Math.ceil(to / width) + 2 - first }, (_, index) => first + index)
}

const grid = ([west, south, east, north]: Stretch, width: number) =>
  lines(west, east, width).flatMap(column => lines(south, north, width).map((row): Point => [column, row]))

const pointBetween = (from: Point, to: Point, part: number): Point => [from[0] + (to[0] - from[0]) * part, from[1] + (to[1] - from[1]) * part]

export interface Field {
  corners: Point[]
  /** the crop, as a number from 0 to 1 */
  crop: number
}

/** Divides the land into irregular fields of about this width in degrees. */
const divideLand = (width: number) => (stretch: Stretch): Field[] => {
  const corner = (column: number, row: number): Point =>
    [(column + 0.36 * stableRandom('east', column, row)) * width, (row + 0.36 * stableRandom('north', column, row)) * width]
  return grid(stretch, width).map(([column, row]) => ({
    corners: [corner(column, row), corner(column + 1, row), corner(column + 1, row + 1), corner(column, row + 1)],
    crop: stableRandom('crop', column, row),
  }))
}

/** Fields for close zoom levels, and larger regions for distant ones. */
export const fieldsIn = divideLand(villageDistance / 5)
export const regionsIn = divideLand(0.24)

/** Divides a field into the narrow strips of several families. */
export function stripsOf({ corners, crop }: Field): Field[] {
  const [a, b, c, d] = (crop * 10 % 1 < 0.7 ? corners : [...corners.slice(1), corners[0]]) as [Point, Point, Point, Point]
  const count = 4 + Math.floor(stableRandom(crop) * 6)
  return Array.from({ length: count }, (_, index) => {
    const [from, to] = [index / count, (index + 1) / count]
    return { corners: [pointBetween(a, b, from), pointBetween(a, b, to), pointBetween(d, c, to), pointBetween(d, c, from)], crop: stableRandom(crop, index) }
  })
}

export interface Way {
  points: Point[]
  kind: 'highway' | 'road' | 'lane'
  name?: string
}

const bend = (part: number, ...where: unknown[]) => Math.sin(Math.PI * part) ** 3 * (stableRandom(...where) - 0.5)

/** A grid of roads. Each runs from one crossing to the next, with a bend between them. */
function net(stretch: Stretch, width: number, shift: number, sway: number, kind: Way['kind']): Way[] {
  const parts = Array.from({ length: 9 }, (_, index) => index / 8)
  const toPoint = (column: number, row: number): Point => [column * width - shift, row * width - shift]
  return grid(stretch, width).flatMap(([column, row]) => [
    { kind, points: parts.map(part => toPoint(column + sway * bend(part, 'down', column, row), row + part)) },
    { kind, points: parts.map(part => toPoint(column + part, row + sway * bend(part, 'across', column, row))) },
  ])
}

/** Slightly curved highways from every city to the three nearest ones. */
const highways: Way[] = allCities.flatMap(({ centre, adcode }) => {
  const others = allCities.map(other => ({ other, far: metres(other.centre, centre) })).filter(({ far }) => far > 0)
  others.sort((a, b) => a.far - b.far)
  return others.slice(0, 3).flatMap(({ other }) => {
    // Both cities may add this highway. It always starts at the same city, so that the two lines are identical
    const [from, to] = adcode < other.adcode ? [centre, other.centre] : [other.centre, centre]
    const points = Array.from({ length: 25 }, (_, index): Point => {
      const [x, y] = pointBetween(from, to, index / 24)
      const aside = 0.12 * Math.sin((Math.PI * index) / 24)
      return [x - aside * (to[1] - from[1]), y + aside * (to[0] - from[0])]
    })
    return points.slice(1).map((point, index): Way => ({ kind: 'highway', points: [points[index]!, point] }))
  })
})

/** The streets of the demo village, which match the addresses in the demo data. */
const streets: Way[] = [
  {
    kind: 'road',
    name: '中华路',
    points: [
      [115.48, 35.24], [115.4915, 35.2349], [115.50215, 35.2304], [115.504, 35.22974],
      [115.5073, 35.22848], [115.5089, 35.2278], [115.52, 35.22],
    ],
  },
  { kind: 'road', name: '中心街', points: [[115.5, 35.24], [115.5006, 35.2345], [115.5006, 35.2314], [115.4997, 35.23], [115.5, 35.22]] },
  { kind: 'lane', name: '学堂路', points: [[115.4952, 35.2327], [115.4985, 35.2326], [115.5006, 35.2326], [115.5055, 35.2325]] },
]

/** The generated lane that runs where the demo village has its main street. */
const isReplacedLane = ({ points }: Way) =>
  [points[0]!, points.at(-1)!].every(([x, y]) => Math.abs(x - 115.5) < 0.001 && y > 35.219 && y < 35.241)

/** The roads in a stretch of land. `smallestKind` is the smallest kind of road to include. */
export function waysIn(stretch: Stretch, smallestKind: Way['kind']): Way[] {
  const [west, south, east, north] = stretch
  const margin = (east - west) / 8
  const reaches = (a: number, b: number, from: number, to: number) => Math.max(a, b) > from - margin && Math.min(a, b) < to + margin
  const ways = highways.filter(({ points }) => {
    const [[x1, y1], [x2, y2]] = points as [Point, Point]
    return reaches(x1, x2, west, east) && reaches(y1, y2, south, north)
  })
  // Roads run between the villages, lanes through them
  if (smallestKind !== 'highway') ways.push(...net(stretch, 0.1, villageDistance / 2, 0.12, 'road'))
  if (smallestKind === 'lane') ways.push(...net(stretch, villageDistance, 0, 0.3, 'lane').filter(way => !isReplacedLane(way)), ...streets)
  return ways
}

/** Canals that run from west to east between the rows of villages. */
export const canalsIn = (stretch: Stretch): Point[][] => lines(stretch[1], stretch[3], 0.1).map(row =>
  lines(stretch[0], stretch[2], 0.005).map(column => [column * 0.005, row * 0.1 + 0.0105 + 0.0025 * Math.sin(column / 3 + row)]))

export interface Village {
  name: string
  centre: Point
  /** half of its width and height, in degrees */
  reach: Point
}

const demoVillage: Village = { name: '青禾村', centre: [115.5015, 35.2312], reach: [0.0056, 0.0042] }

/** The demo village and the generated ones in a stretch of land. */
export const villagesIn = (stretch: Stretch): Village[] => [demoVillage, ...grid(stretch, villageDistance).flatMap(([column, row]) => {
  const centre: Point = [column * villageDistance, row * villageDistance]
  const [hall] = placesAround(centre)
  if (villagePlaces.includes(hall!)) return []
  const large = 0.8 + 0.4 * stableRandom('large', centre)
  return { name: hall!.name.replace('村民委员会', ''), centre, reach: [0.0032 * large, 0.0025 * large] as Point }
})]

/** The distance between a point and a line, in degrees. */
function distanceToLine([x, y]: Point, [x1, y1]: Point, [x2, y2]: Point) {
  const [dx, dy] = [x2 - x1, y2 - y1]
  const part = Math.min(1, Math.max(0, ((x - x1) * dx + (y - y1) * dy) / (dx * dx + dy * dy)))
  return Math.hypot(x - x1 - dx * part, y - y1 - dy * part)
}

/** A village's houses in rows that leave the streets free. Each is its north-western corner and its size. */
export function housesOf({ centre: [x, y], reach: [wide, high], name }: Village): [Point, Point][] {
  const crossing: Point[][] = [[[x - wide, y], [x + wide, y]], [[x, y - high], [x, y + high]]]
  const near = name === demoVillage.name ? streets.map(street => street.points) : crossing
  const [length, height] = [0.00026, 0.00034]
  return lines(-wide, wide, length).flatMap(column => lines(-high, high, height).flatMap(row => {
    const chance = stableRandom(name, x, column, row)
    const house: Point = [x + column * length, y + row * height]
    const middle: Point = [house[0] + length / 2, house[1] - height / 3]
    const isOutside = Math.hypot((middle[0] - x) / wide, (middle[1] - y) / high) > 0.95
    const isOnStreet = near.some(points => points.slice(1).some((point, index) => distanceToLine(middle, points[index]!, point) < 0.00026))
    return isOutside || isOnStreet || chance < 0.06 ? [] : [[house, [length * (0.7 + chance * 0.22), height * 0.36]] as [Point, Point]]
  }))
}
