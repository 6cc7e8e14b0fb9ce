import { cropIn } from '../reading/crops'
import { spokenNumber as number, toNumber } from '../reading/number'
import { villages } from '../seed/places'

const range = new RegExp(`${number}(?:元|块钱?)?[到至~-]${number}[元块]`)
const atLeast = new RegExp(`${number}(?:元|块钱?)?(?:以上|往上|的活)|(?:高于|不低于|至少|(?<![不别])超过)${number}[元块]`)
const atMost = new RegExp(`${number}(?:元|块钱?)?(?:以下|以内|之内)|(?:[不别]超过|(?<!不)低于|少于|不到)${number}`)

/** The price range in a question: "100到150元", "50元以下", "不超过一百块". */
function priceBounds(text: string) {
  const numbersIn = (form: RegExp) => (form.exec(text) ?? []).slice(1).filter(Boolean).map(toNumber)
  const [from, to] = numbersIn(range)
  return { lowest: from ?? numbersIn(atLeast)[0], highest: to ?? numbersIn(atMost)[0] }
}

/** Names of villages, towns and districts, with and without the last character ("镇", "区" and so on); longest first. */
const placeNames = [...new Set(villages.flatMap(({ name }) => name.match(/.{1,3}?[区县镇村]/g) ?? []).flatMap(name =>
  (name.length > 2 ? [name, name.slice(0, -1)] : [name])))].sort((a, b) => b.length - a.length)

export interface SearchFilters {
  lowest?: number
  highest?: number
  cheap: boolean
  dear: boolean
  place?: string
  crop?: string
}

export function filtersIn(text: string): SearchFilters {
  const { lowest, highest } = priceBounds(text)
  return {
    lowest,
    highest,
    cheap: /便宜|最低|划算|实惠|省钱/.test(text),
    dear: /工资高|钱多|挣得多|最贵|高价|价格高/.test(text),
    // "牡丹" alone is the flower, "牡丹区" the district
    place: placeNames.find(name => text.replace(/牡丹(?!区)/g, '').includes(name)),
    crop: cropIn(text),
  }
}
