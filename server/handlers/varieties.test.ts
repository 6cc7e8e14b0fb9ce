import { beforeEach, expect, it } from 'vitest'
import type { Variety } from '../../src/domain/variety'
import { phone } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'

beforeEach(resetDatabase)

const found = (asked: object) => phone()('GET varietydetail/varietyDetail/getList', { pageNo: 1, pageSize: 500, ...asked }) as Promise<Variety[]>

it.each([
  ['date', '更早-2000', (one: Variety) => one.approvalYear <= '2000'],
  ['date', '2000-2010', (one: Variety) => one.approvalYear >= '2000' && one.approvalYear <= '2010'],
  ['date', '2020-至今', (one: Variety) => one.approvalYear >= '2020'],
  ['date', '2015-', (one: Variety) => one.approvalYear >= '2015'],
  ['date', '-2010', (one: Variety) => one.approvalYear <= '2010'],
  ['exitNot', '1', (one: Variety) => one.exitNot === 1],
  ['geneticallyModified', '1', (one: Variety) => one.geneticallyModified === 1],
  ['varietyType', 2, (one: Variety) => one.varietyType === 2],
  ['approvedName', '国审麦20', (one: Variety) => one.approvalId.startsWith('国审麦20')],
])('the filter %s "%s" finds exactly the matching varieties', async (field, value, fits) => {
  const varieties = await found({ [field]: value })
  expect(varieties.length).toBeGreaterThan(0)
  expect(varieties).toEqual(db().varieties.filter(fits))
})

it('the varieties of one crop are paged', async () => {
  const page = (pageNo: number) => found({ cropVariety: '小麦', varietyType: 1, pageNo, pageSize: 15, date: '', exitNot: '', approvedName: '' })
  const pages = await Promise.all([1, 2, 3, 4].map(page))
  expect(pages.map(one => one.length)).toEqual([15, 15, expect.any(Number), 0])
  expect(new Set(pages.flat().map(one => one.approvedName)).size).toBe(pages.flat().length)
})
