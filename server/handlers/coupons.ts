/*
 * Answers two coupon queries: the usable coupons for one category, best first, and the user's own
 * coupons page by page.
 */
import { on, onPublic, paged } from '../core/on'
import { couponsOf, startsLater, usableCouponsOf } from '../rules/coupons'
import { fits } from '../rules/listFilter'
import type { StoredCoupon } from '../seed/coupons'

/** Sorts coupons: first those that are valid today, then by amount, then by discount in percent. */
const bestFirst = (a: StoredCoupon, b: StoredCoupon) =>
  Number(startsLater(a)) - Number(startsLater(b))
  || Number(b.couponAmount ?? 0) - Number(a.couponAmount ?? 0)
  || Number(a.discountRate ?? 0) - Number(b.discountRate ?? 0)

onPublic('GET marketingsubsidy/sysCouponReceiver/queryMaxCouponAmount', ({ data, user, db }) => {
  // The filter makes a new array, so sorting it leaves the stored order alone.
  const coupons = usableCouponsOf(db, user).filter(one => fits(one.suitCategory, data.suitCategory)).sort(bestFirst)
  // Both cases give a plain array, without the page details.
  return data.pageNo ? paged(coupons, data).records : coupons
})

// With expire 'on', only coupons that have a countDown remain.
on('GET marketingsubsidy/sysCouponReceiver/queryPageListByCreateBy', ({ data, user, db }) =>
  paged(couponsOf(db, user).filter(one => data.expire !== 'on' || one.countDown), data).records)
