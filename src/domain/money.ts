/** A sum, a price or a size. Texts from the server stay texts, so that "90.50" keeps both decimals. */
export type Amount = number | string
type Figure = Amount | null | undefined

/** Writes a figure with its unit. A missing figure gives an empty text. */
export const withUnit = (figure: Figure, unit: string) => (figure === undefined || figure === null || figure === '' ? '' : `${figure}${unit}`)

// `toPrecision` removes floating-point errors, so that 100.49999999999999 fen become 100.5 and are rounded up
const inFen = (yuan: number) => Math.round(Number((yuan * 100).toPrecision(12))) || 0

/** Product in yuan, rounded to fen: 0.1 × 3 = 0.3 and 0.67 × 1.5 = 1.01. */
export const multiply = (price: Figure, amount: Figure) => inFen(Number(price) * Number(amount)) / 100

/** Limit for sums, prices and sizes that are accepted. */
export const amountLimit = 100_000_000

/** Whether a figure is a valid price: more than 0, with no more than two decimals. */
export const isPrice = (figure: Figure) => Number(figure) > 0 && Number(figure) < amountLimit && multiply(figure, 1) === Number(figure)

/** Total in yuan. Missing sums count as 0. */
export const addUp = (...sums: Figure[]) => sums.reduce<number>((fen, sum) => fen + inFen(Number(sum)), 0) / 100

/** What remains to be paid of an order: at least 0.01 yuan. */
export const leastToPay = (sum: number) => Math.max(0.01, sum)

/** Splits a sum by weight. Each share is rounded together with those before it, so that all shares add up to exactly the sum. */
export function splitSum(sum: number, weights: number[]): number[] {
  const parts = weights.some(Boolean) ? weights : weights.map(() => 1)
  const total = parts.reduce((all, part) => all + part, 0)
  let partsSoFar = 0
  let fenSoFar = 0
  return parts.map(part => {
    partsSoFar += part
    const fen = inFen(sum * partsSoFar / total) - fenSoFar
    fenSoFar += fen
    return fen / 100
  })
}
