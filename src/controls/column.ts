/** Cards this near the screen, in px, are drawn; the farther ones stay until they are out of reach. */
const near = 700
const far = 1000
/** How high a card is until it has been drawn. */
const usual = 240
/** What may be on the screen at once is there from the start. */
const atOnce = 10

/** One column of cards, of which only those near the screen are drawn. */
export interface Column {
  /** the place of the first drawn card, and the place after the last one */
  first: number
  last: number
  /** as measured, by place */
  heights: number[]
}

export const newColumn = (): Column => ({ first: 0, last: atOnce, heights: [] })

/** How high the cards from one place to before another are together. */
export function heightOf({ heights }: Column, from: number, to: number) {
  let sum = 0
  for (let place = from; place < to; place++) sum += heights[place] ?? usual
  return sum
}

/**
 * Follows the screen, which shows a column of `count` cards from `top` to `bottom`: far cards go, and one that is missing comes.
 * Only one at a time, so that no frame is late. Answers the next column, or the same one when nothing is left to do.
 */
export function follow(column: Column, count: number, top: number, bottom: number): Column {
  const { heights } = column
  const height = (place: number) => heights[place] ?? usual
  let last = Math.min(column.last, Math.max(count, atOnce))
  let first = Math.min(column.first, last)
  let start = heightOf(column, 0, first)
  let end = start + heightOf(column, first, Math.min(last, count))

  // The screen has jumped away from all that is drawn
  if (end < top - far || start > bottom + far) {
    for (first = 0, start = 0; first < count - 1 && start + height(first) < top; first++) start += height(first)
    last = first
    end = start
  }

  while (first < last && start + height(first) < top - far) start += height(first++)
  while (last > first && last <= count && end - height(last - 1) > bottom + far) end -= height(--last)
  if (last < count && end < bottom + near) last++
  else if (first > 0 && start > top - near) first--

  return first === column.first && last === column.last ? column : { first, last, heights }
}
