import { ListKind } from './listFilter'
import { addUp, type Amount, leastToPay, multiply, withUnit } from './money'
import { chinaTime } from './time'

/** For which orders a coupon is valid: its name, and the list that shows what can be ordered with it. */
export const couponKinds = {
  material: { text: '农资券', list: ListKind.supplies },
  machine: { text: '农机券', list: ListKind.machines },
}
export type CouponKind = keyof typeof couponKinds

/** A coupon that a user owns. */
export interface Coupon {
  id: string
  /** id of this user's copy of the coupon */
  couRecId?: string
  activityId?: string
  /** "折扣券" is a percentage coupon, any other text an amount coupon */
  couponType?: string
  /** of a percentage coupon: tenths of the price that remain to be paid, such as 8.5 */
  discountRate?: number
  /** of an amount coupon: discount in yuan */
  couponAmount?: Amount
  couponName?: string
  /** how many users can get it */
  couponNumber?: number
  suitCategory?: string
  /** first and last day of validity; the texts begin with "YYYY-MM-DD" */
  writeOffStart?: string
  writeOffEnd?: string
  /** 1: expired */
  expire?: number
  /** hours, minutes and seconds joined by ":", on coupons about to expire */
  countDown?: string
  userInstruction?: string
}

export const isPercentageCoupon = (coupon?: Coupon) => coupon?.couponType === '折扣券'

/** Every coupon that isn't for supplies is for machines. */
export const couponKind = ({ suitCategory }: Coupon): CouponKind => (suitCategory === 'material' ? 'material' : 'machine')

/** The discount as text, such as "8折" or "30元". */
export const couponValue = (coupon: Coupon) => (isPercentageCoupon(coupon) ? withUnit(coupon.discountRate, '折') : withUnit(coupon.couponAmount, '元'))

/** The share of the price that remains to be paid with a percentage coupon. One without a rate takes nothing off. */
export const shareToPay = ({ discountRate }: Coupon) => (Number(discountRate) || 10) / 10

/** The price minus the coupon, which may be negative. */
export const priceAfterCoupon = (price: number, coupon?: Coupon) =>
  (isPercentageCoupon(coupon) ? multiply(price, shareToPay(coupon!)) : addUp(price, -Number(coupon?.couponAmount ?? 0)))

/** The discount in yuan. */
export const couponDiscount = (price: number, coupon?: Coupon) => (coupon ? Math.max(0, addUp(price, -leastToPay(priceAfterCoupon(price, coupon)))) : 0)

const day = (time = '') => time.slice(0, 10).replaceAll('-', '.')
export const couponDays = ({ writeOffStart, writeOffEnd }: Coupon) => `${day(writeOffStart)}-${day(writeOffEnd)}`

export const isExpired = ({ expire }: Coupon) => expire === 1

/** Whether the coupon isn't valid yet. `today` looks like "2026-03-05". */
export const isTooEarly = ({ writeOffStart = '' }: Coupon, today = chinaTime().format('YYYY-MM-DD')) => writeOffStart.slice(0, 10) > today

const isValidToday = (coupon: Coupon, today = chinaTime().format('YYYY-MM-DD')) =>
  !isTooEarly(coupon, today) && !isExpired(coupon) && !(coupon.writeOffEnd && coupon.writeOffEnd.slice(0, 10) < today)

/** Of the coupons that are valid today, the one with the largest discount in yuan; undefined if none takes anything off. */
export const bestCoupon = (coupons: Coupon[], discountOf: (coupon: Coupon) => number) =>
  coupons.filter(one => isValidToday(one) && discountOf(one) > 0).sort((a, b) => discountOf(b) - discountOf(a))[0]

/** Remaining time when the coupon was loaded, in milliseconds. */
export const couponTimeLeft = ({ countDown = '' }: Coupon) =>
  countDown.split(':').reduce((total, part) => total * 60 + (Number(part) || 0), 0) * 1000

export interface CouponQuery {
  pageNo?: number
  pageSize?: number
  /** "1": sorted by discount, the highest first */
  maxCouponOrder?: string
  /** user id */
  createBy: string
  suitCategory?: CouponKind
}
