import { type Counted, isAmount, type Piece } from './spokenPieces'

/** A sum that somebody names, and what it is for. */
export interface SpokenPrice {
  low: number
  high: number
  isRough: boolean
  /** what it pays for, such as a day or a mu */
  of?: Counted
  /** how many of that: half a day, or a week of seven */
  size: number
  /** each worker gets it */
  isEach?: true
  isYearly?: true
  /** all get it together, for everything */
  isSum?: true
}

/** What may stand between a price and what it is for. */
const link = /^(?:的?工[钱资]|起?价[钱格]?|租金|报酬|给|开|付|发|出|是|为|按|算|约|大概|大约|差不多|你|您|能|到|就|都|我|地|不?管饭|包吃)+$/
const paid = /(?:工[钱资]|价[钱格]?|租金|报酬|给|开|付|发)(?:[是为到你您约]|大概|大约|差不多)?$/
/** Something beside the wage. */
const extra = /(?:路费|车费|油钱|饭[钱补]|烟钱|补[贴助]?|[另再外]加|另外?给?|奖金?|红包|押金|扣|罚|报销|涨)$/
/** Whom somebody looks for is counted, not paid by the head. */
export const seeks = /(?:[找招雇寻请缺叫喊要需来用]|包给|(?:[招雇找要需缺].{0,6}(?:工|人手?)))(?:[个上够]|的是)?$/

/** The prices of a sentence, each with what stands beside it: "每人每天150元", "150一天", "一共1600块"; and what else is said. */
export function pricesIn(pieces: Piece[]): { prices: SpokenPrice[]; rest: Piece[] } {
  const taken = new Set<Piece>()

  /** What a piece says that a price is for. */
  function meaning(piece: Piece, before = ''): Partial<SpokenPrice> | undefined {
    if (taken.has(piece)) return undefined
    if (piece.kind === 'sum') return { isSum: true }
    const isOne = piece.kind === 'each' || isAmount(piece) && !piece.isRough && (piece.isSpan || piece.low === 1 && piece.high === 1)
    if (!isOne || !piece.of || piece.of === 'yuan') return undefined
    if (piece.of === 'people') return piece.kind === 'amount' && seeks.test(before) ? undefined : { isEach: true }
    if (piece.of === 'year') return { isYearly: true }
    return { of: piece.of, size: isAmount(piece) && piece.isSpan ? piece.low : 1 }
  }

  /** Takes what stands on one side of a price, up to the first piece that is not about it. Says whether there was any. */
  function gather(price: SpokenPrice, from: number, step: 1 | -1) {
    let isFound = false
    for (let at = from; pieces[at]; at += step) {
      const piece = pieces[at]!
      if (piece.kind === 'daily' || step < 0 && piece.kind === 'words' && link.test(piece.said)) continue
      const found = meaning(piece, pieces[at - 1]?.said)
      if (!found || Object.keys(found).some(key => key !== 'size' && key in price)) break
      Object.assign(price, found)
      taken.add(piece)
      isFound = true
    }
    return isFound
  }

  const prices = pieces.flatMap((piece, at): SpokenPrice[] => {
    if (!isAmount(piece) || piece.of && piece.of !== 'yuan' || piece.low === undefined) return []
    const before = pieces[at - 1]
    const words = before?.said ?? ''
    // "一年一签" is no price
    if (extra.test(words) || !piece.of && (piece.low < 2 || seeks.test(words))) return []
    const price: SpokenPrice = { low: piece.low, high: piece.high!, isRough: piece.isRough, size: 1 }
    // "干一个星期150块一天" is no price for a week
    const sides: (1 | -1)[] = before && isAmount(before) && before.isSpan ? [1, -1] : [-1, 1]
    const isFor = sides.map(side => gather(price, at + side, side)).some(Boolean)
      || before?.kind === 'pause' && gather(price, at - 2, -1)
    if (!piece.of && !isFor && !paid.test(words) && ![before, pieces[at + 1]].some(one => one?.kind === 'daily')) return []
    taken.add(piece)
    return [price]
  })
  return { prices, rest: pieces.filter(one => !taken.has(one)) }
}

