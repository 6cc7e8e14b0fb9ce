import { expect, test } from 'vitest'
import { follow, heightOf, newColumn, type Column } from './column'

const screen = 800

/** Calls `follow` until nothing changes. Every drawn card turns out to be 200 px high. */
function settle(column: Column, count: number, top: number): Column {
  for (;;) {
    for (let place = column.first; place < Math.min(column.last, count); place++) column.heights[place] = 200
    const next = follow(column, count, top, top + screen)
    if (next === column) return column
    column = next
  }
}

test.each([
  ['at the start', [0]],
  ['far down, card by card', [0, 600, 1200, 1800, 2400, 3000, 40_000]],
  ['after a jump, and back up', [0, 60_000, 59_000, 58_000]],
  ['back at the start', [0, 60_000, 0]],
  ['at the very end', [0, 500 * 200 - screen]],
])('%s the screen is filled, and distant cards are removed', (_, tops) => {
  let column = newColumn()
  for (const top of tops) column = settle(column, 500, top)
  const top = tops.at(-1)!
  const start = heightOf(column, 0, column.first)
  const end = start + heightOf(column, column.first, column.last)
  expect(start).toBeLessThanOrEqual(top)
  expect(end).toBeGreaterThanOrEqual(top + screen)
  expect(column.last - column.first).toBeLessThan(20)
})

test('a removed card is replaced by a gap of the same height', () => {
  const column = settle(newColumn(), 500, 0)
  const before = column.heights.slice(0, 5)
  const after = settle(column, 500, 1500)
  expect(after.first).toBeGreaterThan(0)
  expect(heightOf(after, 0, 5)).toBe(before.reduce((sum, height) => sum + height))
})

test('a short list is drawn completely after a reload', () => {
  const column = settle(settle(newColumn(), 500, 60_000), 4, 0)
  expect(column.first).toBe(0)
  expect(column.last).toBeGreaterThanOrEqual(4)
})
