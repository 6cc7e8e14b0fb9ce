import { landTypes, type LandLease, transferTypes } from './landLease'
import { multiply } from './money'
import { amountsOf, piecesOf, wholeOf } from './spokenPieces'
import { pricesIn } from './spokenPrice'

/** What else people say for the names that the lists filter by. */
const transferNames: Record<string, string> = { 外租: '出租', 招租: '出租', 租给: '出租', 租出: '出租', 互换: '呼唤', 拍卖: '招拍挂' }
const landNames: Record<string, string> = { 稻田: '水田', 旱田: '旱地', 果园: '其他耕地', 菜地: '其他耕地', 大棚: '其他耕地' }

/** The one that is said first, by the name of the lists. */
function firstSaid(text: string, names: string[], others: Record<string, string>) {
  const said = new RegExp([...names, ...Object.keys(others)].join('|')).exec(text)?.[0] ?? ''
  return others[said] ?? said
}

/** The fields of a lease that its publisher has only told in words. What the words don't say stays empty. */
export function readLease(words: string) {
  const pieces = piecesOf(words.replaceAll('合作社', ''))
  const { prices, rest } = pricesIn(pieces)
  const area = wholeOf(amountsOf(rest, 'mu'))
  const price = prices.find(one => one.of === 'mu') ?? prices.find(one => one.isSum && area)
  const years = amountsOf(rest, 'year').filter(one => one.low)
  const term = years.find(one => /[租包签定期剩]$/.test(pieces[pieces.indexOf(one) - 1]?.said ?? '')) ?? years[0]
  const landType = firstSaid(words, landTypes, landNames)
  const transferType = firstSaid(words.replaceAll('合作社', ''), transferTypes, transferNames)
  const known = transferType || area || landType
  return {
    title: known ? `${transferType}${area ? `${area}亩` : ''}${landType || '土地'}` : words.trim().slice(0, 20),
    landArea: area ?? '' as const,
    landType,
    transferType,
    leasePrice: price && price.low === price.high ? multiply(price.low, price.of === 'mu' ? 1 : 1 / area!) : '' as const,
    leaseYears: term?.low ?? '' as const,
    landIntroduction: words,
  } satisfies Partial<LandLease>
}
