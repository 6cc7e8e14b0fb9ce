import { expect, it } from 'vitest'
import { Settlement, WorkUnit } from '../../src/domain/farmWork'
import { spokenNumber, toNumber } from '../reading/number'
import '../core/app'
import { db } from '../core/database'
import type { StoredWork } from './works'

/** Terms that the text of a farm work can mention, where N is a number, and the field that must hold the same. Without `value` the field holds the number. */
const terms: [term: string, field: (work: StoredWork) => unknown, value?: unknown][] = [
  ['N(?:元|块)', work => Number(work.workQuotation)],
  ['到N(?![个天亩])', work => Number(work.workQuotation)],
  ['N到', work => Number(work.lowestPrice)],
  ['N个人', work => Number(work.peopleNumber)],
  ['(?<!每)(?!一天)N天', work => (work.workloadUnit === WorkUnit.day ? Number(work.workloadMu) : undefined)],
  // The text names the area of the whole job, the field that of one worker
  ['N亩，.*元/亩', work => Number(work.workloadMu) * Number(work.peopleNumber)],
  ['管[^，。]*饭', work => work.provideMeals, 1],
  ['有车接送', work => work.provideTransportation, '3'],
  ['有车接(?!送)', work => work.provideTransportation, '1'],
  ['当天结|现结|干一天结一天', work => Number(work.settlementMethod), Settlement.daily],
  ['完就结', work => Number(work.settlementMethod), Settlement.whenDone],
]

it.each(terms)('if the text of a demo farm work mentions "%s", the field holds the same value', (term, field, value) => {
  const mentions = db().works.flatMap(work => {
    const found = new RegExp(term.replace('N', spokenNumber)).exec(`${work.workTitle}，${work.workDetails}`)
    return found ? [{ text: found[0], inText: value ?? toNumber(found[1]!), inField: field(work) }] : []
  })
  expect(mentions.length).toBeGreaterThan(0)
  expect(mentions.filter(one => one.inField !== one.inText)).toEqual([])
})

it('demo farm works have a lowest price below the highest, and demo products have a specification at their listed price', () => {
  const { works, supplies, specifications } = db()
  expect(works.filter(one => one.lowestPrice && Number(one.lowestPrice) >= Number(one.workQuotation))).toEqual([])
  const isSold = (id: string, price: unknown) => specifications.some(one => one.agriculturalMeansProduction === id && one.specificationUnitPrice === price)
  expect(supplies.filter(one => !isSold(one.id, one.agriculturalMaterialPrice))).toEqual([])
})
