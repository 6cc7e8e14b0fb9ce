import { addUp, type Amount, multiply, withUnit } from './money'
import { chinaTime } from './time'

/** What it takes something off: supplies, or the hire of a machine. */
export type CouponKind = 'material' | 'machine'

/** A coupon that a person holds. */
export interface Coupon {
  id: string
  /** id of their holding of it */
  couRecId?: string
  activityId?: string
  /** "折扣券" takes a share off, any other kind an amount */
  couponType?: string
  /** tenths to pay */
  discountRate?: number
  /** yuan off */
  couponAmount?: Amount
  couponName?: string
  /** how many people can have it */
  couponNumber?: number
  suitCategory?: string
  /** first and last day, beginning with "YYYY-MM-DD" */
  writeOffStart?: string
  writeOffEnd?: string
  /** 1 expired */
  expire?: number
  /** hours, minutes and seconds joined by ":", on coupons about to expire */
  countDown?: string
  userInstruction?: string
}

export const isShareOff = (coupon?: Coupon) => coupon?.couponType === '折扣券'

/** What it is worth, in words. */
export const couponValue = (coupon: Coupon) => (isShareOff(coupon) ? withUnit(coupon.discountRate, '折') : withUnit(coupon.couponAmount, '元'))

/** What is left of a price once a coupon is taken off; it may be less than nothing. */
export const reduced = (price: number, coupon?: Coupon) =>
  (isShareOff(coupon) ? multiply(price, Number(coupon!.discountRate) / 10) : addUp(price, -Number(coupon?.couponAmount ?? 0)))

/** What it takes off a price, in yuan: at least a fen remains to be paid. */
export const takenOff = (price: number, coupon?: Coupon) => (coupon ? Math.max(0, addUp(price, -Math.max(0.01, reduced(price, coupon)))) : 0)

const day = (time = '') => time.slice(0, 10).replaceAll('-', '.')
export const couponDays = ({ writeOffStart, writeOffEnd }: Coupon) => `${day(writeOffStart)}-${day(writeOffEnd)}`

export const isExpired = ({ expire }: Coupon) => expire === 1

/** Its first day is still to come. `today` is such as "2026-03-05". */
export const isTooEarly = ({ writeOffStart = '' }: Coupon, today = chinaTime().format('YYYY-MM-DD')) => writeOffStart.slice(0, 10) > today

/** The time left when it came, in milliseconds. */
export const couponTimeLeft = ({ countDown = '' }: Coupon) =>
  countDown.split(':').reduce((total, part) => total * 60 + (Number(part) || 0), 0) * 1000

export interface CouponsAsked {
  pageNo?: number
  pageSize?: number
  /** "1": the best first */
  maxCouponOrder?: string
  /** user id */
  createBy: string
  suitCategory?: string
}
