/*
 * Draws tiles as SVG text and compares where the label of one shop lands on them.
 */
import { expect, test } from 'vitest'
import { drawTile } from './tile'

/** The position of a label on a tile, in pixels. */
function find(tile: string, name: string) {
  const [, x, y] = new RegExp(`<text x="([-\\d.]+)" y="([-\\d.]+)"[^>]*>${name}<`).exec(tile)!
  return { x: Number(x), y: Number(y) }
}

test('a label at a tile\'s edge continues on the next tile, and stays at its place at the next zoom level', () => {
  const shop = '青垄禾旗舰店'
  const [left, right] = [107588, 107589].map(column => find(drawTile('road', 17, column, 51814), shop))
  // The left tile's origin lies 256 pixels further west, so the same point has a larger x there.
  expect(left!.x - right!.x).toBeCloseTo(256, 0)
  expect(left!.y).toBe(right!.y)
  // Each tile splits into four; this is the south-western quarter.
  const closer = find(drawTile('satellite', 18, 107589 * 2, 51814 * 2 + 1), shop)
  expect(closer.x / 2).toBeCloseTo(right!.x, 0)
})
