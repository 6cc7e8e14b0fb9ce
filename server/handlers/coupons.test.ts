/*
 * Checks which coupons the farmer is offered, in what order, and when the answer is split into
 * pages. Each test replaces the stored coupons through giveCoupons and then compares what the
 * offered helper returns.
 */
import { beforeEach, expect, it } from 'vitest'
import type { Coupon } from '../../src/domain/coupon'
import { phoneOf } from '../core/testPhone'
import { daysAgo, db, resetDatabase } from '../core/database'
import type { StoredCoupon } from '../seed/coupons'
import { people } from '../seed/users'

beforeEach(resetDatabase)

/** Gives the farmer these coupons for supplies, and takes all others away. */
function giveCoupons(...coupons: Partial<StoredCoupon>[]) {
  const [sample] = db().coupons
  // The sample fills in the fields that a test doesn't name. Its amount is cleared, so a coupon
  // with only a discount rate doesn't inherit one; the test's own fields come last and win.
  db().coupons = coupons.map(one => ({ ...sample!, createBy: people.farmer.id, suitCategory: 'material', couponAmount: undefined, ...one }))
}

const offered = async (page: object = {}): Promise<string[]> =>
  (await phoneOf('farmer')('GET marketingsubsidy/sysCouponReceiver/queryMaxCouponAmount', { suitCategory: 'material', ...page })).map((one: Coupon) => one.couponName)

it('usable coupons come best first, those valid today before later ones', async () => {
  giveCoupons(
    { couponName: '后天起减50元', couponAmount: 50, writeOffStart: daysAgo(-2) },
    { couponName: '九折', discountRate: 9 },
    { couponName: '减5元', couponAmount: 5, writeOffEnd: daysAgo(0) },
    { couponName: '减20元', couponAmount: 20 },
    { couponName: '用过', couponAmount: 30, usedFor: '1' },
    { couponName: '过期', couponAmount: 30, writeOffEnd: '2020-01-01 00:00:00' },
    { couponName: '农机', couponAmount: 30, suitCategory: 'machine' },
  )
  // The 50 yuan coupon has the largest amount but starts in two days, so it comes last. '九折' has
  // no amount, counts as 0 and follows '减5元', which is still valid on its last day. The used,
  // expired and machine coupons are missing.
  expect(await offered()).toEqual(['减20元', '减5元', '九折', '后天起减50元'])
})

it('all usable coupons come at once unless a page is asked for', async () => {
  giveCoupons(...Array(24).fill({ couponAmount: 5 }))
  const count = async (page?: object) => (await offered(page)).length
  // With 24 coupons and pages of 10, the third page holds the remaining 4.
  expect([await count(), await count({ pageNo: 1, pageSize: 10 }), await count({ pageNo: 3, pageSize: 10 })]).toEqual([24, 10, 4])
})
