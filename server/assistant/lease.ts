import { landTypes, type LandLease, transferTypes } from '../../src/domain/landLease'
import { tooMuch } from '../../src/domain/money'
import { spokenNumber, toNumber } from '../../src/domain/spokenNumber'

/** What else people say for the names that the lists filter by. */
const transferNames: Record<string, string> = { 外租: '出租', 招租: '出租', 租给: '出租', 租出: '出租', 互换: '呼唤', 拍卖: '招拍挂' }
const landNames: Record<string, string> = { 稻田: '水田', 旱田: '旱地', 果园: '其他耕地', 菜地: '其他耕地', 大棚: '其他耕地' }

/** The one that is said first, by the name of the lists. */
function firstSaid(text: string, names: string[], others: Record<string, string>) {
  const said = new RegExp([...names, ...Object.keys(others)].join('|')).exec(text)?.[0] ?? ''
  return others[said] ?? said
}

const digit = '[\\d.零一二两三四五六七八九十百千万]'
const begin = `(?<!${digit})(?:[每一1]年)?`
const priceForms = [
  `${begin}(?:[每一1]亩地?(?:[每一1]年)?|(?=价|租金))(?:价格?|价钱|租金)?[是为要]?${spokenNumber}(?!${digit}|[年亩])(?:元|块钱?)?`,
  `${begin}${spokenNumber}(?:元|块钱?)(?:[/每一1][亩年])*`,
].map(form => new RegExp(form))

const figure = (text: string, form: string | RegExp) => {
  const said = new RegExp(form).exec(text)?.[1]
  const number = toNumber(said ?? '0')
  return number < tooMuch && number || ''
}

/** The fields of a lease that its publisher has only told in words. What the words don't say stays empty. */
export function readLease(words: string) {
  const text = words.replace(/(?<=\d)\s+(?=\d)/g, '，').replace(/\s|合作社|\d{4}年/g, '')
  const price = priceForms.find(form => form.test(text)) ?? /$^/
  // "一亩" and "一年" are what a price is for
  const rest = text.replace(price, '，')
  const landArea = figure(rest, `${spokenNumber}亩`)
  const landType = firstSaid(text, landTypes, landNames)
  const transferType = firstSaid(text, transferTypes, transferNames)
  const known = transferType || landArea || landType
  return {
    title: known ? `${transferType}${landArea && `${landArea}亩`}${landType || '土地'}` : words.trim().slice(0, 20),
    landArea,
    landType,
    transferType,
    leasePrice: figure(text, price),
    leaseYears: figure(rest, `${spokenNumber}年`),
    landIntroduction: words,
  } satisfies Partial<LandLease>
}
