/* Reads the fields of a land lease from what the owner has said or written. */

import { landTypes, type LandLease, transferText, transferTypes } from '../../src/domain/landLease'
import { multiply } from '../../src/domain/money'
import { cutText } from './cutText'
import { spokenNumber as number, toNumber } from './number'
import { withPauses } from './plainWords'

/** Other words for the transfer types and land types that lists filter by. */
const transferNames: Record<string, string> = { 外租: '出租', 招租: '出租', 租给: '出租', 租出: '出租', 互换: '呼唤', 拍卖: '招拍挂' }
const landNames: Record<string, string> = { 稻田: '水田', 旱田: '旱地', 果园: '其他耕地', 菜地: '其他耕地', 大棚: '其他耕地' }

/** The type that a text mentions first. */
function firstTypeIn(text: string, types: string[], synonyms: Record<string, string>) {
  const said = new RegExp([...types, ...Object.keys(synonyms)].join('|')).exec(text)?.[0] ?? ''
  return synonyms[said] ?? said
}

const [aMu, aYear, yuan] = ['(?:每亩地?|(?<!十)一亩地?|/亩)', '(?:[每一]年|/年)', '(?![到至~多-])(?:元|块钱?)?']
/** "每亩每年价格1000元", "600块钱一亩" */
const priceForm = new RegExp(`${aYear}?${aMu}${aYear}?(?:起?价格?|租金)?${number}${yuan}${aYear}?|${aYear}?${number}${yuan}${aMu}${aYear}?`)
const totalForm = new RegExp(`${aYear}?[总一]?共${number}${yuan}(?![亩块])${aYear}?`)
const areaForm = new RegExp(`${number}[多来]?亩(半?)`, 'g')
const yearsForm = new RegExp(`${number}年`)

/** The area of all fields together, unless the first one is already the total: "10亩，6亩玉米，4亩大豆", "10亩，其中2亩旱地". */
function areaIn(text: string) {
  const [first = 0, ...others] = [...text.matchAll(areaForm)].map(([, mu, half]) => toNumber(mu!) + (half ? 0.5 : 0))
  const sum = others.reduce((all, one) => all + one, 0)
  return first === sum || text.includes('其中') ? first : first + sum
}

/** Fields that the text doesn't mention are empty. */
export function readLease(words: string) {
  const text = withPauses(words.replaceAll('合作社', '')).replace(/20\d\d年/g, '')
  const price = priceForm.exec(text)
  const total = price ? undefined : totalForm.exec(text)
  const rest = text.replace(priceForm, '，').replace(totalForm, '，')
  const area = areaIn(rest)
  const sum = toNumber((price ?? total)?.slice(1).find(Boolean) ?? '零')
  const years = yearsForm.exec(rest)?.[1]
  const landType = firstTypeIn(words, landTypes, landNames)
  const transferType = firstTypeIn(words.replaceAll('合作社', ''), transferTypes, transferNames)
  const known = transferType || area || landType
  return {
    title: known ? `${transferText(transferType)}${area ? `${area}亩` : ''}${landType || '土地'}` : cutText(words.trim(), 20),
    landArea: area || '' as const,
    landType,
    transferType,
    leasePrice: sum && (price || area) ? multiply(sum, price ? 1 : 1 / area) : '' as const,
    leaseYears: years ? toNumber(years) : '' as const,
    landIntroduction: words,
  } satisfies Partial<LandLease>
}
