/* Step 3 of reading a spoken sentence, see demand.ts: finds the prices. */

import { isRoughAfter } from './number'
import { isAmount, type Piece, type Unit } from './pieces'

/** A price in a sentence. `sum` is in yuan, and NaN if it isn't exact. */
export interface SpokenPrice {
  sum: number
  /** what the price is for, such as a day or a mu */
  unit?: Unit
  /** how many units the price is for: 0.5 for half a day, 7 for a week */
  size: number
  /** "每人" */
  isEach?: true
  isYearly?: true
  /** "一共": one price for everything */
  isTotal?: true
}

/** Words between a price and its unit, as in "每天工钱150". */
const link = /^(?:的?工[钱资]|起?价[钱格]?|租金|报酬|给|开|付|发|出|是|为|按|算|约|大概|大约|差不多|你|您|能|到|就|都|我|地|不?管饭|包吃)+$/
/** Words after which a bare number is a price, as in "工钱150". */
const paid = /(?:工[钱资]|价[钱格]?|租金|报酬|给|开|付|发)(?:[是为到你您约]|大概|大约|差不多)?$/
/** Words before and after a sum that is not the wage, as in "路费20块" and "50定金". */
const extra = /(?:路费|车费|油钱|饭[钱补]|烟钱|补[贴助]?|[另再外]加|另外?给?|奖金?|红包|押金?|扣|罚|报销|涨)$/
const extraAfter = /^(?:[定订押]金|路费|车费|饭补|红包|奖金|介绍费)/
/** Words after which a number counts the workers that the user looks for, as in "找3个". */
export const seeksWorkers = /(?:[找招雇佣聘募寻请缺差叫喊要需来用]|包给|人数|(?:[招雇找要需缺].{0,6}(?:工|人手?)))(?:[个上够]|的是)?$/

/** Finds the prices of a sentence, such as "每人每天150元", "150一天" or "一共1600块". `rest` are the pieces that belong to no price. */
export function pricesIn(pieces: Piece[]): { prices: SpokenPrice[]; rest: Piece[] } {
  const used = new Set<Piece>()

  /** What a piece beside a price says about it. Undefined if the piece doesn't belong to a price. */
  function meaningOf(piece: Piece, wordsBefore = ''): Partial<SpokenPrice> | undefined {
    if (used.has(piece)) return undefined
    if (piece.kind === 'total') return { isTotal: true }
    const isOneUnit = piece.kind === 'each' || isAmount(piece) && (piece.isPeriod || piece.count === 1)
    if (!isOneUnit || !piece.unit || piece.unit === 'yuan') return undefined
    if (piece.unit === 'people') return piece.kind === 'amount' && seeksWorkers.test(wordsBefore) ? undefined : { isEach: true }
    if (piece.unit === 'year') return { isYearly: true }
    return { unit: piece.unit, size: isAmount(piece) && piece.isPeriod ? piece.count : 1 }
  }

  /** Adds the pieces on one side of a price to it, up to the first one that doesn't belong to it. Returns whether there were any. */
  function addSide(price: SpokenPrice, from: number, step: 1 | -1) {
    let isFound = false
    for (let at = from; pieces[at]; at += step) {
      const piece = pieces[at]!
      if (piece.kind === 'daily' || step < 0 && piece.kind === 'words' && (link.test(piece.said) || isRoughAfter.test(piece.said))) continue
      // In "一天150，一共10亩" the total is another amount
      if (piece.kind === 'total' && step > 0 && pieces[at + 1]?.kind === 'amount') break
      const meaning = meaningOf(piece, pieces[at - 1]?.said)
      if (!meaning || Object.keys(meaning).some(key => key !== 'size' && key in price)) break
      Object.assign(price, meaning)
      used.add(piece)
      isFound = true
    }
    return isFound
  }

  const prices = pieces.flatMap((piece, at): SpokenPrice[] => {
    if (!isAmount(piece) || piece.unit && piece.unit !== 'yuan') return []
    const before = pieces[at - 1]
    const wordsBefore = before?.said ?? ''
    // A bare 1 is no price, as in "一年一签"
    if (extra.test(wordsBefore) || extraAfter.test(pieces[at + 1]?.said ?? '')) used.add(piece)
    if (used.has(piece) || !piece.unit && (piece.count < 2 || seeksWorkers.test(wordsBefore))) return []
    const price: SpokenPrice = { sum: piece.count, size: 1 }
    // In "干一个星期150块一天" the price is for a day, so the side after the price comes first
    const sides: (1 | -1)[] = before && isAmount(before) && before.isPeriod && before.count > 1 ? [1, -1] : [-1, 1]
    const hasUnit = sides.map(side => addSide(price, at + side, side)).some(Boolean)
      || before?.kind === 'pause' && addSide(price, at - 2, -1)
    if (!piece.unit && !hasUnit && !paid.test(wordsBefore) && ![before, pieces[at + 1]].some(one => one?.kind === 'daily')) return []
    used.add(piece)
    // "一布袋3块" is for a unit that we don't know
    if (!hasUnit && before?.kind === 'words' && !link.test(wordsBefore)) price.sum = NaN
    return [price]
  })
  return { prices, rest: pieces.filter(one => !used.has(one)) }
}
