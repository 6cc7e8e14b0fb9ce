import { expect, test } from 'vitest'
import { operations } from '../core/app'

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
] as const)('narrows the list of %s by %j', async (list, asked, fits) => {
  const found = await ask(list, asked)
  expect(found.length).toBeGreaterThan(0)
  expect(found.length).toBeLessThan((await ask(list, {})).length)
  expect(found.filter(one => !fits(one))).toEqual([])
})

test('a distance counts from the place that the person picked, else from themselves', async () => {
  const near = await ask('works', { distance: '1', mapLongitudePerson: '115.502182', mapLatitudePerson: '35.230522' })
  expect(near.length).toBeGreaterThan(0)
  expect(near.filter(one => !one.chineseAddress.includes('青禾村'))).toEqual([])
  const far = { distance: '1', mapLongitudePerson: '115.502182', mapLatitudePerson: '35.230522', mapLongitude: '87.6', mapLatitude: '43.8' }
  expect(await ask('works', far)).toEqual([])
})

test('the feed comes page by page, the newest work first, and ids are given as a text or a list', async () => {
  const pages = [await ask('works', { pageNo: 1, pageSize: 8, require: 'desc' }), await ask('works', { pageNo: '2', pageSize: 8, require: 'desc' })]
  const times = pages.flat().map(one => one.releaseTime)
  expect(times).toHaveLength(16)
  expect(times).toEqual(times.toSorted().reverse())
  const [first, second] = pages[0]!.map(one => one.farmWorkId)
  for (const ids of [`${first},${second}`, [first, second]]) expect(await ask('works', { ids })).toHaveLength(2)
  expect(await ask('works', { ids: '' })).not.toEqual([])
})
