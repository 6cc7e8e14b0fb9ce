/* Reads the fields of a farm work from what its publisher has said or written, see demand.ts. */

import { Settlement, shareOf, WorkUnit } from '../../src/domain/farmWork'
import { chinaTime } from '../../src/domain/time'
import { workIn } from './demand'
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
/** When the workers are paid: every day, or when the work is done. */
const isPaidDaily = /日结|(?<![\d二两三四五六七八九十几])天结|当[天日](?:就|现)?(?:结|给钱)|现结|[一1][天日][一1]?(?:结|算|清|发)|干一天[结算给]一天/
const isPaidAtEnd = /[干收活]完[^，。]{0,3}(?:结|给钱|算|付)|完工结/

/**
 * Fields that the text doesn't mention, or that can mean several things, are empty. `told` is the time of the text, from which "明天" is
 * counted; the default is now. The workload is that of each worker: one day if the text names no length, and a field is divided by the workers.
 */
export function readWork(text: string, told?: string) {
  const { people, mu, days, price, first, hours, rest, ...terms } = termsIn(text, chinaTime(told))
  const unit: WorkUnit | '' = (price && terms.unit) || (days ? WorkUnit.day : mu ? WorkUnit.mu : '')
  // A field can take any number of days
  const end = unit === WorkUnit.mu && !days ? undefined : first?.add((days ?? 1) - 1, 'day')
  // Without hours the work takes whole days
  const at = (hour?: number) => (hour ? first!.add(Math.round(60 * hour), 'minute').format(' HH:mm:ss') : '')
  return {
    startTime: first ? first.format('YYYY-MM-DD') + at(hours?.start) : '',
    endTime: end?.isValid() ? end.format('YYYY-MM-DD') + at(hours?.end) : undefined,
    provideMeals: Number(mealForms.some(([form]) => form.test(text))),
    provideTransportation: hasTransport.test(text) ? '3' : '',
    peopleNumber: String(people || ''),
    workloadMu: String((unit === WorkUnit.mu ? mu && shareOf(mu, people) : days ?? (price && 1)) || ''),
    workQuotation: String(price || ''),
    workloadUnit: unit,
    settlementMethod: isPaidDaily.test(text) ? String(Settlement.daily) : isPaidAtEnd.test(text) ? String(Settlement.whenDone) : '',
    industryRequired: industryForms.find(([form]) => form.test(text))?.[1] ?? '1',
    industryProfession: workIn(rest)?.jobs ?? '0001',
  }
}
