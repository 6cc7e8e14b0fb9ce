import { expect, it } from 'vitest'
import { type FarmWork, Settlement, WorkUnit } from '../../src/domain/farmWork'
import { spokenNumber, toNumber } from '../../src/domain/spokenNumber'
import '../core/app'
import { db } from '../core/village'

/** What the words of a farm work may name, and what its fields then hold. Of a field in mu each worker does their part. */
const terms: [form: string, field: (work: FarmWork) => unknown, says?: unknown][] = [
  ['N(?:元|块)', work => Number(work.workQuotation)],
  ['到N(?![个天亩])', work => Number(work.workQuotation)],
  ['N到', work => Number(work.lowestPrice)],
  ['N个人', work => Number(work.peopleNumber)],
  ['(?<!每)(?!一天)N天', work => (work.workloadUnit === WorkUnit.day ? Number(work.workloadMu) : undefined)],
  ['N亩，.*元/亩', work => Number(work.workloadMu) * Number(work.peopleNumber)],
  ['管[^，。]*饭', work => work.provideMeals, 1],
  ['有车接送', work => work.provideTransportation, '3'],
  ['有车接(?!送)', work => work.provideTransportation, '1'],
  ['当天结|现结|干一天结一天', work => Number(work.settlementMethod), Settlement.daily],
  ['完就结', work => Number(work.settlementMethod), Settlement.whenDone],
]

it.each(terms)('where a farm work of the first day says "%s", its fields say the same', (form, field, says) => {
  const naming = db().works.flatMap(work => {
    const said = new RegExp(form.replace('N', spokenNumber)).exec(`${work.workTitle}，${work.workDetails}`)
    return said ? [{ words: said[0], says: says ?? toNumber(said[1]!), field: field(work) }] : []
  })
  expect(naming.length).toBeGreaterThan(0)
  expect(naming.filter(one => one.field !== one.says)).toEqual([])
})

it('a range of prices goes up, and a product can be had at the price that lists promise', () => {
  const { works, supplies, specifications } = db()
  expect(works.filter(one => one.lowestPrice && Number(one.lowestPrice) >= Number(one.workQuotation))).toEqual([])
  const isSold = (id: string, price: unknown) => specifications.some(one => one.agriculturalMeansProduction === id && one.specificationUnitPrice === price)
  expect(supplies.filter(one => !isSold(one.id, one.agriculturalMaterialPrice))).toEqual([])
})
