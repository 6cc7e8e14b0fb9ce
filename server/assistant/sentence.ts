import { villages } from '../seed/places'

const digits = '零一二三四五六七八九'
const units: Record<string, number> = { 十: 10, 百: 100, 千: 1000, 万: 10_000 }

/** A number as people say it: "150", "两", "一百五". */
export function toNumber(text: string): number {
  if (/^[\d.]+$/.test(text)) return Number(text)
  let total = 0
  let digit = 0
  let lastUnit = 1
  for (const sign of text.replace(/[两俩]/g, '二')) {
    const unit = units[sign]
    if (unit === 10_000) total = (total + digit || 1) * unit
    else if (unit) total += (digit || 1) * unit
    else digit = digits.indexOf(sign)
    if (unit) digit = 0
    lastUnit = unit ?? (digit ? lastUnit : 1)
  }
  // "一百五" leaves the last unit out, "一百零五" and "十五" do not
  return total + digit * Math.max(1, lastUnit >= 100 ? lastUnit / 10 : 1)
}

export const spokenNumber = '(\\d+(?:\\.\\d+)?|[零一二两俩三四五六七八九十百千万]+)'

function bound(text: string, ...forms: string[]): number | undefined {
  for (const form of forms) {
    const found = new RegExp(form.replace('N', spokenNumber)).exec(text)
    if (found) return toNumber(found[1]!)
  }
  return undefined
}

const crops: Record<string, RegExp> = {
  小麦: /小麦|麦子|麦田|麦地|冬麦/, 玉米: /玉米|棒子|苞米|苞谷/, 水稻: /水稻|稻子|稻田/, 大豆: /大豆|黄豆|豆子/, 棉花: /棉花/,
  花生: /花生/, 谷子: /谷子/, 大蒜: /大蒜|蒜/, 洋葱: /洋葱/, 辣椒: /辣椒/, 番茄: /番茄|西红柿/, 黄瓜: /黄瓜/, 白菜: /白菜/,
  土豆: /土豆|马铃薯/, 苹果: /苹果/, 桃: /桃/, 葡萄: /葡萄/, 草莓: /草莓/, 西瓜: /西瓜/, 牡丹: /牡丹(?!区)/, 鸡蛋: /鸡蛋/, 猪肉: /猪肉|猪价|肉价/,
}

export const cropIn = (text: string) => Object.keys(crops).find(name => crops[name]!.test(text))

/** The names of villages, towns and districts, with and without what they are. */
const placeNames = [...new Set(villages.flatMap(({ name }) => name.match(/.{1,3}?[区县镇村]/g) ?? []).flatMap(name =>
  (name.length > 2 ? [name, name.slice(0, -1)] : [name])))].sort((a, b) => b.length - a.length)

/** By what somebody narrows a search. */
export interface Wishes {
  lowest?: number
  highest?: number
  cheap: boolean
  dear: boolean
  near: boolean
  place?: string
  crop?: string
}

export function wishesIn(text: string): Wishes {
  const [, from, to] = new RegExp(`${spokenNumber}(?:元|块)?[到至~-]${spokenNumber}(?:元|块)`).exec(text) ?? []
  return {
    lowest: from ? toNumber(from) : bound(text, 'N(?:元|块钱?)?(?:以上|往上|的活)', '(?:高于|不低于|至少|(?<![不别])超过)N(?:元|块)'),
    highest: to ? toNumber(to) : bound(text, 'N(?:元|块钱?)?(?:以下|以内|之内)', '(?:不超过|别超过|(?<!不)低于|少于|不到)N'),
    cheap: /便宜|最低|划算|实惠|省钱/.test(text),
    dear: /工资高|钱多|挣得多|最贵|高价|价格高/.test(text),
    near: /附近|周边|周围|身边|离我|最近的|近点|近一点/.test(text),
    // The flower and the district share their name
    place: placeNames.find(name => text.replace(/牡丹(?!区)/g, '').includes(name)),
    crop: cropIn(text),
  }
}
