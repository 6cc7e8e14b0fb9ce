/* Reads the fields of a farm work from spoken sentences. demand.ts explains the steps. */

import { Settlement, shareOf, WorkUnit } from '../../src/domain/farmWork'
import { chinaTime } from '../../src/domain/time'
import { workIn } from './demand'
import { piecesOf } from './pieces'
import { termsIn } from './terms'

/** Words for the industries, with their codes. Without any of them it is "1", crop farming. */
const industryForms: [RegExp, string][] = [
  [/树苗|造林|杨树/, '2'], [/鱼|虾/, '3'], [/羊|牛|猪|鸡|鸭/, '4'], [/大棚/, '5'], [/分拣|装箱|加工/, '6'],
]

/** Says that the workers get meals, each with examples. "不管饭" and "管接送，自己带饭" don't. */
export const mealForms: [form: RegExp, ...examples: string[]][] = [
  [/(?:^|[^不没无提])(?:管|包|供|提供)[^，。不自带\s]{0,5}(?:饭|吃|餐|伙食|顿|饱|晌午|酒)/, '管午饭', '包吃住'],
  [/(?:^|[^没])有(?:一?顿?[早中午晚]?[饭餐]|吃的)/, '中午有饭'],
  [/(?:^|[^不])[一两三]顿[^，。不]{0,2}饭/, '一天三顿饭'],
  [/给[^，。不]{0,2}做饭/, '给做饭吃'],
  [/在[我俺]们?家吃/, '中午在俺家吃'],
  [/[吃饭餐菜][住喝]?[我俺]?们?[全都]?[管包](?!住|接)/, '吃住全包'],
]
const hasTransport = /(?<![不没无][管有包]?)(?:接送|车接车送)/
/** When the workers are paid: "干完结账", "一天一结". */
const isPaidAtEnd = /[干收活]完[^，。]{0,3}(?:结|给钱|算|付)|完工结/

/**
 * Fields that the text doesn't mention, or that can mean several things, are empty. `told` is the time of the text, from which "明天" is
 * counted; the default is now. The workload is that of each worker: a price per day means one day if the text names no length, and a
 * field is divided by the workers.
 */
export function readWork(text: string, told?: string) {
  const pieces = piecesOf(text)
  const { people, price, mu, days, when, ...terms } = termsIn(pieces, chinaTime(told))
  const unit: WorkUnit | '' = terms.unit ?? (days ? WorkUnit.day : mu ? WorkUnit.mu : '')
  const load = unit === WorkUnit.mu ? mu && shareOf(mu, people) : days ?? (price && 1)
  const last = unit === WorkUnit.day || when.hasEnd ? when.endAfter(days ?? 1) : undefined
  const stamp = 'YYYY-MM-DD HH:mm:ss'
  const isDaily = pieces.some(({ kind }) => kind === 'daily')
  return {
    startTime: when.start?.format(stamp) ?? when.day?.format('YYYY-MM-DD') ?? '',
    endTime: last?.format(stamp),
    provideMeals: Number(mealForms.some(([form]) => form.test(text))),
    provideTransportation: hasTransport.test(text) ? '3' : '',
    peopleNumber: String(people || ''),
    workloadMu: String(load || ''),
    workQuotation: String(price || ''),
    workloadUnit: unit,
    settlementMethod: isDaily ? String(Settlement.daily) : isPaidAtEnd.test(text) ? String(Settlement.whenDone) : '',
    industryRequired: industryForms.find(([form]) => form.test(text))?.[1] ?? '1',
    industryProfession: workIn(pieces)?.jobs ?? '0001',
  }
}
