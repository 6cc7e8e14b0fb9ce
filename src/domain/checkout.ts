import type { Coupon } from './coupon'
import { addUp, multiply } from './money'

/** What the goods cost once a coupon is taken off; it may be less than nothing. */
const reduced = (goods: number, coupon?: Coupon) =>
  (coupon?.couponType === '折扣券' ? multiply(goods, Number(coupon.discountRate) / 10) : addUp(goods, -Number(coupon?.couponAmount ?? 0)))

/** The sum to pay for goods of this price (flat postage included), the postage by template and a coupon. Nothing is free: a fen remains. */
export function sumToPay(goods: number, postage: number, coupon?: Coupon): number {
  const sum = Math.max(0, reduced(goods, coupon))
  return postage > 0 ? addUp(sum, postage) : sum || 0.01
}
