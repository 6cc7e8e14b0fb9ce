import dayjs from 'dayjs'
import { type Coupon, type CouponKind, isTooEarly } from '../../src/domain/coupon'
import { refuse } from '../core/on'
import { stamp, type Database } from '../core/database'
import type { StoredCoupon } from '../seed/coupons'
import type { User } from '../seed/users'

const today = () => stamp().slice(0, 10)
export const startsLater = (one: StoredCoupon) => isTooEarly(one, today())

/** Coupons that the user can use today or later. */
export const usableCouponsOf = (db: Database, user?: User) =>
  db.coupons.filter(one => one.createBy === user?.id && !one.usedFor && one.writeOffEnd.slice(0, 10) >= today())

/** Uses a coupon for an order. Refused unless the coupon is valid today and for this kind of order. */
export function spendCoupon(db: Database, user: User, couRecId: unknown, kind: CouponKind, orderId: string): StoredCoupon {
  const coupon = usableCouponsOf(db, user).find(one => one.couRecId === String(couRecId) && one.suitCategory === kind && !startsLater(one))
    ?? refuse('优惠券现在不能使用，请重新选择')
  coupon.usedFor = orderId
  return coupon
}

/** Makes a cancelled order's coupon usable again. */
export function returnCoupon(db: Database, orderId: string) {
  const coupon = db.coupons.find(one => one.usedFor === orderId)
  if (coupon) coupon.usedFor = undefined
}

const lastMoment = (one: StoredCoupon) => dayjs(one.writeOffEnd).endOf('day')
const endsSoon = (one: StoredCoupon) => lastMoment(one).isBefore(dayjs().add(3, 'day'))

/** Hours, minutes and seconds until a coupon ends. */
function timeLeft(one: StoredCoupon) {
  const seconds = lastMoment(one).diff(dayjs(), 'second')
  return [seconds / 3600, seconds / 60 % 60, seconds % 60].map(part => String(Math.floor(part)).padStart(2, '0')).join(':')
}

/** All unused coupons of a user, expired ones last. */
export function couponsOf(db: Database, user: User): Coupon[] {
  const unspent = usableCouponsOf(db, user)
  const expired = db.coupons.filter(one => one.createBy === user.id && !one.usedFor && !unspent.includes(one))
  return [...unspent.map(one => (endsSoon(one) ? { ...one, countDown: timeLeft(one) } : one)), ...expired.map(one => ({ ...one, expire: 1 }))]
}
