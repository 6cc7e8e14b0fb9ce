import type { Dayjs } from 'dayjs'
import { WorkUnit } from './farmWork'
import { beginIn, hoursBetween } from './spokenDay'
import { amountsOf, isExact, type Piece, wholeOf } from './spokenPieces'
import { pricesIn, seeks, type SpokenPrice } from './spokenPrice'
import { chinaTime } from './time'

interface Wage {
  /** yuan for each worker and unit; `lowest` is the same, or the lower end of a range */
  price: number
  lowest: number
  unit: WorkUnit
  /** days that the price names by itself: half a day, a week */
  days?: number
  /** said so, and not reckoned from another sum */
  isSaid: boolean
}

/** What the words of a demand for labour say of its terms. What they leave open is missing. */
export interface Terms extends Partial<Omit<Wage, 'isSaid'>> {
  people?: number
  /** of the whole field */
  mu?: number
  /** It lasts some days, and nobody knows how many. */
  isLengthOpen: boolean
  start: Dayjs
  /** A price is named, though it may not say what each worker gets: "一斤五毛". */
  isPriced: boolean
  /** whether the day of the start is named */
  isNamed: boolean
  /** Hands are looked for. */
  isWanted: boolean
  /** People and pay can only be meant in one way. */
  isClear: boolean
}

/** Hands are wanted, however many. */
const hands = /[找招雇缺要请需叫](?:[个些点]|一下)?(?:人|[女男短小杂零长]?工(?!作|钱|资|具|程)|帮手|师傅|劳力|老乡)|有人干|谁来/
/** "找个懂行的" is one person. */
const somebody = /[找招雇请要叫缺需]个[^，。]{0,10}(?:人|工|师傅|把式|大[爷姐娘哥]|老头|的(?=$|[，。给帮来把]))/

interface Size { people?: number; mu?: number; days?: number; hours?: number }

/** What each worker gets by these prices; nothing where they leave it open, or say more than one thing. */
function wageOf(prices: SpokenPrice[], { people, mu, days, hours }: Size, isDaily: boolean, isWage: boolean): Wage | undefined {
  // Besides "一天150" neither the whole sum counts nor what half a day brings
  const rates = prices.filter(one => one.of)
  const whole = rates.filter(one => one.size === 1)
  const used = [whole, rates, prices].find(some => some.length) ?? []
  const [first] = used
  if (!first || used.some(one => one.of !== first.of || one.size !== first.size || one.isSum !== first.isSum)) return undefined

  /** The price dealt out by people and days. */
  const wage = (unit: WorkUnit, parts: number, isSaid = parts === 1): Wage => {
    const share = (sum: number) => Math.round(sum / parts * 100) / 100
    return { price: share(Math.max(...used.map(one => one.high))), lowest: share(Math.min(...used.map(one => one.low))), unit, isSaid }
  }
  const isShared = first.isSum && !first.isEach
  const heads = isShared ? people : 1
  if (first.isYearly) return undefined
  if (first.of === 'mu') return wage(WorkUnit.mu, 1)
  if (isShared && !first.of && mu) return wage(WorkUnit.mu, mu)
  if (!heads) return undefined
  if (first.of === 'hour') return hours ? wage(WorkUnit.day, 1 / hours, true) : undefined
  if (first.of === 'day') return { ...wage(WorkUnit.day, heads * first.size), ...first.size !== 1 && { days: days ?? first.size } }
  if (first.of) return undefined
  if (first.isSum) return wage(WorkUnit.day, heads * (days ?? 1))
  if (isDaily) return wage(WorkUnit.day, 1)
  // Nobody knows whether "每人150" is for one day of three
  if ((days ?? 1) > 1 || !first.isEach && !isWage && people !== 1) return undefined
  return wage(WorkUnit.day, days ?? 1, first.isEach && (days ?? 1) === 1)
}

export function termsIn(pieces: Piece[], now = chinaTime()): Terms {
  const { prices, rest } = pricesIn(pieces)
  const { start, isNamed, isOpen, days: named } = beginIn(pieces, now)

  // "我们两个人忙不过来，找3个人" and "掰玉米招人，3个"
  const isCounted = (at: number) => amountsOf(rest.slice(at, at + (rest[at]?.kind === 'pause' ? 2 : 1)), 'people').length > 0
  const sought = rest.findIndex(({ kind, said }, at) => kind !== 'amount' && (seeks.test(said) && isCounted(at + 1) || hands.test(said)))
  const behind = amountsOf(rest.slice(Math.max(sought, 0)), 'people')
  const counts = behind.length ? behind : amountsOf(rest, 'people')
  const isOne = !counts.length && pieces.some(({ said }) => somebody.test(said))
  // Of "三四个" there is room for four
  const people = isOne ? 1 : wholeOf(counts.map(one => ({ ...one, low: one.high })))

  // "一天" beside other days tells how one of them goes
  const spans = amountsOf(rest, 'day')
  const longer = spans.filter(one => one.low !== 1)
  const lengths = longer.length ? longer : spans.slice(0, 1)
  const [fields, hours] = [amountsOf(rest, 'mu'), amountsOf(rest, 'hour')]
  const size = { people, mu: wholeOf(fields), days: wholeOf(lengths) ?? named }

  const says = (form: RegExp) => pieces.some(({ said }) => form.test(said))
  const wage = wageOf(prices, { ...size, hours: wholeOf(hours) ?? hoursBetween(pieces) }, pieces.some(({ kind }) => kind === 'daily'), says(/工[钱资]/))
  const { isSaid = false, ...pay }: Partial<Wage> = wage ?? {}
  const isSizeKnown = [counts, fields, lengths, hours].every(isExact) && (pay.unit !== WorkUnit.mu || Boolean(size.mu))
  const isAllRead = !amountsOf(rest).length && !amountsOf(rest, 'yuan').length
  return {
    ...size, price: undefined, ...pay, isLengthOpen: lengths.length > 0 && !size.days, start, isNamed, isPriced: prices.length > 0, isWanted: sought >= 0 || isOne,
    isClear: sought >= 0 && counts.length > 0 && isSizeKnown && isAllRead && !isOpen
      && isSaid && prices.length === 1 && !prices[0]!.isRough && pay.lowest === pay.price,
  }
}
