/* Step 4 of reading a spoken sentence, see demand.ts: the terms of the work. */

import { WorkUnit } from '../../src/domain/farmWork'
import { isPrice } from '../../src/domain/money'
import { chinaTime } from '../../src/domain/time'
import { amountsOf, isAmount, type Piece, totalOf } from './pieces'
import { pricesIn, seeksWorkers, type SpokenPrice } from './price'
import { whenIn } from './when'

/** Looks for workers without a number: "招人", "要小工", "找个师傅". "招工作" and "工钱" don't. */
const anyWorkers = /[找招雇缺要请需叫](?:[个些点]|一下)?(?:人|[女男短小杂零长]?工(?!作|钱|资|具|程)|帮手|师傅|劳力|老乡)|有人干|谁来/
/** Looks for one worker: "找个懂行的", "找个开车的师傅". "找个浇地的活" doesn't. */
const oneWorker = /[找招雇请要叫缺需]个[^，。]{0,10}(?:人|工|师傅|把式|大[爷姐娘哥]|老头|的(?=$|[，。给帮来把]))/
/** Words around people who are there already: "我们2个人忙不过来". */
const [isOwn, isTooFew] = [/(?:我们?|咱们?|家里?|现?有|只|就|[来到]了|其中)$/, /^(?:干|忙|弄|收|做|搞)不|^不够/]
/** One kind of workers, which has a number of its own: "3个男的，2个女的", "男工3名，女工2名". */
const [kindBefore, kindAfter] = [/[男女](?=[工的]?$)|[大小](?=工$)/, /^[男女]|^[大小](?=工)/]
/** Work that lasts for an unknown time. */
const isLasting = /长期|长年|常年|完为止|[干做收忙]到./

/** How many workers the sentence looks for, and whether it looks for any. */
function workersIn(pieces: Piece[], rest: Piece[]): { people?: number; seeksWorkers: boolean } {
  const counts = rest.flatMap((piece, at) => {
    if (!isAmount(piece) || piece.unit !== 'people') return []
    // The number can follow a pause: "掰玉米招人，3个"
    const end = rest[at - 1]?.kind === 'pause' ? at - 1 : at
    const before = rest.slice(rest.findLastIndex((one, index) => index < end && one.kind === 'pause') + 1, end).map(one => one.said).join('')
    const after = rest[at + 1]?.said ?? ''
    const kinds = [kindBefore.exec(before), kindBefore.exec(piece.said), kindAfter.exec(after)].map(found => found?.[0])
    return [{ piece, kinds, isSought: seeksWorkers.test(before) || anyWorkers.test(before), isOther: isOwn.test(before) || isTooFew.test(after) }]
  })
  const meant = counts.slice(Math.max(counts.findIndex(one => one.isSought), 0)).filter(one => !one.isOther)
  const amounts = meant.map(one => one.piece)
  const areKinds = meant.length > 1 && [0, 1, 2].some(at => meant.every(one => one.kinds[at]) && new Set(meant.map(one => one.kinds[at])).size === meant.length)
  const isOne = !meant.length && pieces.some(({ said }) => oneWorker.test(said))
  return {
    people: isOne ? 1 : areKinds ? amounts.reduce((sum, one) => sum + one.count, 0) : totalOf(amounts),
    seeksWorkers: isOne || counts.some(one => one.isSought) || pieces.some(({ said }) => anyWorkers.test(said)),
  }
}

interface Size { people?: number; mu?: number; days?: number; hours?: number }

/** The pay of each worker in yuan per unit. */
interface Wage { price: number; unit?: WorkUnit; days?: number }

const unclear: Wage = { price: NaN }

/** The wage that follows from one price. */
function wageOf({ sum, unit, size, isEach, isTotal, isYearly }: SpokenPrice, { people, mu, days, hours = NaN }: Size, isDaily: boolean): Wage {
  // "一共" is for all workers together
  const heads = isTotal && !isEach ? people ?? NaN : 1
  if (isYearly) return unclear
  if (unit === 'mu') return { price: sum, unit: WorkUnit.mu }
  if (unit === 'hour') return { price: sum * hours, unit: WorkUnit.day }
  if (unit === 'day' && size === 1) return { price: sum / heads, unit: WorkUnit.day }
  if (unit === 'day' && size < 1 && (days ?? size) === size) return { price: sum / heads / size, unit: WorkUnit.day, days: size }
  if (unit) return unclear
  if (isTotal && !isEach && mu) return { price: sum / mu, unit: WorkUnit.mu }
  if (isTotal) return { price: sum / heads / (days ?? 1), unit: WorkUnit.day }
  // If the work takes three days, "每人150" can be for one day or for all
  return isDaily || (isEach || people === 1) && (days ?? 1) === 1 ? { price: sum, unit: WorkUnit.day } : unclear
}

export type Terms = ReturnType<typeof termsIn>

/** The terms of a farm work. What the sentence doesn't say is missing; a number that isn't clear is NaN. */
export function termsIn(pieces: Piece[], now = chinaTime()) {
  const { prices, rest } = pricesIn(pieces)
  const when = whenIn(pieces, now)
  const workers = workersIn(pieces, rest)

  // "一天" only describes a working day
  const said = totalOf(amountsOf(rest, 'day').filter(one => one.count !== 1))
  const isLong = pieces.some(({ said }) => isLasting.test(said)) && when.days === undefined
  const length = isLong || said !== undefined && when.days !== undefined && said !== when.days ? NaN : said ?? when.days
  const hasBreak = pieces.some(({ said }) => /休息|歇/.test(said))
  const hours = hasBreak ? NaN : totalOf(amountsOf(rest, 'hour')) ?? when.hours
  const size = { people: workers.people, mu: totalOf(amountsOf(rest, 'mu')), days: length, hours }

  const isDaily = pieces.some(({ kind }) => kind === 'daily')
  const [wage, ...others] = prices.map(one => wageOf(one, size, isDaily))
  // A number that belongs to no term can be another price. A small one is part of a word, as in "三轮车"
  const isOtherPrice = amountsOf(rest).some(one => !(one.count < 10))
  const isClear = others.every(one => one.price === wage!.price && one.unit === wage!.unit) && !isOtherPrice
  return {
    ...size,
    days: wage?.days ?? length,
    unit: wage?.unit,
    price: wage && (isClear && isPrice(wage.price) ? wage.price : NaN),
    when,
    isPriced: prices.length > 0,
    seeksWorkers: workers.seeksWorkers,
  }
}
