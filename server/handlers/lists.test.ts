import { expect, test } from 'vitest'
import { MachineState } from '../../src/domain/machine'
import { SupplyState } from '../../src/domain/supply'
import { operations } from '../core/app'
import { db } from '../core/database'
import { hiresDone, piecesSold, viewsOf } from '../rules/counts'
import { metres, type Point } from '../seed/areas'
import { people } from '../seed/users'

const paths = {
  works: 'nmhzfarmwork/zidiFarmWork/queryWorkListApp',
  workers: 'nmhzfarmpeople/zidiFarmPeople/queryFarmPeopleListApp',
  machines: 'agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineryListApp',
  supplies: 'agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp',
}

async function ask(list: keyof typeof paths, data: object): Promise<any[]> {
  const reply = await operations.request(`/${paths[list]}`, { method: 'POST', body: JSON.stringify(data) })
  const { result } = await reply.json()
  return result.farmPeoplePublicList ?? result
}

test.each([
  ['works', { searchValue: '玉米' }, (one: any) => /玉米/.test(one.workTitle + one.workDetails)],
  ['works', { industryRequired: '4', priceRangeOn: '150' }, (one: any) => one.industryRequired === '4' && Number(one.workQuotation) <= 150],
  ['workers', { priceRangeDown: '200', priceRangeOn: '' }, (one: any) => Number(one.receiveOrderPrice) >= 200],
  ['machines', { searchValue: '收割机', priceRangeDown: '不限' }, (one: any) => /收割机/.test(one.machineTypeName)],
  ['supplies', { searchValue: ' 种子 玉米 ' }, (one: any) => /玉米种子/.test(one.agriculturalMaterialName)],
] as const)('filters the list of %s by %j', async (list, asked, fits) => {
  const found = await ask(list, asked)
  expect(found.length).toBeGreaterThan(0)
  expect(found.length).toBeLessThan((await ask(list, {})).length)
  expect(found.filter(one => !fits(one))).toEqual([])
})

test('distances are measured from the chosen place, or else from the user\'s position', async () => {
  const near = await ask('works', { distance: '1', mapLongitudePerson: '115.502182', mapLatitudePerson: '35.230522' })
  expect(near.length).toBeGreaterThan(0)
  expect(near.filter(one => !one.chineseAddress.includes('青禾村'))).toEqual([])
  const far = { distance: '1', mapLongitudePerson: '115.502182', mapLatitudePerson: '35.230522', mapLongitude: '87.6', mapLatitude: '43.8' }
  expect(await ask('works', far)).toEqual([])
})

test('the feed is paged with the newest farm work first, and takes ids as a text or a list', async () => {
  const pages = [await ask('works', { pageNo: 1, pageSize: 8, require: 'desc' }), await ask('works', { pageNo: '2', pageSize: 8, require: 'desc' })]
  const times = pages.flat().map(one => one.releaseTime)
  expect(times).toHaveLength(16)
  expect(times).toEqual(times.toSorted().reverse())
  const [first, second] = pages[0]!.map(one => one.farmWorkId)
  for (const ids of [`${first},${second}`, [first, second]]) expect(await ask('works', { ids })).toHaveLength(2)
  expect(await ask('works', { ids: '' })).not.toEqual([])
})

test.each([
  ['works', 'mapLongitude', 'mapLatitude'],
  ['workers', 'mapLongitude', 'mapLatitude'],
  ['machines', 'machineryLongitude', 'machineryLatitude'],
] as const)('the nearest %s come first, and each has its own position', async (list, longitude, latitude) => {
  const here = { mapLongitudePerson: '115.44', mapLatitudePerson: '35.22' }
  const points = (await ask(list, { type: 3, ...here })).map((one): Point => [one[longitude], one[latitude]])
  const away = points.map(point => metres([115.44, 35.22], point))
  expect(away).toEqual(away.toSorted((a, b) => a - b))
  expect(away[0]).toBeLessThan(1000)
  expect(new Set(points.map(String)).size).toBe(points.length)
})

test('the tabs sort by distance or by time, with records without a position last', async () => {
  const here = { mapLongitudePerson: '115.497730', mapLatitudePerson: '35.240180' }
  db().supplies[0]!.registeredAddress = '网店'
  const near = await ask('supplies', { type: 3, ...here })
  expect([near[0].businessLicenseName, near.at(-1).materialId]).toEqual(['牡丹区有田果蔬专业合作社', db().supplies[0]!.id])
  const newest = await ask('machines', { type: 2 })
  const times = newest.map(one => db().machines.find(machine => machine.id === one.machineryId)!.createTime)
  expect(times).toEqual(times.toSorted().reverse())
})

test.each(['works', 'workers'] as const)('each tab sorts the %s differently', async list => {
  const here = { mapLongitudePerson: '115.44', mapLatitudePerson: '35.22' }
  const tops = await Promise.all([0, 2, 3].map(async type => (await ask(list, { type, ...here, pageNo: 1, pageSize: 4 })).map(one => one.farmWorkId ?? one.createBy)))
  expect(new Set(tops.map(String)).size).toBe(3)
})

test('customer service offers no farm work, and isn\'t in the list of workers', async () => {
  for (const list of ['works', 'workers'] as const) expect((await ask(list, { pageSize: 999 })).map(one => one.createBy)).not.toContain(people.service.id)
})

test('unpublished demo records have no views, sales, hires or ratings', () => {
  const { works, posts, machines, supplies, ratings } = db()
  const hidden = [
    ...works.filter(one => !one.releaseTime),
    ...posts.filter(one => !one.releaseTime),
    ...machines.filter(one => [MachineState.inReview, MachineState.rejected].includes(one.onState)),
    ...supplies.filter(one => [SupplyState.inReview, SupplyState.rejected, SupplyState.draft].includes(one.productStatus)),
  ]
  expect(hidden.length).toBeGreaterThan(15)
  for (const { id } of hidden) {
    expect([viewsOf, piecesSold, hiresDone].map(count => count(db(), id))).toEqual([0, 0, 0])
    expect(ratings.some(one => one.itemId === id)).toBe(false)
  }
})

test('machines can be filtered by private owners and enterprises', async () => {
  const [all, own, shops] = await Promise.all([0, 1, 2].map(affiliation => ask('machines', { affiliation })))
  expect([own!.some(one => one.affiliatedCompany), shops!.every(one => one.affiliatedCompany)]).toEqual([false, true])
  expect([shops!.length > 0, own!.length + shops!.length]).toEqual([true, all!.length])
})
