/** Cards are drawn when they are this close to the screen, in px, and removed when they are farther away than `far`. */
const near = 700
const far = 1000
/** Number of cards that are drawn at the start, enough to fill the screen. */
const firstCards = 10

/** A column of cards of which only those near the screen are in the document. */
export interface Column {
  /** index of the first drawn card, and the index after the last one */
  first: number
  last: number
  /** measured heights, by index */
  heights: number[]
}

export const newColumn = (): Column => ({ first: 0, last: firstCards, heights: [] })

/**
 * Assumed height of cards that have not been drawn yet: the average of the others. The closer it is, the less the cards below move when these are
 * drawn, since Safari doesn't hold them.
 */
function usualHeight({ heights }: Column) {
  const known = heights.filter(Boolean)
  return known.length ? known.reduce((sum, one) => sum + one) / known.length : 240
}

/** The height of the cards with the indexes `from` to `to - 1` together. */
export function heightOf(column: Column, from: number, to: number) {
  const usual = usualHeight(column)
  let sum = 0
  for (let index = from; index < to; index++) sum += column.heights[index] ?? usual
  return sum
}

/**
 * Updates the column when the visible part, from `top` to `bottom`, has changed. Removes cards that are too far away and adds at most
 * one, so that no frame takes too long. Call it until it returns the same column.
 */
export function follow(column: Column, count: number, top: number, bottom: number): Column {
  const { heights } = column
  const usual = usualHeight(column)
  const height = (index: number) => heights[index] ?? usual
  let last = Math.min(column.last, Math.max(count, firstCards))
  let first = Math.min(column.first, last)
  let start = heightOf(column, 0, first)
  let end = start + heightOf(column, first, Math.min(last, count))

  // The user has jumped to a part where nothing is drawn. The cards above keep their assumed heights until they are drawn
  if (end < top - far || start > bottom + far) {
    for (first = 0, start = 0; first < count - 1 && start + height(first) < top; first++) start += heights[first] = height(first)
    last = first
    end = start
  }

  while (first < last && start + height(first) < top - far) start += height(first++)
  while (last > first && last <= count && end - height(last - 1) > bottom + far) end -= height(--last)
  if (last < count && end < bottom + near) last++
  else if (first > 0 && start > top - near) first--

  return first === column.first && last === column.last ? column : { first, last, heights }
}
