/*
 * Types two coupon lookups: a user's coupons page by page, and those answering a CouponQuery.
 */
import type { Coupon, CouponQuery } from '../coupon'

declare module '../operation' {
  // `expire` is either 'on' or left out; no opposite value is accepted.
  interface Operations {
    'GET marketingsubsidy/sysCouponReceiver/queryPageListByCreateBy': { takes: { createBy: string; expire?: 'on' } & PageAsked; answers: Coupon[] }
    'GET marketingsubsidy/sysCouponReceiver/queryMaxCouponAmount': { takes: CouponQuery; answers: Coupon[] }
  }
}
