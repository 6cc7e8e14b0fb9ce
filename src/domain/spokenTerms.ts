/* Step 4 of reading a spoken sentence, see demand.ts: start, size and pay of the work. */

import type { Dayjs } from 'dayjs'
import { WorkUnit } from './farmWork'
import { hoursBetween, startIn } from './spokenDay'
import { amountsOf, isExact, type Piece, totalOf } from './spokenPieces'
import { pricesIn, seeksWorkers, type SpokenPrice } from './spokenPrice'
import { chinaTime } from './time'

interface Wage {
  /** yuan per unit for each worker; `lowest` is lower if the price is a range */
  price: number
  lowest: number
  unit: WorkUnit
  /** length of the work if only the price mentions it, as in "半天80块" */
  days?: number
  /** false if the wage was calculated from another sum */
  isSaid: boolean
}

/** The terms of a farm work. Terms that the sentence doesn't mention are missing. */
export interface Terms extends Partial<Omit<Wage, 'isSaid'>> {
  people?: number
  /** of the whole field */
  mu?: number
  /** The sentence speaks of several days, but not of how many. */
  isLengthOpen: boolean
  start: Dayjs
  /** The sentence names a price. `price` can still be missing, as in "一斤五毛". */
  isPriced: boolean
  /** The sentence names the day of `start`. */
  isNamed: boolean
  /** There are words such as "找3个人". hiring.ts decides whether the sentence really hires anyone. */
  seeksWorkers: boolean
  /** Number of workers and pay have only one possible meaning. */
  isExact: boolean
}

/** Looks for workers without a number: "招人", "要小工", "找个师傅". "招工作" and "工钱" don't. */
const anyWorkers = /[找招雇缺要请需叫](?:[个些点]|一下)?(?:人|[女男短小杂零长]?工(?!作|钱|资|具|程)|帮手|师傅|劳力|老乡)|有人干|谁来/
/** Looks for one worker: "找个懂行的", "找个开车的师傅". "找个浇地的活" doesn't. */
const oneWorker = /[找招雇请要叫缺需]个[^，。]{0,10}(?:人|工|师傅|把式|大[爷姐娘哥]|老头|的(?=$|[，。给帮来把]))/

interface Size { people?: number; mu?: number; days?: number; hours?: number }

/** The wage of each worker. Undefined if the prices leave it open or contradict each other. */
function wageOf(prices: SpokenPrice[], { people, mu, days, hours }: Size, isDaily: boolean, isWage: boolean): Wage | undefined {
  // A price for one unit, such as "一天150", counts before one for half a day or a week, and this one before a total
  const withUnit = prices.filter(one => one.unit)
  const forOneUnit = withUnit.filter(one => one.size === 1)
  const used = [forOneUnit, withUnit, prices].find(some => some.length) ?? []
  const [first] = used
  if (!first || used.some(one => one.unit !== first.unit || one.size !== first.size || one.isTotal !== first.isTotal)) return undefined

  /** Divides the price into `parts`, such as the number of workers times days. */
  const wage = (unit: WorkUnit, parts: number, isSaid = parts === 1): Wage => {
    const share = (sum: number) => Math.round(sum / parts * 100) / 100
    return { price: share(Math.max(...used.map(one => one.high))), lowest: share(Math.min(...used.map(one => one.low))), unit, isSaid }
  }
  const isShared = first.isTotal && !first.isEach
  const heads = isShared ? people : 1
  if (first.isYearly) return undefined
  if (first.unit === 'mu') return wage(WorkUnit.mu, 1)
  if (isShared && !first.unit && mu) return wage(WorkUnit.mu, mu)
  if (!heads) return undefined
  if (first.unit === 'hour') return hours ? wage(WorkUnit.day, 1 / hours, true) : undefined
  if (first.unit === 'day') return { ...wage(WorkUnit.day, heads * first.size), ...first.size !== 1 && { days: days ?? first.size } }
  if (first.unit) return undefined
  if (first.isTotal) return wage(WorkUnit.day, heads * (days ?? 1))
  if (isDaily) return wage(WorkUnit.day, 1)
  // If the work takes three days, "每人150" can be for one day or for all
  if ((days ?? 1) > 1 || !first.isEach && !isWage && people !== 1) return undefined
  return wage(WorkUnit.day, days ?? 1, first.isEach && (days ?? 1) === 1)
}

export function termsIn(pieces: Piece[], now = chinaTime()): Terms {
  const { prices, rest } = pricesIn(pieces)
  const { start, isNamed, isOpen, days: daysByDate } = startIn(pieces, now)

  // Only people after the words that look for workers count: "我们两个人忙不过来，找3个人". The number can follow a pause: "掰玉米招人，3个".
  const isCounted = (at: number) => amountsOf(rest.slice(at, at + (rest[at]?.kind === 'pause' ? 2 : 1)), 'people').length > 0
  const seekingAt = rest.findIndex(({ kind, said }, at) => kind !== 'amount' && (seeksWorkers.test(said) && isCounted(at + 1) || anyWorkers.test(said)))
  const countsAfter = amountsOf(rest.slice(Math.max(seekingAt, 0)), 'people')
  const counts = countsAfter.length ? countsAfter : amountsOf(rest, 'people')
  const isOne = !counts.length && pieces.some(({ said }) => oneWorker.test(said))
  // "三四个" becomes 4
  const people = isOne ? 1 : totalOf(counts.map(one => ({ ...one, low: one.high })))

  // Beside a longer period, "一天" only describes a working day
  const periods = amountsOf(rest, 'day')
  const longer = periods.filter(one => one.low !== 1)
  const lengths = longer.length ? longer : periods.slice(0, 1)
  const [fields, hours] = [amountsOf(rest, 'mu'), amountsOf(rest, 'hour')]
  const size = { people, mu: totalOf(fields), days: totalOf(lengths) ?? daysByDate }

  const isDaily = pieces.some(({ kind }) => kind === 'daily')
  const isWage = pieces.some(({ said }) => /工[钱资]/.test(said))
  const wage = wageOf(prices, { ...size, hours: totalOf(hours) ?? hoursBetween(pieces) }, isDaily, isWage)
  const { isSaid = false, ...pay }: Partial<Wage> = wage ?? {}
  const isSizeKnown = [counts, fields, lengths, hours].every(isExact) && (pay.unit !== WorkUnit.mu || Boolean(size.mu))
  const isAllRead = !amountsOf(rest).length && !amountsOf(rest, 'yuan').length
  return {
    ...size,
    price: undefined,
    ...pay,
    isLengthOpen: lengths.length > 0 && !size.days,
    start,
    isNamed,
    isPriced: prices.length > 0,
    seeksWorkers: seekingAt >= 0 || isOne,
    isExact: seekingAt >= 0 && counts.length > 0 && isSizeKnown && isAllRead && !isOpen
      && isSaid && prices.length === 1 && !prices[0]!.isRough && pay.lowest === pay.price,
  }
}
