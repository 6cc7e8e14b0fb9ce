/*
 * Declares two ways to read a user's coupons, the best one for an order or a page of them, with
 * the same reply fields.
 */
import { protocol } from '../core/protocol'

const coupon = `id couRecId activityId couponType discountRate couponAmount couponName couponNumber suitCategory writeOffStart writeOffEnd
  expire countDown userInstruction`

protocol('GET marketingsubsidy/sysCouponReceiver/queryMaxCouponAmount', { takes: 'maxCouponOrder createBy suitCategory', answers: coupon })
protocol('GET marketingsubsidy/sysCouponReceiver/queryPageListByCreateBy', { takes: 'createBy expire', answers: coupon })
