/* Reads the fields of a land lease from spoken sentences. demand.ts explains the steps. */

import { landTypes, type LandLease, transferTypes } from '../../src/domain/landLease'
import { multiply } from '../../src/domain/money'
import { amountsOf, piecesOf, totalOf } from './pieces'
import { pricesIn } from './price'

/** Other words for the transfer types and land types that lists filter by. */
const transferNames: Record<string, string> = { 外租: '出租', 招租: '出租', 租给: '出租', 租出: '出租', 互换: '呼唤', 拍卖: '招拍挂' }
const landNames: Record<string, string> = { 稻田: '水田', 旱田: '旱地', 果园: '其他耕地', 菜地: '其他耕地', 大棚: '其他耕地' }

/** The type that a text mentions first. */
function firstTypeIn(text: string, types: string[], synonyms: Record<string, string>) {
  const said = new RegExp([...types, ...Object.keys(synonyms)].join('|')).exec(text)?.[0] ?? ''
  return synonyms[said] ?? said
}

/** Fields that the text doesn't mention are empty. */
export function readLease(words: string) {
  const pieces = piecesOf(words.replaceAll('合作社', ''))
  const { prices, rest } = pricesIn(pieces)
  const area = totalOf(amountsOf(rest, 'mu'))
  const price = prices.find(one => one.unit === 'mu') ?? prices.find(one => one.isTotal && area)
  const years = amountsOf(rest, 'year').filter(one => one.count)
  const term = years.find(one => /[租包签定期剩]$/.test(pieces[pieces.indexOf(one) - 1]?.said ?? '')) ?? years[0]
  const landType = firstTypeIn(words, landTypes, landNames)
  const transferType = firstTypeIn(words.replaceAll('合作社', ''), transferTypes, transferNames)
  const known = transferType || area || landType
  return {
    title: known ? `${transferType}${area ? `${area}亩` : ''}${landType || '土地'}` : words.trim().slice(0, 20),
    landArea: area || '' as const,
    landType,
    transferType,
    leasePrice: price?.sum ? multiply(price.sum, price.unit === 'mu' ? 1 : 1 / area!) : '' as const,
    leaseYears: term?.count ?? '' as const,
    landIntroduction: words,
  } satisfies Partial<LandLease>
}
