/* Reads the fields of a farm work from spoken sentences. demand.ts explains the steps. */

import { Settlement, shareOf, WorkUnit } from './farmWork'
import { workIn } from './demand'
import { piecesOf } from './spokenPieces'
import { termsIn } from './spokenTerms'
import { chinaTime } from './time'

/** Words for the industries, with their codes. Without any of them it is "1", crop farming. */
const industryForms: [RegExp, string][] = [
  [/树苗|造林|杨树/, '2'], [/鱼|虾/, '3'], [/羊|牛|猪|鸡|鸭/, '4'], [/大棚/, '5'], [/分拣|装箱|加工/, '6'],
]

/** Says that the workers get meals, each with examples. "不管饭" and "管接送，自己带饭" don't. */
export const mealForms: [form: RegExp, ...examples: string[]][] = [
  [/(?:^|[^不没无提])(?:管|包|供|提供)[^，。不自带\s]{0,5}(?:饭|吃|餐|伙食|顿|饱|晌午|酒)/, '管午饭', '包吃住'],
  [/(?:^|[^没])有(?:一?顿?[早中午晚]?[饭餐]|吃的)/, '中午有饭'],
  [/[吃饭餐][住喝]?[我俺]?们?[全都]?[管包]/, '吃住全包'],
]
const hasTransport = /(?:^|[^不])(?:接送|车接车送)/

/**
 * Fields that the text doesn't mention are empty. `told` is the time of the text, from which "明天" is counted; the default is now.
 * The workload is that of each worker: a price per day means one day if the text names no length, and a field is divided by the workers.
 */
export function readWork(text: string, told?: string) {
  const pieces = piecesOf(text)
  const { people, price, lowest, mu, days, isLengthOpen, start, isNamed, ...terms } = termsIn(pieces, chinaTime(told))
  const unit: WorkUnit | '' = terms.unit ?? (days ? WorkUnit.day : mu ? WorkUnit.mu : '')
  const load = unit === WorkUnit.mu ? mu && shareOf(mu, people) : days ?? (price && !isLengthOpen && 1)
  const end = start.add(Math.ceil(days ?? 1) - 1, 'day')
  const stamp = 'YYYY-MM-DD HH:mm:ss'
  return {
    startTime: start.format(stamp),
    // Work that starts at 16:00 or later ends at midnight
    endTime: isNamed && unit !== WorkUnit.mu ? (start.hour() < 16 ? end.hour(18).minute(0).second(0) : end.endOf('day')).format(stamp) : undefined,
    provideMeals: Number(mealForms.some(([form]) => form.test(text))),
    provideTransportation: hasTransport.test(text) ? '3' : '',
    peopleNumber: String(people ?? ''),
    workloadMu: String(load || ''),
    workQuotation: String(price ?? ''),
    lowestPrice: lowest !== price ? lowest : undefined,
    workloadUnit: unit,
    settlementMethod: unit && String(unit === WorkUnit.mu ? Settlement.whenDone : Settlement.daily),
    industryRequired: industryForms.find(([form]) => form.test(text))?.[1] ?? '1',
    industryProfession: workIn(pieces)?.jobs ?? '0001',
  }
}
