import { expect, it } from 'vitest'
import type { PriceProvince } from '../../src/domain/producePrice'
import { phone } from '../core/testPhone'

const list = 'GET agricultural_products/agriculturalProducts/list'

it.each([
  ['2025-3-5', '371700000000', '2025-03-05'],
  ['2025-03-05', '410100000000', '2025-03-05'],
  ['2025-2-31', '371700000000', undefined],
  ['2023-12-31', '371700000000', undefined],
  ['2999-1-1', '371700000000', undefined],
  ['2025-03-05', '650100000000', undefined],
])('on %s in %s the prices are those of %s', async (releaseDate, areaCity, day) => {
  const { records, pages } = await phone()(list, { releaseDate, areaCity, pageNo: '1', pageSize: '10' })
  expect([records[0]?.releaseDate, pages]).toEqual([day, day ? 2 : 0])
})

it('the provinces and their cities have 12-digit codes', async () => {
  const provinces: PriceProvince[] = await phone()('GET sys/areaCode/provincialMunicipalLevel')
  const shandong = provinces.find(one => one.code === '370000000000')!
  expect([shandong.approvedName, shandong.areaCodeList.find(one => one.code === '371700000000')?.approvedName]).toEqual(['山东省', '菏泽市'])
  expect(provinces.find(one => one.approvedName === '北京市')!.areaCodeList).toEqual([{ code: '110100000000', approvedName: '北京市' }])
})
