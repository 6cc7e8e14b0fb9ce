import { beforeEach, expect, it } from 'vitest'
import type { Coupon } from '../../src/domain/coupon'
import { phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

it('usable coupons come best first, those valid today before later ones', async () => {
  const ask = phoneOf('farmer')
  const offered = async () => (await ask('GET marketingsubsidy/sysCouponReceiver/queryMaxCouponAmount', { suitCategory: 'material' })).map((one: Coupon) => one.couponName)
  expect(await offered()).toEqual(['化肥种子立减20元', '农产品尝鲜', '农资九折', '春耕备货立减50元'])
  const [best, , last] = db().coupons.filter(one => one.createBy === people.farmer.id && one.suitCategory === 'material')
  best!.usedFor = '1'
  last!.writeOffEnd = '2020-01-01 00:00:00'
  expect(await offered()).toEqual(['农产品尝鲜', '春耕备货立减50元'])
})

it('all usable coupons come at once unless a page is asked for', async () => {
  const ask = phoneOf('neighbour')
  const count = async (page: object) => (await ask('GET marketingsubsidy/sysCouponReceiver/queryMaxCouponAmount', { suitCategory: 'material', ...page })).length
  expect([await count({}), await count({ pageNo: 1, pageSize: 10 }), await count({ pageNo: 3, pageSize: 10 })]).toEqual([24, 10, 4])
})
