import { Settlement, shareOf, WorkUnit } from './farmWork'
import { workIn } from './demand'
import { piecesOf } from './spokenPieces'
import { termsIn } from './spokenTerms'
import { chinaTime } from './time'

/** Codes of the industries; what none of them names grows in a field. */
const industryForms: [RegExp, string][] = [
  [/树苗|造林|杨树/, '2'], [/鱼|虾/, '3'], [/羊|牛|猪|鸡|鸭/, '4'], [/大棚/, '5'], [/分拣|装箱|加工/, '6'],
]

/** "管午饭" and "吃住全包", but not "不管饭", "收包菜" or "管接送，自己带饭" */
const isFed = new RegExp([
  '(?<![不没无提])(?:管(?![理子道])|包(?![菜装括给])|供(?!应)|提供)[^，。不自带\\s]{0,5}(?:饭|吃|餐|伙食|顿|饱|晌午|酒)',
  '(?<!没)有(?:一?顿?[早中午晚]?[饭餐]|吃的)', '[吃饭餐][住喝]?[我俺]?们?(?:全|都)?[管包]',
].join('|'))
const isDriven = /(?<!不)(?:接送|车接车送)/

/**
 * The fields of a farm work that its publisher has only told in words, at a time from which "tomorrow" counts. What the words leave open is empty;
 * a price by the day counts for one day unless they say more, and of a field each worker does their part.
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
    // Who begins late works into the night
    endTime: isNamed && unit !== WorkUnit.mu ? (start.hour() < 16 ? end.hour(18).minute(0).second(0) : end.endOf('day')).format(stamp) : undefined,
    provideMeals: Number(isFed.test(text)),
    provideTransportation: isDriven.test(text) ? '3' : '',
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
