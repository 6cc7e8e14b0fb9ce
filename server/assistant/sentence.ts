import { cropIn } from '../../src/domain/crops'
import { spokenNumber, toNumber } from '../../src/domain/spokenNumber'
import { villages } from '../seed/places'

function bound(text: string, ...forms: string[]): number | undefined {
  for (const form of forms) {
    const found = new RegExp(form.replace('N', spokenNumber)).exec(text)
    if (found) return toNumber(found[1]!)
  }
  return undefined
}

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
