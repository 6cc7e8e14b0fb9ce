/** A sum, a price or a size: it keeps the text in which it came. */
export type Amount = number | string
type Figure = Amount | null | undefined

/** A figure with its unit; nothing while nobody knows it. */
export const withUnit = (figure: Figure, unit: string) => (figure === undefined || figure === null || figure === '' ? '' : `${figure}${unit}`)

// Half a fen counts as one, also where a computer's sum falls a hair short of it
const inFen = (yuan: number) => Math.round(Number((yuan * 100).toPrecision(12))) || 0

/** A sum in whole fen, half a fen counting as one: 0.1 times 3 is 0.3, and 0.67 times 1.5 is 1.01. */
export const multiply = (price: Figure, amount: Figure) => inFen(Number(price) * Number(amount)) / 100

/** No sum, price or size in the village reaches this. */
export const tooMuch = 100_000_000

/** What can be paid: more than nothing, and whole fen. */
export const isPrice = (figure: Figure) => Number(figure) > 0 && Number(figure) < tooMuch && multiply(figure, 1) === Number(figure)

/** Several sums together. */
export const addUp = (...sums: Figure[]) => sums.reduce<number>((fen, sum) => fen + inFen(Number(sum)), 0) / 100

/** Deals a sum out by weight, so that the shares add up to exactly that sum. */
export function shareOut(sum: number, weights: number[]): number[] {
  const shares = weights.some(Boolean) ? weights : weights.map(() => 1)
  const first = (count: number) => shares.slice(0, count).reduce((total, share) => total + share, 0)
  const upTo = (count: number) => inFen((sum * first(count)) / first(shares.length))
  return shares.map((_, index) => (upTo(index + 1) - upTo(index)) / 100)
}
